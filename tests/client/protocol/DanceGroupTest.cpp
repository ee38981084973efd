/*
 * Tests the dance group messages byte by byte, the changes a DanceGroupInfo takes from pushes, and
 * the clean-up of handlers. Members refer to titles by id, so calls for titles also act on
 * members; the Members helper renders both ids as text, and each expected text depends on the
 * calls before it in the case. Title 1 marks the leader, and title 3 is what a member falls back
 * to.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"

namespace {

DanceGroupMember Member(u32 roleId, u32 titleId)
{
    DanceGroupMember member;
    member.m_nRoleID = roleId;
    member.m_nTitleId = titleId;
    return member;
}

/// The role ids with their titles: "7:1 8:5".
std::string Members(const DanceGroupInfo& group)
{
    std::string text;
    // Each entry ends with a space, so the expected texts do too.
    for (const DanceGroupMember& member : group.m_ListMember)
        text += Format("{0}:{1} ", member.m_nRoleID, member.m_nTitleId);
    return text;
}

} // namespace

TEST_CASE("dance groups travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_S2C_DanceGroup_SyncInfo>(
        [](auto& msg) {
            DanceGroupBaseInfo& group = msg.m_info.BaseInfo;
            // The apply type and the 11 after it are not sent: the bytes go from 0a000000, the 10,
            // straight to the text A.
            group = {1, "G", true, 2, 3, 4, 5, 6, 7, 8, 9, 10, EDanceGroupApplyType::EDanceGroupApplyType_Reply, 11, "A"};
            msg.m_info.m_ListTitle = {{5, 1, 2, 3, 9, "T"}};
            DanceGroupMember member = Member(7, 5);
            member.m_nTitleLv = 1;
            member.m_nBuild = 11;
            member.m_nBuildTime = 12;
            member.m_nTotalBuild = 13;
            member.m_bOnline = true;
            member.m_nOfflineTime = 14;
            member.m_nInTime = 15;
            // The votes do not travel either; the record ends with 0f000000, the time 15.
            member.nVotes = 16;
            msg.m_info.m_ListMember = {member};
        },
        "01000000 0100 47 01 0200 03000000 0400 05000000 0600 07000000 08 0900 0a000000 0100 41"
        "0100 05000000 01 02 0300 09000000 0100 54"
        "0100 07" +
            kNobody.substr(2) + "05000000 01 0b000000 0c000000 0d000000 01 0e000000 0f000000");
    CheckBytes<GameMsg_S2C_DanceGroup_SearchGroupRes>(
        [](auto& msg) {
            msg.m_bFound = true;
            msg.m_nRank = 2;
            msg.m_info.m_nDanceGroupID = 3;
            msg.m_info.m_nMemberCount = 4;
            msg.m_info.m_bCanApply = true;
            msg.m_info.m_nApplyType = EDanceGroupApplyType::EDanceGroupApplyType_Reply;
            msg.m_info.m_nApplyLevel = 5;
        },
        "01 02000000" + kNobody + "03000000 0000 00 0000 0000 0000 0400 01 01 0500 0000");
    CheckBytes<GameMsg_S2C_DanceGroup_NotifyApply>(
        [](auto& msg) {
            msg.m_applyInfo.danceGroupApply.m_nTime = 2;
            msg.m_applyInfo.m_bOnline = true;
        },
        kNobody + "02000000 01");
    CheckBytes<GameMsg_S2C_DanceGroup_NotifyChangeLeader>(
        [](auto& msg) {
            // The new leader is written first, so the bytes begin with 2.
            msg.m_nOldLeader = 1;
            msg.m_nNewLeader = 2;
        },
        "02000000 01000000");
    CheckBytes<GameMsg_S2C_DanceGroup_DrawLotsRes>(
        [](auto& msg) {
            msg.m_listItems = {{1001, 2, -1}};
        },
        "00000000 0100 e9030000 02000000 ffffffff");
    CheckBytes<GameMsg_S2C_DanceGroup_PickUpSoapRes>(
        [](auto& msg) {
            msg.m_soap = {1, "N", 1, 2, "hi"};
            msg.m_listItems = {{1001, 2, 0}};
        },
        "00000000 01000000 0100 4e 01 02 0200 6869 0100 e9030000 02000000 00000000");
    CheckBytes<GameMsg_S2C_God_GetSacrificeInfoRes>(
        [](auto& msg) {
            msg.info = {8, 2, 3, 4, 5};
            msg.m_nCount = 6;
            msg.m_nFirstRoleId = 7;
        },
        "08 0200 03000000 04000000 05000000 06 00 07000000 00000000");
}

TEST_CASE("what a dance group's answer leaves out has neutral values")
{
    Game game;
    const auto nowhere = Read<GameMsg_S2C_DanceGroup_SearchGroupRes>("00");
    CHECK(nowhere.m_info.m_strLeaderName().empty());
    CHECK(nowhere.m_info.m_nLeaderSex() == 0);
    // With 5 as the first number the body ends there, and reading must not ask for a list.
    CHECK(Read<GameMsg_S2C_DanceGroup_PickUpSoapRes>("05000000").m_listItems.empty());
    // A count of ffff with nothing behind it gives an empty list, not 65535 items.
    CHECK(Read<GameMsg_S2C_DanceGroup_DrawLotsRes>("00000000 ffff").m_listItems.empty());
}

TEST_CASE("the day's counters of the hall stand under their operations")
{
    Game game;
    const auto fresh = Read<GameMsg_S2C_DanceGroup_SyncFacility>("0000");
    CHECK(fresh.m_bCanSign());
    CHECK(fresh.m_nBuildCount() == 0);
    // Seven pairs of operation and count, one byte each. Operation 2 comes twice, with 0a and then
    // 0f, and the last one wins: 15. Operation 1 with count 1 uses up the day's signing.
    const auto used = Read<GameMsg_S2C_DanceGroup_SyncFacility>("0700 01 01 02 0a 03 0b 04 0c 05 0d 06 0e 02 0f");
    CHECK_FALSE(used.m_bCanSign());
    CHECK(used.m_nBuildCount() == 15); // the later of two
    CHECK(used.m_nTreeGrowCount() == 11);
    CHECK(used.m_nSpringCleanCount() == 12);
    CHECK(used.m_nThrowSoapCount() == 13);
    CHECK(used.m_nPickUpSoapCount() == 14);
}

TEST_CASE("a dance group takes pushed changes of members and titles")
{
    Game game;
    DanceGroupInfo group;
    group.AddTitle({5, 1, 1, 2, 0b1001, "Star"});
    // The id 5 is taken, so this title is ignored, as is the second member 8 below.
    group.AddTitle({5, 9, 9, 9, 0, "again"});
    for (const DanceGroupMember& member : {Member(7, 1), Member(8, 5), Member(9, 2), Member(10, 5), Member(8, 3)})
        group.AddMember(member);
    CHECK(Members(group) == "7:1 8:5 9:2 10:5 ");
    REQUIRE(group.GetTitleById(5));
    CHECK(group.GetTitleById(5)->m_strName == "Star");
    CHECK(group.GetTitleById(5)->HasRight(EDanceGroupRight::EDanceGroupRight_KickMember));
    CHECK_FALSE(group.GetTitleById(5)->HasRight(EDanceGroupRight::EDanceGroupRight_SendMail));

    group.UpdateTitle({5, 1, 1, 2, 0, "Comet"});
    // An update changes known titles only and adds none.
    group.UpdateTitle({6, 1, 1, 2, 0, "nobody's"});
    CHECK(group.GetTitleById(5)->m_strName == "Comet");
    CHECK_FALSE(group.HasTitle(6));

    group.RemoveTitle(2); // not in the list, though somebody holds it
    // Everybody who held title 5, here 8 and 10, falls to title 3. Member 9 kept title 2 in the
    // call before because that title was not in the list.
    group.RemoveTitle(5);
    CHECK_FALSE(group.HasTitle(5));
    CHECK(Members(group) == "7:1 8:3 9:2 10:3 ");

    // Two steps in one: 7 loses title 1 and gets 3, and 9 rises from 2 to 1.
    group.ChangeLeader(7, 9);
    group.RemoveMemberById(8);
    group.RemoveMemberById(8);
    CHECK(Members(group) == "7:3 9:1 10:3 ");
    REQUIRE(group.GetLeaderInfo());
    CHECK(group.GetLeaderInfo()->m_nRoleID == 9);
    // 10 rises though 1 is no member. Only the old leader named in the call is lowered, so 9 keeps
    // title 1 as well.
    group.ChangeLeader(1, 10); // a stranger loses nothing
    CHECK(Members(group) == "7:3 9:1 10:1 ");
}

TEST_CASE("a new member begins without the time of a contribution")
{
    Game game;
    DanceGroupMember pushed = Member(7, 3);
    pushed.m_nBuild = 20;
    pushed.m_nBuildTime = 1000;
    pushed.nVotes = 4;
    DanceGroupInfo group;
    // AddMember clears m_nBuildTime but keeps m_nBuild, so 1000 is stored as 0 while 20 stays.
    group.AddMember(pushed);
    DanceGroupMember& member = *group.GetMember(7);
    CHECK(member.m_nBuild == 20);
    CHECK(member.m_nBuildTime == 0);
    member.nVotes = 9;
    // Update takes the time 1000 from the pushed member yet leaves nVotes at 9 instead of 4, in
    // line with the votes not being sent.
    member.Update(pushed);
    CHECK(member.m_nBuildTime == 1000);
    CHECK(member.nVotes == 9);
}

TEST_CASE("the copy of an application keeps the applicant, but not his group, birthday and face")
{
    Game game;
    const std::string who = "0100 07000000 01 0100 4e 02 01 0300";
    const std::string where = "04 0100 43 05000000 06";
    auto msg = Read<GameMsg_S2C_DanceGroup_GetApplyListRes>(
        who + "09000000 0100 47 0100 42" + where + "0100 01000000 02000000 08000000 01");
    // Create drops group 9, the texts G and B and the list with its pair 1, 2. The expected body
    // has zeros in those places, while the time 8 and the last 01 remain.
    msg.m_listInfo.at(0) = msg.m_listInfo.at(0).Create();
    CHECK(FromHex(BodyOf(msg)) == FromHex(who + "00000000 0000 0000" + where + "0000 08000000 01"));
}

TEST_CASE("cleaning up after dance groups keeps who waits for a list")
{
    Game game;
    ClientOf<DanceGroupRequests> client;
    Lifetime life;
    std::string heard;
    client.PushMsgDanceGroupDismissHandle(life([&] { heard += "dismissed "; }));
    client.SendMsgDanceGroupDismiss({}, life([&] { heard += "answer "; }));
    client.SendMsgGetDanceGroupList({}, life([&] { heard += "list "; }));
    const auto receive = [] {
        for (const Bytes& frame : {GameMsg_S2C_DanceGroup_NotifyDismiss().ToFrame(),
                 GameMsg_S2C_DanceGroup_DismissRes().ToFrame(), GameMsg_S2C_DanceGroup_GetListRes().ToFrame()})
            CGameClient::Singleton().Receive(frame);
        CGameClient::Singleton().Update();
    };
    receive();
    CHECK(heard == "dismissed answer list ");
    heard.clear();
    // Drops the push handler and also the one waiting for the dismissal's answer. The list's
    // handler remains, and it works for a second answer.
    client.RemoveAllDanceGroupRegisterMsg();
    receive();
    CHECK(heard == "list ");
}
