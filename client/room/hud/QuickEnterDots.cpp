#include "client/room/hud/QuickEnterDots.h"

#include "client/reddots/LittleRedPointHelper.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/eFuncOpenKey.h"

namespace {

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
    return !Modules::UI::UIManager::IsUIShowing(UIFlag::ui_quick_enter) &&
           std::ranges::any_of(ClientRoom::GetRoomQuickEnterList(),
               [skipped](HandleType shortcut) { return shortcut != skipped && QuickEnterDots::ShowRedPoint(shortcut); });
}

} // namespace

bool QuickEnterDots::ShowRedPoint(HandleType shortcut)
{
    return std::ranges::any_of(kTopicOfShortcut,
        [shortcut](const auto& entry) { return entry.first == shortcut && LittleRedPointHelper::Holds(entry.second); });
}

bool QuickEnterDots::ShowRedPoint_QuickEnterButton() { return AnyShortcutBut(HandleType::None); }
bool QuickEnterDots::ShowRedPoint_QuickEnterButton_ExpectSpirit() { return AnyShortcutBut(HandleType::Sprite); }
