/*
 * Switches the designer shop between its list of all series and the styles of one series. Each
 * switch hides one panel before showing the other, and the button back to the list is active only
 * while a single series is open. Opening the window goes straight to the first recommended series,
 * if there is one.
 */
#include "client/progress/designershop/UI_DesignerShopWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_DesignerShopWnd, ui_designer_shop, ui_blind_box)

/* static */ void UI_DesignerShopWnd::Create() { UIManager::Open(UIFlag::ui_designer_shop); }

void UI_DesignerShopWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_btnBack, {this, &UI_DesignerShopWnd::Close});
    OnClick(*m_btnSeries, {this, &UI_DesignerShopWnd::ShowAllSeries});
    OnClick(*m_btnBlindBoxes, [] { UIManager::Open(UIFlag::ui_blind_box); });
    // Connects the panels: a series chosen in the list opens in the buy panel.
    m_ctrlMall->m_onGoods = {this, &UI_DesignerShopWnd::SwitchCtrlBuy};
    m_effect.Show(EffectAssetHelp::Subfolder_UI, "UIFX_Shopping", *m_icon);
}

void UI_DesignerShopWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const ClientBlindBox::SeriesList recommended =
        ClientBlindBox::Singleton().GetRecommendGoods(ClientPlayer::Singleton().RoleInfo()->RoleSex());
    if (recommended.empty())
        ShowAllSeries();
    else
        SwitchCtrlBuy(recommended.front());
}

void UI_DesignerShopWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // Both are hidden, whichever was open, so the figure and the billboard do not outlast the
    // window.
    m_ctrlBuy->Hide();
    m_ctrlMall->Hide();
}

void UI_DesignerShopWnd::ShowAllSeries()
{
    m_ctrlBuy->Hide();
    m_btnSeries->SetActive(false);
    m_ctrlMall->Show();
}

void UI_DesignerShopWnd::SwitchCtrlBuy(const Row<Item_t_blindbox_series>& series)
{
    m_ctrlMall->Hide();
    m_btnSeries->SetActive(true);
    m_ctrlBuy->Show(series);
}

} // namespace Modules::UI
