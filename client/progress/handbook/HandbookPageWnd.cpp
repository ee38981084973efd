/*
 * Chooses the entries that a page of the handbook shows. A tab's number goes to Filter, which
 * marks the tab, asks the page's own EntriesOf for the list and hands it to the models; opening
 * the window takes the same path with FirstFilter. The numbers count from 0 and must match the
 * order of the tabs in the window. The babies' page adds a second bar for clothes, and m_panelType
 * remembers which bar is in use.
 */
#include "client/progress/handbook/HandbookPageWnd.h"

#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_IllCloth, ui_illcloth, ui_illustration)
WINDOW(UI_IllRide, ui_illride, ui_illustration)
WINDOW(UI_IllWing, ui_illwing, ui_illustration)
WINDOW(UI_IllSpilit, ui_illspilit, ui_illustration)
WINDOW(UI_IllBaby, ui_illbaby, ui_illustration)

namespace {

const Config_t_Illustratedhandbook& Book() { return Config_t_Illustratedhandbook::Singleton(); }

} // namespace

void HandbookPageWnd::InitWndOnAwake()
{
    // GoBack is virtual, so the babies' page can first return to its other bar.
    OnClick(*BtnBack, m_life([this] { GoBack(); }));
    m_filters->onChooseHandle.Set({this, &HandbookPageWnd::Filter});
}

void HandbookPageWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // No tab was pressed yet, so the page is filled from here; OnHideWnd has cleared the models of
    // the last visit.
    Filter(FirstFilter());
}

void HandbookPageWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_models->Clear();
}

void HandbookPageWnd::GoBack()
{
    Close();
    UIManager::Open(UIFlag::ui_illustration);
}

void HandbookPageWnd::Filter(int filter)
{
    m_filters->SetSelectedIndex(filter);
    m_models->Show(EntriesOf(filter));
}

Collection::Entries UI_IllCloth::EntriesOf(int filter) const
{
    // The highest grade comes first: tab 0 shows grade 4, tabs 1 to 3 show grades 1 to 3. Tab 4
    // has the star signs, and what is beyond it the claimed entries.
    constexpr u16 kGrades[] = {4, 1, 2, 3};
    constexpr int kStarSigns = 4;
    return filter < std::ssize(kGrades) ? Collection::OfGrade(Book().GetPlayerClothList(), kGrades[filter])
           : filter == kStarSigns       ? Book().GetConstellationClothList()
                                        : Collection::Claimed({HandBookType::Cloth, HandBookType::StarCloth});
}

Collection::Entries UI_IllRide::EntriesOf(int filter) const
{
    constexpr int kClaimed = 3;
    // Tabs 0 to 2 are grades 1 to 3, so the page opens at tab 1 with grade 2.
    return filter == kClaimed
               ? Collection::Claimed({HandBookType::Ride})
               : Collection::OfGrade(Book().GetClothConfigsByType(HandBookType::Ride), static_cast<u16>(filter + 1));
}

Collection::Entries UI_IllWing::EntriesOf(int filter) const
{
    constexpr int kClaimed = 4;
    // Tabs 0 to 3 are grades 1 to 4, so the page opens at tab 3 with grade 4.
    return filter == kClaimed
               ? Collection::Claimed({HandBookType::Wing})
               : Collection::OfGrade(Book().GetClothConfigsByType(HandBookType::Wing), static_cast<u16>(filter + 1));
}

/// The tabs between the first and the last one are the kinds of skills.
Collection::Entries UI_IllSpilit::EntriesOf(int filter) const
{
    constexpr int kAll = 0, kClaimed = 5;
    if (filter == kClaimed)
        return Collection::Claimed({HandBookType::Spirit});
    // Has to be a copy, because the table keeps its list for later calls and the next step removes
    // entries. Tab 2 keeps the spirits whose classes include 2; tab 0 keeps all.
    Collection::Entries spirits = Book().GetSpilitList();
    std::erase_if(spirits, [filter](const Row<Collection::Entry>& spirit) {
        return filter != kAll && std::ranges::count(spirit->SpilitClassFicationList(), filter) == 0;
    });
    return spirits;
}

// ---- Babies

void UI_IllBaby::InitWndOnAwake()
{
    HandbookPageWnd::InitWndOnAwake();
    // Comes after the base's InitWndOnAwake, which binds the same bar to Filter. Tab 4 must not
    // get to Filter, as EntriesOf has types for tabs 0 to 3 and uses the number as an index.
    m_filters->onChooseHandle.Set(m_life([this](int filter) {
        constexpr int kClothes = 4;
        if (filter == kClothes)
            ShowMenu(ShowPanelType::BabyCloth);
        else
            Filter(filter);
    }));
    m_clothFilters->onChooseHandle.Set({this, &UI_IllBaby::FilterClothes});
}

Collection::Entries UI_IllBaby::EntriesOf(int filter) const
{
    // In the order of the tabs, which differs from HandBookType: there the back comes before the
    // head.
    constexpr HandBookType kTypes[] = {
        HandBookType::BabyHead, HandBookType::BabyBack, HandBookType::BabyHand, HandBookType::BabyRide};
    return Book().GetClothConfigsByType(kTypes[filter]);
}

void UI_IllBaby::GoBack()
{
    if (m_panelType == ShowPanelType::BabyCloth)
        ShowMenu(ShowPanelType::Baby);
    else
        HandbookPageWnd::GoBack();
}

void UI_IllBaby::ShowMenu(ShowPanelType type)
{
    // A tab number, not a grade: FilterClothes adds 1, so the clothes open with grade 2.
    constexpr int kGold = 1;
    const bool isForClothes = type == ShowPanelType::BabyCloth;
    // GoBack reads this to tell whether to change the bar or leave the page.
    m_panelType = type;
    m_clothFilters->Object().SetActive(true);
    BabyMenuTween->Play(isForClothes);
    BabyClothMenuTween->Play(isForClothes);
    if (isForClothes)
        FilterClothes(kGold);
    else
        Filter(FirstFilter());
}

void UI_IllBaby::FilterClothes(int filter)
{
    constexpr int kClaimed = 4;
    m_clothFilters->SetSelectedIndex(filter);
    // Tabs 0 to 3 are grades 1 to 4, and tab 4 the claimed clothes.
    m_models->Show(filter == kClaimed ? Collection::Claimed({HandBookType::BabyCloth})
                                      : Collection::OfGrade(
                                            Book().GetClothConfigsByType(HandBookType::BabyCloth), static_cast<u16>(filter + 1)));
}

} // namespace Modules::UI
