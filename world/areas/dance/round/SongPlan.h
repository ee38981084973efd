#pragma once
#include "client/dance/charts/ScoreSheet.h"
#include "client/protocol/room/RoomRecords.h"

struct Config_t_system_config;

namespace Dance::MusicTool {
struct MusicData;
struct TrackDanceEditorData;
struct VOSMusicData;
} // namespace Dance::MusicTool

namespace World {

/// What a round asks of its dancers. Residents and bosses dance by it, and grades are measured against it.
struct SongPlan : Dance::MusicTool::ScoreSheet {
    /// The charts of a song. The lane mode and the track mode have one of their own, which others need not read.
    struct Sheets {
        Shared<const Dance::MusicTool::MusicData> m_song;
        Shared<const Dance::MusicTool::VOSMusicData> m_lanes;
        Shared<const Dance::MusicTool::TrackDanceEditorData> m_track;
    };

    SongPlan() = default;
    SongPlan(const Sheets& sheets, const DanceInfo& dance, bool isDeath, bool isForCouples);

    /// Returns whether the mark is of a held track note that was released early, which ends the combo.
    bool IsLetGo(const RankMark& mark) const;
    u32 LoveOf(eNoteJudgeLevel level, u8 keys, u32 combo) const;

    i32 m_bestScore = 0;
    float m_seconds = 0;
    Shared<const Dance::MusicTool::MusicData> m_chart; // It is null if the song has none.
};

/// Returns a tuning value that is one number, or 0.
u32 TuningNumber(const Config_t_system_config& tuning, u32 id);

} // namespace World
