/*
 * Supplies the Fields bodies that IdolRecords.h only declares. The derived records run their
 * base's Fields as one step of their own, so a change to a base changes the layout of each message
 * that carries a record built on it.
 */
#include "client/protocol/idol/IdolRecords.h"

#include "client/protocol/Names.h"

namespace GMClient {

NAMES_AND_FIELDS_OF(IdolGroupListInfo, (groupName), groupId, groupName, isCustomLogo, isApply, memberList)
NAMES_AND_FIELDS_OF(IdolMemberHistory, (name), roleId, name, sex, charm, score)
NAMES_AND_FIELDS_OF(IdolBattleHistory, (groupName), groupId, groupName, isCustomLogo, totalCharm, totalScore, memberList)
NAMES_AND_FIELDS_OF(IdolGroupInfo, (groupName), groupId, groupName, isCustomLogo, memberDic)

void IdolApplyBaseInfo::Fields(Archive& archive)
{
    archive.Record("playerInfo", playerInfo);
    // The qualified name matters: this Fields hides the base's, and a plain call would call itself
    // without end. The base values stand between playerInfo and the online state, and both sides
    // must keep that order.
    IdolBaseInfo::Fields(archive);
    archive.Record("isOnline, offlineTime, banTime", isOnline, offlineTime, banTime);
}

void IdolMemberInfo::Fields(Archive& archive)
{
    IdolApplyBaseInfo::Fields(archive);
    archive.Record("isLeader", isLeader);
}

void IdolRoleInfo::Fields(Archive& archive)
{
    // Here the base comes first, unlike in IdolApplyBaseInfo.
    IdolBaseInfo::Fields(archive);
    archive.Record("banTime, groupId", banTime, groupId);
}

} // namespace GMClient
