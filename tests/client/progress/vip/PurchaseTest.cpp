/*
 * Checks how payments, first purchase gifts, VIP rewards and special packs change both the windows
 * and the player's record. Purchases are made through the screen and the results are read from
 * ClientVIP, while some server messages are pushed by hand to bring them late or unasked. Reward
 * windows have to be taken before the next touch, since they lie over the page below.
 */
#include <doctest/doctest.h>

#include "client/config/ConfigAssetItem.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/io/Http.h"
#include "tests/InGame.h"
#include "world/data/DataServer.h"
#include "world/tour/windows/BagSteps.h"

namespace {

ClientVIP& Vip() { return ClientVIP::Singleton(); }

} // namespace

TEST_CASE("a first purchase brings doubled gems, VIP growth and the right to a gift")
{
    InGame game("new");
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    game.Open(UIFlag::ui_vip);
    game.Touch("m_rechargeWidget/m_grid/3");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    // 2960 is twice 1480. The doubling is spent with this purchase: ThisIsFirstCharge turns false
    // for product 1003, and from then on GetGemCount tells 1628 for it.
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems + 2960);
    CHECK(Vip().VIPLevel() == 2);
    CHECK(Vip().HasCharged);
    CHECK_FALSE(Vip().ThisIsFirstCharge(*ClientVIP::ProductOf(1003)));
    CHECK(Vip().GetGemCount(1003) == 1628);
    World::TakeReceivedItems(game);
    // An answer to a question that the client has not asked must not open the payment box. Five
    // frames give it time to appear if it were going to.
    GameMsg_S2C_CheckChargeRes unasked;
    unasked.m_nChargeID = 1003;
    game.Push(unasked);
    game.Frames(5);
    CHECK_FALSE(game.Sees("UI_MessageBox/m_BtnOK")); // Only the player begins a payment.
    game.Touch("ui_vip/m_btnFirstGift");
    // The right to the gift has been earned, so the button that would otherwise lead to a payment
    // now hands the gift over.
    game.Touch("ui_first_recharge/m_btnRecharge");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK_FALSE(Vip().CanGetFirstChargeReward);
    World::TakeReceivedItems(game);
    CHECK_FALSE(InGame::Sees("ui_vip/m_btnFirstGift"));
    game.Touch("ui_vip/m_btnClose"); // Its other pages were never open.
    game.UntilGone("ui_vip");
}

TEST_CASE("the news lead on to the gift for the first purchase, and then to the offers, also when there are none")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::Exp, 600); });
    // A table with nothing but its header line has no news, so the window must open without an
    // entry to show.
    ConfigAssetItem::Singleton().SetConfig("t_newsflash", "header\n");
    game.Open(UIFlag::ui_newflash);
    game.Find("ui_newflash/closeBtn");
    for (const char* button : {"ui_newflash/blueGoBtn", "ui_newflash/openURLBtn"})
        CHECK_FALSE(InGame::Sees(button));
    // Closing one window opens the next, so the order of the touches is the order under test:
    // news, first purchase gift, offers.
    game.Touch("ui_newflash/closeBtn");
    game.Touch("ui_first_recharge/m_btnClose");
    game.Find("ui_special_gift/BtnBuy");
}

TEST_CASE("the gift for the first purchase can be claimed when the payment is confirmed late")
{
    InGame game("new");
    game.Open(UIFlag::ui_first_recharge);
    CHECK(game.TextOf("ui_first_recharge/m_labelButton") == "First top-up");
    GameMsg_S2C_UpdateCharge confirmed;
    confirmed.m_nChargeID = 1003;
    confirmed.m_bCanGetFirstChargeReward = true;
    // The window is already open when the confirmation comes, and its label must change from
    // "First top-up" to "Claim" without reopening.
    game.Push(confirmed);
    CHECK(game.TextOf("ui_first_recharge/m_labelButton") == "Claim");
}

TEST_CASE("the shop takes no order that the server has not just allowed")
{
    InGame game("new");
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    // Role and account are the player's own, so what the order lacks is the server's permission
    // just before it.
    const std::string order = Format(R"({"productId":"1004","roleId":"{0}","accountId":{1},"orderId":"1"})", game.Me().Id(),
        ClientPlayer::Singleton().RoleInfo()->Account());
    // Empty means that no answer has come yet, which keeps a lost request apart from a refused
    // one.
    std::optional<bool> isTaken;
    // Declared after isTaken and so destroyed before it; the callback, which writes to isTaken, is
    // bound to this owner's life.
    Owner asker;
    Http::PostForm(game.GetWorld().Data().Url() + "/bills", {{"order", order}},
        asker.GetLife()([&](const HttpResult& answer) { isTaken = answer.Ok(); }));
    game.Until("an answer", [&] { return isTaken.has_value(); });
    // Gems granted by mistake would reach the bag a little after the answer, so the count waits a
    // few frames.
    game.Frames(3);
    CHECK(isTaken == false);
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems);
}

TEST_CASE("a VIP takes the level's reward, today's reward and the month card's once")
{
    // A reward time of 0 makes today's reward due, and its window then opens by itself after the
    // login.
    InGame game("rich", [](World::Player& me) { me.State<CVIPUpdateInfo>().m_nRewardTime = 0; });
    game.UntilShown(UIFlag::ui_vip_daily_reward);
    game.Touch("ui_vip_daily_reward/m_buttonReceive");
    World::TakeReceivedItems(game);
    CHECK(Vip().VIPInfo()->m_nRewardTime != 0);

    game.Open(UIFlag::ui_vip, {.data = i32{1}});
    game.Touch("m_btnLevelUpReward");
    World::TakeReceivedItems(game);
    CHECK(Vip().VIPInfo()->m_listRecord.size() == 3);
    CHECK(game.Sees("m_dailyRewards/m_receivedSpirit"));
    // The game starts at two in the afternoon, so 15 hours later it is five in the morning, when
    // the next day's reward begins.
    game.GetWorld().SetTime(InGame::kStartTime + 15 * 3600);
    game.Until("the next day's reward", [] { return !InGame::Sees("m_dailyRewards/m_receivedSpirit"); });
    game.Touch("TabMonthCard");
    // If nothing were due, the touch on the receive button would prove nothing, so the test stops
    // here.
    REQUIRE(Vip().MonthCardHasRewardsToReceive());
    game.Touch("m_btnShijinReceive");
    World::TakeReceivedItems(game);
    CHECK_FALSE(Vip().MonthCardHasRewardsToReceive());
    CHECK(game.Sees("m_btnShijinBuy"));
}

TEST_CASE("a pack that was bought as often as allowed moves behind the others and cannot be bought again")
{
    InGame game("new");
    game.Open(UIFlag::ui_vip, {.data = i32{3}});
    const std::string first = "m_specialPackWnd/m_ItemGrid/0/";
    // The title is kept because the index no longer finds the pack after the purchase.
    const std::string starter = game.TextOf(first + "m_packTitle");
    game.Touch(first + "m_btnBuy");
    game.Touch("UI_MessageBox/m_BtnOK");
    World::TakeReceivedItems(game);
    CHECK(game.TextOf(first + "m_packTitle") != starter);
    // One purchase reaches this pack's limit: it moves from index 0 to 1, and its "on" part is
    // gone.
    CHECK(game.TextOf("m_specialPackWnd/m_ItemGrid/1/m_packTitle") == starter);
    CHECK_FALSE(game.Sees("m_specialPackWnd/m_ItemGrid/1/on"));
}
