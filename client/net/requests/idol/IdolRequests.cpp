#include "client/net/requests/idol/IdolRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/idol/IdolGroupMessages.h"

namespace GMClient {

IdolMsgProgresser::IdolMsgProgresser()
    : FamilyProcesser("IdolMsgProgresser", 37,
          {&onIdolUpdateBaseInfoHandle, &onIdolSyncGroupInfoHandle, &onIdolSyncRoleInfoHandle, &onIdolNotifyApplyInvalidHandle,
              &onIdolNotifyChangeLeaderHandle, &onIdolNotifyDismissHandle, &onIdolNotifyMemberInHandle,
              &onIdolNotifyMemberOutHandle, &onIdolNotifyApplyHandle, &onIdolNotifyRenameHandle, &onIdolUpdateMemberInfoHandle,
              &onIdolApplyResHandle, &onIdolAutoApplyResHandle, &onIdolCancelApplyResHandle, &onIdolChangeLeaderResHandle,
              &onIdolCreateGroupResHandle, &onIdolDismissResHandle, &onIdolGetApplyListResHandle, &onIdolGetListResHandle,
              &onIdolKickMemberResHandle, &onIdolRenameResHandle, &onIdolReplyApplyResHandle, &onIdolBatchReplyApplyHandle,
              &onIdolReplyQuitResHandle, &onIdolSearchGroupResHandle, &onIdolGetNoticeListResHandle,
              &onIdolGetNoticeRewardResHandle, &onIdolBattleInfoResHandle, &onIdolBattleJoinResHandle,
              &onIdolBattleWeedOutResHandle, &onIdolBattleChampionResHandle, &onIdolSearchBattleGroupResHandle,
              &onIdolReceiveNoticeHandle, &notifyFinishNotice, &onIdolGetExchangeInfoResHandle, &onIdolRefreshExchangeResHandle,
              &onIdolExchangeItemResHandle, &onIdolChampionInfoHandle, &onIdolWorshipResHandle, &onIdolRoadInfoHandle,
              &onIdolRoadEnterHandle, &onIdolRoadStartHandle, &onIdolRoadSpeedHandle, &onIdolRoadRewardHandle,
              &onIdolRoadEventRewardHandle, &onIdolRoadReducePointHandle, &onIdolRoadBuyPointHandle})
{}

void IdolRequests::RegPushMsgIdolUpdateBaseInfo(Callback<const GameMsg_S2C_Idol_UpdateBaseInfo&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolUpdateBaseInfoHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolSyncRoleInfo(Callback<const GameMsg_S2C_Idol_SyncRoleInfo&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolSyncRoleInfoHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolSyncGroupInfo(Callback<const GameMsg_S2C_Idol_SyncGroupInfo&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolSyncGroupInfoHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyRename(Callback<const GameMsg_S2C_Idol_NotifyRename&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyRenameHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyChangeLeader(Callback<const GameMsg_S2C_Idol_NotifyChangeLeader&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyChangeLeaderHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyDismiss(Callback<const GameMsg_S2C_Idol_NotifyDismiss&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyDismissHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyApplyInvalid(Callback<const GameMsg_S2C_Idol_NotifyApplyInvalid&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyApplyInvalidHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolUpdateMemberInfo(Callback<const GameMsg_S2C_Idol_UpdateMemberInfo&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolUpdateMemberInfoHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyMemberIn(Callback<const GameMsg_S2C_Idol_NotifyMemberIn&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyMemberInHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyMemberOut(Callback<const GameMsg_S2C_Idol_NotifyMemberOut&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyMemberOutHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolNotifyApply(Callback<const GameMsg_S2C_Idol_NotifyApply&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolNotifyApplyHandle, std::move(handler));
}

void IdolRequests::RegPushMsgIdolRoadReducePoint(Callback<const GameMsg_S2C_Idol_RoadReducePoint&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolRoadReducePointHandle, std::move(handler));
}

void IdolRequests::RegPushMsgFinishNotice(Callback<const GameMsg_S2C_Idol_NotifyFinisNotice&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::notifyFinishNotice, std::move(handler));
}

void IdolRequests::RemoveAllIdolRegisterMsg()
{
    CGameClient::Forget(&IdolMsgProgresser::onIdolSyncGroupInfoHandle, &IdolMsgProgresser::onIdolSyncRoleInfoHandle,
        &IdolMsgProgresser::onIdolUpdateMemberInfoHandle, &IdolMsgProgresser::onIdolNotifyApplyInvalidHandle,
        &IdolMsgProgresser::onIdolNotifyChangeLeaderHandle, &IdolMsgProgresser::onIdolNotifyDismissHandle,
        &IdolMsgProgresser::onIdolNotifyMemberInHandle, &IdolMsgProgresser::onIdolNotifyMemberOutHandle,
        &IdolMsgProgresser::onIdolNotifyRenameHandle, &IdolMsgProgresser::onIdolUpdateBaseInfoHandle,
        &IdolMsgProgresser::onIdolNotifyApplyHandle, &IdolMsgProgresser::notifyFinishNotice,
        &IdolMsgProgresser::onIdolRoadReducePointHandle);
}

void IdolRequests::SendMsg_Idol_GetGroupList(
    const GameMsg_C2S_Idol_GetList& msg, Callback<const GameMsg_S2C_Idol_GetListRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolGetListResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_SearchGroup(
    const GameMsg_C2S_Idol_SearchGroup& msg, Callback<const GameMsg_S2C_Idol_SearchGroupRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolSearchGroupResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_Apply(const GameMsg_C2S_Idol_Apply& msg, Callback<const GameMsg_S2C_Idol_ApplyRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolApplyResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_AutoApply(
    const GameMsg_C2S_Idol_AutoApply& msg, Callback<const GameMsg_S2C_Idol_AutoApplyRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolAutoApplyResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_CancelApply(
    const GameMsg_C2S_Idol_CancelApply& msg, Callback<const GameMsg_S2C_Idol_CancelApplyRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolCancelApplyResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_CreateGroup(
    const GameMsg_C2S_Idol_Create& msg, Callback<const GameMsg_S2C_Idol_CreateRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolCreateGroupResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_ChangeGroupLogo(const GameMsg_C2S_Idol_ChangedLogo& msg) { CGameClient::Request(msg); }

void IdolRequests::SendMsg_Idol_GroupRename(
    const GameMsg_C2S_Idol_Rename& msg, Callback<const GameMsg_S2C_Idol_RenameRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRenameResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_ChangeLeader(
    const GameMsg_C2S_Idol_ChangeLeader& msg, Callback<const GameMsg_S2C_Idol_ChangeLeaderRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolChangeLeaderResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_DismissGroup(
    const GameMsg_C2S_Idol_Dismiss& msg, Callback<const GameMsg_S2C_Idol_DismissRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolDismissResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_KickMember(
    const GameMsg_C2S_Idol_KickMember& msg, Callback<const GameMsg_S2C_Idol_KickMemberRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolKickMemberResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_GetApplyList(
    const GameMsg_C2S_Idol_GetApplyList& msg, Callback<const GameMsg_S2C_Idol_GetApplyListRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolGetApplyListResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_ReplyApply(
    const GameMsg_C2S_Idol_ReplyApply& msg, Callback<const GameMsg_S2C_Idol_ReplyApplyRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolReplyApplyResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_ReplyBatchApply(
    const GameMsg_C2S_Idol_BatchReplyApply& msg, Callback<const GameMsg_S2C_Idol_BatchReplyApplyRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolBatchReplyApplyHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_QuitGroup(const GameMsg_C2S_Idol_Quit& msg, Callback<const GameMsg_S2C_Idol_QuitRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolReplyQuitResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_GetNoticeList(
    const GameMsg_C2S_Idol_GetNoticeList& msg, Callback<const GameMsg_S2C_Idol_GetNoticeListRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolGetNoticeListResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_GetNoticeReward(
    const GameMsg_C2S_Idol_GetNoticeReward& msg, Callback<const GameMsg_S2C_Idol_GetNoticeRewardRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolGetNoticeRewardResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_GetCompeteMessage(
    const GameMsg_C2S_Idol_BattleInfo& msg, Callback<const GameMsg_S2C_Idol_BattleInfoRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolBattleInfoResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_SignUpCompete(
    const GameMsg_C2S_Idol_BattleJoin& msg, Callback<const GameMsg_S2C_Idol_BattleJoinRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolBattleJoinResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_StartCompete(
    const GameMsg_C2S_Idol_BattleWeedOut& msg, Callback<const GameMsg_S2C_Idol_BattleWeedOutRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolBattleWeedOutResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_StartPlayoff(
    const GameMsg_C2S_Idol_BattleChampion& msg, Callback<const GameMsg_S2C_Idol_BattleChampionRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolBattleChampionResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_SearchBattleGroupMessage(
    const GameMsg_C2S_Idol_SearchBattleGroup& msg, Callback<const GameMsg_S2C_Idol_SearchBattleGroupRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolSearchBattleGroupResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_ReceiveNotice(
    const GameMsg_C2S_Idol_ReceiveNotice& msg, Callback<const GameMsg_S2C_Idol_ReceiveNoticeRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolReceiveNoticeHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_GetExchangeInfo(
    const GameMsg_C2S_Idol_GetExchangeInfo& msg, Callback<const GameMsg_S2C_Idol_GetExchangeInfoRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolGetExchangeInfoResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RefreshExchangeInfo(
    const GameMsg_C2S_Idol_ExchangeRefresh& msg, Callback<const GameMsg_S2C_Idol_ExchangeRefreshRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRefreshExchangeResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RefreshExchangeInfo(
    const GameMsg_C2S_Idol_ExchangeItem& msg, Callback<const GameMsg_S2C_Idol_ExchangeItemRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolExchangeItemResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_ChampionInfo(
    const GameMsg_C2S_Idol_ChampionInfo& msg, Callback<const GameMsg_S2C_Idol_ChampionInfoRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolChampionInfoHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_WorshipChampion(
    const GameMsg_C2S_Idol_Worship& msg, Callback<const GameMsg_S2C_Idol_WorshipRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolWorshipResHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadInfo(Callback<const GameMsg_S2C_Idol_RoadInfoRes&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolRoadInfoHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadEnter(
    const GameMsg_C2S_Idol_RoadEnter& msg, Callback<const GameMsg_S2C_Idol_RoadEnterRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRoadEnterHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadStart(
    const GameMsg_C2S_Idol_RoadStart& msg, Callback<const GameMsg_S2C_Idol_RoadStartRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRoadStartHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadSpeed(
    const GameMsg_C2S_Idol_RoadSpeed& msg, Callback<const GameMsg_S2C_Idol_RoadSpeedRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRoadSpeedHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadReward(
    const GameMsg_C2S_Idol_RoadReward& msg, Callback<const GameMsg_S2C_Idol_RoadRewardRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRoadRewardHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadEventReward(
    const GameMsg_C2S_Idol_EventReward& msg, Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRoadEventRewardHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadEventReward(Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler)
{
    CGameClient::Listen(&IdolMsgProgresser::onIdolRoadEventRewardHandle, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadBuyEnergy(
    const GameMsg_C2S_Idol_BuyPoint& msg, Callback<const GameMsg_S2C_Idol_BuyPointRes&> handler)
{
    CGameClient::Request(msg, &IdolMsgProgresser::onIdolRoadBuyPointHandle, std::move(handler));
}

} // namespace GMClient
