/*
 * These cases check the client's bag in two ways. Some empty the singleton and hand it stacks
 * through PutInBag; others let the demo world give items at the login and answer the client's
 * requests. Requests and answers need frames to travel, so a check on their result comes after
 * Frames or ReadKey. The bag outlives a test case, which is why cases with exact contents begin
 * with EmptyBag.
 */
#include <doctest/doctest.h>

#include "client/config/items/ItemTables.h"
#include "client/core/app/GameApp.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "tests/InGame.h"
#include "tests/client/config/TableFixture.h"
#include "tests/client/role/bag/PutInBag.h"
#include "world/tour/windows/Newcomer.h"

namespace {

constexpr u32 kGirlsHair = 50002, kGirlsCoat = 52002, kGirlsDress = 58001, kDye = 34001, kPlainPack = 30001;

// Keeps the order of the list, so a comparison with the result tests the sorting as well as the
// contents.
std::vector<i64> SingleIDs(const ItemList& stacks)
{
    std::vector<i64> ids;
    for (const Shared<ClientItemData>& stack : stacks)
        ids.push_back(stack->SingleID());
    return ids;
}

// Call it after InGame is built, since the login hands stacks to the same singleton.
ClientItem& EmptyBag()
{
    ClientItem::Singleton().ClearData();
    return ClientItem::Singleton();
}

} // namespace

TEST_CASE("the bag counts a stack once and follows updates")
{
    InGame game;
    ClientItem& bag = EmptyBag();
    const u32 star = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::GemStar);
    // Single id 1 comes twice. The first stack of 5 stays and the second of 9 is logged and
    // dropped, so the total is 5 + 1 = 6.
    PutInBag({{1, kDye, 5}, {1, kDye, 9}, {2, kDye, 1}});
    CHECK(game.Logged("ItemSync Error Same ItemSingleID: 1"));
    CHECK(bag.GetItemAllCount(kDye) == 6);
    // Stacks from a sync do not count as recently received; the update below does fill that list.
    CHECK(bag.GetFilteredBagOfRecentGetItem().empty());

    Lifetime life;
    int announced = 0;
    Messenger::AddListener(ClientItem::Str_OnRefreshGemStar, life([&] { ++announced; }));
    GameMsg_S2C_Item_Update update;
    // The bag holds 2 but not 77. An unknown id must not keep the rest of the update from being
    // applied.
    update.m_setDelete = {2, 77};
    // Stack 1 goes from 5 to 3 and stack 3 is new. With stack 2 deleted, 3 dyes remain, and both
    // the changed and the new stack count as recent.
    update.m_setUpdate = {{1, kDye, 3}, {3, star, 4}};
    game.Push(update);
    CHECK(bag.GetItemAllCount(kDye) == 3);
    CHECK_FALSE(bag.GetItemBySingleID(2));
    CHECK(announced == 1);
    CHECK(SingleIDs(bag.GetFilteredBagOfRecentGetItem()) == std::vector<i64>{1, 3});
}

TEST_CASE("the bag prefers lasting stacks and offers only spare ones for decomposition")
{
    InGame game;
    ClientItem& bag = EmptyBag();
    // The fourth number is the expiry, so coat 2 outlasts coat 1.
    PutInBag({{1, kGirlsCoat, 1, 100}, {2, kGirlsCoat, 1, 200}, {3, kGirlsDress, 1}});
    CHECK(bag.GetItemByLongestTime(kGirlsCoat)->SingleID() == 2);
    // A second sync adds to the bag, as coats 1 and 2 are still listed below. An expiry of 0, or
    // none, means that the stack lasts, which beats even the 200 of coat 2.
    PutInBag({{4, kGirlsCoat, 1}, {5, kGirlsCoat, 1}, {6, kGirlsCoat, 1, 0, true}});
    CHECK(bag.GetItemByLongestTime(kGirlsCoat)->SingleID() == 4);
    // Left out are coat 4, which is the copy preferred above, coat 6, whose last flag is set, and
    // 3, the single dress.
    CHECK(SingleIDs(bag.GetCanResolveItemList()) == std::vector<i64>{1, 2, 5});
}

