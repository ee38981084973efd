/*
 * Runs the blind boxes in a whole client against a game world. Some cases ask ClientBlindBox or a
 * text helper directly; the others tap controls by their path in the shop and cabinet windows,
 * then compare what the labels show, what the player holds and which boxes the client lists.
 * Messages pushed by hand replace play where a certain state is needed. A case that opens one of
 * these windows calls SkipBlindBoxGuides first, and balances are read just before the step that
 * changes them, so the checks are on differences.
 */
#include "client/assets/AssetItems.h"
#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/progress/blindboxes/UI_BlindBoxBuyWnd.h"
#include "client/progress/blindboxes/UI_BlindBoxWnd.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/EndDate.h"
#include "client/role/clock/ServerClock.h"
#include "client/settings/LanguageSetting.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/windows/BlindBoxSteps.h"

using Modules::UI::UI_BlindBoxBuyWnd;

namespace {

constexpr u32 kCandy = 4, kPicnic = 2;

// Keeps the order and any duplicates of the list, so comparing the result with a vector also tests
// the sorting.
std::vector<u32> IDs(const ClientBlindBox::SeriesList& list)
{
    std::vector<u32> ids;
    for (const Row<Item_t_blindbox_series>& series : list)
        ids.push_back(series->f_BlindBoxSeriesID);
    return ids;
}

u64 Gems(InGame& game) { return game.Me().Count(eConsumeItemType::Gem); }

} // namespace

