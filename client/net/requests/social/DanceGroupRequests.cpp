#include "client/net/requests/social/DanceGroupRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"

namespace GMClient {

DanceGroupMsgProcesser::DanceGroupMsgProcesser()
    : FamilyProcesser("DanceGroupMsgProcesser", 27,
          {&pushDanceGroup_SyncInfo, &pushMsgDanceGroup_SyncFacility, &danceGroup_GetListRes, &getSelfApplyListRes,
              &searchGroupRes, &applyRes, &cancelApplyRes, &createResRes, &renameRes, &pushMsgDanceGroupRename,
              &updateAnnouncementRes, &pushMsgDanceGroupUpdateAnnouncement, &addTitleRes, &updateTitleRes,
              &pushMsgDanceGroupUpdateTitle, &removeTitle, &pushMsgDanceGroupRemoveTitle, &changeLeaderRes,
              &pushMsgDanceGroupChangeLeader, &dismissRes, &pushMsgDanceGroupDismiss, &sendMailRes, &assignTitleRes,
              &pushMsgDanceGroupAssignTitle, &kickMemberRes, &pushMsgDanceGroupemberOut, &pushMsgDanceGroupResetContribute,
              &getApplyList, &replyApplyRes, &batchReplyApplyRes, &pushMsgDanceGroupeApplyApplyInvalid,
              &pushMsgDanceGroupeUpdateMemberInfo, &pushMsgDanceGroupeMemberIn, &getApplySettingRes, &updateApplySettingRes,
              &getRecordListRes, &signRes, &drawLotsRes, &updateFacilityRes, &pushMsgDanceGroupUpdateFacility,
              &danceGroupQuitHandle, &notifyApply, &notifyCancelApply, &addGodExpRes, &syncGodExpAndLevel, &godUpgradeRes,
              &syncNewGodId, &getSacrificeInfoRes, &syncSacrificeInfoRes, &getSacrificeRankRes, &buySacrificeCountRes,
              &getStageInfoRes, &sacrificeRes, &sendStageRewardRes, &getPrayInfoRes, &godPrayRes, &godSyncBlessReward,
              &godSyncBlessPoint, &throwSoapRes, &pickUpSoapRes, &danceGroupGetVoteRes, &danceGroupRequestVotesRes})
{}

void DanceGroupRequests::PushDanceGroup_SyncInfoHandle(Callback<const GameMsg_S2C_DanceGroup_SyncInfo&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushDanceGroup_SyncInfo, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroup_SyncFacilityHandle(Callback<const GameMsg_S2C_DanceGroup_SyncFacility&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroup_SyncFacility, std::move(handler));
}

void DanceGroupRequests::SendMsgGetDanceGroupList(
    const GameMsg_C2S_DanceGroup_GetList& msg, Callback<const GameMsg_S2C_DanceGroup_GetListRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::danceGroup_GetListRes, std::move(handler));
}

void DanceGroupRequests::SendMsgGetSelfApplyList(
    const GameMsg_C2S_DanceGroup_GetSelfApplyList& msg, Callback<const GameMsg_S2C_DanceGroup_GetSelfApplyListRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getSelfApplyListRes, std::move(handler));
}

