/*
 * Moves dance groups, their titles, members and applicants through an Archive, and applies changes
 * of members, titles and leadership to a loaded group. Lookups share one helper that returns a
 * pointer into the group's own vectors, so such a pointer must not be kept across a later add or
 * remove. Members refer to their title by id, which is why removing a title also touches the
 * members. The copying methods return reduced copies and leave the original alone.
 */
#include "client/protocol/social/DanceGroupRecords.h"

#include <algorithm>

#include "client/protocol/Names.h"

namespace GMClient {

namespace {

// The ids in the records are plain u32, so the enumerators are cast once here: 1 for the leader, 3
// for an ordinary member.
constexpr u32 kLeader = static_cast<u32>(EDanceGroupDefaultTitleID::EDanceGroupDefaultTitleID_Leader);
constexpr u32 kMember = static_cast<u32>(EDanceGroupDefaultTitleID::EDanceGroupDefaultTitleID_Member);

/// The first one whose field has the value, or none.
template <class List, class Field>
auto FindFirst(List& list, Field field, u32 value)
{
    // The member pointer serves as the projection, so the search compares that one field of an
    // element with the value.
    const auto at = std::ranges::find(list, value, field);
    return at == list.end() ? nullptr : &*at;
}

} // namespace

NAMES_AND_FIELDS_OF(DanceGroupTitle, (m_strName), m_nID, m_nLevel, m_nIcon, m_nCount, m_nRight, m_strName)
NAMES_AND_FIELDS_OF(DanceGroupBaseInfo, (m_strName), m_nID, m_strName, m_nIsCustomPhoto, m_nLevel, m_nBuild, m_nTreeLv,
    m_nTreeExp, m_nSpringLv, m_nSpringExp, m_nGodId, m_nGodLv, m_nGodExp, m_strAnno)
FIELDS_OF(DanceGroupInfo, BaseInfo, m_ListTitle, m_ListMember)
NAMES_AND_FIELDS_OF(DanceGroupListInfo, (m_strName), m_leaderPlayer, m_nDanceGroupID, m_strName, m_nIsCustomPhoto, m_nLevel,
    m_nTreeLv, m_nSpringLv, m_nMemberCount, m_bCanApply, m_nApplyType, m_nApplyLevel, m_strAnnouncement)

void DanceGroupMember::Fields(Archive& archive)
{
    BasePlayerInfo::Fields(archive);
    archive.Record("m_nTitleId, m_nTitleLv, m_nBuild, m_nBuildTime, m_nTotalBuild, m_bOnline, m_nOfflineTime, "
                   "m_nInTime",
        m_nTitleId, m_nTitleLv, m_nBuild, m_nBuildTime, m_nTotalBuild, m_bOnline, m_nOfflineTime, m_nInTime);
}

void DanceGroupMember::Update(const DanceGroupMember& member)
{
    // Copied one by one instead of assigning the whole record, so that the votes and the base
    // fields not named here, such as the birthday and the face, keep what this member already had.
    m_nRoleID = member.m_nRoleID;
    m_strName = member.m_strName;
    m_nTitleId = member.m_nTitleId;
    m_nTitleLv = member.m_nTitleLv;
    m_nSex = member.m_nSex;
    m_nLev = member.m_nLev;
    m_nVipLev = member.m_nVipLev;
    m_bHideVIP = member.m_bHideVIP;
    m_nBuild = member.m_nBuild;
    m_nBuildTime = member.m_nBuildTime;
    m_nTotalBuild = member.m_nTotalBuild;
    m_bOnline = member.m_bOnline;
    m_nOfflineTime = member.m_nOfflineTime;
    m_nInTime = member.m_nInTime;
    m_nConstellation = member.m_nConstellation;
    m_strCity = member.m_strCity;
    m_nHeadFrame = member.m_nHeadFrame;
    m_nMood = member.m_nMood;
}

DanceGroupMember DanceGroupMember::Create() const
{
    DanceGroupMember member;
    member.Update(*this);
    // Update has just copied the time, so the reset has to come after it.
    member.m_nBuildTime = 0;
    return member;
}

bool DanceGroupInfo::HasMember(u32 roleId) const { return FindFirst(m_ListMember, &DanceGroupMember::m_nRoleID, roleId); }

DanceGroupMember* DanceGroupInfo::GetMember(u32 roleId) { return FindFirst(m_ListMember, &DanceGroupMember::m_nRoleID, roleId); }

DanceGroupMember* DanceGroupInfo::GetLeaderInfo() { return FindFirst(m_ListMember, &DanceGroupMember::m_nTitleId, kLeader); }

void DanceGroupInfo::AddMember(const DanceGroupMember& member)
{
    // A role id that is already there is ignored, and the older entry is not refreshed.
    if (!HasMember(member.m_nRoleID))
        m_ListMember.push_back(member.Create());
}

void DanceGroupInfo::RemoveMemberById(u32 id)
{
    // The distance from data() is the index: for the third member it is 2, and begin() + 2 is
    // erased. An unknown id changes nothing.
    if (const DanceGroupMember* member = GetMember(id))
        m_ListMember.erase(m_ListMember.begin() + (member - m_ListMember.data()));
}

bool DanceGroupInfo::HasTitle(u32 titleId) const { return FindFirst(m_ListTitle, &DanceGroupTitle::m_nID, titleId); }

DanceGroupTitle* DanceGroupInfo::GetTitleById(u32 id) { return FindFirst(m_ListTitle, &DanceGroupTitle::m_nID, id); }

void DanceGroupInfo::AddTitle(const DanceGroupTitle& title)
{
    if (!HasTitle(title.m_nID))
        m_ListTitle.push_back(title);
}

void DanceGroupInfo::UpdateTitle(const DanceGroupTitle& title)
{
    if (DanceGroupTitle* own = GetTitleById(title.m_nID))
        own->UpdateTitle(title);
}

void DanceGroupInfo::RemoveTitle(u32 titleId)
{
    const DanceGroupTitle* title = GetTitleById(titleId);
    if (!title)
        return;
    // From here on title no longer points to the removed entry, so the loop compares with titleId
    // instead.
    m_ListTitle.erase(m_ListTitle.begin() + (title - m_ListTitle.data()));
    for (DanceGroupMember& member : m_ListMember)
        if (member.m_nTitleId == titleId)
            member.m_nTitleId = kMember;
}

void DanceGroupInfo::ChangeLeader(u32 oldId, u32 newId)
{
    // The old leader steps down first. If both ids are the same, the second step makes him leader
    // again; the other way round he would end as an ordinary member. An id that is not in the
    // group is skipped.
    if (DanceGroupMember* member = GetMember(oldId))
        member->m_nTitleId = kMember;
    if (DanceGroupMember* member = GetMember(newId))
        member->m_nTitleId = kLeader;
}

DanceGroupListInfo DanceGroupListInfo::Clone() const
{
    DanceGroupListInfo copy = *this;
    copy.m_nIsCustomPhoto = false;
    return copy;
}

void DanceGroupApply::Fields(Archive& archive)
{
    BasePlayerInfo::Fields(archive);
    archive.Record("m_nTime", m_nTime);
}

DanceGroupApply DanceGroupApply::Create() const
{
    DanceGroupApply apply = *this;
    // These four come from BasePlayerInfo and are emptied in the copy alone.
    apply.m_nDanceGroupId = 0;
    apply.m_strDanceGroupName.clear();
    apply.m_strBirthDay.clear();
    apply.m_dataPinchFace.Clear();
    return apply;
}

} // namespace GMClient
