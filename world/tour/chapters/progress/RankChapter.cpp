/*
 * Leads through the hall of fame: the turning hall, the leaders' cards with one player's profile,
 * and then the ranking lists and their tabs. The stations pass the open windows on to each other,
 * so a station that needs the hall again first closes what its predecessor opened.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/Tour.h"

namespace World {

namespace {

const std::vector<Station> kRankStations = {
    {"hall", "the best of the city stand in the hall of fame",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnRank");
            tour.UntilShown(UIFlag::ui_rank);
            tour.Wait(3);
        },
        true},
    {"turned", "her finger turns the hall",
        [](Tour& tour) {
            // The offset is purely horizontal, 300 along x and 0 along y.
            tour.Drag("ui_rank/goDragBg", {300, 0});
            tour.Wait(1);
        }},
    {"leaders", "the leaders have cards", [](Tour& tour) { tour.Touch("ui_rank/m_btnLeaders"); }},
    {"week", "other ones lead this week", [](Tour& tour) { tour.Touch("ui_rank_push/rightBtn"); }},
    {"leader", "a card leads to the player's profile",
        [](Tour& tour) {
            tour.Touch("ui_rank_push/m_cardGrid/2");
            tour.UntilShown(UIFlag::ui_other_player_info_new);
            tour.UntilPreviews();
        }},
    {"popularity", "a list tells her own place",
        [](Tour& tour) {
            // The profile was opened from the cards, so it is closed before them; the tabs belong
            // to the hall underneath.
            tour.Touch("ui_other_player_info_new/m_BtnClose");
            tour.Touch("ui_rank_push/closeBtn");
            tour.Touch("ui_rank/TabPopularity");
            tour.UntilPreviews();
        }},
    {"lovers", "lovers share a place",
        [](Tour& tour) {
            tour.Touch("ui_rank/TabLover");
            tour.UntilPreviews();
        }},
    {"spenders", "this week's big spenders",
        [](Tour& tour) {
            tour.Touch("ui_rank/TabGem");
            tour.Touch("ui_rank/checkBoxWeek");
            tour.UntilPreviews();
        }},
    {"second", "she looks at the second",
        [](Tour& tour) {
            // The station before left the list on another tab, so this one returns to popularity
            // first. Rows count from 0, which makes row 1 the second place.
            tour.Touch("ui_rank/TabPopularity");
            tour.Touch("ui_rank/m_rankGrid/1/rankLbl");
            tour.UntilPreviews();
        }},
    {"board", "and at what they could do together",
        [](Tour& tour) {
            // Uses the same row 1 that was selected in the station before.
            tour.Touch("ui_rank/m_rankGrid/1/singleNode");
            tour.UntilShown(UIFlag::ui_chat_player_board);
        }},
};
const Chapter kRankChapter("ranks", "rich", kRankStations);

} // namespace

} // namespace World
