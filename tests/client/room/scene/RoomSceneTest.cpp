/*
 * Plays a room's scene from both ends: what the server's room records and what the client shows of
 * it. The cases cover arrivals and departures, broken data and lost files, outfits, walking,
 * chairs, flights and cards for two. Residents act through requests to the server, while the
 * player uses touch, keys or the client's own calls. Positions are compared in the room's own
 * space, because the server knows nothing of where the scene stands in the world. Several cases
 * slow the link or interrupt a load, so that answers meet a state that has already changed.
 */
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/UIFlag.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/states/AnimationCard.h"
#include "client/figures/states/StateEvents.h"
#include "client/figures/states/eCharState.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "tests/InGame.h"
#include "world/net/GameServer.h"
#include "world/tour/harness/LoseFiles.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// A game whose player hosts a room with the given number of residents and has already arrived in
// its scene. The order of the two references matters: members are initialised as they are
// declared, and the scene can only be awaited once the server's room exists.
struct InLounge : InGame {
    explicit InLounge(std::size_t residents)
        : InGame("rich"), m_server(World::HostRoom(*this, residents)), m_scene(World::UntilInRoom(*this))
    {}

    Room::RoomPlayer& Self() { return *m_scene.LocalPlayer(); }
    Room::RoomPlayer& Guest(std::size_t index) { return *m_scene.GetRoomPlayer(Resident(index).Id()); }
    // Takes the room root's place off the world position, which gives the coordinates that the
    // server uses. The root's rotation is not taken into account.
    Vec3 InRoomSpace(Room::RoomPlayer& player) { return player.Body().Position() - m_scene.RoomRoot().Position(); }
    // The distance between where the client shows the player and where the server believes her to
    // be. She must still be in the server's room, or there is no entry to compare with.
    float ServerError() { return glm::distance(InRoomSpace(Self()), m_server.Find(Me().Id())->m_position); }

    World::GameRoom& m_server;
    Room::RoomBase& m_scene;
};

} // namespace

TEST_CASE("everybody in the room stands in its scene, and arrivals and departures show")
{
    InLounge game(3);
    CHECK(game.m_scene.Participants().size() == 4);
    game.Wait(4);
    game.Read(game.Resident(1).Name());
    game.Picture("waiting_room_scene");

    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Leave(game.Resident(1));
    rooms.Join(game.m_server, game.Resident(3));
    rooms.Join(game.m_server, game.Resident(4));
    // One frame is enough for the news of both arrivals, but not for loading an avatar.
    game.Frames(1);
    rooms.Leave(game.Resident(4)); // Its avatar is still loading.
    game.Wait(2);
    // Four were there, one left, two came and one of those left again: 4 - 1 + 2 - 1 = 4.
    CHECK(game.m_scene.Participants().size() == 4);
    CHECK(game.m_scene.GetRoomPlayer(game.Resident(3).Id()));
    CHECK(!game.Reads(game.Resident(4).Name()));
    CHECK(game.Logged("left the room before its avatar was placed"));
}

TEST_CASE("an unknown item, a seat that does not exist and a role that enters twice leave the room in order")
{
    InLounge game(1);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    GameMsg_S2C_NotifyEnterPlayer again;
    // The resident is already in the room, so this describes the same role a second time, now with
    // a garment that no table knows.
    again.m_playerInfo = rooms.InfoOf(*game.m_server.Find(game.Resident(0).Id()));
    again.m_playerInfo.m_listClothes.Set(987654, {});
    game.Push(again);
    GameMsg_S2C_ChangeRoomPosStateSuc closed;
    closed.m_nPos = 99;
    game.Push(closed);
    GameMsg_S2C_NotifyQuitePlayer left;
    left.m_nPlayerPos = -7;
    game.Push(left);
    game.Wait(2);

    // The second entry must not have added anybody, and leaving from a seat that does not exist
    // must not have removed anybody.
    REQUIRE(game.m_scene.Participants().size() == 2);
    CHECK(game.Guest(0).player->IsIn({eCharState::Idle}));
    for (const char* line : {"987654", "no seat 99", "seat -7"})
        CHECK(game.Logged(line));
}