void DanceGroupRequests::SendMsgSearchGroup(
    const GameMsg_C2S_DanceGroup_SearchGroup& msg, Callback<const GameMsg_S2C_DanceGroup_SearchGroupRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::searchGroupRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupApply(
    const GameMsg_C2S_DanceGroup_Apply& msg, Callback<const GameMsg_S2C_DanceGroup_ApplyRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::applyRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroup_CancelApply(
    const GameMsg_C2S_DanceGroup_CancelApply& msg, Callback<const GameMsg_S2C_DanceGroup_CancelApplyRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::cancelApplyRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupCreate(
    const GameMsg_C2S_DanceGroup_Create& msg, Callback<const GameMsg_S2C_DanceGroup_CreateRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::createResRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupChangedPhoto(const GameMsg_C2S_DanceGroup_ChangedPhoto& msg)
{
    CGameClient::Request(msg);
}

void DanceGroupRequests::SendMsgDanceGroupRename(
    const GameMsg_C2S_DanceGroup_Rename& msg, Callback<const GameMsg_S2C_DanceGroup_RenameRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::renameRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupRenameHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyRename&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupRename, std::move(handler));
}

void DanceGroupRequests::SendMsgUpdateAnnouncement(
    const GameMsg_C2S_DanceGroup_UpdateAnnouncement& msg, Callback<const GameMsg_S2C_DanceGroup_UpdateAnnouncementRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::updateAnnouncementRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupUpdateAnnouncementHandle(
    Callback<const GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupUpdateAnnouncement, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupAddTitle(
    const GameMsg_C2S_DanceGroup_AddTitle& msg, Callback<const GameMsg_S2C_DanceGroup_AddTitleRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::addTitleRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupUpdateTitle(
    const GameMsg_C2S_DanceGroup_UpdateTitle& msg, Callback<const GameMsg_S2C_DanceGroup_UpdateTitleRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::updateTitleRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupUpdateTitleHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyUpdateTitle&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupUpdateTitle, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupRemoveTitle(
    const GameMsg_C2S_DanceGroup_RemoveTitle& msg, Callback<const GameMsg_S2C_DanceGroup_RemoveTitleRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::removeTitle, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupRemoveTitleHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyRemoveTitle&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupRemoveTitle, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupChangeLeader(
    const GameMsg_C2S_DanceGroup_ChangeLeader& msg, Callback<const GameMsg_S2C_DanceGroup_ChangeLeaderRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::changeLeaderRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupChangeLeaderHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyChangeLeader&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupChangeLeader, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupDismiss(
    const GameMsg_C2S_DanceGroup_Dismiss& msg, Callback<const GameMsg_S2C_DanceGroup_DismissRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::dismissRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupDismissHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyDismiss&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupDismiss, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupSendMail(
    const GameMsg_C2S_DanceGroup_SendMail& msg, Callback<const GameMsg_S2C_DanceGroup_SendMailRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::sendMailRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupAssignTitle(
    const GameMsg_C2S_DanceGroup_AssignTitle& msg, Callback<const GameMsg_S2C_DanceGroup_AssignTitleRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::assignTitleRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupAssignTitleHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyAssignTitle&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupAssignTitle, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupKickMember(
    const GameMsg_C2S_DanceGroup_KickMember& msg, Callback<const GameMsg_S2C_DanceGroup_KickMemberRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::kickMemberRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupGetApplyList(
    const GameMsg_C2S_DanceGroup_GetApplyList& msg, Callback<const GameMsg_S2C_DanceGroup_GetApplyListRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getApplyList, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupReplyApply(
    const GameMsg_C2S_DanceGroup_ReplyApply& msg, Callback<const GameMsg_S2C_DanceGroup_ReplyApplyRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::replyApplyRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupBatchReplyApply(
    const GameMsg_C2S_DanceGroup_BatchReplyApply& msg, Callback<const GameMsg_S2C_DanceGroup_BatchReplyApplyRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::batchReplyApplyRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupeApplyNotAllowHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyApplyInvalid&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupeApplyApplyInvalid, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupeUpdateMemberInfoHandle(
    Callback<const GameMsg_S2C_DanceGroup_UpdateMemberInfo&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupeUpdateMemberInfo, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupeMemberInHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyMemberIn&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupeMemberIn, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupemberOutHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyMemberOut&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupemberOut, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupMemberBuildHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyResetContribute&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupResetContribute, std::move(handler));
}

void DanceGroupRequests::SendMsgGetApplySetting(
    const GameMsg_C2S_DanceGroup_GetApplySetting& msg, Callback<const GameMsg_S2C_DanceGroup_GetApplySettingRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getApplySettingRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupUpdateApplySetting(
    const GameMsg_C2S_DanceGroup_UpdateApplySetting& msg, Callback<const GameMsg_S2C_DanceGroup_UpdateApplySettingRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::updateApplySettingRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupGetRecordList(
    const GameMsg_C2S_DanceGroup_GetRecordList& msg, Callback<const GameMsg_S2C_DanceGroup_GetRecordListRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getRecordListRes, std::move(handler));
}

void DanceGroupRequests::SengMsgDanceGroupSign(
    const GameMsg_C2S_DanceGroup_Sign& msg, Callback<const GameMsg_S2C_DanceGroup_SignRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::signRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroupDrawLots(
    const GameMsg_C2S_DanceGroup_DrawLots& msg, Callback<const GameMsg_S2C_DanceGroup_DrawLotsRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::drawLotsRes, std::move(handler));
}

void DanceGroupRequests::SendMsgUpdateFacility(
    const GameMsg_C2S_DanceGroup_UpdateFacility& msg, Callback<const GameMsg_S2C_DanceGroup_UpdateFacilityRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::updateFacilityRes, std::move(handler));
}

void DanceGroupRequests::PushMsgDanceGroupUpdateFacilityHandle(
    Callback<const GameMsg_S2C_DanceGroup_NotifyUpdateFacility&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::pushMsgDanceGroupUpdateFacility, std::move(handler));
}

void DanceGroupRequests::SendMsgQuitDanceGroup(
    const GameMsg_C2S_DanceGroup_Quit& msg, Callback<const GameMsg_S2C_DanceGroup_QuitRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::danceGroupQuitHandle, std::move(handler));
}

void DanceGroupRequests::PushNotifyApply(Callback<const GameMsg_S2C_DanceGroup_NotifyApply&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::notifyApply, std::move(handler));
}

void DanceGroupRequests::PushNotifyCancelApply(Callback<const GameMsg_S2C_DanceGroup_NotifyCancelApply&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::notifyCancelApply, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroup_ThrowSoap(
    const GameMsg_C2S_DanceGroup_ThrowSoap& msg, Callback<const GameMsg_S2C_DanceGroup_ThrowSoapRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::throwSoapRes, std::move(handler));
}

void DanceGroupRequests::SendMsgDanceGroup_PickUpSoap(
    const GameMsg_C2S_DanceGroup_PickUpSoap& msg, Callback<const GameMsg_S2C_DanceGroup_PickUpSoapRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::pickUpSoapRes, std::move(handler));
}

void DanceGroupRequests::DanceGroupVote(
    const GameMsg_C2S_DanceGroup_Vote& msg, Callback<const GameMsg_S2C_DanceGroup_VoteRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::danceGroupGetVoteRes, std::move(handler));
}

void DanceGroupRequests::DanceGroupRequestVote(
    const GameMsg_C2S_DanceGroup_RequestVotes& msg, Callback<const GameMsg_S2C_DanceGroup_RequestVotesRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::danceGroupRequestVotesRes, std::move(handler));
}

void DanceGroupRequests::SendMsgAddGodExp(const GameMsg_C2S_God_AddExp& msg, Callback<const GameMsg_S2C_God_AddExpRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::addGodExpRes, std::move(handler));
}

void DanceGroupRequests::SendMsgGodUpgrade(
    const GameMsg_C2S_God_Upgrade& msg, Callback<const GameMsg_S2C_God_UpgradeRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::godUpgradeRes, std::move(handler));
}

void DanceGroupRequests::PushNotifySyncGodExpAndLevel(Callback<const GameMsg_S2C_God_SyncLevel&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::syncGodExpAndLevel, std::move(handler));
}

void DanceGroupRequests::PushNotifySyncNewGod(Callback<const GameMsg_S2C_God_SyncID&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::syncNewGodId, std::move(handler));
}

void DanceGroupRequests::SendMsgGetSacrificeInfo(
    const GameMsg_C2S_God_GetSacrificeInfo& msg, Callback<const GameMsg_S2C_God_GetSacrificeInfoRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getSacrificeInfoRes, std::move(handler));
}

void DanceGroupRequests::PushNotifySyncSacrificeInfo(Callback<const GameMsg_S2C_God_SyncSacrificeInfo&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::syncSacrificeInfoRes, std::move(handler));
}

void DanceGroupRequests::SendMsg_GetSacrificeRank(
    const GameMsg_C2S_God_GetSacrificeRank& msg, Callback<const GameMsg_S2C_God_GetSacrificeRankRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getSacrificeRankRes, std::move(handler));
}

void DanceGroupRequests::SendMsgGod_BuySacrificeCount(
    const GameMsg_C2S_God_BuySacrificeCount& msg, Callback<const GameMsg_S2C_God_BuySacrificeCountRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::buySacrificeCountRes, std::move(handler));
}

void DanceGroupRequests::SendMsg_GetStageInfo(
    const GameMsg_C2S_God_GetStageInfo& msg, Callback<const GameMsg_S2C_God_GetStageInfoRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getStageInfoRes, std::move(handler));
}

