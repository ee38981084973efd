#pragma once
#include "client/dance/charts/ComboRatio.h"
#include "client/dance/charts/JudgeWindows.h"

// The arithmetic that all modes share. Products are formed in 64 bits, and quotients are cut to whole points.

namespace Dance {

/// Returns points × judge % × combo %, and × special % for a critical note or a show-time group.
constexpr i32 Score(u64 points, u32 judgeRatio, u32 comboRatio, std::optional<u32> specialRatio = {})
{
    const u64 raw = points * judgeRatio * comboRatio;
    return static_cast<i32>(specialRatio ? raw * *specialRatio / 1'000'000 : raw / 10'000);
}

/// Applies a coefficient in parts of 10,000, as the boss's skills and score ratios are given.
constexpr i32 ScaleScore(i32 score, i64 coefficient) { return static_cast<i32>(score * coefficient / 10'000); }

/// Returns the bonus for a run of critical hits.
constexpr i32 CritBonus(u32 hits, u32 pointsPerHit, u32 runRatio)
{
    return static_cast<i32>(u64{hits} * pointsPerHit * runRatio / 100);
}

/// Notes take the ratio of the last entry below the combo; arrows take that of the last entry up to it.
enum class ComboRule : u8 { Notes, Arrows };

/// A mode's ratios, in per cent.
struct ScoreRules {
    ComboRule m_rule = ComboRule::Notes;
    u32 m_perfect = 0, m_great = 0, m_cool = 0, m_bad = 0;
    u32 m_special = 100; // for critical notes, show-time groups and crazy groups
    std::vector<MusicTool::ComboRatio> m_combos;

    /// Takes any list of entries with `combo` and `ratio`.
    void SetCombos(const auto& list)
    {
        m_combos.clear();
        for (const auto& entry : list)
            m_combos.push_back({entry.combo, entry.ratio});
    }

    u32 JudgeRatio(eNoteJudgeLevel level) const;
    u32 GetComboRatio(u32 combo) const;
    /// Returns the number of entries below the combo. It chooses the foot effect and the colour of the combo.
    i32 ComboLevel(u32 combo) const;
    /// The combo counts this hit too.
    i32 Of(u64 points, eNoteJudgeLevel level, u32 combo, bool isSpecial = false) const;
};

} // namespace Dance
