/*
 * Buys things through the client's various shop windows and checks the price shown, the message
 * sent and the purse that is left on the server. WithPurse sets the gems and points a case starts
 * with, so that the sums come out exactly. Refusals and special answers are arranged before the
 * touch that triggers them, because they apply to a message still to come. Where a window reports
 * back through a callback, a counter shows how often it ran; elsewhere the record of sent messages
 * is counted.
 */
#include <doctest/doctest.h>

#include "tests/InGame.h"

#include "client/app/script/ScriptManager.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/items/currencies/UI_BuyGoldWnd.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/presents/UI_GiftConfirmWnd.h"
#include "client/items/shops/Purchase.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/items/shops/UI_ShopMysticWnd.h"
#include "client/pets/catching/SpiritPrompts.h"
#include "client/protocol/items/MallMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/windows/ProfileSteps.h"

namespace {

using Modules::UI::UIManager;

// The amounts are captured by value, because the returned function runs after this call has ended
// and its parameters are gone.
auto WithPurse(u32 gems, u32 points)
{
    return [=](World::Player& player) {
        player.Role().m_nGem = gems;
        player.Role().m_nPt = points;
    };
}

/// The second tap comes so many frames after the first one, while the window is on its way out.
void TapTwice(InGame& game, const std::string& path, int pause)
{
    // The place is looked up once, before the first tap. The second tap thus lands where the
    // button was, even if the window has shrunk or moved since.
    const Vec2 place = game.PlaceOf(game.Find(path));
    for (int tap = 0; tap < 2; ++tap) {
        game.Press(place);
        game.Frames(1);
        game.Release(place);
        game.Frames(pause);
    }
}

} // namespace

TEST_CASE("a missing item is bought on the spot, with gems for the missing points, and the action then runs once")
{
    InGame game("new", WithPurse(10, 150));
    // The callback is tied to the life of this owner, which therefore has to last until the
    // purchase is done.
    const auto caller = New<Owner>();
    int runs = 0;
    const u32 held = ClientItem::Singleton().GetItemAllCount(7);
    // Asking for three more than are held makes exactly three missing, whatever the setup has put
    // into the bag. The touch on the add button raises the purchase to four, which is why the bag
    // ends at held + 4.
    Purchase::Need(7, held + 3, caller->GetLife()([&] { ++runs; }));
    game.Touch("ui_quick_buy/m_BtnAdd");
    // The price takes all 150 points and makes up the rest with 2 gems, so the purse must end with
    // no points and 10 - 2 = 8 gems.
    CHECK(game.TextOf("ui_quick_buy/m_LabelPrice1") == "150");
    CHECK(game.TextOf("ui_quick_buy/m_LabelPrice0") == "2");
    game.Picture("shops_quick_buy");

    // After a refused purchase the action must not run, but the window has to stay, so that the
    // same button can try again.
    game.RefuseNext<GameMsg_C2S_Mall_Buy>(World::kNotPossible);
    game.Touch("ui_quick_buy/m_BtnOK");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    CHECK(runs == 0);
    game.Touch("ui_quick_buy/m_BtnOK");
    game.UntilGone("ui_quick_buy");
    CHECK(runs == 1);
    CHECK(ClientItem::Singleton().GetItemAllCount(7) == held + 4);
    CHECK(game.Me().Role().m_nGem == 8);
    CHECK(game.Me().Role().m_nPt == 0);
}

TEST_CASE("the quick-buy window sells equipment by duration, and refuses what the mall lacks")
{
    InGame game("new", WithPurse(5000, 0));
    Modules::UI::UI_QuickBuyWnd::CreateWnd(4, 1);
    game.ReadKey("此道具不是商品");
    game.Frames(3);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_quick_buy));

    Modules::UI::UI_QuickBuyWnd::CreateWnd(21003, 1);
    // The box picks the term of thirty days, as the price type in the sent message confirms. With
    // a term to choose there is no count, so that part of the window is hidden.
    game.Touch("ui_quick_buy/m_CheckBoxTimeliness1");
    CHECK_FALSE(game.Sees("ui_quick_buy/countRoot"));
    game.Picture("shops_quick_buy_wings");
    game.Touch("ui_quick_buy/m_BtnOK");
    game.UntilGone("ui_quick_buy");
    CHECK(game.Sent<GameMsg_C2S_Mall_Buy>().at(0).m_listItems.at(0).m_nPriceType == ePriceType::ePriceType_ThirtyDay);
    CHECK_FALSE(ClientItem::Singleton().GetItemByItemID(21003)->IsForever());
}

