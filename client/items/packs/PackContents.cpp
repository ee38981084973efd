/*
 * Turns reward entries into items and shows what an opened pack gave. The work happens in two
 * steps around the server's answer: NoteWhatIsNew runs before the request and leaves the pack's id
 * and the missing display pieces in ClientItem, and ShowReceived takes both out again when
 * OpenedPacks hears that the pack is open. ClientItem has one place for each, so a second note
 * replaces the first.
 */
#include "client/items/packs/PackContents.h"

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/core/IClentDataProcesser.h"
#include "client/items/packs/UI_FirstShowWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/OwnSex.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace {

// Id 0 means that no pack was noted. It gives an empty set, as does a pack without a gift row.
std::vector<u32> DisplaySetOf(u32 packID)
{
    const Row<Item_t_gift> gift = packID != 0 ? Config_t_gift::Singleton().GetConfig(packID) : nullptr;
    if (!gift)
        return {};
    return OwnSex() == Sex_Type::Boy ? gift->FirstDisplayMaleList() : gift->FirstDisplayFemaleList();
}

} // namespace

Shared<ClientItemData> PackContents::ItemOf(const RewardItemElem& reward)
{
    Shared<ClientItemData> item = ClientItemData::CreateItem(reward.m_nItemID, reward.m_nCount, reward.m_nMatune);
    if (!item)
        Log::Error("the item table lacks the reward {0}, so it is left out", reward.m_nItemID);
    return item;
}

ItemList PackContents::ItemsOf(std::string_view rewards)
{
    ItemList items;
    // Entries that give no item are dropped, so an item's position here can differ from its
    // entry's position in the text.
    for (const RewardItemElem& reward : TableText::ParseRewardItems(rewards))
        if (Shared<ClientItemData> item = ItemOf(reward))
            items.push_back(std::move(item));
    return items;
}

void PackContents::NoteWhatIsNew(u32 packID)
{
    ClientItem::Singleton().CurrentUseItemID = packID;
    Modules::UI::UI_FirstShowWnd::NoteMissing(DisplaySetOf(packID));
}

// With a limit of 99, two entries of 60 become 99 and 21: the first opens a stack at 0 and fills
// it to 60, the second adds the 39 that still fit and leaves 21 over.
std::vector<RewardItemElem> PackContents::InStacks(const std::vector<RewardItemElem>& rewards)
{
    std::vector<RewardItemElem> stacks;
    for (const RewardItemElem& reward : rewards) {
        const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(reward.m_nItemID);
        const u32 most = item ? item->f_MaxStackCount : 0;
        if (most <= 1) { // What does not stack stays one entry, however many there are.
            stacks.push_back(reward);
            continue;
        }
        const auto open = std::ranges::find_if(stacks, [&](const RewardItemElem& stack) {
            return stack.m_nItemID == reward.m_nItemID && stack.m_nMatune == reward.m_nMatune && stack.m_nCount < most;
        });
        RewardItemElem& stack = open != stacks.end() ? *open : stacks.emplace_back(reward.m_nItemID, 0, reward.m_nMatune);
        const u32 added = std::min(reward.m_nCount, most - stack.m_nCount);
        stack.m_nCount += added;
        // This may move the vector's storage, so the reference to the stack must not be used after
        // it.
        if (added < reward.m_nCount)
            stacks.push_back({reward.m_nItemID, reward.m_nCount - added, reward.m_nMatune});
    }
    return stacks;
}

void PackContents::ShowReceived(const std::vector<RewardItemElem>& rewards)
{
    Modules::UI::UI_ItemRewardWnd::Create(InStacks(rewards));
    // Taking the id out leaves 0 behind, so a later pack that notes nothing shows no set.
    Modules::UI::UI_FirstShowWnd::PresentNew(rewards, DisplaySetOf(std::exchange(ClientItem::Singleton().CurrentUseItemID, 0)));
}

namespace ClientData {

namespace {

/// Shows what is in a pack when the server has opened it. No other module listens to this, so the order of the modules does not
/// count.
class OpenedPacks : public CSingleton<OpenedPacks>, public IClentDataProcesser {
public:
    void RegisterMessage() override
    {
        Messenger::AddListener(ClientItem::Str_OnOpenPackageResHandle,
            m_life([](const std::vector<RewardItemElem>& rewards) { PackContents::ShowReceived(rewards); }));
    }
};

} // namespace

CLIENT_DATA(OpenedPacks)

} // namespace ClientData
