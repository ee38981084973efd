/*
 * Gives the room messages their numeric IDs, in one block of u16 values. A message struct passes
 * its value to ClientMsg, ServerMsg or ResultMsg as a template argument, which ties ID and record
 * together at compile time. The prefix tells the direction, C2S to the server and S2C from it.
 * Where a request has two possible answers, Suc and Fail are IDs of their own, and the receiver
 * knows the outcome from the ID before it reads a field.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// The block starts at 5120 and the rest count up by one: EnterLobby is 5121, GetRoomList 5123,
// CreateRoomSuc 5126. Since both ends must use the same numbers, a name added, removed or moved in
// the middle changes the meaning of the IDs after it. Room_Msg_BeginID and Room_Msg_EndID are
// bounds and not messages, so a room ID lies strictly between them; EndID moves up when a message
// is added before it. MSG_C2C_CollectMusic_Modify belongs to a ClientMsg in spite of its prefix,
// so take the direction from the base of the struct.
ENUM(RoomMsgType, u16, Room_Msg_BeginID = 5120, MSG_C2S_EnterLobby, MSG_C2S_ExitLobby, MSG_C2S_GetRoomList,
    MSG_S2C_GetRoomListRes, MSG_C2S_CreateRoom, MSG_S2C_CreateRoomSuc, MSG_S2C_CreateRoomFail, MSG_C2S_EnterRoom,
    MSG_S2C_EnterRoomFail, MSG_S2C_NotifyEnterPlayer, MSG_C2S_QuickEnterRoom, MSG_S2C_QuickEnterRoomFail, MSG_C2S_SwitchRoom,
    MSG_S2C_SwitchRoomFail, MSG_C2S_QuitRoom, MSG_S2C_QuitRoomSuc, MSG_S2C_QuitRoomFail, MSG_C2S_KickPlayer,
    MSG_S2C_KickPlayerFail, MSG_S2C_NotifyQuitePlayer, MSG_C2S_ChangeRoomInfo, MSG_S2C_ChangeRoomInfoSuc,
    MSG_S2C_ChangeRoomInfoFail, MSG_C2S_ChangeRoomHost, MSG_S2C_ChangeRoomHostSuc, MSG_S2C_ChangeRoomHostFail,
    MSG_C2S_ChangeRoomPosState, MSG_S2C_ChangeRoomPosStateSuc, MSG_S2C_ChangeRoomPosStateFail, MSG_C2S_ChangeDanceInfo,
    MSG_S2C_ChangeDanceInfoSuc, MSG_S2C_ChangeTeamTypeSuc, MSG_S2C_ChangeDanceInfoFail, MSG_C2S_ChangeRoomRoleType,
    MSG_S2C_ChangeRoomRoleTypeSuc, MSG_S2C_ChangeRoomRoleTypeFail, MSG_C2S_ChangeRoomTeamColor, MSG_S2C_ChangeRoomTeamColorSuc,
    MSG_S2C_ChangeRoomTeamColorFail, MSG_C2S_ChangeRoomRoleState, MSG_S2C_ChangeRoomRoleStateSuc, MSG_S2C_ChangeRoomRoleStateFail,
    MSG_C2S_ChangeRoomRolePosLevel, MSG_S2C_ChangeRoomRolePosLevelSuc, MSG_S2C_ChangeRoomRolePosLevelFail, MSG_C2S_GetInviteeList,
    MSG_S2C_GetInviteeListSuc, MSG_S2C_GetInviteeListFail, MSG_C2S_InvitePlayer, MSG_S2C_InvitePlayerRes, MSG_S2C_NotifyInvitee,
    MSG_C2S_PlayerMoveTo, MSG_S2C_PlayerMoveTo, MSG_C2S_ChangeRoomMoveType, MSG_S2C_ChangeRoomMoveType, MSG_C2S_ObjectInterection,
    MSG_S2C_NotifyObjectInterection, MSG_C2S_ChangeDropSettings, MSG_S2C_ChangeDropSettingsRes, MSG_S2C_NotifyDropStars,
    MSG_C2S_ExecuteAction, MSG_S2C_ExecuteActionRes, MSG_S2C_NotifyExecuteAction, MSG_S2C_NotifyActionInvitee,
    MSG_C2S_ActionInviteeResponse, MSG_S2C_ActionInviteeResponseRes, MSG_C2S_EndAction, MSG_S2C_NotifyEndAction,
    MSG_C2S_RequestToStart, MSG_S2C_RequestToStartFail, MSG_S2C_Preparing, MSG_C2S_PreparingProgress, MSG_S2C_PreparingProgress,
    MSG_C2S_WaitToStart, MSG_S2C_EnterDancingScene, MSG_S2C_StartDancing, MSG_C2S_DancingVote, MSG_S2C_NotifyDancingVote,
    MSG_C2S_SyncRoundMark, MSG_S2C_SyncRoundMark, MSG_C2S_UpdateEffect, MSG_S2C_UpdateEffect, MSG_C2S_WaitToEnd,
    MSG_S2C_DancingReward, MSG_S2C_EndDancing, MSG_C2S_QuitHalfway, MSG_S2C_QuitHalfway, MSG_S2C_NotifyDancingKick,
    MSG_S2C_DancingTargetResult, MSG_S2C_SyncStarSignBossInfo, MSG_C2S_StartWedding, MSG_S2C_StartWeddingSuc,
    MSG_S2C_StartWeddingFail, MSG_C2S_ChangeStarSignBoss, MSG_S2C_ChangeStarSignBossSuc, MSG_S2C_ChangeStarSignBossFail,
    MSG_C2S_EnterHotSpring, MSG_S2C_EnterHotSpringRes, MSG_S2C_NotifyEnterHotSpring, MSG_C2S_GodBless_Join,
    MSG_S2C_GodBless_JoinSuc, MSG_S2C_GodBless_JoinFail, MSG_C2S_GodBless_Cancel, MSG_S2C_CollectMusic_Sync,
    MSG_C2C_CollectMusic_Modify, MSG_S2C_CollectMusic_ModifyRes, MSG_C2S_TraceRoomRole, MSG_S2C_TraceRoomRoleRes,
    MSG_C2S_BabyExecuteAction, MSG_S2C_BabyExecuteActionRes, MSG_C2S_ChangeBabyView, MSG_S2C_ChangeBabyViewRes,
    MSG_C2S_EnterTaiko, MSG_S2C_EnterTaikoRes, MSG_S2C_NotifyEnterTaiko, MSG_C2S_PartyStart, MSG_S2C_PartyStartRes,
    MSG_S2C_NotifyPartyStart, MSG_C2S_PartyGameStart, MSG_S2C_PartyGameStartRes, MSG_S2C_NotifyPartyGameStart,
    MSG_C2S_PartyGameWish, MSG_S2C_PartyGameWishRes, MSG_S2C_NotifyPartyGameWish, MSG_S2C_NotifyPartyGameEnd,
    MSG_C2S_PartyBulletScreen, MSG_S2C_PartyBulletScreenRes, MSG_S2C_NotifyPartyBulletScreen, MSG_S2C_NotifyPartyPlayer,
    MSG_C2S_PartyFly, MSG_S2C_PartyFlyRes, MSG_S2C_NotifyPartyFly, MSG_S2C_OnPlayerChangeBeautyInfo, MSG_C2S_UseBombGas,
    MSG_S2C_UseBombGasRes, MSG_C2S_ReconnectRoom, MSG_S2C_ReconnectRoomFail, MSG_C2S_DancePartyApplyMatch,
    MSG_C2S_DancePartyCancelMatch, MSG_S2C_DancePartyPrepareMatch, Room_Msg_EndID)

} // namespace GMClient
