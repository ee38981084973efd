/*
 * Checks fishing at the canal and the aquarium where the fish live. The fishing cases equip a
 * bait, cast and wait by the time that ClientFish holds for the current fish. The aquarium cases
 * open the tank, wait until its fish are loaded, and then compare three things: the fish objects
 * in AquariumCtrl, the data in ClientFish and the messages sent to the server. Fish swim about on
 * their own, so a case that touches one stops it first and puts it in a known place.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/pets/aquarium/AquariumCtrl.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "tests/InGame.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/NewLogin.h"

namespace {

// kBread is the bait of the fishing cases. kMinnow is a fish as it lies in the bag, before it goes
// into the aquarium or becomes meat.
constexpr u32 kBread = 28101, kMinnow = 28001, kFood = ClientFish::kFood;

// Brings the player to the water and opens the choice of bait. The body is set beside the canal
// instead of walking there, and the button to fish is then touched.
void GoToTheCanal(InGame& game)
{
    World::EnterOnlineCity(game);
    World::Stroll(game);
    World::UntilInRoom(game).LocalPlayer()->Body().SetLocalPosition({0, 0, 17.5f});
    game.Touch("ui_fishing_enter/m_btnFish");
}

// Opens the window and returns its tank once all the fish are there with their own controls, so
// that callers may use UICtrl() without a check. The test for an empty list is needed because
// all_of is true for no fish at all.
AquariumCtrl& OpenAquarium(InGame& game)
{
    game.Open(UIFlag::ui_aquarium);
    auto& tank = *Modules::UI::UIManager::GetUIWnd(UIFlag::ui_aquarium)->Object().GetBelow<AquariumCtrl>();
    game.Until("the fish", [&] {
        return !tank.AllFish().empty() &&
               std::ranges::all_of(tank.AllFish(), [](const Ref<AquariumFishCtrl>& fish) { return fish && fish->UICtrl(); });
    });
    return tank;
}

/// Puts the fish where no food can tempt it and no button covers it.
void PutAway(const Ref<AquariumFishCtrl>& fish)
{
    // Stopped first, or the fish would swim on from its new place.
    fish->StopMove(true);
    fish->Object().SetLocalPosition({0, 200, fish->Pos().z});
}

} // namespace

TEST_CASE("a fish that bites is pulled out in time, and the next one gets away")
{
    // The subcases come before the game, because spare decides how much bread the player gets: two
    // baits for the two casts, and perhaps one more.
    u32 spare = 0;
    SUBCASE("The last bait ends it") {}
    SUBCASE("The back key ends it, and saves a bait") { spare = 1; }
    InGame game("new", [&](World::Player& me) { me.Give(kBread, 2 + spare); });
    GoToTheCanal(game);
    // Without a bait the button only shows a message. The same button casts once the bread is
    // equipped.
    game.Touch("ui_fishing_bait/btnOK");
    game.ReadKey("当前还没装备鱼饵");
    game.Touch("ui_fishing_bait/m_Grid/#1/m_BtnEquip");
    game.Touch("ui_fishing_bait/btnOK");
    game.Until(
        "the cast", [] { return ClientFish::Singleton().FishSecond() != 0 && InGame::Sees("ui_fishing_common/m_Obj_Cell"); });
    // The kind of fish and the number already owned are noted now, since the catch below must add
    // exactly one of this kind.
    const u32 fish = static_cast<u32>(ClientFish::Singleton().FishingType());
    const u32 before = ClientItem::Singleton().GetItemAllCount(fish);
    game.Wait(1);
    game.Picture("fishing");
    game.TouchText("Pull!"); // Too early, so nothing happens.
    CHECK(game.Sent<GameMsg_C2S_EndFishing>().empty());
    // One second has passed since the cast, so after the fish's full time it has surely bitten,
    // and pulling counts.
    game.Wait(ClientFish::Singleton().FishSecond());
    game.TouchText("Pull!");
    game.UntilShown(UIFlag::ui_fish_endfishreward);
    CHECK(ClientItem::Singleton().GetItemAllCount(fish) == before + 1);
    game.Wait(0.6);
    game.Picture("fish_caught");

    game.Touch("ui_fish_endfishreward/m_Bg_Grey");
    game.Until("the second cast", [] { return ClientFish::Singleton().FishingType() != StartFishType(); });
    // Nobody pulls this time. The client must report the end by itself, as the second message and
    // without a fish.
    game.Wait(8.5);
    CHECK_FALSE(game.Sent<GameMsg_C2S_EndFishing>().at(1).m_bGetFish);
    // With a bait left over, the back key has to leave without casting again. Without one, closing
    // the reward ends the fishing.
    if (spare > 0)
        game.HoldKey("Escape");
    else
        game.Touch("ui_fish_endfishreward/m_Bg_Grey");
    game.Find("ui_japan/btnChangeRoom");
    CHECK(ClientItem::Singleton().GetItemAllCount(kBread) == spare);
    // The bait is no longer equipped, whether any bread is left or not.
    CHECK(ClientFish::Singleton().fishingFoodID == 0);
}

TEST_CASE("food falls above the hungriest fish, one fish eats it, and a full one is no longer hungry")
{
    InGame game("rich", [](World::Player& me) { me.Give(kFood, 5); });
    AquariumCtrl& tank = OpenAquarium(game);
    // A low m_nHungary means a hungry fish, so the smallest value is the hungriest. Eating raises
    // it.
    const auto hungriest = *std::ranges::min_element(
        tank.AllFish(), {}, [](const Ref<AquariumFishCtrl>& fish) { return fish->fishInfo.m_nHungary; });
    // A copy, not a reference, because the values change when the fish eats.
    const OrderedMap<i64, FishInfo> before = ClientFish::Singleton().MyAquariumFishDir();
    game.Wait(2);
    game.Picture("aquarium");
    game.Touch("ui_aquarium/m_Btn_Feed");
    game.Until(
        "the food", [&] { return !tank.Foods().empty(); }, 3);
    CHECK(std::abs(tank.Foods()[0]->LocalPosition().x - hungriest->Pos().x) < 60);
    game.Until(
        "a fish that eats", [&] { return tank.Foods().empty(); }, 20);
    game.Frames(3);
    const std::vector<GameMsg_C2S_Eat> meals = game.Sent<GameMsg_C2S_Eat>();
    REQUIRE(meals.size() == 1);
    // The eater is looked up by the message, since a fish other than the hungriest may reach the
    // food first.
    const FishInfo* eater = ClientFish::Singleton().MyAquariumFishDir().Find(meals[0].m_nFishID);
    REQUIRE(eater);
    CHECK(eater->m_nHungary > before.Find(meals[0].m_nFishID)->m_nHungary);
    // The fish in the tank holds its own fishInfo, which must have been brought up to date with
    // the data.
    for (const Ref<AquariumFishCtrl>& fish : tank.AllFish())
        if (fish->fishInfo.m_nFishID == meals[0].m_nFishID)
            CHECK(fish->fishInfo.m_nHungary == eater->m_nHungary);

    // With all the fish out of reach the second food sinks and vanishes uneaten, so the number of
    // meals stays at one.
    for (const Ref<AquariumFishCtrl>& fish : tank.AllFish())
        PutAway(fish);
    game.Wait(1.6);
    game.Touch("ui_aquarium/m_Btn_Feed");
    game.Until(
        "more food", [&] { return !tank.Foods().empty(); }, 3);
    game.Until(
        "lost food", [&] { return tank.Foods().empty(); }, 8);
    CHECK(game.Sent<GameMsg_C2S_Eat>().size() == 1);
}

TEST_CASE("the town's menu makes way for the rod also if a page lies above both")
{
    InGame game("rich");
    game.Open(UIFlag::ui_mall);
    // Set before the fishing window opens, as if a bait had been chosen.
    ClientFish::Singleton().fishingFoodID = kBread;
    game.Open(UIFlag::ui_fishing_common);
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_mall);
    // Closing the page must not bring back the town's menu while the rod's window is still open.
    CHECK_FALSE(game.Sees("ui_world"));
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_fishing_common);
    CHECK(game.Sees("ui_world"));
}

TEST_CASE("what is claimed on a page above the rod comes at once")
{
    InGame game("new", [](World::Player& me) { me.Give(kBread, 1); });
    GoToTheCanal(game);
    game.Touch("ui_fishing_bait/m_Grid/#1/m_BtnEquip");
    game.Touch("ui_fishing_bait/btnOK");
    game.Until("the cast", [] { return ClientFish::Singleton().FishSecond() != 0; });
    game.Open(UIFlag::ui_task);
    // Created while the page covers the rod. The reward must show without the page being closed
    // first.
    Modules::UI::UI_ItemRewardWnd::Create({{1, 100, 0}});
    game.UntilShown(UIFlag::ui_item_reward);
}

TEST_CASE("gifts of several fish that are taken quickly are gone for good")
{
    InGame game("rich");
    OpenAquarium(game);
    // Builds a new list of ids at each call, so the loop below does not walk the directory while
    // rewards are taken from it.
    const auto givers = [] {
        std::vector<i64> ids;
        for (const auto& [id, fish] : ClientFish::Singleton().MyAquariumFishDir())
            if (!fish.m_listDrop.empty())
                ids.push_back(id);
        return ids;
    };
    REQUIRE(givers().size() > 1);
    // All the requests go out before a frame has passed, so the answer to one arrives when the
    // others are already on their way.
    for (const i64 fish : givers())
        ClientFish::Singleton().SendFishReward(fish);
    game.Frames(3);
    CHECK(givers().empty());
}

TEST_CASE("a gift that the server refuses stays with its fish")
{
    InGame game("rich");
    AquariumCtrl& tank = OpenAquarium(game);
    // Relies on the rich player having a fish with a gift: the result is used without a check for
    // the end.
    const auto giver = *std::ranges::find_if(tank.AllFish(), [](const auto& fish) { return !fish->fishInfo.m_listDrop.empty(); });
    PutAway(giver);
    game.Frames(2);
    game.RefuseNext<GameMsg_C2S_Reward>(World::kNotPossible);
    game.Touch(*giver->UICtrl()->Object().FindBelow("m_Btn_Gif"));
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The second touch works only if the refusal has left the gift and its button in place.
    game.Touch(*giver->UICtrl()->Object().FindBelow("m_Btn_Gif"));
    game.UntilShown(UIFlag::ui_item_reward);
}

TEST_CASE("a fish gives its gift, and one that is held can be removed")
{
    InGame game("rich");
    AquariumCtrl& tank = OpenAquarium(game);
    const std::size_t count = tank.AllFish().size();
    const auto giver = *std::ranges::find_if(tank.AllFish(), [](const auto& fish) { return !fish->fishInfo.m_listDrop.empty(); });
    PutAway(giver);
    game.Frames(2);
    game.Touch(*giver->UICtrl()->Object().FindBelow("m_Btn_Gif"));
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Sent<GameMsg_C2S_Reward>().at(0).m_nFishID == giver->fishInfo.m_nFishID);
    game.Wait(1);
    game.Touch("ui_item_reward/m_btnFroGuide");
    game.UntilGone("ui_item_reward");

    for (const Ref<AquariumFishCtrl>& other : tank.AllFish()) // One that swims by would take the press.
        if (other != giver) {
            other->StopMove(true);
            // The others go to the opposite side, at -200, while the giver waits at 200.
            other->Object().SetLocalPosition({0, -200, other->Pos().z});
        }
    game.Frames(1);
    // Noted before the removal, because the fish object will be gone when the id is looked up.
    const i64 id = giver->fishInfo.m_nFishID;
    const Vec2 place = InGame::PlaceOf(*giver->UICtrl()->Object().FindBelow("m_ObjRoot"));
    InGame::Press(place);
    // The press has to last for the button that removes the fish to appear.
    game.Wait(1.2);
    InGame::Release(place);
    game.Touch(*giver->UICtrl()->Object().FindBelow("m_BtnDel"));
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("an empty place", [&] { return !ClientFish::Singleton().MyAquariumFishDir().Contains(id); });
    game.Frames(2);
    // The list may keep an empty reference for the removed fish, so those that still point to a
    // fish are counted instead of its size.
    CHECK(std::ranges::count_if(tank.AllFish(), [](const auto& fish) { return static_cast<bool>(fish); }) ==
          static_cast<std::ptrdiff_t>(count) - 1);
}

TEST_CASE("a fish that was held on its way swims on from there")
{
    InGame game("rich");
    AquariumCtrl& tank = OpenAquarium(game);
    for (const Ref<AquariumFishCtrl>& fish : tank.AllFish())
        fish->ChangeNextState();
    game.Wait(0.5);
    std::vector<Vec3> places;
    for (const Ref<AquariumFishCtrl>& fish : tank.AllFish()) {
        fish->StopMove(true);
        places.push_back(fish->Pos());
    }
    // If the trip's time ran on while the fish is held, one half a second into three seconds would
    // be 2.5 seconds along when released, and would jump far ahead.
    game.Wait(2); // The shortest trip takes three seconds.
    for (const Ref<AquariumFishCtrl>& fish : tank.AllFish())
        fish->StopMove(false);
    game.Frames(2);
    for (std::size_t i = 0; i < places.size(); ++i)
        CHECK(glm::distance(tank.AllFish()[i]->Pos(), places[i]) < 40);
}

TEST_CASE("the aquarium's log asks for all its visitors at once, and can be read meanwhile")
{
    InGame game("rich");
    game.Open(UIFlag::ui_aquarium);
    // With slow answers, requests sent one after another would still be at the first after two
    // frames. Two or more show that they went out together.
    game.SlowDown({0.5, 0.5});
    const auto asked = [&] { return game.Sent<GameMsg_C2S_GetPlayerInfo>().size(); };
    const std::size_t before = asked();
    game.Touch("ui_aquarium/m_Btn_Data");
    game.Until("the log", [] { return InGame::Sees("ui_aquarium_data"); });
    game.Frames(2);
    CHECK(asked() > before + 1);
    CHECK_FALSE(game.Sees(InGame::kWaitMask));
    game.Read("Mochi");
}

TEST_CASE("the next player on the same device has an aquarium of his own")
{
    InGame game("rich");
    // Fills the first player's data, which the new login must then clear from the ClientFish
    // singleton.
    OpenAquarium(game);
    World::LogInAnew(game, "new");
    const ClientFish& fish = ClientFish::Singleton();
    CHECK(fish.FishCount() == 0);
    CHECK(fish.MyHandbookDir().empty());
    CHECK(fish.AquariumCapCount() == ClientFish::AquariumDefCapCount());
}

TEST_CASE("caught fish go into the aquarium while there is room, or become meat")
{
    InGame game("new", [](World::Player& me) { me.Give(kMinnow, 9); });
    ClientFish& fish = ClientFish::Singleton();
    game.Frames(3);
    game.Open(UIFlag::ui_aquarium_fishhourse);
    game.Touch("ui_aquarium_fishhourse/m_Grid/#1/m_Obj_EnWater");
    game.Type("ui_aquarium_fishhourse/m_EnWaterInput", "9");
    game.Touch("ui_aquarium_fishhourse/m_Btn_EnWaterSure");
    // Nine are asked for, but only as many go in as there is room for. The rest stay in the bag.
    game.Until("a full aquarium", [&] { return fish.FishCount() == fish.AquariumCapCount(); });
    game.Touch("ui_aquarium_fishhourse/m_Btn_EnWaterSure");
    game.ReadKey("容量已满");
    game.Touch("ui_aquarium_fishhourse/m_Btn_EnWaterChancel");
    const u32 left = ClientItem::Singleton().GetItemAllCount(kMinnow);
    CHECK(left == 9 - fish.FishCount());
    game.Touch("ui_aquarium_fishhourse/m_Grid/#1/m_Btn_ReUse");
    // The choice begins at one, so a single touch makes two.
    game.Touch("ui_aquarium_fishhourse/m_Btn_ReUseAdd");
    // A minnow that arrives while the choice is open must raise the number owned in the text. It
    // is taken away again so that the sums below still start from left.
    game.Me().Give(kMinnow);
    game.Frames(2);
    CHECK(game.TextOf("ui_aquarium_fishhourse/m_ReUseItemFishNum") == Format("2/{0}", left + 1));
    game.Me().Take(kMinnow);
    game.Touch("ui_aquarium_fishhourse/m_Btn_ReUseSure");
    game.UntilShown(UIFlag::ui_item_reward);
    // Two minnows give four pieces of meat.
    CHECK(ClientItem::Singleton().GetItemNum(eConsumeItemType::FishMeat) == 4);
    CHECK(ClientItem::Singleton().GetItemAllCount(kMinnow) == left - 2);
}
