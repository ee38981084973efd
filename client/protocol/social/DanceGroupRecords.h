#pragma once
#include "client/protocol/SharedRecords.h"

// What the messages about dance groups have in common.

namespace GMClient {

ENUM(EDanceGroupApplyType, u8, EDanceGroupApplyType_Auto, EDanceGroupApplyType_Reply, EDanceGroupApplyType_Max)
ENUM(EDanceGroupRight, u8, EDanceGroupRight_ModifyTitle, EDanceGroupRight_AssignTitle, EDanceGroupRight_SendMail,
    EDanceGroupRight_KickMember, EDanceGroupRight_ReplyApply, EDanceGroupRight_Rename, EDanceGroupRight_UpdateAnnouncement,
    EDanceGroupRight_Max)
ENUM(EDanceGroupFacilityType, u8, EDanceGroupFacilityType_MainBase, EDanceGroupFacilityType_Tree,
    EDanceGroupFacilityType_HotSpring, EDanceGroupFacilityType_Max)
ENUM(EDanceGroupDefaultTitleID, u32, ENone, EDanceGroupDefaultTitleID_Leader, EDanceGroupDefaultTitleID_ViceLeader,
    EDanceGroupDefaultTitleID_Member, EDanceGroupDefaultTitleID_Custom)
ENUM(EDanceGroupOperationType, u8, EDanceGroupOperationType_None, EDanceGroupOperationType_Sign,
    EDanceGroupOperationType_MainBase, EDanceGroupOperationType_Tree, EDanceGroupOperationType_Spring,
    EDanceGroupOperationType_ThrowSoap, EDanceGroupOperationType_PickUpSoap)

struct DanceGroupBaseInfo {
    u32 m_nID{};
    std::string m_strName;
    bool m_nIsCustomPhoto{}; // an uploaded badge, not the default one
    u16 m_nLevel{}; // of the main base, and so of the group
    u32 m_nBuild{};
    u16 m_nTreeLv{};
    u32 m_nTreeExp{};
    u16 m_nSpringLv{};
    u32 m_nSpringExp{};
    u8 m_nGodId{};
    u16 m_nGodLv{};
    u32 m_nGodExp{};
    EDanceGroupApplyType m_nApplyType{}; // these two do not travel with the group:
    u16 m_nApplyLevel{}; // they come with its application setting
    std::string m_strAnno;
    void Fields(Archive&);
};

struct DanceGroupTitle {
    u32 m_nID{}; // 1 to 3 are fixed, see EDanceGroupDefaultTitleID
    u8 m_nLevel{};
    u8 m_nIcon{};
    u16 m_nCount{}; // so many may hold it
    u32 m_nRight{}; // a bit for each EDanceGroupRight
    std::string m_strName;
    void Fields(Archive&);

    bool HasRight(EDanceGroupRight right) const { return m_nRight >> static_cast<u32>(right) & 1; }
    void UpdateTitle(const DanceGroupTitle& title) { *this = title; }
    DanceGroupTitle Create() const { return *this; }
};

struct DanceGroupMember : BasePlayerInfo {
    u32 m_nTitleId{};
    u8 m_nTitleLv{};
    u32 m_nBuild{}; // what he has contributed this week
    u32 m_nBuildTime{}; // and when he last did
    u32 m_nTotalBuild{};
    bool m_bOnline{};
    u32 m_nOfflineTime{};
    u32 m_nInTime{}; // when he joined
    u32 nVotes{}; // these two do not travel with the member:
    u32 nVotedTime{}; // they come with the vote for a new leader
    void Fields(Archive&);

    void Update(const DanceGroupMember& member); // all that members see of each other
    DanceGroupMember Create() const; // a new one with that, but without m_nBuildTime
};

/// A group as its members see it. The pushes about it are applied with these operations.
struct DanceGroupInfo {
    DanceGroupBaseInfo BaseInfo;
    std::vector<DanceGroupTitle> m_ListTitle;
    std::vector<DanceGroupMember> m_ListMember;
    void Fields(Archive&);

    bool HasMember(u32 roleId) const;
    DanceGroupMember* GetMember(u32 roleId); // or none
    DanceGroupMember* GetLeaderInfo(); // or none
    void AddMember(const DanceGroupMember& member); // once
    void RemoveMemberById(u32 id);

    bool HasTitle(u32 titleId) const;
    DanceGroupTitle* GetTitleById(u32 id); // or none
    void AddTitle(const DanceGroupTitle& title); // once
    void UpdateTitle(const DanceGroupTitle& title); // only one that is there
    void RemoveTitle(u32 titleId); // who held it is an ordinary member again
    void ChangeLeader(u32 oldId, u32 newId);
};

/// A group in a list of groups.
struct DanceGroupListInfo {
    BasePlayerInfo m_leaderPlayer;
    u32 m_nDanceGroupID{};
    std::string m_strName;
    bool m_nIsCustomPhoto{};
    u16 m_nLevel{};
    u16 m_nTreeLv{};
    u16 m_nSpringLv{};
    u16 m_nMemberCount{};
    bool m_bCanApply{}; // the player may
    EDanceGroupApplyType m_nApplyType{};
    u16 m_nApplyLevel{}; // that an applicant needs
    std::string m_strAnnouncement;
    void Fields(Archive&);

    const std::string& m_strLeaderName() const { return m_leaderPlayer.m_strName; }
    u8 m_nLeaderSex() const { return m_leaderPlayer.m_nSex; }
    u8 m_nLeaderVIPLv() const { return m_leaderPlayer.m_nVipLev; }
    bool m_bLeaderHideVIP() const { return m_leaderPlayer.m_bHideVIP; }

    DanceGroupListInfo Clone() const; // with the default badge
};

struct DanceGroupApply : BasePlayerInfo {
    u32 m_nTime{};
    void Fields(Archive&);

    DanceGroupApply Create() const; // a new one without group, birthday and face
};

/// An application as the group sees it.
struct DanceGroupApplyInfo {
    DanceGroupApply danceGroupApply;
    bool m_bOnline{};
    FIELDS(danceGroupApply, m_bOnline)

    DanceGroupApplyInfo Create() const { return {danceGroupApply.Create(), m_bOnline}; }
};

/// Something that happened in the group.
struct DanceGroupRecord {
    u32 m_nTime{};
    std::string m_strContent;
    FIELDS(m_nTime, m_strContent)

    DanceGroupRecord Create() const { return *this; }
};

struct GodSacrificeInfo {
    u8 m_nGodID{};
    u16 m_nStageID{};
    u32 m_nMusicID{};
    u32 m_nTarget{};
    u32 m_nScore{};
    FIELDS(m_nGodID, m_nStageID, m_nMusicID, m_nTarget, m_nScore)
};

struct SacrificeRankInfo {
    u16 m_nRank{};
    u32 m_nRoleId{};
    u32 m_nValue{};
    FIELDS(m_nRank, m_nRoleId, m_nValue)
};

} // namespace GMClient
