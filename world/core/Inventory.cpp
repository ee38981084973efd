/*
 * Keeps a player's stacks and outfits in step with the client. An outfit names its stacks by id,
 * and WearOutfit carries that over into their worn marks. SendBag and SendOutfits push the whole
 * state, WearOutfit only the stacks whose mark has changed.
 */
#include "world/core/Inventory.h"

#include "client/protocol/items/ItemMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Rooms.h"

namespace World {

Item* Inventory::Find(i64 stack)
{
    const auto found = std::ranges::find(m_stacks, stack, &Item::m_nID);
    return found == m_stacks.end() ? nullptr : &*found;
}

ClothGroupInfo& Inventory::Outfit(u8 group)
{
    // With one outfit and group 3 it adds 1, 2 and 3, so index and m_nGroupID stay equal. Growing
    // may move the outfits, which breaks references taken earlier.
    while (m_outfits.size() <= group)
        m_outfits.push_back({.m_nGroupID = static_cast<u8>(m_outfits.size())});
    return m_outfits[group];
}

void SendBag(Player& player)
{
    constexpr std::size_t kStacksInAFrame = 1000;
    std::span<const Item> rest = player.State<Inventory>().m_stacks;
    // An empty bag still sends one frame, with m_bEnd set. 2500 stacks go out as 1000, 1000 and
    // 500.
    do {
        const std::span<const Item> part = rest.first(std::min(rest.size(), kStacksInAFrame));
        rest = rest.subspan(part.size());
        GameMsg_S2C_Item_Sync sync;
        sync.m_listItems.assign(part.begin(), part.end());
        sync.m_bEnd = rest.empty();
        player.SendMessage(sync);
    } while (!rest.empty());
}

void SendOutfits(Player& player)
{
    Inventory& inventory = player.State<Inventory>();
    // Adds the outfits up to this one before the list is copied.
    inventory.Outfit(inventory.m_lastUnlockedOutfit);
    GameMsg_S2C_Item_SyncClothGroup sync;
    sync.m_nCurGroupID = inventory.m_currentOutfit;
    sync.m_nMaxGroupID = inventory.m_lastUnlockedOutfit;
    sync.m_mapClothGroup = inventory.m_outfits;
    player.SendMessage(sync);
}

void WearOutfit(Player& player)
{
    Inventory& inventory = player.State<Inventory>();
    const auto& clothes = inventory.CurrentOutfit().m_mapClothes;
    GameMsg_S2C_Item_Update update;
    for (Item& stack : inventory.m_stacks) {
        const bool isWorn =
            std::any_of(clothes.begin(), clothes.end(), [&](const auto& slot) { return slot.second == stack.m_nID; });
        if (std::exchange(stack.m_bEquiped, isWorn) != isWorn)
            update.m_setUpdate.push_back(stack);
    }
    if (!update.m_setUpdate.empty())
        player.SendMessage(update);
    player.GetWorld().Get<Rooms>().ShowLook(player);
}

void RemoveExpiredStacks(Player& player)
{
    // Taking changes m_stacks, so the expired ones are copied before the first is taken. A time of
    // 0 means no expiry.
    std::vector<Item> expired;
    for (const Item& stack : player.State<Inventory>().m_stacks)
        if (stack.m_nExpiredTime != 0 && stack.m_nExpiredTime <= player.GetWorld().Now())
            expired.push_back(stack);
    for (const Item& stack : expired)
        player.TakeFromStack(stack.m_nID, stack.m_nCount);
}

} // namespace World
