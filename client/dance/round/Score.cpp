#include "client/dance/round/Score.h"

namespace Dance {

u32 ScoreRules::JudgeRatio(eNoteJudgeLevel level) const
{
    switch (level) {
    case eNoteJudgeLevel::Perfect: return m_perfect;
    case eNoteJudgeLevel::Great: return m_great;
    case eNoteJudgeLevel::Cool: return m_cool;
    case eNoteJudgeLevel::Bad: return m_bad;
    default: return 0;
    }
}

u32 ScoreRules::GetComboRatio(u32 combo) const
{
    return m_rule == ComboRule::Notes ? MusicTool::NoteComboRatio(m_combos, combo) : MusicTool::ArrowComboRatio(m_combos, combo);
}

i32 ScoreRules::ComboLevel(u32 combo) const
{
    const auto reached = std::ranges::find_if(m_combos, [&](const MusicTool::ComboRatio& entry) { return entry.combo >= combo; });
    return static_cast<i32>(reached - m_combos.begin());
}

i32 ScoreRules::Of(u64 points, eNoteJudgeLevel level, u32 combo, bool isSpecial) const
{
    return Score(points, JudgeRatio(level), GetComboRatio(combo), isSpecial ? std::optional(m_special) : std::nullopt);
}

} // namespace Dance
