/*
 * Tests the making of items from formulas and the taking apart of items from the bag. The first
 * cases ask ClientSynthesis directly which formulas it lists and which of them the bag has
 * materials for. The later ones work the workshop, bag and decomposition windows by touch, then
 * compare the server's stock with what was promised. Silk is the usual product: ten threads and
 * 200 gold for one piece, from which the numbers below follow.
 */
#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/items/workshop/UI_MagicShopWnd.h"
#include "client/items/workshop/UI_SynthesisWnd.h"
#include "client/items/workshop/synthesis/ClientSynthesis.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/RoleRecords.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

using namespace Modules::UI;

namespace {

// These are item ids. Gold has one as well, so it can be counted in the same way as threads and
// silk.
constexpr u32 kGoldItem = 1, kStarStone = 6, kThread = 34001, kSilk = 34002, kSpareDress = 58003;
constexpr u32 kLockedFormula =
    301; // The first formula, which the workshop starts with, weaves ten threads into silk for 200 gold.

// The reference points to a window that UIManager looks after, so it may be used only while the
// workshop is open.
UI_MagicShopWnd& OpenWorkshop(InGame& game)
{
    game.Open(UIFlag::ui_magic_shop);
    return *UIManager::GetUIWnd<UI_MagicShopWnd>(UIFlag::ui_magic_shop);
}

// Fits the dialogs with a single input, which set, ask for and remove the password. Changing it
// takes two inputs, Pwd1 for the old one and Pwd2 for the new one, and is typed out where it is
// needed.
void AnswerPassword(InGame& game, const std::string& password)
{
    game.Type("ui_bag_resolve/Pwd", password);
    game.Touch("ui_bag_resolve/BtnOK");
}

} // namespace

TEST_CASE("formulas are listed by category and, for clothes, by sex")
{
    InGame game;
    using enum ItemBagFilter_Main;
    // The order of the ids counts as well, since the whole text is compared. Each id is followed
    // by a blank, the last one too.
    const struct {
        ItemBagFilter_Main m_main;
        u8 m_sub;
        FormulaType m_type;
        std::string m_ids;
    } kCases[] = {{Clothing, 5, FormulaType::Player, "4 208 219 107 "}, {Clothing, 2, FormulaType::Player, "201 204 220 101 "},
        {Equip, 3, FormulaType::Player, "111 "}, {Special, 1, FormulaType::Player, "111 "},
        {Item, 5, FormulaType::Player, "112 "}, {Tattoo, 3, FormulaType::Player, "114 "}, {Tattoo, 4, FormulaType::Player, ""},
        {Jewelry, 7, FormulaType::Baby, "3 "}};
    for (const auto& [main, sub, type, expected] : kCases) {
        std::string ids;
        for (const auto& formula : ClientSynthesis::Singleton().GetFilteredItems(main, sub, Sex_Type::Girl, type, TabSet::Babies))
            ids += Format("{0} ", formula->FormulaID());
        CHECK(ids == expected);
    }
}

TEST_CASE("the workshop's tabs for jewellery share out all of it, as the bag's do")
{
    InGame game;
    const auto listed = [](ItemBagFilter_Jewelry tab) {
        return ClientSynthesis::Singleton().GetFilteredItems(
            ItemBagFilter_Main::Jewelry, static_cast<u8>(tab), Sex_Type::Girl, FormulaType::Player, TabSet::Bag);
    };
    // Each listed formula is checked against its own tab, and the sum is then compared with the
    // tab for all. A piece that no tab shows makes the sum too small, and one shown in two tabs
    // makes it too large.
    std::size_t inTabs = 0;
    using enum ItemBagFilter_Jewelry;
    for (const ItemBagFilter_Jewelry tab : {Face, Body, Hand, Ring})
        for (const Shared<ClientFormulaData>& formula : listed(tab)) {
            CHECK(formula->SynthesisItem()->IsBagType_Jewelry(tab));
            ++inTabs;
        }
    // Without this check, empty lists would pass, as 0 equals 0.
    CHECK(inTabs > 0);
    CHECK(inTabs == listed(All).size());
}

TEST_CASE("the red dots follow the materials in the bag")
{
    InGame game;
    ClientSynthesis& synthesis = ClientSynthesis::Singleton();
    CHECK_FALSE(synthesis.HasItemToSynthetiseByPlayer());
    // Ten threads are exactly what one piece of silk needs, so a single formula becomes possible
    // and the dots must appear in its category and nowhere else that is asked about.
    game.Me().Give(kThread, 10);
    game.Frames(2);
    CHECK(synthesis.HasItemToSynthetiseByPlayer());
    CHECK(synthesis.HasItemToSynthetise(ItemBagFilter_Main::Item, FormulaType::Player));
    CHECK(synthesis.HasItemInSubCategory(ItemBagFilter_Main::Item, 3, FormulaType::Player, TabSet::Bag));
    CHECK_FALSE(synthesis.HasItemInSubCategory(ItemBagFilter_Main::Item, 5, FormulaType::Player, TabSet::Bag));
    CHECK_FALSE(synthesis.HasItemToSynthetise(ItemBagFilter_Main::Equip, FormulaType::Player));
}

