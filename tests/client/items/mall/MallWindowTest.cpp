/*
 * Plays through the mall as a player does, by touching controls and typing, and then compares the
 * windows, the client's data and the state of the player in the world. Most tests start from
 * InMall, which has a known purse, so the amounts left at the end can be written down as plain
 * numbers. Purchases go from the mall through the cart window, and message boxes stand between the
 * steps. Those boxes have to be answered in the order in which they come. A few tests use the
 * fitting logic or the pack preview directly, without the mall window.
 */
#include <doctest/doctest.h>

#include "tests/InGame.h"

#include "client/figures/preview/UIPlayer.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/items/mall/windows/UI_ShoppingCartWnd.h"
#include "client/protocol/items/MallMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/ui/windows/UIManager.h"

namespace {

using Modules::UI::UI_MallWnd;

/// A new girl with some money, in the mall.
struct InMall : InGame {
    // Fills the purse while the player is being set up, and returns only when the window and its
    // previews are there, so a test can touch controls at once. Later checks count from these 3000
    // gems and 20 points.
    explicit InMall(std::optional<Modules::UI::MallExtend> extend = {})
        : InGame("new", [](World::Player& player) {
              player.Role().m_nGem = 3000;
              player.Role().m_nPt = 20;
              player.Role().m_nGold = 50'000;
          })
    {
        UI_MallWnd::Create(extend);
        UntilShown(UIFlag::ui_mall);
        UntilPreviews();
    }
    /// Selects the goods that a search for the name finds first.
    void Pick(const std::string& name)
    {
        Touch("ui_mall/m_BtnFind");
        Type("ui_mall_filtrate/input", name);
        Touch("btnFiltrate");
        Touch("ui_mall/m_TxIcon");
    }
    // Reads the text before touching anything, so a wrong box fails the test instead of being
    // clicked away. Boxes with a choice have m_BtnOK, and those that only inform have m_BtnOnlyOK.
    void Confirm(const std::string& key)
    {
        ReadKey(key);
        Touch(Sees("UI_MessageBox/m_BtnOK") ? "UI_MessageBox/m_BtnOK" : "UI_MessageBox/m_BtnOnlyOK");
    }
};

} // namespace

TEST_CASE("trying on: a dress replaces top and skirt, and the defaults return when it comes off")
{
    using Result = MallFittingClothesLogic::Result;
    using enum ItemCloth_3rdType;
    InGame game;
    MallFittingClothesLogic logic;
    // Looks the garment up in the mall and dereferences the result, so each ID tapped here must be
    // on sale.
    const auto tap = [&](u32 item) { return logic.TryOnCloth(*ClientMall::Singleton().GetGoodsByID(item)); };
    logic.InitData(Sex_Type::Girl);
    const MallFittingClothesLogic::Outfit start = logic.CurClothes();
    CHECK(tap(start.at(Hair)) == Result::Unchanged);
    CHECK(tap(12002) == Result::TryOn); // It is for boys.
    // The boys' piece was put on, but it counts neither as a new look to save nor as something to
    // buy.
    CHECK_FALSE(logic.WhetherToChange());
    CHECK_FALSE(logic.SetBuyAllFittingClothesData());

    // A dress fills the slot All and empties Coat and Pants. The top 52003 then removes the dress,
    // and since it covers only one of the two slots, the default skirt has to come back by itself.
    tap(58005);
    CHECK((!logic.CurClothes().contains(Coat) && !logic.CurClothes().contains(Pants)));
    tap(52003);
    CHECK((!logic.CurClothes().contains(All) && logic.CurClothes().at(Pants) == start.at(Pants)));
    CHECK(logic.WhetherToChange());
    CHECK(tap(52003) == Result::TryOff);
    CHECK(logic.CurClothes() == start);

    // Starting again for the other sex drops what was tried on, so there is nothing to send at
    // first. A boys' suit can then be sent, but not bought for oneself.
    logic.InitData(Sex_Type::Boy);
    CHECK_FALSE(logic.SetSendAllFittingClothesData());
    tap(18001);
    CHECK_FALSE(logic.SetBuyAllFittingClothesData());
    CHECK(logic.SetSendAllFittingClothesData());
    CHECK(Modules::UI::ShoppingCartData::Singleton().GetGoodsByType(Modules::UI::OpenShoppingCartType::SendAll).size() == 1);
}

