/*
 * Keeps the record of the dance groups: founding, membership, applications, contributions, ranking
 * and the weekly reset. The groups lie in a map by id in the Book state, and a player's group is
 * found by searching the member lists, so a player must be in one group at most. Requests check
 * first, then change the record through shared steps such as Join, Leave, Withdraw and Grow, which
 * also write the news and tell the members. Entering players get the whole group from SyncInfo,
 * while later changes mostly travel as small notices. Resident groups are founded on first use,
 * and resident leaders answer applications through the same requests as persons.
 */
#include "world/areas/social/groups/Groups.h"

#include "client/config/items/ItemTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "engine/base/Letters.h"
#include "world/DemoWorld.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"

namespace World {

AREA(DanceGroups)

namespace {

using enum EDanceGroupDefaultTitleID;
using enum EDanceGroupApplyType;
constexpr u32 kLeader = static_cast<u32>(EDanceGroupDefaultTitleID_Leader);
constexpr u32 kViceLeader = static_cast<u32>(EDanceGroupDefaultTitleID_ViceLeader);
constexpr u32 kMember = static_cast<u32>(EDanceGroupDefaultTitleID_Member);

/// The groups of the residents. The first member leads.
constexpr struct {
    std::string_view m_name;
    // These are totals of experience, not levels. The levels are worked out from them with the
    // tables when the group is founded.
    u32 m_build, m_treeExp, m_springExp;
    EDanceGroupApplyType m_applyType;
    u16 m_applyLevel;
    Line m_notice;
    std::array<std::string_view, 4> m_members;
} kResidentGroups[] = {
    {"Night Owls", 2600, 640, 900, EDanceGroupApplyType_Reply, 4,
        {"We practise every evening at eight. Beginners are welcome, as long as they stay for the last song!",
            "我们每晚八点练舞。欢迎新手，只要你能留到最后一首歌！"},
        {"Saffron", "Orion", "Pixel"}},
    {"Moonlight Crew", 4300, 1300, 500, EDanceGroupApplyType_Reply, 8,
        {"Slow songs by the harbour. Bring a friend.", "在海港边跳慢歌，带上朋友一起来。"}, {"Luna"}},
    {"Full Combo", 1900, 350, 420, EDanceGroupApplyType_Reply, 6, {"No misses, no excuses.", "不失误，不找借口。"}, {"Kai"}},
    {"节奏工厂", 1200, 310, 100, EDanceGroupApplyType_Reply, 3,
        {"We meet at nine every evening and dance until dawn!", "每晚九点集合，一起跳到天亮！"}, {"阿豪"}},
    {"Sugar Rush", 700, 120, 410, EDanceGroupApplyType_Auto, 1, {"Outfits first, steps second.", "先挑衣服，再练舞步。"},
        {"Mochi"}},
    {"Slow Motion", 560, 90, 60, EDanceGroupApplyType_Reply, 1,
        {"Looking for partners who like to take their time.", "寻找喜欢慢慢跳的舞伴。"}, {"Dante", "Theo"}},
    {"First Steps", 150, 20, 0, EDanceGroupApplyType_Auto, 1,
        {"Everybody was new once. The door is open.", "谁都当过新手，大门为你敞开。"}, {"Remy"}},
};
constexpr Line kOwnTitle{"Choreographer", "编舞师"};
constexpr std::string_view kHopefuls[] = {"小雨", "Ivy"}; // They wait for an answer of the groups where persons are officers.

/// The last level that begins at no more than the value.
u16 LevelOf(const auto& table, auto start, u32 value)
{
    // It counts the rows that have been reached, which is the level if levels begin at 1 and their
    // starts ascend. With starts at 0, 100 and 300, a value of 150 gives 2 and a value of 300
    // gives 3.
    return static_cast<u16>(std::ranges::count_if(table.Array, [&](const auto& row) { return row.*start <= value; }));
}

} // namespace

// The pointer leads into the member vector, so it is valid only until a member is added or erased.
// It is null for somebody who is not a member.
GroupMember* DanceGroup::Find(u32 roleId)
{
    const auto found = std::ranges::find(m_members, roleId, &GroupMember::m_role);
    return found == m_members.end() ? nullptr : &*found;
}
// It may be null, so callers that do not know the group to have a leader must check.
GroupMember* DanceGroup::Leader()
{
    const auto found = std::ranges::find(m_members, kLeader, &GroupMember::m_title);
    return found == m_members.end() ? nullptr : &*found;
}

void DanceGroups::Start()
{
    Handle<GameMsg_C2S_DanceGroup_GetList, GameMsg_C2S_DanceGroup_SearchGroup, GameMsg_C2S_DanceGroup_GetSelfApplyList,
        GameMsg_C2S_DanceGroup_Apply, GameMsg_C2S_DanceGroup_CancelApply, GameMsg_C2S_DanceGroup_Create,
        GameMsg_C2S_DanceGroup_Quit, GameMsg_C2S_DanceGroup_GetApplyList, GameMsg_C2S_DanceGroup_ReplyApply,
        GameMsg_C2S_DanceGroup_BatchReplyApply, GameMsg_C2S_DanceGroup_GetApplySetting,
        GameMsg_C2S_DanceGroup_UpdateApplySetting>(this);
    // Residents have no client, so the area itself listens to the notice of an application on
    // their behalf.
    Hear<GameMsg_S2C_DanceGroup_NotifyApply>(this);
    // The texts that may exist in several languages, the announcement and the titles, are sent
    // again to the player who switches. A player without a group needs nothing.
    State<Rewriters>().m_onSwitch.push_back([this](Player& player) {
        const DanceGroup* group = Of(player);
        if (!group)
            return;
        GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement notice;
        notice.m_strAnnouncement = group->m_base.m_strAnno;
        player.Send(notice);
        for (const DanceGroupTitle& title : group->m_titles) {
            GameMsg_S2C_DanceGroup_NotifyUpdateTitle news;
            news.m_title = title;
            player.Send(news);
        }
    });
}

std::map<u32, DanceGroup>& DanceGroups::All() { return State<Book>().m_groups; }

// ---- Founding

/// It runs once in a world's life, when all residents exist.
void DanceGroups::FoundResidentGroups()
{
    // Both Prepare and OnEnter call this, and any group that exists stops it, so the order of the
    // two does not matter.
    if (!All().empty())
        return;
    const u32 now = static_cast<u32>(Now());
    for (const auto& plan : kResidentGroups) {
        // The id is raised before use, so the first group gets 1 if the counter begins at 0.
        // Create draws from the same counter, which keeps the ids distinct.
        DanceGroup& group = All()[++State<Book>().m_lastId];
        DanceGroupBaseInfo& base = group.m_base;
        base.m_nID = State<Book>().m_lastId;
        base.m_strName = plan.m_name;
        base.m_strAnno = plan.m_notice.ForEverybody();
        base.m_nBuild = plan.m_build;
        base.m_nTreeExp = plan.m_treeExp;
        base.m_nSpringExp = plan.m_springExp;
        base.m_nLevel =
            LevelOf(Table<Config_t_dance_company_upgrade>(), &Item_t_dance_company_upgrade::f_BuildValue, base.m_nBuild);
        base.m_nTreeLv =
            LevelOf(Table<Config_t_dance_company_tree>(), &Item_t_dance_company_tree::f_CultureValue, base.m_nTreeExp);
        base.m_nSpringLv = LevelOf(
            Table<Config_t_dance_company_hot_spring>(), &Item_t_dance_company_hot_spring::f_CleanValue, base.m_nSpringExp);
        base.m_nGodId = 1;
        // The god's experience is derived from the building value: 2600 gives 650.
        base.m_nGodExp = plan.m_build / 4;
        base.m_nGodLv = LevelOf(Table<Config_t_god_level>(), &Item_t_god_level::f_GodExp, base.m_nGodExp);
        group.m_applyType = plan.m_applyType;
        group.m_applyLevel = plan.m_applyLevel;
        // Names without a player are skipped and do not count in the order, so the first one who
        // exists becomes the leader.
        for (const std::string_view name : plan.m_members)
            if (const Player* member = FindPlayer(name)) {
                // The numbers fall with the order. With a building value of 2600 the leader has 60
                // this week, 1300 in total and joined 90 days ago; the second has 30, 650 and 70
                // days; the third has 20, 433 and 50 days.
                const u32 order = static_cast<u32>(group.m_members.size());
                group.m_members.push_back({.m_role = member->Id(),
                    .m_title = order == 0 ? kLeader : kMember,
                    .m_build = 60 / (order + 1),
                    .m_buildTime = now - 3600 * (order + 1),
                    .m_totalBuild = plan.m_build / (2 * order + 2),
                    .m_joined = static_cast<u32>(now - kDay * (90 - 20 * order))});
                Note(group, order == 0 ? GroupNews::Founded : GroupNews::Joined, {member->Name()});
                // Note stamps the present time, so the entry just added is set back to the day of
                // joining. It is still the last one, as new entries are appended.
                group.m_news.back().m_nTime = group.m_members.back().m_joined;
            }
    }
}

/// "rich" is an officer of the first group, and "richboy" has taken over the last but one. Nobody takes over a person's group.
void DanceGroups::Prepare(Player& player, Preset preset)
{
    FoundResidentGroups();
    if (preset != Preset::Rich)
        return;
    std::vector<DanceGroup*> choice;
    // Only groups led by a resident are candidates, which leaves out those that an earlier player
    // has founded or taken over.
    for (auto& [id, group] : All())
        if (const Player* leader = group.Leader() ? FindPlayer(group.Leader()->m_role) : nullptr; leader && leader->IsResident())
            choice.push_back(&group);
    if (choice.empty())
        return;
    const bool leads = player.Sex() == Sex_Type::Boy;
    // A boy gets the last but one and others the first. With the seven groups above and resident
    // leaders in all, index 5 is Slow Motion. A single candidate is taken in either case.
    DanceGroup& group = *choice[leads && choice.size() > 1 ? choice.size() - 2 : 0];
    const u32 now = static_cast<u32>(Now());
    // The old leader steps back before the new one is added, so there are never two. The pointer
    // would also be invalid after push_back.
    if (GroupMember* leader = group.Leader(); leads && leader)
        leader->m_title = kViceLeader;
    group.m_members.push_back({.m_role = player.Id(),
        .m_title = leads ? kLeader : kViceLeader,
        .m_build = 45,
        .m_buildTime = now - 7200,
        .m_totalBuild = 480,
        .m_joined = static_cast<u32>(now - 30 * kDay)});
    Note(group, GroupNews::Joined, {player.Name()});
    group.m_news.back().m_nTime = group.m_members.back().m_joined;
    if (!group.m_titles.empty()) // Another veteran has come before.
        return;
    group.m_titles.push_back({4, 3, 4, 5, 8 | 16, kOwnTitle.ForEverybody()});
    // The player was added last, so with more than two members index 1 is a resident and not the
    // player. In Slow Motion with both its residents this is Theo. The 4 is the id of the title
    // added just above.
    if (group.m_members.size() > 2)
        group.m_members[1].m_title = 4;
    // A player who leads finds no vote. For an officer, one has been open for a day.
    group.m_voteOpened = leads ? 0 : static_cast<u32>(now - kDay);
    // A hopeful who has found a group in the meantime is left out, since applicants must be
    // without a group. The applications are dated 90 minutes back.
    for (const std::string_view name : kHopefuls)
        if (Player* hopeful = FindPlayer(name); hopeful && !Of(*hopeful))
            group.m_applicants.push_back({hopeful->Id(), now - 5400});
}

// ---- Who is in which group

DanceGroup* DanceGroups::Of(const Player& player)
{
    // The search goes through the groups and their members on each call. The pointer leads to a
    // map node, so it stays valid while other groups come and go, until this group is erased.
    const auto found = std::ranges::find_if(All(), [&](auto& entry) { return entry.second.Find(player.Id()) != nullptr; });
    return found == All().end() ? nullptr : &found->second;
}

DanceGroup& DanceGroups::RequireGroup(const Player& player)
{
    DanceGroup* group = Of(player);
    Require(group != nullptr, kNotInGroup);
    return *group;
}

void DanceGroups::RequireLongMembership(DanceGroup& group, const Player& player) const
{
    // The player must be a member of this group, because the result of Find is used unchecked.
    // Membership of exactly the limit is still too new.
    Require(Now() - group.Find(player.Id())->m_joined > Table<Config_t_god_constant>().GetGodFunLimitTime(), kTooNew);
}

DanceGroup& DanceGroups::RequireRight(const Player& player, EDanceGroupRight right)
{
    DanceGroup& group = RequireGroup(player);
    Require(HasRight(group, group.Find(player.Id())->m_title, right), kNoGroupRight);
    return group;
}

bool DanceGroups::HasRight(const DanceGroup& group, u32 title, EDanceGroupRight right) const
{
    // The table decides for the fixed titles, even if the group has an entry of its own for one.
    // Only custom titles are judged by the bit mask in the group.
    if (const auto row = Table<Config_t_dance_company_jurisdiction>().GetConfig(title))
        return std::ranges::count(TableText::ParseIntArray(row->f_PositionJurisdiction), static_cast<i32>(right)) != 0;
    const auto found = std::ranges::find(group.m_titles, title, &DanceGroupTitle::m_nID);
    return found != group.m_titles.end() && found->HasRight(right);
}

u8 DanceGroups::RankOf(const DanceGroup& group, u32 title) const
{
    if (const auto row = Table<Config_t_dance_company_jurisdiction>().GetConfig(title))
        return static_cast<u8>(row->f_PositionLevel);
    const auto found = std::ranges::find(group.m_titles, title, &DanceGroupTitle::m_nID);
    // A title that is neither in the table nor in the group has rank 0.
    return found == group.m_titles.end() ? u8{0} : found->m_nLevel;
}

bool DanceGroups::IsFull(const DanceGroup& group) const
{
    const auto row = Table<Config_t_dance_company_upgrade>().GetConfig(group.m_base.m_nLevel);
    // A level without a row counts as full, so nobody is admitted by an unknown limit. With a
    // limit of 30, the thirtieth member fills the group.
    return !row || group.m_members.size() >= row->f_UpperLimit;
}

void DanceGroups::Describe(Player& player, BasePlayerInfo& info)
{
    // Without a group the two fields are left as the caller has set them.
    if (const DanceGroup* group = Of(player)) {
        info.m_nDanceGroupId = group->m_base.m_nID;
        info.m_strDanceGroupName = group->m_base.m_strName;
    }
}

std::vector<Player*> DanceGroups::MembersOf(const DanceGroup& group) const
{
    std::vector<Player*> members;
    // Offline members are included; only those whose player cannot be found are left out. The
    // result can therefore be shorter than the member list.
    for (const GroupMember& member : group.m_members)
        if (Player* player = FindPlayer(member.m_role))
            members.push_back(player);
    return members;
}

DanceGroupMember DanceGroups::RecordOf(const DanceGroup& group, const GroupMember& member)
{
    DanceGroupMember record;
    if (Player* player = FindPlayer(member.m_role)) {
        // The cast copies only the part that the record shares with the player's info. If the
        // player is gone, these fields keep their defaults, but title and contributions are still
        // reported.
        static_cast<BasePlayerInfo&>(record) = player->Info();
        record.m_bOnline = player->IsOnline();
        record.m_nOfflineTime = player->LastSeen();
    }
    record.m_nTitleId = member.m_title;
    record.m_nTitleLv = RankOf(group, member.m_title);
    record.m_nBuild = member.m_build;
    record.m_nBuildTime = member.m_buildTime;
    record.m_nTotalBuild = member.m_totalBuild;
    record.m_nInTime = member.m_joined;
    return record;
}

void DanceGroups::SyncInfo(Player& player)
{
    const DanceGroup* group = Of(player);
    if (!group)
        return;
    // The base data, titles and members go out together, so this also repairs whatever the client
    // held before.
    GameMsg_S2C_DanceGroup_SyncInfo sync;
    sync.m_info.BaseInfo = group->m_base;
    sync.m_info.m_ListTitle = group->m_titles;
    for (const GroupMember& member : group->m_members)
        sync.m_info.m_ListMember.push_back(RecordOf(*group, member));
    player.Send(sync);
}

/// Somebody may have saved them in his own language.
void DanceGroups::KeepResidentsWords()
{
    for (auto& [id, group] : All()) {
        // A group does not record which plan it came from, and its name can change, so each notice
        // is tried on each group.
        for (const auto& plan : kResidentGroups)
            KeepForEverybody(group.m_base.m_strAnno, {&plan.m_notice, 1});
        for (DanceGroupTitle& title : group.m_titles)
            KeepForEverybody(title.m_strName, {&kOwnTitle, 1});
    }
}

void DanceGroups::OnEnter(Player& player)
{
    FoundResidentGroups();
    Later(0, [this, &player] { // After a line switch the client first forgets its group.
        KeepResidentsWords();
        SyncInfo(player);
    });
    // This goes out at once, since it is meant for the other members and does not depend on what
    // the entering client has loaded.
    TellStanding(player);
}

void DanceGroups::OnLeave(Player& player)
{
    // The delay lets the leaving finish first, so that the online flag and the last time seen are
    // read afterwards.
    Later(0, [this, &player] { TellStanding(player); });
}

void DanceGroups::OnNewInfo(Player& player) { TellStanding(player); }

void DanceGroups::TellStanding(Player& player)
{
    DanceGroup* group = Of(player);
    // Residents are left out, so their comings and goings cause no traffic.
    if (!group || player.IsResident())
        return;
    GameMsg_S2C_DanceGroup_UpdateMemberInfo update;
    update.m_playerBaseInfo = player.Info();
    update.m_bOnline = player.IsOnline();
    update.m_nOfflineTime = player.LastSeen();
    Tell(*group, update);
}

/// The members of the first three groups get a box at the end of the week.
void DanceGroups::RewardRanking()
{
    constexpr u32 kSurpriseBox = 30002, kTitle = 24111, kText = 24112;
    constexpr std::size_t kRewarded = 3;
    // The order is that of the groups' whole building value, not of the week's contributions.
    const std::vector<DanceGroup*> ranking = Ranking();
    // With fewer than three groups the loop ends at the last one. The text names the place from 1,
    // hence place + 1.
    for (std::size_t place = 0; place < std::min(kRewarded, ranking.size()); ++place)
        for (Player* member : MembersOf(*ranking[place]))
            if (!member->IsResident())
                SendMail(*member, Sentence(kTitle),
                    Sentence(kText, {ranking[place]->m_base.m_strName, std::to_string(place + 1)}), {{kSurpriseBox, 1}});
}

/// A new week begins with the contributions at 0.
void DanceGroups::Step()
{
    const i64 week = GetWorld().ThisWeek();
    // The new week is stored at once, so the following steps of the week return below. If several
    // weeks have passed between two steps, there is still one reward and one reset.
    const i64 before = std::exchange(State<Book>().m_week, week);
    if (before == week || before == 0) // A new world is in its first week.
        return;
    RewardRanking();
    for (auto& [id, group] : All()) {
        // Only the weekly number is cleared. The member's total and the group's values remain, so
        // levels and ranking are not affected.
        for (GroupMember& member : group.m_members)
            member.m_build = 0;
        Tell(group, GameMsg_S2C_DanceGroup_NotifyResetContribute());
    }
}

void DanceGroups::Note(DanceGroup& group, GroupNews news, const std::vector<std::string>& names)
{
    constexpr std::size_t kKept = 60;
    group.m_news.push_back({static_cast<u32>(Now()), Sentence(static_cast<u32>(news), names)});
    // One entry is added per call, so removing the oldest one is enough to hold the list at 60.
    if (group.m_news.size() > kKept)
        group.m_news.erase(group.m_news.begin());
}

void DanceGroups::Grow(DanceGroup& group, Player& player, EDanceGroupFacilityType facility, u32 value)
{
    using enum EDanceGroupFacilityType;
    // The facility is used as an index, so the order must follow the values of the enum: building,
    // tree, hot spring.
    constexpr GroupNews kNews[] = {GroupNews::Built, GroupNews::Grown, GroupNews::Cleaned};
    DanceGroupBaseInfo& base = group.m_base;
    // The player must be a member, since the result is used without a check. Weekly and total
    // contributions grow together for whichever facility it is.
    GroupMember& member = *group.Find(player.Id());
    member.m_build += value;
    member.m_totalBuild += value;
    member.m_buildTime = static_cast<u32>(Now());
    Note(group, kNews[static_cast<int>(facility)], {player.Name(), std::to_string(value)});
    if (facility == EDanceGroupFacilityType_Tree) {
        base.m_nTreeExp += value;
        base.m_nTreeLv =
            LevelOf(Table<Config_t_dance_company_tree>(), &Item_t_dance_company_tree::f_CultureValue, base.m_nTreeExp);
    } else if (facility == EDanceGroupFacilityType_HotSpring) {
        base.m_nSpringExp += value;
        base.m_nSpringLv = LevelOf(
            Table<Config_t_dance_company_hot_spring>(), &Item_t_dance_company_hot_spring::f_CleanValue, base.m_nSpringExp);
    } else {
        base.m_nBuild += value;
        const u16 level =
            LevelOf(Table<Config_t_dance_company_upgrade>(), &Item_t_dance_company_upgrade::f_BuildValue, base.m_nBuild);
        // The exchange stores the new level and gives back the old one, so the news appears only
        // on a change. A jump from 2 to 4 makes one entry, for 4. Tree and spring rise without
        // such an entry.
        if (std::exchange(base.m_nLevel, level) != level)
            Note(group, GroupNews::Level, {std::to_string(level)});
    }
}

void DanceGroups::Contribute(DanceGroup& group, Player& player, EDanceGroupFacilityType facility, u32 value)
{
    using enum EDanceGroupFacilityType;
    // Grow comes first, so that the notice carries the new values. These are full totals and not
    // differences, so a client can simply take them over.
    Grow(group, player, facility, value);
    const DanceGroupBaseInfo& base = group.m_base;
    const GroupMember& member = *group.Find(player.Id());
    const auto [level, all] = facility == EDanceGroupFacilityType_Tree        ? std::pair(base.m_nTreeLv, base.m_nTreeExp)
                              : facility == EDanceGroupFacilityType_HotSpring ? std::pair(base.m_nSpringLv, base.m_nSpringExp)
                                                                              : std::pair(base.m_nLevel, base.m_nBuild);
    GameMsg_S2C_DanceGroup_NotifyUpdateFacility news;
    news.m_nFacilityType = facility;
    news.m_nLevel = level;
    news.m_nExp = all;
    news.m_nRoleID = player.Id();
    news.m_nBuild = member.m_build;
    news.m_nBuildTime = member.m_buildTime;
    news.m_nTotalBuild = member.m_totalBuild;
    Tell(group, news);
}

void DanceGroups::ContributeItem(DanceGroup& group, Player& player, EDanceGroupFacilityType facility, u32 value)
{
    // Here the members get the whole group again instead of the small facility notice that
    // Contribute sends.
    Grow(group, player, facility, value);
    for (Player* member : MembersOf(group))
        SyncInfo(*member);
}

void DanceGroups::Join(DanceGroup& group, Player& player)
{
    // A member may have no open applications, so they are withdrawn everywhere, this group
    // included. Whether the group is full is not checked here; the callers do that before.
    for (auto& [id, other] : All())
        Withdraw(other, player.Id());
    // The title is not set, so the default of GroupMember applies. The reference is valid only
    // while no other member is added.
    GroupMember& member = group.m_members.emplace_back();
    member.m_role = player.Id();
    member.m_joined = static_cast<u32>(Now());
    Note(group, GroupNews::Joined, {player.Name()});
    GameMsg_S2C_DanceGroup_NotifyMemberIn news;
    news.m_member = RecordOf(group, member);
    Tell(group, news, &player);
    SyncInfo(player);
}

void DanceGroups::Leave(DanceGroup& group, Player& player, const Player* kicker)
{
    GameMsg_S2C_DanceGroup_NotifyMemberOut news;
    news.m_nRoleID = player.Id();
    news.m_nKickerRoleID = kicker ? kicker->Id() : 0;
    // The notice goes out while the player is still in the member list, so that it reaches her as
    // well. A kicker id of 0 means that she left by herself.
    Tell(group, news);
    Note(group, kicker ? GroupNews::Removed : GroupNews::Left, {player.Name()});
    std::erase_if(group.m_members, [&](const GroupMember& member) { return member.m_role == player.Id(); });
    for (GroupMember& voter : group.m_members)
        if (voter.m_votedFor == player.Id()) // Whoever has voted for her may choose somebody else.
            voter.m_votedFor = voter.m_votedTime = 0;
    // The hooks run last, when the player is already out of the list. Of then gives no group for
    // her, and a hook may move her out of the hall.
    for (const auto& hook : m_onLeft)
        hook(group, player);
}

void DanceGroups::ChangeLeader(DanceGroup& group, u32 roleId)
{
    GameMsg_S2C_DanceGroup_NotifyChangeLeader news;
    news.m_nNewLeader = roleId;
    // The old leader is found by his title, so he must be demoted before the new title is set;
    // afterwards Leader could find either of the two.
    if (GroupMember* old = group.Leader()) {
        news.m_nOldLeader = old->m_role;
        old->m_title = kMember;
    }
    // The new leader must be a member, as nothing is checked here. The officers' request makes
    // sure of it before the call.
    group.Find(roleId)->m_title = kLeader;
    Note(group, GroupNews::NewLeader, {RequirePlayer(roleId).Name()});
    Tell(group, news);
}

// ---- A player looks for a group

std::vector<DanceGroup*> DanceGroups::Ranking()
{
    std::vector<DanceGroup*> groups;
    for (auto& [id, group] : All())
        groups.push_back(&group);
    // The sort is stable and the map yields ascending ids, so of two groups with equal value the
    // older one stands first and pages do not shuffle between requests.
    std::ranges::stable_sort(groups, std::greater(), [](const DanceGroup* group) { return group->m_base.m_nBuild; });
    return groups;
}

DanceGroupListInfo DanceGroups::ListingOf(Player& viewer, DanceGroup& group)
{
    DanceGroupListInfo listing;
    if (Player* leader = group.Leader() ? FindPlayer(group.Leader()->m_role) : nullptr)
        listing.m_leaderPlayer = leader->Info();
    listing.m_nDanceGroupID = group.m_base.m_nID;
    listing.m_strName = group.m_base.m_strName;
    listing.m_nIsCustomPhoto = group.m_base.m_nIsCustomPhoto;
    listing.m_nLevel = group.m_base.m_nLevel;
    listing.m_nTreeLv = group.m_base.m_nTreeLv;
    listing.m_nSpringLv = group.m_base.m_nSpringLv;
    listing.m_nMemberCount = static_cast<u16>(group.m_members.size());
    // This says only that the viewer has no open application here. A full group or too low a level
    // does not clear it; Apply checks those.
    listing.m_bCanApply = std::ranges::count(group.m_applicants, viewer.Id(), &GroupApplicant::m_role) == 0;
    listing.m_nApplyType = group.m_applyType;
    listing.m_nApplyLevel = group.m_applyLevel;
    listing.m_strAnnouncement = group.m_base.m_strAnno;
    return listing;
}

GameMsg_S2C_DanceGroup_GetListRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_GetList& request)
{
    const std::vector<DanceGroup*> ranking = Ranking();
    GameMsg_S2C_DanceGroup_GetListRes reply;
    reply.m_nPage = request.m_nPage;
    reply.m_nTotalCount = static_cast<u32>(ranking.size());
    for (DanceGroup* group : ranking)
        reply.m_nApplyCount += std::ranges::count(group->m_applicants, player.Id(), &GroupApplicant::m_role) != 0;
    // Pages count from 0: page 2 with 10 per page begins at place 20 and ends at 29. The product
    // is taken as size_t, so it does not overflow a narrower type. A page past the end gives an
    // empty list.
    for (std::size_t place = std::size_t{request.m_nPage} * request.m_nCount;
         place < ranking.size() && reply.m_listInfo.size() < request.m_nCount; ++place)
        reply.m_listInfo.push_back(ListingOf(player, *ranking[place]));
    return reply;
}

