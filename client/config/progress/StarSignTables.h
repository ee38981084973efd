#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Star signs: their stars, their bosses and what those do in a dance round.

enum class Sex_Type : int;

struct Item_t_star_sign : RaisedOddsRow<Item_t_star_sign> {
    u32 f_StarSignID{};
    Cell f_StarSignName_old;
    u32 f_BossID{}; // row of t_star_sign_boss
    u32 f_ActivationID{}; // sign that opens after this one; 0 for none
    u32 f_FrontID{}; // sign before it; 0 for the first
    Cell f_StarsID; // rows of t_light_star: 1|2
    Cell f_ChartTargetMaleID, f_ChartRandomTimesMale;
    Cell f_ChartDropIDM; // rows of t_drop: 1|2
    Cell f_DropNoticeM, f_ChartTargetFemaleID, f_ChartRandomTimesFemale, f_ChartDropIDF;
    Cell f_ResourceName; // the sprite "star_icon_" and this in small letters
    Cell f_DropNoticeF, f_LuckyDrawTimesMale, f_LuckyDrawRewardMaleID, f_LuckyDrawTimesFemale, f_LuckyDrawRewardFemaleID,
        f_OpenTimePeriod;
    u16 f_CoverageType{};
    Cell f_CoverageDate, f_ChangeMaleID, f_ChangeFemaleID, f_FirstDisplayMaleID, f_FirstDisplayFemaleID;

    std::string f_StarSignName() const { return Localise(f_StarSignName_old); }
    FIELDS(f_StarSignID, f_StarSignName_old, f_BossID, f_ActivationID, f_FrontID, f_StarsID, f_ChartTargetMaleID,
        f_ChartRandomTimesMale, f_ChartDropIDM, f_DropNoticeM, f_ChartTargetFemaleID, f_ChartRandomTimesFemale, f_ChartDropIDF,
        f_ResourceName, f_DropNoticeF, f_LuckyDrawTimesMale, f_LuckyDrawRewardMaleID, f_LuckyDrawTimesFemale,
        f_LuckyDrawRewardFemaleID, f_OpenTimePeriod, f_CoverageType, f_CoverageDate, f_ChangeMaleID, f_ChangeFemaleID,
        f_FirstDisplayMaleID, f_FirstDisplayFemaleID)
};
struct Config_t_star_sign : ConfigTable<Config_t_star_sign, &Item_t_star_sign::f_StarSignID> {
    static constexpr std::string_view kName = "t_star_sign";
};

/// The stars of the signs, lit one after the other.
struct Item_t_light_star {
    u32 f_StarID{};
    u32 f_StarType{}; // 1: gives a reward
    u32 f_FrontStarID{}; // 0 for none
    Cell f_PostStarID; // 1|2
    Cell f_StarCoordinate; // x|y
    Cell f_StarName_old;
    u32 f_StarSandNum{}; // star sand that lights it
    Cell f_LightRewardM; // reward texts
    Cell f_LightRewardF;

    std::string f_StarName() const { return Localise(f_StarName_old); }
    FIELDS(f_StarID, f_StarType, f_FrontStarID, f_PostStarID, f_StarCoordinate, f_StarName_old, f_StarSandNum, f_LightRewardM,
        f_LightRewardF)
};
struct Config_t_light_star : ConfigTable<Config_t_light_star, &Item_t_light_star::f_StarID> {
    static constexpr std::string_view kName = "t_light_star";
};

struct Item_t_star_sign_boss {
    u32 f_BossID{};
    Cell f_BossName_old, f_Guard_old;
    Cell f_BloodType; // shown unchanged
    Cell f_Hobby_old, f_Character_old;
    Cell f_BossEquipM; // what it wears for boys, and for girls: 101|102
    Cell f_f_BossEquipF;
    Cell f_BossLanguage; // taunts between bars
    Cell f_DetermineWeight; // how often it gets each judgement in a race
    Cell f_ScoreCoefficient; // factor of its score, by the number of dancers
    u32 f_RandomFrequencyBB{}, f_SkillTriggerProbabilityBB{}, f_RandomFrequencyAU{}, f_SkillTriggerProbabilityAU{},
        f_RandomFrequencyDynamic{}, f_SkillTriggerProbabilityDynamic{};
    Cell f_SkillID; // rows of t_star_sign_skill: 1|2
    Cell f_DanceType_Weight, f_MusicDifficulty;
    Cell f_Fight_Boss_DropID_M; // rows of t_drop: 1|2
    Cell f_Fight_Boss_DropID_F, f_Reward_Num, f_Reward_Weight, f_ReferenceItemID_M, f_ReplaceItemID_M, f_ReferenceItemID_F,
        f_ReplaceItemID_F;
    u32 f_RandomFrequencyGJ{}, f_SkillTriggerProbabilityGJ{};

