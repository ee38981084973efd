#include "client/net/requests/progress/WorldTourRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/WorldTourMessages.h"

namespace GMClient {

WorldMsgProgresser::WorldMsgProgresser()
    : FamilyProcesser("WorldMsgProgresser", 29,
          {&GetExchangeListResHandler, &GetExchangeRefreshResHandler, &GetExchangeResHandler, &LightFirworkHandler,
              &updateSoulResHandler, &WorldTour_JigsawRes, &WorldTour_JigsawOpenRes, &WorldTour_JigsawLockRes,
              &WorldTour_GetJigsawDailyRes, &WorldTour_JigsawInteractionRes, &WorldTour_JigsawExchangeRes,
              &WorldTour_JigsawSendRes, &WorldTour_GetScenePayRes, &WorldTour_UseTicketRes, &WorldTour_InviteUserRes,
              &WorldTour_NotifyInviteUser, &WorldTour_CheckPaySceneRes, &WorldTour_ParachutingRes,
              &WorldTour_ParachutingFinishRes})
{}

void WorldTourRequests::SendMsg_WorldTour_GetExchangeList(
    EWorldTourExchangeType type, Callback<const GameMsg_S2C_WorldTour_GetExchangeListRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_GetExchangeList(type), &WorldMsgProgresser::GetExchangeListResHandler, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_ExchangeRefresh(
    EWorldTourExchangeType type, Callback<const GameMsg_S2C_WorldTour_ExchangeRefreshRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_ExchangeRefresh(type), &WorldMsgProgresser::GetExchangeRefreshResHandler, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_Exchange(
    EWorldTourExchangeType type, u32 exchangeId, Callback<const GameMsg_S2C_WorldTour_ExchangeRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_Exchange(type, exchangeId), &WorldMsgProgresser::GetExchangeResHandler, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_LightFirework(
    u16 point, Callback<const GameMsg_S2C_WorldTour_LightFireworkRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_LightFirework(point), &WorldMsgProgresser::LightFirworkHandler, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_UpdateSoul(u32 addSoul)
{
    CGameClient::Request(GameMsg_C2S_WorldTour_UpdateSoul(addSoul));
}

void WorldTourRequests::RegisterNotifyUpdateSoulHandle(Callback<const GameMsg_S2C_WorldTour_UpdateSoulRes&> handler)
{
    CGameClient::Listen(&WorldMsgProgresser::updateSoulResHandler, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_Jigsaw(Callback<const GameMsg_S2C_WorldTour_JigsawRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_WorldTour_Jigsaw(), &WorldMsgProgresser::WorldTour_JigsawRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_JigsawOpen(
    u8 jigsaw, u8 piece, Callback<const GameMsg_S2C_WorldTour_JigsawOpenRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_JigsawOpen(jigsaw, piece), &WorldMsgProgresser::WorldTour_JigsawOpenRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_JigsawLock(u8 lockId, Callback<const GameMsg_S2C_WorldTour_JigsawLockRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_JigsawLock(lockId), &WorldMsgProgresser::WorldTour_JigsawLockRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_GetJigsawDaily(Callback<const GameMsg_S2C_WorldTour_GetJigsawDailyRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_GetJigsawDaily(), &WorldMsgProgresser::WorldTour_GetJigsawDailyRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_JigsawInteraction(Callback<const GameMsg_S2C_WorldTour_JigsawInteractionRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_JigsawInteraction(), &WorldMsgProgresser::WorldTour_JigsawInteractionRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_JigsawExchange(
    u8 num, const std::vector<u32>& itemIds, Callback<const GameMsg_S2C_WorldTour_JigsawExchangeRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_JigsawExchange(num, itemIds), &WorldMsgProgresser::WorldTour_JigsawExchangeRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_JigsawSend(
    u32 itemId, u32 friendId, Callback<const GameMsg_S2C_WorldTour_JigsawSendRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_JigsawSend(itemId, friendId), &WorldMsgProgresser::WorldTour_JigsawSendRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_GetScenePay(Callback<const GameMsg_S2C_WorldTour_GetScenePayRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_WorldTour_GetScenePay(), &WorldMsgProgresser::WorldTour_GetScenePayRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_UseTicket(
    u32 sceneId, u32 itemType, Callback<const GameMsg_S2C_WorldTour_UseTicketRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_UseTicket(sceneId, itemType), &WorldMsgProgresser::WorldTour_UseTicketRes, std::move(handler));
}

void WorldTourRequests::SendMsg_WorldTour_InviteUser(
    u32 sceneId, u32 otherId, Callback<const GameMsg_S2C_WorldTour_InviteUserRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_InviteUser(sceneId, otherId), &WorldMsgProgresser::WorldTour_InviteUserRes, std::move(handler));
}

void WorldTourRequests::SendMsg_worldTour_CheckPayScene(
    u32 sceneId, Callback<const GameMsg_S2C_WorldTour_CheckPaySceneRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_CheckPayScene(sceneId), &WorldMsgProgresser::WorldTour_CheckPaySceneRes, std::move(handler));
}

void WorldTourRequests::RegNotify_worldTour_NotifyInviteUser(Callback<const GameMsg_S2C_WorldTour_NotifyInviteUser&> handler)
{
    CGameClient::Listen(&WorldMsgProgresser::WorldTour_NotifyInviteUser, std::move(handler));
}

void WorldTourRequests::SendMsg_worldTour_Parachuting(bool get, Callback<const GameMsg_S2C_WorldTour_ParachutingRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_WorldTour_Parachuting(get), &WorldMsgProgresser::WorldTour_ParachutingRes, std::move(handler));
}

void WorldTourRequests::SendMsg_worldTour_ParachutingFinish(
    u16 rainbows, Callback<const GameMsg_S2C_WorldTour_ParachutingFinishRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_WorldTour_ParachutingFinish(rainbows), &WorldMsgProgresser::WorldTour_ParachutingFinishRes,
        std::move(handler));
}

} // namespace GMClient
