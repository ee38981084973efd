/*
 * These cases compare the client's model of a room with the room that the demo world keeps.
 * HostRoom puts the player into a room; requests then go out through ClientRoom or RoomTrace, and
 * after some frames the model must agree with the server. The remaining cases cover refusals,
 * kicks and bad input, where the player has to be told the reason and the model must not take over
 * the refused change.
 */
#include "client/role/room/ClientRoom.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/directors/RoomTrace.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/groups/GroupBlessing.h"
#include "tests/InGame.h"
#include "world/areas/social/groups/Groups.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

const ClientRoomInfo& Model() { return ClientRoom::Singleton().CurrRoomInfo(); }

/// Checks that the client's model says what the server's room says.
void CheckSameAs(World::GameRoom& room)
{
    // The loop below starts from the server's members, so a dancer whom only the client still
    // lists shows up in this count alone.
    CHECK(Model().GetListDancer().size() == room.Dancers().size());
    for (const World::RoomMember& member : room.m_members) {
        const Shared<RoomPlayerData> seen = Model().GetPlayerByPos(member.m_seat);
        // Stops the case here, because the lines below use the result.
        REQUIRE(seen);
        CHECK(seen->roleId == member.m_player->Id());
        CHECK(seen->isHost == member.m_isHost);
        CHECK((seen->roleRoomType == RoleRoomType::Dancer) == member.m_isDancer);
        // The client and the server have separate enums for this state; the comparison holds only
        // as long as their numbers agree.
        CHECK(static_cast<ERoomRoleState>(seen->roleState) == member.m_state);
        CHECK(seen->TeamColor == member.m_color);
    }
}

} // namespace

TEST_CASE("a wedding that starts marries the player only on one of the couple's seats")
{
    InGame game;
    World::HostRoom(game, 1);
    ClientCouple& couple = ClientCouple::Singleton();
    // Starts from a couple record in which no marriage is noted.
    couple.SetCoupleInfo(MakeShared<CCoupleInfo>());
    GameMsg_S2C_StartWeddingSuc start;
    start.marryData = InGame::kStartTime;
    // Seat 2 has to come first: once seat 1 has married the player, the check for another seat
    // could not hold.
    for (const i32 seat : {2, 1}) {
        Model().meInfo->rolePos = seat;
        game.Push(start);
        CHECK(couple.IsMarried() == (seat == 1));
    }
}

TEST_CASE("a refused wedding or blessing is told, and leaves no mask up")
{
    InGame game;
    World::HostRoom(game, 1);
    ClientRoom::Singleton().SendMsgStartWedding();
    game.ReadKey(ToText(u32{World::kNotPossible}));
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The first box must be gone before the second refusal, so that its text and mask are not
    // mistaken for the new ones.
    game.UntilGone("UI_MessageBox/m_BtnOnlyOK");
    CHECK(!game.Sees(game.kWaitMask));
    GroupBlessing::Singleton().SendMsgGodBlessJoin(1);
    game.ReadKey(ToText(u32{World::kNotInGroup}));
    CHECK(!game.Sees(game.kWaitMask));
}

TEST_CASE("the room model follows seats, hosts, teams and departures")
{
    InGame game;
    World::GameRoom& room = World::HostRoom(game, 4);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    ClientRoom& client = ClientRoom::Singleton();
    CHECK(Model().GetPlayerByPos(4)->roleRoomType == RoleRoomType::Audience);

    // Each step builds on the room that the earlier ones left. The host's role goes to seat 1,
    // resident 0 departs later, and in the end resident 2 is the host. A changed order would
    // change the expected values at the end.
    const std::function<void()> steps[] = {
        [&] {
            client.SendMsgChangeMusic({0, 2, 4, 10001}, ERoomTeamType::ERoomTeamType_Couple);
        },
        [&] { client.SendMsgChangeRoomTeamColor(); },
        [&] { client.SendMsgKickPlayer(2); },
        [&] { client.SendMsgChangeRoomHost(1); },
        [&] { client.SendMsgChangeRoomRoleType(false); },
        [&] { rooms.Leave(game.Resident(0)); },
        [&] { client.SendMsgChangeRoomRoleType(true); },
        [&] { client.SendMsgChangeRoleState(RoleRoomState::Ready); },
    };
    for (const auto& step : steps) {
        // The index comes from the element's address, so the loop variable must stay a reference.
        INFO("step ", &step - steps);
        step();
        game.Frames(3);
        CheckSameAs(room);
    }
    CHECK(Model().chooseSongId == 10001);
    CHECK(Model().GetHostPlayer()->roleId == game.Resident(2).Id());
    CHECK(Model().meInfo->roleState == RoleRoomState::Ready);
    CHECK(!game.Sees(game.kWaitMask));
}

