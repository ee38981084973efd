/*
 * Plays through the wishing well with its pools and shop, the VIP window and a quiz, and in a
 * second, shorter chapter through the purchase of missing coins. Both chapters open the well from
 * the top bar but name different players, "rich" and "new", since the coin path depends on a
 * shortage. Stations hand their open windows on to the next one. Where a window alone does not
 * prove the result, the shop's refresh count or the player's coin count is checked.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/vip/UI_VIPWnd.h"
#include "client/progress/wishing/ClientWishingWell.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

const std::vector<Station> kWishingStations = {
    {"spirits", "the top bar leads to the spirits' pool",
        [](Tour& tour) {
            tour.Touch("ui_world_up_button/m_BtnWishingWell");
            tour.Find("m_SpritePool/m_BtnWish0");
            tour.UntilPreviews();
            tour.Wait(2);
        },
        true},
    {"theme", "she looks at another theme",
        [](Tour& tour) {
            tour.Touch("m_SpritePool/m_Grid/#2");
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"light", "a free wish: light rises out of the water",
        [](Tour& tour) {
            tour.Touch("m_SpritePool/m_BtnWish0");
            // The pool's panel disappears during the wish, and its absence shows that the touch
            // was accepted; the reward is awaited in the next station.
            tour.UntilGone("m_SpritePool");
            tour.Wait(3);
        }},
    {"reward", "and brings a gift",
        [](Tour& tour) {
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(1);
        }},
    {"next-free", "the next free wish takes its time",
        [](Tour& tour) {
            // The gift has to be taken before the well is visible again with its countdown to the
            // next free wish.
            TakeGifts(tour);
            tour.Until("the countdown", [] { return Tour::Sees("ui_wishingwell/m_FreeTips"); });
        }},
    {"cards", "three cards lead to the pools and the shop",
        [](Tour& tour) {
            tour.Touch("ui_wishingwell/m_BtnMain");
            tour.Find("ui_wishingwell/m_TpAngel");
            tour.Wait(1);
        }},
    {"angels", "the angels' pool",
        [](Tour& tour) {
            tour.Touch("ui_wishingwell/m_TpAngel");
            tour.Find("m_AngelPool/m_BtnWish0");
            tour.UntilPreviews();
            tour.Wait(2);
        }},
    {"hundred", "a hundred wishes at once",
        [](Tour& tour) {
            tour.Touch("m_AngelPool/m_BtnWish2");
            tour.UntilGone("m_AngelPool");
            tour.Wait(4);
        }},
    {"preview", "all that the theme can bring, and she tries a piece on",
        [](Tour& tour) {
            // The wish made in the station before is still running or has just ended, so its
            // reward is awaited and taken before the pool's buttons are used again.
            tour.UntilShown(UIFlag::ui_item_reward);
            TakeGifts(tour);
            tour.Touch("m_AngelPool/m_rewardBtn");
            tour.Touch("previewPanel/m_WrapContentHelp/#1/#1");
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"shop", "the shop for star stones",
        [](Tour& tour) {
            // The preview lies over the pool, so it is hidden before the way back to the three
            // cards.
            tour.Touch("previewPanel/m_BtnHide");
            tour.Touch("ui_wishingwell/m_BtnMain");
            tour.Touch("ui_wishingwell/m_TpExchange");
            tour.Touch("ui_star_exchange/templateGrid/0");
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"exchanged", "an offer taken, and new ones",
        [](Tour& tour) {
            tour.Touch("ui_star_exchange/templateGrid/0/m_BtnExchange");
            // The mark is awaited before the refresh, because the new offers would replace the one
            // that was just taken.
            tour.Find("ui_star_exchange/templateGrid/0/m_ExchangedObj");
            tour.Touch("ui_star_exchange/m_BtnRefreshItem");
            // The count must be exactly 1, so this chapter can refresh the offers once: a refresh
            // made earlier would bring it to 2 here, and the wait would not be met.
            tour.Until("new offers", [] { return ClientData::ClientWishingWell::Singleton().RefreshCount() == 1; });
        }},
    {"vip-shop", "the VIP window has the same shop",
        [](Tour& tour) {
            tour.Touch("ui_star_exchange/m_BtnClose");
            tour.Touch("ui_wishingwell/m_BtnBack");
            tour.UntilGone("ui_wishingwell");
            // Opens the window directly by its flag, without a button on the HUD.
            tour.Open(UIFlag::ui_vip);
            tour.Touch("ui_vip/TabExchange/#1");
            tour.UntilPreviews();
            tour.Find("m_exchangeVipWnd/templateGrid/1");
        }},
    {"quiz", "a quiz among the events",
        [](Tour& tour) {
            tour.Touch("ui_vip/m_btnClose");
            tour.Touch("ui_world_up_button/m_BtnActivity");
            tour.Touch("Quiz");
            tour.UntilShown(UIFlag::ui_answer_compete_prepare);
        }},
    {"quiz-question", "true or false?",
        [](Tour& tour) {
            tour.Touch("ui_answer_compete_prepare/m_matchingBtn");
            // This is the first of the five answers; the remaining four follow in the next
            // station.
            tour.Touch("ui_answer_compete/m_rewardBtn");
            tour.Read("2/5");
        }},
    {"quiz-end", "all five were answered, two of them right",
        [](Tour& tour) {
            // Four touches here and the one in the station before make five. The same button is
            // used throughout, so the answers do not vary with the questions.
            for (int i = 0; i < 4; ++i)
                tour.Touch("ui_answer_compete/m_rewardBtn");
            tour.Read("2/5");
            // The answer button goes away once the quiz takes no more answers.
            tour.UntilGone("ui_answer_compete/m_rewardBtn");
        }},
};
const Chapter kWishingChapter("wishing", "rich", kWishingStations);

// The steps follow the chain of dialogs that a wish without enough coins sets off: a message box,
// the offer of coins, and the offer to use gems for missing points.
const std::vector<Station> kCoinStations = {
    {"coins", "a newcomer has no coins for ten wishes, and is offered some",
        [](Tour& tour) {
            tour.Touch("ui_world_up_button/m_BtnWishingWell");
            // Button 1 asks for ten wishes, while the other chapter's free wish uses button 0.
            tour.Touch("m_SpritePool/m_BtnWish1");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Find("ui_confirm_buy_coin/m_btnConfirm");
        },
        true},
    {"gems", "her points are too few, so gems may make up for them",
        [](Tour& tour) {
            tour.Touch("ui_confirm_buy_coin/m_btnConfirm");
            tour.Find("ui_convert_pt_tips/m_hint_btnOk");
        }},
    {"bought", "she agrees, and has her coins",
        [](Tour& tour) {
            tour.Touch("ui_convert_pt_tips/m_hint_btnOk");
            TakeGifts(tour);
            // The comparison is exact, so the player must start without such coins: 0 plus 10
            // meets it, while 3 plus 10 would not.
            tour.Until("ten coins", [&] { return tour.Me().Count(eConsumeItemType::SpriteCoin) == 10; });
        }},
};
const Chapter kCoinChapter("coins", "new", kCoinStations);

} // namespace

} // namespace World
