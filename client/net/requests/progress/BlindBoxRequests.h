#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_Blindbox_AddBadge;
struct GameMsg_S2C_Blindbox_AddBlindbox;
struct GameMsg_S2C_Blindbox_BuyRes;
struct GameMsg_S2C_Blindbox_DestroyRes;
struct GameMsg_S2C_Blindbox_OpenRes;
struct GameMsg_S2C_Blindbox_RefreshRes;
struct GameMsg_S2C_Blindbox_SendRes;
struct GameMsg_S2C_Blindbox_SyncInfo;
struct GameMsg_S2C_Blindbox_UseLuckyRes;
struct GameMsg_S2C_DesignerShop_BuyRes;

struct BlindBoxMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Blindbox_SyncInfo> SyncBlindBoxInfo;
    MsgSlot<GameMsg_S2C_Blindbox_RefreshRes> GetRefreshBlindBoxRes;
    MsgSlot<GameMsg_S2C_Blindbox_UseLuckyRes> GetUseLuckyRes;
    MsgSlot<GameMsg_S2C_Blindbox_BuyRes> GetBuyBlindBoxRes;
    MsgSlot<GameMsg_S2C_Blindbox_OpenRes> GetOpenBlindBoxRes;
    MsgSlot<GameMsg_S2C_Blindbox_SendRes> GetSendBlindBoxRes;
    MsgSlot<GameMsg_S2C_Blindbox_DestroyRes> GetDestroyBlindBoxRes;
    MsgSlot<GameMsg_S2C_Blindbox_AddBadge> SyncAddBlindBoxBadge;
    MsgSlot<GameMsg_S2C_Blindbox_AddBlindbox> SyncAddBlindBox;
    MsgSlot<GameMsg_S2C_DesignerShop_BuyRes> DesignerShop_BuyRes;

    BlindBoxMsgProgresser();
};

class BlindBoxRequests {
public:
    void RegMsg_GetBlindBoxInfo(Callback<const GameMsg_S2C_Blindbox_SyncInfo&> handler);
    void SendMsg_RefreshBlindBox(u16 seriesId, Callback<const GameMsg_S2C_Blindbox_RefreshRes&> handler);
    void SendMsg_UseLucky(u32 count, Callback<const GameMsg_S2C_Blindbox_UseLuckyRes&> handler);
    void SendMsg_BuyBlindbox(u32 itemType, const std::vector<u16>& ids, Callback<const GameMsg_S2C_Blindbox_BuyRes&> handler);
    void SendMsg_OpenBlindBox(u32 id, Callback<const GameMsg_S2C_Blindbox_OpenRes&> handler);
    void SendMsg_SendBlindBox(u32 id, u32 friendId, Callback<const GameMsg_S2C_Blindbox_SendRes&> handler);
    void SendMsg_DestroyBlindBox(u32 id, bool recycle, Callback<const GameMsg_S2C_Blindbox_DestroyRes&> handler);
    void RegMsg_AddBlindBoxBadge(Callback<const GameMsg_S2C_Blindbox_AddBadge&> handler);
    void RegMsg_AddBlindbox(Callback<const GameMsg_S2C_Blindbox_AddBlindbox&> handler);
    void SendMsg_BuyDesignerShopGoods(u16 id, Callback<const GameMsg_S2C_DesignerShop_BuyRes&> handler);
};

} // namespace GMClient
