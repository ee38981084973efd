/*
 * Turns the pages of the handbook, from suits and accessories to mounts, wings, spirits, babies
 * and the shop for key coins. Moving from page to page is left to one helper, which goes back to
 * the handbook's front if needed and then opens the page by its number. The helper knows nothing
 * of windows lying on top of a page, so a station that opened a detail or a preview has to be
 * followed by one that closes it before the helper is called.
 */
#include "client/core/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/Tour.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

// Opens one page and waits until its window and its previews are there. The button and the window
// must belong together: with 0 and ui_illcloth it touches m_pageButtons0 and waits for the suits.
void OpenPage(Tour& tour, int button, UIFlag page)
{
    // From the front, as on the first call, no step back is needed. From another page, BtnBack
    // leads there.
    if (!Finger::Sees("ui_illustration"))
        tour.Touch("BtnBack");
    tour.Touch(Format("ui_illustration/m_pageButtons{0}", button));
    tour.UntilShown(page);
    tour.UntilPreviews();
}

const std::vector<Station> kStations = {
    {"handbook", "the honour window leads to the handbook",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnMoreFunc");
            tour.Touch("ui_world/m_btnAchievement");
            tour.Touch("ui_honor/m_pokedexEntry");
            tour.UntilShown(UIFlag::ui_illustration);
            tour.UntilPreviews();
        },
        true},
    {"award", "an award period has its reward", [](Tour& tour) { tour.Touch("ui_illustration/m_periodGrid/0"); }},
    {"suits", "suits stand side by side",
        [](Tour& tour) {
            tour.Touch("ui_illrewardprevious/m_btnClose");
            // The handbook's front has to be free before its page buttons are used.
            tour.UntilGone("ui_illrewardprevious");
            OpenPage(tour, 0, UIFlag::ui_illcloth);
        }},
    {"suit", "a suit has stages and pieces",
        [](Tour& tour) {
            tour.Touch("ui_illcloth/m_modelGrid/0/textureCtrl");
            tour.UntilShown(UIFlag::ui_illcloth_detail);
            tour.UntilPreviews();
        }},
    {"suit-preview", "she tries it on",
        [](Tour& tour) {
            tour.Touch("ui_illcloth_detail/BtnPrevious");
            tour.UntilShown(UIFlag::ui_illprevious);
            tour.UntilPreviews();
        }},
    {"accessories", "accessories are listed by where they are worn",
        [](Tour& tour) {
            // The preview lies over the suit's details, which lie over the page, so they are
            // closed in that order.
            tour.Touch("ui_illprevious/BtnClose");
            tour.Touch("ui_illcloth_detail/BtnBack");
            // The details have a BtnBack of their own, and OpenPage touches one without naming its
            // window. They must be gone, or the wrong button could be hit.
            tour.UntilGone("ui_illcloth_detail");
            OpenPage(tour, 1, UIFlag::ui_illaccessory);
            tour.Touch("ui_illaccessory/Tab1");
        }},
    {"mounts", "mounts need more room", [](Tour& tour) { OpenPage(tour, 2, UIFlag::ui_illride); }},
    {"wings", "wings unfold", [](Tour& tour) { OpenPage(tour, 3, UIFlag::ui_illwing); }},
    {"spirits", "spirits have a page too", [](Tour& tour) { OpenPage(tour, 4, UIFlag::ui_illspilit); }},
    {"spirit", "a spirit shows its stages",
        [](Tour& tour) {
            tour.Touch("ui_illspilit/m_modelGrid/0/spiritCtrl");
            tour.UntilShown(UIFlag::ui_illspilit_detail);
        }},
    {"babies", "babies have their own clothes",
        [](Tour& tour) {
            tour.Touch("ui_illspilit_detail/BtnBack");
            // As with the suits, the details must be gone before OpenPage looks for the page's
            // BtnBack.
            tour.UntilGone("ui_illspilit_detail");
            OpenPage(tour, 5, UIFlag::ui_illbaby);
        }},
    {"baby-clothes", "which have tabs of their own",
        [](Tour& tour) {
            tour.Touch("ui_illbaby/m_filters/Tab4");
            tour.Touch("ui_illbaby/m_clothFilters/Tab0");
            tour.Wait(1);
        }},
    {"exchange", "the key coins buy something",
        [](Tour& tour) {
            tour.Touch("ui_illbaby/BtnBack"); // It leads to the other tabs first.
            // Seeing the filters again shows that the first step back is done; the BtnBack in
            // OpenPage then leaves the page.
            tour.Find("ui_illbaby/m_filters/Tab4");
            OpenPage(tour, 6, UIFlag::ui_illshop);
        }},
    {"buying", "she wants two of them",
        [](Tour& tour) {
            tour.Touch("ui_illshop/Tab5");
            tour.Touch("ui_illshop/wrapContent/BtnExchange");
            // The amount starts at one, so a single touch makes it two.
            tour.Touch("ui_illbuy/BtnAdd");
        }},
    {"bought", "and gets them",
        [](Tour& tour) {
            tour.Touch("ui_illbuy/BtnOK");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
};
const Chapter kChapter("handbook", "rich", kStations);

} // namespace

} // namespace World