void DanceGroupRequests::SendMsgGod_Sacrifice(
    const GameMsg_C2S_God_Sacrifice& msg, Callback<const GameMsg_S2C_God_SacrificeRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::sacrificeRes, std::move(handler));
}

void DanceGroupRequests::PushStageReward(Callback<const GameMsg_S2C_God_SendStageReward&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::sendStageRewardRes, std::move(handler));
}

void DanceGroupRequests::SendMsgGetPrayInfo(
    const GameMsg_C2S_God_GetPrayInfo& msg, Callback<const GameMsg_S2C_God_GetPrayInfoRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::getPrayInfoRes, std::move(handler));
}

void DanceGroupRequests::SendMsgGodPray(const GameMsg_C2S_God_Pray& msg, Callback<const GameMsg_S2C_God_PrayRes&> handler)
{
    CGameClient::Request(msg, &DanceGroupMsgProcesser::godPrayRes, std::move(handler));
}

void DanceGroupRequests::GodSyncBlessReward(Callback<const GameMsg_S2C_God_SyncBlessRewardID&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::godSyncBlessReward, std::move(handler));
}

void DanceGroupRequests::GodSyncBlessPoint(Callback<const GameMsg_S2C_God_SyncBlessPoint&> handler)
{
    CGameClient::Listen(&DanceGroupMsgProcesser::godSyncBlessPoint, std::move(handler));
}