    std::string f_BossName() const { return Localise(f_BossName_old); }
    std::string f_Guard() const { return Localise(f_Guard_old); }
    std::string f_Hobby() const { return Localise(f_Hobby_old); }
    std::string f_Character() const { return Localise(f_Character_old); }
    FIELDS(f_BossID, f_BossName_old, f_Guard_old, f_BloodType, f_Hobby_old, f_Character_old, f_BossEquipM, f_f_BossEquipF,
        f_BossLanguage, f_DetermineWeight, f_ScoreCoefficient, f_RandomFrequencyBB, f_SkillTriggerProbabilityBB,
        f_RandomFrequencyAU, f_SkillTriggerProbabilityAU, f_RandomFrequencyDynamic, f_SkillTriggerProbabilityDynamic, f_SkillID,
        f_DanceType_Weight, f_MusicDifficulty, f_Fight_Boss_DropID_M, f_Fight_Boss_DropID_F, f_Reward_Num, f_Reward_Weight,
        f_ReferenceItemID_M, f_ReplaceItemID_M, f_ReferenceItemID_F, f_ReplaceItemID_F, f_RandomFrequencyGJ,
        f_SkillTriggerProbabilityGJ)
};
struct Config_t_star_sign_boss : ConfigTable<Config_t_star_sign_boss, &Item_t_star_sign_boss::f_BossID> {
    static constexpr std::string_view kName = "t_star_sign_boss";
};

struct Item_t_star_sign_skill {
    u32 f_SkillID{};
    Cell f_SkillName_old;
    Cell f_SkillIcon; // the sprite "boss_skill_" and this
    Cell f_SkillIllustration_old;
    u16 f_SkillType{}; // 0 if it helps the boss, and else it falls on the dancers
    u32 f_SkillEffect{}; // eBossSkillType
    u32 f_FrenzyCoefficient{}; // factor of the boss's score, in ten-thousandths
    Cell f_CrazyDetermineWeight;
    u32 f_WeakCoefficient{}; // factor of the score, in ten-thousandths
    // Judge windows while it lasts, for bubble BB, audition AU, dynamic DY and track GJ: 0.05|0.1
    Cell f_LaymanDetermineIntervalBB;
    Cell f_LaymanDetermineIntervalAU, f_LaymanDetermineIntervalDY;
    u32 f_SkillDurationBB{}; // how long it lasts in each mode
    u32 f_SkillDurationAU{}, f_SkillDurationDY{};
    Cell f_LaymanDetermineIntervalGJ;
    u32 f_SkillDurationGJ{};

    std::string f_SkillName() const { return Localise(f_SkillName_old); }
    std::string f_SkillIllustration() const { return Localise(f_SkillIllustration_old); }

    const std::vector<float>& KuShouJudgeRangeBB() const;
    const std::vector<float>& KuShouJudgeRangeAu() const;
    const std::vector<float>& KuShouJudgeRangeDynamic() const;

    FIELDS(f_SkillID, f_SkillName_old, f_SkillIcon, f_SkillIllustration_old, f_SkillType, f_SkillEffect, f_FrenzyCoefficient,
        f_CrazyDetermineWeight, f_WeakCoefficient, f_LaymanDetermineIntervalBB, f_LaymanDetermineIntervalAU,
        f_LaymanDetermineIntervalDY, f_SkillDurationBB, f_SkillDurationAU, f_SkillDurationDY, f_LaymanDetermineIntervalGJ,
        f_SkillDurationGJ)

private:
    std::array<Cached<std::vector<float>>, 3> m_judgeRanges;
};
struct Config_t_star_sign_skill : ConfigTable<Config_t_star_sign_skill, &Item_t_star_sign_skill::f_SkillID> {
    static constexpr std::string_view kName = "t_star_sign_skill";
};

/// Clothes that can be made of each sign.
struct Item_t_star_synthetise {
    u32 f_IdentificationID{};
    u32 f_StarTypeID{}; // row of t_star_sign
    Sex_Type f_Sex{};
    u32 f_SynthetiseID{}, f_SynthetiseClothesType{}, f_SynthetiseComponentType{};
    Cell f_SynthetiseClothesPicture;
    FIELDS(f_IdentificationID, f_StarTypeID, Width<u32>(f_Sex), f_SynthetiseID, f_SynthetiseClothesType,
        f_SynthetiseComponentType, f_SynthetiseClothesPicture)
};
struct Config_t_star_synthetise : RowTable<Config_t_star_synthetise, Item_t_star_synthetise> {
    static constexpr std::string_view kName = "t_star_synthetise";

    Rows<Item_t_star_synthetise> GetByStarSign(i32 starSignId) const;
};
