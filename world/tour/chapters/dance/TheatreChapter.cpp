/*
 * Goes through the song theatre as a player would: from a locked song by way of an assistant and a
 * cleared round to the rewards. Progress builds up from station to station, since clearing the
 * third song is what unlocks the fourth and earns the album's gift. Payments are checked as exact
 * differences in her gold, counted before the step that pays.
 */
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/dance/Theatre.h"

namespace World {

namespace {

void ExpectInTheatre(bool holds, const char* what)
{
    if (!holds)
        throw std::runtime_error(Format("wanted {0}", what));
}

const std::vector<Station> kTheatreStations = {
    {"albums", "the theatre shows the albums of its first theme", OpenTheatre, true},
    {"songs", "the fourth song is still locked",
        [](Tour& tour) {
            OpenAlbum(tour, 0);
            // Rows count from zero, so 3 is the fourth song. The message has to be closed again,
            // or it would cover the list for the next station.
            tour.Touch(SongRow(3));
            tour.ReadKey("完成上一首歌曲才能解锁此歌曲");
            tour.TouchText("OK");
        }},
    {"friends", "her friends offer to assist in the third",
        [](Tour& tour) {
            tour.Touch(SongRow(2));
            tour.Touch("m_reqButtons0");
            tour.Find("ui_starlight_theatre_request_friend/m_grid/#1");
        }},
    {"assistant", "an assistant adds to her score",
        [](Tour& tour) {
            tour.Touch("ui_starlight_theatre_request_friend/m_grid/#1");
            tour.Read("Assistants: score +5%");
        }},
    {"round", "the two dance, and the bar fills towards its grades",
        [](Tour& tour) {
            tour.Touch("m_buttonStartDance");
            DanceUntil(tour, 45);
            // She and the assistant chosen in the station before are the two.
            ExpectInTheatre(AppInterface::GetDanceModule().DancerCount() == 2, "two dancers");
            ExpectInTheatre(
                Tour::TextOf("ui_starlight_theatre_dance/m_labelScore") == ToText(MyDancing(tour).m_score), "her score");
        },
        false, 0},
    {"cleared", "the first clear pays the larger reward",
        [](Tour& tour) {
            // Label and purse must agree on the same sum: with 1,000 gold before the song, she
            // needs 1,140 after it.
            const u64 gold = tour.Me().Count(1);
            DanceTheatreSong(tour);
            ExpectInTheatre(Tour::TextOf("ui_settlement/m_GoldLbl") == "x140" && tour.Me().Count(1) == gold + 140, "140 gold");
        }},
    {"unlocked", "back in the list the next song is open",
        [](Tour& tour) {
            tour.Touch("ui_settlement/m_GoBackBtn");
            UntilSongList(tour);
            // The same row that brought up the message before must now lead to a start button.
            tour.Touch(SongRow(3));
            tour.Find("m_buttonStartDance");
        }},
    {"rewards", "her second S has earned the album's first reward",
        [](Tour& tour) {
            // The song window is closed first, since the reward button belongs to the album view
            // behind it.
            tour.Touch("ui_starlight_theatre_song/m_buttonClose");
            tour.Find("m_buttonReward");
            ExpectInTheatre(Tour::Sees("m_canReceiveRewardEffectParent"), "the gift to sparkle");
            tour.Touch("m_buttonReward");
            tour.Find("m_buttonReceive");
        }},
    {"taken", "she takes it",
        [](Tour& tour) {
            const u64 gold = tour.Me().Count(1);
            tour.Touch("m_buttonReceive");
            tour.Until("the reward", [] { return Tour::Sees("ui_item_reward"); });
            // Equality rules out a double payment: from 1,140 gold she must have 1,640. The
            // sparkle must be gone too, as the gift can be taken once.
            ExpectInTheatre(tour.Me().Count(1) == gold + 500 && !Tour::Sees("m_canReceiveRewardEffectParent"), "500 gold, once");
        }},
};
const Chapter kTheatreChapter("theatre", "rich", kTheatreStations);

} // namespace

} // namespace World
