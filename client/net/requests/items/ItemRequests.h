#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Item_Decompose;
struct GameMsg_C2S_Item_GetFinishHandbookReward;
struct GameMsg_C2S_Item_GetHandBookActivityReward;
struct GameMsg_C2S_Item_GetHandBookAdditional;
struct GameMsg_C2S_Item_HandBookMallExchange;
struct GameMsg_C2S_Item_RenameClothGroup;
struct GameMsg_C2S_Item_SelectClothGroup;
struct GameMsg_C2S_Item_Synthesize;
struct GameMsg_C2S_Item_UnlockClothGroup;
struct GameMsg_C2S_Item_UpdateClothGroup;
struct GameMsg_C2S_Item_Use;
struct GameMsg_S2C_GiveFirstLoginGiftRet;
struct GameMsg_S2C_Item_DecomposeRes;
struct GameMsg_S2C_Item_GetFinishHandbookRewardRes;
struct GameMsg_S2C_Item_GetHandBookActivityRewardRes;
struct GameMsg_S2C_Item_GetHandBookAdditionalRes;
struct GameMsg_S2C_Item_HandBookMallExchangeRes;
struct GameMsg_S2C_Item_OpenGiftRes;
struct GameMsg_S2C_Item_RenameClothGroupRes;
struct GameMsg_S2C_Item_SelectClothGroupRes;
struct GameMsg_S2C_Item_Sync;
struct GameMsg_S2C_Item_SyncClothGroup;
struct GameMsg_S2C_Item_SyncFinishHandbook;
struct GameMsg_S2C_Item_SyncGiftOpenLimit;
struct GameMsg_S2C_Item_SynthesizeRes;
struct GameMsg_S2C_Item_UnlockClothGroupRes;
struct GameMsg_S2C_Item_Update;
struct GameMsg_S2C_Item_UpdateClothGroupRes;
struct GameMsg_S2C_Item_UseRes;
struct GameMsg_S2C_NotifyFirstLogin;
struct MSG_C2S_Item_DecomposeCode;
struct MSG_S2C_Item_DecomposeCodeRes;
struct MSG_S2C_Item_SyncDecomposeCode;

struct ItemMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Item_Sync> onPushMsgItemSyncHandle;
    MsgSlot<GameMsg_S2C_Item_UseRes> onItemUseResHandle;
    MsgSlot<GameMsg_S2C_Item_OpenGiftRes> onPushMsgItemOpenGiftResHandle;
    MsgSlot<GameMsg_S2C_Item_Update> onPushMsgItemUpdateHandle;
    MsgSlot<GameMsg_S2C_Item_SyncClothGroup> onPushMsgItemSyncClothGroupHandle;
    MsgSlot<GameMsg_S2C_Item_SelectClothGroupRes> onItemSelectClothGroupResHandle;
    MsgSlot<GameMsg_S2C_Item_UpdateClothGroupRes> onPushMsgItemClothGroupUpdateHandle;
    MsgSlot<GameMsg_S2C_Item_RenameClothGroupRes> onItemRenameClothGroupResHandle;
    MsgSlot<GameMsg_S2C_Item_SynthesizeRes> onItemSynthesizeResHandle;
    MsgSlot<GameMsg_S2C_Item_DecomposeRes> onItemDecomposeResHandle;
    MsgSlot<GameMsg_S2C_Item_SyncFinishHandbook> onSyncHandBookHandle;
    MsgSlot<GameMsg_S2C_Item_GetFinishHandbookRewardRes> onGetFinishHandBookRewordResHandle;
    MsgSlot<GameMsg_S2C_Item_GetHandBookActivityRewardRes> onGetHandBookActivityRewardResHandle;
    MsgSlot<GameMsg_S2C_Item_HandBookMallExchangeRes> onHandBookMallExchangeResHandle;
    MsgSlot<MSG_S2C_Item_SyncDecomposeCode> onSyncDecomposeCodeHandle;
    MsgSlot<MSG_S2C_Item_DecomposeCodeRes> onDecomposeCodeResHandle;
    MsgSlot<GameMsg_S2C_Item_GetHandBookAdditionalRes> onGetHandBookAdditionalResHandle;
    MsgSlot<GameMsg_S2C_Item_SyncGiftOpenLimit> onSyncGiftOpenLimitHandle;
    MsgSlot<GameMsg_S2C_Item_UnlockClothGroupRes> onItemUnlockClothGroupResHandle;
    MsgSlot<GameMsg_S2C_NotifyFirstLogin> NotifyFirstLogin;
    MsgSlot<GameMsg_S2C_GiveFirstLoginGiftRet> GiveFirstLoginGiftRet;

    ItemMsgProgresser();
};