TEST_CASE("leaving the mall in a new look buys it, saves it and closes the mall")
{
    InMall game;
    game.Pick("Starlight G");
    game.Touch("ui_mall/m_BtnGoBack");
    // The questions come one after the other: whether to save the look, and then whether to buy
    // what is missing for it. Agreeing to both leads to the cart window.
    game.Confirm("Mall_Exit_AskSaveImage");
    game.Confirm("Mall_Exit_AskBuyAllCloth");
    // The last of the durations makes the dress permanent, and both IsForever and the price of 480
    // below depend on it.
    game.Touch("ui_shopping_cart/m_CheckBoxTimeliness2");
    game.Touch("ui_shopping_cart/m_BtnBuy");
    game.Confirm("Mall_Buy_ConfirmAllGoods");
    // Nothing closes the mall here: the purchase completes the exit that was begun with the back
    // button.
    game.UntilGone("ui_mall");
    CHECK(ClientClothGroups::Singleton().IsInCurrentClothGroup(58005));
    CHECK(ClientItem::Singleton().GetItemByItemID(58005)->IsForever());
    CHECK(game.Me().Role().m_nGem == 3000 - 480);
}

TEST_CASE("the cart: a count of 0 becomes 1, missing points cost gems, and the bar follows")
{
    InMall game;
    for (const char* name : {"Twin Tails", "Red Rose"}) {
        game.Pick(name);
        game.Touch("ui_mall/m_BtnAddShoppingCar");
    }
    CHECK(game.Sees("m_ShoppingCarTips"));
    game.Touch("m_BtnOpenCar");
    // The 0 is corrected to 1, and the minus button must not take it below that. The 500 gold
    // below are the price at that count.
    game.Type("ui_shopping_cart/m_WrapContentHelp/#2/m_InputBuyCount", "0");
    game.Touch("ui_shopping_cart/m_WrapContentHelp/#2/m_BtnSub");
    CHECK(game.TextOf("m_LabelTotalGold") == "500");
    // The 20 points are all that the player has. The rest of the price is turned into the 4 gems
    // of the next line.
    CHECK(game.TextOf("m_LabelTotalPt") == "20");
    CHECK(game.TextOf("m_LabelTotalGem") == "4");

    // Everything is selected to begin with, so the first touch clears the selection and buying is
    // refused. The second touch selects both lines again.
    game.Touch("m_CheckBoxCheckAll");
    game.Touch("ui_shopping_cart/m_BtnBuy");
    game.Confirm("Mall_Buy_NotSelectedGoods");
    game.Touch("m_CheckBoxCheckAll");
    game.Touch("ui_shopping_cart/m_BtnBuy");
    game.Read("You're short of points");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilGone("ui_shopping_cart");
    // Both lines travel in a single request.
    CHECK(game.Sent<GameMsg_C2S_Mall_Buy>().at(0).m_listItems.size() == 2);
    CHECK(game.Me().Role().m_nGem == 2996);
    // The bar cuts the number and does not round it: 2996 would otherwise read 3.0K.
    CHECK(game.TextOf("ui_mall/m_Label_Gem") == "2.9K");
    CHECK_FALSE(game.Sees("m_ShoppingCarTips"));
}

