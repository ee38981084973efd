/*
 * Follows a player through the ranked challenge, from the growth guide into the hall, through the
 * rewards, chests and the exchange, to a match with a resident and back. The side windows are
 * opened from the same view, and the next station returns from them with goBackBtn before it goes
 * elsewhere. The last stations follow the match by its own signs: the cancel button, the drawn
 * song and mode, the song's time and the settlement.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kChallengeStations = {
    {"hall", "the growth guide leads to the challenge hall",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnGuider");
            tour.Touch("ui_guide_growth/guideGrid/2/goBtn");
            tour.Find("mainItemArray1");
        }},
    {"standing", "the ranked challenge shows grade and stars",
        [](Tour& tour) {
            tour.Touch("mainItemArray1");
            tour.Find("matchBtn");
            tour.UntilPreviews();
        }},
    {"rewards", "each grade has its rewards",
        [](Tour& tour) {
            tour.Touch("previewRewardBtn");
            tour.Find("rewardGrid/0");
        }},
    {"chests", "three matches have opened two chests",
        [](Tour& tour) {
            tour.Touch("goBackBtn");
            tour.Touch("openDailyBoxBtn");
            tour.Touch("treasureGrid/0/getRewardBtn");
            // The received items are taken first, as their window would cover the chest whose mark
            // is looked for next.
            TakeReceivedItems(tour);
            tour.Find("treasureGrid/0/receivedMark");
        }},
    {"exchange", "party points buy prizes",
        [](Tour& tour) {
            tour.Touch("goBackBtn");
            tour.Touch("integrationBtn");
            tour.Touch("exchangeGrid/0/exchangeBtn");
            TakeReceivedItems(tour);
            tour.UntilPreviews();
        }},
    {"search", "she looks for an opponent",
        [](Tour& tour) {
            tour.Touch("goBackBtn");
            tour.Touch("matchBtn");
            // A button to cancel is there while the search runs, so finding it shows that the
            // search has begun.
            tour.Find("cancelMatchBtn");
        }},
    {"opponent", "a resident answers, and song and mode are drawn",
        [](Tour& tour) {
            tour.Until("the opponent", [] { return Tour::Sees("randomInfoNode"); });
            // The information appears before the draw of song and mode has come to rest, so the
            // station gives it seven seconds.
            tour.Wait(7);
        }},
    {"round", "the two dance", [](Tour& tour) { UntilSongTime(tour, 3); }},
    {"result", "the round counts for her standing", [](Tour& tour) { UntilSettlement(tour); }},
    {"back", "and she is back in the hall",
        [](Tour& tour) {
            // The settlement has its own back button; the match button shows that the hall is
            // there again.
            tour.Touch("ui_settlement/m_GoBackBtn");
            tour.Find("matchBtn");
        }},
};
const Chapter kChallengeChapter("challenge", "rich", kChallengeStations);

} // namespace

} // namespace World
