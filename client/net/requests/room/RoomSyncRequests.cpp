#include "client/net/requests/room/RoomSyncRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/room/RoomSyncMessages.h"

namespace GMClient {

SyncMsgProgresser::SyncMsgProgresser()
    : FamilyProcesser("SyncMsgProgresser", 43,
          {&updateRoomRoleName, &updateRoomRoleLevel, &refreshItemForOther, &roleVIPInfoChangedNew, &spriteRefreshPoint,
              &spriteRefreshPointState, &spriteInfo, &spriteUsingStarSkill, &equipedTitle, &godBlessSyncInfo, &godBlessSyncClose,
              &godBlessSyncJoin, &godBlessSyncCancel, &OnUpdateEquipedRing, &OnUpdateEquipedRingEffect, &updateCarriedBaby,
              &notifyThrowSoap, &syncFireworkRefreshPoint, &notifyLightFirework, &syncTaikoInfo, &UpdatePinchFace,
              &UpdateDiscolor})
{}

void RoomSyncRequests::RegisterUpdateRoomRoleName(Callback<const GameMsg_S2C_UpdateRoleName&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::updateRoomRoleName, std::move(handler));
}

void RoomSyncRequests::RegisterUpdateRoomRoleLevel(Callback<const GameMsg_S2C_UpdateRoleLevel&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::updateRoomRoleLevel, std::move(handler));
}

void RoomSyncRequests::RefreshItemForOtherPlayer(Callback<const GameMsg_S2C_RefreshItemForOther&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::refreshItemForOther, std::move(handler));
}

void RoomSyncRequests::RegisterRoleVipInfoChangedNewHandle(Callback<const GameMsg_S2C_NotifyRoleVIPInfoChanged&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::roleVIPInfoChangedNew, std::move(handler));
}

void RoomSyncRequests::RegisterNotifySpriteInfo(Callback<const GameMsg_S2C_SyncSpriteInfo&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::spriteInfo, std::move(handler));
}

void RoomSyncRequests::RegisterNotifySpriteUsingStarSkill(Callback<const GameMsg_S2C_SyncSpriteStarSkill&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::spriteUsingStarSkill, std::move(handler));
}

void RoomSyncRequests::RemoveAllRoomSyncPushRegisterMsg()
{
    CGameClient::Forget(&SyncMsgProgresser::refreshItemForOther, &SyncMsgProgresser::spriteUsingStarSkill,
        &SyncMsgProgresser::spriteInfo, &SyncMsgProgresser::equipedTitle, &SyncMsgProgresser::updateRoomRoleName,
        &SyncMsgProgresser::updateRoomRoleLevel, &SyncMsgProgresser::godBlessSyncInfo, &SyncMsgProgresser::godBlessSyncClose,
        &SyncMsgProgresser::godBlessSyncJoin, &SyncMsgProgresser::godBlessSyncCancel);
}

void RoomSyncRequests::RegisterNotifySpriteRefreshPoint(Callback<const GameMsg_S2C_SyncSpriteRefreshPoint&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::spriteRefreshPoint, std::move(handler));
}

void RoomSyncRequests::RegisterNotifySpriteRefreshPointState(Callback<const GameMsg_S2C_SyncSpriteRefreshPointState&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::spriteRefreshPointState, std::move(handler));
}

void RoomSyncRequests::RemoveAllSpriteSyncRegisterMsg()
{
    CGameClient::Forget(&SyncMsgProgresser::spriteRefreshPoint, &SyncMsgProgresser::spriteRefreshPointState);
}

void RoomSyncRequests::SyncEquipedTitle(Callback<const GameMsg_S2C_NotifyEquipedTitle&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::equipedTitle, std::move(handler));
}

void RoomSyncRequests::GodBlessSyncInfo(Callback<const GameMsg_S2C_GodBless_SyncInfo&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::godBlessSyncInfo, std::move(handler));
}

void RoomSyncRequests::GodBlessSyncState(Callback<const GameMsg_S2C_GodBless_SyncClosed&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::godBlessSyncClose, std::move(handler));
}

void RoomSyncRequests::GodBlessSyncJoin(Callback<const GameMsg_S2C_GodBless_SyncJoin&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::godBlessSyncJoin, std::move(handler));
}

void RoomSyncRequests::GodBlessSyncCancel(Callback<const GameMsg_S2C_GodBless_SyncCancel&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::godBlessSyncCancel, std::move(handler));
}

void RoomSyncRequests::RegistUpdateEquipedRing(Callback<const GameMsg_S2C_UpdateEquipedRing&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::OnUpdateEquipedRing, std::move(handler));
}

void RoomSyncRequests::RegistUpdateEquipedRingEffect(Callback<const GameMsg_S2C_UpdateEquipedRingEffect&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::OnUpdateEquipedRingEffect, std::move(handler));
}

void RoomSyncRequests::RegNotifyUpdateCarriedBaby(Callback<const GameMsg_S2C_UpdateCarriedBaby&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::updateCarriedBaby, std::move(handler));
}

void RoomSyncRequests::RegNotifyThrowSoap(Callback<const GameMsg_S2C_NotifyThrowSoap&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::notifyThrowSoap, std::move(handler));
}

void RoomSyncRequests::RegSyncFireworkRefreshPoint(Callback<const GameMsg_S2C_SyncFireworkRefreshPoint&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::syncFireworkRefreshPoint, std::move(handler));
}

void RoomSyncRequests::RegNotifyLightFirework(Callback<const GameMsg_S2C_NotifyLightFirework&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::notifyLightFirework, std::move(handler));
}

void RoomSyncRequests::RegNotifyTaikoInfo(Callback<const GameMsg_S2C_SyncTaikoInfo&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::syncTaikoInfo, std::move(handler));
}

void RoomSyncRequests::RegSyncPinchFace(Callback<const GameMsg_S2C_UpdatePinchFace&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::UpdatePinchFace, std::move(handler));
}

void RoomSyncRequests::RegSyncDiscolor(Callback<const GameMsg_S2C_UpdateDiscolor&> handler)
{
    CGameClient::Listen(&SyncMsgProgresser::UpdateDiscolor, std::move(handler));
}

} // namespace GMClient
