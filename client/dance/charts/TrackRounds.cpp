/*
 * Loads the line chart of the track mode, drops what cannot be drawn, and answers which rounds,
 * links and note types apply at a difficulty. Decode works from the inside out, lines first and
 * then the rounds that contain them. Positions are compared in quarters, for which a beat and its
 * note index are folded into one number.
 */
#include "client/dance/charts/TrackRounds.h"

#include "client/assets/ChartFile.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/NoteLimits.h"

namespace Dance::MusicTool {

namespace {

constexpr i32 kMostSegments = 2000;
constexpr float kShortestTrack = 8, kLongestTrack = 1'000'000; // A track is resampled every few units.

bool IsDrawable(const TrackRoundLine& line)
{
    // The cheap checks come first, so the length is measured only for a line with a bounded number
    // of valid points.
    return line.Points.size() >= 2 && line.Points.size() <= ChartFile::kMostEntries && line.Segments >= 0 &&
           line.Segments <= kMostSegments && std::isfinite(line.Ratio) && std::ranges::all_of(line.Points, ChartFile::IsPoint) &&
           std::ranges::all_of(line.CtrlPoints, ChartFile::IsPoint) && LinePointData(line.Points).GetLength() <= kLongestTrack;
}

} // namespace

LinePointData TrackRound::JoinedLines() const
{
    // The lines are put end to end in list order, so the last point of one is followed directly by
    // the first of the next.
    LinePointData joined;
    for (const TrackRoundLine& line : LineList)
        joined.PointList.insert(joined.PointList.end(), line.Points.begin(), line.Points.end());
    return joined;
}

bool TrackRound::Holds(const TrackNote& note) const
{
    const i32 quarter = QuarterOf(note.Beat, note.NoteIndex) - QuarterOf(Beat, NoteIndex);
    // A round with a duration of 8 holds notes 0 to 8 quarters after its start. A note on the
    // border of two adjoining rounds therefore lies in both.
    return quarter >= 0 && quarter <= Duration;
}

Shared<const TrackDanceEditorData> TrackDanceEditorData::Decode(const AssetSource& source)
{
    const Shared<TrackDanceEditorData> data = ChartFile::Read<TrackDanceEditorData>(source);
    for (std::vector<TrackRound>* rounds : {&data->EasyData, &data->NormalData, &data->HardData}) {
        for (TrackRound& round : *rounds) {
            // This has to happen before the rounds are judged, because their length is measured
            // over the lines that are left.
            ChartFile::KeepPlayable(source, "lines", round.LineList, IsDrawable);
            ChartFile::KeepPlayable(source, "camera lines", round.CameraLineList, IsDrawable);
        }
        ChartFile::KeepPlayable(source, "rounds", *rounds, [](const TrackRound& round) {
            // The length covers all lines together, so short lines can still make up a playable
            // round. The lead time is widened to 64 bits because the lowest 32-bit value has no
            // positive counterpart.
            const float length = round.JoinedLines().GetLength();
            return ChartFile::IsSpan(round.Beat, round.NoteIndex, round.Duration) && round.Duration > 0 &&
                   length >= kShortestTrack && length <= kLongestTrack &&
                   std::abs(i64{round.AheadMoveTime}) <= ChartFile::kLongestDuration;
        });
    }
    for (std::vector<TrackRoundLink>* links : {&data->EasyLink, &data->NormalLink, &data->HardLink})
        ChartFile::KeepPlayable(source, "links", *links,
            [](const TrackRoundLink& link) { return ChartFile::IsSpan(link.Beat, link.NoteIndex, link.Duration); });
    return data;
}

const std::vector<TrackRound>& TrackDanceEditorData::Rounds(i32 difficulty) const
{
    return ByDifficulty(difficulty, EasyData, NormalData, HardData);
}

const std::vector<TrackRoundLink>& TrackDanceEditorData::Links(i32 difficulty) const
{
    return ByDifficulty(difficulty, EasyLink, NormalLink, HardLink);
}

eNoteType TrackDanceEditorData::TypeOf(const TrackNote& note, i32 difficulty, bool isForCouples) const
{
    // The first link in list order wins where links overlap. A critical link turned to normal for
    // couples still ends the search, so a show time behind it is not found.
    for (const TrackRoundLink& link : Links(difficulty))
        if (link.IsInLink(note.Beat, note.NoteIndex))
            return isForCouples && link.RoundType == eNoteType::Critical ? eNoteType::Normal : link.RoundType;
    return eNoteType::Normal;
}

} // namespace Dance::MusicTool
