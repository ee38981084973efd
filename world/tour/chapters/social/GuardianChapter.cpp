/*
 * Plays two tours through a dance group's guardian windows, as ordered lists of stations that pair
 * a caption with a step driving the UI. The first grows the god to level 3, lets it evolve and
 * then prays; the second shows the group's rite, buys a dance, uses one up and dances another. The
 * steps capture nothing, so a station relies on the window its predecessor left open, and
 * reordering them breaks the chain. The station lists are defined before the chapters built from
 * them, since objects at namespace scope are initialized in order of definition within a file.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/GroupHall.h"

namespace World {

namespace {

// Goes through the client singleton on every call, so a polling condition sees the current level
// and not an old copy. CurrDanceGroupInfo() must point to loaded info by then.
const DanceGroupBaseInfo& Group() { return ClientDanceRegiment::Singleton().CurrDanceGroupInfo()->BaseInfo; }

const std::vector<Station> kGuardianStations = {
    {"guardian", "her group's guardian god is served in many ways",
        [](Tour& tour) {
            EnterHall(tour);
            tour.Touch("ui_dance_regiment/guardianAngleBtn");
            tour.Find("ui_sacrifice/closeBtn");
        },
        true},
    {"tree", "the tree has a page too",
        [](Tour& tour) {
            tour.Touch("ui_guardian_angle/m_tabs1");
            tour.Find("ui_tree_asksign/askOneBtn");
        }},
    {"god", "the god itself is behind the pages",
        [](Tour& tour) {
            // The tree page has a close button of its own; closing it uncovers the guardian
            // window, where the pray button is looked for.
            tour.Touch("ui_tree_asksign/closeBtn");
            tour.Find("ui_guardian_angle/prayBtn");
            tour.Wait(1);
        }},
    {"offering", "she holds a button, and sees how far the pearls would bring it",
        [](Tour& tour) {
            // The first tab leads back to the sacrifice window, which stays open until the end of
            // the next station.
            tour.Touch("ui_guardian_angle/m_tabs0");
            const Vec2 place = Tour::PlaceOf(tour.Find("ui_sacrifice/sacrificeItemArray2/sacriBtn"));
            // The button is pressed and left down. The matching release is in the next station, so
            // the two stations must stay together and in this order.
            Tour::Press(place);
            tour.Wait(1.45);
        },
        false, 0},
    {"grown", "the god has grown as far as it can",
        [](Tour& tour) {
            // Adds to the 1.45 already held, so the button is down for at least 1.95 of waiting
            // before it is let go.
            tour.Wait(0.5);
            // The place is looked up again because the earlier one was a local of the station
            // before.
            Tour::Release(Tour::PlaceOf(tour.Find("ui_sacrifice/sacrificeItemArray2/sacriBtn")));
            // The level must have reached the client's group info before the window is closed, as
            // the evolution button is looked for right after.
            tour.Until("the top level", [] { return Group().m_nGodLv == 3; });
            tour.Touch("ui_sacrifice/closeBtn");
            tour.Find("ui_guardian_angle/eclosionBtn");
        }},
    {"evolution", "it evolves",
        [](Tour& tour) {
            tour.Touch("ui_guardian_angle/eclosionBtn");
            tour.Until("the show", [] { // Without its effect there is none, and the next god comes at once.
                return Tour::Sees("ui_guardian_angle/godEvolveTex") ||
                       Tour::TextOf("ui_guardian_angle").find("Aurora") != std::string::npos;
            });
            tour.Wait(4);
        }},
    {"evolved", "into the next god",
        [](Tour& tour) {
            // Both outcomes of the wait before meet here: after a show this holds until its
            // texture is gone, and without one there is nothing to wait for.
            tour.UntilGone("ui_guardian_angle/godEvolveTex");
            tour.Read("Aurora");
            tour.Wait(1);
        }},
    {"prayers", "some members have prayed today",
        [](Tour& tour) {
            tour.Touch("ui_guardian_angle/prayBtn");
            tour.Read("Members who have prayed today");
            tour.Wait(1);
        }},
    {"rewards", "what a prayer may bring",
        [](Tour& tour) {
            tour.Touch("ui_pray/rewardBtn");
            tour.ReadKey("祈福奖励预览");
        }},
    {"prayer", "she prays for points",
        [](Tour& tour) {
            tour.Touch("ui_god_preview_reward/closeBtn");
            tour.Touch("ui_pray/ptPrayBtn");
            tour.ReadKey("PrayDayLimitOnce");
        }},
    {"heard", "and is heard",
        [](Tour& tour) {
            // The prayer for points asks first, and this confirmation leads to the success text.
            tour.Touch("ui_god_message_box/okBtn");
            tour.ReadKey("祈福成功!");
        }},
    {"hall", "behind the windows the hall is as it was",
        [](Tour& tour) {
            tour.Touch("ui_pray/closeBtn");
            tour.Touch("ui_guardian_angle/closeBtn");
            tour.Find("ui_dance_regiment/closeBtn");
        }},
    {"back", "and back to the city", LeaveHall},
};
const Chapter kGuardianChapter("group-guardian", "rich", kGuardianStations);

// Leads from the hall's entrance to the rite's page. Tabs count from 0, so m_tabs3 is the fourth;
// finding the dance button shows that the page is ready for the caller.
void OpenRite(Tour& tour)
{
    EnterHall(tour);
    tour.Touch("ui_dance_regiment/guardianAngleBtn");
    tour.Touch("ui_guardian_angle/m_tabs3");
    tour.Find("ui_start_feta/fetaBtn");
}

const std::vector<Station> kRiteStations = {
    {"rite", "the whole group dances for its gods",
        [](Tour& tour) {
            OpenRite(tour);
            tour.Wait(1);
        },
        true},
    {"rewards", "what the ranking brings", [](Tour& tour) { tour.Touch("ui_feta/rewardBtn"); }},
    {"ranking", "who has danced most",
        [](Tour& tour) {
            tour.Touch("ui_feta/rewardCloseBtn");
            tour.Touch("ui_feta/rankBtn");
            tour.Read("Saffron");
            tour.Wait(1);
        }},
    {"attempt", "she buys one more dance",
        [](Tour& tour) {
            tour.Touch("ui_feta_rank/closeBtn");
            // The add button belongs to the window beneath, so the ranking has to be gone before
            // it is touched.
            tour.UntilGone("ui_feta_rank");
            tour.Touch("ui_feta/timesCtrl/addBtn");
            tour.Read("for one more dance");
        }},
    {"quick", "she lets her best score count again",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOK");
            // The purchase must leave 4 dances and the quick dance below then takes one, 4 - 1 =
            // 3. Another starting count would break both texts.
            tour.Read("Dances left today: 4");
            tour.Touch("ui_start_feta/quickFetaBtn");
            tour.Read("Dances left today: 3");
        }},
    {"dance", "she dances herself, while the others stay in the hall",
        [](Tour& tour) {
            tour.Touch("ui_start_feta/fetaBtn");
            tour.UntilGone("ui_start_feta");
            DanceUntil(tour, 20);
        },
        false, 0},
    {"settlement", "her score has brought the group on",
        [](Tour& tour) {
            // A named local, so that it lives until the wait is over; an unnamed temporary would
            // be destroyed before UntilSettlement ran.
            const AutoPlayer player(tour);
            UntilSettlement(tour);
        }},
    {"continued", "the rite goes on where she left it",
        [](Tour& tour) {
            tour.Touch("ui_settlement/m_GoBackBtn");
            tour.Find("ui_start_feta/fetaBtn");
            tour.Wait(1);
        }},
    {"back", "and back to the city",
        [](Tour& tour) {
            // Leaving the settlement led back to the rite's page, so the guardian window is still
            // open and has to be closed before the hall.
            tour.Touch("ui_guardian_angle/closeBtn");
            LeaveHall(tour);
        }},
};
const Chapter kRiteChapter("group-rite", "rich", kRiteStations);

} // namespace

} // namespace World
