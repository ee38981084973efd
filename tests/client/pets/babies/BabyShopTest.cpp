/*
 * Plays the babies' wardrobe, mall and shopping cart by touching their windows, then checks the
 * outcome in the world's BabyFamily, in the client's logic or in the messages sent. Tests with a
 * game start from Siblings, which empties the family's bag and turns both babies into children.
 * They change the family directly on the server side and then drive the client through its
 * windows. A change to the babies themselves needs TellBabies and a few frames before the client
 * knows of it.
 */
#include "client/config/progress/CalendarTables.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/wardrobe/UI_BabyBagWnd.h"
#include "client/pets/babies/wardrobe/UI_BabyMallWnd.h"
#include "client/progress/news/NewsLinks.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/tour/windows/BagSteps.h"

using namespace Modules::UI;
using World::BabyFamily;
using World::Nursery;

namespace {

constexpr u32 kHoodie = 26009, kSweater = 26018, kStarDress = 26014;

/// A couple with a girl and a boy who are both children. The wardrobe holds only what the test puts in.
struct Siblings : InGame {
    Siblings() : InGame("rich"), m_nursery(GetWorld().Get<Nursery>()), m_family(m_nursery.Require(Me()))
    {
        // Pieces from the prepared world would disturb the counts and the touches by name, so the
        // bag starts empty. The stages are written straight into the family, which is why the
        // client has to be told afterwards.
        m_family.m_bag.clear();
        for (BabyInfo& baby : m_family.m_babies)
            baby.m_nStage = static_cast<u8>(BabyInfo::Stage::Child);
        m_nursery.TellBabies(Me());
        Frames(2);
    }
    BabyInfo& Girl() const { return m_family.m_babies.at(0); }
    BabyInfo& Boy() const { return m_family.m_babies.at(1); }
    i64 Add(u32 item, u32 expiry = 0, u32 wearer = 0)
    {
        // AddPieces is expected to append the new piece, so the last entry in the bag is the one
        // that gets the wearer and whose ID is returned. An expiry of 0 makes a piece that lasts,
        // and a wearer of 0 one that nobody wears.
        m_nursery.AddPieces(m_family, Me().Id(), item, 1, expiry);
        m_family.m_bag.back().m_nEquipBabyID = wearer;
        return m_family.m_bag.back().m_nID;
    }
    void OpenBag()
    {
        UI_BabyBagWnd::Create(Girl().m_nID);
        UntilShown(UIFlag::ui_baby_bag);
        Wait(1);
    }
    /// Opens the window in which the star dress can be taken apart.
    void ChooseDressToResolve()
    {
        OpenBag();
        TouchText("Little Star Dress");
        Touch("ui_baby_bag/m_BtnResolve");
    }
    void OpenMall()
    {
        UI_BabyMallWnd::Create(MallFilter_Main::Clothing);
        UntilShown(UIFlag::ui_baby_mall);
        Wait(1);
    }
    void Confirm(const std::string& key)
    {
        ReadKey(key);
        // A box shows either m_BtnOK or m_BtnOnlyOK. The text is read first, so the choice is made
        // once the expected box is there.
        Touch(Sees("UI_MessageBox/m_BtnOK") ? "UI_MessageBox/m_BtnOK" : "UI_MessageBox/m_BtnOnlyOK");
    }

    // Must stay declared before m_family: members are initialised in the order of declaration, and
    // the constructor gets the family from this reference.
    Nursery& m_nursery;
    BabyFamily& m_family;
};

} // namespace

TEST_CASE("a baby's defaults are four garments of its sex")
{
    using enum ItemCloth_3rdType;
    const auto defaultOf = &BabyBagFittingClothesLogic::DefaultClothID;
    CHECK(defaultOf(Coat, Sex_Type::Boy) == 1013000);
    CHECK(defaultOf(Hair, Sex_Type::Girl) == 1050000);
    CHECK(defaultOf(Shoes, Sex_Type::Girl) == 1059000);
    // Face is not among the four kinds with a default, and the result then tests as false.
    CHECK_FALSE(defaultOf(Face, Sex_Type::Girl));
}

