/*
 * Declares the world tour calls, covering exchange, jigsaw, scene payment, invitations and
 * parachuting. Most are ASK entries that pair a request with one reply. Soul updates are split
 * instead: a SEND entry reports the added amount, and the matching result arrives through the
 * RegisterNotifyUpdateSoulHandle push.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// The fixed u8 base makes the enum complete here, so it can be passed by value; it must match the
// base in the full definition.
enum class EWorldTourExchangeType : u8;

struct WorldTourRequests {
    // Requests are written with their parameter lists. The commas inside those parentheses do not
    // split the macro's arguments, so ASK still sees three. Narrow parameters wrap on overflow: a
    // jigsaw number of 300 passed as u8 becomes 44, and 65536 rainbows passed as u16 become 0.
    ASK(SendMsg_WorldTour_GetExchangeList, GameMsg_C2S_WorldTour_GetExchangeList(EWorldTourExchangeType type),
        GameMsg_S2C_WorldTour_GetExchangeListRes)
    ASK(SendMsg_WorldTour_ExchangeRefresh, GameMsg_C2S_WorldTour_ExchangeRefresh(EWorldTourExchangeType type),
        GameMsg_S2C_WorldTour_ExchangeRefreshRes)
    ASK(SendMsg_WorldTour_Exchange, GameMsg_C2S_WorldTour_Exchange(EWorldTourExchangeType type, u32 exchangeId),
        GameMsg_S2C_WorldTour_ExchangeRes)
    ASK(SendMsg_WorldTour_LightFirework, GameMsg_C2S_WorldTour_LightFirework(u16 point), GameMsg_S2C_WorldTour_LightFireworkRes)
    SEND(SendMsg_WorldTour_UpdateSoul, GameMsg_C2S_WorldTour_UpdateSoul(u32 addSoul))
    PUSH(RegisterNotifyUpdateSoulHandle, GameMsg_S2C_WorldTour_UpdateSoulRes)
    ASK(SendMsg_WorldTour_Jigsaw, GameMsg_C2S_WorldTour_Jigsaw(), GameMsg_S2C_WorldTour_JigsawRes)
    ASK(SendMsg_WorldTour_JigsawOpen, GameMsg_C2S_WorldTour_JigsawOpen(u8 jigsaw, u8 piece), GameMsg_S2C_WorldTour_JigsawOpenRes)
    ASK(SendMsg_WorldTour_JigsawLock, GameMsg_C2S_WorldTour_JigsawLock(u8 lockId), GameMsg_S2C_WorldTour_JigsawLockRes)
    ASK(SendMsg_WorldTour_GetJigsawDaily, GameMsg_C2S_WorldTour_GetJigsawDaily(), GameMsg_S2C_WorldTour_GetJigsawDailyRes)
    ASK(SendMsg_WorldTour_JigsawInteraction, GameMsg_C2S_WorldTour_JigsawInteraction(),
        GameMsg_S2C_WorldTour_JigsawInteractionRes)
    ASK(SendMsg_WorldTour_JigsawExchange, GameMsg_C2S_WorldTour_JigsawExchange(u8 num, const std::vector<u32>& itemIds),
        GameMsg_S2C_WorldTour_JigsawExchangeRes)
    ASK(SendMsg_WorldTour_JigsawSend, GameMsg_C2S_WorldTour_JigsawSend(u32 itemId, u32 friendId),
        GameMsg_S2C_WorldTour_JigsawSendRes)
    ASK(SendMsg_WorldTour_GetScenePay, GameMsg_C2S_WorldTour_GetScenePay(), GameMsg_S2C_WorldTour_GetScenePayRes)
    ASK(SendMsg_WorldTour_UseTicket, GameMsg_C2S_WorldTour_UseTicket(u32 sceneId, u32 itemType),
        GameMsg_S2C_WorldTour_UseTicketRes)
    ASK(SendMsg_WorldTour_InviteUser, GameMsg_C2S_WorldTour_InviteUser(u32 sceneId, u32 otherId),
        GameMsg_S2C_WorldTour_InviteUserRes)
    ASK(SendMsg_worldTour_CheckPayScene, GameMsg_C2S_WorldTour_CheckPayScene(u32 sceneId), GameMsg_S2C_WorldTour_CheckPaySceneRes)
    PUSH(RegNotify_worldTour_NotifyInviteUser, GameMsg_S2C_WorldTour_NotifyInviteUser)
    ASK(SendMsg_worldTour_Parachuting, GameMsg_C2S_WorldTour_Parachuting(bool get), GameMsg_S2C_WorldTour_ParachutingRes)
    ASK(SendMsg_worldTour_ParachutingFinish, GameMsg_C2S_WorldTour_ParachutingFinish(u16 rainbows),
        GameMsg_S2C_WorldTour_ParachutingFinishRes)
};

} // namespace GMClient
