/*
 * Offers the gift for a first purchase through one button whose meaning hangs on
 * CanGetFirstChargeReward of ClientVIP. While that flag is set, a tap claims the gift; otherwise
 * it leads to the gem page of UI_VIPWnd. The label follows the same flag, on showing and again on
 * OnRefreshCharge. The gift itself is read from the config table, both for the preview and for the
 * reward window after a claim.
 */
#include "client/progress/vip/UI_FirstRechargeWnd.h"

#include "client/config/items/ShopTables.h"
#include "client/progress/news/UI_NewFlashWnd.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/UI_VIPWnd.h"
#include "client/progress/vip/VIPEvents.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_FirstRechargeWnd, ui_first_recharge, ui_vip)

namespace {

// Gives an empty text when the table has no rows, so callers need no check of their own.
std::string_view FirstGift()
{
    const Row<Item_t_RechargeFirst> row = Config_t_RechargeFirst::Singleton().FirstRow();
    return !row ? "" : ForOwnSex(row->f_MaleRewardItem, row->f_FeMaleRewardItem);
}

} // namespace

/* static */ void UI_FirstRechargeWnd::Create(UIFlag preID) { UIManager::Open(UIFlag::ui_first_recharge, {.previous = preID}); }

void UI_FirstRechargeWnd::InitWndOnAwake()
{
    OnClick(*m_btnClose, {this, &UI_FirstRechargeWnd::Leave});
    OnClick(*m_btnRecharge, {this, &UI_FirstRechargeWnd::OnClickRecharge});
}

void UI_FirstRechargeWnd::RegisterMessage()
{
    Messenger::AddListener(VIPEvents::OnRefreshCharge, {m_shown, this, &UI_FirstRechargeWnd::ShowButton});
}

void UI_FirstRechargeWnd::OnShowWnd(const UIWndData& wndData)
{
    m_textureVague->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    QVFullScreenWnd::OnShowWnd(wndData);
    m_rewards->Show(FirstGift());
    ShowButton();
}

/// A payment may be confirmed late.
void UI_FirstRechargeWnd::ShowButton()
{
    m_labelButton->SetKey(ClientVIP::Singleton().CanGetFirstChargeReward ? "领取" : "首充");
}

void UI_FirstRechargeWnd::Leave()
{
    // Read before Close, so that the test below does not depend on what closing leaves behind.
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_newflash)
        UI_NewFlashWnd::CheckCloseJump(UIID());
}

void UI_FirstRechargeWnd::OnClickRecharge()
{
    // The flag is read anew at the tap, so the action follows the present state and not the label
    // last drawn.
    if (ClientVIP::Singleton().CanGetFirstChargeReward)
        return ClientVIP::Singleton().ClaimFirstChargeReward({this, &UI_FirstRechargeWnd::OnGiftClaimed});
    UI_VIPWnd::Create(UI_VIPWnd::Widget::Recharge);
    Close();
}

void UI_FirstRechargeWnd::OnGiftClaimed()
{
    // The reward window is opened last, after the page with the gems.
    Close();
    ClientVIP::OpenChargeWnd();
    UI_ItemRewardWnd::Create(TableText::ParseRewardItems(FirstGift()));
}

} // namespace Modules::UI
