/*
 * Plays the bag through touches and drags, and reads the scene between them to learn where things
 * lie. OpenBag comes first, since the other bag steps look for paths below ui_bag. Drags repeat a
 * fixed number of times, after which a missing tab or item ends in an exception.
 */
#include "world/tour/BagSteps.h"

#include "client/items/bag/window/UI_BagWnd.h"
#include "client/ui/UIManager.h"
#include "world/tour/Tour.h"

namespace World {

using namespace Modules::UI;

void OpenBag(Tour& tour)
{
    if (!UIManager::IsUIShowing(UIFlag::ui_bag))
        tour.Open(UIFlag::ui_bag);
    tour.UntilPreviews();
}

void ChooseBagTab(Tour& tour, const std::string& mainTab, int subTab)
{
    const auto scrollTo = [&](const std::string& path) {
        // Seen from the start, the drags lead to -200, -400, -250, -100 and +50, so both
        // directions are searched. No check follows the last one, because the touch after it
        // awaits the tab anyway.
        for (const float pixels : {-200.0f, -200.0f, 150.0f, 150.0f, 150.0f}) {
            tour.Wait(0.4);
            if (Tour::Reaches(path))
                return;
            tour.Drag("ui_bag/Scroll", {0, pixels}, 0.8);
        }
    };
    const std::string tab = "ui_bag/" + mainTab;
    // Tab0 in sight means that the main tab is already unfolded, so it gets no touch.
    if (!Tour::Sees(tab + "/Tab0")) {
        scrollTo(tab);
        tour.Touch(tab);
    }
    scrollTo(Format("{0}/Tab{1}", tab, subTab));
    if (!Tour::Sees(Format("{0}/Tab{1}/m_Selected", tab, subTab)))
        tour.Touch(Format("{0}/Tab{1}", tab, subTab));
}

void TouchBagItem(Tour& tour, u32 itemID, const std::string& button)
{
    const SceneObject& list = *Tour::Seek("ui_bag/m_WrapContentHelp");
    const SceneObject& holder = *list.Parent()->Parent();
    constexpr float kReach = 150; // A cell this near to the list's middle is wholly in view.
    for (int drags = 0; drags < 20; ++drags) {
        for (const UI_Cell_BagItem* cell : list.AllBelow<UI_Cell_BagItem>()) {
            if (cell->ItemData()->ItemID() != itemID)
                continue;
            // The limit is -210: a cell at -250 leaves this loop for another drag, one at -200 is
            // touched.
            if (holder.ToLocal(cell->Object().Position()).y < -kReach - 60)
                break;
            tour.Touch(*cell->Object().Child("m_LabelName"));
            if (!button.empty()) {
                tour.Frames(2);
                tour.Touch(*cell->Object().Child(button));
            }
            return;
        }
        const Vec2 middle = Tour::PlaceOf(holder);
        Tour::Press(middle);
        // The finger moves 15 pixels a frame up to 150, then rests for ten frames, so it lets go
        // without speed.
        for (int step = 1; step <= 20; ++step) {
            tour.Frames(1);
            Tour::Move(middle + Vec2(0, std::min(step, 10) * kReach / 10));
        }
        Tour::Release(middle + Vec2(0, kReach));
        tour.Wait(0.5);
    }
    throw std::runtime_error(Format("the bag's list does not show the item {0}", itemID));
}

void TakeReceivedItems(Tour& tour)
{
    tour.UntilShown(UIFlag::ui_item_reward);
    const Vec2 besideTheItems(40, 40);
    for (int taps = 0; taps < 10; ++taps) { // It takes no tap until all items have appeared.
        tour.Wait(0.5);
        Tour::Press(besideTheItems);
        tour.Frames(1);
        Tour::Release(besideTheItems);
        tour.Frames(1);
        if (!Tour::Sees("ui_item_reward"))
            return;
    }
    tour.UntilGone("ui_item_reward");
}

} // namespace World
