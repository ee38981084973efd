/*
 * Takes an idol group through its events: notices, the shop and the idol road in one chapter, the
 * festival and the weekly election in the other. The first chapter steps through windows that stay
 * open beneath each other, and twice goes into a waiting room. The second depends on the date, so
 * it moves the world's clock forward from one stage of the election to the next and then opens or
 * waits for the window that belongs to that day. Songs are danced in parts over several stations,
 * and their settlement leads back to the window they were started from.
 */
#include "client/core/UIFlag.h"
#include "client/core/time/Spans.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/ui/windows/UIManager.h"
#include "world/areas/idol/election/IdolElection.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

void OpenGroup(Tour& tour)
{
    // Needs the city in front and a player who belongs to a group, as somebody without one would
    // get another window.
    tour.Touch("ui_world/m_btnIdol");
    tour.UntilShown(UIFlag::ui_idol_combination);
}

void CloseBox(Tour& tour)
{
    // For boxes with a single button; those that ask a question have m_BtnOK instead. Waiting for
    // the button to go keeps the next tap from landing on the box.
    tour.Touch("UI_MessageBox/m_BtnOnlyOK");
    tour.UntilGone("UI_MessageBox/m_BtnOnlyOK");
}

// ---- The notices, the shop and the idol road

const std::vector<Station> kRoadStations = {
    {"notice", "somebody wants her group for a show",
        [](Tour& tour) {
            OpenGroup(tour);
            tour.Touch("ui_idol_combination/annunciateBtn");
            tour.UntilShown(UIFlag::ui_idol_annunciate);
            tour.Wait(1);
        },
        true, 60},
    {"paid", "an older show has paid",
        [](Tour& tour) {
            // Pages through the notices: two steps right from the first reach the third, which has
            // paid. The next station goes one step left, to the second, and takes that one on.
            tour.Touch("ui_idol_annunciate/rightArrowBtn");
            tour.Touch("ui_idol_annunciate/rightArrowBtn");
            tour.Touch("ui_idol_annunciate/getRewardBtn");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(1);
        }},
    {"practice", "she takes a notice on, and her friends come to the practice room",
        [](Tour& tour) {
            // The reward window of the station before is still open and has to be cleared before
            // the arrows can be reached.
            TakeReceivedItems(tour);
            tour.Touch("ui_idol_annunciate/leftArrowBtn");
            tour.Touch("ui_idol_annunciate/btnBear");
            // Taking on a notice leads straight into a waiting room, with no room to choose. The
            // friends arrive after her, so a place in the list is awaited too.
            UntilInRoom(tour);
            tour.Until("her friends", [] { return Tour::Sees("ui_waite_room/playerListItemArray1"); });
            tour.Wait(2);
        }},
    {"shop", "star coins buy clothes, which she tries on first",
        [](Tour& tour) {
            tour.Touch("ui_waite_room/m_CloseBtn");
            // Leaving the room has to be confirmed. Then the notices come back, since that is
            // where she set out from, and they must be closed to reach the shop's button.
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_idol_annunciate);
            tour.Touch("ui_idol_annunciate/closeBtn");
            tour.Touch("ui_idol_combination/exchangeBtn");
            tour.UntilShown(UIFlag::ui_idol_exchange);
            // Waits for the previews twice: once for the goods on show, and again because trying a
            // piece on changes her figure.
            tour.UntilPreviews();
            tour.Touch("ui_idol_exchange/Good0");
            tour.UntilPreviews();
        }},
    {"road", "the idol road leads through the cities of a country",
        [](Tour& tour) {
            tour.Touch("ui_idol_exchange/m_btnClose");
            tour.Touch("ui_idol_combination/roadBtn");
            tour.UntilShown(UIFlag::ui_idol_road);
            tour.Wait(1);
        }},
    {"countries", "other countries wait",
        [](Tour& tour) {
            tour.Touch("ui_idol_road/BtnSelectCountry");
            tour.UntilShown(UIFlag::ui_idol_selectcountry);
        }},
    {"footprints", "footprints are exchanged for rewards",
        [](Tour& tour) {
            tour.Touch("ui_idol_selectcountry/btnTopClose");
            tour.Touch("ui_idol_road/BtnPrevious");
            tour.Touch("ui_idol_rewardprevious/0/ChargeSprite");
            // Collecting opens the reward window, which is cleared here so that the next station
            // finds the footprints in front.
            TakeReceivedItems(tour);
        }},
    {"energy", "energy can be bought",
        [](Tour& tour) {
            tour.Touch("ui_idol_rewardprevious/btnTopClose");
            tour.Touch("ui_idol_road/m_Btn_BuyIdolEnergy");
            tour.Touch("ui_idol_buyenergy/btnOK");
            // The key is Chinese for a successful purchase.
            tour.ReadKey("购买成功");
        }},
    {"performance", "an event of the fourth city takes its hours",
        [](Tour& tour) {
            tour.Touch("ui_idol_buyenergy/btnTopClose");
            // The cities are counted from 0, so 3 is the fourth.
            tour.Touch("ui_idol_road/m_cities/3");
            // What this button does depends on the state of the event: here it starts the
            // performance, in the next station it opens the speed-up window, and for the following
            // event it leads into a waiting room.
            tour.Touch("ui_idol_cityevent/BtnStart");
            CloseBox(tour);
            tour.Wait(1);
        }},
    {"speed-up", "items bring it to its end",
        [](Tour& tour) {
            tour.Touch("ui_idol_cityevent/BtnStart");
            // One item shortens the time but doesn't finish it, so the window stays open.
            tour.Touch("ui_idol_speedup/ItemArray1/BtnUse");
            tour.ReadKey("加速成功");
        }},
    {"collected", "its reward waits afterwards",
        [](Tour& tour) {
            // The second item brings the event to its end. The speed-up window then closes by
            // itself, and the reward can be taken in the window beneath.
            tour.Touch("ui_idol_speedup/ItemArray1/BtnUse");
            tour.UntilGone("ui_idol_speedup");
            tour.Touch("ui_idol_cityevent/BtnGetReward");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(1);
        }},
    {"room", "the next event is danced",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            // The same city again, which now offers its next event. This one has to be danced and
            // can't just be waited for.
            tour.Touch("ui_idol_road/m_cities/3");
            tour.Touch("ui_idol_cityevent/BtnStart");
            UntilInRoom(tour);
            tour.Touch("ui_waite_room/btnIdolEventDetail");
            tour.UntilShown(UIFlag::ui_idol_event_detail);
        }},
    {"finished", "the calls of all dancers finish the event",
        [](Tour& tour) {
            // The details lie over the room and must be closed before the start button can be
            // tapped.
            tour.Touch("ui_idol_event_detail/btnTopClose");
            tour.Touch("ui_waite_room/startGameSpr");
            UntilRound(tour);
            DanceToTheEnd(tour);
            // Leaves time after the last note for the event's result to appear.
            tour.Wait(7);
        }},
};
const Chapter kRoadChapter("idol-road", "rich", kRoadStations);