TEST_CASE("a present is paid in gems, and goes only to a friend who is in the list")
{
    InMall game;
    // Switches the mall to the other sex, since the present is a boys' suit and the player is a
    // girl.
    game.Touch("m_BtnSex");
    game.Pick("Gala");
    game.Touch("ui_mall/m_BtnSendGoods");
    game.Touch("ui_shopping_cart/m_BtnSend");
    CHECK_FALSE(game.Sees("ui_shopping_cart/m_BtnBuy"));
    game.Touch("UI_MessageBox/m_BtnOK");

    auto& panel = *game.Find("m_BtnSendFriend").GetAbove<Modules::UI::UI_MallSendWnd>();
    World::Player& receiver = game.Resident(3);
    panel.Show({Person::Of(game.Resident(1).Info()), Person::Of(receiver.Info()), Person::Of(game.Resident(5).Info())});
    game.Touch("m_ContentHelper/#1/m_CheckBox");
    game.Picture("mall_friends");
    // Showing a new list drops the tick made in the old one. Sending therefore asks for a friend
    // first, instead of using someone who is no longer listed.
    panel.Show({Person::Of(receiver.Info())});
    game.Touch("m_BtnSendFriend");
    game.Confirm("Mall_Send_SelectedFriend");

    // The receiver may own the suit already, so the check below looks for one more and not for a
    // fixed number.
    const u64 held = receiver.Count(18001);
    game.Touch("m_ContentHelper/#1/m_CheckBox");
    game.Touch("m_BtnSendFriend");
    game.Confirm("Mall_Send_Complete");
    game.UntilGone("ui_shopping_cart");
    CHECK(receiver.Count(18001) == held + 1);
    CHECK(game.Me().Role().m_nGem == 2900);
}

TEST_CASE("the mall explains gestures, too")
{
    InMall game;
    game.Pick("Take a Bow");
    game.Touch("ui_mall/m_BtnTip");
    game.UntilShown(UIFlag::ui_item_info);
}

TEST_CASE("the gift tab opens at the wanted pack, and its carousel has no end")
{
    InMall game(Modules::UI::MallExtend{30013});
    CHECK(game.TextOf("m_contents").find("Paper Wings") != std::string::npos);
    // Each drag moves on by one pack, and the wait lets the carousel settle. "Halo" belongs to the
    // pack shown at the start, so it must be seen after the 5th, 10th and 15th drag and after no
    // other. Three rounds show that the end joins the beginning each time.
    for (int pack = 0; pack < 15; ++pack) { // There are five packs.
        game.Drag("giftCtr/Scroll", {-214, 0}, 1);
        game.Wait(1.5);
        CHECK((game.TextOf("m_contents").find("Halo") != std::string::npos) == (pack % 5 == 4));
    }
}

TEST_CASE("the mirror shows a pack on the player, whose own hair stays unless the pack brings some")
{
    InGame game("rich");
    const auto hairIn = [](const ItemList& clothes) {
        std::vector<u32> hair;
        for (const Shared<ClientItemData>& item : clothes)
            if (item->GetClothPos() == ItemCloth_3rdType::Hair)
                hair.push_back(item->m_nItemID);
        return hair;
    };
    const ItemList own = ClientClothGroups::Singleton().GetCurrentEquipedCloth();
    // The player must wear exactly one hair, or the comparisons below would prove nothing.
    REQUIRE(hairIn(own).size() == 1);
    CHECK(GiftPacks::PreviewClothes(30001, Sex_Type::Girl) == own); // There is nothing to wear in it.
    CHECK(hairIn(GiftPacks::PreviewClothes(30002, Sex_Type::Girl)) == hairIn(own));
    // The hair of the pack takes the place of the player's own. Two entries here would mean that
    // both were put on the model.
    CHECK(hairIn(GiftPacks::PreviewClothes(30012, Sex_Type::Girl)) == std::vector<u32>{50008});
}

TEST_CASE("tabs keep their scroll position, a failed search keeps the list, and the banner turns by itself")
{
    InMall game;
    const auto& banner = *game.Seek("hotCtrl")->Get<Modules::UI::UI_Mall_Hot>();
    // Nothing is touched before this, so only the banner's own timer can bring up the second page.
    game.Until(
        "the second page", [&] { return banner.NowIndex() == 1; }, 3.5);

    game.Touch("ui_mall/Clothing");
    game.Drag("m_allPage", {0, 400}, 1);
    // The list has to come to rest first, or the position noted here would not be the one that the
    // tab keeps.
    game.Wait(1.5);
    // The same list serves both tabs, which is why one reference can show 0 for Equip and the old
    // position again for Clothing.
    auto& list = game.Seek("ui_mall/m_WrapContentHelp")->Get<UIWrapContentHelper>()->WrapContent();
    const float scrolled = list.Scrolled();
    CHECK(scrolled > 0);
    game.Touch("ui_mall/Equip");
    CHECK(list.Scrolled() == 0);
    game.Touch("ui_mall/Clothing");
    CHECK(list.Scrolled() == doctest::Approx(scrolled));

    // The text of the whole page serves as a fingerprint of the list, to be compared after the
    // search that finds nothing.
    const std::string shown = game.TextOf("m_allPage");
    game.Touch("ui_mall/m_BtnFind");
    game.Type("ui_mall_filtrate/input", "Nothing");
    game.Touch("btnFiltrate");
    game.Confirm("对不起，没有搜索到您想要的物品。");
    CHECK(game.TextOf("m_allPage") == shown);
}

