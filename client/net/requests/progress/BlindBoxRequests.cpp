#include "client/net/requests/progress/BlindBoxRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/BlindBoxMessages.h"

namespace GMClient {

BlindBoxMsgProgresser::BlindBoxMsgProgresser()
    : FamilyProcesser("BlindBoxMsgProgresser", 50,
          {&SyncBlindBoxInfo, &GetRefreshBlindBoxRes, &GetUseLuckyRes, &GetBuyBlindBoxRes, &GetOpenBlindBoxRes,
              &GetSendBlindBoxRes, &GetDestroyBlindBoxRes, &SyncAddBlindBoxBadge, &SyncAddBlindBox, &DesignerShop_BuyRes})
{}

void BlindBoxRequests::RegMsg_GetBlindBoxInfo(Callback<const GameMsg_S2C_Blindbox_SyncInfo&> handler)
{
    CGameClient::Listen(&BlindBoxMsgProgresser::SyncBlindBoxInfo, std::move(handler));
}

void BlindBoxRequests::SendMsg_RefreshBlindBox(u16 seriesId, Callback<const GameMsg_S2C_Blindbox_RefreshRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Blindbox_Refresh(seriesId), &BlindBoxMsgProgresser::GetRefreshBlindBoxRes, std::move(handler));
}

void BlindBoxRequests::SendMsg_UseLucky(u32 count, Callback<const GameMsg_S2C_Blindbox_UseLuckyRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Blindbox_UseLucky(count), &BlindBoxMsgProgresser::GetUseLuckyRes, std::move(handler));
}

void BlindBoxRequests::SendMsg_BuyBlindbox(
    u32 itemType, const std::vector<u16>& ids, Callback<const GameMsg_S2C_Blindbox_BuyRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Blindbox_Buy(itemType, ids), &BlindBoxMsgProgresser::GetBuyBlindBoxRes, std::move(handler));
}

void BlindBoxRequests::SendMsg_OpenBlindBox(u32 id, Callback<const GameMsg_S2C_Blindbox_OpenRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Blindbox_Open(id), &BlindBoxMsgProgresser::GetOpenBlindBoxRes, std::move(handler));
}

void BlindBoxRequests::SendMsg_SendBlindBox(u32 id, u32 friendId, Callback<const GameMsg_S2C_Blindbox_SendRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Blindbox_Send(id, friendId), &BlindBoxMsgProgresser::GetSendBlindBoxRes, std::move(handler));
}

void BlindBoxRequests::SendMsg_DestroyBlindBox(u32 id, bool recycle, Callback<const GameMsg_S2C_Blindbox_DestroyRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Blindbox_Destroy(id, recycle), &BlindBoxMsgProgresser::GetDestroyBlindBoxRes, std::move(handler));
}

void BlindBoxRequests::RegMsg_AddBlindBoxBadge(Callback<const GameMsg_S2C_Blindbox_AddBadge&> handler)
{
    CGameClient::Listen(&BlindBoxMsgProgresser::SyncAddBlindBoxBadge, std::move(handler));
}

void BlindBoxRequests::RegMsg_AddBlindbox(Callback<const GameMsg_S2C_Blindbox_AddBlindbox&> handler)
{
    CGameClient::Listen(&BlindBoxMsgProgresser::SyncAddBlindBox, std::move(handler));
}

void BlindBoxRequests::SendMsg_BuyDesignerShopGoods(u16 id, Callback<const GameMsg_S2C_DesignerShop_BuyRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_DesignerShop_Buy(id), &BlindBoxMsgProgresser::DesignerShop_BuyRes, std::move(handler));
}

} // namespace GMClient
