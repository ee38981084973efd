/*
 * Fills a scrolling list with received presents, taken from the window data if it carries a list
 * and otherwise from ClientPresent.
 */
#include "client/items/presents/UI_MoreGiftWnd.h"

#include "client/items/presents/ClientPresent.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_MoreGiftWnd, ui_more_gift, ui_personal_info_new)

/* static */ void UI_MoreGiftWnd::Create(std::optional<std::vector<PresentDB>> presents)
{
    UIManager::Open(UIFlag::ui_more_gift, {.data = presents ? std::any(*presents) : std::any()});
}

void UI_MoreGiftWnd::InitWndOnAwake() { OnClick(*BtnClose, {this, &UI_MoreGiftWnd::Close}); }

void UI_MoreGiftWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // A list that was passed but is empty still counts as given, so it does not fall back to the
    // local player's presents.
    const auto* given = wndData.Get<std::vector<PresentDB>>();
    m_list = given ? *given : ClientPresent::Singleton().MostNumerousFirst();
    // Rows look up m_list by index, so it must be filled before they are shown.
    m_cells.Make(*wrapContentHelper, Template::Of(*m_rowPattern),
        m_life([this](UI_CellGiftItem& cell, int index) { cell.ShowUI(m_list.at(index)); }));
    m_cells.Show(m_list.size());
}

} // namespace Modules::UI