// ---- The festival and the election

/// The election keeps to the days of the week: sign-up on Monday, weed-out from Wednesday, playoffs from Friday.
void GoTo(Tour& tour, int daysAfterSaturday, int hour, int minute)
{
    // Must equal the hour of day at kStartTime, a Saturday, because hours are counted as a
    // difference from it.
    constexpr int kStartHour = 14;
    // Counts from the fixed start and not from the present time, so calls don't add up. Day 2 at
    // 12:00 is two days less two hours after Saturday 14:00, which is Monday noon. Day 6 at 19:02
    // adds five hours and two minutes to six days, which is Friday evening.
    tour.GetWorld().SetTime(Finger::kStartTime + daysAfterSaturday * kDay + (hour - kStartHour) * kHour + minute * 60);
    tour.Wait(2);
}

void OpenElection(Tour& tour, UIFlag window)
{
    // The entry is the same all week, but the window behind it changes with the stage, so the
    // caller names the one that fits the day.
    tour.Touch("ui_bulim_gather/mainItemArray0");
    tour.UntilShown(window);
}

const std::vector<Station> kElectionStations = {
    {"drops", "the idol road has its festival",
        [](Tour& tour) {
            tour.Touch("ui_world_up_button/m_BtnIdolActivity");
            tour.UntilShown(UIFlag::ui_idol_activity);
            tour.Wait(1);
        },
        true},
    {"exchange", "its souvenirs are exchanged",
        [](Tour& tour) {
            tour.Touch("ui_idol_activity/Tab1");
            tour.Touch("ui_idol_activity/Exchange/0/BtnExcharge");
            // The exchange asks for a confirmation in a window of its own, and the reward is
            // cleared so that the next tab can be tapped.
            tour.Touch("ui_common_excharge/btnOK");
            TakeReceivedItems(tour);
        }},
    {"return", "what is left over is handed in",
        [](Tour& tour) {
            tour.Touch("ui_idol_activity/Tab2");
            tour.Touch("ui_idol_activity/BtnOneKey");
        }},
    {"sign-up", "on Monday her group signs up for the election",
        [](Tour& tour) {
            tour.Touch("ui_idol_activity/BtnClose");
            // The clock is moved before the election is opened, so that its window comes up in the
            // sign-up stage.
            GoTo(tour, 2, 12, 0);
            OpenGroup(tour);
            tour.Touch("ui_idol_combination/selectionBtn");
            OpenElection(tour, UIFlag::ui_idol_compete);
            tour.Touch("ui_idol_compete/m_btnSignUp");
            tour.ReadKey("IdolSignUpSuccess");
        }},
    {"weed-out", "from Wednesday on all dance the week's songs",
        [](Tour& tour) {
            // The election window is left open while two days pass, and finding a first row in the
            // ranking shows that it has followed the date.
            GoTo(tour, 4, 12, 0);
            tour.Find("ui_idol_compete/m_rankGrid/0");
        }},
    {"prizes", "every rank has its prizes",
        [](Tour& tour) {
            tour.Touch("ui_idol_compete/m_btnReward");
            tour.Find("ui_idol_compete/m_rewardRoot/0");
        }},
    {"rivals", "she looks at who leads",
        [](Tour& tour) {
            tour.Touch("ui_idol_compete/m_btnCloseReward");
            // The button inside the row shows the members. A tap on the row itself, as in the next
            // station, opens the group's results.
            tour.Touch("ui_idol_compete/m_rankGrid/0/m_btnMember");
            tour.UntilShown(UIFlag::ui_idol_member);
            tour.UntilPreviews();
        }},
    {"history", "she looks at how the first group does",
        [](Tour& tour) {
            tour.Touch("ui_idol_member/m_btnBack");
            tour.UntilGone("ui_idol_member");
            tour.Touch("ui_idol_compete/m_rankGrid/0");
            tour.UntilShown(UIFlag::ui_idol_groupcompetemessage);
        }},
    {"song", "she dances for her group, alone",
        [](Tour& tour) {
            // This window is closed with the Escape key, not with a button.
            tour.HoldKey("Escape");
            tour.UntilGone("ui_idol_groupcompetemessage");
            // Starts the song at once: there is no waiting room and no start button to press,
            // unlike the playoff match.
            tour.Touch("ui_idol_compete/m_competeSongs0/m_btnStart");
            DanceUntil(tour, 30);
        },
        false, 0},
    {"counted", "her calls are counted, and the election opens again",
        [](Tour& tour) {
            // Goes on with the round that the station before stopped in, until the settlement
            // offers its way back.
            DanceUntilSeen(tour, "ui_settlement/m_GoBackBtn", 1);
            tour.Touch("ui_settlement/m_GoBackBtn");
            tour.UntilShown(UIFlag::ui_idol_compete);
            // The window alone proves little, since it was open before the song. The mark on the
            // first song shows that the result has been counted.
            tour.Until("the counted song", [] { return Tour::Sees("ui_idol_compete/m_competeSongs0/m_labelFinish"); });
            tour.Wait(3);
            if (Tour::Reaches("ui_vip_daily_reward/m_btnClose")) // The day's present comes late on a slow link, and lies on top.
                tour.Touch("ui_vip_daily_reward/m_btnClose");
        }},
    {"playoffs", "on Friday the best sixteen meet",
        [](Tour& tour) {
            GoTo(tour, 6, 19, 2);
            // Nothing is tapped to close the weed-out window. It goes when the date reaches the
            // playoffs, and only then can the election be opened again with its new window.
            tour.UntilGone("ui_idol_compete");
            OpenElection(tour, UIFlag::ui_idol_playoff);
            // The first icon of the round of sixteen. The last station looks for m_icon_1 instead,
            // the place of the one group that is left.
            tour.Touch("ui_idol_playoff/m_iconArray_16_0/m_btnMember");
            tour.UntilShown(UIFlag::ui_idol_member);
            tour.Touch("ui_idol_member/m_btnBack");
            tour.UntilGone("ui_idol_member");
            tour.Wait(1);
        }},
    {"match", "her group gathers for its match",
        [](Tour& tour) {
            tour.Touch("ui_idol_playoff/m_btnStart");
            UntilInRoom(tour);
            // Waits for a place further down the list than the notice's practice did, so more of
            // the group must have come.
            tour.Until("her friends", [] { return Tour::Sees("ui_waite_room/playerListItemArray2"); });
            tour.Wait(2);
        }},
    {"stage", "the playoffs have a stage of their own",
        [](Tour& tour) {
            tour.Touch("ui_waite_room/startGameSpr");
            UntilRound(tour);
            // Stops in the middle of the round to show the stage. The next station dances the same
            // round to its end.
            DanceUntil(tour, 20);
        },
        false, 0},
    {"champion", "the best dancer is raised",
        [](Tour& tour) {
            DanceToTheEnd(tour);
            tour.Wait(5);
        },
        false, 0},
    {"bracket", "the playoffs open again after the results",
        [](Tour& tour) {
            UntilSettlement(tour);
            tour.Touch("ui_settlement/m_GoBackBtn");
            // The settlement leads back to the bracket, as the weed-out song led back to its own
            // window.
            tour.UntilShown(UIFlag::ui_idol_playoff);
            tour.Wait(1);
        }},
    {"decided", "on Saturday evening one group is left",
        [](Tour& tour) {
            // A week and seven hours after the start, which is the next Saturday at 21:00.
            GoTo(tour, 7, 21, 0);
            tour.Find("ui_idol_playoff/m_icon_1");
            tour.Wait(2);
        }},
};
const Chapter kElectionChapter("idol-election", "rich", kElectionStations);

} // namespace

} // namespace World