TEST_CASE("a room opens although a garment's model is missing, and a card whose clip is missing frees its player")
{
    InGame game("rich");
    // The rows are changed in place, before the resident wears the garment and before the room
    // loads. That is why this case starts from a plain game and hosts the room itself.
    const_cast<Item_t_equip&>(*Config_t_equip::Singleton().GetConfig(58012)).f_Model = Cell("lost_model");
    const_cast<Item_t_animation_card&>(*Config_t_animation_card::Singleton().GetConfig(11)).f_animation = Cell("lost_clip");
    game.Resident(0).Wear({58012});
    World::HostRoom(game, 1);
    const NewPlayer::Player& guest = *World::UntilInRoom(game).GetRoomPlayer(game.Resident(0).Id())->player;
    GameMsg_C2S_ExecuteAction wave;
    wave.m_nAniCardID = 11;
    game.Resident(0).Ask(wave);
    game.Wait(3);
    // The end of a clip would normally free the player. Without one she must still be idle after
    // three seconds.
    CHECK(guest.IsIn({eCharState::Idle}));
    CHECK(game.Logged("lost_model"));
    CHECK(game.Logged("lost_clip"));
}

TEST_CASE("whoever arrives while no model can be loaded is seen as soon as one can")
{
    InLounge game(1);
    // The files are lost only after the room stands, so the two who are already there keep their
    // avatars and just the newcomer is affected.
    World::LoseFiles({"model"});
    game.GetWorld().Get<World::Rooms>().Join(game.m_server, game.Resident(1));
    game.Wait(2);
    CHECK(game.m_scene.Participants().size() == 2);
    // An empty hook lets the files be found again. Nobody asks for the avatar a second time here,
    // so the client has to try again by itself.
    engine::Assets::SetLocationHook({});
    game.Wait(6);
    CHECK(game.Guest(1).player->IsIn({eCharState::Idle}));
}

TEST_CASE("another player's new outfit and new name show in the room")
{
    InLounge game(1);
    World::Player& guest = game.Resident(0);
    guest.Wear({58012});
    guest.Ask(GameMsg_C2S_Item_SelectClothGroup());
    // The rename is to be paid for with a card, so the guest needs one before she asks.
    guest.Give(eConsumeItemType::CardForRename, 1);
    GameMsg_C2S_ChangeRoleName rename;
    rename.m_strRoleName = "Lantern";
    rename.m_bUseCard = true;
    guest.Ask(rename);
    game.Wait(1);
    CHECK(game.Guest(0).player->IsPuton(ItemCloth_3rdType::AllBody, 58012));
    game.Read("Lantern");
}

