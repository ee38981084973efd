/*
 * Leads through the activities that hand out rewards: the check-in calendar, the news with its
 * exchange and offers, the quests of the first week, the star avenue and the sharing of a picture.
 * A reward window is often left open at the end of a station so that it can be seen, and the next
 * station starts by taking the items. Windows are likewise closed by the station that follows, so
 * the order of the table matters.
 */
#include "client/core/UIFlag.h"
#include "world/areas/progress/activities/Charges.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kActivitiesStations = {
    {"check-in", "the calendar checks in by itself",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnCheckin");
            // Checking in pays at once, without a touch on a day, so the items are taken before
            // the calendar is searched.
            TakeReceivedItems(tour);
            tour.Find("ui_checkin/m_CellParent/#25/m_ButtonTips");
        },
        true},
    {"fill-in", "gems fill in three missed days",
        [](Tour& tour) {
            tour.Touch("ui_checkin/m_CellParent/#25/m_ButtonTips");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // The items of the filled-in days are taken first; the touch after it asks for a
            // separate award, whose window stays open for the next station.
            TakeReceivedItems(tour);
            tour.Touch("ui_checkin/m_BtnAccAward");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"news", "the billboard",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_checkin/m_BtnClose");
            tour.Touch("ui_world_up_button/m_BtnNewFlash");
            tour.Find("ui_newflash_billboard/GoToBtn");
        }},
    {"next-news", "its pages turn by themselves",
        [](Tour& tour) {
            // No touch turns the page. The station waits until the mark of the page shown first is
            // no longer lit.
            tour.UntilGone("ui_newflash_billboard/pointGrid/#1/Lit");
            tour.Wait(1);
        }},
    {"exchange", "a piece of news leads to an exchange",
        [](Tour& tour) {
            tour.Touch("ui_newflash_billboard/m_BtnClose");
            tour.Open(UIFlag::ui_newflash);
            tour.TouchText("Fishing Festival");
            tour.Touch("ui_newflash/blueGoBtn");
            tour.Touch("ui_common_excharge/BtnMax");
        }},
    {"offers", "the news lead on to gifts that end on Monday",
        [](Tour& tour) {
            // The amount was set to the maximum in the last station and is confirmed here. The
            // success message must come before the news window is closed, which brings up the
            // gifts.
            tour.Touch("ui_common_excharge/btnOK");
            tour.ReadKey("兑换成功");
            tour.Touch("ui_newflash/closeBtn");
            tour.Find("ui_special_gift/BtnBuy");
        }},
    {"gift", "a payment delivers one of them",
        [](Tour& tour) {
            // The payment is reported straight to the Charges state for this player, in place of a
            // touch on the buy button. The gift then arrives as received items.
            tour.GetWorld().State<Charges>().Tell(tour.Me(), 2012);
            TakeReceivedItems(tour);
            tour.Read("1 left");
        }},
    {"seven-days", "the quests of her first week",
        [](Tour& tour) {
            tour.Touch("ui_special_gift/m_btnClose");
            tour.Touch("ui_world_up_button/m_btnSevenLogin");
            tour.UntilShown(UIFlag::ui_seven_days_of_battle);
        }},
    {"last-star", "she lights the seventh star",
        [](Tour& tour) {
            tour.Touch("ui_seven_days_of_battle/m_BtnUltimateAward");
            // The stars count from 0, so number 6 is the seventh.
            tour.Touch("ui_seven_days_of_battle/m_SpSatar6");
            // The message that the star is lit comes before the search for the box, which the next
            // station opens.
            tour.ReadKey("点亮成功");
            tour.Find("ui_seven_days_of_battle/m_Box");
        }},
    {"final-box", "the box opens",
        [](Tour& tour) {
            tour.Touch("ui_seven_days_of_battle/m_Box");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"star-avenue", "the road of rewards",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_seven_days_of_battle/Btn_Close");
            tour.Touch("ui_world_up_button/m_BtnStarLight");
            tour.UntilShown(UIFlag::ui_star_light);
            // The window can be shown before its avatars are, so the previews are awaited
            // separately.
            tour.UntilPreviews();
        },
        false, 30},
    {"claim", "she claims a level's reward",
        [](Tour& tour) {
            tour.Touch("ui_star_light/m_WrapContentComm/m_GetButton");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"quests", "the avenue's quests",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_star_light/TabTasks");
            tour.Find("ui_star_light/m_weekGrid");
        }},
    {"ranking", "the ranking shows a resident's avatar",
        [](Tour& tour) {
            tour.Touch("ui_star_light/TabRanking");
            tour.Touch("ui_star_light/m_rankGrid/#2");
            tour.UntilPreviews();
        },
        false, 30},
    {"levels", "she buys levels of the avenue",
        [](Tour& tour) {
            // The last station left the ranking open, and the button for buying levels is reached
            // from the road tab.
            tour.Touch("ui_star_light/TabRoad");
            tour.Touch("ui_star_light/m_BtnBuyLevel");
            tour.Touch("ui_level_buy/m_GridItemRoot/#2/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // The text must match as a whole, so the levels touched above have to bring the count
            // to exactly 5.
            tour.Read("Levels bought: 5/20");
        }},
    {"child", "the next outfit is for a child, a girl or a boy",
        [](Tour& tour) {
            tour.Touch("ui_level_buy/m_BtnClose");
            tour.Touch("ui_star_light/m_changeSex");
            tour.Wait(1);
        }},
    {"star-pass", "the ways along the avenue",
        [](Tour& tour) {
            tour.Touch("ui_star_light/m_BtnRecharge");
            tour.Read("Activate for $9.99");
        }},
    {"share", "sharing a picture of the game has its reward",
        [](Tour& tour) {
            // Two windows lie on top of each other here; the upper one is closed first, then the
            // avenue, to get back to the world's buttons.
            tour.Touch("ui_star_light_vip/m_BtnClose");
            tour.Touch("ui_star_light/m_BtnClose");
            tour.Touch("ui_world/m_btnFacebook");
            tour.Touch("ui_facebook/m_BtnShare");
            tour.ReadKey("分享成功，分享奖励已发放！");
        }},
};
const Chapter kActivitiesChapter("activities", "rich", kActivitiesStations);

} // namespace

} // namespace World