TEST_CASE("a synthesis takes materials and money, and shows the product after its effect")
{
    // With what the rich setup already holds, the threads come to 1250, enough for 125 pieces with
    // none left over, as the 0/10 at the end shows.
    InGame game("rich", [](World::Player& player) { player.Give(kThread, 1230); });
    const u64 gold = game.Me().Count(kGoldItem), silk = game.Me().Count(kSilk);
    OpenWorkshop(game);
    game.Touch("ui_magic_shop/m_BtnMax");
    // One more than the maximum must not be accepted, so the number stays at 125.
    game.Touch("ui_magic_shop/m_BtnAddOne");
    CHECK(game.TextOf("ui_magic_shop/m_LblNumb") == "125");
    game.Touch("ui_magic_shop/m_BtnSynthesis");
    game.Wait(1);
    // While the effect plays, a mask keeps touches from the close button, and the product is not
    // told yet.
    CHECK_FALSE(game.Reaches("ui_magic_shop/m_BtnClose"));
    CHECK_FALSE(game.Sees("ui_item_reward"));
    SUBCASE("to its end")
    {
        World::TakeReceivedItems(game);
        CHECK(game.TextOf("ui_magic_shop/m_LabelNumb") == "0/10");
    }
    SUBCASE("a window that is closed meanwhile takes its mask along, and the product shows at once")
    {
        // Closing in the middle of the effect must not lose the product or leave the mask behind,
        // which would block the bag that is opened next.
        UIManager::HideUIWnd(UIFlag::ui_magic_shop);
        World::TakeReceivedItems(game);
        World::OpenBag(game);
        game.Find("ui_bag/m_BtnGoBack");
    }
    // These checks hold for both ways of ending: 125 pieces have been made and 125 * 200 = 25'000
    // gold has been paid.
    CHECK(game.Me().Count(kSilk) == silk + 125);
    CHECK(game.Me().Count(kGoldItem) == gold - 125 * 200);
}

TEST_CASE("a covered workshop does not show what another window makes, but which materials are left")
{
    InGame game("new", [](World::Player& player) { player.Give(kThread, 20); });
    // The other window gets the very formula that the workshop shows, so the threads it uses are
    // those the workshop counts: 20 - 10 leaves 10/10.
    const Shared<ClientFormulaData> formula = OpenWorkshop(game).CurrentChooseFormula();
    game.Open(UIFlag::ui_synthesis);
    UIManager::GetUIWnd<UI_SynthesisWnd>(UIFlag::ui_synthesis)->OnChooseFormulaItem(formula);
    game.Touch("ui_synthesis/m_BtnSynthesis");
    World::TakeReceivedItems(game);
    game.Wait(1);
    CHECK_FALSE(game.Sees("ui_item_reward"));
    UIManager::HideUIWnd(UIFlag::ui_synthesis);
    CHECK(game.TextOf("ui_magic_shop/m_LabelNumb") == "10/10");
}

TEST_CASE("the workshop sends nothing that the server must refuse")
{
    InGame game("new", [](World::Player& player) { player.Give(kThread, 3); });
    UI_MagicShopWnd& workshop = OpenWorkshop(game);
    // The first two subcases keep this reason, since three threads make no silk and the largest
    // possible amount is 0. The other two replace it.
    std::string reason = "You're missing some materials.";
    SUBCASE("too few materials") {}
    SUBCASE("an amount of 0") { game.Touch("ui_magic_shop/m_BtnMax"); }
    SUBCASE("too little money")
    {
        // With 1503 threads the maximum is 150 pieces, for which 150 * 200 = 30'000 gold is
        // needed, more than a new player has.
        game.Me().Give(kThread, 1500); // The open window counts them.
        game.Frames(2);
        game.Touch("ui_magic_shop/m_BtnMax");
        CHECK(game.TextOf("ui_magic_shop/m_LblNumb") == "150");
        // The stock changes twice but ends as it was. This must not reset the amount.
        game.Me().Take(kThread, 3);
        game.Me().Give(kThread, 3);
        game.Frames(2);
        CHECK(game.TextOf("ui_magic_shop/m_LblNumb") == "150"); // She has chosen it.
        reason = "You can't afford this.";
    }
    SUBCASE("a locked formula")
    {
        // The locked formula is chosen by a direct call, with an amount of 5, and the button must
        // then answer with a hint about the lessons.
        workshop.ChooseItem_OutInterface(
            UI_MagicShopWnd::TagType::Synthesis, ClientSynthesis::Singleton().GetFormula(kLockedFormula), 5);
        reason = "Craft lessons";
    }
    game.Touch("ui_magic_shop/m_BtnSynthesis");
    game.Read(reason);
    CHECK(game.Sent<GameMsg_C2S_Item_Synthesize>().empty());
}

