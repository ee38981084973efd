/*
 * Numbers the messages of the dance groups, including those about a group's god. The message
 * structs pass one of these names to their base class, which ties each struct to its number. C2S
 * marks what the client sends to the server, S2C what the server sends to the client.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// Numbers run on from 6912, so MSG_C2S_DanceGroup_GetList is 6915 and its answer 6916. Don't tell
// requests from answers by odd and even: MSG_C2S_DanceGroup_ChangedPhoto, 6927, has no answer, and
// so the next request, Rename, gets 6928. A name added or removed in the middle shifts all later
// numbers, and the other side must follow. Some names differ from their structs:
// GameMsg_C2S_God_GetSacrificeRank uses MSG_C2S_GodSacrificeRank, and GameMsg_S2C_God_PrayRes uses
// MSG_S2C_GodPrayRes. Two begin with Msg_ instead of MSG_, so a search should ignore case.
ENUM(DanceGroupMsgType, u16, MSG_DANCEGROUP_BEGIN = 6912, MSG_S2C_DanceGroup_SyncInfo, MSG_S2C_DanceGroup_SyncFacility,
    MSG_C2S_DanceGroup_GetList, MSG_S2C_DanceGroup_GetListRes, MSG_C2S_DanceGroup_GetSelfApplyList,
    MSG_S2C_DanceGroup_GetSelfApplyListRes, MSG_C2S_DanceGroup_SearchGroup, MSG_S2C_DanceGroup_SearchGroupRes,
    MSG_C2S_DanceGroup_Apply, MSG_S2C_DanceGroup_ApplyRes, MSG_C2S_DanceGroup_CancelApply, MSG_S2C_DanceGroup_CancelApplyRes,
    MSG_C2S_DanceGroup_Create, MSG_S2C_DanceGroup_CreateRes, MSG_C2S_DanceGroup_ChangedPhoto, MSG_C2S_DanceGroup_Rename,
    MSG_S2C_DanceGroup_RenameRes, MSG_S2C_DanceGroup_NotifyRename, MSG_C2S_DanceGroup_UpdateAnnouncement,
    MSG_S2C_DanceGroup_UpdateAnnouncementRes, MSG_S2C_DanceGroup_NotifyUpdateAnnouncement, MSG_C2S_DanceGroup_AddTitle,
    MSG_S2C_DanceGroup_AddTitleRes, MSG_C2S_DanceGroup_UpdateTitle, MSG_S2C_DanceGroup_UpdateTitleRes,
    MSG_S2C_DanceGroup_NotifyUpdateTitle, MSG_C2S_DanceGroup_RemoveTitle, MSG_S2C_DanceGroup_RemoveTitleRes,
    MSG_S2C_DanceGroup_NotifyRemoveTitle, MSG_C2S_DanceGroup_ChangeLeader, MSG_S2C_DanceGroup_ChangeLeaderRes,
    MSG_S2C_DanceGroup_NotifyChangeLeader, MSG_C2S_DanceGroup_Dismiss, MSG_S2C_DanceGroup_DismissRes,
    MSG_S2C_DanceGroup_NotifyDismiss, MSG_C2S_DanceGroup_SendMail, MSG_S2C_DanceGroup_SendMailRes, MSG_C2S_DanceGroup_AssignTitle,
    MSG_S2C_DanceGroup_AssignTitleRes, MSG_S2C_DanceGroup_NotifyAssignTitle, MSG_C2S_DanceGroup_KickMember,
    MSG_S2C_DanceGroup_KickMemberRes, MSG_C2S_DanceGroup_GetApplyList, MSG_S2C_DanceGroup_GetApplyListRes,
    MSG_C2S_DanceGroup_ReplyApply, MSG_S2C_DanceGroup_ReplyApplyRes, MSG_C2S_DanceGroup_BatchReplyApply,
    MSG_S2C_DanceGroup_BatchReplyApplyRes, MSG_S2C_DanceGroup_NotifyApplyInvalid, Msg_S2C_DanceGroup_NotifyApply,
    Msg_S2C_DanceGroup_NotifyCancelApply, MSG_S2C_DanceGroup_UpdateMemberInfo, MSG_S2C_DanceGroup_NotifyMemberIn,
    MSG_S2C_DanceGroup_NotifyMemberOut, MSG_S2C_DanceGroup_NotifyResetContribute, MSG_C2S_DanceGroup_GetApplySetting,
    MSG_S2C_DanceGroup_GetApplySettingRes, MSG_C2S_DanceGroup_UpdateApplySetting, MSG_S2C_DanceGroup_UpdateApplySettingRes,
    MSG_C2S_DanceGroup_GetRecordList, MSG_S2C_DanceGroup_GetRecordListRes, MSG_C2S_DanceGroup_Sign, MSG_S2C_DanceGroup_SignRes,
    MSG_C2S_DanceGroup_DrawLots, MSG_S2C_DanceGroup_DrawLotsRes, MSG_C2S_DanceGroup_UpdateFacility,
    MSG_S2C_DanceGroup_UpdateFacilityRes, MSG_S2C_DanceGroup_NotifyUpdateFacility, MSG_C2S_DanceGroup_Quit,
    MSG_S2C_DanceGroup_QuitRes, MSG_C2S_DanceGroup_ThrowSoap, MSG_S2C_DanceGroup_ThrowSoapRes, MSG_C2S_DanceGroup_PickUpSoap,
    MSG_S2C_DanceGroup_PickUpSoapRes, MSG_C2S_DanceGroup_Voting, MSG_S2C_DanceGroup_VotingRes, MSG_C2S_DanceGroup_RequestVotes,
    MSG_S2C_DanceGroup_RequestVotesRes, MSG_C2S_God_AddExp, MSG_S2C_God_AddExpRes, MSG_S2C_God_SyncLevel, MSG_C2S_God_Upgrade,
    MSG_S2C_God_UpgradeRes, MSG_S2C_God_SyncID, MSG_C2S_God_GetSacrificeInfo, MSG_S2C_God_GetSacrificeInfoRes,
    MSG_S2C_God_SyncSacrificeInfo, MSG_C2S_GodSacrificeRank, MSG_S2C_GodSacrificeRankRes, MSG_C2S_God_BuySacrificeCount,
    MSG_S2C_God_BuySacrificeCountRes, MSG_C2S_God_GetStageInfo, MSG_S2C_God_GetStageInfoRes, MSG_C2S_God_Sacrifice,
    MSG_S2C_God_SacrificeRes, MSG_S2C_God_SendStageReward, MSG_C2S_God_GetPrayInfo, MSG_S2C_God_GetPrayInfoRes, MSG_C2S_God_Pray,
    MSG_S2C_GodPrayRes, MSG_S2C_God_SyncBlessRewardID, MSG_S2C_God_SyncBlessPoint)

} // namespace GMClient
