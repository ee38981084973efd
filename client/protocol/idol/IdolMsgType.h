/*
 * Numbers the idol messages, both those about groups and those about notices, exchange, battles
 * and the road. A message struct passes its value to ClientMsg or ServerMsg as a template
 * argument, which ties the type to its number at compile time.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// Only the first value is written out; each later one is its predecessor plus one. So
// UpdateBaseInfo is 9473, GetList is 9476 and the last, BuyPointRes, is 9554. Both sides must
// agree on these numbers: a value inserted or removed in the middle shifts all that follow, and
// the peer would then take one message for another. MSG_S2C_Idol_NotifyApply belongs to the group
// messages but stands after the worship pair, at 9538, so the group messages are not one unbroken
// range and should not be tested for as such.
ENUM(IdolMsgType, u16, MSG_IDOL_BEGIN = 9472, MSG_S2C_Idol_UpdateBaseInfo, MSG_S2C_Idol_SyncRoleInfo, MSG_S2C_Idol_SyncGroupInfo,
    MSG_C2S_Idol_GetList, MSG_S2C_Idol_GetListRes, MSG_C2S_Idol_SearchGroup, MSG_S2C_Idol_SearchGroupRes, MSG_C2S_Idol_Apply,
    MSG_S2C_Idol_ApplyRes, MSG_C2S_Idol_AutoApply, MSG_S2C_Idol_AutoApplyRes, MSG_C2S_Idol_CancelApply,
    MSG_S2C_Idol_CancelApplyRes, MSG_C2S_Idol_Create, MSG_S2C_Idol_CreateRes, MSG_C2S_Idol_ChangedLogo, MSG_C2S_Idol_Rename,
    MSG_S2C_Idol_RenameRes, MSG_S2C_Idol_NotifyRename, MSG_C2S_Idol_ChangeLeader, MSG_S2C_Idol_ChangeLeaderRes,
    MSG_S2C_Idol_NotifyChangeLeader, MSG_C2S_Idol_Dismiss, MSG_S2C_Idol_DismissRes, MSG_S2C_Idol_NotifyDismiss,
    MSG_C2S_Idol_KickMember, MSG_S2C_Idol_KickMemberRes, MSG_C2S_Idol_GetApplyList, MSG_S2C_Idol_GetApplyListRes,
    MSG_C2S_Idol_ReplyApply, MSG_S2C_Idol_ReplyApplyRes, MSG_C2S_Idol_BatchReplyApply, MSG_S2C_Idol_BatchReplyApplyRes,
    MSG_S2C_Idol_NotifyApplyInvalid, MSG_S2C_Idol_UpdateMemberInfo, MSG_S2C_Idol_NotifyMemberIn, MSG_S2C_Idol_NotifyMemberOut,
    MSG_C2S_Idol_Quit, MSG_S2C_Idol_QuitRes, MSG_C2S_Idol_GetNoticeList, MSG_S2C_Idol_GetNoticeListRes,
    MSG_C2S_Idol_GetNoticeReward, MSG_S2C_Idol_GetNoticeRewardRes, MSG_C2S_Idol_ReceiveNotice, MSG_S2C_Idol_ReceiveNoticeRes,
    MSG_C2S_Idol_GetExchangeInfo, MSG_S2C_Idol_GetExchangeInfoRes, MSG_C2S_Idol_ExchangeRefresh, MSG_S2C_Idol_ExchangeRefreshRes,
    MSG_C2S_Idol_ExchangeItem, MSG_S2C_Idol_ExchangeItemRes, MSG_C2S_Idol_BattleInfo, MSG_S2C_Idol_BattleInfoRes,
    MSG_C2S_Idol_BattleJoin, MSG_S2C_Idol_BattleJoinRes, MSG_C2S_Idol_BattleWeedOut, MSG_S2C_Idol_BattleWeedOutRes,
    MSG_S2C_Idol_BattleChampion, MSG_S2C_Idol_BattleChampionRes, MSG_S2C_Idol_SearchBattleGroup,
    MSG_S2C_Idol_SearchBattleGroupRes, MSG_C2S_Idol_ChampionInfo, MSG_S2C_Idol_ChampionInfoRes, MSG_C2S_Idol_Worship,
    MSG_S2C_Idol_WorshipRes, MSG_S2C_Idol_NotifyApply, MSG_S2C_NotifyFinishNotice, MSG_C2S_Idol_RoadInfo,
    MSG_S2C_Idol_RoadInfoRes, MSG_C2S_Idol_RoadEnter, MSG_S2C_Idol_RoadEnterRes, MSG_C2S_Idol_RoadStart,
    MSG_S2C_Idol_RoadStartRes, MSG_C2S_Idol_RoadSpeed, MSG_S2C_Idol_RoadSpeedRes, MSG_C2S_Idol_RoadReward,
    MSG_S2C_Idol_RoadRewardRes, MSG_S2C_Idol_RoadReducePoint, MSG_C2S_Idol_EventReward, MSG_S2C_Idol_EventRewardRes,
    MSG_C2S_Idol_BuyPoint, MSG_S2C_Idol_BuyPointRes)

} // namespace GMClient
