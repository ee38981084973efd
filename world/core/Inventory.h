#pragma once
#include "client/protocol/items/ItemRecords.h"

namespace World {

class Player;

/// A player's stacks and saved outfits: player.State<Inventory>(). Player's Give and Take change the stacks.
struct Inventory {
    std::vector<Item> m_stacks;
    i64 m_lastStack = 0;
    std::vector<ClothGroupInfo> m_outfits{1}; // The index of each is its m_nGroupID.
    u8 m_currentOutfit = 0;
    u8 m_lastUnlockedOutfit = 0;
    FIELDS(m_stacks, m_lastStack, m_outfits, m_currentOutfit, m_lastUnlockedOutfit)

    Item* Find(i64 stack); // It returns null when the player has no such stack.
    ClothGroupInfo& Outfit(u8 group); // It adds the outfit when it is missing.
    ClothGroupInfo& CurrentOutfit() { return Outfit(m_currentOutfit); }
};

void SendBag(Player& player);
void SendOutfits(Player& player);
/// Marks the stacks of the current outfit as worn, pushes those that changed, and shows the outfit to the player's room. Call it
/// after editing outfits.
void WearOutfit(Player& player);
void RemoveExpiredStacks(Player& player);

} // namespace World
