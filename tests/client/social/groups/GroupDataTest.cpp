/*
 * Plays a player's life in a dance group against a simulated world: applying, answering
 * applicants, building, voting and taking places at the blessing. The tests call the client's
 * singletons, let a few frames pass for the world's answer and then compare the client's data;
 * where the world needs an unknown time, they wait for a condition. Some messages are pushed
 * straight into the client, to act for other members. The account "new" begins without a group,
 * while "rich" is an officer in one with applicants waiting. The singletons are shared, so values
 * to compare with are read before the step that changes them.
 */
#include <doctest/doctest.h>

#include "client/app/script/ScriptManager.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "engine/script/Script.h"
#include "tests/InGame.h"
#include "world/areas/social/mail/Mailbox.h"

namespace {

ClientDanceRegiment& Group() { return ClientDanceRegiment::Singleton(); }

/// Keeps the latest group of each list that arrives.
struct ListWatch {
    // Replaced as a whole by each list that arrives. An iterator from ForNewcomer points into it
    // and holds only until the next list.
    std::vector<DanceGroupListInfo> m_groups;
    // The listener uses this object and is tied to this member. Being declared last, it is
    // destroyed first, while m_groups still exists.
    Lifetime m_life;

    ListWatch()
    {
        Messenger::AddListener(MessengerEventDef::RefreshDanceGroupList,
            m_life([this](const std::vector<DanceGroupListInfo>& groups, bool) { m_groups = groups; }));
    }

    /// A group whose leader answers the applications, also those of a newcomer.
    auto ForNewcomer() const
    {
        // Both conditions are needed: the leader must answer applications himself, and level 1
        // must be enough. If no group fits, the result is the end of the list, so callers check
        // for that before they use it.
        return std::ranges::find_if(m_groups, [](const DanceGroupListInfo& group) {
            return group.m_nApplyType == EDanceGroupApplyType::EDanceGroupApplyType_Reply && group.m_nApplyLevel == 1;
        });
    }
};

} // namespace

TEST_CASE("a newcomer pages through the groups, applies, is admitted by the leader and leaves again")
{
    InGame game("new");
    ListWatch list;
    CHECK_FALSE(Group().IsJoinDanceGroup());
    // Page 1 brings a single group and replaces what the watch held. The group to apply to is then
    // looked for on page 0.
    GroupApplications::Singleton().GetDanceGroupList(1);
    game.Frames(3);
    CHECK(GroupApplications::Singleton().CurrTotalPages() == 1);
    REQUIRE(list.m_groups.size() == 1);

    GroupApplications::Singleton().GetDanceGroupList(0);
    game.Frames(3);
    const auto asks = list.ForNewcomer();
    REQUIRE(asks != list.m_groups.end());
    GroupApplications::Singleton().ApplyDanceGroup(*asks);
    game.Frames(3);
    CHECK(GroupApplications::Singleton().ApplyDanceGroupCount() == 1);
    // The application is only noted at first. The leader decides in his own time, so this waits
    // for the result and not for a number of frames.
    game.Until("the leader's answer", [] { return Group().IsJoinDanceGroup(); });
    CHECK(Group().SelfDGName() == asks->m_strName);
    CHECK(Group().GetSelfJoinDanceGroupDuration() <= 1);

    GroupApplications::Singleton().SendMsgQuitDanceGroup();
    game.Frames(3);
    CHECK_FALSE(Group().IsJoinDanceGroup());
    // The mask that blocks the screen during a request must be gone again once the farewell has
    // been answered.
    CHECK_FALSE(game.Sees(game.kWaitMask));
}

