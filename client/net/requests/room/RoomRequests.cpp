#include "client/net/requests/room/RoomRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"

namespace GMClient {

RoomMsgProcesser::RoomMsgProcesser()
    : FamilyProcesser("RoomMsgProcesser", 20,
          {&getRoomListResCallback, &createRoomSucCallback, &createRoomFailedCallback, &enterRoomFailedCallback,
              &enterPlayerHandle, &quickEnterRoomFailCallback, &switchRoomFailCallback, &quitRoomSucHandle,
              &quitRoomFailedCallback, &kickPlayerFail, &quitPlayerHandle, &getInviteeListSuc, &getInviteeListFail,
              &inviteePlayerRes, &inviteeHandle, &traceRoomRoleRes, &ReconnectRoomFail, &changeRoomInfoSucHandle,
              &changeRoomInfoFail, &changeRoomHostSucHandle, &changeRoomHostFail, &changeRoomPosStateSucHandle,
              &changeRoomPosStateFail, &changeDanceInfoSucHandle, &changeTeamTypeSucHandle, &changeDanceInfoFail,
              &changeRoomRoleTypeSucHandle, &changeRoomRoleTypeFail, &changeRoomTeamColorSucHandle, &changeRoomTeamColorFail,
              &changeRoomRoleStateSucHandle, &changeRoomRoleStateFail, &changeRoomRolePosLevelSucHandle,
              &changeRoomRolePosLevelFailHandle, &changeDropSettingsRes, &dropStarsHandle, &startWeddingSucHandle,
              &startWeddingFailHandle, &changeStarSignBossSucHandle, &changeStarSignBossFailHandle, &requestToStartFail,
              &dancePreparingHandle, &dancePreparingProgressHandle, &enterDancingSceneHandle, &startDancingHandle,
              &dancingVoteHandle, &syncRoundMarkHandle, &updateEffectHandle, &dancingRewardHandle, &endDancingHandle,
              &quitHalfwayHandle, &dancingKickHandle, &dancingTargetResultHandle, &roomBossRoundMarkInfoHandle,
              &onPushMsgMatchDanPartyPlayerSuc, &playerMoveToHandle, &changeRoomMoveTypeHandle, &onPushMsgObjectInterection,
              &execAniCardHandle, &notifyExecAniCardHandle, &recvAniCardInviteHandle, &recvAniCardInviteResHandle,
              &roomRemoveAniCardHandle, &enterHotSpringRes, &notifyEnterHotSpring, &godBlessJoinSuc, &godBlessJoinFail,
              &OnSyncCollectMusic, &OnModifyCollectMusicRes, &BabyExecuteActionRes, &notifyChangeBabyView, &onEnterTaikoRes,
              &notifyEnterTaiko, &OnPlayerChangeBeautyInfo, &UseBombGasRes, &onPartyStartRes, &notifyPartyStart,
              &onPartyGameStartRes, &notifyPartyGameStart, &onPartyGameWishRes, &notifyPartyGameWish, &notifyPartyGameEnd,
              &onPartyBulletScreenRes, &notifyPartyBulletScreen, &notifyPartyPlayer, &onPartyFlyRes, &notifyPartyFly})
{}

void RoomRequests::SendMsgEnterLobby(const GameMsg_C2S_EnterLobby& msg) { CGameClient::Request(msg); }

void RoomRequests::SendMsgExitLobby(const GameMsg_C2S_ExitLobby& msg) { CGameClient::Request(msg); }

void RoomRequests::SendMsgGetRoomList(const GameMsg_C2S_GetRoomList& msg, Callback<const GameMsg_S2C_GetRoomListRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::getRoomListResCallback, std::move(handler));
}

void RoomRequests::SendMsgCreateRoom(const GameMsg_C2S_CreateRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
    Callback<const GameMsg_S2C_CreateRoomFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::createRoomSucCallback, std::move(onSuc));
    CGameClient::Request(msg, &RoomMsgProcesser::createRoomFailedCallback, std::move(onFail));
}

void RoomRequests::SendMsgEnterRoom(const GameMsg_C2S_EnterRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
    Callback<const GameMsg_S2C_EnterRoomFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::createRoomSucCallback, std::move(onSuc));
    CGameClient::Request(msg, &RoomMsgProcesser::enterRoomFailedCallback, std::move(onFail));
}

void RoomRequests::RegisterNotifyEnterPlayerHandle(Callback<const GameMsg_S2C_NotifyEnterPlayer&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::enterPlayerHandle, std::move(handler));
}