GameMsg_S2C_DanceGroup_SearchGroupRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_SearchGroup& request)
{
    const std::vector<DanceGroup*> ranking = Ranking();
    const auto found =
        std::ranges::find(ranking, request.m_nDanceGroupID, [](const DanceGroup* group) { return group->m_base.m_nID; });
    GameMsg_S2C_DanceGroup_SearchGroupRes reply;
    reply.m_bFound = found != ranking.end();
    if (reply.m_bFound) {
        // The place is counted in the same ranking as the list, from 1.
        reply.m_nRank = static_cast<u32>(found - ranking.begin()) + 1;
        reply.m_info = ListingOf(player, **found);
    }
    return reply;
}

GameMsg_S2C_DanceGroup_GetSelfApplyListRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_GetSelfApplyList&)
{
    GameMsg_S2C_DanceGroup_GetSelfApplyListRes reply;
    // The flag in the listing serves as the test: where the player can no longer apply, an
    // application of hers is waiting.
    for (DanceGroup* group : Ranking())
        if (const DanceGroupListInfo listing = ListingOf(player, *group); !listing.m_bCanApply)
            reply.m_listInfo.push_back(listing);
    return reply;
}

GameMsg_S2C_DanceGroup_ApplyRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_Apply& request)
{
    constexpr std::ptrdiff_t kMostApplications = 5;
    const auto found = All().find(request.m_nDanceGroupID);
    Require(found != All().end(), kNoSuchGroup);
    Require(!Of(player), kInGroupAlready);
    DanceGroup& group = found->second;
    Require(!IsFull(group), kGroupFull);
    // It takes a whole map entry, so it serves both for this group and for counting over all
    // groups further down.
    const auto hasApplied = [&](const auto& entry) {
        return std::ranges::count(entry.second.m_applicants, player.Id(), &GroupApplicant::m_role) != 0;
    };
    Require(!hasApplied(*found), kAlreadyDone);
    // An open group takes the player at once. The level and the number of applications are checked
    // only where an officer has to reply.
    if (group.m_applyType == EDanceGroupApplyType_Auto) {
        Join(group, player);
        return {};
    }
    Require(player.Level() >= group.m_applyLevel, kLevelTooLow);
    // The new application is not in the list yet, so with four waiting a fifth is accepted and the
    // next one is refused.
    Require(std::ranges::count_if(All(), hasApplied) < kMostApplications, kTooManyApplications);
    group.m_applicants.push_back({player.Id(), static_cast<u32>(Now())});
    GameMsg_S2C_DanceGroup_NotifyApply news;
    static_cast<BasePlayerInfo&>(news.m_applyInfo.danceGroupApply) = player.Info();
    news.m_applyInfo.danceGroupApply.m_nTime = static_cast<u32>(Now());
    news.m_applyInfo.m_bOnline = true;
    Tell(group, news);
    return {};
}

