#include "world/tour/AutoPlayer.h"
#include "world/tour/Chapter.h"
#include "world/tour/DanceFloor.h"
#include "world/tour/WaitingRoom.h"

namespace World {

namespace {

/// Dances on until the path has shown in the track's window for some time.
void DanceOnTrack(Tour& tour, const std::string& path, double seconds)
{
    DanceUntilSeen(tour, "ui_dance_track/" + path, seconds);
}

const std::vector<Station> kTrackStations = {
    {"line", "four dance a hard song, and the judge circle runs along a line of notes",
     [](Tour& tour) {
         HostRoom(tour, 3);
         StartRound(tour, eDanceGameMode::Track, kSongWithShowTime, 3);
         DanceUntil(tour, 9.4f);
     },
     true, 0},
    {"slide", "an arrow shows where to slide", [](Tour& tour) { DanceOnTrack(tour, "transDir", 1); }, false, 0},
    {"hold", "she holds a note", [](Tour& tour) { DanceOnTrack(tour, "UIFX_GJ_Note_Hold_Red", 0.2); }, false, 0},
    {"both", "two thumbs press at once", [](Tour& tour) { DanceOnTrack(tour, "UIFX_GJ_Note_Boom_Gold", 0.05); }, false, 0},
    {"challenge", "a critical run is announced", [](Tour& tour) { DanceOnTrack(tour, "effectsRoot/size", 0.4); }, false, 0},
    {"critical", "each critical hit leaves a crystal", [](Tour& tour) { DanceOnTrack(tour, "UIFX_GJ_Note_Common_Color", 2); },
     false, 0},
    {"all perfect", "every note was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "she has won", UntilSettlement},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kTrackChapter("track", "rich", kTrackStations);

} // namespace

} // namespace World