void RoomRequests::SendMsgQuickEnterRoom(const GameMsg_C2S_QuickEnterRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
    Callback<const GameMsg_S2C_QuickEnterRoomFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::createRoomSucCallback, std::move(onSuc));
    CGameClient::Request(msg, &RoomMsgProcesser::quickEnterRoomFailCallback, std::move(onFail));
}

void RoomRequests::SendMsgSwitchRoom(const GameMsg_C2S_SwitchRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
    Callback<const GameMsg_S2C_SwitchRoomFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::createRoomSucCallback, std::move(onSuc));
    CGameClient::Request(msg, &RoomMsgProcesser::switchRoomFailCallback, std::move(onFail));
}

void RoomRequests::SendMsgQuitRoom(const GameMsg_C2S_QuitRoom& msg, Callback<const GameMsg_S2C_QuitRoomFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::quitRoomFailedCallback, std::move(handler));
}

void RoomRequests::RegisterNotifyQuitRoomSucHandle(Callback<const GameMsg_S2C_QuitRoomSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::quitRoomSucHandle, std::move(handler));
}

void RoomRequests::SendMsgKickPlayer(const GameMsg_C2S_KickPlayer& msg, Callback<const GameMsg_S2C_KickPlayerFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::kickPlayerFail, std::move(handler));
}

void RoomRequests::RegisterNotifyPushQuitPlayer(Callback<const GameMsg_S2C_NotifyQuitePlayer&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::quitPlayerHandle, std::move(handler));
}

void RoomRequests::SendMsgGetInviteeList(const GameMsg_C2S_GetInviteeList& msg,
    Callback<const GameMsg_S2C_GetInviteeListSuc&> onSuc, Callback<const GameMsg_S2C_GetInviteeListFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::getInviteeListSuc, std::move(onSuc));
    CGameClient::Request(msg, &RoomMsgProcesser::getInviteeListFail, std::move(onFail));
}

void RoomRequests::SendMsgInviteePlayer(const GameMsg_C2S_InvitePlayer& msg, Callback<const GameMsg_S2C_InvitePlayerRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::inviteePlayerRes, std::move(handler));
}

void RoomRequests::RegisterNotifyInviteeHandle(Callback<const GameMsg_S2C_NotifyInvitee&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::inviteeHandle, std::move(handler));
}

void RoomRequests::RemoveAllRoomPushRegisterMsg()
{
    CGameClient::Forget(&RoomMsgProcesser::enterPlayerHandle, &RoomMsgProcesser::quitRoomSucHandle,
        &RoomMsgProcesser::quitPlayerHandle, &RoomMsgProcesser::inviteeHandle, &RoomMsgProcesser::changeRoomInfoSucHandle,
        &RoomMsgProcesser::changeRoomHostSucHandle, &RoomMsgProcesser::changeRoomPosStateSucHandle,
        &RoomMsgProcesser::changeDanceInfoSucHandle, &RoomMsgProcesser::changeTeamTypeSucHandle,
        &RoomMsgProcesser::changeRoomRoleTypeSucHandle, &RoomMsgProcesser::changeRoomTeamColorSucHandle,
        &RoomMsgProcesser::changeRoomRoleStateSucHandle, &RoomMsgProcesser::changeRoomRolePosLevelSucHandle,
        &RoomMsgProcesser::dropStarsHandle, &RoomMsgProcesser::startWeddingSucHandle,
        &RoomMsgProcesser::changeStarSignBossSucHandle, &RoomMsgProcesser::dancePreparingHandle,
        &RoomMsgProcesser::dancePreparingProgressHandle, &RoomMsgProcesser::enterDancingSceneHandle,
        &RoomMsgProcesser::startDancingHandle, &RoomMsgProcesser::dancingVoteHandle, &RoomMsgProcesser::syncRoundMarkHandle,
        &RoomMsgProcesser::updateEffectHandle, &RoomMsgProcesser::dancingRewardHandle, &RoomMsgProcesser::endDancingHandle,
        &RoomMsgProcesser::quitHalfwayHandle, &RoomMsgProcesser::dancingKickHandle, &RoomMsgProcesser::dancingTargetResultHandle,
        &RoomMsgProcesser::roomBossRoundMarkInfoHandle, &RoomMsgProcesser::onPushMsgMatchDanPartyPlayerSuc,
        &RoomMsgProcesser::playerMoveToHandle, &RoomMsgProcesser::changeRoomMoveTypeHandle,
        &RoomMsgProcesser::onPushMsgObjectInterection, &RoomMsgProcesser::notifyExecAniCardHandle,
        &RoomMsgProcesser::recvAniCardInviteHandle, &RoomMsgProcesser::roomRemoveAniCardHandle,
        &RoomMsgProcesser::notifyEnterHotSpring, &RoomMsgProcesser::OnSyncCollectMusic, &RoomMsgProcesser::notifyChangeBabyView,
        &RoomMsgProcesser::notifyEnterTaiko, &RoomMsgProcesser::OnPlayerChangeBeautyInfo, &RoomMsgProcesser::UseBombGasRes,
        &RoomMsgProcesser::notifyPartyStart, &RoomMsgProcesser::notifyPartyGameStart, &RoomMsgProcesser::notifyPartyGameWish,
        &RoomMsgProcesser::notifyPartyGameEnd, &RoomMsgProcesser::notifyPartyBulletScreen, &RoomMsgProcesser::notifyPartyPlayer,
        &RoomMsgProcesser::notifyPartyFly);
}

