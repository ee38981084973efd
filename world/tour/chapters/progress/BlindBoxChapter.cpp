/*
 * Holds two chapters about buying by chance. The first goes from the designer shop to the blind
 * boxes, where the player picks boxes, uses a hint and a coupon, pays, and opens a box from her
 * cabinet. The second spins a slot machine that is paid for by watching a film. In both, the
 * stations continue from the window the last one left, and short waits place the view in the
 * middle of an animation while waits for a window or a button mark the end of one.
 */
#include "client/core/UIFlag.h"
#include "client/platform/ads/DesktopAdvertisements.h"
#include "world/tour/Chapter.h"
#include "world/tour/Tour.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/BlindBoxSteps.h"

namespace World {

namespace {

const std::vector<Station> kBlindBoxStations = {
    {"designer", "the designer shop opens with a series for her",
        [](Tour& tour) {
            tour.Touch("ui_world_up_button/m_BtnBlindBox");
            tour.UntilShown(UIFlag::ui_designer_shop);
            tour.Touch("ui_designer_shop/m_ctrlBuy/m_grid/3");
            // The previews are awaited after the series is chosen, because the choice changes what
            // is worn.
            tour.UntilPreviews();
            tour.Wait(1);
        },
        true},
    {"designer-series", "there are more of them",
        [](Tour& tour) {
            tour.Touch("ui_designer_shop/m_btnSeries");
            tour.Touch("ui_designer_shop/m_tag/Tab2");
            tour.Wait(1);
        }},
    {"designer-bought", "she buys the first style of another one",
        [](Tour& tour) {
            tour.Touch("ui_designer_shop/m_ctrlMall/m_grid/3");
            tour.Touch("ui_designer_shop/m_btnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"guide", "the blind boxes explain themselves",
        [](Tour& tour) {
            // The bought style's reward window was left open, so its items are taken before the
            // shop is used again.
            TakeReceivedItems(tour);
            tour.Touch("ui_designer_shop/m_btnBlindBoxes");
            // The guide comes up by itself when the blind boxes are opened, which is why nothing
            // touches it here.
            tour.UntilShown(UIFlag::ui_optional_novice_guide);
            tour.Wait(1);
        }},
    {"series", "each series has boxes of its own",
        [](Tour& tour) {
            // Guides are skipped before the open one is closed, so that the stations that follow
            // can touch the shop itself.
            SkipBlindBoxGuides();
            tour.Touch("ui_optional_novice_guide/m_BtnClose");
            // The tabs lie under the guide, so its closing has to be finished before one is
            // touched.
            tour.UntilGone("ui_optional_novice_guide");
            tour.Touch("ui_blind_box/m_MallTagManager/Tab2");
            tour.Wait(1);
        }},
    {"shelf", "one closed box stands there for each style",
        [](Tour& tour) {
            tour.Touch("ui_blind_box/m_WrapContentHelpMall/m_TxIcon");
            tour.UntilShown(UIFlag::ui_blind_box_buy);
            tour.Touch("ui_blind_box_buy/m_btnRight");
            tour.Touch("ui_blind_box_buy/m_boxGrid/0");
            tour.Touch("ui_blind_box_buy/m_boxGrid/5");
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"hint", "luck tells her some names",
        [](Tour& tour) {
            // The hint has to be switched on before the box is touched, as a touch on a box
            // otherwise selects it.
            tour.Touch("ui_blind_box_buy/m_btnLittleLuck");
            tour.Touch("ui_blind_box_buy/m_boxGrid/2");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Find("ui_blind_box_buy/m_boxGrid/2/m_SmallTips");
        }},
    {"styles", "the series has a secret",
        [](Tour& tour) {
            tour.Touch("ui_blind_box_buy/m_luckMaskClose");
            tour.Touch("ui_blind_box_buy/m_btnPreview");
            tour.Wait(1);
        }},
    {"coupons", "a coupon makes the boxes cheaper",
        [](Tour& tour) {
            tour.Touch("ui_blind_box_buy/m_btnClosePreview");
            // The selection is made before the coupon list is opened. The list stays open, and the
            // next station picks the coupon from it.
            tour.Touch("ui_blind_box_buy/m_btnSelectAll");
            tour.Touch("ui_blind_box_buy/m_btnCoupon");
            tour.Wait(0.5);
        }},
    {"paying", "she takes all of them",
        [](Tour& tour) {
            tour.Touch("ui_blind_box_buy/m_couponGrid/1");
            tour.Touch("ui_blind_box_buy/m_btnPay");
            // The order button serves as the sign that the payment went through; the next station
            // uses it to go on.
            tour.Find("ui_blind_box_buy/m_btnOrder");
        }},
    {"cabinet", "they wait in her cabinet",
        [](Tour& tour) {
            tour.Touch("ui_blind_box_buy/m_btnOrder");
            // The buying view must have closed before the window's own close button is touched.
            tour.UntilGone("ui_blind_box_buy/m_buyCtrl");
            tour.Touch("ui_blind_box_buy/m_btnClose");
            tour.Touch("ui_blind_box/m_OneTagManager/Tab2");
            tour.Wait(1);
        }},
    {"opening", "she opens one",
        [](Tour& tour) {
            tour.Touch("ui_blind_box/m_WrapContentHelpCabine/m_TxIcon");
            tour.Touch("ui_blind_box/m_btnOpen");
            // This stops partway through the opening; the next station waits for the button that
            // appears after it.
            tour.Wait(1.2);
        },
        false, 0},
    {"opened", "and sees what was inside",
        [](Tour& tour) {
            tour.Find("ui_blind_box/m_btnCloseAfter");
            tour.UntilPreviews();
        }},
    {"showcase", "opened boxes go into the bag, or back",
        [](Tour& tour) {
            // The view of the opened box covers the cabinet's tabs and is closed first.
            tour.Touch("ui_blind_box/m_btnCloseAfter");
            tour.Touch("ui_blind_box/m_CabineTagManager/Tab2");
            tour.Wait(1);
        }},
    {"return", "she would rather have her gems",
        [](Tour& tour) {
            tour.Touch("ui_blind_box/m_SpriteRecovery");
            tour.Find("ui_blind_box/m_RecoveryCtrl/m_btnOK");
        }},
};
const Chapter kBlindBoxChapter("blind-boxes", "rich", kBlindBoxStations);

const std::vector<Station> kMachineStations = {
    {"machine", "a slot machine stands in the city",
        [](Tour& tour) {
            // The desktop advertisements must be in place before the machine is opened, since a
            // spin depends on a film.
            DesktopAdvertisements::Install();
            tour.Touch("ui_world_up_button/m_slotMachine");
            tour.UntilShown(UIFlag::ui_qv_ads_slot_machine);
            tour.Touch("ui_qv_ads_slot_machine/m_btnRule");
            tour.Wait(1);
        },
        true},
    {"film", "it takes a film for a spin",
        [](Tour& tour) {
            tour.Touch("ui_qv_ads_slot_machine/m_btnGo");
            tour.Find("ui_film/m_btnSkip");
            // The skip button is looked for but not touched, so the film runs on into the next
            // station.
            tour.Wait(1.5);
        },
        false, 0},
    {"spin", "the reels turn",
        [](Tour& tour) {
            // The film ends by itself and the reels turn after it. The short wait catches them
            // before the reward window comes up.
            tour.UntilGone("ui_film");
            tour.Wait(1.2);
        },
        false, 0},
    {"prize", "everybody wins something", [](Tour& tour) { tour.UntilShown(UIFlag::ui_item_reward); }},
    {"rest", "then the machine needs a break", [](Tour& tour) { TakeReceivedItems(tour); }},
};
const Chapter kMachineChapter("slot-machine", "new", kMachineStations);

} // namespace

} // namespace World
