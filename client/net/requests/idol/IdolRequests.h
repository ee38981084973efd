#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct GameMsg_C2S_Idol_EventReward;
struct GameMsg_C2S_Idol_ExchangeItem;
struct GameMsg_C2S_Idol_ExchangeRefresh;
struct GameMsg_S2C_Idol_EventRewardRes;
struct GameMsg_S2C_Idol_ExchangeItemRes;
struct GameMsg_S2C_Idol_ExchangeRefreshRes;

struct IdolRequests {
    PUSH(RegPushMsgIdolUpdateBaseInfo, GameMsg_S2C_Idol_UpdateBaseInfo)
    PUSH(RegPushMsgIdolSyncRoleInfo, GameMsg_S2C_Idol_SyncRoleInfo)
    PUSH(RegPushMsgIdolSyncGroupInfo, GameMsg_S2C_Idol_SyncGroupInfo)
    PUSH(RegPushMsgIdolNotifyRename, GameMsg_S2C_Idol_NotifyRename)
    PUSH(RegPushMsgIdolNotifyChangeLeader, GameMsg_S2C_Idol_NotifyChangeLeader)
    PUSH(RegPushMsgIdolNotifyDismiss, GameMsg_S2C_Idol_NotifyDismiss)
    PUSH(RegPushMsgIdolNotifyApplyInvalid, GameMsg_S2C_Idol_NotifyApplyInvalid)
    PUSH(RegPushMsgIdolUpdateMemberInfo, GameMsg_S2C_Idol_UpdateMemberInfo)
    PUSH(RegPushMsgIdolNotifyMemberIn, GameMsg_S2C_Idol_NotifyMemberIn)
    PUSH(RegPushMsgIdolNotifyMemberOut, GameMsg_S2C_Idol_NotifyMemberOut)
    PUSH(RegPushMsgIdolNotifyApply, GameMsg_S2C_Idol_NotifyApply)
    PUSH(RegPushMsgIdolRoadReducePoint, GameMsg_S2C_Idol_RoadReducePoint)
    PUSH(RegPushMsgFinishNotice, GameMsg_S2C_Idol_NotifyFinisNotice)
    void RemoveAllIdolRegisterMsg();
    ASK(SendMsg_Idol_GetGroupList, GameMsg_C2S_Idol_GetList, GameMsg_S2C_Idol_GetListRes)
    ASK(SendMsg_Idol_SearchGroup, GameMsg_C2S_Idol_SearchGroup, GameMsg_S2C_Idol_SearchGroupRes)
    ASK(SendMsg_Idol_Apply, GameMsg_C2S_Idol_Apply, GameMsg_S2C_Idol_ApplyRes)
    ASK(SendMsg_Idol_AutoApply, GameMsg_C2S_Idol_AutoApply, GameMsg_S2C_Idol_AutoApplyRes)
    ASK(SendMsg_Idol_CancelApply, GameMsg_C2S_Idol_CancelApply, GameMsg_S2C_Idol_CancelApplyRes)
    ASK(SendMsg_Idol_CreateGroup, GameMsg_C2S_Idol_Create, GameMsg_S2C_Idol_CreateRes)
    SEND(SendMsg_Idol_ChangeGroupLogo, GameMsg_C2S_Idol_ChangedLogo)
    ASK(SendMsg_Idol_GroupRename, GameMsg_C2S_Idol_Rename, GameMsg_S2C_Idol_RenameRes)
    ASK(SendMsg_Idol_ChangeLeader, GameMsg_C2S_Idol_ChangeLeader, GameMsg_S2C_Idol_ChangeLeaderRes)
    ASK(SendMsg_Idol_DismissGroup, GameMsg_C2S_Idol_Dismiss, GameMsg_S2C_Idol_DismissRes)
    ASK(SendMsg_Idol_KickMember, GameMsg_C2S_Idol_KickMember, GameMsg_S2C_Idol_KickMemberRes)
    ASK(SendMsg_Idol_GetApplyList, GameMsg_C2S_Idol_GetApplyList, GameMsg_S2C_Idol_GetApplyListRes)
    ASK(SendMsg_Idol_ReplyApply, GameMsg_C2S_Idol_ReplyApply, GameMsg_S2C_Idol_ReplyApplyRes)
    ASK(SendMsg_Idol_ReplyBatchApply, GameMsg_C2S_Idol_BatchReplyApply, GameMsg_S2C_Idol_BatchReplyApplyRes)
    ASK(SendMsg_Idol_QuitGroup, GameMsg_C2S_Idol_Quit, GameMsg_S2C_Idol_QuitRes)
    ASK(SendMsg_Idol_GetNoticeList, GameMsg_C2S_Idol_GetNoticeList, GameMsg_S2C_Idol_GetNoticeListRes)
    ASK(SendMsg_Idol_GetNoticeReward, GameMsg_C2S_Idol_GetNoticeReward, GameMsg_S2C_Idol_GetNoticeRewardRes)
    ASK(SendMsg_Idol_GetCompeteMessage, GameMsg_C2S_Idol_BattleInfo, GameMsg_S2C_Idol_BattleInfoRes)
    ASK(SendMsg_Idol_SignUpCompete, GameMsg_C2S_Idol_BattleJoin, GameMsg_S2C_Idol_BattleJoinRes)
    ASK(SendMsg_Idol_StartCompete, GameMsg_C2S_Idol_BattleWeedOut, GameMsg_S2C_Idol_BattleWeedOutRes)
    ASK(SendMsg_Idol_StartPlayoff, GameMsg_C2S_Idol_BattleChampion, GameMsg_S2C_Idol_BattleChampionRes)
    ASK(SendMsg_Idol_SearchBattleGroupMessage, GameMsg_C2S_Idol_SearchBattleGroup, GameMsg_S2C_Idol_SearchBattleGroupRes)
    ASK(SendMsg_Idol_ReceiveNotice, GameMsg_C2S_Idol_ReceiveNotice, GameMsg_S2C_Idol_ReceiveNoticeRes)
    ASK(SendMsg_Idol_GetExchangeInfo, GameMsg_C2S_Idol_GetExchangeInfo, GameMsg_S2C_Idol_GetExchangeInfoRes)
    void SendMsg_Idol_RefreshExchangeInfo(
        const GameMsg_C2S_Idol_ExchangeRefresh& msg, Callback<const GameMsg_S2C_Idol_ExchangeRefreshRes&> handler);
    void SendMsg_Idol_RefreshExchangeInfo(
        const GameMsg_C2S_Idol_ExchangeItem& msg, Callback<const GameMsg_S2C_Idol_ExchangeItemRes&> handler);
    ASK(SendMsg_Idol_ChampionInfo, GameMsg_C2S_Idol_ChampionInfo, GameMsg_S2C_Idol_ChampionInfoRes)
    ASK(SendMsg_Idol_WorshipChampion, GameMsg_C2S_Idol_Worship, GameMsg_S2C_Idol_WorshipRes)
    PUSH(SendMsg_Idol_RoadInfo, GameMsg_S2C_Idol_RoadInfoRes)
    ASK(SendMsg_Idol_RoadEnter, GameMsg_C2S_Idol_RoadEnter, GameMsg_S2C_Idol_RoadEnterRes)
    ASK(SendMsg_Idol_RoadStart, GameMsg_C2S_Idol_RoadStart, GameMsg_S2C_Idol_RoadStartRes)
    ASK(SendMsg_Idol_RoadSpeed, GameMsg_C2S_Idol_RoadSpeed, GameMsg_S2C_Idol_RoadSpeedRes)
    ASK(SendMsg_Idol_RoadReward, GameMsg_C2S_Idol_RoadReward, GameMsg_S2C_Idol_RoadRewardRes)
    void SendMsg_Idol_RoadEventReward(
        const GameMsg_C2S_Idol_EventReward& msg, Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler);
    void SendMsg_Idol_RoadEventReward(Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler);
    ASK(SendMsg_Idol_RoadBuyEnergy, GameMsg_C2S_Idol_BuyPoint, GameMsg_S2C_Idol_BuyPointRes)
    HEAR(GameMsg_S2C_Idol_ExchangeRefreshRes)
    HEAR(GameMsg_S2C_Idol_ExchangeItemRes)
    HEAR(GameMsg_S2C_Idol_EventRewardRes)
};

} // namespace GMClient
