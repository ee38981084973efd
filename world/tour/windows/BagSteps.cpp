/*
 * Works the bag and the windows that hand over items. OpenBag comes first, then ChooseBagTab, then
 * TouchBagItem, which searches the list of the chosen tab. The scrolling steps look before they
 * drag, so what is already in view is touched without moving the list. TakeGifts builds on
 * TakeReceivedItems.
 */
#include "world/tour/windows/BagSteps.h"

#include "client/items/bag/window/UI_BagWnd.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/Finger.h"

namespace World {

using namespace Modules::UI;

void OpenBag(Finger& finger)
{
    if (!UIManager::IsUIShowing(UIFlag::ui_bag))
        finger.Open(UIFlag::ui_bag);
    finger.UntilPreviews();
}

void ChooseBagTab(Finger& finger, const std::string& mainTab, int subTab)
{
    const auto scrollTo = [&](const std::string& path) {
        // The search goes 400 pixels one way and then 450 back, which ends 50 beyond the start.
        // The path is checked before each drag, and the pause lets the list come to rest.
        for (const float pixels : {-200.0f, -200.0f, 150.0f, 150.0f, 150.0f}) {
            finger.Wait(0.4);
            if (Finger::Reaches(path))
                return;
            finger.Drag("ui_bag/Scroll", {0, pixels}, 0.8);
        }
    };
    const std::string tab = "ui_bag/" + mainTab;
    // An open main tab shows its first sub-tab and is not touched again.
    if (!Finger::Sees(tab + "/Tab0")) {
        scrollTo(tab);
        finger.Touch(tab);
    }
    scrollTo(Format("{0}/Tab{1}", tab, subTab));
    if (!Finger::Sees(Format("{0}/Tab{1}/m_Selected", tab, subTab)))
        finger.Touch(Format("{0}/Tab{1}", tab, subTab));
}

void TouchBagItem(Finger& finger, u32 itemID, const std::string& button)
{
    const SceneObject& list = *Finger::Seek("ui_bag/m_WrapContentHelp");
    const SceneObject& holder = *list.Parent()->Parent();
    constexpr float kReach = 150; // A cell this near to the list's middle is wholly in view.
    for (int drags = 0; drags < 20; ++drags) {
        for (const UI_Cell_BagItem* cell : list.AllBelow<UI_Cell_BagItem>()) {
            if (cell->ItemData()->ItemID() != itemID)
                continue;
            // Cells below -210 are too low to touch, so one at -260 ends this pass and the list is
            // dragged on. Only the first stack of the item is considered.
            if (holder.ToLocal(cell->Object().Position()).y < -kReach - 60)
                break;
            finger.Touch(*cell->Object().Child("m_LabelName"));
            if (!button.empty()) {
                finger.Frames(2);
                finger.Touch(*cell->Object().Child(button));
            }
            return;
        }
        const Vec2 middle = Finger::PlaceOf(holder);
        Finger::Press(middle);
        // The finger moves 15 pixels a frame for ten frames and then rests for ten at 150. The
        // rest takes the speed out of the drag, so the list does not run on after the release.
        for (int step = 1; step <= 20; ++step) {
            finger.Frames(1);
            Finger::Move(middle + Vec2(0, std::min(step, 10) * kReach / 10));
        }
        Finger::Release(middle + Vec2(0, kReach));
        finger.Wait(0.5);
    }
    throw std::runtime_error(Format("the bag's list does not show the item {0}", itemID));
}

void TakeReceivedItems(Finger& finger)
{
    finger.UntilShown(UIFlag::ui_item_reward);
    const Vec2 besideTheItems(40, 40);
    for (int taps = 0; taps < 10; ++taps) { // It takes no tap until all items have appeared.
        finger.Wait(0.5);
        Finger::Press(besideTheItems);
        finger.Frames(1);
        Finger::Release(besideTheItems);
        finger.Frames(1);
        // Checked after each tap, so that no further tap lands on what lies behind the closed
        // window.
        if (!Finger::Sees("ui_item_reward"))
            return;
    }
    finger.UntilGone("ui_item_reward");
}

void TakeGifts(Finger& finger)
{
    TakeReceivedItems(finger);
    finger.Wait(1);
    // The presentation does not always come, so its absence after the pause is no failure.
    if (Finger::Sees("ui_first_show"))
        finger.Touch("ui_first_show/btnClose");
}

} // namespace World