TEST_CASE("an officer answers the applications, and those that found no room stay")
{
    InGame game("rich");
    REQUIRE(GroupApplications::Singleton().HavePlayersInAskList());
    const std::size_t waiting = GroupApplications::Singleton().DanceGroupApplyInfoList.size();
    REQUIRE(waiting == 2);
    // Noted before any answer is sent. Each subcase starts from two applicants and this number of
    // members, as the body runs anew for each of them.
    const i32 members = Group().CurrMemberCount();
    SUBCASE("one by one")
    {
        GroupApplications::Singleton().SendMsgDanceGroupReplyApply(
            GroupApplications::Singleton().DanceGroupApplyInfoList[0].danceGroupApply.m_nRoleID, true);
        game.Frames(3);
        CHECK(GroupApplications::Singleton().DanceGroupApplyInfoList.size() == 1);
        CHECK(Group().CurrMemberCount() == members + 1);
    }
    SUBCASE("all at once, with one place left")
    {
        // Changes the world's own row for the group's present level. The limit becomes the present
        // number plus one, so of the two applicants who are accepted together only one fits and
        // the other stays on the list.
        auto& levels = const_cast<Item_t_dance_company_upgrade&>(
            *game.GetWorld().Table<Config_t_dance_company_upgrade>().GetConfig(Group().CurrDanceGroupInfo()->BaseInfo.m_nLevel));
        levels.f_UpperLimit = static_cast<u32>(members + 1);
        GroupApplications::Singleton().SendMsgDanceGroupBatchReplyApply(true);
        game.Frames(4);
        CHECK(GroupApplications::Singleton().DanceGroupApplyInfoList.size() == 1);
        CHECK(Group().CurrMemberCount() == members + 1);
    }
    SUBCASE("all refused")
    {
        GroupApplications::Singleton().SendMsgDanceGroupBatchReplyApply(false);
        game.Frames(3);
        // A refusal empties the list without adding a member. That sets it apart from the case
        // above, where an applicant is left over for want of room.
        CHECK_FALSE(GroupApplications::Singleton().HavePlayersInAskList());
        CHECK(Group().CurrMemberCount() == members);
    }
}

TEST_CASE("a new group knows neither the applicants nor the votes of the one before, which tells them again")
{
    InGame game("rich");
    GroupApplications& applications = GroupApplications::Singleton();
    REQUIRE(applications.HavePlayersInAskList());
    const std::size_t waiting = applications.DanceGroupApplyInfoList.size();
    // Only the number is filled in; it is enough to apply to the old group again at the end.
    DanceGroupListInfo before;
    before.m_nDanceGroupID = Group().SelfDGID();
    // The first fetch of the votes. The client keeps them for a while, so without a change of
    // group the second call below would send nothing.
    GroupElection::Singleton().DanceGroupRequestVote(false);
    applications.SendMsgQuitDanceGroup();
    game.Until("the farewell", [] { return !Group().IsJoinDanceGroup(); });
    applications.CreateDanceGroup("Early Birds");
    game.Until("the new group", [] { return Group().IsLeader(); });
    CHECK_FALSE(applications.HavePlayersInAskList());
    GroupElection::Singleton().DanceGroupRequestVote(false);
    game.Frames(3);
    // One request for the old group and one for the new. A count of 1 would mean that the old
    // group's votes were still being used.
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_RequestVotes>().size() == 2);

    // She has to be free of her own group before she can apply to the old one.
    Group().SendMsgDanceGroupDismiss();
    game.Until("the end", [] { return !Group().IsJoinDanceGroup(); });
    applications.ApplyDanceGroup(before);
    // The list was emptied with the change of group, so reaching the old number again shows that
    // the old group has told her its applicants anew.
    game.Until("the applicants", [&] { return applications.DanceGroupApplyInfoList.size() == waiting; });
}

TEST_CASE("whoever has applied to a group that is dissolved hears of it")
{
    InGame game("new");
    const ListWatch list;
    GroupApplications& applications = GroupApplications::Singleton();
    applications.GetDanceGroupList(0);
    game.Frames(3);
    const auto asks = list.ForNewcomer();
    REQUIRE(asks != list.m_groups.end());
    applications.ApplyDanceGroup(*asks);
    game.Frames(3);
    REQUIRE(applications.ApplyDanceGroupCount() == 1);
    // The leader dissolves the group through the world, while the newcomer's application is still
    // open. He must be a player whom the world knows, as the result of the search is used
    // unchecked.
    game.GetWorld().FindPlayer(asks->m_leaderPlayer.m_nRoleID)->Ask(GameMsg_C2S_DanceGroup_Dismiss());
    game.Until("the news", [&] { return applications.ApplyDanceGroupCount() == 0; });
}