void DanceGroupRequests::RemoveAllDanceGroupRegisterMsg()
{
    CGameClient::Forget(&DanceGroupMsgProcesser::pushDanceGroup_SyncInfo, &DanceGroupMsgProcesser::pushMsgDanceGroup_SyncFacility,
        &DanceGroupMsgProcesser::pushMsgDanceGroupRename, &DanceGroupMsgProcesser::pushMsgDanceGroupUpdateAnnouncement,
        &DanceGroupMsgProcesser::pushMsgDanceGroupUpdateTitle, &DanceGroupMsgProcesser::pushMsgDanceGroupRemoveTitle,
        &DanceGroupMsgProcesser::pushMsgDanceGroupChangeLeader, &DanceGroupMsgProcesser::dismissRes,
        &DanceGroupMsgProcesser::pushMsgDanceGroupDismiss, &DanceGroupMsgProcesser::pushMsgDanceGroupAssignTitle,
        &DanceGroupMsgProcesser::pushMsgDanceGroupemberOut, &DanceGroupMsgProcesser::pushMsgDanceGroupResetContribute,
        &DanceGroupMsgProcesser::pushMsgDanceGroupeApplyApplyInvalid, &DanceGroupMsgProcesser::pushMsgDanceGroupeUpdateMemberInfo,
        &DanceGroupMsgProcesser::pushMsgDanceGroupeMemberIn, &DanceGroupMsgProcesser::pushMsgDanceGroupUpdateFacility,
        &DanceGroupMsgProcesser::notifyApply, &DanceGroupMsgProcesser::notifyCancelApply,
        &DanceGroupMsgProcesser::syncGodExpAndLevel, &DanceGroupMsgProcesser::syncNewGodId,
        &DanceGroupMsgProcesser::syncSacrificeInfoRes, &DanceGroupMsgProcesser::sendStageRewardRes,
        &DanceGroupMsgProcesser::godSyncBlessReward, &DanceGroupMsgProcesser::godSyncBlessPoint,
        &DanceGroupMsgProcesser::throwSoapRes, &DanceGroupMsgProcesser::pickUpSoapRes,
        &DanceGroupMsgProcesser::danceGroupGetVoteRes, &DanceGroupMsgProcesser::danceGroupRequestVotesRes);
}

} // namespace GMClient