TEST_CASE("a flight for two lifts both players, and both stand on the ground when it ends")
{
    InGame game("rich");
    Room::RoomBase& beach = World::VisitBeach(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Join(*rooms.Of(game.Me()), game.Resident(0));
    game.Wait(1);
    GameMsg_C2S_ExecuteAction flight;
    flight.m_nAniCardID = Dance::AnimationCard::DoubleFlightCardID;
    flight.m_nTargetRoleID = game.Resident(0).Id();
    game.Me().Ask(flight);
    game.Wait(3);
    // Taken before the button is held, so that the climb is measured from here for both players.
    const float ground = beach.LocalPlayer()->Body().Position().y;
    game.Hold("ui_room_common/btnGoUp", 1);
    for (const Ref<Room::RoomPlayer>& flyer : beach.Participants())
        CHECK(flyer->Body().Position().y > ground + 1);

    // The same height serves again as the measure: both must be back within half a unit of it and
    // idle.
    game.Touch("ui_room_common/Flight");
    game.Wait(6);
    for (const Ref<Room::RoomPlayer>& flyer : beach.Participants()) {
        CHECK(flyer->player->IsIn({eCharState::Idle}));
        CHECK(flyer->Body().Position().y < ground + 0.5f);
    }
}

TEST_CASE("a camera controller that has been destroyed no longer hears the camera's events")
{
    InLounge game(0);
    SceneObject& second = SceneObject::Create("second camera");
    second.Add<Quovella::QVCameraController>();
    // The new controller gets a frame to start before it is destroyed, and the destruction gets
    // one to take effect.
    game.Frames(1);
    Destroy(&second);
    game.Frames(1);
    Messenger::Broadcast(MessengerEventDef::ChangeFollowTargetBone, true);
    // The controller that remains must have heard the event and follow the player's own bone.
    CHECK(Quovella::QVDanceRoot::Singleton().CameraController().Target.Get() == game.Self().player->Bip001());
}

TEST_CASE("the stick and a tap on the floor move the player, and the server learns where to")
{
    InLounge game(0);
    game.Wait(4);
    const Vec3 start = game.InRoomSpace(game.Self());
    game.HoldKey("Up", 0.6);
    game.Wait(1);
    CHECK(glm::distance(game.InRoomSpace(game.Self()), start) > 0.5f);
    CHECK(game.ServerError() < 0.3f);

    // One step to the camera's right, so the goal is beside her on the screen and not hidden
    // behind her.
    const Vec3 goal = game.Self().Body().Position() + game.m_scene.CurrentCamera().Object().Right();
    World::TouchInRoom(game, goal);
    game.Wait(3);
    CHECK(glm::distance(game.Self().Body().Position(), goal) < 0.3f);
    CHECK(game.ServerError() < 0.3f);

    const Vec3 behindShelf(-3.9f, 0, -7.7f); // Nobody can stand there, so she walks up to the bookcase.
    // The ray falls straight down from 9 units above the spot, so what it meets does not depend on
    // the camera.
    Messenger::Broadcast(
        MessengerEventDef::RoomOnClickRay, Ray{game.m_scene.RoomRoot().ToWorld(behindShelf + Vec3(0, 9, 0)), {0, -1, 0}});
    game.Wait(8);
    const Vec3 place = game.InRoomSpace(game.Self());
    CHECK(glm::distance(place, behindShelf) < 3);
    // The spot lies about 8.6 from the room's middle. Staying below 7.4 shows that she stopped in
    // front of the shelf, and the check before it that she did walk there.
    CHECK(glm::length(place) < 7.4f);
}

TEST_CASE("another player walks where the server says, and ignores a place that is no number")
{
    InLounge game(1);
    game.Wait(4);
    GameMsg_C2S_PlayerMoveTo move;
    move.m_fPosX = 2;
    move.m_fPosZ = 1;
    game.Resident(0).Ask(move);
    // Only x is no number, while z keeps its valid 1. The earlier goal must survive, so she still
    // ends at (2, 0, 1).
    move.m_fPosX = std::nanf("");
    game.Resident(0).Ask(move);
    game.Wait(6);
    CHECK(glm::distance(game.InRoomSpace(game.Guest(0)), Vec3(2, 0, 1)) < 0.3f);
}

TEST_CASE("another player who is told to walk during a gesture sets off after it")
{
    constexpr u32 kBow = 1;
    InLounge game(1);
    game.Wait(4);
    game.GetWorld().Get<World::Rooms>().PlayCard(
        game.m_server, game.Resident(0), *Config_t_animation_card::Singleton().GetConfig(kBow), 0);
    // The request to walk must arrive during the bow, so it waits until the client plays it.
    game.Until("the bow", [&] { return game.Guest(0).player->IsPlayingAnimCard(); });
    GameMsg_C2S_PlayerMoveTo move;
    move.m_fPosX = 2;
    move.m_fPosZ = 1;
    game.Resident(0).Ask(move);
    game.Until(
        "the walk", [&] { return glm::distance(game.InRoomSpace(game.Guest(0)), Vec3(2, 0, 1)) < 0.3f; }, 20);
}

TEST_CASE("whoever comes later sees the others face where they have walked")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& server = World::EnterNewRoom(game);
    rooms.Join(server, game.Resident(0));
    const Vec3 start = server.Find(game.Resident(0).Id())->m_position;
    GameMsg_C2S_PlayerMoveTo east;
    east.m_fPosX = start.x + 1;
    // Height and depth are kept from the start, so the way leads exactly along x and the direction
    // to be checked is plain.
    east.m_fPosY = start.y;
    east.m_fPosZ = start.z;
    game.Resident(0).Ask(east);
    // By leaving and joining again the player loses what she saw of the walk. The new scene can
    // take the direction only from what the server tells her.
    rooms.Leave(game.Me(), ERoomQuitType::ERoomQuitType_SwitchRoom);
    rooms.Join(server, game.Me());
    const Room::RoomPlayer& other = *World::UntilInRoom(game).GetRoomPlayer(game.Resident(0).Id());
    // For a forward of length 1, more than 0.9 along x means less than about 26 degrees off east.
    CHECK(other.Body().Forward().x > 0.9f);
}

