/*
 * Keeps the client's picture of idol groups: the player's own group, groups in lists, election
 * songs and the champions' throne. Server records are copied into client objects, and later calls
 * change those in place. The own group holds its members in a map of shared objects; every change
 * goes through that map, and the member count is taken from its size again after each change of
 * membership. The throne is worked out once from the champions' message, and then only the worship
 * counts of its seats move.
 */
#include "client/idol/groups/IdolGroups.h"

#include "client/config/dance/MusicTables.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"

namespace ClientData {

namespace {

// Widened to 64 bits before the subtraction, so a time already past gives a negative number
// instead of wrapping round.
i64 SecondsUntil(u32 time) { return i64{time} - ServerClock::SavedServerTime(); }

} // namespace

bool ClientIdolMemberInfo::IsBan(i32& remainSecond) const
{
    // With banTime 100 and a server time of 130 the difference is -30, which is raised to 0.
    remainSecond = static_cast<i32>(std::max<i64>(SecondsUntil(banTime), 0));
    return remainSecond > 0;
}

bool ClientIdolRoleInfo::IsBan(i32& remainSecond) const
{
    remainSecond = static_cast<i32>(SecondsUntil(banTime));
    return remainSecond > 0;
}

// ---- The own group

void ClientIdolGroupInfo::Init(const IdolGroupInfo& record)
{
    groupId = record.groupId;
    groupName = record.groupName;
    isCustomLogo = record.isCustomLogo;
    // Cleared first, so members missing from the new record do not linger from an earlier one.
    memberDic.Clear();
    for (const auto& [roleId, member] : record.memberDic) {
        memberDic.Set(roleId, MakeShared<ClientIdolMemberInfo>(member));
        if (member.isLeader)
            leaderId = roleId;
    }
    m_currentMemberCount = static_cast<i32>(memberDic.size());
}

// The list is new but shares its members with memberDic, so later changes to a member show in
// lists handed out before.
IdolMembers ClientIdolGroupInfo::GetMemberList() const
{
    IdolMembers members;
    for (const auto& [roleId, member] : memberDic)
        members.push_back(member);
    return members;
}

Shared<ClientIdolMemberInfo> ClientIdolGroupInfo::Member(u32 roleId) const
{
    const Shared<ClientIdolMemberInfo>* const member = memberDic.Find(roleId);
    return member ? *member : nullptr;
}

void ClientIdolGroupInfo::AddMember(const IdolMemberInfo& record)
{
    // Checked before the id is looked at, so a full group does not take a new record for a present
    // member either; RefreshMemberMessage does that.
    if (isFull())
        return;
    memberDic.Set(record.roleId(), MakeShared<ClientIdolMemberInfo>(record));
    m_currentMemberCount = static_cast<i32>(memberDic.size());
}

void ClientIdolGroupInfo::RemoveMember(u32 roleId)
{
    // leaderId is not touched here. To remove the leader, call ChangeLeader first, because it does
    // nothing once the old leader is gone from the map.
    if (m_currentMemberCount <= 1)
        return;
    memberDic.Remove(roleId);
    m_currentMemberCount = static_cast<i32>(memberDic.size());
}

void ClientIdolGroupInfo::ChangeLeader(u32 oldLeaderId, u32 newLeaderId)
{
    const Shared<ClientIdolMemberInfo> before = Member(oldLeaderId), now = Member(newLeaderId);
    if (!before || !now)
        return;
    // Cleared before the other is set, so naming the same member twice still leaves that member
    // the leader.
    before->isLeader = false;
    now->isLeader = true;
    leaderId = newLeaderId;
}

void ClientIdolGroupInfo::RefreshMineMessage(const IdolBaseInfo& values)
{
    // Assigns just the IdolBaseInfo part; what the member's derived types add to it keeps its
    // value.
    if (const Shared<ClientIdolMemberInfo> mine = Member(ClientPlayer::Singleton().RoleID()))
        static_cast<IdolBaseInfo&>(*mine) = values;
}

void ClientIdolGroupInfo::RefreshMineMessage(const IdolRoleInfo& values)
{
    // The cast picks the other overload. Without it this method would call itself without end.
    RefreshMineMessage(static_cast<const IdolBaseInfo&>(values));
    if (const Shared<ClientIdolMemberInfo> mine = Member(ClientPlayer::Singleton().RoleID()))
        mine->banTime = values.banTime;
}

void ClientIdolGroupInfo::RefreshMemberMessage(const IdolMemberInfo& record)
{
    // Overwrites the member in place instead of putting a new object into the map, so holders of
    // the shared member see the new values. An unknown role id is ignored, not added.
    if (const Shared<ClientIdolMemberInfo> member = Member(record.roleId()))
        static_cast<IdolMemberInfo&>(*member) = record;
}

ClientIdolGroupListInfo::ClientIdolGroupListInfo(const IdolGroupListInfo& record) : isApply(record.isApply)
{
    groupId = record.groupId;
    groupName = record.groupName;
    isCustomLogo = record.isCustomLogo;
    for (const IdolMemberInfo& member : record.memberList)
        memberList.push_back(MakeShared<ClientIdolMemberInfo>(member));
    m_currentMemberCount = static_cast<i32>(memberList.size());
}

// ---- The election and the throne

ClientIdolMusicInfo::ClientIdolMusicInfo(const IdolBattleMusic& record)
    : musicId(record.musicId), musicItem(Config_t_music::Singleton().GetConfig(record.musicId)), mode(record.musicMode),
      stage(record.stage), count(record.count), level(record.musicLevel),
      star(musicItem ? Config_t_music::GetMusicStar(mode, level, musicItem) : 0)
{}

std::string ClientIdolMusicInfo::name() const { return musicItem ? musicItem->f_Name() : std::string(); }

IdolThroneInfo::IdolThroneInfo(const GameMsg_S2C_Idol_ChampionInfoRes& record)
    : m_Status(record.m_Status), m_nWorshipID(record.m_nWorshipID), m_groupInfo(record.m_groupInfo)
{
    for (const auto& [roleId, count] : record.m_dicWorshipCount)
        m_dicWorshipCount.Set(roleId, count);
    // Since false sorts before true, the leader comes first and the rest go by role id: 10, 20 and
    // leader 30 become 30, 10, 20. The loop below numbers the seats in this order, so the sort
    // must come first.
    std::ranges::stable_sort(
        m_groupInfo.memberList, {}, [](const IdolMemberInfo& member) { return std::pair(!member.isLeader, member.roleId()); });
    for (const IdolMemberInfo& member : m_groupInfo.memberList) {
        const u32* const count = m_dicWorshipCount.Find(member.roleId());
        m_ListIdolThroneBtnsItem.push_back({member.roleId(), count ? *count : 0, member.name()});
        // The size just after the push is the seat, so the first member gets 1.
        m_DicRoleRank.Set(member.roleId(), static_cast<i32>(m_ListIdolThroneBtnsItem.size()));
    }
}

void IdolThroneInfo::RefreshWorshipCountById(u32 roleId)
{
    const auto seat = std::ranges::find(m_ListIdolThroneBtnsItem, roleId, &IdolThroneBtnsItem::roleId);
    if (seat != m_ListIdolThroneBtnsItem.end())
        ++seat->worshipCount;
}

} // namespace ClientData