TEST_CASE("the chosen order sorts the list at once, and the next visit keeps it")
{
    InMall game;
    game.Touch("ui_mall/Equip");
    game.Touch("mallFiltrateCtrl");
    game.TouchText("Highest price");
    game.Frames(2);
    CHECK(game.TextOf("m_allPage/m_LabelName") == "Dream Cloud");
    game.Touch("ui_mall/m_BtnGoBack");
    // The old window must be gone before the next one is made. The label read below then belongs
    // to the new window, and the order must have outlived the old one.
    game.UntilGone("ui_mall");
    UI_MallWnd::Create();
    game.Find("mallFiltrateCtrl");
    CHECK(game.TextOf("mallFiltrateCtrl/m_chosenLabel") == "Highest price");
}

TEST_CASE("leaving asks about the look and then about the cart, which does not outlast the visit")
{
    InMall game;
    game.Pick("Bunny");
    game.Touch("ui_mall/m_BtnAddShoppingCar");
    game.Touch("ui_mall/m_BtnGoBack");
    // Declining to save the look does not cancel the exit: the question about the cart comes next.
    game.Touch("UI_MessageBox/m_BtnCancel");
    game.Confirm("Mall_Exit_AskClearCar");
    game.UntilGone("ui_mall");
    CHECK(Modules::UI::ShoppingCartData::Singleton().GetGoodsByType(Modules::UI::OpenShoppingCartType::OpenShoppingCart).empty());
    CHECK(game.Sent<GameMsg_C2S_Mall_Buy>().empty());
}

TEST_CASE("a country's packs are bought only for the player's own sex")
{
    InMall game;
    Modules::UI::UIManager::Open(UIFlag::ui_mall_gift_bag, {.data = MallFilter_CountryType1::Hawaii});
    game.Touch("m_BtnMale");
    game.UntilPreviews();
    game.Picture("mall_gift_bag");
    // With the boys' version on show this must not lead to a purchase. The quick-buy window is
    // looked for only after the preview has been read, so one that opens a little late would be
    // noticed too.
    game.Touch("ui_mall_gift_bag/m_BtnBuy");
    game.Touch("m_BtnRewardPreview");
    game.Read("Beach Shorts");
    CHECK_FALSE(game.Sees("ui_quick_buy"));
    game.Touch("ui_mall_gift_preview/m_BtnClose");
    game.Touch("m_BtnFemale");
    game.Touch("ui_mall_gift_bag/m_BtnBuy");
    game.Touch("ui_quick_buy/m_BtnOK");
    game.UntilShown(UIFlag::ui_use_common_gift); // A pack offers to be opened at once.
    CHECK(ClientItem::Singleton().GetItemAllCount(30014) == 1);
}

TEST_CASE("the model stands on the shop's stage, also after a change of model")
{
    InMall game;
    // Asks the holder for its preview on each call, because a change of sex brings another model
    // and there may be none for a while. The stage counts only if it hangs below the parent of
    // that model.
    const auto isOnStage = [&] {
        const NewPlayer::UIPlayer* preview = game.Seek("ui_mall/m_CharacterCtr")->Get<PreviewHolder>()->Preview();
        return preview && preview->parent->FindBelow("shopbg");
    };
    game.Until("the stage", isOnStage, 2);
    game.Touch("m_BtnSex");
    game.UntilPreviews();
    game.Until("the stage", isOnStage, 2);
}
