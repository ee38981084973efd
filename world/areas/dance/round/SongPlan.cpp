/*
 * Turns a song's charts and a room's dance settings into the steps that a round expects, then
 * answers questions about single marks against them. The constructor picks a sheet builder by mode
 * and reads the best score off the finished sheet, which works because the base is built before
 * the members. The song's chart must not be null there, while the track and lane charts may be.
 */
#include "world/areas/dance/round/SongPlan.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TrackRounds.h"
#include "client/dance/charts/VOSMusicData.h"
#include "client/dance/track/TrackPoints.h"

namespace World {

namespace {

using Dance::MusicTool::ScoreSheet;

/// A rider is judged at the end of a note, and each note adds one to the combo.
ScoreSheet RaceSheet(const Dance::MusicTool::MusicData& chart, i32 difficulty)
{
    ScoreSheet sheet(eDanceGameMode::Ride);
    // The node number is the count of steps so far. A note at index 8 with a duration of 4 is
    // timed at index 12 of its beat.
    for (const TrackNote& note : chart.TrackNotes(difficulty))
        sheet.m_steps.push_back({.m_node = static_cast<i32>(sheet.m_steps.size()),
            .m_time = chart.TimeOf(note.Beat, note.NoteIndex + note.Duration),
            .m_points = Dance::MusicTool::TrackPointsOf(note)});
    return sheet;
}

ScoreSheet SheetOf(const SongPlan::Sheets& sheets, const DanceInfo& dance, bool isDeath, bool isForCouples)
{
    using enum eDanceGameMode;
    const i32 level = dance.m_nMusicLevel;
    switch (const auto mode = static_cast<eDanceGameMode>(dance.m_nMusicMode)) {
    case Audition:
    case BurstAu:
    case Dynamic: return Dance::MusicTool::ArrowSheet(mode, *sheets.m_song, level, isDeath, dance.m_nReverseKey);
    case Ride: return RaceSheet(*sheets.m_song, level);
    case Track:
        // Without a track chart the sheet has its mode but gets no steps from here.
        return sheets.m_track ? Dance::MusicTool::TrackSheet(*sheets.m_song, *sheets.m_track, level, isForCouples)
                              : ScoreSheet(Track);
    case VOS:
        return sheets.m_lanes ? Dance::MusicTool::LaneSheet(*sheets.m_song, sheets.m_lanes->GetScoreNotes(level))
                              : ScoreSheet(VOS);
    default: return Dance::MusicTool::BubbleSheet(*sheets.m_song, level, isForCouples);
    }
}

} // namespace

u32 TuningNumber(const Config_t_system_config& tuning, u32 id)
{
    const Row<Item_t_system_config> row = tuning.GetConfig(id);
    // A missing row reads as 0, so a caller can't tell it from a row that says 0.
    return row ? ParseOrZero<u32>(row->f_value) : 0;
}

SongPlan::SongPlan(const Sheets& sheets, const DanceInfo& dance, bool isDeath, bool isForCouples)
    : ScoreSheet(SheetOf(sheets, dance, isDeath, isForCouples)), m_bestScore(BestScore()), m_seconds(sheets.m_song->Duration),
      m_chart(sheets.m_song)
{}

bool SongPlan::IsLetGo(const RankMark& mark) const
{
    // The node type is read as a track channel, hence the mode is tested first. The temporary note
    // exists just to ask whether that channel is a held one.
    return m_mode == eDanceGameMode::Track && TrackNote{.Channel = static_cast<eTrackChannelType>(mark.m_nNodeType)}.IsLong() &&
           !mark.isShowTime;
}

u32 SongPlan::LoveOf(eNoteJudgeLevel level, u8 keys, u32 combo) const
{
    // Under the arrow rule the combo plays no part.
    return m_rules.m_rule == Dance::ComboRule::Arrows ? m_love.OfGroup(level, keys)
                                                      : m_love.OfNote(level, m_rules.HitsOf(keys), combo);
}

} // namespace World
