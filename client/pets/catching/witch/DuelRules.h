#pragma once
#include "client/dance/charts/JudgeWindows.h"

/// What a fighter does in an exchange. The rows of arrows are indexed by it.
ENUM(eChallengeWitchAttType, int, None = -1, Attack, Defense, Remedy)

namespace Dance {

struct DuelMove {
    eChallengeWitchAttType action = eChallengeWitchAttType::None;
    eNoteJudgeLevel level = eNoteJudgeLevel::Miss;
    u32 perfects = 0; // The run of Perfects with this one.
};

/// The figures of the duel with the witch. Ratios are in percent.
struct DuelRules {
    i32 MaxHp = 100, BaseATK = 0, BaseDEF = 0, BaseHPS = 0, CritRatio = 100;
    std::vector<i32> RatioATK, RatioDEF, RatioHPS; // By the judgement, from Perfect to Bad.
    std::vector<i32> PerfectRatioATK, PerfectRatioDEF, PerfectRatioHPS; // By the run of Perfects, from 1.
    std::vector<i32> ListCritWeight; // The first one is that of a critical hit.
    std::vector<i32> m_witchLevels,
        m_witchActions; // The weights of the witch's judgements, from Perfect to Miss, and of her actions.

    static DuelRules Read(); // From the settings.
    static i32 GetRandomIndex(const std::vector<i32>& weights); // -1 if there is no weight.

    struct Hit {
        i32 m_damage = 0;
        bool m_isCritical = false;
    };
    /// A defence in the same exchange lets only a part of an attack through.
    Hit Attack(const DuelMove& attacker, const DuelMove& defender) const;
    i32 Damage(const DuelMove& attacker, const DuelMove& defender, i32 critical) const;
    i32 Heal(const DuelMove& healer) const;
    DuelMove DrawWitchMove() const; // Her run of Perfects is counted in the duel.
};

} // namespace Dance