TEST_CASE("of several pieces a baby wears its own, else one that lasts; never its sibling's")
{
    // The using-declaration makes the two members callable from the test, whatever access the base
    // class gives them.
    struct Logic : BabyMallFittingClothesLogic {
        using BabyMallFittingClothesLogic::GetEquipItem, BabyMallFittingClothesLogic::GetItemAllCount;
    };
    Siblings game;
    // One day ahead in the world's own time, so that the pieces with an expiry are still valid
    // during the test. The second one gets five seconds more, which is enough to rank the two.
    const u32 day = static_cast<u32>(game.GetWorld().Now()) + 86400;
    game.Add(kHoodie, 0, game.Boy().m_nID);
    const i64 brief = game.Add(kHoodie, day);
    const i64 longer = game.Add(kHoodie, day + 5);
    const i64 lasting = game.Add(kSweater, 0);
    const i64 worn = game.Add(kSweater, day, game.Girl().m_nID);
    ClientBaby::Singleton().GetBabyBagInfo({});
    game.Frames(3);
    Logic logic;
    logic.m_babyID = game.Girl().m_nID;
    // Three hoodies are in the bag, but the boy wears one, so two are left for the girl. Between
    // those, the one that expires at day + 5 wins over the one that expires at day.
    CHECK(logic.GetItemAllCount(kHoodie) == 2);
    CHECK(logic.GetEquipItem(kHoodie)->SingleID() == longer);
    CHECK(logic.GetEquipItem(kSweater)->SingleID() == lasting);
    CHECK_FALSE(logic.GetEquipItem(kStarDress));
    CHECK((brief < longer && lasting < worn));
}

TEST_CASE("the wardrobe saves a look on the way out, and keeps what the other child wears")
{
    Siblings game;
    const i64 dress = game.Add(kStarDress);
    const i64 hoodie = game.Add(kHoodie, 0, game.Boy().m_nID);
    game.OpenBag();
    // The boy wears this hoodie, so the touch brings up a message. The girl's saved list must hold
    // the dress alone in the end.
    game.TouchText("Duckling Hoodie");
    game.Confirm("其它宝宝正在使用此时装");
    game.TouchText("Little Star Dress");
    game.Touch("ui_baby_bag/m_BtnGoBack");
    game.Confirm("ItemBag_AskSaveImage");
    game.UntilGone("ui_baby_bag");
    CHECK(game.Girl().m_listClothes == std::vector{dress});
    CHECK(game.Boy().m_listClothes != std::vector{hoodie});
}

TEST_CASE("a refused look leaves the wardrobe open, also when the partner changes the clothes later")
{
    Siblings game;
    game.Add(kStarDress);
    game.OpenBag();
    game.TouchText("Little Star Dress");
    game.RefuseNext<GameMsg_C2S_UpdateBabyCloth>(1);
    game.Touch("ui_baby_bag/m_BtnGoBack");
    game.Confirm("ItemBag_AskSaveImage");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Nobody in this window has asked for this result; it stands for a change by the partner. If
    // the refused save had left its closing step waiting, this message would set it off and the
    // window would go.
    GameMsg_S2C_UpdateBabyClothRes change;
    change.m_nBabyID = game.Girl().m_nID;
    game.Push(change);
    game.ReadKey("宝宝服装信息变更了");
    CHECK(game.Sees("ui_baby_bag"));
}

TEST_CASE("a garment from the wardrobe is taken apart by the babies' request")
{
    Siblings game;
    const i64 dress = game.Add(kStarDress);
    game.ChooseDressToResolve();
    game.Touch("ui_item_resolve/m_btnConfirm");
    game.UntilShown(UIFlag::ui_item_reward);
    // The map is keyed by the ID of the single piece, not by its item type, so the test looks for
    // the ID that Add returned.
    CHECK(game.Sent<GameMsg_C2S_BabyDecompose>().at(0).m_mapItems.Contains(dress));
    CHECK(game.m_family.m_bag.empty());
}

