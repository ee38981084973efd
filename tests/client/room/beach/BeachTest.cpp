/*
 * Plays visits to the beach with a simulated client and a world of residents side by side, and
 * checks both what the client shows and what the world has recorded. Each case starts its own
 * game, enters through World::VisitBeach, and then acts through keys, touches, pushed messages or
 * a resident's requests. The client follows the world with a delay, so waits stand between an act
 * and its check. BringToBeach supplies further players once the player herself is there.
 */
#include "world/tour/places/Beach.h"
#include "client/protocol/room/RoomLobbyMessages.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIControls.h"
#include "tests/InGame.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// Moves a resident into whatever room the player is in, so she must already be in one. The wait
// ends when the client has an avatar for the resident, which lets callers dereference
// GetRoomPlayer straight away.
World::Player& BringToBeach(InGame& game, std::size_t index)
{
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Leave(game.Resident(index));
    rooms.Join(*rooms.Of(game.Me()), game.Resident(index));
    game.Until(
        "the resident", [&] { return World::TheBeach(game).GetRoomPlayer(game.Resident(index).Id()); }, 5);
    return game.Resident(index);
}

} // namespace

TEST_CASE("the beach counts down to the treasure hunt, and leads back to the city")
{
    InGame game("rich");
    World::VisitBeach(game);
    CHECK(InGame::Sees("ui_hawaii/btnInvite"));
    // The offsets fix the plan of the hunt: at -5 just under an hour is left, so it begins at -4;
    // it ends at +9; and the next begins at +20, a day after the first. Each text stops at the
    // tens of the seconds, which leaves room for the 2.5 seconds waited.
    for (const auto& [hours, text] : {std::pair(-5, "begins in 00:59:5"), {0, "ends in 08:59:5"}, {9, "begins in 10:59:5"}}) {
        game.GetWorld().SetTime(InGame::kStartTime + hours * 3600);
        // The world and the client keep separate clocks, so both are set to the same moment.
        ServerClock::SetSavedServerTime(InGame::kStartTime + hours * 3600);
        game.Wait(2.5);
        CHECK(InGame::Reads(text));
    }
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_HostKick);
    game.ReadKey("ERoomQuitType_HostKick");
    game.Until("the city", InGame::IsInCity, 10);

    // The refusal is prepared before the visit, because it meets the next request of this type.
    game.RefuseNext<GameMsg_C2S_QuickEnterRoom>(static_cast<u32>(EQuickEnterRoomRes::EQuickEnterRoomRes_NoEmptyRoom));
    Room::RoomHawaii::Visit(90001);
    game.ReadKey("EQuickEnterRoomRes_NoEmptyRoom");
    game.Until("the city", InGame::IsInCity, 10);
}

TEST_CASE("a diver rises when the breath is gone, and swims back to the shore")
{
    InGame game("rich");
    const Room::RoomPlayer& self = *World::VisitBeach(game).LocalPlayer();
    const auto height = [&] { return self.Body().Position().y; };
    World::WadeIn(game);
    game.HoldKey("Up", 6);
    CHECK_FALSE(self.player->ShadowObj()->ActiveSelf());
    CHECK_FALSE(InGame::Sees("ui_hawaii/sliderBreathe"));
    // Doctest multiplies epsilon by one plus the larger magnitude, so 0.1 allows about 0.22 to
    // either side of -1.2.
    CHECK(height() == doctest::Approx(-1.2).epsilon(0.1));

    Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::Down);
    game.Wait(5);
    // Down stays in force until None replaces it. From here on nothing steers her, so the rise
    // above -1.5 has to come from the client itself.
    Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::None);
    CHECK(height() < -2);
    CHECK(height() > -6.1f); // The sea bed stops her.
    CHECK(Ref(InGame::Seek("ui_hawaii/sliderBreathe"))->Get<UISlider>()->Value() < 0.9f);
    game.Until(
        "the surface", [&] { return height() > -1.5f; }, 40);
    game.UntilGone("ui_hawaii/sliderBreathe");
    CHECK(self.IsSwimming());

    // Steps of one second let the walk end soon after she leaves the water, and 20 of them bound
    // the loop if she never does.
    for (int second = 0; second < 20 && self.IsSwimming(); ++second)
        game.HoldKey("Down", 1);
    CHECK_FALSE(self.player->IsInSea);
    CHECK(self.player->ShadowObj()->ActiveSelf());
}

