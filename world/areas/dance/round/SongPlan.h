#pragma once
#include "client/dance/round/Score.h"
#include "client/protocol/room/RoomRecords.h"

struct Config_t_system_config;

namespace Dance::MusicTool {
struct MusicData;
struct TrackDanceEditorData;
struct VOSMusicData;
} // namespace Dance::MusicTool

namespace GMClient {
struct RankMark;
}

namespace World {

/// What a song asks of a dancer in one mode. Residents and bosses dance by it, and grades are measured against it.
struct SongPlan {
    /// One judged note or group of arrows.
    struct Step {
        float m_time = 0; // It is on the music clock.
        u32 m_points = 0;
        u8 m_keys = 1;
        bool m_isSpecial = false;
        bool m_endsRun = false; // It is the last of a run of critical notes.
        // Only bubbles have the rest.
        bool m_isPress = false; // It begins a held bubble, and the next step ends that.
        std::size_t m_node = 0; // The note's index in the chart, where rests count too.
    };
    /// How a dancer has done in the current run of critical notes.
    struct Run {
        u32 m_hits = 0;
        bool m_isBroken = false;
    };

    /// The charts of a song. The lane mode and the track mode have one of their own, which others need not read.
    struct Sheets {
        Shared<const Dance::MusicTool::MusicData> m_song;
        Shared<const Dance::MusicTool::VOSMusicData> m_lanes;
        Shared<const Dance::MusicTool::TrackDanceEditorData> m_track;
    };

    SongPlan() = default;
    SongPlan(const Sheets& sheets, const DanceInfo& dance, bool isDeath, bool isForCouples, const Config_t_system_config& tuning);

    /// The combo counts this step too. After a Miss the rest of a critical run counts as plain notes.
    i32 ScoreOf(const Step& step, eNoteJudgeLevel level, u32 combo, Run& run) const;
    /// Returns the bonus for the run that this step ends, if it ends one, and begins the next run.
    i32 TakeBonus(const Step& step, Run& run) const;
    /// In the arrow modes only a Perfect keeps the combo; with notes anything but a Miss does.
    bool KeepsCombo(eNoteJudgeLevel level) const;
    /// Returns what a hit adds to the combo. A held note on a track adds all of its steps.
    u32 ComboOf(u8 keys) const { return m_isTrack ? keys : 1; }
    /// Returns whether the mark is of a held track note that was released early, which ends the combo.
    bool IsLetGo(const RankMark& mark) const;
    u32 LoveOf(eNoteJudgeLevel level, u8 keys, u32 combo) const;

    std::vector<Step> m_steps;
    Dance::ScoreRules m_rules;
    i32 m_bestScore = 0;
    float m_seconds = 0;
    Shared<const Dance::MusicTool::MusicData> m_chart; // It is null if the song has none.

private:
    void PlanArrows(
        const Dance::MusicTool::MusicData& chart, const DanceInfo& dance, bool isDeath, const Config_t_system_config& tuning);
    void PlanTrack(const Sheets& sheets, const DanceInfo& dance, bool isForCouples, const Config_t_system_config& tuning);
    void PlanLanes(const Sheets& sheets, const DanceInfo& dance, const Config_t_system_config& tuning);
    void MarkRunEnds();
    void PlanRace(const Dance::MusicTool::MusicData& chart, const DanceInfo& dance, const Config_t_system_config& tuning);
    void PlanBubbles(const Dance::MusicTool::MusicData& chart, const DanceInfo& dance, bool isForCouples,
        const Config_t_system_config& tuning);
    i32 PerfectScore() const;

    std::array<u32, 5> m_love{}; // It is indexed by eNoteJudgeLevel.
    u32 m_loveCombo = 0;
    u32 m_bonusPerHit = 0, m_bonusRatio = 0;
    bool m_isTrack = false;
    bool m_isRace = false;
};

/// Returns a tuning value that is one number, or 0.
u32 TuningNumber(const Config_t_system_config& tuning, u32 id);

} // namespace World
