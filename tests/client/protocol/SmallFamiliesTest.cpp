/*
 * Pins the wire form of chat, quest, mail, rank and title messages, then checks how answers and
 * pushes reach their callbacks and how offline chat is put together from pieces. Most tests hand a
 * message over as a frame and run one update, so its callbacks have run before the next line.
 * Offline pieces are cut at arbitrary bytes, not between fields, so they can be read only once
 * joined; the piece marked as the end completes them. The last test sends its pieces over a link
 * that is closed halfway.
 */
#include "tests/client/net/ClientOf.h"
#include "tests/client/net/ServerLink.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/net/requests/progress/AchievementRequests.h"
#include "client/net/requests/progress/QuestRequests.h"
#include "client/net/requests/social/ChatRequests.h"
#include "client/net/requests/social/MailRequests.h"
#include "client/protocol/progress/AchievementMessages.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/protocol/progress/RankMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/MailMessages.h"

namespace {

// Goes through the framed bytes rather than passing the object on, so the message is encoded and
// decoded on its way. The Update is part of the helper because the tests check their results right
// after it.
template <class Msg>
void FromServer(Msg msg)
{
    CGameClient::Singleton().Receive(msg.ToFrame());
    CGameClient::Singleton().Update();
}

/// A piece of the offline messages.
GameMsg_S2C_Chat_SyncOfflineMsg Piece(std::string_view hex, bool isEnd = false)
{
    GameMsg_S2C_Chat_SyncOfflineMsg msg;
    msg.isEnd = isEnd;
    // The chunk is raw bytes with no regard for fields, so a test may end one in the middle of a
    // number or a text.
    msg.m_chunk = FromHex(hex);
    return msg;
}

} // namespace

TEST_CASE("chat, quests, mail, ranks and titles travel as these bytes")
{
    Game game;
    // The receiver 0x01020304 has four different bytes to show the order: the lowest, 04, goes
    // first. The single 00 behind the text is a field that the lambda leaves at its default.
    CheckBytes<GameMsg_C2S_Chat>(
        [](auto& msg) {
            msg.m_nSenderRoleID = 1;
            msg.m_nReceiverRoleID = 0x01020304;
            msg.m_nChannel = 5;
            msg.m_strText = "hi";
            msg.m_nHornType = 6;
            msg.m_bIsAutoSpeech = true;
            msg.m_idContainsKeyInSpeakerAct = {7, 8};
        },
        "01000000 04030201 05 0200 6869 00 06 01 0200 07 08");
    // Nearly every player field gets its own value, so two swapped fields would change the bytes.
    // Level 300 (0x012c) needs its two bytes, 2c 01, and the face data keeps key 20 ahead of key
    // 7, as given.
    CheckBytes<GameMsg_S2C_Chat_PrivateSelf>(
        [](auto& msg) {
            BasePlayerInfo& player = msg.m_playerSender;
            player.m_nRoleID = 9;
            player.m_nSex = 1;
            player.m_strName = "N";
            player.m_nVipLev = 2;
            player.m_bHideVIP = true;
            player.m_nLev = 300;
            player.m_nDanceGroupId = 3;
            player.m_strDanceGroupName = "G";
            player.m_strBirthDay = "B";
            player.m_nConstellation = 4;
            player.m_strCity = "C";
            player.m_nHeadFrame = 5;
            player.m_nMood = 6;
            player.m_dataPinchFace = {{20, 50}, {7, 100}};
            msg.m_strTxt = "t";
        },
        "09000000 01 0100 4e 02 01 2c01 03000000 0100 47 0100 42 04 0100 43 05000000 06"
        "0200 14000000 32000000 07000000 64000000 0100 74 00 00");
    CheckBytes<GameMsg_S2C_GetQuestListRes>(
        [](auto& msg) {
            msg.m_listQuest = {{10, eQuestState::eQuestState_Completed, 3}};
            msg.m_questDayInfo = {1, 2, 3, 4, {5}};
        },
        "0100 0a000000 02 03000000 01000000 02 03 04000000 0100 05000000");
    // The mail id has eight bytes, so -2 is fe followed by seven ff, while the -1 in the item has
    // four. The runs of zeros are fields left at their defaults.
    CheckBytes<GameMsg_S2C_Mail_Sync>(
        [](auto& msg) {
            msg.m_IsEnd = true;
            CMailInfo mail;
            mail.m_nID = -2;
            mail.m_nSenderLevel = 1;
            mail.m_strTitle = "T";
            mail.m_nState = 3;
            mail.m_nExpiredTime = 4;
            mail.m_listItems = {{1001, 2, -1}};
            msg.list = {mail};
        },
        "01 0100 feffffffffffffff 00000000 0100 00 00 0000 0100 54 0000 03 00000000 04000000"
        "0100 e9030000 02000000 ffffffff");
    CheckBytes<GameMsg_C2S_Mail_Delete>([](auto& msg) { msg.m_listIDs = {1, 2}; }, "0200 0100000000000000 0200000000000000");
    // The wire order is detail type, type, count, page, whatever the order of the assignments. The
    // count has one byte (20 is 14 in hex) and the page two (258 is 02 01).
    CheckBytes<GameMsg_C2S_GetRankDatas>(
        [](auto& msg) {
            msg.m_nDetailType = ERankDetailType::ERankDetailType_Global;
            msg.m_nType = ERankType::ERankDataType_VIP;
            msg.m_nCount = 20;
            msg.m_nPage = 258;
        },
        "01 06 14 0201");
    CheckBytes<GameMsg_S2C_GetRankHallResult>(
        [](auto& msg) {
            CRankPlayerInfo player;
            player.m_ModelID = 2;
            // One item with a dyed area and one without: the second is just its id 5 and the count
            // 0000. Unlike ids that are cut to two bytes elsewhere, 70000 keeps all four here, as
            // 70 11 01 00.
            player.m_ListEquip = {{70000, {{{3, {1, 2, 3, 4}}}}}, {5, {}}};
            msg.m_listRowInfo = {{ERankType::ERankDataType_Exp, 1, 99, {player}}};
        },
        "00 0100 02 0100 63000000 0100 00000000 00 0000 00 00 0000 00000000 0000 0000 00 0000 00000000 00 0000"
        "02 0200 70110100 0100 03 01000000 02000000 03000000 04000000 05000000 0000");
    CheckBytes<GameMsg_S2C_UpdateTitleRes>(
        [](auto& msg) {
            msg.m_listUpdate = {{258, 1, 2, true}};
        },
        "0000 0100 0201 01000000 02000000 01");
    // A title id has two bytes, so 65537 (0x10001) arrives as 1.
    CheckBytes<GameMsg_C2S_EquipTitle>([](auto& msg) { msg = GameMsg_C2S_EquipTitle(65537); }, "0100");
}

