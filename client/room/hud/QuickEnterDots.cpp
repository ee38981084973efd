/*
 * Decides which shortcuts of the quick entry menu carry a red dot, and whether the button that
 * opens the menu carries one for them. The button's answer is built from the shortcut list and the
 * same check that each shortcut uses.
 */
#include "client/room/hud/QuickEnterDots.h"

#include "client/reddots/LittleRedPointHelper.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/eFuncOpenKey.h"
#include "engine/script/Show.h"

SHOW_TO_SCRIPTS = {engine::script::Show<&QuickEnterDots::GetRoomQuickEnterList>("ClientData.ClientRoom.GetRoomQuickEnterList()")};

namespace {

// A shortcut without an entry here shows no dot, as is the case for Mall and PinchFace in the list
// below.
constexpr std::pair<HandleType, RedDotTopic> kTopicOfShortcut[] = {
    {HandleType::WishingWell, RedDotTopic::WishingWell},
    {HandleType::Friend, RedDotTopic::Social},
    {HandleType::Bag, RedDotTopic::Bag},
    {HandleType::Mission, RedDotTopic::Mission},
    {HandleType::Honor, RedDotTopic::Honor},
    {HandleType::Sprite, RedDotTopic::Spirit},
    {HandleType::Challenge, RedDotTopic::Challenge},
    {HandleType::Group, RedDotTopic::DanceGroup},
    {HandleType::StarLight, RedDotTopic::StarlightTheatre},
};

bool AnyShortcutBut(HandleType skipped)
{
    // While the menu itself is open the button shows no dot.
    return !Modules::UI::UIManager::IsUIShowing(UIFlag::ui_quick_enter) &&
           std::ranges::any_of(QuickEnterDots::GetRoomQuickEnterList(),
               [skipped](HandleType shortcut) { return shortcut != skipped && QuickEnterDots::ShowRedPoint(shortcut); });
}

} // namespace

std::vector<HandleType> QuickEnterDots::GetRoomQuickEnterList()
{
    return {HandleType::Mall, HandleType::Friend, HandleType::Bag, HandleType::Mission, HandleType::PinchFace};
}

bool QuickEnterDots::ShowRedPoint(HandleType shortcut)
{
    return std::ranges::any_of(kTopicOfShortcut,
        [shortcut](const auto& entry) { return entry.first == shortcut && LittleRedPointHelper::Holds(entry.second); });
}

// None is not in the list, so nothing is skipped here.
bool QuickEnterDots::ShowRedPoint_QuickEnterButton() { return AnyShortcutBut(HandleType::None); }
bool QuickEnterDots::ShowRedPoint_QuickEnterButton_ExpectSpirit() { return AnyShortcutBut(HandleType::Sprite); }
