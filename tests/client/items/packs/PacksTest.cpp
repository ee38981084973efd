/*
 * Follows packs from the bag to the reward: the windows that open them, the draws in the world,
 * and the lists that preview their contents. What a pack holds is written as text, an item and a
 * count and sometimes a holding time, with "|" between the entries. PackContents turns such text
 * into items or stacks, and the tests compare the results as short texts or count the icons. Tests
 * about opening give the pack to the player during the set-up, because the windows work on a held
 * item.
 */
#include "client/config/pets/SpiritTables.h"
#include "client/items/packs/PackContents.h"
#include "client/items/packs/UseGiftWnd.h"
#include "client/items/packs/previews/RewardListWindows.h"
#include "client/items/packs/previews/UI_CommonRewardPreviewWnd.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/RoleRecords.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

using namespace Modules::UI;

namespace {

constexpr u32 kDancersPack = 30001, kVoucher = 30003, kLuckyLookBox = 30021, kPackSilk = 34002;

// The pack must be in the client's bag already, as it is looked up there by its item ID. The kind
// of pack decides which window appears: common, selectable or random.
void OpenHeldPack(u32 pack) { UseGiftWnd::Open(ClientItem::Singleton().GetItemByItemID(pack)); }

} // namespace

TEST_CASE("at most 99 packs open at once, and a refusal keeps the window and the count")
{
    InGame game("new", [](World::Player& player) { player.Give(kDancersPack, 250); });
    OpenHeldPack(kDancersPack);
    game.Read("1/99");
    game.Touch("ui_use_common_gift/m_BtnMax");
    game.Read("99/99");
    game.Touch("ui_use_common_gift/m_BtnMin");
    game.Read("1/99");
    // A touch on the slider hits its middle, which is 50 on a range from 1 to 99.
    game.Touch("ui_use_common_gift/m_SliderCount");
    game.Read("50/99");

    game.RefuseNext<GameMsg_C2S_Item_Use>(World::kNotPossible);
    game.Touch("ui_use_common_gift/btnOK");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Only the first request is refused. The window is still open with its 50, so the second
    // attempt uses these and leaves 200 of the 250 packs.
    game.Touch("ui_use_common_gift/btnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    game.UntilGone("ui_use_common_gift");
    CHECK(ClientItem::Singleton().GetItemAllCount(kDancersPack) == 200);
}

TEST_CASE("a selectable pack gives what was picked")
{
    InGame game("new", [](World::Player& player) { player.Give(kVoucher); });
    OpenHeldPack(kVoucher);
    game.Touch("ui_use_selectable_gift/m_CellParent/3");
    game.Touch("ui_use_selectable_gift/btnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    // The request carries the picked cell as m_nOptional, and the world gives the reward by that
    // number.
    CHECK(game.Sent<GameMsg_C2S_Item_Use>().at(0).m_nOptional == 3);
    CHECK(game.Me().Count(kPackSilk) == 5);
}

TEST_CASE("a random pack gives clothes for good only once, as long as it has something else")
{
    constexpr u32 kSurpriseBox = 30002, kWings = 21001, kSandals = 58002, kCount = 40;
    InGame game("new", [](World::Player& player) {
        player.Role().m_nLev = 5;
        player.Give(kSurpriseBox, kCount);
    });
    GameMsg_C2S_Item_Use request;
    request.m_nSingleID = ClientItem::Singleton().GetItemByItemID(kSurpriseBox)->SingleID();
    request.m_nCount = 1;
    // The world is asked directly, without the window. One request serves for all the boxes
    // because they share a single ID. Forty draws bring up both garments, and once the player owns
    // them they are passed over for the rest of the box, so each is counted once.
    for (u32 opened = 0; opened < kCount; ++opened)
        REQUIRE(game.Me().Ask(request));
    CHECK(game.Me().Count(kWings) == 1);
    CHECK(game.Me().Count(kSandals) == 1);
}

TEST_CASE("a random pack lists each item once for each holding time, permanent clothes first")
{
    InGame game;
    std::string ids;
    // 999 adds nothing, and the repeated 5003 adds nothing a second time. 58001 comes last
    // although it is a dress, because the clothes at the front are the permanent ones.
    for (const Shared<ClientItemData>& item : UI_Bag_UseRandomGift::PossibleItems({5001, 999, 5003, 5003, 5104}))
        ids += Format("{0} ", item->ItemID());
    CHECK(ids == "58002 21001 1 301 34001 6 32 58001 ");
}

TEST_CASE("the display set is shown only for a piece that is new")
{
    // The test runs once for each subcase, from the top. The flag has to be set before the game is
    // made, because the set-up of the player reads it.
    bool ownsTheSet = false;
    SUBCASE("new") {}
    SUBCASE("owned") { ownsTheSet = true; }
    InGame game("new", [&](World::Player& player) {
        player.Give(kLuckyLookBox);
        if (ownsTheSet)
            player.Give("50003,1|52006,1|53003,1|54003,1|20013,1|21001,1|10003,1|12006,1|13003,1|14003,1");
    });
    OpenHeldPack(kLuckyLookBox);
    game.Touch("ui_use_random_gift/btnOK");
    World::TakeReceivedItems(game);
    game.UntilPreviews();
    game.Wait(1);
    CHECK(game.Sees("ui_first_show/m_flyIcon") == !ownsTheSet);
    CHECK(game.Sees("ui_first_show") == !ownsTheSet);
    // Holds in both cases: the list of pieces to show must be used up, whether or not the display
    // appeared.
    CHECK(ClientItem::Singleton().FirstShowNotHaveIDs.empty());
}

TEST_CASE("the contents of packs are joined into stacks")
{
    InGame game;
    constexpr std::pair<std::string_view, std::string_view> kCases[] = {
        {"34001,600|1,5|34001,600|34001,9|1,5,60", "34001x999 1x5 34001x210 1x5 "}, {"321,150", "321x99 321x51 "},
        {"36051,20", "36051x20 "}, // They do not stack.
    };
    for (const auto& [rewards, expected] : kCases) {
        std::string stacks;
        for (const RewardItemElem& stack : PackContents::InStacks(TableText::ParseRewardItems(rewards)))
            stacks += Format("{0}x{1} ", stack.m_nItemID, stack.m_nCount);
        CHECK(stacks == expected);
    }
}

TEST_CASE("the reward preview tries clothes on and off, and resets")
{
    InGame game("rich");
    const ItemList items = PackContents::ItemsOf("58004,1|50006,1,604800|21001,1|36001,1|34002,5|999999,1");
    // The text has six entries, and the unknown 999999 is dropped.
    REQUIRE(items.size() == 5);
    game.Open(UIFlag::ui_common_reward_preview, {.data = ParamCommonCommonRewardPreview{items}});
    const auto& window = *UIManager::GetUIWnd<UI_CommonRewardPreviewWnd>(UIFlag::ui_common_reward_preview);
    // Ends with the garment on, so the next steps can show that touching Item3, which is no
    // garment, leaves it on and that the reset takes it off.
    for (const bool isOn : {true, false, true}) {
        game.Touch("ui_common_reward_preview/Item0");
        CHECK(window.IsTryOnByItem(items[0]) == isOn);
    }
    game.UntilPreviews();
    game.Picture("reward-preview");
    game.Touch("ui_common_reward_preview/Item3");
    CHECK(window.IsTryOnByItem(items[0]));
    game.Touch("ui_common_reward_preview/m_BtnRefreshModel");
    CHECK_FALSE(game.Sees("ui_common_reward_preview/equipedRoot"));
}

TEST_CASE("the plain reward lists show their items and close")
{
    InGame game("rich");
    const auto icons = [](const std::string& window) { return InGame::Seek(window)->AllBelow<GoodsItemCtrl>().size(); };

    // The data is held as std::any, so the text has to be a std::string: a bare literal would be
    // stored as a pointer to characters, which is another type.
    game.Open(UIFlag::ui_gift_bag_preview, {.data = std::string("34001,2|999999,1|34002,5,86400")});
    game.Picture("gift-bag-preview");
    CHECK(icons("ui_gift_bag_preview") == 2);
    game.Touch("ui_gift_bag_preview/closeBtn");
    game.UntilGone("ui_gift_bag_preview");

    // The condition accepts each row, so the window must show as many icons as the table has rows.
    UI_ConstellationWatchRewardsWnd::Create(Config_t_spirit_hatch::Singleton().RowsWhere([](const auto&) { return true; }));
    game.UntilShown(UIFlag::ui_constellation_watch_rewards);
    game.Picture("watch-rewards");
    CHECK(icons("ui_constellation_watch_rewards") == Config_t_spirit_hatch::Singleton().Array.size());
    game.Touch("ui_constellation_watch_rewards/m_btnClose");
    game.UntilGone("ui_constellation_watch_rewards");

    game.Open(UIFlag::ui_reward_preview, {.data = 50});
    game.Picture("activeness-preview");
    CHECK(icons("ui_reward_preview") == 2);
    CHECK(InGame::Seek("ui_reward_preview/m_ArrowGo")->LocalPosition().x == doctest::Approx(191)); // the middle of the bar
}