TEST_CASE("a refused garment tells no yield when something else is taken apart afterwards")
{
    Siblings game;
    game.Add(kStarDress);
    game.ChooseDressToResolve();
    game.RefuseNext<GameMsg_C2S_BabyDecompose>(1);
    game.Touch("ui_item_resolve/m_btnConfirm");
    game.Wait(1);
    // Stands for the success of another item's decomposition, which is announced by the same
    // broadcast. If the refused dress had left its yield behind, the reward window would now open
    // for a garment that still exists.
    Messenger::Broadcast(ClientItem::Str_OnResolveItemResHandle, true);
    game.UntilGone("ui_item_resolve");
    game.Wait(1);
    CHECK_FALSE(game.Sees("ui_item_reward"));
}

TEST_CASE("when the babies' spares are taken apart, the window that offers one of them closes, too")
{
    Siblings game;
    // Several pieces of one kind are needed, so that there are spares for the quick window to
    // list.
    for (int i = 0; i < 3; ++i)
        game.Add(kStarDress);
    game.ChooseDressToResolve();
    // The handler is called directly rather than through Touch, so it runs even if the resolve
    // window already lies over the button. That leaves both windows open together, which is the
    // state under test.
    UIEventListener::Get(*game.Seek("ui_baby_bag/m_BtnQuickResolve")).OnClick(); // A quick second tap.
    game.Find("ui_quickresolve/Item0");
    game.Touch("ui_quickresolve/BtnQuickResolve");
    World::TakeReceivedItems(game);
    game.Wait(1);
    CHECK_FALSE(game.Sees("ui_item_resolve"));
}

TEST_CASE("leaving the babies' mall in a new look buys it, and the child wears it")
{
    Siblings game;
    game.OpenMall();
    CHECK_FALSE(game.Sees("ui_baby_mall/m_BtnSex")); // There is a child of either sex.
    game.Touch("ui_baby_mall/m_BtnFind");
    game.Type("ui_mall_filtrate/input", "Star Dress");
    game.Touch("btnFiltrate");
    game.Touch("ui_baby_mall/m_TxIcon");
    game.Touch("ui_baby_mall/m_BtnGoBack");
    // Leaving asks two questions in turn: whether to save the look and, because the bag is empty
    // and the dress not owned, whether to buy it. Only then does the cart open.
    game.Confirm("Mall_Exit_AskSaveImage");
    game.Confirm("Mall_Exit_AskBuyAllCloth");
    game.Touch("ui_shopping_cart/m_BtnBuy");
    game.Confirm("Mall_Buy_ConfirmAllGoods");
    game.UntilGone("ui_baby_mall");
    // The bought piece gets an ID that the test does not know, so the item types are compared
    // here, not the IDs in m_listClothes.
    CHECK(game.Girl().m_listClothTypes == std::vector{kStarDress});
}

TEST_CASE("what is bought in the babies' mall changes neither clothes nor cart in the player's mall below")
{
    Siblings game;
    const auto look = [&](const std::string& mall, const std::string& name) {
        game.Touch(mall + "/m_BtnFind");
        game.Type("ui_mall_filtrate/input", name);
        game.Touch("btnFiltrate");
        game.Touch(mall + "/m_TxIcon");
    };
    // Has to refer to the live cart, since the same variable is checked over time: 1 line after
    // the player's choice, 0 while the babies' mall is open, and 1 again once that mall is hidden.
    const ShoppingCartData::Lines& cart = ShoppingCartData::Singleton().GetGoodsByType(OpenShoppingCartType::OpenShoppingCart);
    UI_MallWnd::Create();
    game.UntilShown(UIFlag::ui_mall);
    look("ui_mall", "Gala");
    game.Touch("ui_mall/m_BtnAddShoppingCar");
    REQUIRE(cart.size() == 1);
    game.OpenMall();
    CHECK(cart.empty());
    look("ui_baby_mall", "Star Dress");
    game.Touch("ui_baby_mall/m_BtnBuyAll");
    game.Touch("ui_shopping_cart/m_BtnBuy");
    game.Confirm("Mall_Buy_ConfirmAllGoods");
    game.UntilGone("ui_shopping_cart");
    game.Frames(3);
    CHECK(game.Girl().m_listClothTypes == std::vector{kStarDress});
    // The purchase dresses the girl; a message that updates the player's own clothes would mean
    // that the mall below had reacted to it as well.
    CHECK(game.Sent<GameMsg_C2S_Item_UpdateClothGroup>().empty());
    UIManager::HideUIWnd(UIFlag::ui_baby_mall);
    CHECK(cart.size() == 1);
}

