#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(AchievementMsgType, u16, MSG_Achievement_BEGIN = 12032, MSG_S2C_GetAchievementListRes, MSG_C2S_GetAchievementReward,
    MSG_S2C_GetAchievementRewardRes, MSG_S2C_UpdateAchieveStatisticsRes, MSG_C2S_EquipTitle, MSG_S2C_EquipTitleRes,
    MSG_S2C_UpdateTitleRes)

ENUM(EAchievementState, u8, EAchievementState_Processing, EAchievementState_Completed)
ENUM(EAchievementType, u8, EAchievementType_None, EAchievementType_Level, EAchievementType_VIPLevel, EAchievementType_CheckIn,
    EAchievementType_FinishRandQuest, EAchievementType_Wish, EAchievementType_CatchSprite, EAchievementType_SpriteMaxStar,
    EAchievementType_GetGold, EAchievementType_ConsumeGold, EAchievementType_GetPt, EAchievementType_ConsumePt,
    EAchievementType_GetGem, EAchievementType_ConsumeGem, EAchievementType_SignStarBoss, EAchievementType_PerformGradeS,
    EAchievementType_BubbleGradeS, EAchievementType_AuditionGradeS, EAchievementType_DynamicGradeS, EAchievementType_TrackGradeS,
    EAchievementType_DanceParty, EAchievementType_Lovers, EAchievementType_Couple, EAchievementType_Popularity,
    EAchievementType_Wealth, EAchievementType_InteractiveAction, EAchievementType_Contribute, EAchievementType_StarSign,
    EAchievementType_EquipClothes, EAchievementType_EquipDecoration, EAchievementType_EquipSpecial, EAchievementType_Max)

struct AchievementInfo {
    u32 m_nAchieveId{};
    u32 m_nProcess{};
    EAchievementState m_nState{};
    u32 m_nCompleteTime{};
    FIELDS(m_nAchieveId, m_nProcess, m_nState, m_nCompleteTime)

    void Update(const AchievementInfo& info) { *this = info; }
};

struct AchieveStatistics {
    EAchievementType m_nEvent{};
    u32 m_nCount{};
    FIELDS(m_nEvent, m_nCount)

    void Update(const AchieveStatistics& data) { *this = data; }
};

struct TitleData {
    u16 m_nTitleID{};
    u32 m_nGetTime{};
    u32 m_nExpireTime{};
    bool m_bEquiped{};
    FIELDS(m_nTitleID, m_nGetTime, m_nExpireTime, m_bEquiped)

    void Update(const TitleData& data) { *this = data; }
};

struct GameMsg_S2C_GetAchievementListRes : ServerMsg<AchievementMsgType::MSG_S2C_GetAchievementListRes> {
    std::vector<AchievementInfo> m_listAchievement;
    std::vector<AchieveStatistics> m_listStatistics;
    u32 m_nTotalScore{};
    u32 m_nLastScore{}; // the last score whose reward was taken
    FIELDS(m_listAchievement, m_listStatistics, m_nTotalScore, m_nLastScore)
};

struct GameMsg_C2S_GetAchievementReward : ClientMsg<AchievementMsgType::MSG_C2S_GetAchievementReward> {
    u32 m_nGetScoreReward;
    explicit GameMsg_C2S_GetAchievementReward(u32 score = 0) : m_nGetScoreReward(score) {}
    FIELDS(m_nGetScoreReward)
};
struct GameMsg_S2C_GetAchievementRewardRes : ServerMsg<AchievementMsgType::MSG_S2C_GetAchievementRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nLastScore{}; // as in the list
    FIELDS(m_nMsgCode, m_nLastScore)
};

struct GameMsg_S2C_UpdateAchieveStatisticsRes : ServerMsg<AchievementMsgType::MSG_S2C_UpdateAchieveStatisticsRes> {
    std::vector<AchieveStatistics> m_listUpdateStatistics;
    FIELDS(m_listUpdateStatistics)
};

struct GameMsg_C2S_EquipTitle : ClientMsg<AchievementMsgType::MSG_C2S_EquipTitle> {
    u16 m_nTitleID;
    explicit GameMsg_C2S_EquipTitle(u32 titleID = 0) : m_nTitleID(static_cast<u16>(titleID)) {}
    FIELDS(m_nTitleID)
};
struct GameMsg_S2C_EquipTitleRes : ServerMsg<AchievementMsgType::MSG_S2C_EquipTitleRes> {
    u32 m_nMsgCode{};
    u16 m_nTitleID{};
    FIELDS(m_nMsgCode, m_nTitleID)
};

struct GameMsg_S2C_UpdateTitleRes : ServerMsg<AchievementMsgType::MSG_S2C_UpdateTitleRes> {
    std::vector<u16> m_listDelete;
    std::vector<TitleData> m_listUpdate;
    FIELDS(m_listDelete, m_listUpdate)
};

} // namespace GMClient