/// A resident who leads the group answers after a moment.
void DanceGroups::On(Player& resident, const GameMsg_S2C_DanceGroup_NotifyApply& push)
{
    DanceGroup* group = Of(resident);
    // Any resident in the group may hear the notice, but only the leader answers, so there is one
    // reply.
    if (!group || !group->Leader() || group->Leader()->m_role != resident.Id())
        return;
    // The applicant's id is copied, because the message no longer exists when the delayed call
    // runs. The answer takes the usual path, so a group that is full by then or an application
    // withdrawn meanwhile is refused there.
    Later(4, [&resident, applicant = push.m_applyInfo.danceGroupApply.m_nRoleID] {
        GameMsg_C2S_DanceGroup_ReplyApply answer;
        answer.m_nRoleID = applicant;
        answer.m_bAllow = true;
        resident.Ask(answer);
    });
}

bool DanceGroups::Withdraw(DanceGroup& group, u32 applicant)
{
    // The members are told only if something was removed. So Join and Create can call this for
    // each group without causing empty notices.
    if (std::erase_if(group.m_applicants, [&](const GroupApplicant& one) { return one.m_role == applicant; }) == 0)
        return false;
    GameMsg_S2C_DanceGroup_NotifyCancelApply news;
    news.m_nRoleID = applicant;
    Tell(group, news);
    return true;
}

