#pragma once
#include "client/dance/charts/JudgeWindows.h"

// A note's position is a Beat, counted from 1, and a NoteIndex of quarter beats in it. Durations are quarter beats.
// FIELDS names what a chart file stores; a round fills the other members in its own copy.

ENUM(eNoteType, i32, None, Normal, Rest, Critical, Showtime)
ENUM(eNoteChannel, i32, None, Single, Double, Long, Slide)
ENUM(eTrackDirection, i32, None, Up, Down, Left, Right)
ENUM(eTrackChannelType, u8, None, Single, Both, LongSingle, LongBoth, Slider)
ENUM(ePaPonKeyChannel, i32, None, Pa, Pon, Both)
ENUM(ePaPonKeyType, i32, None, Normal, Long)
ENUM(ePaPonKeyChallengeState, i32, None, Bein, End)
ENUM(eTaikoDirection, i32, Left, Right)
ENUM(eTaikoNoteType, i32, Single, Long, Slider)

namespace GMClient::Network::Utility {
class NetWriteBuffer;
}

/// It stands outside the namespace because the shared events declare it there.
struct TrackNote {
    static constexpr i32 LongCalculateInterval = 2; // quarter beats for each counted step of a held note

    i32 Beat = 0, NoteIndex = 0, Duration = 0;
    eTrackDirection Direction{};
    eTrackChannelType Channel{};
    eNoteType NoteType{}; // set from the chart's links
    eNoteJudgeLevel judgeLevel{};
    i32 NoteNumb = 0; // among all notes of the song
    float DisplayTime = 0, JudgeTime = 0, secondJudgeTime = 0, HideTime = 0;
    bool isShow = false;
    Dance::MusicTool::JudgeWindows RangeList, SecondRangeList; // of the press and of the release
    bool isJudgeEnd = false, isJudgeSecond = false, isHitSecond = false;
    i32 LongNoteCenterCombo = 0;
    bool isLastNoteInRound = false;
    FIELDS(Beat, NoteIndex, Duration, Direction, Channel, isJudgeEnd, isJudgeSecond, isHitSecond, LongNoteCenterCombo,
        isLastNoteInRound)

    bool IsLong() const { return Channel == eTrackChannelType::LongSingle || Channel == eTrackChannelType::LongBoth; }
    /// Returns what the whole note adds to the combo. A held one counts its press, its steps and its end.
    i32 AllSteps() const { return IsLong() ? Duration / LongCalculateInterval + 2 : 1; }
    bool IsBoth() const { return Channel == eTrackChannelType::Both || Channel == eTrackChannelType::LongBoth; }
    TrackNote Clone() const { return {Beat, NoteIndex, Duration, Direction, Channel, NoteType}; }
    void Encode(NetWriteBuffer& buffer) const;
};

namespace Dance::MusicTool {

using ::TrackNote;

/// The quarter beats between the song's first beat and a position.
constexpr i32 QuarterOf(i32 beat, i32 noteIndex) { return 4 * (beat - 1) + noteIndex; }

/// Orders anything that has a Beat and a NoteIndex: notes, track rounds and links.
struct PositionComparer {
    bool operator()(const auto& a, const auto& b) const
    {
        return std::pair(a.Beat, a.NoteIndex) < std::pair(b.Beat, b.NoteIndex);
    }
};

struct BubbleNote {
    i32 Beat = 0, NoteIndex = 0, Duration = 0;
    eNoteChannel Channel{};
    eNoteType Type{};
    Vec2 Position{}, Position_B{}; // the second is that of a double note's other bubble
    i32 RotateAngle = 0; // degrees
    JudgeWindows RangeList;
    float DisplayTime = 0;
    i32 NodeNumb = 0; // in the list of its difficulty
    FIELDS(Beat, NoteIndex, Duration, Channel, Type, Position, Position_B, RotateAngle)

    BubbleNote Clone() const { return {Beat, NoteIndex, Duration, Channel, Type, Position, Position_B, RotateAngle}; }
    void Encode(NetWriteBuffer& buffer) const;
};

/// A note for two keys. No chart stores these.
struct PaPonNote {
    i32 Beat = 0, NoteIndex = 0, Duration = 4;
    ePaPonKeyChannel KeyChannel{};
    ePaPonKeyType Type{};
    ePaPonKeyChallengeState ChallengeState{};
    float DisplayTime = 0, EndTime = 0;

    PaPonNote Clone() const { return {Beat, NoteIndex, Duration, KeyChannel, Type, ChallengeState}; }
    void Encode(NetWriteBuffer& buffer) const;
};

/// The drum game makes its notes from track notes.
struct TaikoNote {
    explicit TaikoNote(const TrackNote& note);

    i32 beat, noteIndex, duration;
    eTaikoDirection direction;
    eTaikoNoteType noteType;
    float judgeTime = 0, displayTime = 0, hideTime = 0, endJudgeTime = 0, longNoteLenght = 0, continueTime = 0;
};

} // namespace Dance::MusicTool
