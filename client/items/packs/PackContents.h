#pragma once
#include "client/role/bag/ClientItemData.h"

namespace GMClient {
struct RewardItemElem;
}

/// What gift packs hold, and what the player sees when one has been opened.
class PackContents {
public:
    // An entry that the item table lacks is logged and gives no item.
    static Shared<ClientItemData> ItemOf(const RewardItemElem& reward);
    static ItemList ItemsOf(std::string_view rewards);

    /// Remembers, before a pack is opened, which pieces of its display set the player lacks.
    static void NoteWhatIsNew(u32 packID);
    /// Joins rewards of one item and holding time up to the item's stack limit. What is over becomes one further entry.
    static std::vector<RewardItemElem> InStacks(const std::vector<RewardItemElem>& rewards);
    /// Shows the items received, and the display set if a new piece of it is among them.
    static void ShowReceived(const std::vector<RewardItemElem>& rewards);
};
