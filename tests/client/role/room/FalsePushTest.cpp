// A server that says what cannot be, or says nothing, must not leave the player without a way on.
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/CGameClient.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "tests/InGame.h"
#include "world/net/GameServer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/RoomModel.h"
#include "world/tour/places/WaitingRoom.h"

// In the first two subcases the pushed room fails on one point alone: the first lists her but
// keeps its default type, the second has a proper type but an empty list of players.
TEST_CASE("false pushes: the player keeps her room and her seat")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // A copy, because room refers to the live record and would show the new number too if a push
    // replaced it.
    const auto number = room.roomNum;
    GameMsg_S2C_CreateRoomSuc other;
    SUBCASE("A room of no type")
    {
        other.m_RoomInfo.m_listPlayer.emplace_back().playerInfo.m_nRoleID = game.Me().Id();
        game.Push(other);
    }
    SUBCASE("A room without her")
    {
        other.m_RoomInfo.m_nType = CreateRoomType::Normal;
        game.Push(other);
    }
    SUBCASE("Her own seat is reported as left") { game.Push(GameMsg_S2C_NotifyQuitePlayer()); }
    CHECK(room.roomNum == number);
    REQUIRE(room.meInfo);
    // Starting a round shows that the room still works, which unchanged fields alone would not
    // prove.
    World::StartRound(game, eDanceGameMode::Bubble);
}

TEST_CASE("false pushes: whoever moves in a way that nobody knows walks")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    constexpr ERoomMoveType kUnknown{45};
    constexpr u32 kGuest = 127;
    GameMsg_S2C_NotifyEnterPlayer guest;
    guest.m_playerInfo.playerInfo.m_nRoleID = kGuest;
    guest.m_playerInfo.m_nMoveType = kUnknown;
    game.Push(guest);
    const auto& player = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(kGuest);
    REQUIRE(player);
    CHECK(player->moveType == RoomRoleMoveType::Walk);
    GameMsg_S2C_ChangeRoomMoveType change;
    std::tie(change.m_nRoleID, change.m_nMoveType) = std::pair(kGuest, kUnknown);
    game.Push(change);
    // She walked already, so this holds whether the unknown type is turned into walking or
    // ignored.
    CHECK(player->moveType == RoomRoleMoveType::Walk);
}

TEST_CASE("false pushes: a waiting room that has lost both its scene and its round leads to the city")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    AppInterface::GetRoomModule().QuitRoom();
    game.Until("the city", InGame::IsInCity);
    CHECK(game.Sent<GameMsg_C2S_QuitRoom>().size() == 1);
}

TEST_CASE("false pushes: a round that the server never starts or never ends gives up")
{
    InGame game("rich");
    World::HostRoom(game);
    // doctest runs the case anew for each subcase, so the flag is false again each time, and the
    // empty subcase stands for the run that keeps it so.
    bool isStartLost = false;
    SUBCASE("The start") { isStartLost = true; }
    SUBCASE("The results") {}
    World::StartRound(game, eDanceGameMode::Bubble);
    // To lose the results, the song has to be under way before the server falls silent.
    if (!isStartLost)
        World::UntilSongTime(game, 1);
    // That is 6000 frames. At 30 frames a second they cover the whole wait of 200 seconds below,
    // so no late answer can end the round instead.
    game.m_framesOfSilence = 200 * 30;
    game.Until(
        "the end of the round", [] { return !AppInterface::GetDanceModule().DanceLogic(); }, 200);
    game.ReadKey("Request_NoAnswer");
}

TEST_CASE("false pushes: a waiting room starts no round of the theatre")
{
    InGame game("rich");
    World::HostRoom(game, 0);
    World::RoomModel().chooseGameMode = eDanceGameMode::StarlightTheatreDynamic;
    // Called directly with the mode already in the model, so the refusal has to come from the
    // director itself.
    Quovella::Director_WaitRoom::EnterDanceRoom();
    CHECK(game.Logged("is no mode of a waiting room"));
    CHECK_FALSE(AppInterface::GetDanceModule().DanceLogic());
    CHECK(AppInterface::GetRoomModule().GetRoom());
}

TEST_CASE("false pushes: what belongs to a role is ignored while there is none")
{
    InGame game("rich");
    // The role is kept here while the singleton has none, and it has to be put back before the
    // game goes on.
    const auto role = std::exchange(ClientPlayer::Singleton().m_RoleInfo, nullptr);
    GameMsg_S2C_Item_UpdateClothGroupRes saved;
    saved.m_dicPinchFace.Set(1, 1);
    // The frames go straight to the network client, and one update of that client follows, so the
    // game runs no frame of its own without a role.
    for (const Bytes& frame : {GameMsg_S2C_Chat_OfflineMsg().ToFrame(), GameMsg_S2C_Item_SyncClothGroup().ToFrame(),
             GameMsg_S2C_InitQVPinchFaceNtf().ToFrame(), saved.ToFrame()})
        CGameClient::Singleton().Receive(frame);
    CGameClient::Singleton().Update();
    ClientPlayer::Singleton().m_RoleInfo = role;
    CHECK(game.TakeFaults().empty());
    CHECK(game.Logged("before the role"));
}

TEST_CASE("false pushes: the offer to connect again returns after a box that took its place")
{
    InGame game("rich");
    game.GetWorld().Game().Sessions().back()->Close();
    game.Read("network bad");
    // This box takes the place of the offer. Once it is confirmed, Reconnect needs the offer to be
    // there again.
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Reconnect();
}
