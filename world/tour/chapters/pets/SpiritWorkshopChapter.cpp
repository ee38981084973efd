/*
 * Goes through the windows where spirits are hatched and put to work: eggs, the magic array and
 * the stall that exchanges bells. The egg window is opened directly and serves as the hub, since
 * both the array and the stall are reached by its buttons. Nearly every station first closes the
 * window or panel the one before left open.
 */
#include "client/pets/spirits/ClientSpirit.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

// Returns once the window is shown, so a caller can touch its widgets straight away.
void OpenFromCity(Tour& tour, UIFlag window)
{
    Modules::UI::UIManager::Open(window);
    tour.UntilShown(window);
}

const std::vector<Station> kSpiritWorkshopStations = {
    {"eggs", "three eggs, and one shakes",
        [](Tour& tour) {
            OpenFromCity(tour, UIFlag::ui_spirit_hatch_eggs);
            tour.Touch("ui_spirit_hatch_eggs/typeBtnArray2");
            tour.Wait(1);
        },
        true},
    {"inside", "what may be inside", [](Tour& tour) { tour.Touch("ui_spirit_hatch_eggs/rewardPreviewBtn"); }},
    {"hatched", "ten at once",
        [](Tour& tour) {
            tour.Touch("ui_constellation_watch_rewards/m_btnClose");
            // The list of contents has to be gone before the button for ten eggs beneath it is
            // touched.
            tour.UntilGone("ui_constellation_watch_rewards");
            tour.Touch("ui_spirit_hatch_eggs/btnTen");
            tour.UntilShown(UIFlag::ui_item_reward);
            tour.Wait(3);
        }},
    {"array", "the magic array waits for spirits",
        [](Tour& tour) {
            // The reward is closed by its own button here. The array is opened from the egg
            // window, which has stayed open behind it.
            tour.Touch("ui_item_reward/m_btnFroGuide");
            tour.UntilGone("ui_item_reward");
            tour.Touch("ui_spirit_hatch_eggs/btnZhenfa");
            tour.UntilShown(UIFlag::ui_spirit_magic_array);
            tour.Wait(1);
        }},
    {"choice", "who goes there",
        [](Tour& tour) {
            tour.Touch("ui_spirit_magic_array/txModel"); // The first place is in front, in the middle.
            // Looks for the button without pressing it, so that this station shows the choice and
            // the next one makes it.
            tour.Find("ui_spirit_magic_array/spiritCellRoot/#1/btnPut");
        }},
    {"ready", "one spirit is enough",
        [](Tour& tour) {
            tour.Touch("ui_spirit_magic_array/spiritCellRoot/#1/btnPut");
            // The launch button is the proof that the array is ready with the single spirit just
            // placed.
            tour.Find("ui_spirit_magic_array/btnLaunch");
            tour.Wait(2);
        }},
    {"gifts", "it has made something",
        [](Tour& tour) {
            tour.Touch("ui_spirit_magic_array/btnLaunch");
            // Launching opens no new window. The result shows in the array's own window, so its OK
            // button is awaited instead of a window flag.
            tour.Find("ui_spirit_magic_array/btnOK");
        }},
    {"faster", "gems shorten the rest",
        [](Tour& tour) {
            // The gifts are accepted first. The window for gems is then left open with one added,
            // and the drawer station confirms it.
            tour.Touch("ui_spirit_magic_array/btnOK");
            tour.Touch("ui_spirit_magic_array/btnSpeedUp");
            tour.Touch("ui_spirit_magic_array_speed_up/btnAddOne");
        }},
    {"drawer", "all that it can make",
        [](Tour& tour) {
            tour.Touch("ui_spirit_magic_array_speed_up/btnOK");
            tour.UntilGone("ui_spirit_magic_array_speed_up");
            tour.Touch("ui_spirit_magic_array/btnOpen");
        }},
    {"rules", "how it works",
        [](Tour& tour) {
            // The drawer is a panel inside the array window, so it is closed by touching its
            // collider and the window itself stays.
            tour.Touch("ui_spirit_magic_array/closeCollider");
            tour.Touch("ui_spirit_magic_array/btnTip");
        }},
    {"stall", "gold bells buy chips and clothes",
        [](Tour& tour) {
            // The way to the stall leads back through two windows, the rules and then the array,
            // because its button is on the egg window.
            tour.Touch("ui_spirit_magic_array_help/btnTopClose");
            tour.Touch("ui_spirit_magic_array/btnClose");
            tour.Touch("ui_spirit_hatch_eggs/btnDuihuan");
            tour.UntilPreviews();
            tour.Touch("ui_spirit_exchange/m_grid/#1");
        }},
    {"fresh", "and tomorrow's offers today",
        [](Tour& tour) {
            tour.Touch("ui_spirit_exchange/m_BtnRefreshItem");
            // This text reports success, so the walk does not end before the refresh has been
            // answered.
            tour.ReadKey("ESpriteExchangeRefreshRes_Success");
        }},
};
const Chapter kSpiritWorkshopChapter("spirit-workshop", "rich", kSpiritWorkshopStations);

} // namespace

} // namespace World
