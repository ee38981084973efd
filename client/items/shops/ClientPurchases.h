#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace ClientData {

/// What gems buy directly, such as gold and action points, and how often the player has bought each.
class ClientPurchases : public CSingleton<ClientPurchases>, public IClentDataProcesser {
public:
    static constexpr Event<u8> Str_OnPurshaseShopItemResHandle{"PurshaseShopItemRes"};
    static constexpr Event<> Str_OnPurchaseCountsChanged{"PurchaseCountsChanged"};

    void RegisterMessage() override;
    void ClearData() override { m_dicShopInfo.Clear(); }

    void SendMsgPurchaseShopInfo(u32 purchaseID);
    u16 GetPurchaseShopBuyCount(u32 id) const;

private:
    OrderedMap<u32, u16> m_dicShopInfo;
};

} // namespace ClientData