GameMsg_S2C_DanceGroup_CancelApplyRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_CancelApply& request)
{
    const auto found = All().find(request.m_nDanceGroupID);
    // The group is tested first, so Withdraw does not run on a missing entry. Its result shows
    // whether there was an application at all.
    Require(found != All().end() && Withdraw(found->second, player.Id()), kNoSuchApplication);
    return {};
}

GameMsg_S2C_DanceGroup_CreateRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_Create& request)
{
    Require(!Of(player), kInGroupAlready);
    Require(IsSeen(request.m_strName));
    Require(std::ranges::none_of(All(), [&](const auto& entry) { return entry.second.m_base.m_strName == request.m_strName; }),
        kNameTaken);
    const Row<Item_t_sundry> price = Table<Config_t_sundry>().GetConfig(SundryType::CreateDGPrice);
    // The name and the membership have been checked before, so a refused founding is not paid for.
    player.Pay(price->f_CurrencyType, ParseOrZero<u32>(price->f_Value));
    // The founder is a member from now on, and as elsewhere a member keeps no open applications.
    for (auto& [id, other] : All())
        Withdraw(other, player.Id());
    const u32 id = ++State<Book>().m_lastId;
    DanceGroup& group = All()[id];
    group.m_base.m_nID = id;
    group.m_base.m_strName = request.m_strName;
    // A new group begins on level 1 everywhere. The levels are set directly and not looked up, as
    // nothing has been contributed yet.
    group.m_base.m_nLevel = group.m_base.m_nTreeLv = group.m_base.m_nSpringLv = group.m_base.m_nGodLv = 1;
    group.m_base.m_nGodId = 1;
    group.m_members.push_back({.m_role = player.Id(), .m_title = kLeader, .m_joined = static_cast<u32>(Now())});
    Note(group, GroupNews::Founded, {player.Name()});
    SyncInfo(player);
    return {};
}

