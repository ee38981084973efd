#pragma once
#include "client/dance/charts/Notes.h"

ENUM(eVOSChannel, i32, None, A, B, C, D, Type)
ENUM(eVOSNoteType, i32, None, 单键, 长键, 滑键, Rest, ShowTime, Critical) // tap, hold, slide
ENUM(eVOSStartPos, i32, None, 出生点1, 出生点2, 出生点3, 出生点4) // spawn points
ENUM(eVOSSliderDir, i32, None, 左, 右) // left, right
ENUM(eVOSColor, i32, None, aa, bb, cc, dd)
ENUM(eVOSLongType, i32, None, Start, Drag, Node, End)
ENUM(eVOSDoubleType, i32, None, Head, End)
ENUM(eVOSTypeNote, i32, None, Start, End)

namespace engine {
class AssetSource;
}

namespace Dance::MusicTool {

/// A note of the lane mode. Notes on the channel Type mark where a rest, a show time or a critical run starts and ends.
struct VOSNote {
    i32 Beat = 0, Note = 0; // Note is the quarter in the beat
    eVOSChannel Channel{};
    eVOSNoteType Type{};
    eVOSStartPos StartPos{};
    i32 Duration = 0;
    eVOSSliderDir SliderDir{};
    float DisplayTime = 0;
    eVOSColor noteColor{}; // for the editor only
    std::string startNote; // All parts of one hold note share this key.
    float noteSpeed = 0; // for the editor only
    eVOSLongType longNoteType{};
    i32 DragLength = 0; // for the editor only
    eVOSDoubleType doubleNoteType{};
    eVOSChannel doubleOtherChannel{};
    eVOSTypeNote typeNoteType{};
    eNoteType NoteType{};
    eNoteChannel SendType{}; // as reported to the server
    i32 NodeNumb = 0; // its place among the notes of a round
    JudgeWindows RangeList;
    FIELDS(Beat, Note, Channel, Type, StartPos, Duration, SliderDir, noteColor, startNote, noteSpeed, longNoteType, DragLength,
        doubleNoteType, doubleOtherChannel, typeNoteType, NoteType, SendType)

    VOSNote Clone() const;
    void Encode(NetWriteBuffer& buffer) const;
};

/// Orders by time; of two notes at the same time the one on the higher channel comes first.
struct VOSNoteComparer {
    bool operator()(const VOSNote& a, const VOSNote& b) const
    {
        return std::tie(a.Beat, a.Note, b.Channel) < std::tie(b.Beat, b.Note, a.Channel);
    }
};

/// The lane chart of a song. Tempo and beat times are those of its MusicData.
struct VOSMusicData {
    std::string Name;
    std::vector<VOSNote> EasyVOSNotes, NormalVOSNotes, HardVOSNotes;
    FIELDS(Name, EasyVOSNotes, NormalVOSNotes, HardVOSNotes)

    static Shared<const VOSMusicData> Decode(const AssetSource& source);

    /// Copies of the notes that are played, without the fillers inside holds and stretches. An unknown difficulty is easy.
    std::vector<VOSNote> GetScoreNotes(i32 difficulty) const;
    Shared<VOSMusicData> Clone() const; // with sorted lists
    void Reset() { *this = {}; }
};

} // namespace Dance::MusicTool