void RoomRequests::SendMsgTraceRoomRole(const GameMsg_C2S_TraceRoomRole& msg, Callback<const GameMsg_S2C_TraceRoomRoleRes&> onRes,
    Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc)
{
    CGameClient::Listen(&RoomMsgProcesser::traceRoomRoleRes, std::move(onRes));
    CGameClient::Request(msg, &RoomMsgProcesser::createRoomSucCallback, std::move(onSuc));
}

void RoomRequests::SendMsg_ReconnectRoom(
    Vec3 pos, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc, Callback<const GameMsg_S2C_ReconnectRoomFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::createRoomSucCallback, std::move(onSuc));
    CGameClient::Request(GameMsg_C2S_ReconnectRoom(pos), &RoomMsgProcesser::ReconnectRoomFail, std::move(onFail));
}

void RoomRequests::SendMsgChangeRoomInfo(
    const GameMsg_C2S_ChangeRoomInfo& msg, Callback<const GameMsg_S2C_ChangeRoomInfoFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomInfoFail, std::move(handler));
}

void RoomRequests::RegisterNotifyChangeRoomInfoSuc(Callback<const GameMsg_S2C_ChangeRoomInfoSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomInfoSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomHost(
    const GameMsg_C2S_ChangeRoomHost& msg, Callback<const GameMsg_S2C_ChangeRoomHostFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomHostFail, std::move(handler));
}

void RoomRequests::RegisterNotifyChangeRoomHostSuc(Callback<const GameMsg_S2C_ChangeRoomHostSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomHostSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomPosState(
    const GameMsg_C2S_ChangeRoomPosState& msg, Callback<const GameMsg_S2C_ChangeRoomPosStateFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomPosStateFail, std::move(handler));
}

void RoomRequests::RegisterNotifyRoomPosStateSuc(Callback<const GameMsg_S2C_ChangeRoomPosStateSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomPosStateSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeDanceInfo(
    const GameMsg_C2S_ChangeDanceInfo& msg, Callback<const GameMsg_S2C_ChangeDanceInfoFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeDanceInfoFail, std::move(handler));
}

void RoomRequests::RegisterNotifyDanceInfoSuc(Callback<const GameMsg_S2C_ChangeDanceInfoSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeDanceInfoSucHandle, std::move(handler));
}

void RoomRequests::RegisterNotifyChangeTeamTypeSuc(Callback<const GameMsg_S2C_ChangeTeamTypeSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeTeamTypeSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomRoleType(
    const GameMsg_C2S_ChangeRoomRoleType& msg, Callback<const GameMsg_S2C_ChangeRoomRoleTypeFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomRoleTypeFail, std::move(handler));
}

void RoomRequests::RegisterNotifyChangeRoomRoleTypeSuc(Callback<const GameMsg_S2C_ChangeRoomRoleTypeSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomRoleTypeSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomTeamColor(
    const GameMsg_C2S_ChangeRoomTeamColor& msg, Callback<const GameMsg_S2C_ChangeRoomTeamColorFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomTeamColorFail, std::move(handler));
}