TEST_CASE("titles and ring effects that change while the room's scene is closed are known when it opens again")
{
    InGame game;
    World::HostRoom(game, 1);
    // Closes the scene while the player stays a member of the room. The messages below must
    // therefore be kept by the model, as no scene is there to take them.
    AppInterface::GetRoomModule().QuitRoom();
    GameMsg_S2C_NotifyEquipedTitle title;
    GameMsg_S2C_UpdateEquipedRingEffect effect;
    title.m_nRoleID = effect.m_nRoleID = game.Resident(0).Id();
    title.m_nCurTitleID = effect.m_nRingEffectID = 2;
    game.Push(title);
    game.Push(effect);
    const Shared<RoomPlayerData> seen = Model().GetPlayerById(game.Resident(0).Id());
    // The inner parentheses are needed because the check can't take apart an expression with &&.
    CHECK((seen->titleId == 2 && seen->m_nRingEffectID == 2));
}

TEST_CASE("a refused change of the song is told and lowers the wait mask")
{
    InGame game;
    World::HostRoom(game);
    // The world has no song 999, so the model must keep the song 0 that it had.
    ClientRoom::Singleton().SendMsgChangeMusic({0, 1, 1, 999}, {});
    game.ReadKey("EChangeDanceInfoRes_WrongMusicID");
    CHECK(Model().chooseSongId == 0);
    CHECK(!game.Sees(game.kWaitMask));
}

TEST_CASE("following a player into a locked room asks for the password and keeps the new room")
{
    InGame game;
    World::HostRoom(game);
    auto& all = game.GetWorld().Get<World::Rooms>().All();
    // The result is used unchecked: the demo world must contain a room with a password.
    World::GameRoom& locked = *std::ranges::find_if(all, [](const World::GameRoom& room) { return !room.m_password.empty(); });

    RoomTrace::Singleton().TraceRoomRole(locked.Host()->m_player->Id());
    game.UntilShown(UIFlag::ui_trace_roompwd);
    CHECK_FALSE(game.Sees(InGame::kTip)); // It would cover the prompt.
    // The wrong password goes first, to show that the prompt comes back and still accepts the
    // right one.
    game.Type("ui_trace_roompwd/m_InputPwd", "wrong");
    game.Touch("ui_trace_roompwd/btnOK");
    game.Frames(15); // The prompt is asked for again while it closes.
    game.Type("ui_trace_roompwd/m_InputPwd", locked.m_password);
    game.Touch("ui_trace_roompwd/btnOK");
    game.Until("the new room", [&] { return Model().roomNum == locked.m_id; });
    game.Frames(3);
    World::UntilInRoom(game);
    game.Frames(2);
    // Moving to the other room must not involve a quit request from the client.
    CHECK(game.Sent<GameMsg_C2S_QuitRoom>().empty());
    CheckSameAs(locked);
}

TEST_CASE("whoever cannot follow a player hears why")
{
    InGame game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& friendOfHers = game.Resident(0);
    // She must be in no room at first, as the first branch expects and as the others need before
    // she joins a new one.
    rooms.Leave(friendOfHers);
    std::string_view reason = "1001";
    // Opens a room, lets her join it and notes the message that the player should get. If no
    // branch calls it, the reason stays 1001.
    const auto enter = [&](ERoomType type, i32 scene, std::string_view key) -> World::GameRoom& {
        World::GameRoom& room = rooms.Open(type, scene);
        rooms.Join(room, friendOfHers);
        reason = key;
        return room;
    };
    SUBCASE("She is in no room") {}
    // The room is an ordinary one; only the dance that is under way makes it closed to followers.
    SUBCASE("She dances") { enter(ERoomType::Normal, 10001, "1006").m_isDancing = true; }
    SUBCASE("She is in her group's hall") { enter(ERoomType::DanceGroupRoom, 60001, "1007"); }
    SUBCASE("She is at a party") { enter(ERoomType::Birthday, 100002, "1008"); }
    SUBCASE("She is where one needs a ticket") { enter(ERoomType::Hawaii, 90001, "1009"); }
    RoomTrace::Singleton().TraceRoomRole(friendOfHers.Id());
    game.ReadKey(std::string(reason));
}

TEST_CASE("a player who is kicked learns why and returns to the city")
{
    InGame game;
    World::HostRoom(game, 1);
    // The world removes the player directly, so the client learns of it from the server without
    // having asked for anything.
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_HostKick);
    game.ReadKey("ERoomQuitType_HostKick");
    game.Until("the city", [] { return !Quovella::Director_WaitRoom::Current(); });
}

TEST_CASE("a room with a bad name is not asked for")
{
    InGame game;
    // The empty name is the one bad value here. The client has to stop by itself, which the check
    // that no request was sent confirms.
    Quovella::Director_Room::Current()->CreateDanceWaitRoom("", {}, 10001, CreateRoomType::Normal, 0, 0, 2);
    game.ReadKey("房间名不能为空");
    CHECK(game.Sent<GameMsg_C2S_CreateRoom>().empty());
}
