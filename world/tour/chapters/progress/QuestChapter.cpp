/*
 * Claims quest rewards and activity chests, visits the main, random and guide tabs, takes a level
 * reward, and ends in the guide's separate window. The stations share the open quest window and
 * rely on the state left by their predecessors, down to the reward windows that the next station
 * clears. Most steps are proven by a widget that appears; the daily quest is also checked against
 * the player's gold.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/tasks/ClientTask.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kQuestStations = {
    {"daily", "the HUD's button opens the daily quests",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnMission");
            tour.Find("activeTaskCtrl/activeGrid/0");
        }},
    {"claimed", "a daily quest pays",
        [](Tour& tour) {
            // The amount has to be read before the claim, since the check below compares against
            // it.
            const u64 gold = tour.Me().Count(eConsumeItemType::Gold);
            tour.Touch("activeTaskCtrl/activeGrid/0/m_BtnOver");
            tour.UntilShown(UIFlag::ui_item_reward);
            // The gold must have grown, not merely stayed: with 500 before, 500 afterwards throws
            // and 501 passes. The comparison waits for the reward window, because an earlier one
            // could see the old amount.
            if (tour.Me().Count(eConsumeItemType::Gold) <= gold)
                throw std::runtime_error("the quest has paid nothing");
        }},
    {"chest", "the day's activity opens a chest",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("m_ArrayBox1/m_BoxBtn");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"chest-preview", "a chest that is still closed shows what it holds",
        [](Tour& tour) {
            // The first chest's reward window is still open here and is cleared before the second
            // chest is touched.
            TakeReceivedItems(tour);
            tour.Touch("m_ArrayBox2/m_BoxBtn");
            tour.UntilShown(UIFlag::ui_reward_preview);
        }},
    {"main", "the main line opens at the first level with something to claim",
        [](Tour& tour) {
            tour.Touch(Vec2(40, 40)); // Beside the preview.
            tour.Touch("tagManager/Tab1");
            tour.Find("branchGrid/0/m_BtnOver");
        }},
    {"main-next", "the key to another level shows its quests, and its main quest pays",
        [](Tour& tour) {
            tour.Touch("keyGrid/6");
            tour.Touch("mainQuest/m_BtnOver");
            // The received items are taken first, and then the mark on the main quest confirms
            // that the claim was recorded.
            TakeReceivedItems(tour);
            tour.Until("the mark", [] { return Tour::Sees("mainQuest/m_HadGotReward"); });
        }},
    {"random", "the random quests lie there as cards",
        [](Tour& tour) {
            tour.Touch("tagManager/Tab3");
            tour.Find("listRandomCtrl0");
        }},
    {"random-card", "a card opens, and its quest is claimed",
        [](Tour& tour) {
            tour.Touch("listRandomCtrl0");
            tour.Find("widContent/m_BtnOver");
        }},
    {"guide", "the growth guide has suggestions",
        [](Tour& tour) {
            // Leaves the opened random card, so that the tabs can be used again.
            tour.Touch("btnGoBack");
            tour.Touch("tagManager/Tab6");
            tour.Find("guideCtrl/guideGrid/0");
        }},
    {"level-rewards", "a level reward waits there",
        [](Tour& tour) {
            tour.Touch("guideCtrl/m_BtnGrowthLine");
            tour.Find("ui_lock_level/m_BtnConfirmGet");
        }},
    {"level-reward-taken", "it is taken, and the next function shows",
        [](Tour& tour) {
            tour.Touch("ui_lock_level/m_BtnConfirmGet");
            TakeReceivedItems(tour);
            tour.Find("ui_lock_level/m_Grid/0");
        }},
    {"growth-guide", "the HUD opens the guide in its own window",
        [](Tour& tour) {
            // Two windows lie over the HUD, the level rewards on top of the quests. They are
            // closed from the top down, with a wait after each, before the HUD's button is
            // touched.
            tour.Touch("ui_lock_level/m_BtnBack");
            tour.UntilGone("ui_lock_level");
            tour.Touch("ui_task/gobackBtn");
            tour.UntilGone("ui_task");
            tour.Touch("ui_world/m_btnGuider");
            tour.Find("ui_guide_growth/guideGrid/0");
        }},
};
const Chapter kQuestChapter("quests", "rich", kQuestStations);

} // namespace

} // namespace World
