#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's bag. Its items and requests come here.
class ClientItem : public CSingleton<ClientItem> {
public:
    OrderedMap<u32, u32> m_counts; // by item

    u32 GetItemAllCount(u32 itemID) const
    {
        const u32* count = m_counts.Find(itemID);
        return count ? *count : 0;
    }
};

} // namespace ClientData
