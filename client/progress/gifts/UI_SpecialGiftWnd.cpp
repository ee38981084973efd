/*
 * Shows the discount window, with one tile for each row of the gift table. Opening it asks the
 * server for the gift info behind a wait mask; the reply plays the animation and fills the tiles,
 * and a repeating timer then renews the time left. A finished purchase or a new day fills the
 * tiles again. The counts and the common end time live in ClientActivity, and the tiles read them
 * there whenever they are reset.
 */
#include "client/progress/gifts/UI_SpecialGiftWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/RowParts.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(SpecialGiftTile)
WINDOW(UI_SpecialGiftWnd, ui_special_gift)

void SpecialGiftTile::Reset(const Item_t_activity_recharge_shopping1& gift)
{
    const ClientActivity& activities = ClientActivity::Singleton();
    const u32 bought = activities.GetSpecialGiftChargeCount(gift.f_ID);
    // The subtraction is unsigned, so bought is capped at the limit first: with a limit of 2 and 3
    // bought, left is 0 instead of a huge number. An unlimited gift gets 0 here too, which is why
    // the button tests f_PurchaseTimes separately.
    const u32 left = gift.f_PurchaseTimes - std::min(gift.f_PurchaseTimes, bought);
    i64 seconds = 0;
    std::string leftTime;
    Background->SetSprite(UI_SpecialGiftWnd::GetGiftBgName(gift));
    m_giftTitle->SetText(gift.f_Title());
    m_giftItems->ShowBySex(gift.f_RewardM, gift.f_RewardF);
    m_giftLeft->Object().SetActive(gift.f_PurchaseTimes != 0);
    m_giftLeft->SetText(Format(Localization::Get("剩余次数[00ff78]{0}[-]"), left));
    // SpecialGiftNotEnded also fills its two arguments, but here just its answer counts. The
    // tile's time text comes later through ShowLeftTime.
    BtnBuy->SetOn((gift.f_PurchaseTimes == 0 || left > 0) && activities.SpecialGiftNotEnded(seconds, leftTime));
    // The handler keeps a copy of the id, so it doesn't depend on the row reference after Reset
    // returns.
    BtnBuy->OnClick(m_life([id = gift.f_ID] { ClientActivity::Singleton().BuySpecialGift(id); }));
    if (const auto product = Config_t_Recharge::Singleton().FirstRow(&Item_t_Recharge::f_ID, gift.f_RechargeID))
        m_giftPrice->SetText(product->f_ShowPrice);
}

/* static */ void UI_SpecialGiftWnd::Create() { UIManager::Open(UIFlag::ui_special_gift); }

/* static */ std::string UI_SpecialGiftWnd::GetGiftBgName(const Item_t_activity_recharge_shopping1& gift)
{
    // Gifts from the third on share one background: id 2 gives "gift2", while 3 and 8 both give
    // "gift3".
    return Format("gift{0}", std::min<u32>(gift.f_ID, 3));
}

void UI_SpecialGiftWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    // The button goes to Hide rather than straight to Close, so that the player gets back to the
    // window before this one.
    OnClick(*m_btnClose, {this, &UI_SpecialGiftWnd::Hide});
    m_gifts.Make(*m_grid, *m_objGift);
}

void UI_SpecialGiftWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Activity_OnBuySpecialGiftFinished, {m_shown, this, &UI_SpecialGiftWnd::OnBought});
    // A new day can change the counts, so they are fetched again before the tiles are reset; a
    // bare Reset would show the old ones.
    Messenger::AddListener(OnNewDay, m_shown([this] {
        ClientActivity::Singleton().GetSpecialGiftInfo({m_shown, this, &UI_SpecialGiftWnd::Reset});
    }));
}

void UI_SpecialGiftWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kSecondsBetweenRefreshes = 0.3f;
    QVFullScreenWnd::OnShowWnd(wndData);
    m_background.Show(*m_textureBg, New<ImageAssetItem>(UIManager::ActivityBg, "bg_special_gift"));
    // The lambda drops the result of RefreshLeftTime, so the label goes on being renewed after the
    // discount has ended.
    Every(0, kSecondsBetweenRefreshes, m_shown([this] { RefreshLeftTime(); }));
    // The lambda owns the mask and ends it when the info arrives. The tiles are filled at that
    // point because their counts depend on the reply.
    ClientActivity::Singleton().GetSpecialGiftInfo(m_shown([this, mask = Hold<WaitMask>(m_shown)] {
        mask->End();
        m_anim->Show();
        Reset();
    }));
}

void UI_SpecialGiftWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_background.Clear();
}

void UI_SpecialGiftWnd::Reset()
{
    const auto& gifts = Config_t_activity_recharge_shopping1::Singleton().Array;
    m_gifts.Show(gifts.size(), [&](SpecialGiftTile& tile, int i) { tile.Reset(gifts[static_cast<std::size_t>(i)]); });
    // SpecialGiftTile::Reset leaves the time label alone, so newly made tiles would lack their
    // text until the next tick without this call.
    RefreshLeftTime();
}

bool UI_SpecialGiftWnd::RefreshLeftTime()
{
    i64 seconds = 0;
    std::string text;
    const bool isRunning = ClientActivity::Singleton().SpecialGiftNotEnded(seconds, text);
    // Once the discount is over, whatever text ClientActivity gave is replaced by the notice that
    // no time is left.
    if (!isRunning)
        text = Localization::Get("剩余时间无");
    m_gifts.Each([&text](SpecialGiftTile& tile, int) { tile.ShowLeftTime(text); });
    return isRunning;
}

void UI_SpecialGiftWnd::OnBought(u32 rechargeID)
{
    // The tiles are renewed first, so the new count already stands behind the reward window.
    Reset();
    // The event carries the id of the paid product, not of the gift, so the row is looked up by
    // f_RechargeID. Without a match no rewards are shown.
    const auto gift =
        Config_t_activity_recharge_shopping1::Singleton().FirstRow(&Item_t_activity_recharge_shopping1::f_RechargeID, rechargeID);
    if (gift)
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(ForOwnSex(gift->f_RewardM, gift->f_RewardF)));
}

void UI_SpecialGiftWnd::Hide()
{
    // With no window before it this one just closes. Otherwise the earlier window is opened as a
    // return, and that request names this window as the one to hide.
    if (PreUIID() == UIFlag::none)
        Close();
    else
        UIManager::Open(PreUIID(), {.hides = UIID(), .isReturn = true});
}

} // namespace Modules::UI