void RoomRequests::RegisterNotifyChangeRoomTeamColorSuc(Callback<const GameMsg_S2C_ChangeRoomTeamColorSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomTeamColorSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomRoleState(
    const GameMsg_C2S_ChangeRoomRoleState& msg, Callback<const GameMsg_S2C_ChangeRoomRoleStateFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomRoleStateFail, std::move(handler));
}

void RoomRequests::RegisterNotifyChangeRoomRoleStateSuc(Callback<const GameMsg_S2C_ChangeRoomRoleStateSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomRoleStateSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeDropSettings(
    const GameMsg_C2S_ChangeDropSettings& msg, Callback<const GameMsg_S2C_ChangeDropSettingsRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeDropSettingsRes, std::move(handler));
}

void RoomRequests::RegisterNotifyDropStar(Callback<const GameMsg_S2C_NotifyDropStars&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dropStarsHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomRolePosLevel(
    const GameMsg_C2S_ChangeRoomRolePosLevel& msg, Callback<const GameMsg_S2C_ChangeRoomRolePosLevelFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeRoomRolePosLevelFailHandle, std::move(handler));
}

void RoomRequests::RegNotifyChangeRoomRolePosLevelSuc(Callback<const GameMsg_S2C_ChangeRoomRolePosLevelSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomRolePosLevelSucHandle, std::move(handler));
}

void RoomRequests::SendMsgStartWedding(const GameMsg_C2S_StartWedding& msg, Callback<const GameMsg_S2C_StartWeddingFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::startWeddingFailHandle, std::move(handler));
}

void RoomRequests::RegNotifyStartWeddingSuc(Callback<const GameMsg_S2C_StartWeddingSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::startWeddingSucHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeStarSignBoss(
    const GameMsg_C2S_ChangeStarSignBoss& msg, Callback<const GameMsg_S2C_ChangeStarSignBossFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::changeStarSignBossFailHandle, std::move(handler));
}

void RoomRequests::RegNotifyStarSignBossSuc(Callback<const GameMsg_S2C_ChangeStarSignBossSuc&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeStarSignBossSucHandle, std::move(handler));
}

void RoomRequests::SendMsgRequestToStart(
    const GameMsg_C2S_RequestToStart& msg, Callback<const GameMsg_S2C_RequestToStartFail&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::requestToStartFail, std::move(handler));
}

void RoomRequests::RegisterNotifyDancePreparing(Callback<const GameMsg_S2C_Preparing&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dancePreparingHandle, std::move(handler));
}

void RoomRequests::SendMsgPreparingProgress(const GameMsg_C2S_PreparingProgress& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyPreparingProgress(Callback<const GameMsg_S2C_PreparingProgress&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dancePreparingProgressHandle, std::move(handler));
}

void RoomRequests::SendMsgWaitToStart(const GameMsg_C2S_WaitToStart& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyEnterDancingScene(Callback<const GameMsg_S2C_EnterDancingScene&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::enterDancingSceneHandle, std::move(handler));
}

void RoomRequests::RegisterNotifyStartDancing(Callback<const GameMsg_S2C_StartDancing&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::startDancingHandle, std::move(handler));
}

void RoomRequests::SendMsgDancingVote(const GameMsg_C2S_DancingVote& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyDancingVote(Callback<const GameMsg_S2C_NotifyDancingVote&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dancingVoteHandle, std::move(handler));
}

void RoomRequests::SendMsgReportRoundMark(const GameMsg_C2S_SyncRoundMark& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifySyncRoundMark(Callback<const GameMsg_S2C_SyncRoundMark&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::syncRoundMarkHandle, std::move(handler));
}

void RoomRequests::SendMsgUpdateEffect(const GameMsg_C2S_UpdateEffect& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyUpdateEffect(Callback<const GameMsg_S2C_UpdateEffect&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::updateEffectHandle, std::move(handler));
}

void RoomRequests::SendMsgWaitToEnd(const GameMsg_C2S_WaitToEnd& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyDancingReward(Callback<const GameMsg_S2C_DancingReward&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dancingRewardHandle, std::move(handler));
}

void RoomRequests::RegisterNotifyEndDancing(Callback<const GameMsg_S2C_EndDancing&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::endDancingHandle, std::move(handler));
}

void RoomRequests::SendMsgQuitHalfway(const GameMsg_C2S_QuitHalfway& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyQuitHalfway(Callback<const GameMsg_S2C_QuitHalfway&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::quitHalfwayHandle, std::move(handler));
}

void RoomRequests::RegisterNotifyDancingKick(Callback<const GameMsg_S2C_NotifyDancingKick&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dancingKickHandle, std::move(handler));
}

