/*
 * Holds three chapters about standing and payment: the honour window with achievements, titles and
 * suits; the VIP window with gems, month cards and packs; and the gift for a first purchase. The
 * first two use the account "rich", the last one "new". Their stations run in order on shared
 * windows, and a purchase leaves its reward window open for the next station to empty. The
 * first-gift chapter changes its account as it goes, since the purchase makes the gift claimable
 * and raises the VIP level.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

const std::vector<Station> kHonourStations = {
    {"profile", "her profile sums up her achievements", [](Tour& tour) { OpenOwnProfile(tour); }, true},
    {"honours", "the honour window shows four ways",
        [](Tour& tour) {
            // The profile covers the world's buttons, so it is closed before the honour window is
            // opened through the menu.
            tour.Touch("ui_personal_info_new/m_BtnClose");
            tour.Touch("ui_world/m_btnMoreFunc");
            tour.Touch("ui_world/m_btnAchievement");
            tour.UntilShown(UIFlag::ui_honor);
        }},
    {"achievements", "she looks at what she has achieved", [](Tour& tour) { tour.Touch("m_achievementEntry"); }},
    {"claimed", "her points pay a reward",
        [](Tour& tour) {
            tour.Touch("sprGetReward");
            TakeReceivedItems(tour);
        }},
    {"thresholds", "the list tells what comes next", [](Tour& tour) { tour.Touch("btnReviewReward"); }},
    {"chain", "one chain has several steps",
        [](Tour& tour) {
            // The list of rewards lies over the chains and is closed before one is touched.
            tour.Touch("rewardCtrl/closeBtn");
            tour.Touch("m_chainGrid/0/itemBtn");
        }},
    {"titles", "her avatar wears a title",
        [](Tour& tour) {
            tour.Touch("ui_achievement_event/closeBtn");
            // This leads back from the achievements to the window's four ways, not out to the
            // world: the title entry is touched next without opening the window again.
            tour.Touch("ui_honor/closeBtn");
            tour.Touch("m_titleEntry");
            tour.UntilPreviews();
        }},
    {"another-title", "she puts on another one", [](Tour& tour) { tour.Touch("m_titleGrid/1/equipBtn"); }},
    {"suit-groups", "suits come in five groups",
        [](Tour& tour) {
            // As before, the button leads from the titles back to the four ways.
            tour.Touch("ui_honor/closeBtn");
            tour.Touch("m_suitEntry");
        }},
    {"suits", "she looks at the suits of one group",
        [](Tour& tour) {
            tour.Touch("pokedexItemArray0");
            tour.UntilPreviews();
            tour.Wait(2);
        }},
    {"more-suits", "the group has a second page",
        [](Tour& tour) {
            // The second page brings other avatars, so their previews are awaited anew.
            tour.Touch("m_nextSuits");
            tour.UntilPreviews();
        }},
};
const Chapter kHonourChapter("honours", "rich", kHonourStations);

const std::vector<Station> kVipStations = {
    {"gems", "the top bar leads to the gems", [](Tour& tour) { tour.Touch("ui_world_up_button/m_btnRecharge"); }, true},
    {"bought", "she orders a pack",
        [](Tour& tour) {
            // The pack is ordered and confirmed, and the wait for the reward window shows that the
            // order was delivered.
            tour.Touch("m_rechargeWidget/m_grid/2");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"privileges", "her level has its privileges",
        [](Tour& tour) {
            // The items from the order are taken before the window's tabs are touched.
            TakeReceivedItems(tour);
            tour.Touch("TabPrivilege");
        }},
    {"cards", "the month cards pay every day", [](Tour& tour) { tour.Touch("TabMonthCard"); }},
    {"card-reward", "she takes today's share",
        [](Tour& tour) {
            tour.Touch("m_btnShijinReceive");
            TakeReceivedItems(tour);
        }},
    {"packs", "some packs can be bought only a few times", [](Tour& tour) { tour.Touch("TabSpecialPack"); }},
    {"pack-bought", "she buys one of them",
        [](Tour& tour) {
            tour.Touch("m_specialPackWnd/m_ItemGrid/0/m_btnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
};
const Chapter kVipChapter("vip", "rich", kVipStations);

const std::vector<Station> kFirstGiftStations = {
    {"gift", "a gift waits for a new player's first purchase",
        [](Tour& tour) {
            // The gift is reached through the window for gems, which stays underneath and is used
            // for the purchase in the next station.
            tour.Touch("ui_world_up_button/m_btnRecharge");
            tour.Touch("m_btnFirstGift");
            tour.UntilShown(UIFlag::ui_first_recharge);
        },
        true},
    {"bought", "its button leads to the gems",
        [](Tour& tour) {
            // Before a purchase this button leads to the gems. After one, the same button hands
            // over the gift, as the station "claimed" shows.
            tour.Touch("ui_first_recharge/m_btnRecharge");
            tour.Touch("m_rechargeWidget/m_grid/2");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"claimable", "now the gift is hers",
        [](Tour& tour) {
            // The purchased gems are taken first, then the gift's window is opened again, now with
            // the gift ready.
            TakeReceivedItems(tour);
            tour.Touch("m_btnFirstGift");
            tour.UntilShown(UIFlag::ui_first_recharge);
        }},
    {"claimed", "she takes it",
        [](Tour& tour) {
            tour.Touch("ui_first_recharge/m_btnRecharge");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"achieved", "her new VIP level completes an achievement, which the honour window celebrates",
        [](Tour& tour) {
            // The gift's items are taken and the VIP window is closed to reach the world's menu.
            // The celebration comes up by itself once the achievements are opened.
            TakeReceivedItems(tour);
            tour.Touch("ui_vip/m_btnClose");
            tour.Touch("ui_world/m_btnMoreFunc");
            tour.Touch("ui_world/m_btnAchievement");
            tour.Touch("m_achievementEntry");
            tour.UntilShown(UIFlag::ui_achievement_achieve);
        }},
    {"daily", "at the next login, the level's daily reward awaits her",
        [](Tour& tour) {
            // The same account logs in again, because the daily reward shows itself at login and
            // not during the session of the purchase.
            tour.Restart("new");
            tour.UntilShown(UIFlag::ui_vip_daily_reward);
        }},
    {"taken", "it can be taken once",
        [](Tour& tour) {
            tour.Touch("ui_vip_daily_reward/m_buttonReceive");
            tour.UntilShown(UIFlag::ui_item_reward);
            TakeReceivedItems(tour);
            // No close button is touched: the window goes away by itself after the reward is
            // taken.
            tour.UntilGone("ui_vip_daily_reward");
        }},
};
// The account must not have bought gems before, or the chapter's first gift would not be waiting.
const Chapter kFirstGiftChapter("first-gift", "new", kFirstGiftStations);

} // namespace

} // namespace World
