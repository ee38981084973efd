#pragma once
#include <span>

#include "client/dance/round/Score.h"

namespace Dance {
struct BossNode;
}

namespace Dance::MusicTool {

struct MusicData;
struct TrackDanceEditorData;
struct VOSNote;

/// One thing that a song asks for: a note, the press or the release of a held bubble, or a group of arrows.
struct ScoreStep {
    i32 m_node = 0; // Its place in the chart, where rests count too.
    float m_time = 0; // It is on the music clock.
    u64 m_points = 0; // A hit brings them.
    u8 m_keys = 1; // They are the arrows of a group, or what a note adds to the combo.
    bool m_isSpecial = false; // It is a critical note, or a show-time group.
    bool m_endsRun = false; // It is the last of a run of critical notes.
    bool m_isPress = false; // It begins a held bubble, and the next step ends that.
    bool m_isRest = false; // It lies in a rest or a show time of a track, where a boss does nothing.
};

/// How a dancer does who takes the steps one after the other.
struct StepTally {
    u32 m_combo = 0, m_runHits = 0;
    bool m_isBroken = false; // A note of this run was missed, so the others count as plain ones.

    /// Returns the step's score, without the bonus for its run.
    i32 Take(const ScoreRules& rules, const ScoreStep& step, eNoteJudgeLevel level);
    /// Returns the bonus for the run that this step ends, if it ends one, and begins the next run.
    i32 TakeBonus(const ScoreRules& rules, const ScoreStep& step);
};

/// What a song asks of a dancer in one mode, and what it pays. Players and bosses are scored by it, and so are the server's own
/// dancers.
struct ScoreSheet {
    eDanceGameMode m_mode{};
    ScoreRules m_rules;
    LoveRules m_love;
    std::vector<ScoreStep> m_steps; // They are in the order of their nodes.

    ScoreSheet() = default;
    explicit ScoreSheet(eDanceGameMode mode) : m_mode(mode), m_rules(ScoreRules::Of(mode)), m_love(LoveRules::Of(mode)) {}

    /// Returns the first step of a node. A rest has none, and raises an error.
    const ScoreStep& StepOf(i32 node) const;
    i32 BestScore() const;
    u32 BestCombo() const;
    /// Fills in the scores of a boss, who makes one judgement for each node. The ratio is in ten-thousandths.
    void ScoreBoss(std::vector<BossNode>& script, i32 ratio) const;
};

/// Returns what the arrows of a burst group pay.
u64 BurstPointsOf(u64 common, u64 reversed, u64 doubled);

// In a couple round no note is critical.
ScoreSheet BubbleSheet(const MusicData& chart, i32 difficulty, bool isForCouples);
ScoreSheet TrackSheet(const MusicData& chart, const TrackDanceEditorData& lines, i32 difficulty, bool isForCouples);
ScoreSheet LaneSheet(const MusicData& chart, std::span<const VOSNote> notes);
ScoreSheet ArrowSheet(eDanceGameMode mode, const MusicData& chart, i32 difficulty, bool isDeath, i32 reverseKeys);

} // namespace Dance::MusicTool
