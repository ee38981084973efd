/*
 * Wraps the exchange shop in a window of its own: showing it resets the shop, and hiding it
 * releases the avatar and then notifies the well's window.
 */
#include "client/progress/wishing/UI_StarExchangeWnd.h"

#include "client/progress/wishing/UI_WishingWellWnd.h"
#include "client/ui/windows/Aside.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_StarExchangeWnd, ui_star_exchange, ui_wishingwell)

void UI_StarExchangeWnd::InitWndOnAwake() { m_BtnClose->OnClick({this, &UI_StarExchangeWnd::Close}); }

void UI_StarExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_shop->Reset();
}

/// The well rests behind the shop.
void UI_StarExchangeWnd::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    Aside::During(m_shown, UIFlag::ui_wishingwell);
}

void UI_StarExchangeWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_shop->Clear();
    // The well's window may be gone by now, in which case there is nobody to notify.
    if (auto* well = UIManager::GetUIWnd<UI_WishingWellWnd>(UIFlag::ui_wishingwell))
        well->OnStarExchangeWndCallback();
}

} // namespace Modules::UI
