/*
 * Pins the wire form of several small message families, then checks who still hears a message
 * after a clean-up and what is reported when a message has no handler. In the byte test a lambda
 * fills a default message and the hex text beside it is the form expected; numbers are
 * little-endian, and texts, lists and maps begin with a two-byte count. The later tests bring
 * messages in from the server's side and compare the callbacks heard, or the lines logged, with an
 * exact expectation.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"
#include "tests/client/protocol/Pushes.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/progress/CheckInRequests.h"
#include "client/net/requests/progress/VIPRequests.h"
#include "client/net/requests/social/DancePartyRequests.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/social/DancePartyMessages.h"
#include "client/protocol/social/FamilyMessages.h"

TEST_CASE("kin circle, dance party, theatre, VIP, check-in and slot machine travel as these bytes")
{
    Game game;
    // Fields that the lambda leaves alone still take their place: the zero word after the code 1
    // is one, and kNobody is the member's player data at its defaults. The map is its count 1, the
    // key 7, then the member.
    CheckBytes<GameMsg_S2C_GetFamilyInfoRes>(
        [](auto& msg) {
            msg.m_nMsgCode = 1;
            msg.m_nMaxKinship = 2;
            FamilyMember member;
            member.m_nPositon = 3;
            member.m_nKinship = 4;
            member.m_nRelation = EFamily_Relation::EFamily_Relation_Member;
            member.m_nFamilyDate = 5;
            member.m_strRemarks = "r";
            msg.m_mapFamilyMember = {{7, member}};
        },
        "01000000 00000000 02000000 0100 07000000" + kNobody + "03 04000000 01 05000000 0100 72");
    // The position travels as one byte, so of 258 (0x0102) only the low byte 02 is left.
    CheckBytes<GameMsg_C2S_UpdateFamilyMemberPosition>(
        [](auto& msg) { msg = GameMsg_C2S_UpdateFamilyMemberPosition(7, 258); }, "07000000 02");
    CheckBytes<GameMsg_S2C_OpenDancePartyTreasure>(
        [](auto& msg) {
            msg.m_nTreasureID = 1;
            msg.m_nResult = 3;
            msg.m_strResult = "key";
        },
        "01000000 03 0300 6b6579");
    CheckBytes<GameMsg_S2C_ExchangeDancePartyExchangeID>(
        [](auto& msg) {
            msg.m_listItem = {{1, 2, 3}};
        },
        "00000000 00 0000 0100 01000000 02000000 03000000");
    // The id is cut to two bytes: 70000 is 0x11170, which leaves 0x1170, written as 70 11.
    CheckBytes<GameMsg_C2S_Perform_GetMusicInfo>([](auto& msg) { msg = GameMsg_C2S_Perform_GetMusicInfo(70000); }, "7011");
    // The entry 9 stays ahead of 3: the pairs go out in the order given, not sorted by their first
    // number.
    CheckBytes<GameMsg_C2S_Perform_StartMusic>(
        [](auto& msg) {
            msg = GameMsg_C2S_Perform_StartMusic(1, 2, {{9, 1}, {3, 1}});
        },
        "0100 02 0200 09000000 01 03000000 01");
    // The first number of a row has two bytes, so -1 becomes ffff; the next has four, and 3, 4 and
    // 5 have one each.
    CheckBytes<GameMsg_S2C_Perform_GetAlbumInfoRes>(
        [](auto& msg) {
            msg.m_listInfos = {{-1, 2, 3, 4, 5, {6}, 7}};
        },
        "0100 ffff 02000000 03 04 05 0100 06 07");
    CheckBytes<GameMSG_S2C_UpdateVIPInfo>(
        [](auto& msg) {
            msg.m_VIPInfo = {1, true, 2, 3, {4, 5}};
        },
        "01 01 02000000 03000000 0200 04 05");
    // The reward is on the wire only behind a zero code. With code 5 the message ends after its
    // first four bytes, as the next check shows.
    CheckBytes<GameMsg_S2C_CheckIn>([](auto& msg) { msg.m_ItemReward = {1, 2, 3}; }, "00000000 01000000 02000000 03000000");
    CheckBytes<GameMsg_S2C_CheckIn>([](auto& msg) { msg.m_nMsgCode = 5; }, "05000000");
    // An entry with nothing in it is still sent: key 4 is followed by the count 0000.
    CheckBytes<GameMsg_S2C_InitQVPinchFaceNtf>(
        [](auto& msg) {
            msg.m_mapPinchFaces = {{1, {{2, 3}}}, {4, {}}};
        },
        "0200 01000000 0100 02000000 03000000 04000000 0000");
}

TEST_CASE("cleaning up forgets pushes and keeps who waits for an answer")
{
    Game game;
    ClientOf<CheckInRequests, DancePartyRequests, VIPRequests> client;
    Lifetime life;
    std::string heard;
    // For each of the three modules one push listener and one callback that waits for an answer
    // are set, so that each clean-up below has something to drop and something to keep.
    client.PushMsgDancePartyInfoHandle(life([&] { heard += "party "; }));
    client.SendMsgOpenTreasure({}, life([&] { heard += "treasure "; }));
    client.RegPushMsgCheckInInfo(life([&] { heard += "days "; }));
    client.SendMsgCheckIn({}, life([&] { heard += "checked "; }));
    client.RegPushMsgUpdateVIPInfo(life([&] { heard += "vip "; }));
    client.SendMsgHideVIP(true, life([&] { heard += "hidden "; }));
    client.RemoveAllDancePartyRegisterMsg();
    client.RemoveAllCheckInRegisterMsg();
    client.RemoveAllVIPPushRegisterMsg();
    for (const Bytes& frame : {GameMsg_S2C_GetDancePartyInfo().ToFrame(), GameMsg_S2C_OpenDancePartyTreasure().ToFrame(),
             GameMsg_S2C_GetCheckInInfo().ToFrame(), GameMsg_S2C_CheckIn().ToFrame(), GameMSG_S2C_UpdateVIPInfo().ToFrame(),
             GameMsg_S2C_SetHideVIPRes().ToFrame()})
        CGameClient::Singleton().Receive(frame);
    // The six frames are only handed in by the loop; this one Update is enough for all the kept
    // callbacks to have run by the check, in the order of their frames.
    CGameClient::Singleton().Update();
    CHECK(heard == "treasure checked hidden ");
}

TEST_CASE("a message that nobody knows is told of in its family's way")
{
    Game game;
    // Neither message has a taker, yet only the VIP one leaves a trace line. The text is compared
    // whole, so its spelling "ingore" is part of what is expected.
    PushUnknown<GameMsg_C2S_GetVIPDailyReward, GameMsg_C2S_Item_GetDiscolorInfo>();
    CHECK(TraceTroubles() ==
          std::vector<std::string>{"WARN VIPMsgProgresser ingore msg, msg type = MSG_C2S_GetVIPDailyReward, msg id = 6148"});
    // The dye message is passed over silently: it is neither in the trace above nor in the game's
    // own log.
    CHECK(game.TakeLog().empty());
    PushUnknown<GameMsg_C2S_UseQVSlotMachine>();
    CHECK(TraceTroubles().empty());
    // The slot machine's family reports the other way round, with one line in the game's log and
    // none in the trace.
    CHECK(game.LogCount("Unknown msg: MSG_C2S_UseQVSlotMachine") == 1);
}