TEST_CASE("a dye that names an area twice breaks the link")
{
    Game game;
    const std::string area = "01 01000000 02000000 03000000 00000000";
    // The count of 2 is honest and both entries are complete and equal, so the repeated key is the
    // one thing wrong. It has to surface as an exception, not as a failed read.
    const Bytes bytes = FromHex("0200" + area + area);
    ItemDiscolor dye;
    CHECK_THROWS_AS(FromBytes(bytes, dye), WireReader::RepeatedKey);
}

TEST_CASE("an answer to a hand-in reaches both who may have asked")
{
    Game game;
    ClientOf<QuestRequests> client;
    Lifetime life;
    std::string heard;
    // Both ways of handing in wait for the same kind of answer, so the single answer below has to
    // serve two callbacks.
    client.SendMsgSubmitQuestByID(7, life([&] { heard += "activity "; }));
    client.SendMsgSubmitQuest(GameMsg_C2S_SubmitQuest(7),
        life([&](const GameMsg_S2C_SubmitQuestRes& msg) { heard += Format("quest{0} ", msg.m_nQuestID); }));
    GameMsg_S2C_SubmitQuestRes answer;
    answer.m_nQuestID = 7;
    FromServer(answer);
    // The callback that was set second is heard first; the check fixes this order too.
    CHECK(heard == "quest7 activity ");
}

TEST_CASE("cleaning up forgets the listeners and keeps who waits for an answer")
{
    Game game;
    ClientOf<AchievementRequests, MailRequests> client;
    Lifetime life;
    std::string heard;
    client.RegPushMsg_Mail_Sync(life([&] { heard += "sync "; }));
    client.SendMsg_Mail_Delete({}, life([&] { heard += "first "; }));
    // A second request takes the place of the first one's callback: "first" is never heard.
    client.SendMsg_Mail_Delete({}, life([&] { heard += "deleted "; }));
    client.UpdateTitle(life([&] { heard += "titles "; }));
    client.SendMsgEquipTitle(1, life([&] { heard += "equipped "; }));
    client.RemoveAllMailRegisterMsg();
    client.RemoveAllAchievementRegisterMsg();
    FromServer(GameMsg_S2C_Mail_Sync());
    FromServer(GameMsg_S2C_Mail_DeleteRes());
    // The waiting callback is not used up by an answer, so this second one makes "deleted" appear
    // twice.
    FromServer(GameMsg_S2C_Mail_DeleteRes());
    FromServer(GameMsg_S2C_UpdateTitleRes());
    FromServer(GameMsg_S2C_EquipTitleRes());
    CHECK(heard == "deleted deleted equipped ");
}

