/*
 * Switches pages in a fixed order: the old visit's lifetime ends, its leave callback runs, then
 * the new page enters on the same, now fresh, lifetime.
 */
#include "client/ui/bricks/TabPages.h"

#include "client/ui/widgets/UI_TagManager.h"

void TabPages::Bind(UI_TagManager& bar)
{
    m_bar = &bar;
    bar.onChooseHandle.Add({this, &TabPages::Select});
}

void TabPages::Add(int tab, Callback<Lifetime&> enter, Callback<> leave) { m_pages[tab] = {std::move(enter), std::move(leave)}; }

void TabPages::Select(int tab)
{
    LeavePage();
    m_selected = tab;
    if (m_bar)
        m_bar->SetSelectedIndex(tab);
    m_pages[tab].m_enter(m_visit);
}

void TabPages::LeavePage()
{
    m_visit.End();
    // Emptied before the callback, so leaving again from within it does nothing.
    if (const std::optional<int> left = std::exchange(m_selected, std::nullopt))
        m_pages[*left].m_leave();
}