void RoomRequests::RegisterNotifyDancingTargetResult(Callback<const GameMsg_S2C_DancingTargetResult&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::dancingTargetResultHandle, std::move(handler));
}

void RoomRequests::RegPushMsgRoomBossRoundMarkInfoHandle(Callback<const GameMsg_S2C_SyncStarSignBossInfo&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::roomBossRoundMarkInfoHandle, std::move(handler));
}

void RoomRequests::SendMsgMatchDanPartyPlayer() { CGameClient::Request(GameMsg_C2S_DancePartyApplyMatch()); }

void RoomRequests::SendMsgCancelMatchDanPartyPlayer() { CGameClient::Request(GameMsg_C2S_DancePartyCancelMatch()); }

void RoomRequests::PushMsgMatchDanPartyPlayerSucHandle(Callback<const GameMsg_S2C_DancePartyPrepareMatch&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::onPushMsgMatchDanPartyPlayerSuc, std::move(handler));
}

void RoomRequests::SendMsgPlayerMoveTo(const GameMsg_C2S_PlayerMoveTo& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyPlayerMoveTo(Callback<const GameMsg_S2C_PlayerMoveTo&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::playerMoveToHandle, std::move(handler));
}

void RoomRequests::SendMsgChangeRoomMoveType(const GameMsg_C2S_ChangeRoomMoveType& msg) { CGameClient::Request(msg); }

void RoomRequests::RegisterNotifyChangeRoomMoveType(Callback<const GameMsg_S2C_ChangeRoomMoveType&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::changeRoomMoveTypeHandle, std::move(handler));
}

void RoomRequests::SendMsgRoomExecAniCard(
    const GameMsg_C2S_ExecuteAction& msg, Callback<const GameMsg_S2C_ExecuteActionRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::execAniCardHandle, std::move(handler));
}

void RoomRequests::RegPushMsgRoomNotifyExecAniCard(Callback<const GameMsg_S2C_NotifyExecuteAction&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyExecAniCardHandle, std::move(handler));
}

void RoomRequests::RegPushMsgRecvAniCardInvite(Callback<const GameMsg_S2C_NotifyActionInvitee&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::recvAniCardInviteHandle, std::move(handler));
}

void RoomRequests::SendMsgRecvAniCardInviteRes(
    const GameMsg_C2S_ActionInviteeResponse& msg, Callback<const GameMsg_S2C_ActionInviteeResponseRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::recvAniCardInviteResHandle, std::move(handler));
}

void RoomRequests::SendMsgRoomRemoveAniCard(const GameMsg_C2S_EndAction& msg) { CGameClient::Request(msg); }

void RoomRequests::RegPushMsgRemoveAniCard(Callback<const GameMsg_S2C_NotifyEndAction&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::roomRemoveAniCardHandle, std::move(handler));
}

void RoomRequests::ResMsgObjectInterection(Callback<const GameMsg_S2C_NotifyObjectInterection&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::onPushMsgObjectInterection, std::move(handler));
}

void RoomRequests::SendMsgObjectInterection(const GameMsg_C2S_ObjectInterection& msg) { CGameClient::Request(msg); }

void RoomRequests::OnSyncCollectMusic(Callback<const GameMsg_S2C_CollectMusic_Sync&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::OnSyncCollectMusic, std::move(handler));
}

void RoomRequests::SendMsgModifyCollectMusic(
    u32 musicId, bool collect, Callback<const GameMsg_S2C_CollectMusic_ModifyRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_CollectMusic_Modify(musicId, collect), &RoomMsgProcesser::OnModifyCollectMusicRes, std::move(handler));
}

void RoomRequests::SendMsgGodBlessJoin(const GameMsg_C2S_GodBless_Join& msg, Callback<const GameMsg_S2C_GodBless_JoinSuc&> onSuc,
    Callback<const GameMsg_S2C_GodBless_JoinFail&> onFail)
{
    CGameClient::Listen(&RoomMsgProcesser::godBlessJoinSuc, std::move(onSuc));
    CGameClient::Request(msg, &RoomMsgProcesser::godBlessJoinFail, std::move(onFail));
}

void RoomRequests::SendMsgGodBlessCancle(const GameMsg_C2S_GodBless_Cancel& msg) { CGameClient::Request(msg); }