class ItemRequests {
public:
    void RegPushMsg_Item_Sync(Callback<const GameMsg_S2C_Item_Sync&> handler);
    void RegPushMsg_Item_OpenGiftRes(Callback<const GameMsg_S2C_Item_OpenGiftRes&> handler);
    void RegPushMsg_Item_Update(Callback<const GameMsg_S2C_Item_Update&> handler);
    void RegPushMsg_Item_SyncClothGroup(Callback<const GameMsg_S2C_Item_SyncClothGroup&> handler);
    void RegPushMsg_Item_ClothGroupUpdate(Callback<const GameMsg_S2C_Item_UpdateClothGroupRes&> handler);
    void RegPushMsg_Item_SyncFinishHandBook(Callback<const GameMsg_S2C_Item_SyncFinishHandbook&> handler);
    void SendMsg_Item_GetFinishHandbookReward(const GameMsg_C2S_Item_GetFinishHandbookReward& msg,
        Callback<const GameMsg_S2C_Item_GetFinishHandbookRewardRes&> handler);
    void SendMsg_Item_GetHandBookActivityReward(const GameMsg_C2S_Item_GetHandBookActivityReward& msg,
        Callback<const GameMsg_S2C_Item_GetHandBookActivityRewardRes&> handler);
    void SendMsg_Item_HandBookMallExchange(
        const GameMsg_C2S_Item_HandBookMallExchange& msg, Callback<const GameMsg_S2C_Item_HandBookMallExchangeRes&> handler);
    void SendMsg_Item_Use(const GameMsg_C2S_Item_Use& msg, Callback<const GameMsg_S2C_Item_UseRes&> handler);
    void SendMsg_Item_SelectClothGroup(
        const GameMsg_C2S_Item_SelectClothGroup& msg, Callback<const GameMsg_S2C_Item_SelectClothGroupRes&> handler);
    void SendMsg_Item_UpdateClothGroup(const GameMsg_C2S_Item_UpdateClothGroup& msg);
    void SendMsg_Item_RenameClothGroup(
        const GameMsg_C2S_Item_RenameClothGroup& msg, Callback<const GameMsg_S2C_Item_RenameClothGroupRes&> handler);
    void SendMsg_Item_UnlockClothGroup(
        const GameMsg_C2S_Item_UnlockClothGroup& msg, Callback<const GameMsg_S2C_Item_UnlockClothGroupRes&> handler);
    void SendMsg_Item_Synthesize(const GameMsg_C2S_Item_Synthesize& msg, Callback<const GameMsg_S2C_Item_SynthesizeRes&> handler);
    void SendMsg_Item_Decompose(const GameMsg_C2S_Item_Decompose& msg, Callback<const GameMsg_S2C_Item_DecomposeRes&> handler);
    void RegPushMsg_Item_SyncDecomposeCode(Callback<const MSG_S2C_Item_SyncDecomposeCode&> handler);
    void SendMsg_Item_DecomposeCode(
        const MSG_C2S_Item_DecomposeCode& msg, Callback<const MSG_S2C_Item_DecomposeCodeRes&> handler);
    void SendMsg_Item_GetHandBookAdditional(
        const GameMsg_C2S_Item_GetHandBookAdditional& msg, Callback<const GameMsg_S2C_Item_GetHandBookAdditionalRes&> handler);
    void RegMsg_OnNotifyFirstLogin(Callback<const GameMsg_S2C_NotifyFirstLogin&> handler);
    void SendMsg_GiveFirstLoginGift(const std::vector<u32>& itemIDs, const OrderedMap<u32, u32>& somato,
        Callback<const GameMsg_S2C_GiveFirstLoginGiftRet&> handler);
    void RegPushMsg_Item_SyncGiftOpenLimit(Callback<const GameMsg_S2C_Item_SyncGiftOpenLimit&> handler);
};

} // namespace GMClient
