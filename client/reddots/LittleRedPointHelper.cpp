#include "client/reddots/LittleRedPointHelper.h"

#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/record/ClientGrowthLine.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/windows/UIManager.h"

extern "C" const RedDotCondition __start_reddots[];
extern "C" const RedDotCondition __stop_reddots[];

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
               [skipped](HandleType shortcut) { return shortcut != skipped && LittleRedPointHelper::ShowRedPoint(shortcut); });
}

} // namespace

bool LittleRedPointHelper::Holds(RedDotTopic topic)
{
    return std::any_of(+__start_reddots, +__stop_reddots,
        [topic](const RedDotCondition& condition) { return condition.m_topic == topic && condition.m_holds(); });
}

bool LittleRedPointHelper::ShowRedPoint_AllGrowthLine() { return ClientGrowthLine::Singleton().HasAllRedPointGrowthLine(); }
bool LittleRedPointHelper::ShowRedPoint_GrowthLine(u32 funcId) { return ClientGrowthLine::Singleton().HasGrowthLine(funcId); }
bool LittleRedPointHelper::CanEvolveSpirit(const Shared<ClientSpiritData>& spirit)
{
    return ClientSpirit::Singleton().CanEvolve(spirit);
}

bool LittleRedPointHelper::ShowRedPoint(HandleType shortcut)
{
    return std::ranges::any_of(
        kTopicOfShortcut, [shortcut](const auto& entry) { return entry.first == shortcut && Holds(entry.second); });
}

bool LittleRedPointHelper::ShowRedPoint_QuickEnterButton() { return AnyShortcutBut(HandleType::None); }
bool LittleRedPointHelper::ShowRedPoint_QuickEnterButton_ExpectSpirit() { return AnyShortcutBut(HandleType::Sprite); }
