#pragma once
#include "client/protocol/SharedRecords.h"

// What the messages about idols have in common.

namespace GMClient {

struct IdolBaseInfo {
    u16 idolLevel{};
    u32 fans{};
    u32 feel{};
    u32 beat{};
    u32 technique{};
    u32 shape{};
    u32 charm{};
    FIELDS(idolLevel, fans, feel, beat, technique, shape, charm)

    IdolBaseInfo Clone() const { return *this; } // each derived record has its own, so that nothing is cut off
};

/// A player as an idol group sees him.
struct IdolApplyBaseInfo : IdolBaseInfo {
    BasePlayerInfo playerInfo;
    bool isOnline{};
    u32 offlineTime{};
    u32 banTime{}; // he is barred until then
    void Fields(Archive&);

    u32 roleId() const { return playerInfo.m_nRoleID; }
    const std::string& name() const { return playerInfo.m_strName; }
    u8 sex() const { return playerInfo.m_nSex; }
    IdolApplyBaseInfo Clone() const { return *this; }
};

struct IdolApplyInfo : IdolApplyBaseInfo {
    IdolApplyInfo Clone() const { return *this; }
};

struct IdolMemberInfo : IdolApplyBaseInfo {
    bool isLeader{};
    void Fields(Archive&);

    IdolMemberInfo Clone() const { return *this; }
};

/// The local player as an idol.
struct IdolRoleInfo : IdolBaseInfo {
    u32 banTime{}; // as above
    u32 groupId{}; // 0: in none
    void Fields(Archive&);

    IdolRoleInfo Clone() const { return *this; }
};

/// The local player's group.
struct IdolGroupInfo {
    u32 groupId{};
    std::string groupName;
    bool isCustomLogo{}; // an uploaded one
    OrderedMap<u32, IdolMemberInfo, OnRepeat::Reject> memberDic;
    void Fields(Archive&);
};

/// A group in a list of groups.
struct IdolGroupListInfo {
    u32 groupId{};
    std::string groupName;
    bool isCustomLogo{};
    bool isApply{}; // the local player has applied to it
    std::vector<IdolMemberInfo> memberList;
    FIELDS(groupId, groupName, isCustomLogo, isApply, memberList)
};

} // namespace GMClient
