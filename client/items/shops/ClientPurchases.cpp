/*
 * Keeps the counts of direct purchases and sends new purchase requests. The answer to a request
 * only broadcasts its error code. The counts come with a separate push, which replaces the whole
 * map.
 */
#include "client/items/shops/ClientPurchases.h"

#include "client/config/items/ShopTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"

namespace ClientData {

CLIENT_DATA(ClientPurchases)

void ClientPurchases::RegisterMessage()
{
    AppInterface::Requests<PlayerRequests>().RegPushMsgPurchaseShopInfo(m_life([this](const GameMsg_S2C_PurchaseShopInfo& msg) {
        m_dicShopInfo = msg.mapItem;
        Messenger::Broadcast(Str_OnPurchaseCountsChanged);
    }));
}

void ClientPurchases::SendMsgPurchaseShopInfo(u32 purchaseID)
{
    GameMsg_C2S_PurchaseShopItem msg;
    msg.nPurchaseID = purchaseID;
    const auto answered = [](const GameMsg_S2C_PurchaseShopItem& reply) {
        Messenger::Broadcast(Str_OnPurshaseShopItemResHandle, reply.errorCode);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgPurchaseShopItem(msg, m_life(answered));
}

u16 ClientPurchases::GetPurchaseShopBuyCount(u32 id) const
{
    const u16* count = m_dicShopInfo.Find(id);
    // Gives 0 when the server has sent no count for the id, and also when the table has no row for
    // it: a count of 5 without a row reads as 0.
    return count && Config_t_purchase_times::Singleton().GetConfig(id) ? *count : u16(0);
}

} // namespace ClientData