TEST_CASE("an opener's own price: the count stops at 99, and a total beyond 32 bits is not affordable")
{
    using Window = Modules::UI::UI_QuickBuyNotInMallWnd;
    InGame game("new", WithPurse(500, 0));
    const auto caller = New<Owner>();
    int bought = 0;
    // Counts are added up over both windows below. The final 99 therefore proves two things: the
    // first window never called back, and the second called once with the capped number.
    const Callback<i32> onOk = caller->GetLife()([&](i32 count) { bought += count; });
    // Two pieces at 2^31 points cost 2^32, which would wrap to 0 in 32 bits and look free to a
    // player without points. The total has to be formed in a wider type for the message box to
    // appear.
    game.Open(UIFlag::ui_quick_buy_not_in_mall,
        {.data = Window::Extend{301, 2, 1u << 31, MallCurrencyType::MallCurrencyType_Pt, onOk}});
    game.Touch("m_BtnOK");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("ui_quick_buy_not_in_mall/m_BtnCancel");
    game.UntilGone("ui_quick_buy_not_in_mall");
    // Here 70'000 pieces are asked for at 5 gems. Cut to 99 they cost 495, which the purse of 500
    // can just pay.
    game.Open(
        UIFlag::ui_quick_buy_not_in_mall, {.data = Window::Extend{301, 70'000, 5, MallCurrencyType::MallCurrencyType_Gem, onOk}});
    game.Touch("ui_quick_buy_not_in_mall/m_BtnOK");
    game.UntilGone("ui_quick_buy_not_in_mall");
    CHECK(bought == 99);
}

TEST_CASE("gold gets dearer with each purchase of the day, and follows the server's count")
{
    InGame game("new", WithPurse(100, 0));
    const u32 gold = game.Me().Role().m_nGold;
    Modules::UI::UI_BuyGoldWnd::Create(Modules::UI::UI_BuyGoldWnd::CurrencyType::Gold);
    // The three purchases cost 10 + 20 + 30 = 60 of the 100 gems. The 40 that are left do not pay
    // for a fourth, so that touch must change neither gems nor gold.
    for (const char* price : {"10", "20", "30"}) {
        game.Find("ui_buy_gold/btnOK");
        CHECK(game.TextOf("ui_buy_gold/lblExpend") == price);
        game.Touch("ui_buy_gold/btnOK");
        // The next price depends on the server's answer, so the loop gives it time to arrive
        // before it reads the label again.
        game.Frames(5);
    }
    game.Picture("shops_buy_gold");
    CHECK(game.Me().Role().m_nGold == gold + 15'000);
    game.Touch("ui_buy_gold/btnOK");
    game.ReadKey("All_GemNotEnough");
    CHECK(game.Me().Role().m_nGem == 40);

    // The message carries no purchases, so the open window has to fall back to the first price
    // without being opened anew.
    game.Push(GameMsg_S2C_PurchaseShopInfo()); // A new day has begun.
    game.Until(
        "the first price", [&] { return game.TextOf("ui_buy_gold/lblExpend") == "10"; }, 1);
}

TEST_CASE("energy beyond the limit is lost, as the question before the purchase says")
{
    // Only 10 points fit below the limit of 500. The purchase brings more than that, hence the
    // question, and the result stops at 500.
    InGame game("rich", [](World::Player& player) { player.Role().m_nAPoint = 490; });
    Modules::UI::UI_BuyGoldWnd::Create(Modules::UI::UI_BuyGoldWnd::CurrencyType::Apt);
    game.Touch("ui_buy_gold/btnOK");
    game.Read("will be lost");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.AwaitAnswer();
    CHECK(game.Me().Role().m_nAPoint == 500);
}

TEST_CASE("coins are bought through their goods, after the question about missing points")
{
    InGame game("new", WithPurse(10, 150));
    const u32 coins = ClientItem::Singleton().GetItemNum(eConsumeItemType::AngelCoin);
    ScriptManager::Singleton().LuaEnv()->Run("Modules.UI.UI_BuyCoinWnd.CreateUI('AngelCoin')", "an activity");
    game.Type("ui_confirm_buy_coin/m_inputCount", "3");
    game.Picture("shops_buy_coin");
    game.Touch("ui_confirm_buy_coin/m_btnConfirm");
    game.Find("m_hint_btnOk");
    // The quote and the gems are read before the agreement, since the window with the quote closes
    // afterwards. What is really paid must equal what was quoted.
    const std::string quoted = game.TextOf("ui_convert_pt_tips/m_LabelCostGem");
    const u32 gems = game.Me().Role().m_nGem;
    game.Touch("m_hint_btnOk");
    game.Until("the goods and the coins", [&] { return game.Sees("ui_item_reward/Row0/1"); });
    CHECK(quoted == std::to_string(gems - game.Me().Role().m_nGem));
    CHECK(ClientItem::Singleton().GetItemNum(eConsumeItemType::AngelCoin) == coins + 3);
}

TEST_CASE("a posture's card is bought for use at once")
{
    InGame game("new", WithPurse(100, 0));
    UIManager::Open(UIFlag::ui_confirm_buy_posture, {.data = Config_t_animation_card::Singleton().GetConfig(2)});
    game.Find("ui_confirm_buy_posture/m_btnConfirm");
    CHECK(game.TextOf("ui_confirm_buy_posture/m_labelPrice") == "60");
    game.Touch("ui_confirm_buy_posture/m_btnConfirm");
    game.UntilGone("ui_confirm_buy_posture");
    CHECK(game.Sent<GameMsg_C2S_Mall_Buy>().at(0).m_nBuyType == 3);
    CHECK(game.Me().Role().m_nGem == 40);
}

TEST_CASE("a quick second tap on a window that shrinks already buys nothing more")
{
    using namespace Modules::UI;
    InGame game("new", WithPurse(1000, 1000));
    const auto caller = New<Owner>();
    int answers = 0;
    const auto count = [&] { ++answers; };
    // Doctest runs the whole case once for each subcase, so each starts with a new game and a
    // counter at 0.
    SUBCASE("a window before a blurred picture")
    {
        UIManager::Open(UIFlag::ui_confirm_buy_posture, {.data = Config_t_animation_card::Singleton().GetConfig(2)});
        TapTwice(game, "ui_confirm_buy_posture/m_btnConfirm", 2); // The server has agreed by then.
        // This window is given no callback to count, so the purchase messages that were sent stand
        // for the answers.
        answers = static_cast<int>(game.Sent<GameMsg_C2S_Mall_Buy>().size());
    }
    SUBCASE("a small dialog")
    {
        UI_SpiritConsumeTipsWnd::CreateWnd(caller->GetLife()(count), {}, 2000);
        TapTwice(game, "ui_spirit_consume_tips/btnOK", 1);
    }
    CHECK(answers == 1);
}

TEST_CASE("what the mall shows but does not sell has no button that buys it")
{
    constexpr u32 kBait = 28101, kWayToStand = 36051;
    InGame game;
    GameMsg_S2C_Mall_Sync mall;
    for (const u32 item : {kBait, kWayToStand}) {
        MallData& offer = mall.m_listData.emplace_back();
        // Both offers have a valid currency and price and are kept from sale by the m_bNonsale
        // flag alone, so a missing button cannot be put down to a missing price.
        offer.m_nItemType = item;
        offer.m_nCurrency = MallCurrencyType::MallCurrencyType_Gem;
        offer.m_nPrice1 = offer.m_nPrice3 = 20;
        offer.m_nDiscount = 100;
        offer.m_bNonsale = true;
    }
    game.Push(mall);
    game.Open(UIFlag::ui_fishing_bait);
    game.Find("ui_fishing_bait/btnOK");
    CHECK_FALSE(game.Sees("ui_fishing_bait/m_Grid/#1/m_BtnBuy"));
    UIManager::HideUIWnd(UIFlag::ui_fishing_bait);
    OpenOwnProfile(game);
    game.Touch("m_btnBeautify");
    game.Touch("TabMoves/#1");
    CHECK(game.Sees("m_slotGrid/0/m_flagNoSale"));
}

TEST_CASE("a discounted posture card shows the price that is charged")
{
    InGame game("new", WithPurse(100, 0));
    const Row<Item_t_animation_card> card = Config_t_animation_card::Singleton().GetConfig(2);
    GameMsg_S2C_Mall_Sync sale;
    sale.m_bEnd = true;
    MallData& offer = sale.m_listData.emplace_back();
    offer.m_nItemType = card->f_item;
    // The currency is kept as the mall has it, so that nothing but the price differs from the
    // usual offer.
    offer.m_nCurrency = ClientMall::Singleton().GetGoodsByID(card->f_item)->m_CurrencyType;
    // The discount is the percentage that remains to be paid: 75 of 100 on 60 gives 45. The two
    // prices differ on purpose, as a window that took m_nPrice1 would show 15.
    offer.m_nPrice1 = 20;
    offer.m_nPrice3 = 60;
    offer.m_nDiscount = 75;
    game.Push(sale);
    // The purchase gets a prepared answer, so the case looks at the cost that the client sends and
    // not at the purse.
    game.Answer<GameMsg_C2S_Mall_Buy>(GameMsg_S2C_Mall_BuyRes());
    UIManager::Open(UIFlag::ui_confirm_buy_posture, {.data = card});
    game.Find("ui_confirm_buy_posture/m_btnConfirm");
    CHECK(game.TextOf("ui_confirm_buy_posture/m_labelPrice") == "45");
    game.Touch("ui_confirm_buy_posture/m_btnConfirm");
    game.Frames(2);
    CHECK(game.Sent<GameMsg_C2S_Mall_Buy>().at(0).m_listItems.at(0).m_nCost == 45);
}

TEST_CASE("presents that the player lacks are bought and then given, but not after a refused purchase")
{
    InGame game("new", WithPurse(200, 0));
    UIManager::Open(UIFlag::ui_confirm_buy_gift,
        {.data = Modules::UI::UI_GiftConfirmWnd::Content{
             Config_t_present::Singleton().FirstRow(&Item_t_present::f_PresentId, 2), game.Resident(0).Id()}});
    // Three presents cost 150, which is 50 each, and leave 50 of the 200 gems.
    game.Type("ui_confirm_buy_gift/m_inputCount", "3");
    CHECK(game.TextOf("ui_confirm_buy_gift/m_labelPrice") == "150");
    game.Picture("shops_buy_present");
    game.RefuseNext<GameMsg_C2S_Mall_Buy>(World::kNotPossible);
    game.Touch("ui_confirm_buy_gift/m_btnConfirm");
    game.Frames(3);
    // Giving has to wait for the purchase to succeed: after the refusal no present may have been
    // sent, and the window must still be there for the second try.
    CHECK(game.Sent<GameMSG_C2S_SendPresent>().empty());
    game.Touch("ui_confirm_buy_gift/m_btnConfirm");
    game.UntilGone("ui_confirm_buy_gift");
    CHECK(game.Sent<GameMSG_C2S_SendPresent>().at(0).Count == 3);
    CHECK(game.Me().Role().m_nGem == 50);
}

TEST_CASE("the mystic shop warns before a package is bought again, and closes when its last offer ends")
{
    InGame game("new", WithPurse(2000, 0));
    ClientMysticShop& shop = ClientMysticShop::Singleton();
    CHECK(shop.isNeedShowRedPoint());
    Modules::UI::UI_ShopMysticWnd::CreateUI();
    game.Find("ui_shop_mystic/btn_Buy");
    CHECK(game.TextOf("lbl_ShopName") == "Night Flight"); // A new opening shows the highest id first.
    CHECK_FALSE(shop.isNeedShowRedPoint());
    game.Picture("shops_mystic");
    game.Touch("btn_Buy");
    game.Until("the rewards", [&] { return game.Sees("ui_item_reward/Row0/3"); });
    game.Frames(5);
    game.Touch("m_btnFroGuide");
    game.Frames(5);
    CHECK(game.TextOf("lbl_ShopName") == "Night Flight"); // The next tap buys what the last one has bought.
    game.Touch("tagRoot/#2");
    game.Touch("tagRoot/#3"); // The earliest end comes first now.
    game.Touch("btn_Buy");
    // The warning is answered with a cancel, so the one message counted below is that of the first
    // purchase.
    game.Touch("ui_repeat_buy_tip/btnCannel");
    CHECK(game.Sent<GameMsg_C2S_ActivityMysticBuy>().size() == 1);

    // The shop is emptied and asked for again, with an answer prepared in which package 1 alone is
    // left and ends three seconds from now. The limit of six seconds leaves room for the answer
    // and for the end itself.
    shop.ClearData();
    GameMsg_S2C_GetActivityMysticRes soon;
    soon.mysticDic[1] = static_cast<u32>(ServerClock::SavedServerTime() + 3);
    game.Answer<GameMsg_C2S_GetActivityMystic>(soon);
    shop.SendGetActivityMystic();
    game.Until(
        "the shop's end", [&] { return !shop.isOpen(); }, 6);
    game.Find("ui_shop_mystic/btn_CantBuy");
}