TEST_CASE("offline messages are joined from their pieces and given once")
{
    Game game;
    ClientOf<ChatRequests> client;
    Lifetime life;
    std::vector<OfflineChatMsg> senders;
    // The callback runs for every piece, but there is something to take only at the end. The texts
    // must already be joined by then, since they are taken from inside the callback.
    client.RegPushSyncOfflineMsg(life([&](const GameMsg_S2C_Chat_SyncOfflineMsg& msg) {
        if (msg.isEnd)
            senders = client.TakeOfflineMsgs();
    }));
    const auto receive = [&] { // one sender with the lines "a" and "b"
        // The first piece ends between the length of the name and its letter "N", and the third
        // ends after three of the four bytes of the number 6. The empty piece between them must
        // change nothing.
        FromServer(Piece("0100 09000000 01 02 00 0100"));
        FromServer(Piece(""));
        FromServer(Piece("4e 0200 05000000 0100 61 060000"));
        FromServer(Piece("00 0100 62", true));
    };
    receive();
    REQUIRE(senders.size() == 1);
    CHECK(senders[0].senderRoleId == 9);
    CHECK(senders[0].senderName == "N");
    REQUIRE(senders[0].contentList.size() == 2);
    CHECK(senders[0].contentList[1].content == "b");
    // Taking empties the store; the callback above already had the messages.
    CHECK(client.TakeOfflineMsgs().empty());

    // A broken end costs only what it broke.
    FromServer(Piece("0200 01000000 00 00 00 0000 0000 02000000", true));
    // Two senders were promised, but the bytes stop after the id of the second. Sender 1 was
    // complete and is kept, and the other is dropped.
    REQUIRE(senders.size() == 1);
    CHECK(senders[0].senderRoleId == 1);
}

TEST_CASE("offline messages that nobody took do not hide the next ones")
{
    Game game;
    ClientOf<ChatRequests> client;
    // No listener is set in this test, so this finished set stays untaken when the next one
    // begins.
    FromServer(Piece("0100 01000000 00 00 00 0000 0000", true));
    // A piece that follows an end starts a new set. Were it added to the old bytes, its count and
    // sender would lie behind data that was already complete.
    FromServer(Piece("0100 02000000"));
    FromServer(Piece("00 00 00 0000 0000", true));
    const std::vector<OfflineChatMsg> senders = client.TakeOfflineMsgs();
    // The newer set replaces the one that was never taken: sender 2 is there and sender 1 is gone.
    REQUIRE(senders.size() == 1);
    CHECK(senders[0].senderRoleId == 2);
}

TEST_CASE("of offline messages that a lost link cut short nothing is left")
{
    ServerLink link;
    std::size_t pieces = 0, count = 0;
    // Each call uses a fresh ChatRequests, so neither the listener nor the pieces can live in that
    // object; they have to outlast it.
    ChatRequests().RegPushSyncOfflineMsg(link.GetLife()([&](const GameMsg_S2C_Chat_SyncOfflineMsg& msg) {
        ++pieces;
        if (msg.isEnd)
            count = ChatRequests().TakeOfflineMsgs().size();
    }));
    // Seven senders are promised and one byte of the first is sent, so the link is lost in the
    // middle of a set.
    link.Connected().Session().Send(Piece("0700 01"));
    // Waiting for the piece makes sure that it was handled before the link is closed; otherwise
    // there might be nothing half done to forget.
    CHECK(link.m_game.Until([&] { return pieces == 1; }));
    link.Session().Close();
    CHECK(link.Until("+!"));
    // On the new connection a whole set comes in one piece, with one sender who has no name and no
    // lines.
    link.Connected().Session().Send(Piece("0100 01000000 00 00 00 0000 0000", true));
    CHECK(link.m_game.Until([&] { return pieces == 2; }));
    CHECK(count == 1);
}