void RoomRequests::SendMsg_BabyExecuteAction(u32 babyID, u32 actionID, Callback<const GameMsg_S2C_BabyExecuteActionRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_BabyExecuteAction(babyID, actionID), &RoomMsgProcesser::BabyExecuteActionRes, std::move(handler));
}

void RoomRequests::SendMsg_EnterHotSpring(
    const GameMsg_C2S_EnterHotSpring& msg, Callback<const GameMsg_S2C_EnterHotSpringRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::enterHotSpringRes, std::move(handler));
}

void RoomRequests::RegNotifyEnterHotSpring(Callback<const GameMsg_S2C_NotifyEnterHotSpring&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyEnterHotSpring, std::move(handler));
}

void RoomRequests::SendMsg_ChangeBabyView(bool babyView) { CGameClient::Request(GameMsg_C2S_ChangeBabyView(babyView)); }

void RoomRequests::RegNotifyChangeBabyView(Callback<const GameMsg_S2C_ChangeBabyViewRes&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyChangeBabyView, std::move(handler));
}

void RoomRequests::SendMsgEnterTaikoDance(EWorldTourTaikoType type, u8 pos, Callback<const GameMsg_S2C_EnterTaikoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_EnterTaiko(type, pos), &RoomMsgProcesser::onEnterTaikoRes, std::move(handler));
}

void RoomRequests::RegNotifyEnterTaikoDance(Callback<const GameMsg_S2C_NotifyEnterTaiko&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyEnterTaiko, std::move(handler));
}

void RoomRequests::RegMsg_OnPlayerChangeBeautyInfo(Callback<const GameMsg_S2C_OnPlayerChangeBeautyInfo&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::OnPlayerChangeBeautyInfo, std::move(handler));
}

void RoomRequests::SendMsg_UseBombGas() { CGameClient::Request(GameMsg_C2S_UseBombGas()); }

void RoomRequests::RegMsg_UseBombGasRes(Callback<const GameMsg_S2C_UseBombGasRes&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::UseBombGasRes, std::move(handler));
}

void RoomRequests::SendMsgPartyStart(Callback<const GameMsg_S2C_PartyStartRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_PartyStart(), &RoomMsgProcesser::onPartyStartRes, std::move(handler));
}

void RoomRequests::RegNotifyPartyStart(Callback<const GameMsg_S2C_NotifyPartyStart&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyStart, std::move(handler));
}

void RoomRequests::SendMsgPartyGameStart(
    const GameMsg_C2S_PartyGameStart& msg, Callback<const GameMsg_S2C_PartyGameStartRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::onPartyGameStartRes, std::move(handler));
}

void RoomRequests::RegNotifyPartyGameStart(Callback<const GameMsg_S2C_NotifyPartyGameStart&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyGameStart, std::move(handler));
}

void RoomRequests::SendMsgPartyGameWish(
    const GameMsg_C2S_PartyGameWish& msg, Callback<const GameMsg_S2C_PartyGameWishRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::onPartyGameWishRes, std::move(handler));
}

void RoomRequests::RegNotifyPartyGameWish(Callback<const GameMsg_S2C_NotifyPartyGameWish&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyGameWish, std::move(handler));
}

void RoomRequests::RegNotifyPartyGameEnd(Callback<const GameMsg_S2C_NotifyPartyGameEnd&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyGameEnd, std::move(handler));
}

void RoomRequests::SendMsgPartyBulletScreen(
    const GameMsg_C2S_PartyBulletScreen& msg, Callback<const GameMsg_S2C_PartyBulletScreenRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::onPartyBulletScreenRes, std::move(handler));
}

void RoomRequests::RegNotifyPartyBulletScreen(Callback<const GameMsg_S2C_NotifyPartyBulletScreen&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyBulletScreen, std::move(handler));
}

void RoomRequests::RegNotifyPartyPlayer(Callback<const GameMsg_S2C_NotifyPartyPlayer&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyPlayer, std::move(handler));
}

void RoomRequests::SendMsgPartyFly(const GameMsg_C2S_PartyFly& msg, Callback<const GameMsg_S2C_PartyFlyRes&> handler)
{
    CGameClient::Request(msg, &RoomMsgProcesser::onPartyFlyRes, std::move(handler));
}

void RoomRequests::RegNotifyPartyFly(Callback<const GameMsg_S2C_NotifyPartyFly&> handler)
{
    CGameClient::Listen(&RoomMsgProcesser::notifyPartyFly, std::move(handler));
}

} // namespace GMClient
