#pragma once
#include "client/dance/charts/LinePointData.h"
#include "client/dance/charts/Notes.h"

ENUM(eLineType, i32, None, Line, Curve, Circle, Customs)

namespace engine {
class AssetSource;
class ScreenLine;
class Texture;
} // namespace engine

namespace Dance::MusicTool {

struct TrackRoundLine {
    i32 Index = 0; // its place in the round
    std::vector<Vec2> Points, CtrlPoints;
    eLineType LType{};
    i32 Segments = 0; // the pieces that a curve is drawn with
    float Ratio = 0;
    FIELDS(Index, Points, CtrlPoints, LType, Segments, Ratio)

    TrackRoundLine Clone() const { return *this; }
};

/// A stretch of the song that is drawn as one set of lines.
struct TrackRound {
    i32 Beat = 0, NoteIndex = 0, Duration = 0;
    i32 AheadMoveTime = 0; // the marker's lead before the start, in quarter beats
    std::vector<TrackRoundLine> LineList, CameraLineList;
    std::vector<TrackNote*> NoteList; // They lie in the round's copy of the chart.
    float DisplayTime = 0, DisplayBtnTime = 0, BeginTime = 0;
    bool IsDisplay = false;
    LinePointData PointData; // The joined lines, resampled when the round is drawn.
    FIELDS(Beat, NoteIndex, Duration, AheadMoveTime, LineList, CameraLineList)

    LinePointData JoinedLines() const;
    bool Holds(const TrackNote& note) const; // Both ends of the round count.
    TrackRound Clone() const { return {Beat, NoteIndex, Duration, AheadMoveTime, LineList, CameraLineList}; }
};

/// A stretch of the song that is a critical run or a show time.
struct TrackRoundLink {
    i32 Beat = 0, NoteIndex = 0, Duration = 0;
    eNoteType RoundType{};
    FIELDS(Beat, NoteIndex, Duration, RoundType)

    i32 BeginIndex() const { return QuarterOf(Beat, NoteIndex); }
    i32 EndIndex() const { return BeginIndex() + Duration; }
    bool IsInLink(i32 beat, i32 noteIndex) const
    {
        return BeginIndex() <= QuarterOf(beat, noteIndex) && QuarterOf(beat, noteIndex) < EndIndex();
    }
    TrackRoundLink Clone() const { return *this; }
};

/// The lines of a song for the track mode and the riding race. The notes on them are those of its MusicData.
struct TrackDanceEditorData {
    std::vector<TrackRound> EasyData, NormalData, HardData;
    std::vector<TrackRoundLink> EasyLink, NormalLink, HardLink;
    FIELDS(EasyData, NormalData, HardData, EasyLink, NormalLink, HardLink)

    /// Reads a .chart file. Lines and rounds that cannot be drawn are left out.
    static Shared<const TrackDanceEditorData> Decode(const AssetSource& source);

    const std::vector<TrackRound>& Rounds(i32 difficulty) const;
    const std::vector<TrackRoundLink>& Links(i32 difficulty) const;

    /// Returns the type that the first link around a note gives it. For couples no note is critical.
    eNoteType TypeOf(const TrackNote& note, i32 difficulty, bool isForCouples) const;
};

/// The drawn line of a held note.
struct LongNoteLine {
    Ref<ScreenLine> Line;
    Shared<const Texture> Tex;
    std::vector<Vec2> PosList;
    i32 BeginIndex = 0, EndIndex = 0; // the points of the round that it covers
    i32 LineIndex = 0;
    bool Active = false;

    bool IsInRange(i32 start, i32 end) const { return end >= BeginIndex && start < EndIndex; }
};

} // namespace Dance::MusicTool
