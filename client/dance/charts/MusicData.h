#pragma once
#include "client/dance/charts/Notes.h"

ENUM(eMusicStyle, i32, pop, rock, blues, hiphop, rap, other)
ENUM(eMusicLanguage, i32, chinese, english, japanese, korea, other)

namespace engine {
class AssetSource;
}

namespace Dance::MusicTool {

struct DanceConfigData;

/// From this beat on the dancer dances this clip.
struct DanceBeatAnim {
    i32 DanceBeat = 0; // 0 and 1 both mean the first beat
    std::string DanceAnim;
    std::string DueDanceAnim; // for the second dancer of a couple; may be empty
    float DanceTime = 0;
    FIELDS(DanceBeat, DanceAnim, DueDanceAnim)

    DanceBeatAnim Clone() const { return {DanceBeat, DanceAnim, DueDanceAnim}; }
};

/// Difficulty 1 is easy, 2 is normal and any other is hard.
template <class T>
T& ByDifficulty(i32 difficulty, T& easy, T& normal, T& hard)
{
    return difficulty == 1 ? easy : difficulty == 2 ? normal : hard;
}

/// The chart of a song. The loaded one is shared and never changes; a round works on a Clone.
struct MusicData {
    std::string Artist;
    std::string Name; // It finds the song's sound and its facial track.
    eMusicStyle Style{};
    eMusicLanguage Language{};
    float BPM = 0;
    float Duration = 0; // seconds
    i32 FirstBeatTime = 0, LastBeatTime = 0, AuFirstBeatTime = 0; // milliseconds; the last is for the arrow modes
    float NoteLeadBeat = 0; // beats between a bubble's appearance and its beat
    std::string AudioGUID;
    std::vector<DanceBeatAnim> DanceAnimList, DueDanceAnimList;
    std::vector<BubbleNote> EasyBubbleNotes, NormalBubbleNotes, HardBubbleNotes;
    std::vector<TrackNote> EasyTrackNotes, NormalTrackNotes, HardTrackNotes;
    std::vector<PaPonNote> EasyPaPonNotes, NormalPaPonNotes, HardPaPonNotes;
    float PaPonNoteLeadBeat = 1;
    std::vector<i32> TotalScoreBubble, TotalScoreAudition, TotalScoreDynamic, TotalScoreTrack; // easy, normal, hard
    FIELDS(Artist, Name, Style, Language, BPM, Duration, FirstBeatTime, LastBeatTime, AuFirstBeatTime, NoteLeadBeat, AudioGUID,
        DanceAnimList, DueDanceAnimList, EasyBubbleNotes, NormalBubbleNotes, HardBubbleNotes, EasyTrackNotes, NormalTrackNotes,
        HardTrackNotes, TotalScoreBubble, TotalScoreAudition, TotalScoreDynamic, TotalScoreTrack)

    /// Reads a .chart file, which is JSON. A chart that cannot be played is refused with the reason.
    static Shared<const MusicData> Decode(const AssetSource& source);

    Shared<MusicData> Clone() const;
    void Reset();
    /// Writes the notes, the arrow groups and the best scores of all modes, for the server's side.
    void Encode(NetWriteBuffer& buffer, const DanceConfigData& danceConfig, bool isDeath) const;

    float BeatSeconds() const { return 60 / BPM; }
    float TimeOf(i32 beat, i32 noteIndex) const; // on the music clock, without the player's offset
    std::vector<BubbleNote>& BubbleNotes(i32 difficulty)
    {
        return ByDifficulty(difficulty, EasyBubbleNotes, NormalBubbleNotes, HardBubbleNotes);
    }
    const std::vector<BubbleNote>& BubbleNotes(i32 difficulty) const
    {
        return ByDifficulty(difficulty, EasyBubbleNotes, NormalBubbleNotes, HardBubbleNotes);
    }
    std::vector<TrackNote>& TrackNotes(i32 difficulty)
    {
        return ByDifficulty(difficulty, EasyTrackNotes, NormalTrackNotes, HardTrackNotes);
    }
    const std::vector<TrackNote>& TrackNotes(i32 difficulty) const
    {
        return ByDifficulty(difficulty, EasyTrackNotes, NormalTrackNotes, HardTrackNotes);
    }
};

} // namespace Dance::MusicTool
