/*
 * Plays a round in each of three arrow modes, Audition, BurstAu and Dynamic, and stops at moments
 * worth seeing. A chapter hosts a room, sets up couples or a boss if the mode wants them, starts
 * the round, dances on from station to station, and leaves through the settlement. The song
 * carries on from one station to the next, so their order is that of the song. Stations in
 * mid-song close with 0 as their frames to settle, since further frames would carry the dance past
 * the moment just reached.
 */
#include "client/dance/arrows/ArrowEvents.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

const std::vector<Station> kAuditionStations = {
    {"vote", "four dancers have paraded, and she votes for one",
        [](Tour& tour) {
            HostRoom(tour, 3);
            StartRound(tour, eDanceGameMode::Audition, kSongWithShowTime, 3);
            tour.Touch("ui_dress_select/m_btnSelect_1");
            tour.Wait(2);
        },
        true},
    {"song", "the song's panel ends the opening show",
        [](Tour& tour) { DanceUntilSeen(tour, "ui_dress_select/m_goSongInfoNode", 0); }},
    {"arrows", "she enters a row of arrows",
        [](Tour& tour) {
            DanceUntil(tour, 40);
            // The old row must go before a new one is awaited. Otherwise a row that has long been
            // up would satisfy the next line at once, and the station would stop at a random point
            // of it.
            DanceUntilGone(tour, "ui_dance_audition/arrowGrid");
            DanceUntilSeen(tour, "ui_dance_audition/arrowGrid", 1.1);
        },
        false, 0},
    {"perfect", "the beat key falls on the target",
        [](Tour& tour) {
            DanceUntilGone(tour, "ui_dance_audition/arrowGrid");
            tour.Frames(5);
        },
        false, 0},
    {"show time", "the last group of a pass begins show time",
        [](Tour& tour) {
            // Show time is recognised by the disappearance of hideRoot, and the wait after it
            // gives the show time to unfold.
            DanceUntilGone(tour, "ui_dance_audition/hideRoot");
            tour.Wait(1.5);
        },
        false, 0},
    {"all perfect", "every group was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "she has won with grade S", UntilSettlement},
    {"details", "the rows show the judgements", [](Tour& tour) { tour.Touch("ui_settlement/m_Toggle"); }},
    {"idle", "she dances alone and presses nothing, so every group is a Miss",
        [](Tour& tour) {
            LeaveSettlement(tour);
            // Residents 0, 1 and 2 leave, which empties the room but for her. The room itself
            // stays, and the next round starts in it.
            for (std::size_t index = 0; index < 3; ++index)
                tour.GetWorld().Get<Rooms>().Leave(tour.Resident(index));
            StartRound(tour, eDanceGameMode::Audition);
            // None of the Dance helpers and no AutoPlayer is used in this round, so no key is
            // pressed, and a judgement other than Miss is an error.
            ExpectOnly(tour, eNoteJudgeLevel::Miss);
            UntilSettlement(tour);
        }},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kAuditionChapter("audition", "rich", kAuditionStations);

const std::vector<Station> kBurstStations = {
    {"warning", "two couples dance, and reverse keys are announced",
        [](Tour& tour) {
            HostRoom(tour, 3);
            // The couples are formed before the start, and they need the four dancers that the
            // host and three residents make.
            DanceAsCouples(tour);
            StartRound(tour, eDanceGameMode::BurstAu, kSongWithShowTime, 3, 3);
            // Nothing calls this object again. It is named so that it lives, and plays, until the
            // station ends.
            const AutoPlayer player(tour);
            // Ties the listener to this station. The lambda refers to the local isAnnounced, so a
            // listener that outlived the station would write to a variable that is gone.
            Lifetime listening;
            bool isAnnounced = false;
            Messenger::AddListener(MessengerEventDef::BurstReverseKeyWarning, listening([&] { isAnnounced = true; }));
            tour.Until(
                "the warning", [&] { return isAnnounced; }, 120);
            tour.Wait(0.3);
        },
        true, 0},
    {"arrows", "the row has reverse keys, and hits show hearts",
        [](Tour& tour) { DanceUntilSeen(tour, "ui_dance_burst_au/arrowGrid", 0.8); }, false, 0},
    {"all perfect", "every group was Perfect, and the screen shows the world's sum",
        [](Tour& tour) {
            DanceToTheEnd(tour);
            // The scores must be equal, not merely close: a single lost point in the world's sum
            // fails the station.
            if (MyDancing(tour).m_score != RoundOf(tour).m_plan.m_bestScore)
                throw std::runtime_error("the faultless player has not reached the best score");
        }},
    {"settlement", "her couple has won", UntilSettlement},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kBurstChapter("burst", "rich", kBurstStations);

const std::vector<Station> kDynamicStations = {
    {"count-in", "she faces a star boss, and the first group is counted in",
        [](Tour& tour) {
            HostRoom(tour, 1);
            DanceAgainstBoss(tour, 1);
            StartRound(tour, eDanceGameMode::Dynamic, kSongWithShowTime, 3);
            DanceUntilSeen(tour, "ui_dance_dynamic/arrowsRoot", 0.7);
        },
        true, 0},
    {"beats", "each beat earns its credit",
        [](Tour& tour) {
            // Skips to a later part of the song, then waits for the arrows to go before it looks
            // for the score of a beat.
            DanceUntil(tour, 18);
            DanceUntilGone(tour, "ui_dance_dynamic/arrowsRoot");
            DanceUntilSeen(tour, "ui_dance_dynamic/keyGroups1/scoreRatio", 0.25);
        },
        false, 0},
    {"crazy time", "a crazy group has twice the beats",
        [](Tour& tour) { DanceUntilSeen(tour, "ui_dance_dynamic/crazyDoubleNumb", 1.2); }, false, 0},
    {"all perfect", "every group was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "the boss is beaten", UntilSettlement},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kDynamicChapter("dynamic", "rich", kDynamicStations);

} // namespace

} // namespace World
