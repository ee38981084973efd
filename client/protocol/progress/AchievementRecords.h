/*
 * Holds the achievement, statistic and title records that the achievement messages carry. Each has
 * an Update that copies a whole record over a held one. It compares no keys, so the caller must
 * first find the held record that matches.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// Values count from 0 in one byte, so Completed is 1. In the type list below None is 0, Level is 1
// and Max is 31, one past the last real type; a type put in the middle would renumber those after
// it.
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
    // Update touches one title only, so the flag of a title worn before stays set until that
    // record changes too.
    bool m_bEquiped{};
    FIELDS(m_nTitleID, m_nGetTime, m_nExpireTime, m_bEquiped)

    void Update(const TitleData& data) { *this = data; }
};

} // namespace GMClient
