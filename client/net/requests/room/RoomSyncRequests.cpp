/*
 * Binds the room sync requests to their message family and clears handlers in two separate groups,
 * one for roles and shared state, the other for sprite refresh points.
 */
#include "client/net/requests/room/RoomSyncRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/room/RoomSyncMessages.h"

namespace GMClient {

FAMILY(RoomSync, "SyncMsgProgresser")

void RoomSyncRequests::RemoveAllRoomSyncPushRegisterMsg()
{
    // The types are listed one by one and exclude the two refresh point messages, so clearing this
    // group leaves those handlers registered.
    CGameClient::Forget<GameMsg_S2C_RefreshItemForOther, GameMsg_S2C_SyncSpriteStarSkill, GameMsg_S2C_SyncSpriteInfo,
        GameMsg_S2C_NotifyEquipedTitle, GameMsg_S2C_UpdateRoleName, GameMsg_S2C_UpdateRoleLevel, GameMsg_S2C_GodBless_SyncInfo,
        GameMsg_S2C_GodBless_SyncClosed, GameMsg_S2C_GodBless_SyncJoin, GameMsg_S2C_GodBless_SyncCancel>();
}

void RoomSyncRequests::RemoveAllSpriteSyncRegisterMsg()
{
    // Forgets just these two types; a full clear needs both removal methods.
    CGameClient::Forget<GameMsg_S2C_SyncSpriteRefreshPoint, GameMsg_S2C_SyncSpriteRefreshPointState>();
}

} // namespace GMClient
