/*
 * Tests the bytes of the couple, ring and meeting messages, the lookups of a couple record, and
 * which handlers hear a push. A handler is registered on the client under a Lifetime and adds a
 * word to a string, so the string shows both who was called and in what order.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"
#include "tests/client/protocol/Pushes.h"

#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"

TEST_CASE("couples travel as these bytes")
{
    Game game;
    CheckBytes<GameMSG_S2C_LoveLetterReply>(
        [](auto& msg) {
            msg.m_replyLoveLetter = {1, 2, true, "", {3, 4, 5, 1, -1, 6, 7, "M", "F", "m", "f", 8}};
        },
        "01000000 02000000 01 0000 03000000 04000000 05000000 01 ffffffff 06000000 07000000"
        "0100 4d 0100 46 0100 6d 0100 66 08000000");
    CheckBytes<GameMSG_S2C_LoveLetterReply>(
        [](auto& msg) {
            // With the text E the bytes end right after it, and no couple record follows.
            msg.m_replyLoveLetter = {1, 2, true, "E", {}};
        },
        "01000000 02000000 01 0100 45");
    // Without a couple the message is one zero byte.
    CheckBytes<GameMSG_S2C_PushCoupleInfo>([](auto&) {}, "00");
    CheckBytes<GameMSG_S2C_RequestSingleListResult>(
        [](auto& msg) {
            CSinglesInfo single;
            single.m_nModelID = 2;
            single.m_nCurLine = -1;
            msg.m_listSingles = {single};
        },
        "0000 0100" + kNobody + "02 ffffffff");
    CheckBytes<GameMSG_C2S_SendCoupleRequest>(
        [](auto& msg) { msg = GameMSG_C2S_SendCoupleRequest(1, 257, "x"); }, "01000000 01 0100 78");
    CheckBytes<GameMsg_S2C_SyncUsedRing>(
        [](auto& msg) {
            msg.m_listRing = {{-2, 3, "C"}};
        },
        "0100 feffffffffffffff 03000000 0100 43");
    CheckBytes<GameMsg_S2C_Ring_SyncInfo>(
        [](auto& msg) {
            msg.m_ringInfo = {1, 2, 3, true, 4, "C", {5}};
        },
        "0100 02 0300 01 04000000 0100 43 0100 0500");
}

TEST_CASE("of a meeting only its state travels until somebody was found")
{
    Game game;
    using enum EMeetState;
    // These bytes follow the state in both messages: m_bAuto, a 1, the count 3 and m_nCDTime 4. In
    // the Selecting state the fields of the match come after them.
    const std::string begin = "01 01 03 04000000";
    CheckBytes<GameMsg_S2C_Meet_Sync>([](auto& msg) { msg.meetInfo = {EMeetState_Meeting, true, 1, 3, 4}; }, "02" + begin);
    CheckBytes<GameMsg_S2C_Meet_Sync>(
        [](auto& msg) {
            msg.meetInfo = {EMeetState_Selecting, true, 1, 3, 4, 5, 1, "N", 6, 7, 8, true, 9};
        },
        "04" + begin + "05000000 01 0100 4e 06000000 07000000 08 01 09000000");

    MeetInfo meeting = {EMeetState_Selecting, true, 1, 3, 4, 5, 1, "N", 6, 7, 8, true, 9};
    CHECK(meeting.QuestId() == 8);
    // EndMeet clears the match but leaves the count, m_nCDTime and m_bAuto as they were.
    meeting.EndMeet();
    CHECK(meeting.m_nState == EMeetState_Init);
    CHECK_FALSE(meeting.HadMatch());
    CHECK(meeting.m_strMatchName.empty());
    CHECK(meeting.m_nCount == 3);
    CHECK(meeting.m_nCDTime == 4);
    CHECK(meeting.m_bAuto);
    // The quest id is kept in one byte, so 258 becomes 2; QuestId gives 0 all the same while there
    // is no match.
    meeting.RefreshQuestId(258);
    CHECK(meeting.m_nQuestId == 2);
    CHECK(meeting.QuestId() == 0);
}

TEST_CASE("a couple knows its two and nobody else")
{
    Game game;
    CCoupleInfo couple;
    couple.m_nMaleID = 4;
    couple.m_nFemaleID = 5;
    couple.m_strMaleName = "M";
    couple.m_strFemaleName = "F";
    couple.m_strFemaleDeclaration = "for ever";
    CHECK(couple.IsSingle()); // without a record, whoever is named
    couple.m_nDBIndexID = 1;
    CHECK_FALSE(couple.IsSingle());

    // Both start with old contents so that the failed lookups below can be seen to clear them.
    u32 id = 9;
    std::string text = "old";
    CHECK(couple.TryGetCoupleId(4, id));
    CHECK(id == 5);
    CHECK(couple.TryGetCoupleId(5, id));
    CHECK(id == 4);
    // The name and the declaration are those of the id asked for, whereas TryGetCoupleId gives the
    // partner's: 5 yields F here and 4 above.
    CHECK(couple.TryGetName(5, text));
    CHECK(text == "F");
    CHECK(couple.TryGetDeclaration(5, text));
    CHECK(text == "for ever");
    CHECK_FALSE(couple.TryGetCoupleId(6, id));
    CHECK(id == 0);
    CHECK_FALSE(couple.TryGetName(6, text));
    CHECK(text.empty());
}

TEST_CASE("an answered love letter reaches first who listens, then who answered")
{
    Game game;
    ClientOf<CoupleRequests> client;
    Lifetime life;
    std::string heard;
    client.SendMsg_Couple_ProcessLoveLetter(1, true, life([&] { heard += "answered "; }));
    Push<GameMSG_S2C_LoveLetterReply>();
    // Registered after the answer's handler and yet called before it in the second push. The
    // answer's handler stays after its first use.
    client.RegMsg_Couple_LoveLetterReply(life([&] { heard += "module "; }));
    Push<GameMSG_S2C_LoveLetterReply>();
    CHECK(heard == "answered module answered ");
}

TEST_CASE("cleaning up after couples forgets answers too, but not what the room tells")
{
    Game game;
    ClientOf<CoupleRequests, RoomSyncRequests> client;
    Lifetime life;
    std::string heard;
    client.RegMsg_NotifyDivorced(life([&] { heard += "divorced "; }));
    client.SendMsg_Meet_Like(life([&] { heard += "liked "; }));
    client.RegistUpdateEquipedRing(life([&] { heard += "ring "; }));
    // Takes away the divorce handler and also the one waiting for the like, although the latter
    // came with a request; the ring handler is left.
    client.UnregMsg_Couple_All();
    Push<GameMsg_S2C_NotifyDivorced, GameMsg_S2C_Meet_LikeRes, GameMsg_S2C_UpdateEquipedRing>();
    CHECK(heard == "ring ");
}