TEST_CASE("a player sits on a free chair but not on a taken one, and a tap on the floor frees it")
{
    InLounge game(1);
    GameMsg_C2S_ObjectInterection sit;
    sit.m_nType = 1;
    sit.index = 1;
    game.Resident(0).Ask(sit);
    game.Until(
        "the guest to sit", [&] { return game.Guest(0).player->IsIn({eCharState::SitDownIng}); }, 10);
    // Chair 1 belongs to the guest by now, so the tap must bring a message and leave the player
    // where she is.
    game.m_scene.Doings().OnTap(*game.m_scene.StageObject()->Child("Chair/1"));
    game.ReadKey("Room_SelectAnotherPos");
    CHECK(game.Self().IsAtRest());

    const SceneObject& chair = *game.m_scene.StageObject()->Child("Chair/2");
    game.Self().MoveToAndSitDown(chair.Children().front()->Position(), 2);
    // The server's leave comes before the sitting itself. Between the two she still turns, and in
    // that time a walk must be refused.
    game.Until(
        "the server's leave", [&] { return game.Self().IsSitDownIng(); }, 20);
    CHECK_FALSE(game.m_scene.WalkTo(game.m_scene.RoomRoot().Position())); // She is still turning round.
    game.Until(
        "the player to sit", [&] { return game.Self().player->IsIn({eCharState::SitDownIng}); }, 20);
    game.Wait(2);
    game.Picture("waiting_room_chairs");
    // Counted before the bag opens, so that a move sent because the scene is hidden would show as
    // a difference.
    const std::size_t moves = game.Sent<GameMsg_C2S_PlayerMoveTo>().size();
    game.Open(UIFlag::ui_bag); // It hides the scene, and the others still see her sit.
    game.Wait(1);
    CHECK(game.Sent<GameMsg_C2S_PlayerMoveTo>().size() == moves);
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_bag);
    game.Wait(1);
    // Half a unit in front of her and one to the camera's right, so the tap meets the floor and
    // not the chair she sits on.
    World::TouchInRoom(game,
        game.Self().Body().Position() + game.Self().Body().Forward() * 0.5f + game.m_scene.CurrentCamera().Object().Right());
    game.Wait(1);
    // The tap has to free the chair on the server too, not just on her own screen.
    CHECK(!game.m_server.m_chairs.contains(2));
}

TEST_CASE("on a slow link a player leaves her seat at once, and the server hears of it")
{
    InLounge game(0);
    ClientRoom::Singleton().SendMsgObjectInterection(2, true);
    game.Until(
        "the player to sit", [&] { return game.Self().player->IsIn({eCharState::SitDownIng}); }, 20);
    // The link is slowed only now, so sitting down is over and just the answer to standing up
    // comes late.
    game.GetWorld().Game().Delay(1);
    game.Self().SendMsgStandUp();
    game.Frames(2);
    // She may walk although the server has not answered yet; the client does not wait for it.
    CHECK(game.m_scene.WalkTo(game.m_scene.RoomRoot().Position()));
    CHECK(game.Self().IsSitDownIng()); // The answer is still on its way.
    game.Wait(3);
    CHECK(!game.m_server.m_chairs.contains(2));
    CHECK(game.Self().IsAtRest());
}

TEST_CASE("a seat that is granted when the player has walked on is given back")
{
    InLounge game(0);
    game.Self().MoveToAndSitDown(game.m_scene.StageObject()->Child("Chair/2")->Children().front()->Position(), 2);
    // Set while she is still on her way to the chair, so that both the question and its answer
    // travel slowly.
    game.GetWorld().Game().Delay(0.4);
    game.Until(
        "the question", [&] { return !game.Sent<GameMsg_C2S_ObjectInterection>().empty(); }, 20);
    const Vec3 seat = game.Self().Body().Position();
    // She walks for 2.5 seconds, far longer than the delay of 0.4, so the seat is granted when she
    // has already left it.
    game.HoldKey("Down", 2.5);
    CHECK(glm::distance(game.Self().Body().Position(), seat) > 2);
    // The server had entered her for the chair, so it can be empty only because the client gave it
    // back.
    CHECK(game.m_server.m_chairs.empty());
}