TEST_CASE("work on the facilities counts for the player, for the member's record and for the group")
{
    InGame game("rich");
    // A reference, so it shows the group's value after the work as well. The two numbers below are
    // copies from before it.
    const auto& base = Group().CurrDanceGroupInfo()->BaseInfo;
    const u32 build = base.m_nBuild, total = Group().GetMember(game.Me().Id())->m_nTotalBuild;
    REQUIRE(GroupFacilities::Singleton().IsCanBuildBase());
    // Uses up the day's attempts. Each adds 5 to the group and 5 to the member's record, so three
    // attempts, for example, would add 15 to both.
    for (int attempt = 0; attempt < GroupFacilities::BuildMaxCount(); ++attempt) {
        GroupFacilities::Singleton().SendMsgUpdateFacility(eBaseBuildType::BaseBuild, 1);
        game.Frames(3);
    }
    CHECK(GroupFacilities::Singleton().BuildCount == GroupFacilities::BuildMaxCount());
    CHECK_FALSE(GroupFacilities::Singleton().IsCanBuildBase());
    CHECK(base.m_nBuild == build + 5 * GroupFacilities::Singleton().BuildCount);
    CHECK(Group().GetMember(game.Me().Id())->m_nTotalBuild == total + 5 * GroupFacilities::Singleton().BuildCount);

    GameMsg_S2C_DanceGroup_NotifyUpdateFacility other;
    other.m_nFacilityType = EDanceGroupFacilityType::EDanceGroupFacilityType_Tree;
    other.m_nLevel = 1;
    other.m_nExp = 0;
    // The tree has been tended by the leader and not by the player. The group's tree takes over
    // the new level and value, but her own count must stay at 0.
    other.m_nRoleID = Group().LeaderInfo()->m_nRoleID;
    game.Push(other);
    CHECK(GroupFacilities::Singleton().TreeGrowCount == 0);
    CHECK(GroupFacilities::Singleton().CurrTreeLevelCultureVal() == 0);

    GroupFacilities::Singleton().SengMsgDanceGroupSign();
    game.Frames(3);
    CHECK_FALSE(GroupFacilities::Singleton().CanSign);
    // Level 0 is treated like level 1, and level 5 needs nothing more.
    CHECK(GroupFacilities::GetUpLevelNeedBuildValByLevel(0) == GroupFacilities::GetUpLevelNeedBuildValByLevel(1));
    CHECK(GroupFacilities::GetUpLevelNeedBuildValByLevel(5) == 0);
}

TEST_CASE("an item builds up the group without using one of the day's attempts")
{
    constexpr u32 kFertiliser = 39502;
    InGame game("rich");
    const u32 tree = Group().CurrDanceGroupInfo()->BaseInfo.m_nTreeExp;
    ClientItem::Singleton().UseItem(ClientItem::Singleton().GetItemByItemID(kFertiliser)->SingleID(), 2);
    game.Frames(4);
    // Two pieces are used at once and bring 40, that is 20 each. The count of the day's attempts
    // must not move.
    CHECK(Group().CurrDanceGroupInfo()->BaseInfo.m_nTreeExp == tree + 40);
    CHECK(GroupFacilities::Singleton().TreeGrowCount == 0);
}