TEST_CASE("whoever is steered to the edge of the pier stops there, and does not walk round to the beach below")
{
    InGame game("rich");
    const SceneObject& body = World::VisitBeach(game).LocalPlayer()->Body();
    const Vec3 pier(12, 0.15f, -13.9f);
    for (const char* key : {"Left", "Right", "Up"}) {
        // Each key starts from the same point, so the distances of the three walks do not add up.
        World::PutAvatar(game, pier);
        game.HoldKey(key, 3);
        CHECK(glm::distance(body.LocalPosition(), pier) < 2);
    }
}

TEST_CASE("whoever comes to the beach stands clear of those who are there, also in the camera's view")
{
    InGame game("rich");
    World::VisitBeach(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& beach = *rooms.Of(game.Me());
    for (const std::size_t index : {0, 1, 2, 3}) {
        rooms.Leave(game.Resident(index));
        rooms.Join(beach, game.Resident(index));
        const World::RoomMember& newcomer = *beach.Find(game.Resident(index).Id());
        for (const World::RoomMember& other : beach.m_members) {
            const Vec3 way = glm::abs(other.m_position - newcomer.m_position);
            // Two members nearly level in depth need more than 1 between them sideways; otherwise
            // they need more than 4 in depth or 2.3 sideways. So (1.2, 0.5) in x and z passes,
            // (1.2, 2) fails, and (0, 5) passes.
            CHECK((&other == &newcomer || (way.z < 0.6f ? way.x > 1 : way.z > 4 || way.x > 2.3f)));
        }
    }
}

TEST_CASE("another player who swims to the pier climbs onto it")
{
    InGame game("rich");
    World::VisitBeach(game);
    World::Player& swimmer = BringToBeach(game, 0);
    const Room::RoomPlayer& avatar = *World::TheBeach(game).GetRoomPlayer(swimmer.Id());
    // Sends the move as the other player, so the avatar is driven by what the world passes on and
    // not by local input. The wait gives it time to arrive.
    const auto moveTo = [&](float x, float y, float z) {
        GameMsg_C2S_PlayerMoveTo move;
        std::tie(move.m_fPosX, move.m_fPosY, move.m_fPosZ) = std::tuple(x, y, z);
        swimmer.Ask(move);
        game.Wait(12);
    };
    moveTo(4, -1.2f, -18);
    // Without this the climb would prove nothing, as an avatar that never swam would pass the
    // checks below.
    REQUIRE(avatar.IsSwimming());
    moveTo(12, 0.15f, -12);
    CHECK_FALSE(avatar.IsSwimming());
    CHECK(avatar.Body().LocalPosition().y > 0);
}

TEST_CASE("a diver who is out of the water at once loses no more breath")
{
    InGame game("rich");
    Room::RoomPlayer& self = *World::VisitBeach(game).LocalPlayer();
    self.Body().SetLocalPosition({0, -4, -30});
    game.Wait(2);
    REQUIRE(InGame::Sees("ui_hawaii/sliderBreathe"));
    // She is set ashore in one step, without passing the surface, and the breath bar has to go all
    // the same.
    self.Body().SetLocalPosition({0, 0, 4});
    game.Wait(2);
    CHECK_FALSE(InGame::Sees("ui_hawaii/sliderBreathe"));
}

TEST_CASE("a small box opens at once, and a big one for the third player")
{
    InGame game("rich");
    const SceneObject& boxes = *World::VisitBeach(game).StageObject()->Child("InitBoxPos");
    const u64 coins = game.Me().Count(eConsumeItemType::RainbowCoin);
    World::TouchBox(game, 7);
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Me().Count(eConsumeItemType::RainbowCoin) == coins + 5);
    CHECK_FALSE(boxes.Child("7"));
    // The window is closed here so that its absence further down shows that the big box opened
    // none.
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);

    World::TouchBox(game, 3);
    game.Read("Progress: 1/3");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The player's own touch counted as 1/3, so the first helper makes two and the second three.
    // The box must still stand before each of them acts.
    for (const std::size_t helper : {0, 1}) {
        CHECK(boxes.Child("3"));
        BringToBeach(game, helper).Ask(GameMsg_C2S_WorldTour_LightFirework(3));
        game.Wait(2);
    }
    CHECK_FALSE(boxes.Child("3"));
    CHECK_FALSE(InGame::Sees("ui_item_reward"));
    CHECK(game.Me().State<World::Mailbox>().m_mails.back().m_listItems.size() == 2); // Her share.

    const int before = boxes.ChildCount();
    GameMsg_S2C_SyncFireworkRefreshPoint sync;
    sync.m_mapPoints.Set(0, 5); // It replaces a box.
    sync.m_mapPoints.Set(999, 4); // The stage has no such point.
    game.Push(sync);
    CHECK(boxes.ChildCount() == before);

    // The hunt ends nine hours after the start time. Two seconds before that, one second of
    // waiting still finds boxes, and the rest must go soon after.
    game.GetWorld().SetTime(InGame::kStartTime + 9 * 3600 - 2);
    game.Wait(1);
    CHECK(boxes.ChildCount() > 0);
    game.Until(
        "the end of the hunt", [&] { return boxes.ChildCount() == 0; }, 5);
}