TEST_CASE("the arrows change the child, and an only child's mall also shows the other sex for presents")
{
    Siblings game;
    game.OpenMall();
    game.Touch("ui_baby_mall/m_btnRightArrow");
    CHECK(game.TextOf("ui_baby_mall/m_labelName") == game.Boy().m_strName);
    UIManager::HideUIWnd(UIFlag::ui_baby_mall);
    // Removes the boy, the second entry, so that only the girl is left. The arrow has nobody to
    // change to then, and the button for the other sex appears.
    game.m_family.m_babies.pop_back();
    game.m_nursery.TellBabies(game.Me());
    game.Frames(2);

    game.OpenMall();
    CHECK_FALSE(game.Sees("ui_baby_mall/m_btnRightArrow"));
    game.Touch("ui_baby_mall/m_BtnSex");
    game.Touch("ui_baby_mall/m_TxIcon");
    game.Touch("ui_baby_mall/m_BtnAddShoppingCar");
    // No child of the couple can wear this garment, so it goes into the cart for presents. That
    // cart offers no m_BtnBuy, as the last check shows.
    CHECK(ShoppingCartData::Singleton().GetGoodsByType(OpenShoppingCartType::SendShoppingCart).size() == 1);
    game.Touch("ui_baby_mall/m_BtnBuyAll");
    game.UntilShown(UIFlag::ui_shopping_cart);
    CHECK_FALSE(game.Sees("ui_shopping_cart/m_BtnBuy"));
}

TEST_CASE("the babies' mall does not open for a couple without a child")
{
    Siblings game;
    game.m_family.m_babies.clear();
    game.m_nursery.TellBabies(game.Me());
    game.Frames(2);
    // Create is called as usual; the refusal shows as a message, and the window must not stay open
    // behind it.
    UI_BabyMallWnd::Create(MallFilter_Main::Recommend);
    game.ReadKey("您的宝宝还未成长为儿童，无法使用宝宝的杂货铺");
    game.UntilGone("ui_baby_mall");
}

TEST_CASE("a pack from the babies' shop fills the children's wardrobe")
{
    constexpr u32 kSailorPack = 31021, kSailorTop = 26007;
    Siblings game;
    game.Me().Give(kSailorPack);
    World::OpenBag(game);
    World::ChooseBagTab(game, "m_Item", 1);
    World::TouchBagItem(game, kSailorPack, "m_BtnUse");
    game.Touch("ui_use_common_gift/btnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    // The pack lies in the player's own bag, but its contents go to the family's. Siblings has
    // emptied that one, so the single top found here comes from the pack.
    CHECK(std::ranges::count(game.m_family.m_bag, kSailorTop, &DBBabyItem::m_nType) == 1);
}

TEST_CASE("the news lead to a pack in the babies' shop, which leads back to them")
{
    constexpr u32 kStarPack = 31022;
    Siblings game;
    game.Open(UIFlag::ui_newflash);
    // The window of origin is passed along with the row, so that the mall's back button can return
    // to the news. The row must exist, as the result of the search is dereferenced at once.
    NewsLinks::Follow(*Config_t_newsflash::Singleton().FirstRow(&Item_t_newsflash::f_ChooseID, kStarPack), UIFlag::ui_newflash);
    game.UntilShown(UIFlag::ui_baby_mall);
    game.Read("Wishing Wand"); // It is in that pack alone.
    game.Touch("ui_baby_mall/m_BtnGoBack");
    game.UntilShown(UIFlag::ui_newflash);
}
