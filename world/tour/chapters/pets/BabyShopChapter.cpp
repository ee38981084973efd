/*
 * Plays two scripted walks through the children's windows: buying and wearing clothes in their
 * shop, and laying a tangram. Each walk is a table of stations whose lambdas touch widgets by path
 * and wait for windows to come or go. A station begins in the window where the one before it
 * stopped, so the order of the entries is part of the script. The first station of each table
 * opens the baby house itself, so neither walk needs the other.
 */
#include "client/ui/windows/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/BabyHouse.h"

namespace World {

namespace {

constexpr std::size_t kShopper = 0; // The child of the family.

/// The child's new clothes are loaded and shown off.
void AwaitLook(Tour& tour) { tour.Wait(1.5); }

// The table has to stand above kShopChapter, which takes it in its constructor: objects of one
// file are initialised from top to bottom.
const std::vector<Station> kShopStations = {
    {"shop", "the little ones have a shop of their own",
        [](Tour& tour) {
            OpenBabyHouse(tour);
            tour.Touch("ui_baby_house/m_btnShop");
            tour.UntilShown(UIFlag::ui_baby_mall);
            AwaitLook(tour);
        },
        true},
    {"packs", "the child wears what is in a pack",
        [](Tour& tour) {
            tour.Touch("ui_baby_mall/m_subTabs1/Tab1");
            AwaitLook(tour);
        }},
    {"dress", "a dress and new hair are tried on",
        [](Tour& tour) {
            tour.Touch("ui_baby_mall/Clothing");
            // Each pass opens the search again, types a full name, filters and touches an icon in
            // the shop, so two names make eight steps. The pause follows the loop, so dress and
            // hair are shown together for 1.5 seconds.
            for (const char* name : {"Little Star Dress", "Kitten Bob"}) {
                tour.Touch("ui_baby_mall/m_BtnFind");
                tour.Type("ui_mall_filtrate/input", name);
                tour.Touch("btnFiltrate");
                tour.Touch("ui_baby_mall/m_TxIcon");
            }
            AwaitLook(tour);
        }},
    {"look", "the whole look is paid at once",
        [](Tour& tour) {
            tour.Touch("ui_baby_mall/m_BtnBuyAll");
            tour.UntilShown(UIFlag::ui_shopping_cart);
        }},
    {"worn", "the child keeps it on",
        [](Tour& tour) {
            // The cart was left open by the station before. Buying needs a confirmation, and the
            // pause starts after the cart has gone, so that it does not cover the child.
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilGone("ui_shopping_cart");
            AwaitLook(tour);
        }},
    {"supplies", "food, charms and tools for the little ones", [](Tour& tour) { tour.Touch("ui_baby_mall/Item"); }},
    {"present", "a boy shows what a friend's son might like",
        [](Tour& tour) {
            tour.Touch("ui_baby_mall/m_BtnSex");
            // The supplies station left the shop on its Item page, so the clothes have to be
            // chosen again.
            tour.Touch("ui_baby_mall/Clothing");
            AwaitLook(tour);
        }},
    {"wardrobe", "the parents share the children's wardrobe",
        [](Tour& tour) {
            tour.Touch("ui_baby_mall/m_BtnOpenBag");
            tour.UntilShown(UIFlag::ui_baby_bag);
            AwaitLook(tour);
        }},
    {"wand", "something for the hand",
        [](Tour& tour) {
            tour.Touch("ui_baby_bag/Jewelry");
            tour.Touch("ui_baby_bag/m_WrapContentHelp/#1/Item0");
            AwaitLook(tour);
        }},
    {"salvage", "what the family has twice can be taken apart",
        [](Tour& tour) {
            tour.Touch("ui_baby_bag/m_BtnSaveImage");
            // The key here is itself a Chinese sentence, saying that the look was saved, where
            // other stations pass an identifier such as novice_3_1_1.
            tour.ReadKey("形象保存成功！");
            tour.Touch("ui_baby_bag/m_BtnQuickResolve");
            tour.UntilShown(UIFlag::ui_quickresolve);
        }},
    {"workshop", "clothes can be made, too",
        [](Tour& tour) {
            tour.Touch("ui_quickresolve/BtnQuickResolve");
            tour.UntilShown(UIFlag::ui_item_reward);
            // The reward is hidden through the UIManager instead of by a touch, before the script
            // goes on with the bag's own button.
            Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
            tour.Touch("ui_baby_bag/m_BtnSynthetise");
            tour.UntilShown(UIFlag::ui_synthesis);
        }},
};
const Chapter kShopChapter("baby-shop", "rich", kShopStations);

const std::vector<Station> kPuzzleStations = {
    {"puzzle", "a tangram waits every day",
        [](Tour& tour) {
            OpenBabyHouse(tour);
            TouchBaby(tour, kShopper);
            ChooseForBaby(tour, "2", UIFlag::ui_baby_game);
            tour.Wait(0.5);
        },
        true},
    {"prizes", "a laid figure is rewarded",
        [](Tour& tour) {
            tour.Touch("ui_baby_game/m_btnRewardsPreview");
            tour.UntilShown(UIFlag::ui_baby_rewards_preview);
            tour.Wait(0.5);
        }},
    {"pieces", "most of the figure is there",
        [](Tour& tour) {
            tour.Touch("ui_baby_rewards_preview/m_btnClose");
            tour.UntilGone("ui_baby_rewards_preview");
            tour.Touch("ui_baby_game/m_buttonBeginGame");
            tour.Wait(0.5);
            LayTangram(tour, 3);
        }},
    {"laid", "the last piece wins",
        [](Tour& tour) {
            // The call in the station before passes a number and leaves the figure unfinished.
            // This one passes none, and the reward window is what tells that the figure is
            // complete.
            LayTangram(tour);
            tour.UntilShown(UIFlag::ui_item_reward);
            Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
            tour.Wait(0.5);
        }},
};
const Chapter kPuzzleChapter("baby-puzzle", "rich", kPuzzleStations);

} // namespace

} // namespace World
