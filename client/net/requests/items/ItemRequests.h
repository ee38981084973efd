#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct ItemRequests {
    PUSH(RegPushMsg_Item_Sync, GameMsg_S2C_Item_Sync)
    PUSH(RegPushMsg_Item_OpenGiftRes, GameMsg_S2C_Item_OpenGiftRes)
    PUSH(RegPushMsg_Item_Update, GameMsg_S2C_Item_Update)
    PUSH(RegPushMsg_Item_SyncClothGroup, GameMsg_S2C_Item_SyncClothGroup)
    PUSH(RegPushMsg_Item_ClothGroupUpdate, GameMsg_S2C_Item_UpdateClothGroupRes)
    PUSH(RegPushMsg_Item_SyncFinishHandBook, GameMsg_S2C_Item_SyncFinishHandbook)
    ASK(SendMsg_Item_GetFinishHandbookReward, GameMsg_C2S_Item_GetFinishHandbookReward,
        GameMsg_S2C_Item_GetFinishHandbookRewardRes)
    ASK(SendMsg_Item_GetHandBookActivityReward, GameMsg_C2S_Item_GetHandBookActivityReward,
        GameMsg_S2C_Item_GetHandBookActivityRewardRes)
    ASK(SendMsg_Item_HandBookMallExchange, GameMsg_C2S_Item_HandBookMallExchange, GameMsg_S2C_Item_HandBookMallExchangeRes)
    ASK(SendMsg_Item_Use, GameMsg_C2S_Item_Use, GameMsg_S2C_Item_UseRes)
    ASK(SendMsg_Item_SelectClothGroup, GameMsg_C2S_Item_SelectClothGroup, GameMsg_S2C_Item_SelectClothGroupRes)
    SEND(SendMsg_Item_UpdateClothGroup, GameMsg_C2S_Item_UpdateClothGroup)
    ASK(SendMsg_Item_RenameClothGroup, GameMsg_C2S_Item_RenameClothGroup, GameMsg_S2C_Item_RenameClothGroupRes)
    ASK(SendMsg_Item_UnlockClothGroup, GameMsg_C2S_Item_UnlockClothGroup, GameMsg_S2C_Item_UnlockClothGroupRes)
    ASK(SendMsg_Item_Synthesize, GameMsg_C2S_Item_Synthesize, GameMsg_S2C_Item_SynthesizeRes)
    ASK(SendMsg_Item_Decompose, GameMsg_C2S_Item_Decompose, GameMsg_S2C_Item_DecomposeRes)
    PUSH(RegPushMsg_Item_SyncDecomposeCode, MSG_S2C_Item_SyncDecomposeCode)
    ASK(SendMsg_Item_DecomposeCode, MSG_C2S_Item_DecomposeCode, MSG_S2C_Item_DecomposeCodeRes)
    ASK(SendMsg_Item_GetHandBookAdditional, GameMsg_C2S_Item_GetHandBookAdditional, GameMsg_S2C_Item_GetHandBookAdditionalRes)
    PUSH(RegMsg_OnNotifyFirstLogin, GameMsg_S2C_NotifyFirstLogin)
    ASK(SendMsg_GiveFirstLoginGift,
        GameMsg_C2S_RequestGiveFirstLoginGift(const std::vector<u32>& itemIDs, const OrderedMap<u32, u32>& somato),
        GameMsg_S2C_GiveFirstLoginGiftRet)
    PUSH(RegPushMsg_Item_SyncGiftOpenLimit, GameMsg_S2C_Item_SyncGiftOpenLimit)
};

} // namespace GMClient
