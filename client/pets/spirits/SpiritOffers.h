#pragma once
#include "client/core/Core.h"

struct Item_t_spirit_exchange;

namespace ClientData {

class ClientItemData;
enum class eSpiritCatchType : int;

/// A slot of the magic array.
struct ClientSpiritMagicArrayData {
    u8 Pos = 0;
    bool IsLocked = false;
    std::string SpiritSingleID; // It is empty while no spirit lies there.
};

struct ClientSpiritExchangeItem {
    u16 exchangeID = 0;
    Row<Item_t_spirit_exchange> exchangeConfig; // The row and the item are null if the tables lack them.
    Shared<ClientItemData> itemData;
    bool bUnlock = false; // It is true while the entry is still locked.
    bool bValid = false; // The entry can still be taken.

    u32 exchangePrice() const; // In gold bells.
    u32 unlockPrice() const; // In gems.
};

/// What the spirits' exchange offers today.
struct ClientSpiritExchangeInfo {
    std::vector<ClientSpiritExchangeItem> listItems;
    u16 alreadyRefreshCount = 0; // Paid ones.
    u8 freeRefreshCount = 0; // Free ones that were used.

    void UnlockItem(u16 exchangeID);
    void SetItemVaild(u16 exchangeID); // It has been taken.
};

/// A wild spirit at one of the spirit city's points.
struct ClientSpiritRefreshPoint {
    u32 SpiritID = 0;
    eSpiritCatchType CatchType{}; // The game that decides whether it is caught.
    bool IsFighting = false; // Somebody is catching it.
    u16 Point = 0;
};

} // namespace ClientData
