#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

enum class EWorldTourExchangeType : u8;
struct GameMsg_S2C_WorldTour_CheckPaySceneRes;
struct GameMsg_S2C_WorldTour_ExchangeRefreshRes;
struct GameMsg_S2C_WorldTour_ExchangeRes;
struct GameMsg_S2C_WorldTour_GetExchangeListRes;
struct GameMsg_S2C_WorldTour_GetJigsawDailyRes;
struct GameMsg_S2C_WorldTour_GetScenePayRes;
struct GameMsg_S2C_WorldTour_InviteUserRes;
struct GameMsg_S2C_WorldTour_JigsawExchangeRes;
struct GameMsg_S2C_WorldTour_JigsawInteractionRes;
struct GameMsg_S2C_WorldTour_JigsawLockRes;
struct GameMsg_S2C_WorldTour_JigsawOpenRes;
struct GameMsg_S2C_WorldTour_JigsawRes;
struct GameMsg_S2C_WorldTour_JigsawSendRes;
struct GameMsg_S2C_WorldTour_LightFireworkRes;
struct GameMsg_S2C_WorldTour_NotifyInviteUser;
struct GameMsg_S2C_WorldTour_ParachutingFinishRes;
struct GameMsg_S2C_WorldTour_ParachutingRes;
struct GameMsg_S2C_WorldTour_UpdateSoulRes;
struct GameMsg_S2C_WorldTour_UseTicketRes;

struct WorldMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_WorldTour_GetExchangeListRes> GetExchangeListResHandler;
    MsgSlot<GameMsg_S2C_WorldTour_ExchangeRefreshRes> GetExchangeRefreshResHandler;
    MsgSlot<GameMsg_S2C_WorldTour_ExchangeRes> GetExchangeResHandler;
    MsgSlot<GameMsg_S2C_WorldTour_LightFireworkRes> LightFirworkHandler;
    MsgSlot<GameMsg_S2C_WorldTour_UpdateSoulRes> updateSoulResHandler;
    MsgSlot<GameMsg_S2C_WorldTour_JigsawRes> WorldTour_JigsawRes;
    MsgSlot<GameMsg_S2C_WorldTour_JigsawOpenRes> WorldTour_JigsawOpenRes;
    MsgSlot<GameMsg_S2C_WorldTour_JigsawLockRes> WorldTour_JigsawLockRes;
    MsgSlot<GameMsg_S2C_WorldTour_GetJigsawDailyRes> WorldTour_GetJigsawDailyRes;
    MsgSlot<GameMsg_S2C_WorldTour_JigsawInteractionRes> WorldTour_JigsawInteractionRes;
    MsgSlot<GameMsg_S2C_WorldTour_JigsawExchangeRes> WorldTour_JigsawExchangeRes;
    MsgSlot<GameMsg_S2C_WorldTour_JigsawSendRes> WorldTour_JigsawSendRes;
    MsgSlot<GameMsg_S2C_WorldTour_GetScenePayRes> WorldTour_GetScenePayRes;
    MsgSlot<GameMsg_S2C_WorldTour_UseTicketRes> WorldTour_UseTicketRes;
    MsgSlot<GameMsg_S2C_WorldTour_InviteUserRes> WorldTour_InviteUserRes;
    MsgSlot<GameMsg_S2C_WorldTour_NotifyInviteUser> WorldTour_NotifyInviteUser;
    MsgSlot<GameMsg_S2C_WorldTour_CheckPaySceneRes> WorldTour_CheckPaySceneRes;
    MsgSlot<GameMsg_S2C_WorldTour_ParachutingRes> WorldTour_ParachutingRes;
    MsgSlot<GameMsg_S2C_WorldTour_ParachutingFinishRes> WorldTour_ParachutingFinishRes;

    WorldMsgProgresser();
};

class WorldTourRequests {
public:
    void SendMsg_WorldTour_GetExchangeList(
        EWorldTourExchangeType type, Callback<const GameMsg_S2C_WorldTour_GetExchangeListRes&> handler);
    void SendMsg_WorldTour_ExchangeRefresh(
        EWorldTourExchangeType type, Callback<const GameMsg_S2C_WorldTour_ExchangeRefreshRes&> handler);
    void SendMsg_WorldTour_Exchange(
        EWorldTourExchangeType type, u32 exchangeId, Callback<const GameMsg_S2C_WorldTour_ExchangeRes&> handler);
    void SendMsg_WorldTour_LightFirework(u16 point, Callback<const GameMsg_S2C_WorldTour_LightFireworkRes&> handler);
    void SendMsg_WorldTour_UpdateSoul(u32 addSoul);
    void RegisterNotifyUpdateSoulHandle(Callback<const GameMsg_S2C_WorldTour_UpdateSoulRes&> handler);
    void SendMsg_WorldTour_Jigsaw(Callback<const GameMsg_S2C_WorldTour_JigsawRes&> handler);
    void SendMsg_WorldTour_JigsawOpen(u8 jigsaw, u8 piece, Callback<const GameMsg_S2C_WorldTour_JigsawOpenRes&> handler);
    void SendMsg_WorldTour_JigsawLock(u8 lockId, Callback<const GameMsg_S2C_WorldTour_JigsawLockRes&> handler);
    void SendMsg_WorldTour_GetJigsawDaily(Callback<const GameMsg_S2C_WorldTour_GetJigsawDailyRes&> handler);
    void SendMsg_WorldTour_JigsawInteraction(Callback<const GameMsg_S2C_WorldTour_JigsawInteractionRes&> handler);
    void SendMsg_WorldTour_JigsawExchange(
        u8 num, const std::vector<u32>& itemIds, Callback<const GameMsg_S2C_WorldTour_JigsawExchangeRes&> handler);
    void SendMsg_WorldTour_JigsawSend(u32 itemId, u32 friendId, Callback<const GameMsg_S2C_WorldTour_JigsawSendRes&> handler);
    void SendMsg_WorldTour_GetScenePay(Callback<const GameMsg_S2C_WorldTour_GetScenePayRes&> handler);
    void SendMsg_WorldTour_UseTicket(u32 sceneId, u32 itemType, Callback<const GameMsg_S2C_WorldTour_UseTicketRes&> handler);
    void SendMsg_WorldTour_InviteUser(u32 sceneId, u32 otherId, Callback<const GameMsg_S2C_WorldTour_InviteUserRes&> handler);
    void SendMsg_worldTour_CheckPayScene(u32 sceneId, Callback<const GameMsg_S2C_WorldTour_CheckPaySceneRes&> handler);
    void RegNotify_worldTour_NotifyInviteUser(Callback<const GameMsg_S2C_WorldTour_NotifyInviteUser&> handler);
    void SendMsg_worldTour_Parachuting(bool get, Callback<const GameMsg_S2C_WorldTour_ParachutingRes&> handler);
    void SendMsg_worldTour_ParachutingFinish(u16 rainbows, Callback<const GameMsg_S2C_WorldTour_ParachutingFinishRes&> handler);
};

} // namespace GMClient
