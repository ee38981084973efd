/*
 * Lists the blind box traffic: buying, opening, giving away and destroying boxes, and buying
 * designer goods. The overall info and newly added boxes or badges have no request here and reach
 * only registered handlers.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct BlindBoxRequests {
    // Buying takes a list of u16 ids, so one request can cover several, while opening, sending and
    // destroying take a single u32 id.
    PUSH(RegMsg_GetBlindBoxInfo, GameMsg_S2C_Blindbox_SyncInfo)
    ASK(SendMsg_RefreshBlindBox, GameMsg_C2S_Blindbox_Refresh(u16 seriesId), GameMsg_S2C_Blindbox_RefreshRes)
    ASK(SendMsg_UseLucky, GameMsg_C2S_Blindbox_UseLucky(u32 count), GameMsg_S2C_Blindbox_UseLuckyRes)
    ASK(SendMsg_BuyBlindbox, GameMsg_C2S_Blindbox_Buy(u32 itemType, const std::vector<u16>& ids), GameMsg_S2C_Blindbox_BuyRes)
    ASK(SendMsg_OpenBlindBox, GameMsg_C2S_Blindbox_Open(u32 id), GameMsg_S2C_Blindbox_OpenRes)
    ASK(SendMsg_SendBlindBox, GameMsg_C2S_Blindbox_Send(u32 id, u32 friendId), GameMsg_S2C_Blindbox_SendRes)
    ASK(SendMsg_DestroyBlindBox, GameMsg_C2S_Blindbox_Destroy(u32 id, bool recycle), GameMsg_S2C_Blindbox_DestroyRes)
    PUSH(RegMsg_AddBlindBoxBadge, GameMsg_S2C_Blindbox_AddBadge)
    PUSH(RegMsg_AddBlindbox, GameMsg_S2C_Blindbox_AddBlindbox)
    ASK(SendMsg_BuyDesignerShopGoods, GameMsg_C2S_DesignerShop_Buy(u16 id), GameMsg_S2C_DesignerShop_BuyRes)
};

} // namespace GMClient
