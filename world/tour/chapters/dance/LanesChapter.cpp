/*
 * Plays one VOS round with four dancers and stops where a new kind of note comes down the lanes,
 * then dances on to the settlement. The stops by time, 11.3, 15.5 and 43, and the stops by a
 * visible element follow one another in a single song, so their order is fixed.
 */
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

const std::vector<Station> kLaneStations = {
    {"lanes", "four dance a hard song, and notes come down the lanes",
        [](Tour& tour) {
            HostRoom(tour, 3);
            StartRound(tour, eDanceGameMode::VOS, kSongWithShowTime, 3);
            // This time, like those further down, fits the chosen song and has to be found anew if
            // the song changes.
            DanceUntil(tour, 11.3f);
        },
        true, 0},
    {"hold", "she holds a note", [](Tour& tour) { DanceUntil(tour, 15.5f); }, false, 0},
    {"slide", "arrows show where to slide", [](Tour& tour) { DanceUntilSeen(tour, "ui_slider_note", 2.2); }, false, 0},
    {"crossing", "a hold crosses to the next lane", [](Tour& tour) { DanceUntilSeen(tour, "ui_node_note/SliderR", 2.1); }, false,
        0},
    {"double", "two fingers are wanted at once", [](Tour& tour) { DanceUntilSeen(tour, "ui_dance_vos/OtherNote", 2.2); }, false,
        0},
    {"critical", "each critical hit drops a ball", [](Tour& tour) { DanceUntil(tour, 43); }, false, 0},
    {"all perfect", "every note was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "she has won", UntilSettlement},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kLaneChapter("lanes", "rich", kLaneStations);

} // namespace

} // namespace World
