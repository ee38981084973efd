/*
 * Holds the figures that turn a danced round into score, grade and reward, as one record and the
 * table that hands it out. A reader takes the row from Config() and uses its members directly: u32
 * members are numbers already, while Cell members are still text that has to be split. Many kinds
 * of value come back for several modes under another prefix; those without a prefix form the plain
 * group. Nothing is calculated or cached here.
 */
#pragma once
#include "client/config/ConfigTable.h"

// The numbers of a round's settlement.

/// One wide row. Columns that end in EvaluateSection are lists of numbers; the first is the percentage of the chart's
/// total score that the grade needs. Groups: plain, AU audition, Dynamic, Trajectory track, SA burst audition, V lanes.
struct Item_t_settlement_coefficient {
    // The members switch between u32 and Cell again and again because they stand in the order of
    // the FIELDS list below. The {} starts each number at 0. They are unsigned, so a difference
    // must not fall below 0: 3 - 5 gives 4294967294.
    u32 f_CoefficientID{}, f_PerfectAccuracy{}, f_GreatAccuracy{}, f_CoolAccuracy{}, f_BadAccuracy{}, f_MissAccuracy{},
        f_ExpBaseValue{}, f_GoldBaseValue{}, f_RankBaseCoefficient{};
    // With a first number of 80, a chart with a total score of 50000 needs 40000 points for the
    // grade. No accessor here parses these lists, so the code that reads them has to split the
    // text.
    Cell f_SEvaluateSection, f_AEvaluateSection, f_BEvaluateSection, f_CEvaluateSection, f_DEvaluateSection;
    // The five grade coefficients exist only in this plain group; the modes bring grade sections
    // of their own but no such coefficients. The mode coefficients of Bubble, AU and Dynamic stand
    // here too, those of Trajectory and VOS stand in their own groups, and SA has none.
    u32 f_SEvaluateCoefficient{}, f_AEvaluateCoefficient{}, f_BEvaluateCoefficient{}, f_CEvaluateCoefficient{},
        f_DEvaluateCoefficient{}, f_TimeBaseCoefficient{}, f_BubbleModeCoefficient{}, f_AUModeCoefficient{},
        f_DynamicModeCoefficient{}, f_OneStarCoefficient{}, f_TwoStarCoefficient{}, f_ThreeStarCoefficient{}, f_SingleBaseScore{},
        f_DoubleBondBasisScore{}, f_LongBondBasisScore{}, f_SlipBondBasisScore{}, f_BubblePerfectCoefficient{},
        f_BubbleGreateCoefficient{}, f_BubbleCoolCoefficient{}, f_BubbleBadCoefficient{};
    // Bubble, Trajectory and VOS each have this pair of combo cells; AU, Dynamic and SA have one
    // ContinuationPerfect cell instead.
    Cell f_BubbleComboNum, f_BubbleComboCoefficient;
    u32 f_BubbleBurstScore{}, f_BubbleBurstCoefficient{}, f_BubbleRewardCoefficient{};
    // Text here, whereas f_DynamicBaseScore is a single number and SA has three separate numbers,
    // so the base scores of the modes cannot be read in one common way.
    Cell f_AUBaseScore;
    u32 f_AUPerfectCoefficient{}, f_AUGreateCoefficient{}, f_AUCoolCoefficient{}, f_AUBadCoefficient{};
    Cell f_AUContinuationPerfect;
    u32 f_AUShowTimeCoefficient{};
    Cell f_AUSEvaluateSection, f_AUAEvaluateSection, f_AUBEvaluateSection, f_AUCEvaluateSection, f_AUDEvaluateSection;
    // Only Dynamic has storage columns. Their coefficients run on to Miss, while its score
    // coefficients end at Bad. The value for a miss is unsigned like the rest, so a loss can only
    // come from how it is applied, not from its sign.
    u32 f_DynamicBaseScore{}, f_DynamicPerfectCoefficient{}, f_DynamicGreateCoefficient{}, f_DynamicCoolCoefficient{},
        f_DynamicBadCoefficient{}, f_DynamicCrazyTimeCoefficient{}, f_DynamicBaseStorage{}, f_DynamicPerfectStorageCoefficient{},
        f_DynamicGreateStorageCoefficient{}, f_DynamicCoolStorageCoefficient{}, f_DynamicBadStorageCoefficient{},
        f_DynamicMissStorageCoefficient{}, f_1StarDynamicStorageValue{}, f_2StarDynamicStorageValue{},
        f_3StarDynamicStorageValue{};
    Cell f_DynamicSEvaluateSection, f_DynamicAEvaluateSection, f_DynamicBEvaluateSection, f_DynamicCEvaluateSection,
        f_DynamicDEvaluateSection;
    // The star scores of four groups stand together here, apart from the other columns of those
    // groups; Trajectory, SA and VOS keep theirs in their own runs. The audition ones begin with
    // f_Au, which a case-sensitive search for f_AU misses.
    u32 f_BubbleStarScore1{}, f_BubbleStarScore2{}, f_BubbleStarScore3{}, f_AuStarScore1{}, f_AuStarScore2{}, f_AuStarScore3{},
        f_DynamicStarScore1{}, f_DynamicStarScore2{}, f_DynamicStarScore3{}, f_ActivityStarScore1{}, f_ActivityStarScore2{},
        f_ActivityStarScore3{};
    // f_DynamicContinuationPerfect stands apart from the other Dynamic cells. Moving it next to
    // them would break the match between the declarations and FIELDS.
    Cell f_DynamicContinuationPerfect, f_TrajectorySEvaluateSection, f_TrajectoryAEvaluateSection, f_TrajectoryBEvaluateSection,
        f_TrajectoryCEvaluateSection, f_TrajectoryDEvaluateSection;
    u32 f_TrajectoryPerfectCoefficient{}, f_TrajectoryGreateCoefficient{}, f_TrajectoryCoolCoefficient{},
        f_TrajectoryBadCoefficient{};
    Cell f_TrajectoryComboNum, f_TrajectoryComboCoefficient;
    // The base scores ending in GJ repeat the four plain ones, f_SingleBaseScore to
    // f_SlipBondBasisScore, and add f_DoubleLongBondBasisScoreGJ, which has no plain counterpart.
    u32 f_TrajectoryBurstScore{}, f_TrajectoryBurstCoefficient{}, f_TrajectoryRewardCoefficient{}, f_TrajectoryModeCoefficient{},
        f_SingleBaseScoreGJ{}, f_DoubleBondBasisScoreGJ{}, f_LongBondBasisScoreGJ{}, f_SlipBondBasisScoreGJ{},
        f_DoubleLongBondBasisScoreGJ{}, f_TrajectoryStarScore1{}, f_TrajectoryStarScore2{}, f_TrajectoryStarScore3{},
        f_DailySongClear{};
    // Search for these five by EvaluateSection, since the prefix f_SA does not find
    // f_ASAEvaluateSection.
    Cell f_SASEvaluateSection, f_ASAEvaluateSection, f_SABEvaluateSection, f_SACEvaluateSection, f_SADEvaluateSection;
    u32 f_SAPerfectCoefficient{}, f_SAGreateCoefficient{}, f_SACoolCoefficient{}, f_SABadCoefficient{};
    Cell f_SAContinuationPerfect;
    u32 f_SAShowTimeCoefficient{}, f_SACommonBaseScore{}, f_SADoubleBaseScore{}, f_SABackBaseScore{}, f_SAStarScore1{},
        f_SAStarScore2{}, f_SAStarScore3{};
    // These grade lists begin with f_V alone, so a search for f_VOS finds the rest of the group
    // but not them.
    Cell f_VSEvaluateSection, f_VAEvaluateSection, f_VBEvaluateSection, f_VCEvaluateSection, f_VDEvaluateSection;
    u32 f_VOSModeCoefficient{}, f_VOSPerfectCoefficient{}, f_VOSGreateCoefficient{}, f_VOSCoolCoefficient{},
        f_VOSBadCoefficient{};
    Cell f_VOSComboNum, f_VOSComboCoefficient;
    u32 f_VOSBurstScore{}, f_VOSBurstCoefficient{}, f_VOSRewardCoefficient{}, f_VOSStarScore1{}, f_VOSStarScore2{},
        f_VOSStarScore3{};
    // Names each member once, in the order of declaration. FIELDS can work only on the names it is
    // given, so a new column goes into both places at the same position.
    FIELDS(f_CoefficientID, f_PerfectAccuracy, f_GreatAccuracy, f_CoolAccuracy, f_BadAccuracy, f_MissAccuracy, f_ExpBaseValue,
        f_GoldBaseValue, f_RankBaseCoefficient, f_SEvaluateSection, f_AEvaluateSection, f_BEvaluateSection, f_CEvaluateSection,
        f_DEvaluateSection, f_SEvaluateCoefficient, f_AEvaluateCoefficient, f_BEvaluateCoefficient, f_CEvaluateCoefficient,
        f_DEvaluateCoefficient, f_TimeBaseCoefficient, f_BubbleModeCoefficient, f_AUModeCoefficient, f_DynamicModeCoefficient,
        f_OneStarCoefficient, f_TwoStarCoefficient, f_ThreeStarCoefficient, f_SingleBaseScore, f_DoubleBondBasisScore,
        f_LongBondBasisScore, f_SlipBondBasisScore, f_BubblePerfectCoefficient, f_BubbleGreateCoefficient,
        f_BubbleCoolCoefficient, f_BubbleBadCoefficient, f_BubbleComboNum, f_BubbleComboCoefficient, f_BubbleBurstScore,
        f_BubbleBurstCoefficient, f_BubbleRewardCoefficient, f_AUBaseScore, f_AUPerfectCoefficient, f_AUGreateCoefficient,
        f_AUCoolCoefficient, f_AUBadCoefficient, f_AUContinuationPerfect, f_AUShowTimeCoefficient, f_AUSEvaluateSection,
        f_AUAEvaluateSection, f_AUBEvaluateSection, f_AUCEvaluateSection, f_AUDEvaluateSection, f_DynamicBaseScore,
        f_DynamicPerfectCoefficient, f_DynamicGreateCoefficient, f_DynamicCoolCoefficient, f_DynamicBadCoefficient,
        f_DynamicCrazyTimeCoefficient, f_DynamicBaseStorage, f_DynamicPerfectStorageCoefficient,
        f_DynamicGreateStorageCoefficient, f_DynamicCoolStorageCoefficient, f_DynamicBadStorageCoefficient,
        f_DynamicMissStorageCoefficient, f_1StarDynamicStorageValue, f_2StarDynamicStorageValue, f_3StarDynamicStorageValue,
        f_DynamicSEvaluateSection, f_DynamicAEvaluateSection, f_DynamicBEvaluateSection, f_DynamicCEvaluateSection,
        f_DynamicDEvaluateSection, f_BubbleStarScore1, f_BubbleStarScore2, f_BubbleStarScore3, f_AuStarScore1, f_AuStarScore2,
        f_AuStarScore3, f_DynamicStarScore1, f_DynamicStarScore2, f_DynamicStarScore3, f_ActivityStarScore1, f_ActivityStarScore2,
        f_ActivityStarScore3, f_DynamicContinuationPerfect, f_TrajectorySEvaluateSection, f_TrajectoryAEvaluateSection,
        f_TrajectoryBEvaluateSection, f_TrajectoryCEvaluateSection, f_TrajectoryDEvaluateSection, f_TrajectoryPerfectCoefficient,
        f_TrajectoryGreateCoefficient, f_TrajectoryCoolCoefficient, f_TrajectoryBadCoefficient, f_TrajectoryComboNum,
        f_TrajectoryComboCoefficient, f_TrajectoryBurstScore, f_TrajectoryBurstCoefficient, f_TrajectoryRewardCoefficient,
        f_TrajectoryModeCoefficient, f_SingleBaseScoreGJ, f_DoubleBondBasisScoreGJ, f_LongBondBasisScoreGJ,
        f_SlipBondBasisScoreGJ, f_DoubleLongBondBasisScoreGJ, f_TrajectoryStarScore1, f_TrajectoryStarScore2,
        f_TrajectoryStarScore3, f_DailySongClear, f_SASEvaluateSection, f_ASAEvaluateSection, f_SABEvaluateSection,
        f_SACEvaluateSection, f_SADEvaluateSection, f_SAPerfectCoefficient, f_SAGreateCoefficient, f_SACoolCoefficient,
        f_SABadCoefficient, f_SAContinuationPerfect, f_SAShowTimeCoefficient, f_SACommonBaseScore, f_SADoubleBaseScore,
        f_SABackBaseScore, f_SAStarScore1, f_SAStarScore2, f_SAStarScore3, f_VSEvaluateSection, f_VAEvaluateSection,
        f_VBEvaluateSection, f_VCEvaluateSection, f_VDEvaluateSection, f_VOSModeCoefficient, f_VOSPerfectCoefficient,
        f_VOSGreateCoefficient, f_VOSCoolCoefficient, f_VOSBadCoefficient, f_VOSComboNum, f_VOSComboCoefficient, f_VOSBurstScore,
        f_VOSBurstCoefficient, f_VOSRewardCoefficient, f_VOSStarScore1, f_VOSStarScore2, f_VOSStarScore3)
};
// Names no key member, unlike the tables built on ConfigTable, so f_CoefficientID plays no part in
// choosing the row: with rows 7 and 3 in that order, Config() gives row 7.
struct Config_t_settlement_coefficient : RowTable<Config_t_settlement_coefficient, Item_t_settlement_coefficient> {
    static constexpr std::string_view kName = "t_settlement_coefficient";

    /// The one row that counts: the first.
    Row<Item_t_settlement_coefficient> Config() const { return FirstRow(); }
};
