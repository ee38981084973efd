/*
 * Tries out what can be done with belongings: wearing and saving clothes, opening three kinds of
 * packs, decomposing and crafting, and giving presents to a friend. Many stations end with a
 * result or a question still on screen, and the next one begins by confirming or clearing it, so
 * neighbours depend on each other. Where the screen alone would not prove enough, the player's own
 * stock or the saved look is checked as well.
 */
#include "client/core/UIFlag.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Town.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

// The ids of the items that the tour uses. They must be in the rich player's bag, for the stations
// look them up there and don't hand them out.
constexpr u32 kTourGown = 58003, kTourPlainPack = 30001, kTourChoicePack = 30003, kTourLuckyPack = 30021;
constexpr int kPacksSubTab = 1;

void OpenPackFromBag(Tour& tour, u32 pack, UIFlag window)
{
    // Opens the bag anew each time, so callers must first clear the windows of the pack before.
    OpenBag(tour);
    ChooseBagTab(tour, "m_Item", kPacksSubTab);
    TouchBagItem(tour, pack, "m_BtnUse");
    // Each kind of pack has its own window, so the caller names the one that this pack should
    // open.
    tour.UntilShown(window);
}

const std::vector<Station> kBagStations = {
    {"open", "the bag shows her clothes", OpenBag, true},
    {"try", "she tries a gown on",
        [](Tour& tour) {
            ChooseBagTab(tour, "m_Cloth", 4);
            // Without a third argument the touch tries the piece on. With one, as in "details" or
            // "single", it presses that button of the item instead.
            TouchBagItem(tour, kTourGown);
            tour.UntilPreviews();
        }},
    {"save", "and saves the look",
        [](Tour& tour) {
            tour.Touch("ui_bag/m_BtnSaveImage");
            // The message is Chinese for a saved look. The stored clothes are checked too, since
            // trying the gown on looks just the same on screen.
            tour.ReadKey("形象保存成功！");
            tour.Until("the gown", [] { return ClientClothGroups::Singleton().IsInCurrentClothGroup(kTourGown); });
        }},
    {"details", "the gown's details",
        [](Tour& tour) {
            TouchBagItem(tour, kTourGown, "m_BtnTip");
            tour.UntilShown(UIFlag::ui_item_info);
            tour.UntilPreviews();
        }},
    {"pack", "a plain pack",
        [](Tour& tour) {
            tour.Touch("ui_item_info/m_btnClose");
            // The details cover the bag, so they must be gone before the next pack is looked for.
            tour.UntilGone("ui_item_info");
            OpenPackFromBag(tour, kTourPlainPack, UIFlag::ui_use_common_gift);
        }},
    {"opened", "its contents",
        [](Tour& tour) {
            tour.Touch("ui_use_common_gift/btnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"choice", "a pack to choose from",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            OpenPackFromBag(tour, kTourChoicePack, UIFlag::ui_use_selectable_gift);
            // Only marks the choice. The next station confirms it, and the pack is used up there.
            tour.Touch("ui_use_selectable_gift/m_CellParent/3");
        }},
    {"lucky", "a random pack",
        [](Tour& tour) {
            tour.Touch("ui_use_selectable_gift/btnOK");
            TakeReceivedItems(tour);
            OpenPackFromBag(tour, kTourLuckyPack, UIFlag::ui_use_random_gift);
            // Sets the number of packs to the most possible; they are opened by the next station's
            // tap.
            tour.Touch("ui_use_random_gift/m_BtnMax");
        }},
    {"new", "it held pieces that she had never owned",
        [](Tour& tour) {
            tour.Touch("ui_use_random_gift/btnOK");
            TakeReceivedItems(tour);
            // This window comes after the reward has been taken, and only for pieces that are new
            // to her, so the pack must hold some that she lacks.
            tour.UntilShown(UIFlag::ui_first_show);
            tour.UntilPreviews();
            tour.Wait(2);
        }},
};
const Chapter kBagChapter("bag", "rich", kBagStations);

const std::vector<Station> kWorkshopStations = {
    {"password", "she guards decomposition with a password",
        [](Tour& tour) {
            OpenBag(tour);
            tour.Touch("ui_bag/m_BtnSetPWD");
            // Sets the password, which later stations type again, so the three must stay the same.
            // It takes effect with the OK of the next station.
            tour.Type("ui_bag_resolve/Pwd", "2580");
        },
        true},
    {"spares", "the clothes that she owns twice",
        [](Tour& tour) {
            tour.Touch("ui_bag_resolve/BtnOK");
            tour.ReadKey("分解密码设置成功");
            // The quick way gathers clothes that she owns more than once, so the player needs some
            // spares for it.
            tour.Touch("ui_bag/m_BtnQuickResolve");
            tour.Touch("ui_quickresolve/Item1");
        }},
    {"salvaged", "the password lets her decompose them",
        [](Tour& tour) {
            tour.Touch("ui_quickresolve/BtnQuickResolve");
            // The window that set the password now asks for it, and nothing is decomposed before
            // the right one is confirmed.
            tour.Type("ui_bag_resolve/Pwd", "2580");
            tour.Touch("ui_bag_resolve/BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"single", "one piece and what it would yield",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            ChooseBagTab(tour, "m_Cloth", 4);
            // The gown that the bag chapter wore, here decomposed by itself. She must still have
            // one after the spares are gone.
            TouchBagItem(tour, kTourGown, "m_BtnResolve");
            tour.UntilShown(UIFlag::ui_item_resolve);
        }},
    {"decomposed", "it takes the password too",
        [](Tour& tour) {
            // Counted before the confirmation, since afterwards it would be too late to compare.
            // With 2 gowns before, the station waits for 1.
            const u64 gowns = tour.Me().Count(kTourGown);
            tour.Touch("ui_item_resolve/m_btnConfirm");
            tour.Type("ui_bag_resolve/Pwd", "2580");
            tour.Touch("ui_bag_resolve/BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Until(
                "one gown less", [&] { return tour.Me().Count(kTourGown) == gowns - 1; }, 1);
        }},
    {"formulas", "the workshop's formulas",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_bag/m_BtnSynthetise");
            tour.Touch("UI_MessageBox/m_BtnCancel"); // She has only tried the gowns on.
            // Chooses the largest amount that her materials allow; the crafting itself begins in
            // the next station.
            tour.Touch("ui_magic_shop/m_BtnMax");
            tour.Wait(0.6);
        }},
    {"effect", "the materials become silk",
        [](Tour& tour) {
            tour.Touch("ui_magic_shop/m_BtnSynthesis");
            // A short pause, so that the station ends while the effect is still to be seen. The
            // silk is collected in the next one.
            tour.Wait(0.3);
        }},
    {"dye", "the workshop's other tab",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            tour.Touch("ui_magic_shop/DIY");
            tour.Wait(0.2);
            tour.UntilPreviews();
        }},
    {"magic", "the same craft in the city's magic workshop",
        [](Tour& tour) {
            tour.Touch("ui_magic_shop/m_BtnClose");
            OpenMap(tour);
            // The building type called Idol is the one that opens the magic workshop, in a window
            // other than the bag's ui_magic_shop.
            TouchBuilding(tour, WorldMapView::BuildingType::Idol);
            tour.UntilShown(UIFlag::ui_synthesis);
            tour.Wait(0.6);
        }},
};
const Chapter kWorkshopChapter("workshop", "rich", kWorkshopStations);

