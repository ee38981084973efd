#pragma once
#include "client/config/ConfigTable.h"

// Star signs: what their bosses do in a dance round.

struct Item_t_star_sign_skill {
    u32 f_SkillID{};
    Cell f_SkillName_old;
    Cell f_SkillIcon;                                          // the sprite "boss_skill_" and this
    Cell f_SkillIllustration_old;
    u16 f_SkillType{};
    u32 f_SkillEffect{}, f_FrenzyCoefficient{};
    Cell f_CrazyDetermineWeight;
    u32 f_WeakCoefficient{};                                   // factor of the score, in ten-thousandths
    // Judge windows while it lasts, for bubble BB, audition AU, dynamic DY and track GJ: 0.05|0.1
    Cell f_LaymanDetermineIntervalBB;
    Cell f_LaymanDetermineIntervalAU, f_LaymanDetermineIntervalDY;
    u32 f_SkillDurationBB{};                                   // how long it lasts in each mode
    u32 f_SkillDurationAU{}, f_SkillDurationDY{};
    Cell f_LaymanDetermineIntervalGJ;
    u32 f_SkillDurationGJ{};

    std::string f_SkillName() const { return Localise(f_SkillName_old); }
    std::string f_SkillIllustration() const { return Localise(f_SkillIllustration_old); }

    const std::vector<float>& KuShouJudgeRangeBB() const;
    const std::vector<float>& KuShouJudgeRangeAu() const;
    const std::vector<float>& KuShouJudgeRangeDynamic() const;

    FIELDS(f_SkillID, f_SkillName_old, f_SkillIcon, f_SkillIllustration_old, f_SkillType, f_SkillEffect,
           f_FrenzyCoefficient, f_CrazyDetermineWeight, f_WeakCoefficient, f_LaymanDetermineIntervalBB,
           f_LaymanDetermineIntervalAU, f_LaymanDetermineIntervalDY, f_SkillDurationBB, f_SkillDurationAU,
           f_SkillDurationDY, f_LaymanDetermineIntervalGJ, f_SkillDurationGJ)

private:
    std::array<Cached<std::vector<float>>, 3> m_judgeRanges;
};
struct Config_t_star_sign_skill : ConfigTable<Config_t_star_sign_skill, &Item_t_star_sign_skill::f_SkillID> {
    static constexpr std::string_view kName = "t_star_sign_skill";
};