TEST_CASE("a planted foot stands still while its owner walks or runs")
{
    InLounge game(0);
    NewPlayer::Player& player = *game.Self().player;
    const Vec3 home = player.gameObject->Position();
    // She walks 3 units one way along x and then runs to 3 units on the other side of the start,
    // so both ways are long enough to measure.
    for (const bool isRun : {false, true}) {
        CAPTURE(isRun);
        player.MoveTo(home + Vec3(isRun ? -3 : 3, 0, 0), isRun);
        game.Wait(0.4); // The clips have blended.
        std::vector<float> slips;
        std::array<Vec3, 2> before{};
        // Follows both feet for 14 frames and notes how far the toes moved between two
        // neighbouring frames. A step counts only if the toes were less than 0.03 above the
        // player's own height in both frames, which is when the foot is planted. That gives at
        // most 13 values a foot.
        for (int frame = 0; frame < 14; ++frame, game.Frames(1))
            for (const int side : {0, 1}) {
                const Vec3 toes = player.gameObject->FindBelow(side ? "Bip001 L Toe0" : "Bip001 R Toe0")->Position();
                const float floor = player.gameObject->Position().y + 0.03f;
                if (frame > 0 && toes.y < floor && before[side].y < floor)
                    slips.push_back(glm::distance(toes, before[side]));
                // Kept also while the foot is in the air, or the next step would be measured from
                // an old place.
                before[side] = toes;
            }
        REQUIRE(slips.size() > 3);
        std::ranges::sort(slips);
        // The median is used, so a few frames in which a foot lands or lifts off may slip without
        // failing the case.
        CHECK(slips[slips.size() / 2] < 0.01f);
    }
}

TEST_CASE("two who have given each other a high five stand apart afterwards, whoever has asked")
{
    constexpr u32 kHighFive = 14;
    constexpr const char* kHands[] = {"Bip001 L Hand", "Bip001 R Hand"}; // The wrists.
    InLounge game(1);
    // The first pass has the player ask, the second the resident, since each side of the card
    // moves its body differently and either may be the player.
    for (const auto& [asker, partner] : {std::pair(&game.Me(), &game.Resident(0)), {&game.Resident(0), &game.Me()}}) {
        const Row<Item_t_animation_card> card = Config_t_animation_card::Singleton().GetConfig(kHighFive);
        game.GetWorld().Get<World::Rooms>().PlayCard(game.m_server, *asker, *card, partner->Id());
        game.Until("the card", [&] { return game.Self().player->IsPlayingAnimCard(); });
        game.Until(
            "their hands to meet",
            [&] {
                // Finds the smallest distance among the four pairs of wrists, so it does not
                // matter which hands the card uses. Starting from 1 is enough, as only values
                // below 0.12 end the wait.
                float nearest = 1;
                for (const char* mine : kHands)
                    for (const char* other : kHands)
                        nearest = std::min(nearest, glm::distance(game.Self().Body().FindBelow(mine)->Position(),
                                                        game.Guest(0).Body().FindBelow(other)->Position()));
                return nearest < 0.12f;
            },
            3);
        game.Wait(4);
        CHECK(glm::distance(game.Self().Body().Position(), game.Guest(0).Body().Position()) > 0.6f);
        // The card has moved her body, so the server must have learned her new place as well.
        CHECK(game.ServerError() < 0.3f);
    }
}

TEST_CASE("a card for two plays when the partner accepts, and ends when the partner leaves")
{
    InLounge game(2);
    game.Wait(4);
    GameMsg_C2S_ExecuteAction carry;
    carry.m_nAniCardID = 2;
    carry.m_nTargetRoleID = game.Resident(0).Id();
    // Both players of the card are residents, so the client only watches and has to keep the two
    // in step.
    game.Resident(1).Ask(carry);
    game.Until(
        "the card", [&] { return game.Guest(0).player->IsPlayingAnimCard() && game.Guest(1).player->IsPlayingAnimCard(); }, 10);
    game.Wait(3);
    game.Picture("waiting_room_card");
    // The partner goes while the card is still playing. The asker must not stay in a pose meant
    // for two.
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(0));
    game.Until(
        "the asker to be free", [&] { return game.Guest(1).player->IsIn({eCharState::Idle}); }, 10);
}

TEST_CASE("a room that is quit at any frame of its loading leaves no window, mask or error behind")
{
    InGame game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // The numbers of frames spread over the loading, so each pass quits at another stage. All
    // passes share one game, so whatever one leaves behind can disturb the next.
    for (const int frames : {1, 2, 3, 5, 8, 12, 17, 23, 30}) {
        INFO(frames, " frames");
        World::EnterNewRoom(game);
        game.Frames(frames);
        rooms.Leave(game.Me());
        // The city is asked for only after the quit has had three frames to reach the client.
        game.Frames(3);
        game.Until("the city", InGame::IsInCity, 20);
    }
}
