/*
 * Plays a Track-mode round with four dancers and stops at moments picked from the song's own
 * notes. The first station hosts the room and starts the round; the later ones carry on in that
 * same round, so their order must follow the song. Most stops come from a search for the next
 * matching note, while the last three run the round out, through the results and back to the room.
 */
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/track/TrackDance.h"
#include "client/dance/track/TrackNoteController.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

/// Dances on until some seconds after the beat of the next such note, or before it.
void DanceToTrackNote(Tour& tour, float seconds, const std::function<bool(const TrackNote&)>& isWanted)
{
    // Set once and then kept, so later polls wait for the same note even after it has passed.
    std::optional<float> moment;
    const AutoPlayer player(tour);
    tour.Until(
        "the next note of a kind",
        [&] {
            // The cast gives null while no round of this kind exists, and the wait simply goes on.
            // The cast to TrackPlay below is unchecked, so call this in a Track round alone.
            const auto* round = dynamic_cast<Dance::ModeDance*>(AppInterface::GetDanceModule().DanceLogic());
            if (!round || !round->IsPlaying())
                return false;
            // The first match in list order wins. With seconds at -0.4, a note judged at 20.0
            // gives 19.6, and it qualifies only while the music is before 19.6.
            for (const TrackNote* note : static_cast<Dance::TrackPlay&>(round->Play()).NoteCtrl()->AllNotes())
                if (!moment && note->JudgeTime + seconds > round->DanceMusicTime() && isWanted(*note))
                    moment = note->JudgeTime + seconds;
            return moment && round->DanceMusicTime() >= *moment;
        },
        120);
}

bool IsSlideOnTrack(const TrackNote& note) { return note.Channel == eTrackChannelType::Slider; }
bool IsCriticalOnTrack(const TrackNote& note) { return note.NoteType == eNoteType::Critical; }

// With an offset of 2, a critical note still qualifies up to two seconds after its beat. So
// "critical" can pick the note that "challenge" stopped 1.6 seconds ahead of.
const std::vector<Station> kTrackStations = {
    {"line", "four dance a hard song, and the judge circle runs along a line of notes",
        [](Tour& tour) {
            HostRoom(tour, 3);
            StartRound(tour, eDanceGameMode::Track, kSongWithShowTime, 3);
            DanceUntil(tour, 9.4f);
        },
        true, 0},
    {"slide", "an arrow shows where to slide", [](Tour& tour) { DanceToTrackNote(tour, -0.4f, IsSlideOnTrack); }, false, 0},
    {"hold", "she holds a note", [](Tour& tour) { DanceToTrackNote(tour, 0.2f, &TrackNote::IsLong); }, false, 0},
    {"both", "two thumbs press at once", [](Tour& tour) { DanceToTrackNote(tour, 0.06f, &TrackNote::IsBoth); }, false, 0},
    {"challenge", "a critical run is announced", [](Tour& tour) { DanceToTrackNote(tour, -1.6f, IsCriticalOnTrack); }, false, 0},
    {"critical", "each critical hit leaves a crystal", [](Tour& tour) { DanceToTrackNote(tour, 2, IsCriticalOnTrack); }, false,
        0},
    {"all perfect", "every note was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "she has won", UntilSettlement},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kTrackChapter("track", "rich", kTrackStations);

} // namespace

} // namespace World