GameMsg_S2C_DanceGroup_QuitRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_Quit&)
{
    DanceGroup* group = Of(player);
    if (!group) // She has been removed just now, or the group has ended.
        return {};
    // Otherwise the group would be left without a leader. The leader first hands over the title or
    // dismisses the group.
    Require(group->Find(player.Id())->m_title != kLeader, kLeaderMustStay);
    Leave(*group, player);
    return {};
}

// ---- Officers answer

GameMsg_S2C_DanceGroup_GetApplyListRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_GetApplyList&)
{
    GameMsg_S2C_DanceGroup_GetApplyListRes reply;
    const DanceGroup* group = Of(player);
    // Both branches give a vector by value, so the loop runs over a copy, which is empty for a
    // player without a group.
    for (const GroupApplicant& applicant : group ? group->m_applicants : std::vector<GroupApplicant>())
        if (Player* other = FindPlayer(applicant.m_role)) {
            DanceGroupApplyInfo& info = reply.m_listInfo.emplace_back();
            static_cast<BasePlayerInfo&>(info.danceGroupApply) = other->Info();
            info.danceGroupApply.m_nTime = applicant.m_time;
            info.m_bOnline = other->IsOnline();
        }
    return reply;
}

void DanceGroups::Admit(DanceGroup& group, u32 applicant, bool isAllowed)
{
    // The application goes first in either case, so that allowing and refusing both clear it from
    // the officers' lists. Join then finds nothing left to withdraw here.
    Withdraw(group, applicant);
    Player* player = FindPlayer(applicant);
    if (!player) // The account has gone.
        return;
    if (isAllowed)
        return Join(group, *player);
    GameMsg_S2C_DanceGroup_NotifyApplyInvalid news;
    news.m_nDanceGroupID = group.m_base.m_nID;
    player->Send(news);
}