TEST_CASE("the stage takes free positions only, and dances song after song until the player stops")
{
    InGame game("rich");
    Room::RoomHawaii& beach = World::VisitBeach(game);
    CHECK_FALSE(InGame::Sees("ui_hawaii/btnDancing"));
    World::Player& other = BringToBeach(game, 0);
    other.Ask(GameMsg_C2S_EnterTaiko(EWorldTourTaikoType::EWorldTourTaikoType_AutoEnter, 1));
    game.Frames(2);
    CHECK(glm::distance(
              beach.GetRoomPlayer(other.Id())->Body().Position(), beach.StageObject()->Child("DancePos/1")->Position()) < 0.01f);
    Modules::UI::UIManager::Open(UIFlag::ui_stage_setting);
    game.Find("ui_stage_setting/stageParent/2");
    game.Touch("ui_stage_setting/stageParent/1"); // It is taken, so the window stays.
    game.Picture("beach-positions");
    game.Touch("ui_stage_setting/btnTopClose");

    const u64 coins = game.Me().Count(eConsumeItemType::RainbowCoin);
    World::DanceOnStage(game, 2);
    const Vec3 place = beach.LocalPlayer()->Body().Position();
    // Neither a tap on the floor nor a movement key may carry a dancer off her place.
    World::TouchInRoom(game, place + Vec3(1, 0, 2));
    game.HoldKey("Left", 1);
    CHECK(glm::distance(beach.LocalPlayer()->Body().Position(), place) < 0.01f);
    game.GetWorld().Get<World::Rooms>().Leave(other);
    game.Wait(150);
    CHECK_FALSE(beach.IsRoomDancer(other.Id()));
    // The moment after the long wait may fall between two songs, so the dance itself is awaited
    // before the counter is read.
    game.Until(
        "the next song's dance", [&] { return beach.LocalPlayer()->player->IsIn({eCharState::DanceAnim}); }, 30);

    CHECK(InGame::TextOf("ui_dance_onhook/lblLimitUp") == "4/120");
    World::LeaveStage(game);
    game.Frames(3);
    CHECK_FALSE(beach.IsRoomDancer(game.Me().Id()));
    // The purse has grown by the same 4 that the counter showed before she left the stage.
    CHECK(game.Me().Count(eConsumeItemType::RainbowCoin) == coins + 4);
}

