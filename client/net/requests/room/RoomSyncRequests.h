#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_GodBless_SyncCancel;
struct GameMsg_S2C_GodBless_SyncClosed;
struct GameMsg_S2C_GodBless_SyncInfo;
struct GameMsg_S2C_GodBless_SyncJoin;
struct GameMsg_S2C_NotifyEquipedTitle;
struct GameMsg_S2C_NotifyLightFirework;
struct GameMsg_S2C_NotifyRoleVIPInfoChanged;
struct GameMsg_S2C_NotifyThrowSoap;
struct GameMsg_S2C_RefreshItemForOther;
struct GameMsg_S2C_SyncFireworkRefreshPoint;
struct GameMsg_S2C_SyncSpriteInfo;
struct GameMsg_S2C_SyncSpriteRefreshPoint;
struct GameMsg_S2C_SyncSpriteRefreshPointState;
struct GameMsg_S2C_SyncSpriteStarSkill;
struct GameMsg_S2C_SyncTaikoInfo;
struct GameMsg_S2C_UpdateCarriedBaby;
struct GameMsg_S2C_UpdateDiscolor;
struct GameMsg_S2C_UpdateEquipedRing;
struct GameMsg_S2C_UpdateEquipedRingEffect;
struct GameMsg_S2C_UpdatePinchFace;
struct GameMsg_S2C_UpdateRoleLevel;
struct GameMsg_S2C_UpdateRoleName;

struct SyncMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_UpdateRoleName> updateRoomRoleName;
    MsgSlot<GameMsg_S2C_UpdateRoleLevel> updateRoomRoleLevel;
    MsgSlot<GameMsg_S2C_RefreshItemForOther> refreshItemForOther;
    MsgSlot<GameMsg_S2C_NotifyRoleVIPInfoChanged> roleVIPInfoChangedNew;
    MsgSlot<GameMsg_S2C_SyncSpriteRefreshPoint> spriteRefreshPoint;
    MsgSlot<GameMsg_S2C_SyncSpriteRefreshPointState> spriteRefreshPointState;
    MsgSlot<GameMsg_S2C_SyncSpriteInfo> spriteInfo;
    MsgSlot<GameMsg_S2C_SyncSpriteStarSkill> spriteUsingStarSkill;
    MsgSlot<GameMsg_S2C_NotifyEquipedTitle> equipedTitle;
    MsgSlot<GameMsg_S2C_GodBless_SyncInfo> godBlessSyncInfo;
    MsgSlot<GameMsg_S2C_GodBless_SyncClosed> godBlessSyncClose;
    MsgSlot<GameMsg_S2C_GodBless_SyncJoin> godBlessSyncJoin;
    MsgSlot<GameMsg_S2C_GodBless_SyncCancel> godBlessSyncCancel;
    MsgSlot<GameMsg_S2C_UpdateEquipedRing> OnUpdateEquipedRing;
    MsgSlot<GameMsg_S2C_UpdateEquipedRingEffect> OnUpdateEquipedRingEffect;
    MsgSlot<GameMsg_S2C_UpdateCarriedBaby> updateCarriedBaby;
    MsgSlot<GameMsg_S2C_NotifyThrowSoap> notifyThrowSoap;
    MsgSlot<GameMsg_S2C_SyncFireworkRefreshPoint> syncFireworkRefreshPoint;
    MsgSlot<GameMsg_S2C_NotifyLightFirework> notifyLightFirework;
    MsgSlot<GameMsg_S2C_SyncTaikoInfo> syncTaikoInfo;
    MsgSlot<GameMsg_S2C_UpdatePinchFace> UpdatePinchFace;
    MsgSlot<GameMsg_S2C_UpdateDiscolor> UpdateDiscolor;

    SyncMsgProgresser();
};

class RoomSyncRequests {
public:
    void RegisterUpdateRoomRoleName(Callback<const GameMsg_S2C_UpdateRoleName&> handler);
    void RegisterUpdateRoomRoleLevel(Callback<const GameMsg_S2C_UpdateRoleLevel&> handler);
    void RefreshItemForOtherPlayer(Callback<const GameMsg_S2C_RefreshItemForOther&> handler);
    void RegisterRoleVipInfoChangedNewHandle(Callback<const GameMsg_S2C_NotifyRoleVIPInfoChanged&> handler);
    void RegisterNotifySpriteInfo(Callback<const GameMsg_S2C_SyncSpriteInfo&> handler);
    void RegisterNotifySpriteUsingStarSkill(Callback<const GameMsg_S2C_SyncSpriteStarSkill&> handler);
    void RemoveAllRoomSyncPushRegisterMsg();
    void RegisterNotifySpriteRefreshPoint(Callback<const GameMsg_S2C_SyncSpriteRefreshPoint&> handler);
    void RegisterNotifySpriteRefreshPointState(Callback<const GameMsg_S2C_SyncSpriteRefreshPointState&> handler);
    void RemoveAllSpriteSyncRegisterMsg();
    void SyncEquipedTitle(Callback<const GameMsg_S2C_NotifyEquipedTitle&> handler);
    void GodBlessSyncInfo(Callback<const GameMsg_S2C_GodBless_SyncInfo&> handler);
    void GodBlessSyncState(Callback<const GameMsg_S2C_GodBless_SyncClosed&> handler);
    void GodBlessSyncJoin(Callback<const GameMsg_S2C_GodBless_SyncJoin&> handler);
    void GodBlessSyncCancel(Callback<const GameMsg_S2C_GodBless_SyncCancel&> handler);
    void RegistUpdateEquipedRing(Callback<const GameMsg_S2C_UpdateEquipedRing&> handler);
    void RegistUpdateEquipedRingEffect(Callback<const GameMsg_S2C_UpdateEquipedRingEffect&> handler);
    void RegNotifyUpdateCarriedBaby(Callback<const GameMsg_S2C_UpdateCarriedBaby&> handler);
    void RegNotifyThrowSoap(Callback<const GameMsg_S2C_NotifyThrowSoap&> handler);
    void RegSyncFireworkRefreshPoint(Callback<const GameMsg_S2C_SyncFireworkRefreshPoint&> handler);
    void RegNotifyLightFirework(Callback<const GameMsg_S2C_NotifyLightFirework&> handler);
    void RegNotifyTaikoInfo(Callback<const GameMsg_S2C_SyncTaikoInfo&> handler);
    void RegSyncPinchFace(Callback<const GameMsg_S2C_UpdatePinchFace&> handler);
    void RegSyncDiscolor(Callback<const GameMsg_S2C_UpdateDiscolor&> handler);
};

} // namespace GMClient