TEST_CASE("the series for one sex: new and hot ones first, and none whose sale is over")
{
    InGame game("new");
    const ClientBlindBox& boxes = ClientBlindBox::Singleton();
    // The sexes differ in the first series alone, 4 for girls and 5 for boys; the other four are
    // shared and come in the same order.
    CHECK(IDs(boxes.GetAllGoods(Sex_Type::Girl)) == std::vector<u32>{4, 2, 6, 1, 3});
    CHECK(IDs(boxes.GetAllGoods(Sex_Type::Boy)) == std::vector<u32>{5, 2, 6, 1, 3});
    // Series 6 is on sale but not recommended; the rest keep their places.
    CHECK(IDs(boxes.GetRecommendGoods(Sex_Type::Girl)) == std::vector<u32>{4, 2, 1, 3});
    CHECK(IDs(boxes.GetCurrTagGoods(Sex_Type::Girl, ClientBlindBox::CurrShowTag::LimitedTime)) == std::vector<u32>{kPicnic});
    // The same object is asked again after the clock has moved, so the end of a sale must be
    // compared with the time at each call and not just once at loading.
    ServerClock::SetSavedServerTime(4'102'444'800); // The year 2100 has begun.
    CHECK(IDs(boxes.GetCurrTagGoods(Sex_Type::Girl, ClientBlindBox::CurrShowTag::LimitedTime)).empty());

    // The set shows four different names, and the count shows that the expected one is among them
    // exactly once; neither check alone would prove both.
    const std::vector<std::string> hint = ClientBlindBox::GetTipsListString(4, kCandy, 403);
    CHECK(std::set(hint.begin(), hint.end()).size() == 4);
    CHECK(std::ranges::count(hint, "Honey Sunday") == 1);
}

TEST_CASE("boxes are chosen, paid for with a coupon, opened and put into the bag")
{
    InGame game("new", [](World::Player& me) {
        me.Give(eConsumeItemType::Gem, 1000);
        me.Give(29001, 1); // 10 gems off, from 50 on.
    });
    World::SkipBlindBoxGuides();
    UI_BlindBoxBuyWnd::Create({Sex_Type::Girl, kCandy});
    // Paying with no box chosen brings up a message and leaves the window open, so the choice can
    // go on from here.
    game.Touch("ui_blind_box_buy/m_btnPay");
    game.ReadKey("请至少选择一种款式!");
    game.Touch("ui_blind_box_buy/m_boxGrid/0");
    game.Touch("ui_blind_box_buy/m_btnCoupon");
    game.Touch("ui_blind_box_buy/m_couponGrid/1");
    CHECK(InGame::TextOf("ui_blind_box_buy/m_labelPrice") == "30"); // One box is too cheap for the coupon.
    game.Touch("ui_blind_box_buy/m_btnPay");
    game.ReadKey("所选优惠券不满足使用规则，请重新选择优惠券！");
    game.Touch("ui_blind_box_buy/m_boxGrid/3");
    // Two boxes at 30 make 60, which reaches the coupon's limit of 50, and 10 off leaves 50.
    CHECK(InGame::TextOf("ui_blind_box_buy/m_labelPrice") == "50");
    const u64 gems = Gems(game);
    game.Touch("ui_blind_box_buy/m_btnPay");
    game.Touch("ui_blind_box_buy/m_btnOrder");
    // The order button goes away when the order is through; the gems and boxes read before that
    // could still be the old ones.
    game.UntilGone("ui_blind_box_buy/m_btnOrder");
    CHECK(Gems(game) == gems - 50);
    CHECK(game.Me().Count(ClientBlindBox::kLuckItem) == 4);
    CHECK(ClientBlindBox::Singleton().GetNotOpenBlindBox().size() == 2);
    game.Touch("ui_blind_box_buy/m_btnSelectAll"); // A bought box cannot be chosen again.
    // 180 is six more boxes at 30 with nothing taken off: the two bought ones are left out, and
    // the coupon no longer lowers the price.
    CHECK(InGame::TextOf("ui_blind_box_buy/m_labelPrice") == "180");

    game.Touch("ui_blind_box_buy/m_btnClose");
    game.Open(UIFlag::ui_blind_box);
    game.Touch("ui_blind_box/Tab2");
    game.Touch("ui_blind_box/m_WrapContentHelpCabine/m_TxIcon");
    game.Touch("ui_blind_box/m_btnShowAnim");
    game.Touch("ui_blind_box/m_btnOpen");
    game.Touch("ui_blind_box/m_btnCloseAfter");
    game.Touch("ui_blind_box/m_CabineTagManager/Tab2");
    game.Touch("ui_blind_box/m_SpriteBtnToBag");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("放入背包成功");
    // Putting the opened box into the bag takes it off the opened list, while its style stays
    // recorded as owned in the series.
    CHECK(ClientBlindBox::Singleton().GetOpenBlindBox().size() == 0);
    // Which style comes out is not fixed, so it is read back here; front() needs a list that is
    // not empty.
    REQUIRE(ClientBlindBox::Singleton().GetHaveStyeBySeriesID(kCandy).size() == 1);
    const u16 style = ClientBlindBox::Singleton().GetHaveStyeBySeriesID(kCandy).front();
    // The way from style to item goes through the table: the style's row holds a reward text, and
    // the item parsed from it must be in the bag.
    const u32 item = TableText::ParseReward(Config_t_blindbox::Singleton().GetConfig(style)->f_ContainItemID).ItemID;
    CHECK(ClientItem::Singleton().GetItemAllCount(item) > 0);
}

// There is no CHECK here: the last touch is the test, as it needs the cabinet's tab to answer
// after the shop has opened and closed over it.
TEST_CASE("a page that comes up late, while the cabinet slides in, leaves the screen usable")
{
    InGame game("rich");
    World::SkipBlindBoxGuides();
    game.Open(UIFlag::ui_blind_box);
    game.Touch("ui_blind_box/Tab2");
    UI_BlindBoxBuyWnd::Create({Sex_Type::Girl, kCandy});
    game.Touch("ui_blind_box_buy/m_btnClose");
    game.Touch("ui_blind_box/m_CabineTagManager/Tab2");
}

TEST_CASE("luck buys a hint for one box, and none without enough of it")
{
    InGame game("new", [](World::Player& me) { me.Give(ClientBlindBox::kLuckItem, 26); });
    World::SkipBlindBoxGuides();
    UI_BlindBoxBuyWnd::Create({Sex_Type::Girl, kCandy});
    const std::string box = "ui_blind_box_buy/m_boxGrid/2";
    // Both kinds of luck ask for confirmation after a box is tapped; which hint is bought depends
    // on the luck button touched before.
    const auto ask = [&] {
        game.Touch(box);
        game.Touch("UI_MessageBox/m_BtnOK");
    };
    game.Touch("ui_blind_box_buy/m_btnLittleLuck");
    ask();
    game.Find(box + "/m_SmallTips");
    // The box's place in the grid is also its index in ListCurrVecID, so 2 here has to match the
    // path above.
    const std::string style =
        Config_t_blindbox::Singleton().GetConfig(ClientBlindBox::Singleton().ListCurrVecID().at(2))->f_StyleName();
    // The small hint only has to contain the true style, while the big one below must be exactly
    // its name.
    CHECK(InGame::TextOf(box + "/m_SmallTips").find(style) != std::string::npos);
    game.HoldKey("Escape");
    game.UntilGone(box + "/m_SmallTips");

    game.Touch("ui_blind_box_buy/m_btnSuperLuck");
    ask();
    game.Find(box + "/m_BigTips");
    CHECK(InGame::TextOf(box + "/m_BigTips") == style);
    // The two hints together cost 25 of the 26, and the 1 left is too little for the next try.
    CHECK(game.Me().Count(ClientBlindBox::kLuckItem) == 1);
    // The super luck is still switched on, so tapping another box leads straight to the question.
    game.Touch("ui_blind_box_buy/m_boxGrid/5");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("您的幸运值不足,无法使用超Lucky");
}

TEST_CASE("a friend gets a box, and the price of an opened one comes back")
{
    InGame game("rich");
    World::SkipBlindBoxGuides();
    const ClientBlindBox& boxes = ClientBlindBox::Singleton();
    game.Open(UIFlag::ui_blind_box);
    game.Touch("ui_blind_box/Tab2");
    // The account must start with a closed box, or there would be none to give and the unsigned
    // count minus one would wrap.
    const std::size_t closed = boxes.GetNotOpenBlindBox().size();
    game.Touch("ui_blind_box/m_SpriteBtnGive");
    game.Touch("ui_select_friend/m_wrap/#1");
    game.Touch("ui_select_friend/m_btnConfirm");
    game.UntilGone("ui_select_friend");
    CHECK(boxes.GetNotOpenBlindBox().size() == closed - 1);
    game.Wait(21); // The friend returns the favour.
    CHECK(boxes.GetNotOpenBlindBox().size() == closed);

    // Read only after the exchange of gifts is over, so that the differences below come from the
    // recovery alone.
    const u64 gems = Gems(game);
    const std::size_t opened = boxes.GetOpenBlindBox().size();
    game.Touch("ui_blind_box/m_CabineTagManager/Tab2");
    game.Touch("ui_blind_box/m_SpriteRecovery");
    game.Touch("ui_blind_box/m_RecoveryCtrl/m_btnOK");
    game.UntilGone("ui_blind_box/m_RecoveryCtrl");
    CHECK(boxes.GetOpenBlindBox().size() == opened - 1);
    CHECK(Gems(game) > gems);
}

TEST_CASE("the collection of a series earns a badge; one account's boxes are not the next one's")
{
    InGame game("new");
    ClientBlindBox& boxes = ClientBlindBox::Singleton();
    GameMsg_S2C_Blindbox_SyncInfo sync;
    using enum EBlindboxStatus;
    // Boxes 7 and 8 are bought but closed, with styles 401 and 9999, and series 4 already has
    // style 402 collected. No badge is sent, so the next check starts from none.
    sync.m_blindbox = {{{7, {401, EBlindboxStatus_Buy, 0}}, {8, {9999, EBlindboxStatus_Buy, 0}}}, {}, {{4, {402}}}};
    game.Push(sync);
    CHECK_FALSE(boxes.IsHaveBadge());
    GameMsg_S2C_Blindbox_AddBadge badge;
    badge.m_nBadgeID = 4;
    game.Push(badge);
    CHECK(boxes.ListBadge() == std::vector<u8>{4});
    World::SkipBlindBoxGuides();
    game.Open(UIFlag::ui_blind_box);
    game.Touch("ui_blind_box/Tab2"); // The unknown style is left out.
    CHECK(InGame::Sees("ui_blind_box/m_WrapContentHelpCabine/m_TxIcon"));
    // Without this, the boxes and the badge pushed above would still be there for whoever logs in
    // next.
    boxes.ClearData();
    CHECK(boxes.GetNotOpenBlindBox().size() == 0);
    CHECK_FALSE(boxes.IsHaveBadge());
}

TEST_CASE("an end that never comes reads so, and a real one as its table has it")
{
    InGame game;
    // The last second of 2099 stands for no end; another date comes back letter for letter, with
    // no zeros added to month or day.
    CHECK(EndDateText("2099-12-31 23:59:59") == "No time limit");
    CHECK(EndDateText("2027-2-1 0:00:00") == "2027-2-1 0:00:00");
}

TEST_CASE("a poster speaks the player's language, and one without words is the same in all")
{
    InGame game;
    // Builds a new item for each call, so the address is made under the language set at that
    // moment. The folder name comes out in lower case.
    const auto address = [](std::string_view poster) { return New<ImageAssetItem>("MallRecommedTx", poster)->AddressName(); };
    CHECK(address("box_poster_picnic") == "english@image@mallrecommedtx@box_poster_picnic");
    // A poster without an English picture gets no language prefix, just like one shown in Chinese.
    CHECK(address("unknown") == "image@mallrecommedtx@unknown");
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    CHECK(address("box_poster_picnic") == "image@mallrecommedtx@box_poster_picnic");
}