TEST_CASE("a character whom the player walks up to turns to her, and back when its portrait is no longer shown")
{
    InGame game("rich");
    Room::RoomHawaii& beach = World::VisitBeach(game);
    const auto& rows = Config_t_world_npc::Singleton();
    Room::JapanNPC& lani = *beach.FindNPC(rows.FirstRow(&Item_t_world_npc::f_NpcID, 202u));
    CHECK(beach.FindNPC(rows.FirstRow(&Item_t_world_npc::f_NpcID, 201u)));
    CHECK_FALSE(beach.FindNPC(rows.FirstRow(&Item_t_world_npc::f_NpcID, 1u)));
    // Her resting direction has to be read before the player comes near, since she turns then.
    const Vec3 rest = lani.Object().Forward();
    CHECK(lani.Texture() == lani.Texture());

    beach.LocalPlayer()->Body().SetLocalPosition({-8, 0, 1});
    game.Touch("ui_hawaii/btnOpenShopPanelSpr");
    game.TouchText("Lani");
    game.UntilGone("ui_hawaii/ShopPanelCollider");
    const Vec3 toPlayer = beach.LocalPlayer()->Body().Position() - lani.Object().Position();
    CHECK(glm::length(toPlayer) < 2);
    game.Wait(1);
    // A cosine above 0.95 means that she faces the player to within about 18 degrees; the 0.999
    // below allows less than 3 degrees from her resting direction.
    CHECK(glm::dot(lani.Object().Forward(), glm::normalize(toPlayer)) > 0.95f);
    game.Touch("ui_npc_dialog/m_btnFullscreen");
    game.UntilGone("ui_npc_dialog");
    game.Wait(0.5);
    CHECK(glm::dot(lani.Object().Forward(), rest) > 0.999f);
}

TEST_CASE("a parachute jump is steered within its limits, and reports the coins that it has touched")
{
    InGame game("rich");
    World::VisitBeach(game);
    World::BeginJump(game);
    const SceneObject& jumper = *InGame::Seek("ui_hawaii_parachuting/playerRoot");
    // Waiting for a coin first ensures that the number compared below is not simply zero.
    game.Until(
        "the first coin", [] { return InGame::TextOf("ui_hawaii_parachuting/lblCoinCount") != "0"; }, 10);
    const Vec2 left = InGame::PlaceOf(game.Find("btnLeft")), right = InGame::PlaceOf(game.Find("btnRight"));
    InGame::Press(left, 0);
    game.Frames(2);
    InGame::Press(right, 1);
    game.Frames(2);
    InGame::Release(left, 0); // The newer press still counts.
    game.Wait(4);
    // The comparison can be exact because four seconds of steering bring her to the limit, where
    // the position is held.
    CHECK(jumper.LocalPosition().x == 420);
    InGame::Release(right, 1);
    const std::string collected = InGame::TextOf("ui_hawaii_parachuting/lblCoinCount");

    // Doctest runs the whole case again for each subcase, so both endings follow a jump of their
    // own.
    SUBCASE("the result tells them")
    {
        game.Read("Rainbow coins collected: " + collected);
        CHECK(std::to_string(game.Sent<GameMsg_C2S_WorldTour_ParachutingFinish>().at(0).m_nGetRainBow) == collected);
    }
    SUBCASE("a refused report closes the game all the same")
    {
        game.RefuseNext<GameMsg_C2S_WorldTour_ParachutingFinish>(7404);
        game.ReadKey("7404");
    }
    game.UntilGone("ui_hawaii_parachuting");
}

TEST_CASE("a resident who stops dancing walks off the stage")
{
    InGame game("rich");
    Room::RoomHawaii& beach = World::VisitBeach(game);
    World::Player& other = BringToBeach(game, 0);
    other.Ask(GameMsg_C2S_EnterTaiko(EWorldTourTaikoType::EWorldTourTaikoType_AutoEnter, 1));
    game.Frames(2);
    const SceneObject& body = beach.GetRoomPlayer(other.Id())->Body();
    const Vec3 position = body.Position();
    // The residents stay passive until now, which keeps the dancer in place while the starting
    // position is read.
    game.GetWorld().SetResidentsActive(true);
    game.Until(
        "the end of the dance", [&] { return !beach.IsRoomDancer(other.Id()); }, 900);
    game.Wait(1.5);
    CHECK(glm::distance(body.Position(), position) > 1);
}
