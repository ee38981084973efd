#include "client/net/requests/items/ItemRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/items/ItemMessages.h"

namespace GMClient {

ItemMsgProgresser::ItemMsgProgresser()
    : FamilyProcesser("ItemMsgProgresser", 7,
          {&onPushMsgItemSyncHandle, &onItemUseResHandle, &onPushMsgItemOpenGiftResHandle, &onPushMsgItemUpdateHandle,
              &onPushMsgItemSyncClothGroupHandle, &onItemSelectClothGroupResHandle, &onPushMsgItemClothGroupUpdateHandle,
              &onItemRenameClothGroupResHandle, &onItemSynthesizeResHandle, &onItemDecomposeResHandle, &onSyncHandBookHandle,
              &onGetFinishHandBookRewordResHandle, &onGetHandBookActivityRewardResHandle, &onHandBookMallExchangeResHandle,
              &onSyncDecomposeCodeHandle, &onDecomposeCodeResHandle, &onGetHandBookAdditionalResHandle,
              &onSyncGiftOpenLimitHandle, &onItemUnlockClothGroupResHandle, &NotifyFirstLogin, &GiveFirstLoginGiftRet})
{}

void ItemRequests::RegPushMsg_Item_Sync(Callback<const GameMsg_S2C_Item_Sync&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onPushMsgItemSyncHandle, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_OpenGiftRes(Callback<const GameMsg_S2C_Item_OpenGiftRes&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onPushMsgItemOpenGiftResHandle, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_Update(Callback<const GameMsg_S2C_Item_Update&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onPushMsgItemUpdateHandle, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_SyncClothGroup(Callback<const GameMsg_S2C_Item_SyncClothGroup&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onPushMsgItemSyncClothGroupHandle, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_ClothGroupUpdate(Callback<const GameMsg_S2C_Item_UpdateClothGroupRes&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onPushMsgItemClothGroupUpdateHandle, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_SyncFinishHandBook(Callback<const GameMsg_S2C_Item_SyncFinishHandbook&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onSyncHandBookHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_GetFinishHandbookReward(
    const GameMsg_C2S_Item_GetFinishHandbookReward& msg, Callback<const GameMsg_S2C_Item_GetFinishHandbookRewardRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onGetFinishHandBookRewordResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_GetHandBookActivityReward(
    const GameMsg_C2S_Item_GetHandBookActivityReward& msg, Callback<const GameMsg_S2C_Item_GetHandBookActivityRewardRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onGetHandBookActivityRewardResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_HandBookMallExchange(
    const GameMsg_C2S_Item_HandBookMallExchange& msg, Callback<const GameMsg_S2C_Item_HandBookMallExchangeRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onHandBookMallExchangeResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_Use(const GameMsg_C2S_Item_Use& msg, Callback<const GameMsg_S2C_Item_UseRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onItemUseResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_SelectClothGroup(
    const GameMsg_C2S_Item_SelectClothGroup& msg, Callback<const GameMsg_S2C_Item_SelectClothGroupRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onItemSelectClothGroupResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_UpdateClothGroup(const GameMsg_C2S_Item_UpdateClothGroup& msg) { CGameClient::Request(msg); }

void ItemRequests::SendMsg_Item_RenameClothGroup(
    const GameMsg_C2S_Item_RenameClothGroup& msg, Callback<const GameMsg_S2C_Item_RenameClothGroupRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onItemRenameClothGroupResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_UnlockClothGroup(
    const GameMsg_C2S_Item_UnlockClothGroup& msg, Callback<const GameMsg_S2C_Item_UnlockClothGroupRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onItemUnlockClothGroupResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_Synthesize(
    const GameMsg_C2S_Item_Synthesize& msg, Callback<const GameMsg_S2C_Item_SynthesizeRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onItemSynthesizeResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_Decompose(
    const GameMsg_C2S_Item_Decompose& msg, Callback<const GameMsg_S2C_Item_DecomposeRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onItemDecomposeResHandle, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_SyncDecomposeCode(Callback<const MSG_S2C_Item_SyncDecomposeCode&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onSyncDecomposeCodeHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_DecomposeCode(
    const MSG_C2S_Item_DecomposeCode& msg, Callback<const MSG_S2C_Item_DecomposeCodeRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onDecomposeCodeResHandle, std::move(handler));
}

void ItemRequests::SendMsg_Item_GetHandBookAdditional(
    const GameMsg_C2S_Item_GetHandBookAdditional& msg, Callback<const GameMsg_S2C_Item_GetHandBookAdditionalRes&> handler)
{
    CGameClient::Request(msg, &ItemMsgProgresser::onGetHandBookAdditionalResHandle, std::move(handler));
}

void ItemRequests::RegMsg_OnNotifyFirstLogin(Callback<const GameMsg_S2C_NotifyFirstLogin&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::NotifyFirstLogin, std::move(handler));
}

void ItemRequests::SendMsg_GiveFirstLoginGift(const std::vector<u32>& itemIDs, const OrderedMap<u32, u32>& somato,
    Callback<const GameMsg_S2C_GiveFirstLoginGiftRet&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_RequestGiveFirstLoginGift(itemIDs, somato), &ItemMsgProgresser::GiveFirstLoginGiftRet, std::move(handler));
}

void ItemRequests::RegPushMsg_Item_SyncGiftOpenLimit(Callback<const GameMsg_S2C_Item_SyncGiftOpenLimit&> handler)
{
    CGameClient::Listen(&ItemMsgProgresser::onSyncGiftOpenLimitHandle, std::move(handler));
}

} // namespace GMClient
