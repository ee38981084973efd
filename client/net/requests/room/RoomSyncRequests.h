/*
 * Declares how game code listens for what the server pushes about a room: its players, sprites and
 * events. Each PUSH ties a registration name to one server message type, and all of these are S2C
 * types, so nothing here sends a request. Two removers are declared, one named for the room and
 * one for sprites.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct RoomSyncRequests {
    PUSH(RegisterUpdateRoomRoleName, GameMsg_S2C_UpdateRoleName)
    PUSH(RegisterUpdateRoomRoleLevel, GameMsg_S2C_UpdateRoleLevel)
    PUSH(RefreshItemForOtherPlayer, GameMsg_S2C_RefreshItemForOther)
    PUSH(RegisterRoleVipInfoChangedNewHandle, GameMsg_S2C_NotifyRoleVIPInfoChanged)
    PUSH(RegisterNotifySpriteInfo, GameMsg_S2C_SyncSpriteInfo)
    PUSH(RegisterNotifySpriteUsingStarSkill, GameMsg_S2C_SyncSpriteStarSkill)
    void RemoveAllRoomSyncPushRegisterMsg();
    // Sprites have a remover apart from the room's. Neither takes an argument, so a caller cannot
    // single out one registration through them.
    PUSH(RegisterNotifySpriteRefreshPoint, GameMsg_S2C_SyncSpriteRefreshPoint)
    PUSH(RegisterNotifySpriteRefreshPointState, GameMsg_S2C_SyncSpriteRefreshPointState)
    void RemoveAllSpriteSyncRegisterMsg();
    // Match these entries by message type rather than by name: GodBlessSyncState, for one, is tied
    // to the SyncClosed message.
    PUSH(SyncEquipedTitle, GameMsg_S2C_NotifyEquipedTitle)
    PUSH(GodBlessSyncInfo, GameMsg_S2C_GodBless_SyncInfo)
    PUSH(GodBlessSyncState, GameMsg_S2C_GodBless_SyncClosed)
    PUSH(GodBlessSyncJoin, GameMsg_S2C_GodBless_SyncJoin)
    PUSH(GodBlessSyncCancel, GameMsg_S2C_GodBless_SyncCancel)
    PUSH(RegistUpdateEquipedRing, GameMsg_S2C_UpdateEquipedRing)
    PUSH(RegistUpdateEquipedRingEffect, GameMsg_S2C_UpdateEquipedRingEffect)
    PUSH(RegNotifyUpdateCarriedBaby, GameMsg_S2C_UpdateCarriedBaby)
    PUSH(RegNotifyThrowSoap, GameMsg_S2C_NotifyThrowSoap)
    PUSH(RegSyncFireworkRefreshPoint, GameMsg_S2C_SyncFireworkRefreshPoint)
    PUSH(RegNotifyLightFirework, GameMsg_S2C_NotifyLightFirework)
    PUSH(RegNotifyTaikoInfo, GameMsg_S2C_SyncTaikoInfo)
    PUSH(RegSyncPinchFace, GameMsg_S2C_UpdatePinchFace)
    PUSH(RegSyncDiscolor, GameMsg_S2C_UpdateDiscolor)
};

} // namespace GMClient