TEST_CASE("each tab of the bag lists its own stacks")
{
    InGame game;
    ClientItem& bag = EmptyBag();
    // A coat, socks, a face, a necklace, baby food, a baby's pack, a pack, an empty stack, an unknown item and a tattoo.
    PutInBag({{1, kGirlsCoat, 1}, {2, 20002, 1}, {3, 56001, 1}, {4, 20001, 1}, {5, 31001, 1}, {6, 31022, 1}, {7, kPlainPack, 1},
        {8, kGirlsHair, 0}, {9, 999'999, 1}, {10, 23041, 1}});
    CHECK(game.Logged("The item table lacks the item 999999"));
    // Stacks 8 (count 0) and 9 (unknown item) appear in no tab. The baby's pack 6 belongs to the
    // ordinary item tabs, not to the baby's. The magic bag's filters differ from the ordinary
    // ones: its Hand filter for jewelry yields the face and the necklace.
    const std::pair<ItemList, std::vector<i64>> tabs[] = {
        {bag.GetFilteredBagOfClothing(ItemBagFilter_Clothing::All), {1, 2}},
        {bag.GetFilteredBagOfClothing(ItemBagFilter_Clothing::Shoes), {2}},
        {bag.GetFilteredBagOfClothing(ItemBagFilter_Clothing::Max), {}},
        {bag.GetFilteredBagOfCosmetics(ItemBagFilter_Cosmetics::Face, 1), {3}},
        {bag.GetFilteredBagOfJewelry(ItemBagFilter_Jewelry::Face), {4}},
        {bag.GetFilteredBagOfTattoo(ItemBagFilter_Tattoo::Hand), {10}},
        {bag.GetFilteredBagOfTattoo(ItemBagFilter_Tattoo::Leg), {}},
        {bag.GetFilteredBagOfItem(ItemBagFilter_Props::All), {6, 7}},
        {bag.GetFilteredBagOfItem(ItemBagFilter_Props::GiftBag), {6, 7}},
        {bag.GetFilteredBabyBagOfItem(ItemBagFilter_Props::All), {5}},
        {bag.GetFilteredBabyBagOfItem(ItemBagFilter_Props::Food), {5}},
        {bag.GetFilteredMagicBagOfJewelry(ItemBagFilter_Jewelry::Hand), {3, 4}},
        {bag.GetFilteredMagicBagOfHair(ItemMagicBagFilter_Main::Coat), {}},
    };
    for (const auto& [listed, expected] : tabs)
        CHECK(SingleIDs(listed) == expected);
}

TEST_CASE("an item's name for labels has its colour")
{
    Game game;
    // The first text names the columns and each row fills them in that order. A dash as the colour
    // gives a label without tags, and the # of a colour is dropped inside the tag.
    GiveTable("t_item", "f_ItemID f_Name_old f_NameColor", {"1 Fan #FFCC00", "2 Fan -"});
    CHECK(ClientItemData::CreateItem(1)->ColorName() == "[FFCC00]Fan[-]");
    CHECK(ClientItemData::CreateItem(2)->ColorName() == "Fan");
}

TEST_CASE("a gene skips empty pieces and reads a bad one as 0")
{
    // A piece that is no number keeps its place as 0, while an empty piece takes no place: in
    // ",,4" the 4 moves to the front and zeros fill the rest.
    CHECK(GeneData::Parse("a,3,7") == GeneData{0, 3, 7});
    CHECK(GeneData::Parse(",,4") == GeneData{4, 0, 0});
}

TEST_CASE("a gift pack opens into the bag, and a refused use is told")
{
    // The packs are given in the world, so the bag learns of them through the login and must not
    // be emptied here.
    InGame game("new", [](World::Player& me) { me.Give(kPlainPack, 2); });
    ClientItem& bag = ClientItem::Singleton();
    Lifetime life;
    std::vector<bool> outcomes;
    std::size_t received = 0;
    Messenger::AddListener(ClientItem::Str_OnUseItemResHandle, life([&](bool isUsed) { outcomes.push_back(isUsed); }));
    Messenger::AddListener(
        ClientItem::Str_OnOpenPackageResHandle, life([&](const std::vector<RewardItemElem>& items) { received = items.size(); }));

    // The test does not fix what the pack holds, so it compares the gold with the amount before.
    const u32 gold = ClientPlayer::Singleton().RoleInfo()->GoldCount();
    bag.UseItem(bag.GetItemByItemID(kPlainPack)->SingleID(), 1);
    game.Frames(2);
    CHECK(received > 0);
    CHECK(ClientPlayer::Singleton().RoleInfo()->GoldCount() > gold);
    CHECK(bag.GetItemAllCount(kPlainPack) == 1);

    // One of the two packs is left, so a use of 5 is refused. The outcomes then hold one entry for
    // each use, in order.
    bag.UseItem(bag.GetItemByItemID(kPlainPack)->SingleID(), 5);
    game.ReadKey("204");
    CHECK(outcomes == std::vector{true, false});
}

TEST_CASE("the code guards decomposition and never reaches the log")
{
    InGame game("new", [](World::Player& me) { me.Give(kGirlsCoat, 1); });
    ClientItem& bag = ClientItem::Singleton();
    bag.DecomposeCode({}, std::string("730519"));
    game.Frames(2);
    // The refusal and the success below mean something only once a code is set.
    REQUIRE(bag.HasResolvePwd());

    const i64 coat = bag.GetItemByItemID(kGirlsCoat)->SingleID();
    // The wrong code has to come first, because the right one removes the coat.
    bag.ResolveItem({{coat, 1}}, std::string("1"));
    game.Frames(2);
    CHECK(bag.GetItemBySingleID(coat));
    bag.ResolveItem({{coat, 1}}, bag.ResolvePwd());
    game.Frames(2);
    CHECK_FALSE(bag.GetItemBySingleID(coat));
    CHECK_FALSE(game.Logged("730519"));
}

TEST_CASE("the next login finds the bag as it was left, and the logout forgets the code")
{
    // The thread is the same item as kDye above.
    static constexpr u32 kThread = 34001, kSilk = 34002, kRose = 35001;
    InGame game("new", [](World::Player& me) {
        for (const auto& [item, count] : {std::pair(kPlainPack, 2u), {kGirlsCoat, 1}, {kThread, 25}, {kRose, 3}})
            me.Give(item, count);
    });
    const auto countOf = [](u32 item) { return ClientItem::Singleton().GetItemAllCount(item); };
    ClientItem& bag = ClientItem::Singleton();
    bag.DecomposeCode({}, std::string("730519"));
    // The code must have arrived before ResolvePwd is read for the coat below.
    game.Frames(2);
    bag.UseItem(bag.GetItemByItemID(kPlainPack)->SingleID(), 1);
    bag.ResolveItem({{bag.GetItemByItemID(kGirlsCoat)->SingleID(), 1}}, bag.ResolvePwd());
    GameMsg_C2S_Item_Synthesize weave;
    weave.m_nFormulaID = 1;
    weave.m_nCount = 2;
    game.Me().Ask(weave);
    GameMSG_C2S_SendPresent present;
    present.ReceiverID = game.Resident(1).Id();
    present.PresentID = present.Count = 1;
    game.Me().Ask(present);
    game.Frames(3);
    // Read after the weaving has been answered, so the test need not know how many threads the
    // formula takes.
    const u32 threads = countOf(kThread);

    Quovella::GameApp::Singleton().BackToLogin();
    game.Until("the login", World::Newcomer::IsAtLogin);
    // Without these two checks, a bag that was never cleared could pass the ones after the second
    // login.
    CHECK_FALSE(ClientItem::Singleton().HasResolvePwd());
    CHECK(countOf(kPlainPack) == 0);

    game.EnterGame("new");
    CHECK(ClientItem::Singleton().HasResolvePwd());
    // Of 2 packs one was opened, the only coat was decomposed, two pieces of silk were woven, and
    // one of 3 roses was given away.
    CHECK(countOf(kPlainPack) == 1);
    CHECK(countOf(kGirlsCoat) == 0);
    CHECK(countOf(kSilk) == 2);
    CHECK(countOf(kThread) == threads);
    CHECK(countOf(kRose) == 2);
}
