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
    void Fields(Archive&);
};

ENUM(EIdolBattleStage, u8, EIdolBattleStage_Reset, EIdolBattleStage_Settlement, EIdolBattleStage_Apply, EIdolBattleStage_WeedOut,
    EIdolBattleStage_Sixteen, EIdolBattleStage_Eight, EIdolBattleStage_Four, EIdolBattleStage_Two, EIdolBattleStage_Champion,
    EIdolBattleStage_Max)

/// A song of the elimination stage.
struct IdolBattleMusic {
    u32 musicId{};
    u8 musicMode{};
    u8 musicLevel{};
    EIdolBattleStage stage{};
    u8 count{}; // how often it was danced
    FIELDS(musicId, musicMode, musicLevel, stage, count)
};

struct IdolBattleGroupInfo {
    u32 groupId{};
    std::string groupName;
    bool isCustomLogo{};
    u32 totalCharm{};
    u32 totalScore{};
    OrderedMap<u32, u32, OnRepeat::Reject> scoreDic; // the server's keys
    void Fields(Archive&);
};

/// How far a group came in the playoffs.
struct IdolBattleGroupStage {
    u32 groupId{};
    EIdolBattleStage stage{};
    FIELDS(groupId, stage)
};

/// Who wins week after week scores less.
struct IdolBattleDebuff {
    u32 m_nGroupID{};
    u8 m_nWinStreak{};
    FIELDS(m_nGroupID, m_nWinStreak)
};

struct IdolMemberHistory {
    u32 roleId{};
    std::string name;
    u8 sex{};
    u32 charm{};
    u32 score{};
    void Fields(Archive&);
};

/// How a group did in a stage.
struct IdolBattleHistory {
    u32 groupId{};
    std::string groupName;
    bool isCustomLogo{};
    u32 totalCharm{};
    u32 totalScore{};
    std::vector<IdolMemberHistory> memberList;
    void Fields(Archive&);
};

ENUM(EIdolNoticeState, u8, EIdolNoticeState_Init, EIdolNoticeState_Finished, EIdolNoticeState_InProcess, EIdolNoticeState_Waiting,
    EIdolMax)

struct IdolNotice {
    u16 noticeId{};
    EIdolNoticeState state{};
    FIELDS(noticeId, state)
};

struct IdolExchangeInfo {
    u32 m_nRefreshTime{};
    u8 m_nRefreshCount{};
    OrderedMap<u8, u8> m_mapDay; // offer to how often it was taken today
    OrderedMap<u8, u8> m_mapTotal; // and in all
    void Fields(Archive&);
};

struct IdolRoleDaily {
    u32 m_nLeftPoint{}; // idol energy
    u32 m_nDropNum{}; // of the activity's limited item, today
    u32 m_nBuyNum{}; // times energy was bought today
    u32 m_nRefreshTime{};
    OrderedMap<u32, std::vector<u32>, OnRepeat::Reject> m_mapReard; // chapter to the steps whose reward was taken
    void Fields(Archive&);
};

struct IdolRoleRoad {
    u32 m_nEventID{}; // in progress; 0: none
    u32 m_nTime{}; // when it is complete
    std::vector<u32> m_setFinishEvent;
    IdolRoleDaily m_daily;
    FIELDS(m_nEventID, m_nTime, m_setFinishEvent, m_daily)
};

ENUM(EIdolGroupSearchType, u8, EIdolGroupSearchType_All, EIdolGroupSearchType_Idle, EIdolGroupSearchType_Full,
    EIdolGroupSearchType_Max)

} // namespace GMClient
