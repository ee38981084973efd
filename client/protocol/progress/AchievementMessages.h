/*
 * Moves achievement progress, score rewards and titles between client and server. The list reply
 * brings achievements, statistics and scores together, and the two update messages then bring
 * statistics or titles on their own. Claiming a reward and equipping a title are request and reply
 * pairs, whose replies both start with a result code.
 */
#pragma once
#include "client/protocol/progress/AchievementRecords.h"

namespace GMClient {

ENUM(AchievementMsgType, u16, MSG_Achievement_BEGIN = 12032, MSG_S2C_GetAchievementListRes, MSG_C2S_GetAchievementReward,
    MSG_S2C_GetAchievementRewardRes, MSG_S2C_UpdateAchieveStatisticsRes, MSG_C2S_EquipTitle, MSG_S2C_EquipTitleRes,
    MSG_S2C_UpdateTitleRes)

struct GameMsg_S2C_GetAchievementListRes : ServerMsg<AchievementMsgType::MSG_S2C_GetAchievementListRes> {
    std::vector<AchievementInfo> m_listAchievement;
    std::vector<AchieveStatistics> m_listStatistics;
    u32 m_nTotalScore{};
    u32 m_nLastScore{}; // the last score whose reward was taken
    FIELDS(m_listAchievement, m_listStatistics, m_nTotalScore, m_nLastScore)
};

// Claims by score and not by achievement id. The default of 0 lets the message be built before its
// field is known.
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
    // The id must fit in 16 bits: the cast keeps only the low half, so 65541 would go out as 5.
    explicit GameMsg_C2S_EquipTitle(u32 titleID = 0) : m_nTitleID(static_cast<u16>(titleID)) {}
    FIELDS(m_nTitleID)
};
struct GameMsg_S2C_EquipTitleRes : ServerMsg<AchievementMsgType::MSG_S2C_EquipTitleRes> {
    u32 m_nMsgCode{};
    u16 m_nTitleID{};
    FIELDS(m_nMsgCode, m_nTitleID)
};

struct GameMsg_S2C_UpdateTitleRes : ServerMsg<AchievementMsgType::MSG_S2C_UpdateTitleRes> {
    // Deletions are bare ids, while updates are whole TitleData records with dates and equipped
    // flag.
    std::vector<u16> m_listDelete;
    std::vector<TitleData> m_listUpdate;
    FIELDS(m_listDelete, m_listUpdate)
};

} // namespace GMClient
