#pragma once
#include "client/dance/charts/ComboRatio.h"
#include "client/dance/charts/JudgeWindows.h"

enum class eDanceGameMode : i32;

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

/// Notes take the ratio of the last entry below the combo; arrows take that of the last entry up to it. A race is scored like
/// notes, but by the combo before the hit, which a rider learns from the server.
enum class ComboRule : u8 { Notes, Arrows, Race };

/// A mode's settings. Ratios are in per cent.
struct ScoreRules {
    ComboRule m_rule = ComboRule::Notes;
    u32 m_perfect = 0, m_great = 0, m_cool = 0, m_bad = 0;
    u32 m_special = 100; // for critical notes, show-time groups and crazy groups
    std::vector<MusicTool::ComboRatio> m_combos;
    u32 m_runPoints = 0, m_runRatio = 0; // They make the bonus for a run of critical notes.
    u32 m_keyPoints = 0; // Only the dynamic mode pays each arrow by itself.

    static ScoreRules Of(eDanceGameMode mode);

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
    i32 RunBonus(u32 hits) const { return CritBonus(hits, m_runPoints, m_runRatio); }
    /// In the arrow modes only a Perfect keeps the combo; with notes anything but a Miss does.
    bool KeepsCombo(eNoteJudgeLevel level) const;
    /// Returns what a hit adds to the combo. A held note on a track adds all of its steps; a group of arrows adds one.
    u32 HitsOf(u8 keys) const { return m_rule == ComboRule::Arrows ? 1 : std::max<u8>(keys, 1); }
};

/// The love that couples earn in a mode. Some modes bring none.
struct LoveRules {
    u32 m_comboLevel = 0; // Notes bring love from the next combo on.
    std::array<u32, 5> m_love{}; // It is indexed by eNoteJudgeLevel.
    std::vector<float> m_thresholds; // A team's love level rises at these shares of the most love.

    static LoveRules Of(eDanceGameMode mode);

    u32 OfLevel(eNoteJudgeLevel level) const { return m_love.at(static_cast<std::size_t>(level)); }
    /// Returns the love of a note's last hits. The combo counts them.
    u32 OfNote(eNoteJudgeLevel level, u32 hits, u32 combo) const
    {
        return OfLevel(level) * std::min(hits, combo - std::min(combo, m_comboLevel));
    }
    u32 OfGroup(eNoteJudgeLevel level, u32 keys) const { return OfLevel(level) * keys / 100; }
};

} // namespace Dance