const std::vector<Station> kPresentStations = {
    {"list", "presents for a friend",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnSocity");
            tour.Touch("ui_society/m_BtnSendPresent");
            tour.UntilShown(UIFlag::ui_present_gift);
        },
        true},
    {"buy", "one that she lacks is offered for sale",
        [](Tour& tour) {
            constexpr u32 kCrown = 35006;
            // She must own no crown, or the tap would offer to give hers away and not to sell one.
            // The check avoids taking zero.
            if (const u64 held = tour.Me().Count(kCrown))
                tour.Me().Take(kCrown, held);
            // Lets the change reach the game before the tap, which depends on her having none.
            tour.AwaitAnswer();
            tour.Touch("ui_present_gift/m_grid1/#6");
            tour.Find("ui_confirm_buy_gift/m_btnConfirm");
        }},
    {"confirm", "she picks two teddies instead",
        [](Tour& tour) {
            tour.Touch("ui_confirm_buy_gift/m_btnCancel");
            tour.Touch("ui_present_gift/m_grid1/1");
            // The count starts at one, so a single tap makes it two.
            tour.Touch("ui_confirm_present_gift/m_btnAddCount");
        }},
    {"given", "everybody sees the present",
        [](Tour& tour) {
            tour.Touch("ui_confirm_present_gift/m_btnConfirm");
            // The announcement names the giver, so her own name shows that the present was hers.
            tour.Read(tour.Me().Name());
            tour.Find("ui_present_gift_done/m_btnClose");
        }},
    {"thanks", "her friend returns a rose",
        [](Tour& tour) {
            tour.Touch("ui_present_gift_done/m_btnClose");
            tour.Touch("ui_present_gift/closeUIBtn");
            // The same window opens a second time, now for the present that her friend gives back.
            // Both windows before it had to be closed first.
            tour.UntilShown(UIFlag::ui_present_gift_done);
            tour.Find("ui_present_gift_done/m_btnClose");
        }},
    {"received", "all that she has received",
        [](Tour& tour) {
            tour.Touch("ui_present_gift_done/m_btnClose");
            tour.UntilGone("ui_present_gift_done");
            // Leaves the friends' window with the Escape key, because her profile is opened from
            // the city.
            tour.HoldKey("Escape");
            tour.Touch("ui_world/m_BtnPersonalInfo");
            tour.Touch("TabGift/#1");
            tour.Touch("m_UIGiftCtrl/m_spriteMoreGift");
            tour.UntilShown(UIFlag::ui_more_gift);
            tour.Read("49");
        }},
};
const Chapter kPresentsChapter("presents", "rich", kPresentStations);

} // namespace

} // namespace World
