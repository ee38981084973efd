#pragma once
#include "client/protocol/idol/IdolMsgType.h"
#include "client/protocol/idol/IdolRecords.h"

namespace GMClient {

/// A song and its stage. No message carries it.
struct IdolRoleMusic {
    u32 musicId{};
    EIdolBattleStage stage{};
    FIELDS(musicId, stage)
};

/// A group's standing with its members. No message carries it.
struct IdolBattleGroupListInfo {
    IdolBattleGroupInfo groupInfo;
    std::vector<IdolMemberInfo> memberList;
    FIELDS(groupInfo, memberList)
};

/// Asks for the weekly election.
struct GameMsg_C2S_Idol_BattleInfo : ClientMsg<IdolMsgType::MSG_C2S_Idol_BattleInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_BattleInfoRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_BattleInfoRes> {
    EIdolBattleStage preStage{};
    EIdolBattleStage currentStage{};
    u32 endTime{}; // of the current stage
    bool isJoin{}; // the player's group has signed up
    std::vector<IdolBattleMusic> musicList;
    OrderedMap<u8, IdolBattleGroupInfo, OnRepeat::Reject> groupRankDic; // by rank
    std::vector<IdolBattleGroupStage> playoffGroupStage;
    IdolBattleDebuff m_debuff;
    void Fields(Archive& archive) override;
};

/// Signs the player's group up.
struct GameMsg_C2S_Idol_BattleJoin : ClientMsg<IdolMsgType::MSG_C2S_Idol_BattleJoin> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_BattleJoinRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_BattleJoinRes> {
    u32 code{};
    FIELDS(code)
};

/// Begins the dance to a song of the elimination stage.
struct GameMsg_C2S_Idol_BattleWeedOut : ClientMsg<IdolMsgType::MSG_C2S_Idol_BattleWeedOut> {
    u32 musicId{};
    FIELDS(musicId)
};
struct GameMsg_S2C_Idol_BattleWeedOutRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_BattleWeedOutRes> {
    u32 code{};
    IdolBattleMusic music;
    FIELDS(code, music)
};

/// Begins the group's playoff match.
struct GameMsg_C2S_Idol_BattleChampion : ClientMsg<IdolMsgType::MSG_S2C_Idol_BattleChampion> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_BattleChampionRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_BattleChampionRes> {
    u32 code{};
    FIELDS(code)
};

struct GameMsg_C2S_Idol_SearchBattleGroup : ClientMsg<IdolMsgType::MSG_S2C_Idol_SearchBattleGroup> {
    std::vector<u32> battleGroupList;
    EIdolBattleStage stage{};
    FIELDS(battleGroupList, stage)
};
struct GameMsg_S2C_Idol_SearchBattleGroupRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_SearchBattleGroupRes> {
    std::vector<IdolBattleHistory> battleGroupList;
    EIdolBattleStage stage{};
    FIELDS(battleGroupList, stage)
};

/// Asks for the throne of the last champion.
struct GameMsg_C2S_Idol_ChampionInfo : ClientMsg<IdolMsgType::MSG_C2S_Idol_ChampionInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_ChampionInfoRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_ChampionInfoRes> {
    u8 m_Status{}; // 0: no champion, 1: there is one, 2: it was dismissed
    u32 m_nWorshipID{}; // whom the player has worshipped; 0: nobody yet
    IdolGroupListInfo m_groupInfo;
    OrderedMap<u32, u32, OnRepeat::Reject> m_dicWorshipCount; // by member
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_Idol_Worship : ClientMsg<IdolMsgType::MSG_C2S_Idol_Worship> {
    u32 m_nWorshipID;
    explicit GameMsg_C2S_Idol_Worship(u32 roleId = 0) : m_nWorshipID(roleId) {}
    FIELDS(m_nWorshipID)
};
struct GameMsg_S2C_Idol_WorshipRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_WorshipRes> {
    u32 m_nMsgCode{};
    u32 m_nWorshipID{};
    std::vector<RewardItemElem> m_RewardLsit;
    FIELDS(m_nMsgCode, m_nWorshipID, m_RewardLsit)
};

} // namespace GMClient