TEST_CASE("the password is set, changed, asked for and removed, and never logged")
{
    InGame game("new", [](World::Player& player) { player.Give(kSpareDress); });
    World::OpenBag(game);
    game.Touch("ui_bag/m_BtnSetPWD");
    AnswerPassword(game, "");
    game.ReadKey("请输入分解密码");
    AnswerPassword(game, "73a0519");
    game.Touch("ui_bag/m_BtnChangePWD");
    game.Type("ui_bag_resolve/Pwd1", "1");
    game.Type("ui_bag_resolve/Pwd2", "864209");
    game.Touch("ui_bag_resolve/BtnOK");
    game.ReadKey("原密码输入错误!");
    // The current password is taken from the client and not from what was typed, because the
    // letter in the typed one is dropped, as the check on the sent code shows. The new password is
    // still in its field from the first try.
    game.Type("ui_bag_resolve/Pwd1", ClientItem::Singleton().ResolvePwd().Reveal());
    game.Touch("ui_bag_resolve/BtnOK");
    game.ReadKey("修改分解密码成功");
    CHECK(game.Sent<MSG_C2S_Item_DecomposeCode>().at(0).m_strNewCode.Reveal().starts_with("730"));

    World::TouchBagItem(game, kSpareDress, "m_BtnResolve");
    game.Touch("ui_item_resolve/m_btnConfirm");
    // A wrong answer must not send the decomposition, but the dialog stays open for the right one.
    AnswerPassword(game, "1");
    game.ReadKey("密码输入错误!");
    CHECK(game.Sent<GameMsg_C2S_Item_Decompose>().empty());
    AnswerPassword(game, "864209");
    World::TakeReceivedItems(game);
    CHECK(game.Me().Count(kSpareDress) == 0);
    CHECK(game.Me().Count(kThread) == 3);

    game.Touch("ui_bag/m_BtnRemovePWD");
    AnswerPassword(game, "864209");
    game.Find("ui_bag/m_BtnSetPWD");
    // Checked last, so that the log covers setting this password, using it and removing it.
    CHECK_FALSE(game.Logged("864209"));
}

TEST_CASE("a dress for a day is taken apart without money")
{
    InGame game("new", [](World::Player& player) {
        // The third argument is a term in seconds, 86'400 being one day. With no gold at all, the
        // single coin counted at the end is what the dress yields.
        player.Give(kSpareDress, 1, 86'400);
        player.Role().m_nGold = 0;
    });
    World::OpenBag(game);
    World::TouchBagItem(game, kSpareDress, "m_BtnResolve");
    game.Touch("ui_item_resolve/m_btnConfirm");
    World::TakeReceivedItems(game);
    CHECK(game.Me().Count(kSpareDress) == 0);
    CHECK(game.Me().Count(eConsumeItemType::Gold) == 1);
}

TEST_CASE("of two windows that decompose, only the one that has done so tells what it has yielded")
{
    InGame game("new", [](World::Player& player) { player.Give(kSpareDress, 3); });
    World::OpenBag(game);
    World::TouchBagItem(game, kSpareDress, "m_BtnResolve");
    // The handler is called directly, so that no touch has to reach the button past the window
    // that the line before has opened.
    UIEventListener::Get(*game.Seek("ui_bag/m_BtnQuickResolve")).OnClick(); // A quick second tap.
    game.Find("ui_quickresolve/Item0");
    game.Touch("ui_quickresolve/BtnQuickResolve");
    World::TakeReceivedItems(game);
    game.Wait(1);
    for (const char* window : {"ui_item_reward", "ui_item_resolve"}) // What the other one shows may be gone.
        CHECK_FALSE(game.Sees(window));
}

TEST_CASE("quick decomposition takes the ticked spares and keeps one of each")
{
    // Entries are separated by bars and give item, count and, if limited, the term in seconds:
    // three dresses for good, one for seven days and one for 20 seconds.
    InGame game("new", [](World::Player& player) { player.Give("58003,3|58003,1,604800|58003,1,20"); });
    World::OpenBag(game);
    // The clock has to move before the quick window is opened, because the list is made from what
    // the bag holds by then.
    ServerClock::SetSavedServerTime(ServerClock::SavedServerTime() + 60); // The last one has expired.
    game.Touch("ui_bag/m_BtnQuickResolve");
    game.Find("ui_quickresolve/Item0");
    CHECK(game.TextOf("ui_quickresolve/Coin") == "x1");
    CHECK(game.TextOf("ui_quickresolve/RedGem") == "x10");
    game.Picture("quick_salvage");
    // The touch takes the tick away, and the promised gems fall from 10 to 5. The same 5 must
    // arrive as star stones.
    game.Touch("ui_quickresolve/Item0");
    CHECK(game.TextOf("ui_quickresolve/RedGem") == "x5");
    const u64 gold = game.Me().Count(kGoldItem);
    game.Touch("ui_quickresolve/BtnQuickResolve");
    game.UntilShown(UIFlag::ui_item_reward);
    game.Read("Thread"); // All that it yields is told.
    CHECK(game.Sent<GameMsg_C2S_Item_Decompose>().at(0).m_mapItems.size() == 2);
    CHECK(game.Me().Count(kStarStone) == 5);
    // The decomposition costs 100 gold and yields 1, so the balance falls by 99.
    CHECK(game.Me().Count(kGoldItem) == gold - 100 + 1);
}
