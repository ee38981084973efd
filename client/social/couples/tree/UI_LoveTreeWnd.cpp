/*
 * Runs the window in which the couple waters the love tree for rewards, and a small menu that
 * leads to other features. OnShowWnd loads the tree and reveals the window once loading has ended.
 * Watering covers the window with a mask and sends a request; the answer plays the animation,
 * lifts the mask and shows the rewards. The tree belongs to the GUI module and is destroyed when
 * the window hides.
 */
#include "client/social/couples/tree/UI_LoveTreeWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/items/packs/previews/RewardListWindows.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/jumps/CommonFunJump.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/tree/LoveTreeController.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_LoveTreeWnd, ui_lovetree, ui_church)
WINDOW(UI_LoveWnd, ui_love_selectmode)

namespace {

/// The player's choice holds until the client ends.
struct ShowsAnimation {
    bool m_isShowAnim = true;
};

LoveTreeController& Tree() { return AppInterface::GetGUIModule().loveTreeCtrl(); }

} // namespace

void UI_LoveTreeWnd::InitWndOnAwake()
{
    engine::OnClick(*m_BtnGoBack, {this, &UI_LoveTreeWnd::OnClickGoBack});
    // The argument is both the number of waterings and their price, at one coin each.
    m_btnWaterOnce->OnClick(m_life([this] { Watering(1); }));
    m_btnWaterTen->OnClick(m_life([this] { Watering(10); }));
    m_btnShowReward->OnClick({this, &UI_LoveTreeWnd::OnClickShowReward});
    m_btnShowAnim->OnClick({this, &UI_LoveTreeWnd::OnClickShowAnim});
    // The button may be absent from the layout, and the window works without it.
    if (m_btnSelectExchange)
        m_btnSelectExchange->OnClick({this, &UI_LoveTreeWnd::OnClickSelectExchange});
}

void UI_LoveTreeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ShowAnimSwitch();
    // Keeps the window back until AwaitTree has a scene to put behind it.
    SetReadyShow(false);
    m_shown.Run(AwaitTree());
}

Task<> UI_LoveTreeWnd::AwaitTree()
{
    Tree().LoadModel();
    // Loading also counts as finished when it failed. The scene is then null, and the window is
    // still shown, without a tree.
    co_await Until([] { return Tree().IsLoadFinished(); });
    SetScene(Tree().Scene());
    SetReadyShow(true);
}

void UI_LoveTreeWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // An answer may still be outstanding, so the mask is dropped here as well.
    m_Panel = nullptr;
    AppInterface::GetGUIModule().DestroyLoveTree();
}

void UI_LoveTreeWnd::RegisterMessage()
{
    Messenger::AddListener(ClientCouple::str_LoveTreeReawrdRes, {m_shown, this, &UI_LoveTreeWnd::OnWateringCallback});
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_LoveTreeWnd::Close});
}

void UI_LoveTreeWnd::Watering(u32 totalPrice)
{
    // With exactly 10 coins, ten waterings go through. With 9, no request is sent and the player
    // is offered coins instead.
    if (ClientCouple::LoveTreeCoinCount() >= totalPrice) {
        // The mask stays until ShowReceived lifts it, an error arrives or the window hides, so a
        // second watering can't be clicked in between.
        m_Panel = Hold<EmptyMask>(m_shown);
        return ClientCouple::Singleton().SendMsgWatering(totalPrice);
    }
    const u32 coin = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::LoveTreeCoin);
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(coin);
    if (!item)
        return TellKey("ItemError_34", Tell::Tip);
    // Opens the quick purchase with the full price as its count, so 10 for ten waterings. The
    // values are copied, because this runs only after the player confirms.
    const auto buy = [coin, totalPrice] {
        UIManager::Open(UIFlag::ui_quick_buy, {.data = UI_QuickBuyWnd::QuickBuyExData{.buyID = coin, .buyCount = totalPrice}});
    };
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("CoinDontEnough"), item->f_Name()), m_life(buy));
}

void UI_LoveTreeWnd::OnWateringCallback(u32 code, const std::vector<RewardItemElem>& listItem)
{
    if (code != 0) {
        // No animation follows an error, so the mask has to go here or the window would stay
        // blocked.
        m_Panel = nullptr;
        return TellCode(code, Tell::Box);
    }
    m_shown.Run(ShowReceived(UnseenRewards(listItem)));
    // Sent without waiting for the animation to end, so that coin displays can follow at once.
    Messenger::Broadcast(ClientItem::Str_OnRefreshLoveTreeCoin);
}

Task<> UI_LoveTreeWnd::ShowReceived(UnseenRewards rewards)
{
    // Waits for the hearts only if the player wants them. Without a tree, ShowAnim returns at once
    // and the rewards appear directly.
    if (Single<ShowsAnimation>().m_isShowAnim)
        co_await Tree().ShowAnim();
    // Lifted before the reward window opens, so that the mask doesn't outlast the wait it stands
    // for.
    m_Panel = nullptr;
    UI_ItemRewardWnd::Create(rewards.Take());
}

/// Each item shows once, with the count of its first entry.
void UI_LoveTreeWnd::OnClickShowReward()
{
    std::vector<Shared<ClientItemData>> items;
    const Row<Item_t_drop> drop = Config_t_drop::Singleton().GetConfig(ClientCouple::GetLoveTreeRewardDropId());
    // Without a row for the drop id there is nothing to list, and no window opens.
    if (!drop)
        return;
    // An entry for which no item can be created is left out, and a later entry with the same id
    // then gets its turn.
    for (const auto& reward : drop->DropData())
        if (std::ranges::none_of(items, [&](const Shared<ClientItemData>& item) { return item->ItemID() == reward.ItemID; }))
            if (const Shared<ClientItemData> item = ClientItemData::CreateItem(
                    reward.ItemID, static_cast<u32>(reward.ItemCount), static_cast<i32>(reward.HoldTime)))
                items.push_back(item);
    UI_ConstellationWatchRewardsWnd::Create(items);
}

void UI_LoveTreeWnd::OnClickShowAnim()
{
    bool& isShowAnim = Single<ShowsAnimation>().m_isShowAnim;
    isShowAnim = !isShowAnim;
    ShowAnimSwitch();
}

void UI_LoveTreeWnd::ShowAnimSwitch()
{
    // The selected sprite stands for the animation being off, so the switch reads as skipping it.
    m_spriteShowAnim->SetSprite(Single<ShowsAnimation>().m_isShowAnim ? "point_grey" : "point_selected");
}

void UI_LoveTreeWnd::OnClickSelectExchange() { UIManager::Open(UIFlag::ui_star_exchange, {.previous = UIFlag::ui_lovetree}); }

void UI_LoveTreeWnd::OnClickGoBack() { CommonFunJump::CloseScene(*this); }

// ---- The menu

void UI_LoveWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_LoveWnd::Close});
    // The menu's two jumps use nothing of this window, so their handlers capture nothing.
    m_btnChurch->OnClick([] { CommonFunJump::OpenMarrayLobby(UIFlag::ui_world, UIFlag::none); });
    m_btnBaby->OnClick([] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndBabyGame); });
}

} // namespace Modules::UI
