/*
 * Tests the idol messages byte by byte and which handlers outlive a clean-up. The expected hex
 * pins the order and width of fields and what is left out under a condition, so a change to a
 * message's layout has to be matched here. The last case registers push and answer handlers on one
 * client and tells them apart by the words they append.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"
#include "tests/client/protocol/Pushes.h"

#include "client/net/requests/idol/IdolRequests.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/idol/IdolGroupMessages.h"

TEST_CASE("idols and their groups travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_S2C_Idol_SyncGroupInfo>(
        [](auto& msg) {
            IdolMemberInfo member;
            member.playerInfo.m_nRoleID = 7;
            member.idolLevel = 2;
            member.fans = 3;
            member.charm = 4;
            member.isOnline = true;
            member.offlineTime = 5;
            member.banTime = 6;
            member.isLeader = true;
            // The map key 7 is written before the member, whose role id is the next 07; kNobody
            // without its first byte fills up the rest of the player.
            msg.groupInfo = {1, "G", true, {{7, member}}};
        },
        "01000000 0100 47 01 0100 07000000 07" + kNobody.substr(2) +
            "0200 03000000 00000000 00000000 00000000 00000000 04000000 01 05000000 06000000 01");
    CheckBytes<GameMsg_S2C_Idol_SyncRoleInfo>(
        [](auto& msg) {
            msg.roleInfo.idolLevel = 1;
            msg.roleInfo.charm = 2;
            msg.roleInfo.banTime = 3;
            msg.roleInfo.groupId = 4;
        },
        "0100 00000000 00000000 00000000 00000000 00000000 02000000 03000000 04000000");
    // Without a group found only the flag is sent.
    CheckBytes<GameMsg_S2C_Idol_SearchGroupRes>([](auto&) {}, "00");
    CheckBytes<GameMsg_S2C_Idol_SearchGroupRes>(
        [](auto& msg) {
            msg.isFind = true;
            msg.groupListInfo = {1, "G", false, true, {}};
        },
        "01 01000000 0100 47 00 01 0000");
    CheckBytes<GameMsg_S2C_Idol_NotifyChangeLeader>(
        [](auto& msg) {
            // The old leader is set first but written last.
            msg.oldLeaderId = 3;
            msg.newLeaderId = 7;
        },
        "07000000 03000000");
}

TEST_CASE("the idols' election, notices and road travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_S2C_Idol_BattleInfoRes>(
        [](auto& msg) {
            // The bytes show the numbers of the stages: Apply is 2, WeedOut 3, Eight 5, and
            // Sixteen in the next message 4.
            msg.preStage = EIdolBattleStage::EIdolBattleStage_Apply;
            msg.currentStage = EIdolBattleStage::EIdolBattleStage_WeedOut;
            msg.endTime = 4;
            msg.isJoin = true;
            msg.musicList = {{5, 6, 7, EIdolBattleStage::EIdolBattleStage_WeedOut, 8}};
            // The key 1 takes one byte, while the 12 and 13 of the inner map take four each.
            msg.groupRankDic = {{1, {9, "G", true, 10, 11, {{12, 13}}}}};
            msg.playoffGroupStage = {{14, EIdolBattleStage::EIdolBattleStage_Eight}};
            msg.m_debuff = {15, 2};
        },
        "02 03 04000000 01 0100 05000000 06 07 03 08"
        "0100 01 09000000 0100 47 01 0a000000 0b000000 0100 0c000000 0d000000 0100 0e000000 05 0f000000 02");
    CheckBytes<GameMsg_C2S_Idol_SearchBattleGroup>(
        [](auto& msg) {
            msg.battleGroupList = {1, 2};
            msg.stage = EIdolBattleStage::EIdolBattleStage_Sixteen;
        },
        "0200 01000000 02000000 04");
    CheckBytes<GameMsg_S2C_Idol_ChampionInfoRes>(
        [](auto& msg) {
            msg.m_Status = 1;
            msg.m_nWorshipID = 2;
            msg.m_groupInfo.groupId = 3;
            msg.m_dicWorshipCount = {{4, 5}};
        },
        "01 02000000 03000000 0000 00 00 0000 0100 04000000 05000000");
    CheckBytes<GameMsg_S2C_Idol_GetNoticeRewardRes>(
        [](auto& msg) {
            // The notice id goes first, in two bytes, and the code after it.
            msg.code = 5;
            msg.noticeId = 3;
        },
        "0300 05000000");
    CheckBytes<GameMsg_S2C_Idol_RoadInfoRes>(
        [](auto& msg) {
            // The four zero bytes at the start are not part of the road, which begins with 1.
            // Inside it the map sends 8 and then a counted list, 0200, of 9 and 10.
            msg.m_idolRoad = {1, 2, {3}, {4, 5, 6, 7, {{8, {9, 10}}}}};
        },
        "00000000 01000000 02000000 0100 03000000 04000000 05000000 06000000 07000000"
        "0100 08000000 0200 09000000 0a000000");
    CheckBytes<GameMsg_C2S_Idol_RoadSpeed>([](auto& msg) { msg = GameMsg_C2S_Idol_RoadSpeed(1, 2); }, "01000000 02000000");
    // Only the low two bytes of 70000, 0x11170, are sent, and the next message keeps one byte of
    // 300, 0x12c.
    CheckBytes<GameMsg_C2S_Idol_ReceiveNotice>([](auto& msg) { msg = GameMsg_C2S_Idol_ReceiveNotice(70000); }, "7011");
    CheckBytes<GameMsg_C2S_Idol_BuyPoint>([](auto& msg) { msg = GameMsg_C2S_Idol_BuyPoint(300); }, "2c");
}

TEST_CASE("cleaning up after idols keeps who waits for the road or an answer")
{
    Game game;
    ClientOf<IdolRequests> client;
    Lifetime life;
    std::string heard;
    client.RegPushMsgIdolNotifyDismiss(life([&] { heard += "dismissed "; }));
    client.RegPushMsgFinishNotice(life([&] { heard += "finished "; }));
    client.SendMsg_Idol_RoadInfo(life([&] { heard += "road "; }));
    client.SendMsg_Idol_DismissGroup({}, life([&] { heard += "answer "; }));
    const auto push = [] {
        Push<GameMsg_S2C_Idol_NotifyDismiss, GameMsg_S2C_Idol_NotifyFinisNotice, GameMsg_S2C_Idol_RoadInfoRes,
            GameMsg_S2C_Idol_DismissRes>();
    };
    push();
    CHECK(heard == "dismissed finished road answer ");
    heard.clear();
    // Drops the handlers registered for pushes and keeps those given with a request, so the
    // dismissal's answer still arrives after the clean-up, unlike with dance groups.
    client.RemoveAllIdolRegisterMsg();
    push();
    CHECK(heard == "road answer ");
}
