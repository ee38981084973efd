/*
 * Plays one Bubble round against three residents and stops at its different kinds of notes, before
 * it checks the flawless end and the settlement. Some stations stop at a given time and others
 * when an element appears. Both move the same song forward, so the times must grow, here 12, 38
 * and 42.6, and a station cannot be moved on its own.
 */
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

const std::vector<Station> kBubbleStations = {
    {"bubbles", "four dance a hard song, and rings close on a trail of bubbles",
        [](Tour& tour) {
            HostRoom(tour, 3);
            // The later stations depend on this song: a different one would bring its notes and
            // its critical run at other times.
            StartRound(tour, eDanceGameMode::Bubble, kSongWithShowTime, 3);
            DanceUntil(tour, 12);
        },
        true, 0},
    {"hold", "she holds a bubble", [](Tour& tour) { DanceUntilSeen(tour, "ui_dance/lbl_PressOn", 1.25); }, false, 0},
    {"slide", "an arrow shows where to slide", [](Tour& tour) { DanceUntilSeen(tour, "ui_dance/trs_arrow", 0.6); }, false, 0},
    {"double", "a light joins two bubbles", [](Tour& tour) { DanceUntilSeen(tour, "ui_dance/trs_note1", 0.6); }, false, 0},
    {"challenge", "a critical run is announced", [](Tour& tour) { DanceUntil(tour, 38); }, false, 0},
    {"critical", "each critical hit drops a ball", [](Tour& tour) { DanceUntil(tour, 42.6f); }, false, 0},
    {"all perfect", "every bubble was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "she has won", UntilSettlement},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kBubbleChapter("bubble", "rich", kBubbleStations);

} // namespace

} // namespace World
