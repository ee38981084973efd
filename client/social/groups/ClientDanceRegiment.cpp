/*
 * Holds the player's dance group and answers questions about its members, titles and rights. Most
 * answers are drawn from danceGroupInfo, which is null without a group; the lists of members then
 * come back empty, the limit is 0 and rights are refused. Rights are compared as bits of a mask,
 * which comes from the position table for built-in titles and from the group's record for others.
 * RefreshTitleList merges both sources into AllDanceGroupTitle, from which GetTitleList makes its
 * cells.
 */
#include "client/social/groups/ClientDanceRegiment.h"

#include "client/config/TableText.h"
#include "client/config/room/SceneTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/GuardianGod.h"
#include "client/ui/message/UIMessageMgr.h"

namespace ClientData {

CLIENT_DATA(ClientDanceRegiment)
RED_DOT_CONDITION(DanceGroup, ClientDanceRegiment, ShowRedPoint)

namespace {

// HasRight treats titles up to kLastBuiltInTitle as built in and takes their rights from the
// table.
constexpr u32 kViceLeaderTitle = 2, kLastBuiltInTitle = 3;

Row<Item_t_dance_company_jurisdiction> PositionOf(u32 titleId)
{
    return Config_t_dance_company_jurisdiction::Singleton().GetConfig(titleId);
}
// A number out of range gives no bit, which also keeps the shift from being undefined for negative
// ones. Right 2, if below Max, gives 4. The mask has 32 bits, so Max may not exceed 32.
u32 BitOfRight(i32 right) { return right >= 0 && right < static_cast<i32>(ePosJurisdiction::Max) ? 1u << right : 0; }

template <class T>
Shared<T> CopyOrNull(const T* record)
{
    // The caller gets a record of its own, which stays valid after the group's data has been
    // replaced or cleared.
    return record ? MakeShared<T>(*record) : nullptr;
}

} // namespace

void ClientDanceRegiment::ClearData()
{
    danceGroupInfo = nullptr;
    AllDanceGroupTitle.clear();
}

/// Nothing of a group may be seen in the next one.
void ClientDanceRegiment::ClearDacneGroupData()
{
    danceGroupInfo = nullptr;
    GroupApplications::Singleton().DanceGroupApplyInfoList.clear();
    GroupFacilities::Singleton().DanceGroupRecordList.clear();
    GroupElection::Singleton().ClearData();
    GuardianGod::Singleton().ClearData();
}

std::string_view ClientDanceRegiment::DanceGroupStageName()
{
    return Config_t_scene::Singleton().GetConfig(DanceGroupSceneID)->f_Resources;
}

void ClientDanceRegiment::ShowKickedOutTips()
{
    // Reading the flag clears it, so the tip shows once for each time it is set.
    if (std::exchange(m_isShowKickedOutTips, false))
        Modules::UI::UIMessageMgr::ShowMessageTipsById("DanceGroup_Kickedout");
}

const std::vector<DanceGroupMember>& ClientDanceRegiment::Members() const
{
    // The static empty list allows a reference to be returned without a group, so loops over the
    // members need no check for null. Otherwise the reference points into danceGroupInfo and must
    // not be kept beyond it.
    static const std::vector<DanceGroupMember> kNobody;
    return danceGroupInfo ? danceGroupInfo->m_ListMember : kNobody;
}

DanceGroupMember* ClientDanceRegiment::Member(u32 roleId) const
{
    // This points into the group itself, so it is good for immediate use and for changes in place.
    // GetMember gives a copy instead.
    return danceGroupInfo ? danceGroupInfo->GetMember(roleId) : nullptr;
}
const DanceGroupBaseInfo& ClientDanceRegiment::Base() const
{
    static const DanceGroupBaseInfo kNoGroup;
    return danceGroupInfo ? danceGroupInfo->BaseInfo : kNoGroup;
}
Shared<DanceGroupMember> ClientDanceRegiment::GetMember(u32 roleId) const { return CopyOrNull(Member(roleId)); }
Shared<DanceGroupMember> ClientDanceRegiment::LeaderInfo() const
{
    return CopyOrNull(danceGroupInfo ? danceGroupInfo->GetLeaderInfo() : nullptr);
}
bool ClientDanceRegiment::IsLeader() const { return ChechIsLeader(ClientPlayer::Singleton().RoleID()); }

bool ClientDanceRegiment::ChechIsLeader(u32 roleId) const
{
    const Shared<DanceGroupMember> leader = LeaderInfo();
    // Without a group or a leader the answer is false for everybody, even for role id 0.
    return leader && leader->m_nRoleID == roleId;
}

void ClientDanceRegiment::ResetCurrMembersContributionVal()
{
    // m_nBuild alone goes back to 0. m_nTotalBuild, by which GetOnLineMemberList sorts, is kept.
    if (danceGroupInfo)
        for (DanceGroupMember& member : danceGroupInfo->m_ListMember)
            member.m_nBuild = 0;
}

u32 ClientDanceRegiment::MemberCountUpperLimit() const
{
    return danceGroupInfo ? GetMemberCountUpperLimitByLevel(danceGroupInfo->BaseInfo.m_nLevel) : 0;
}

u32 ClientDanceRegiment::GetMemberCountUpperLimitByLevel(u32 level)
{
    const Config_t_dance_company_upgrade& levels = Config_t_dance_company_upgrade::Singleton();
    const Row<Item_t_dance_company_upgrade> row = levels.GetConfig(level);
    // A level above the base maximum gives 0 even if the table has a row for it, as does a level
    // without a row. The std::cmp function compares by value whatever the signs of the types, so a
    // negative maximum would not turn into a huge one.
    return row && std::cmp_less_equal(level, levels.MaxBaseLavel()) ? row->f_UpperLimit : 0;
}

std::vector<DanceGroupMember> ClientDanceRegiment::GetPostMemberListByTitleId(u32 titleId) const
{
    std::vector<DanceGroupMember> holders = Members();
    std::erase_if(holders, [titleId](const DanceGroupMember& member) { return member.m_nTitleId != titleId; });
    return holders;
}

std::vector<Shared<RedefineDanceGroupMember>> ClientDanceRegiment::GetMemberList(bool isContainMine) const
{
    std::vector<Shared<RedefineDanceGroupMember>> rows;
    for (const DanceGroupMember& member : Members())
        if (isContainMine || member.m_nRoleID != ClientPlayer::Singleton().RoleID())
            rows.push_back(MakeShared<RedefineDanceGroupMember>(SelfDGName(), false, member));
    return rows;
}

std::vector<DanceGroupMember> ClientDanceRegiment::GetOnLineMemberList() const
{
    std::vector<DanceGroupMember> online = Members();
    std::erase_if(online, [](const DanceGroupMember& member) { return !member.m_bOnline; });
    // Higher totals come first, then higher levels. The title level is negated to turn its order
    // round: of two members equal in the rest, the one with 1 stands before the one with 3.
    // Complete ties keep the group's order.
    std::ranges::stable_sort(online, std::greater(),
        [](const DanceGroupMember& member) { return std::tuple(member.m_nTotalBuild, member.m_nLev, -member.m_nTitleLv); });
    return online;
}

i32 ClientDanceRegiment::GetJoinDanceGroupDurationById(u32 roleId) const
{
    const DanceGroupMember* member = Member(roleId);
    // With a server time of 1000 and an entry at 400 this is 600. Somebody outside the group gets
    // 0 as well, so 0 does not tell a newcomer from a stranger.
    return member ? static_cast<i32>(ServerClock::SavedServerTime() - member->m_nInTime) : 0;
}
i32 ClientDanceRegiment::GetSelfJoinDanceGroupDuration() const
{
    return GetJoinDanceGroupDurationById(ClientPlayer::Singleton().RoleID());
}

std::vector<DanceGroupPlayer> ClientDanceRegiment::AllDGPlayerList()
{
    // The list has one entry, the player herself. Her role record must be loaded, as it is used
    // without a check.
    const RoleInfoData& role = *ClientPlayer::Singleton().m_RoleInfo;
    return {{role.RoleID(), role.RoleSex(), role.RoleName(), role.Level(), role.VipLevel(), role.ModelID(),
        ClientClothGroups::Singleton().GetCurrentEquipedClothByID()}};
}

void ClientDanceRegiment::RefreshTitleList()
{
    // Without a group the list stays as it was last built.
    if (!danceGroupInfo)
        return;
    // The number of holders is counted from the members at this moment, so the list has to be
    // rebuilt after somebody's title changes.
    const auto add = [this](const Item_t_dance_company_jurisdiction& position, u32 rights) {
        AllDanceGroupTitle.push_back(
            {position.f_PositionType, static_cast<u8>(position.f_PositionLevel), static_cast<u8>(position.f_PositionIcon),
                static_cast<u16>(GetPostMemberListByTitleId(position.f_PositionType).size()), rights, position.f_PositionName()});
    };
    // It looks in the list that is being built, so a title held by five members is added once. A
    // title without a row in the table is left out.
    const auto addIfMissing = [&](u32 titleId) {
        if (const auto position = PositionOf(titleId); position && !GetTitleInfoFromAllDanceGroupById(titleId))
            add(*position, GetBinaryFromDecimalism(position->f_PositionJurisdiction));
    };
    // The group's own titles go in first, because an entry that is present keeps a later one from
    // the table out. After them come titles that members hold but the group does not list, and
    // last the built-in ones that nobody may hold.
    AllDanceGroupTitle = danceGroupInfo->m_ListTitle;
    for (const DanceGroupMember& member : Members())
        addIfMissing(member.m_nTitleId);
    for (u32 titleId = Leader_TitleId; titleId <= kLastBuiltInTitle; ++titleId)
        addIfMissing(titleId);
    // The sort has to come before the blank entry is added, since GetTitleList takes the last
    // element for the blank one.
    std::ranges::stable_sort(AllDanceGroupTitle, {}, &DanceGroupTitle::m_nLevel);
    // The blank entry borrows the row of title 2 but has no rights. It shares that id, so a search
    // from the front meets the real title first, if there is one.
    if (const auto blank = PositionOf(kViceLeaderTitle))
        add(*blank, 0);
}

std::vector<RedefineDanceGroupTitle> ClientDanceRegiment::GetTitleList()
{
    std::vector<RedefineDanceGroupTitle> cells;
    if (!danceGroupInfo)
        return cells;
    RefreshTitleList();
    for (const DanceGroupTitle& title : AllDanceGroupTitle)
        cells.push_back({&title == &AllDanceGroupTitle.back(), false, title});
    return cells;
}

Shared<DanceGroupTitle> ClientDanceRegiment::GetTitleInfoById(u32 titleId) const
{
    return CopyOrNull(danceGroupInfo ? danceGroupInfo->GetTitleById(titleId) : nullptr);
}

Shared<DanceGroupTitle> ClientDanceRegiment::GetTitleInfoFromAllDanceGroupById(u32 titleId) const
{
    // This sees the list as RefreshTitleList last left it, including titles taken from the table.
    // GetTitleInfoById knows just those that the group's record holds.
    const auto found = std::ranges::find(AllDanceGroupTitle, titleId, &DanceGroupTitle::m_nID);
    return CopyOrNull(found == AllDanceGroupTitle.end() ? nullptr : &*found);
}

bool ClientDanceRegiment::HasRight(u32 roleId, ePosJurisdiction right) const
{
    const DanceGroupMember* member = Member(roleId);
    if (!member)
        return false;
    // A right out of range gives 0 here, so the answer is false for everybody, the leader
    // included.
    const u32 bit = BitOfRight(static_cast<i32>(right));
    // For built-in titles the table alone decides, even if the group's record lists the same title
    // with other rights.
    if (member->m_nTitleId >= Leader_TitleId && member->m_nTitleId <= kLastBuiltInTitle) {
        const auto position = PositionOf(member->m_nTitleId);
        return position && (GetBinaryFromDecimalism(position->f_PositionJurisdiction) & bit);
    }
    // Any other title gets its rights from the group's record, and one that is not found there
    // grants nothing.
    const Shared<DanceGroupTitle> title = GetTitleInfoById(member->m_nTitleId);
    return title && (title->m_nRight & bit);
}

bool ClientDanceRegiment::SelfHasRight(ePosJurisdiction right) const
{
    return HasRight(ClientPlayer::Singleton().RoleID(), right);
}

u32 ClientDanceRegiment::GetRightFromArrayDecimalism(const std::vector<i32>& rights)
{
    u32 mask = 0;
    // Combining with | makes repeats harmless and the order irrelevant: 0, 2, 2 gives 1 | 4 | 4 =
    // 5, provided that 2 is below Max.
    for (const i32 right : rights)
        mask |= BitOfRight(right);
    return mask;
}

// The text lists the numbers of rights and is not itself a mask: "0|2" gives 5 if both are below
// Max. In "0|x" the x becomes -1, for which BitOfRight has no bit, so 1 is left.
u32 ClientDanceRegiment::GetBinaryFromDecimalism(std::string_view rights)
{
    // A piece that is no number must not count as right 0.
    return GetRightFromArrayDecimalism(
        ReadNumbers<i32>(rights, "|", [](std::string_view piece) { return Parse<i32>(piece).value_or(-1); }));
}

bool ClientDanceRegiment::ShowRedPoint()
{
    const GroupFacilities& daily = GroupFacilities::Singleton();
    const GuardianGod& god = GuardianGod::Singleton();
    // One reason is enough to light the dot, and the checks after the first that holds are not
    // run.
    return daily.CanBuildBase() || GroupApplications::Singleton().HavePlayersInAskList() || daily.CanCard() ||
           daily.CanGrowTree() || daily.CanCleanSpring() || god.CanFeta() || god.CanPray();
}

} // namespace ClientData
