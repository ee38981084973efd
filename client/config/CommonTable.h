/*
 * Describes the one wide row of t_common and the table that holds it. FIELDS hands the members to
 * the table reader, which fills them from the cells of a line by position, so the order there is
 * what ties this struct to the text.
 */
#pragma once
#include "client/config/ConfigTable.h"

// Numbers of the game as a whole.

/// Only the first row counts.
struct Item_t_common {
    u32 f_CommonID{};
    // A Cell stays text and looks into the table's text instead of copying it, so it must not
    // outlive that text. Whoever uses it has to take it apart.
    Cell f_QualityWeight;
    // An empty cell and a cell with 0 both read as 0 and cannot be told apart later. A cell that
    // does not fit a u32, such as -1, also ends as 0.
    u32 f_FriendLimit{}, f_MailLimit{}, f_AngelFreeTimes{}, f_AngelCD{}, f_AngelRewardTimes{}, f_AngelRefreshCycle{},
        f_SpiritFreeTimes{}, f_SpiritCD{}, f_SpiritRewardTimes{}, f_SpiritlRefreshCycle{}, f_StarSandSpirit{}, f_BossDropSpirit{},
        f_ChartItemID{}, f_ChartItemNum{}, f_NaturalGrowthLimit{}, f_MaxLimit{}, f_ReversionFrequency{};
    Cell f_RetainPrice;
    u32 f_RefreshExchangePrice{}, f_RefreshLimit{}, f_PKVictoryPoints{}, f_PKFailurePoints{}, f_NoonTime{}, f_NightTime{},
        f_SeasonSettlementTime{}, f_SpiritSatietyLimit{}, f_SpiritExpGold{}, f_TestPayTimes{}, f_ChangeLuckTimes{},
        f_DekaronPayTimes{}, f_AngelBoxPayTimes{}, f_DevilBoxPayTimes{}, f_SportsMeetingPayTimes{}, f_SlotMachinesPayTimes{},
        f_MagicEyeNum{}, f_MagicUnitAccelerateTime{}, f_SpiritExchangeRefresh{}, f_SpiritMagicDuration{}, f_DanceLoversValue{},
        f_HatchDiscount{}, f_PhotoNum{}, f_LoversLevelOfMarry{}, f_DivorceCostType{}, f_DivorceCostNum{};
    Cell f_DC_Sign;
    u32 f_DailyGoldLimit{}, f_DailyExpLimit{}, f_SongCollectionLimit{}, f_CreateTeamCost{}, f_ChangeTeamNameCost{}, f_NoticeNum{},
        f_SpeakLevelLimit{}, f_SpeakCD{}, f_SpeakTimesLimit{}, f_ProhibitSpeakTimes{};
    Cell f_LikeReward;
    u32 f_DailySongTimes{}, f_DayOfOldPlayer{}, f_LevelLimitOfAmb{}, f_MedalNumLimit{}, f_EncounterNum{}, f_EncounterTime1{},
        f_EncounterTime2{}, f_EncounterTime_Duration{}, f_EncounterTime_CD{}, f_GetDice{}, f_LevelOfOldPlayer{},
        f_DurationOfOldPlayer{}, f_CPQuestNum{}, f_LoveValueLimit{}, f_MessagesLimit{}, f_VipLevelAntiKick{}, f_DanceWeeklyCon{},
        f_InvitationTicketsLimit{}, f_StarlightLevelPurchaseLimit{}, f_LittleLuck{}, f_SuperLuck{}, f_LeaderOutlineTime{},
        f_DanceGroupVotingDay{}, f_FamilyQuestNum{}, f_GrowthLineInvalidLevel{}, f_DailyPtLimit{}, f_ShootSpiritPayTimes{};
    // what each grade of a throw takes off a spirit's health: 1,20|2,50
    Cell f_ShootSpiritHP;
    // The order must be that of the columns in the text, because the header line is skipped
    // without comparing names. Leaving out f_MailLimit, for example, would put its number into
    // f_AngelFreeTimes and shift everything after it by one. A new column therefore needs its
    // member here at the same place. No member is a std::string, so a line that ends early is
    // still accepted and the rest reads as 0 or empty.
    FIELDS(f_CommonID, f_QualityWeight, f_FriendLimit, f_MailLimit, f_AngelFreeTimes, f_AngelCD, f_AngelRewardTimes,
        f_AngelRefreshCycle, f_SpiritFreeTimes, f_SpiritCD, f_SpiritRewardTimes, f_SpiritlRefreshCycle, f_StarSandSpirit,
        f_BossDropSpirit, f_ChartItemID, f_ChartItemNum, f_NaturalGrowthLimit, f_MaxLimit, f_ReversionFrequency, f_RetainPrice,
        f_RefreshExchangePrice, f_RefreshLimit, f_PKVictoryPoints, f_PKFailurePoints, f_NoonTime, f_NightTime,
        f_SeasonSettlementTime, f_SpiritSatietyLimit, f_SpiritExpGold, f_TestPayTimes, f_ChangeLuckTimes, f_DekaronPayTimes,
        f_AngelBoxPayTimes, f_DevilBoxPayTimes, f_SportsMeetingPayTimes, f_SlotMachinesPayTimes, f_MagicEyeNum,
        f_MagicUnitAccelerateTime, f_SpiritExchangeRefresh, f_SpiritMagicDuration, f_DanceLoversValue, f_HatchDiscount,
        f_PhotoNum, f_LoversLevelOfMarry, f_DivorceCostType, f_DivorceCostNum, f_DC_Sign, f_DailyGoldLimit, f_DailyExpLimit,
        f_SongCollectionLimit, f_CreateTeamCost, f_ChangeTeamNameCost, f_NoticeNum, f_SpeakLevelLimit, f_SpeakCD,
        f_SpeakTimesLimit, f_ProhibitSpeakTimes, f_LikeReward, f_DailySongTimes, f_DayOfOldPlayer, f_LevelLimitOfAmb,
        f_MedalNumLimit, f_EncounterNum, f_EncounterTime1, f_EncounterTime2, f_EncounterTime_Duration, f_EncounterTime_CD,
        f_GetDice, f_LevelOfOldPlayer, f_DurationOfOldPlayer, f_CPQuestNum, f_LoveValueLimit, f_MessagesLimit, f_VipLevelAntiKick,
        f_DanceWeeklyCon, f_InvitationTicketsLimit, f_StarlightLevelPurchaseLimit, f_LittleLuck, f_SuperLuck, f_LeaderOutlineTime,
        f_DanceGroupVotingDay, f_FamilyQuestNum, f_GrowthLineInvalidLevel, f_DailyPtLimit, f_ShootSpiritPayTimes, f_ShootSpiritHP)
};
struct Config_t_common : RowTable<Config_t_common, Item_t_common> {
    // The name under which ConfigText asks for the text; if no text has it, using the table
    // throws.
    static constexpr std::string_view kName = "t_common";
};
