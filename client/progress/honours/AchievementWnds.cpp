/*
 * Fills two achievement windows from the data they are opened with. In both, InitWndOnAwake binds
 * the cell list and the taps, and OnShowWnd then turns a list of achievements into cells. The
 * second window also has a deadline, which OnShowWnd sets and Update checks.
 */
#include "client/progress/honours/AchievementWnds.h"

#include "client/progress/honours/ClientHonor.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_AchievementEventWnd, ui_achievement_event, ui_honor)
WINDOW(UI_AchievementAchieveWnd, ui_achievement_achieve, ui_honor)

void UI_AchievementEventWnd::InitWndOnAwake()
{
    m_currAllEventList.Make(*m_stepGrid, *m_step);
    OnClick(*closeBtn, {this, &UI_AchievementEventWnd::Close});
}

void UI_AchievementEventWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto* row = wndData.Get<Row<Item_t_achievement>>();
    // The data can be missing, or the row in it empty. There is no chain to show then.
    if (!row || !*row)
        return Close();
    achievementNameLbl->SetText((*row)->f_AchieveName());
    const ClientHonor::AchievementList steps =
        ClientHonor::Singleton().GetAchievementItemInfoListByEventType((*row)->f_AchieveEvent);
    m_currAllEventList.Show(
        steps.size(), [&](UI_AchievementEventItem& cell, int i) { cell.ShowUI(*steps[static_cast<std::size_t>(i)]); });
}

void UI_AchievementAchieveWnd::InitWndOnAwake()
{
    m_listItemInfo.Make(*m_cardGrid, *m_card);
    for (SceneObject* area : {closePanelBtn.Get(), SVContainer.Get()})
        OnClick(*area, {this, &UI_AchievementAchieveWnd::Close});
}

void UI_AchievementAchieveWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr double kSeconds = 10;
    QVNormalWnd::OnShowWnd(wndData);
    m_end = Clock::SinceStart() + kSeconds;
    if (const auto* completed = wndData.Get<ClientHonor::AchievementList>())
        m_listItemInfo.Show(completed->size(),
            [&](UI_AchievementAchieveItem& card, int i) { card.ShowUI(*(*completed)[static_cast<std::size_t>(i)]); });
}

void UI_AchievementAchieveWnd::Update()
{
    // Zero means that the window has not been shown yet, so Update does not close it before its
    // first OnShowWnd. Shown at 42, it closes at the first update from 52 on.
    if (m_end != 0 && Clock::SinceStart() >= m_end)
        Close();
}

} // namespace Modules::UI
