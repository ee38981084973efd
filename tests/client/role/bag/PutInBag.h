#pragma once
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/ClientItem.h"

/// Hands stacks to the client's bag, as the server does after the login. Each is a single id, an item, a count and an expiry.
inline void PutInBag(std::vector<Item> stacks)
{
    GameMsg_S2C_Item_Sync msg;
    msg.m_listItems = std::move(stacks);
    ClientItem::Singleton().OnItemSync(msg);
}