GameMsg_S2C_DanceGroup_ReplyApplyRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_ReplyApply& request)
{
    DanceGroup& group = RequireRight(player, EDanceGroupRight::EDanceGroupRight_ReplyApply);
    GameMsg_S2C_DanceGroup_ReplyApplyRes reply;
    reply.m_nRemoveRoleId = request.m_nRoleID;
    if (std::ranges::count(group.m_applicants, request.m_nRoleID, &GroupApplicant::m_role) == 0) {
        const bool isMember = group.Find(request.m_nRoleID) != nullptr;
        // A late answer succeeds if it agrees with the outcome: allowing somebody who is a member
        // by now, or refusing somebody who is not. The opposite answer gets an error.
        Require(isMember == request.m_bAllow, kNoSuchApplication);
        return reply; // Another officer has answered the same.
    }
    // Only admission needs a free place. Refusing works in a full group too.
    Require(!request.m_bAllow || !IsFull(group), kGroupFull);
    Admit(group, request.m_nRoleID, request.m_bAllow);
    return reply;
}

GameMsg_S2C_DanceGroup_BatchReplyApplyRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_BatchReplyApply& request)
{
    DanceGroup& group = RequireRight(player, EDanceGroupRight::EDanceGroupRight_ReplyApply);
    GameMsg_S2C_DanceGroup_BatchReplyApplyRes reply;
    reply.m_bAllow = request.m_bAllow;
    // The loop needs a copy, because Admit erases from the list of applicants.
    for (const GroupApplicant& applicant : std::vector(group.m_applicants))
        if (!request.m_bAllow || !IsFull(group)) {
            Admit(group, applicant.m_role, request.m_bAllow);
            reply.m_listRemoveRole.push_back(applicant.m_role);
        }
    return reply;
}

GameMsg_S2C_DanceGroup_GetApplySettingRes DanceGroups::On(Player& player, const GameMsg_C2S_DanceGroup_GetApplySetting&)
{
    const DanceGroup& group = RequireGroup(player);
    GameMsg_S2C_DanceGroup_GetApplySettingRes reply;
    reply.m_nApplyType = group.m_applyType;
    reply.m_nApplyLevel = group.m_applyLevel;
    return reply;
}

GameMsg_S2C_DanceGroup_UpdateApplySettingRes DanceGroups::On(
    Player& player, const GameMsg_C2S_DanceGroup_UpdateApplySetting& request)
{
    DanceGroup& group = RequireGroup(player);
    Require(group.Find(player.Id())->m_title == kLeader, kNoGroupRight);
    // Max is the end of the enum and not a type of its own, so values from there on are refused.
    Require(request.m_nApplyType < EDanceGroupApplyType_Max);
    group.m_applyType = request.m_nApplyType;
    // A level of 0 is raised to 1, the lowest that the resident groups use as well.
    group.m_applyLevel = std::max<u16>(request.m_nApplyLevel, 1);
    return {};
}

} // namespace World