TEST_CASE("scripts learn what the group's tree gives, and how the player looks")
{
    InGame game("rich");
    // Goes through the same names that scripts use, so it also proves that they are bound. The
    // clearing comes last because it empties the lists that the other lines need; the sum of the
    // two lengths is 0 only if both are empty.
    ScriptManager::Singleton().LuaEnv()->Run(R"(
        local group = ClientData.ClientDanceRegiment.Singleton()
        local gifts, players = group:GetTreeRewardIdList(), group:AllDGPlayerList()
        assert(#gifts > 0 and group:CheckUnlockByItemId(gifts[#gifts]) and not group:CheckUnlockByItemId(0))
        assert(#group:GetAllreeRewardIdList() > 0)
        assert(#players == 1 and players[1].roleId == ClientData.ClientPlayer.Singleton():RoleID())
        assert(#players[1].equipIdList > 0)
        group:ClearDacneGroupData()
        assert(#group:GetTreeRewardIdList() + #group:GetAllreeRewardIdList() == 0 and not group:CheckUnlockByItemId(gifts[1]))
    )",
        "test");
}

TEST_CASE("a new week begins the contributions anew, and the best groups get a box")
{
    constexpr i64 kWeek = 7 * 86400;
    constexpr u32 kSurpriseBox = 30002;
    InGame game("rich");
    // The contribution must not be 0 beforehand, or the wait for 0 would end at once and prove
    // nothing.
    REQUIRE(Group().GetMember(game.Me().Id())->m_nBuild != 0);
    // A step of exactly one week crosses one change of week, whatever day the world begins on.
    // That is why exactly one box is expected in the mail.
    game.GetWorld().SetTime(game.GetWorld().Now() + kWeek);
    game.Until("the new week", [&] { return Group().GetMember(game.Me().Id())->m_nBuild == 0; });
    const std::vector<CMailInfo>& mails = game.Me().State<World::Mailbox>().m_mails;
    CHECK(std::ranges::count_if(mails, [](const CMailInfo& mail) {
        return mail.m_listItems.size() == 1 && mail.m_listItems[0].m_nItemID == kSurpriseBox;
    }) == 1);
}

TEST_CASE("votes are fetched once in five minutes, and again when members have left or joined")
{
    InGame game("rich");
    std::vector<DanceGroupMember> shown;
    u32 votedFor = 0;
    // Declared after the variables that the listener writes to, so that it is destroyed before
    // them.
    Lifetime life;
    Messenger::AddListener(
        MessengerEventDef::Str_DanceGroupRequestVote, life([&](const std::vector<DanceGroupMember>& members, u32 choice, u32) {
            shown = members;
            votedFor = choice;
        }));
    GroupElection::Singleton().DanceGroupRequestVote(false);
    game.Frames(3);
    const std::size_t members = shown.size();
    // Indexes 1 and 2 are about to leave, and with at least four members some remain to be shown.
    REQUIRE(members >= 4);
    for (const std::size_t index : {1, 2}) {
        GameMsg_S2C_DanceGroup_NotifyMemberOut out;
        out.m_nRoleID = shown[index].m_nRoleID;
        game.Push(out);
    }
    for (int visit = 0; visit < 2; ++visit) {
        GroupElection::Singleton().DanceGroupRequestVote(false);
        game.Frames(3);
        CHECK(shown.size() == members - 2);
        // Two members leaving makes the kept votes stale, so the first visit sends the second
        // request. The second visit falls within the five minutes and sends none, so the count is
        // 2 both times.
        CHECK(game.Sent<GameMsg_C2S_DanceGroup_RequestVotes>().size() == 2);
    }
    GameMsg_S2C_DanceGroup_NotifyMemberIn in;
    // Stands for a new member. Two have left and one has joined: with four at the start, two were
    // shown before and three are now.
    in.m_member.m_nRoleID = 900'001;
    game.Push(in);
    GroupElection::Singleton().DanceGroupRequestVote(false);
    game.Frames(3);
    CHECK(shown.size() == members - 1);

    GroupElection::Singleton().SendMsgVote(Group().LeaderInfo()->m_nRoleID);
    game.Frames(3);
    // Her own vote has to appear at once, although the last fetch is only moments old.
    GroupElection::Singleton().DanceGroupRequestVote(true);
    game.Frames(3);
    CHECK(votedFor == Group().LeaderInfo()->m_nRoleID);
    CHECK(shown[0].nVotes == 1);
}

TEST_CASE("places at the blessing follow the pushes, and a random one is always free")
{
    InGame game("rich");
    GameMsg_S2C_GodBless_SyncInfo all;
    // Each pair is a player and a place. Player 7 is listed twice, and the first entry counts, so
    // places 0 and 3 are taken and place 4 stays free.
    all.blessPosDataList = {{7, 0}, {9, 3}, {7, 4}};
    game.Push(all);
    CHECK(GroupBlessing::Singleton().GetBlessPosDataByRoleId(7) == 0);
    // One draw could hit a free place by luck, so twenty are made.
    for (int draw = 0; draw < 20; ++draw)
        CHECK_FALSE(GroupBlessing::Singleton().GetDancePosIsHaveRole(GroupBlessing::Singleton().RandomPosIndex().value()));
    const i32 places = Config_t_god_constant::Singleton().AllPosCount();
    // Fills what is left: with 10 places, for example, 8 players join the two who are there. Each
    // takes the place just drawn, so a draw that returned a taken one would leave a gap and fail
    // the check for a full floor.
    for (int role = 100; role < 100 + places - 2; ++role) {
        GameMsg_S2C_GodBless_SyncJoin join;
        join.m_nRoleID = static_cast<u32>(role);
        join.m_nBlessPos = GroupBlessing::Singleton().RandomPosIndex().value();
        game.Push(join);
    }
    CHECK_FALSE(GroupBlessing::Singleton().RandomPosIndex());
    GameMsg_S2C_GodBless_SyncCancel cancel;
    cancel.m_nRoleID = 9;
    game.Push(cancel);
    // Only the place that player 9 has left is free, so the draw has a single possible result.
    CHECK(GroupBlessing::Singleton().RandomPosIndex() == 3);
}
