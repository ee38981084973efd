/*
 * Pins the byte layout of room messages, then checks repeated seats, the tag on a round's marks,
 * and which handler hears that a room was entered. Layouts run through CheckBytes in both
 * directions. The tag case needs more, since the check code it depends on is not sent and has to
 * be set again on the message that was read. The last case queues three frames and lets one Update
 * hand them out.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"

TEST_CASE("rooms travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_C2S_CreateRoom>(
        [](auto& msg) {
            msg.m_info = {"R", std::string("pw"), -1, ERoomTeamType::ERoomTeamType_Couple, 3, 4};
        },
        "0100 52 0200 7077 ffffffff 01 03 04000000");
    CheckBytes<GameMsg_S2C_GetRoomListRes>(
        [](auto& msg) {
            RoomBriefInfo room;
            room.m_nType = ERoomType::ERoomType_Meet;
            room.m_nRoomID = 7;
            room.m_nCapacity = 6;
            room.m_nCurCount = 2;
            room.m_nExtend = -1;
            // Sexes and names are separate lists with a count each, so they have to be filled in
            // step. The empty second name still takes its two length bytes. The total of 9 is a
            // number of its own and not the length of the list, which is 1.
            room.m_listPlayerSex = {0, 1};
            room.m_listPlayerName = {"a", ""};
            msg.m_nTotalCount = 9;
            msg.m_RoomInfoList = {room};
        },
        "0000 09000000 0100 36 00 07000000 0000 00000000 0600 0200 00 00 00 00 ffffffff 0200 00 01 0200 0100 61 0000");
    CheckBytes<GameMsg_S2C_CreateRoomSuc>(
        [](auto& msg) {
            RoomInfo& room = msg.m_RoomInfo;
            room.m_nType = ERoomType::ERoomType_Common;
            room.m_strPassword = std::string("p");
            // All bits set, to show that the full unsigned range passes through the four bytes.
            room.m_nExtend = 0xFFFFFFFF;
            room.m_listRoomPosOpened = {true, false};
            room.m_listActions = {{1, 2, 3}};
            room.m_dicPosState = {{4, 5}};
        },
        "01 00 00000000 0000 0100 70 00000000 0000 00 ffffffff 0200 01 00 0000"
        "0100 01000000 02000000 03000000 0100 04 05000000");
    CheckBytes<GameMsg_S2C_NotifyEnterPlayer>(
        [](auto& msg) {
            RoomPlayerInfo& player = msg.m_playerInfo;
            player.titleId = 2;
            player.m_nRoomPos = -1;
            player.m_nMoveType = ERoomMoveType::ERoomMoveType_Fly;
            player.m_nRoomRoleType = 1;
            player.m_nTeamColor = ERoomTeamColor::ERoomTeamColor_Blue;
            player.m_nRoomRoleState = ERoomRoleState::ERoomRoleState_Ready;
            player.m_position.m_fPosY = 1;
            // Unlike the clothes of an outfit group, these keep the order given, 9 before 8.
            player.m_listClothes = {{9, {}}, {8, {}}};
            player.m_listVIPCards = {3};
            player.m_babyInfo.m_nBabyID = 4;
            player.m_nAnimCardIndexEnterRoom = 5;
        },
        kNobody + "01 0200 0000 00 00000000 00 00000000 0000 00 ffff 02 00 01 02 02 00000000 0000803f 00000000"
                  "0200 09000000 0000 08000000 0000 0100 0300 04000000 00 0000 0000 00 0000 0000 0000 0000 0000 0500");
    CheckBytes<GameMsg_S2C_GetInviteeListSuc>([](auto& msg) { msg.m_listPlayers.emplace_back(); }, "0100" + kNobody);
    CheckBytes<GameMsg_C2S_ReconnectRoom>(
        [](auto& msg) {
            msg = GameMsg_C2S_ReconnectRoom({1, 0, -1});
        },
        "0000803f 00000000 000080bf");
    // An unfilled message already has values: seat -1, sent as ffff, and a flag that is set.
    CheckBytes<GameMsg_C2S_ChangeRoomPosState>([](auto&) {}, "ffff 01");
    CheckBytes<GameMsg_C2S_ChangeRoomTeamColor>([](auto& msg) { msg.m_nNewColor = ERoomTeamColor::ERoomTeamColor_Red; }, "01");
    // The constructor takes 7 first, but on the wire the 3 goes ahead of it.
    CheckBytes<GameMsg_C2S_BabyExecuteAction>([](auto& msg) { msg = GameMsg_C2S_BabyExecuteAction(7, 3); }, "03000000 07000000");
    CheckBytes<GameMsg_C2S_EnterTaiko>(
        [](auto& msg) { msg = GameMsg_C2S_EnterTaiko(EWorldTourTaikoType::EWorldTourTaikoType_Quit, 0); }, "03 00");
    CheckBytes<GameMsg_S2C_NotifyPartyPlayer>(
        [](auto& msg) {
            msg.m_PartyGameInfo = {1, 2, 3, 4, 5, 6, 7};
            msg.m_nFlyerID = 8;
        },
        "01000000 02000000 03000000 04000000 05000000 06000000 07000000 08000000 00000000 00000000");
}

TEST_CASE("of a seat that is named twice the later colour counts")
{
    Game game;
    // After the leading byte come three entries of a two-byte seat and a one-byte colour: seat 2
    // with 1, seat 5 with 1, and seat 2 again with 2. Two seats remain.
    const auto msg = Read<GameMsg_S2C_ChangeTeamTypeSuc>("01 0300 0200 01 0500 01 0200 02");
    CHECK(msg.m_mapTeamColors == OrderedMap<i16, u8>{{2, 2}, {5, 1}});
}

TEST_CASE("a round's marks carry a tag that only the check code makes")
{
    Game game;
    GameMsg_C2S_SyncRoundMark msg;
    msg.m_nRound = 3;
    msg.m_nMark = 1520;
    msg.m_strMD5Code = std::string("key");
    msg.m_lstRoundRank = {{1, 2, true, false, 0, 0, 9, 9}}; // the counts of keys are not part of the tag
    const std::string tag = "c7a9673efdb51120432910001bf71191"; // MD5 of key, 3, 1520, 0, 1, 2, 1, 0, 0, 0
    std::string tagBytes;
    // The tag travels as text, so each of its 32 characters becomes one byte: 'c' is sent as 63.
    // The length before it is 2000, which is 32.
    for (const char c : tag)
        tagBytes += Hex(reinterpret_cast<const u8*>(&c), 1);
    const std::string body = BodyOf(msg);
    // Round 3, mark 1520 (0x5f0), the burst flag, one rank of eight bytes and the tag make up the
    // whole body. The check code "key" is not among them.
    CHECK(body == "0300"
                  "f0050000"
                  "00"
                  "0100"
                  "0102010000000909"
                  "2000" +
                      tagBytes);

    GameMsg_C2S_SyncRoundMark read = Read<GameMsg_C2S_SyncRoundMark>(body);
    // m_strTag holds the tag that came in, while Tag() works one out from the fields and the code.
    // The read message has no code of its own, so the two can be compared only after it is set.
    CHECK(read.m_strTag == tag);
    read.m_strMD5Code = std::string("key");
    CHECK(read.Tag() == tag);
    read.m_strMD5Code = std::string("other");
    CHECK(read.Tag() != tag);

    // The round is still 3 from above. A negative mark enters with its sign, the burst flag as 1,
    // and an empty rank list adds nothing.
    msg.m_nMark = -35;
    msg.m_bAllBurst = true;
    msg.m_strMD5Code = std::string("k\xc3\xa9y"); // MD5 of k?y, 3, -35, 1
    msg.m_lstRoundRank = {};
    CHECK(msg.Tag() == "123c519060e18b8b20db45e90932b029");
}

TEST_CASE("who asked last for a room hears of the room")
{
    Game game;
    ClientOf<RoomRequests> client;
    Lifetime life;
    std::string heard;
    client.SendMsgEnterRoom({}, life([&] { heard += "entered "; }), life([&] { heard += "refused "; }));
    // Both requests wait for the news that a room was entered, and the later one takes that
    // handler over: the frame gives "followed" and never "entered". The refusal is not shared, so
    // the first request still hears its own.
    client.SendMsgTraceRoomRole({}, life([&] { heard += "traced "; }), life([&] { heard += "followed "; }));
    for (const Bytes& frame :
        {GameMsg_S2C_TraceRoomRoleRes().ToFrame(), GameMsg_S2C_CreateRoomSuc().ToFrame(), GameMsg_S2C_EnterRoomFail().ToFrame()})
        CGameClient::Singleton().Receive(frame);
    CGameClient::Singleton().Update();
    CHECK(heard == "traced followed refused ");
}
