#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Idol_Apply;
struct GameMsg_C2S_Idol_AutoApply;
struct GameMsg_C2S_Idol_BatchReplyApply;
struct GameMsg_C2S_Idol_BattleChampion;
struct GameMsg_C2S_Idol_BattleInfo;
struct GameMsg_C2S_Idol_BattleJoin;
struct GameMsg_C2S_Idol_BattleWeedOut;
struct GameMsg_C2S_Idol_BuyPoint;
struct GameMsg_C2S_Idol_CancelApply;
struct GameMsg_C2S_Idol_ChampionInfo;
struct GameMsg_C2S_Idol_ChangeLeader;
struct GameMsg_C2S_Idol_ChangedLogo;
struct GameMsg_C2S_Idol_Create;
struct GameMsg_C2S_Idol_Dismiss;
struct GameMsg_C2S_Idol_EventReward;
struct GameMsg_C2S_Idol_ExchangeItem;
struct GameMsg_C2S_Idol_ExchangeRefresh;
struct GameMsg_C2S_Idol_GetApplyList;
struct GameMsg_C2S_Idol_GetExchangeInfo;
struct GameMsg_C2S_Idol_GetList;
struct GameMsg_C2S_Idol_GetNoticeList;
struct GameMsg_C2S_Idol_GetNoticeReward;
struct GameMsg_C2S_Idol_KickMember;
struct GameMsg_C2S_Idol_Quit;
struct GameMsg_C2S_Idol_ReceiveNotice;
struct GameMsg_C2S_Idol_Rename;
struct GameMsg_C2S_Idol_ReplyApply;
struct GameMsg_C2S_Idol_RoadEnter;
struct GameMsg_C2S_Idol_RoadReward;
struct GameMsg_C2S_Idol_RoadSpeed;
struct GameMsg_C2S_Idol_RoadStart;
struct GameMsg_C2S_Idol_SearchBattleGroup;
struct GameMsg_C2S_Idol_SearchGroup;
struct GameMsg_C2S_Idol_Worship;
struct GameMsg_S2C_Idol_ApplyRes;
struct GameMsg_S2C_Idol_AutoApplyRes;
struct GameMsg_S2C_Idol_BatchReplyApplyRes;
struct GameMsg_S2C_Idol_BattleChampionRes;
struct GameMsg_S2C_Idol_BattleInfoRes;
struct GameMsg_S2C_Idol_BattleJoinRes;
struct GameMsg_S2C_Idol_BattleWeedOutRes;
struct GameMsg_S2C_Idol_BuyPointRes;
struct GameMsg_S2C_Idol_CancelApplyRes;
struct GameMsg_S2C_Idol_ChampionInfoRes;
struct GameMsg_S2C_Idol_ChangeLeaderRes;
struct GameMsg_S2C_Idol_CreateRes;
struct GameMsg_S2C_Idol_DismissRes;
struct GameMsg_S2C_Idol_EventRewardRes;
struct GameMsg_S2C_Idol_ExchangeItemRes;
struct GameMsg_S2C_Idol_ExchangeRefreshRes;
struct GameMsg_S2C_Idol_GetApplyListRes;
struct GameMsg_S2C_Idol_GetExchangeInfoRes;
struct GameMsg_S2C_Idol_GetListRes;
struct GameMsg_S2C_Idol_GetNoticeListRes;
struct GameMsg_S2C_Idol_GetNoticeRewardRes;
struct GameMsg_S2C_Idol_KickMemberRes;
struct GameMsg_S2C_Idol_NotifyApply;
struct GameMsg_S2C_Idol_NotifyApplyInvalid;
struct GameMsg_S2C_Idol_NotifyChangeLeader;
struct GameMsg_S2C_Idol_NotifyDismiss;
struct GameMsg_S2C_Idol_NotifyFinisNotice;
struct GameMsg_S2C_Idol_NotifyMemberIn;
struct GameMsg_S2C_Idol_NotifyMemberOut;
struct GameMsg_S2C_Idol_NotifyRename;
struct GameMsg_S2C_Idol_QuitRes;
struct GameMsg_S2C_Idol_ReceiveNoticeRes;
struct GameMsg_S2C_Idol_RenameRes;
struct GameMsg_S2C_Idol_ReplyApplyRes;
struct GameMsg_S2C_Idol_RoadEnterRes;
struct GameMsg_S2C_Idol_RoadInfoRes;
struct GameMsg_S2C_Idol_RoadReducePoint;
struct GameMsg_S2C_Idol_RoadRewardRes;
struct GameMsg_S2C_Idol_RoadSpeedRes;
struct GameMsg_S2C_Idol_RoadStartRes;
struct GameMsg_S2C_Idol_SearchBattleGroupRes;
struct GameMsg_S2C_Idol_SearchGroupRes;
struct GameMsg_S2C_Idol_SyncGroupInfo;
struct GameMsg_S2C_Idol_SyncRoleInfo;
struct GameMsg_S2C_Idol_UpdateBaseInfo;
struct GameMsg_S2C_Idol_UpdateMemberInfo;
struct GameMsg_S2C_Idol_WorshipRes;

struct IdolMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Idol_UpdateBaseInfo> onIdolUpdateBaseInfoHandle;
    MsgSlot<GameMsg_S2C_Idol_SyncGroupInfo> onIdolSyncGroupInfoHandle;
    MsgSlot<GameMsg_S2C_Idol_SyncRoleInfo> onIdolSyncRoleInfoHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyApplyInvalid> onIdolNotifyApplyInvalidHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyChangeLeader> onIdolNotifyChangeLeaderHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyDismiss> onIdolNotifyDismissHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyMemberIn> onIdolNotifyMemberInHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyMemberOut> onIdolNotifyMemberOutHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyApply> onIdolNotifyApplyHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyRename> onIdolNotifyRenameHandle;
    MsgSlot<GameMsg_S2C_Idol_UpdateMemberInfo> onIdolUpdateMemberInfoHandle;
    MsgSlot<GameMsg_S2C_Idol_ApplyRes> onIdolApplyResHandle;
    MsgSlot<GameMsg_S2C_Idol_AutoApplyRes> onIdolAutoApplyResHandle;
    MsgSlot<GameMsg_S2C_Idol_CancelApplyRes> onIdolCancelApplyResHandle;
    MsgSlot<GameMsg_S2C_Idol_ChangeLeaderRes> onIdolChangeLeaderResHandle;
    MsgSlot<GameMsg_S2C_Idol_CreateRes> onIdolCreateGroupResHandle;
    MsgSlot<GameMsg_S2C_Idol_DismissRes> onIdolDismissResHandle;
    MsgSlot<GameMsg_S2C_Idol_GetApplyListRes> onIdolGetApplyListResHandle;
    MsgSlot<GameMsg_S2C_Idol_GetListRes> onIdolGetListResHandle;
    MsgSlot<GameMsg_S2C_Idol_KickMemberRes> onIdolKickMemberResHandle;
    MsgSlot<GameMsg_S2C_Idol_RenameRes> onIdolRenameResHandle;
    MsgSlot<GameMsg_S2C_Idol_ReplyApplyRes> onIdolReplyApplyResHandle;
    MsgSlot<GameMsg_S2C_Idol_BatchReplyApplyRes> onIdolBatchReplyApplyHandle;
    MsgSlot<GameMsg_S2C_Idol_QuitRes> onIdolReplyQuitResHandle;
    MsgSlot<GameMsg_S2C_Idol_SearchGroupRes> onIdolSearchGroupResHandle;
    MsgSlot<GameMsg_S2C_Idol_GetNoticeListRes> onIdolGetNoticeListResHandle;
    MsgSlot<GameMsg_S2C_Idol_GetNoticeRewardRes> onIdolGetNoticeRewardResHandle;
    MsgSlot<GameMsg_S2C_Idol_BattleInfoRes> onIdolBattleInfoResHandle;
    MsgSlot<GameMsg_S2C_Idol_BattleJoinRes> onIdolBattleJoinResHandle;
    MsgSlot<GameMsg_S2C_Idol_BattleWeedOutRes> onIdolBattleWeedOutResHandle;
    MsgSlot<GameMsg_S2C_Idol_BattleChampionRes> onIdolBattleChampionResHandle;
    MsgSlot<GameMsg_S2C_Idol_SearchBattleGroupRes> onIdolSearchBattleGroupResHandle;
    MsgSlot<GameMsg_S2C_Idol_ReceiveNoticeRes> onIdolReceiveNoticeHandle;
    MsgSlot<GameMsg_S2C_Idol_NotifyFinisNotice> notifyFinishNotice;
    MsgSlot<GameMsg_S2C_Idol_GetExchangeInfoRes> onIdolGetExchangeInfoResHandle;
    MsgSlot<GameMsg_S2C_Idol_ExchangeRefreshRes> onIdolRefreshExchangeResHandle;
    MsgSlot<GameMsg_S2C_Idol_ExchangeItemRes> onIdolExchangeItemResHandle;
    MsgSlot<GameMsg_S2C_Idol_ChampionInfoRes> onIdolChampionInfoHandle;
    MsgSlot<GameMsg_S2C_Idol_WorshipRes> onIdolWorshipResHandle;
    MsgSlot<GameMsg_S2C_Idol_RoadInfoRes> onIdolRoadInfoHandle;
    MsgSlot<GameMsg_S2C_Idol_RoadEnterRes> onIdolRoadEnterHandle;
    MsgSlot<GameMsg_S2C_Idol_RoadStartRes> onIdolRoadStartHandle;
    MsgSlot<GameMsg_S2C_Idol_RoadSpeedRes> onIdolRoadSpeedHandle;
    MsgSlot<GameMsg_S2C_Idol_RoadRewardRes> onIdolRoadRewardHandle;
    MsgSlot<GameMsg_S2C_Idol_EventRewardRes> onIdolRoadEventRewardHandle;
    MsgSlot<GameMsg_S2C_Idol_RoadReducePoint> onIdolRoadReducePointHandle;
    MsgSlot<GameMsg_S2C_Idol_BuyPointRes> onIdolRoadBuyPointHandle;

    IdolMsgProgresser();
};

class IdolRequests {
public:
    void RegPushMsgIdolUpdateBaseInfo(Callback<const GameMsg_S2C_Idol_UpdateBaseInfo&> handler);
    void RegPushMsgIdolSyncRoleInfo(Callback<const GameMsg_S2C_Idol_SyncRoleInfo&> handler);
    void RegPushMsgIdolSyncGroupInfo(Callback<const GameMsg_S2C_Idol_SyncGroupInfo&> handler);
    void RegPushMsgIdolNotifyRename(Callback<const GameMsg_S2C_Idol_NotifyRename&> handler);
    void RegPushMsgIdolNotifyChangeLeader(Callback<const GameMsg_S2C_Idol_NotifyChangeLeader&> handler);
    void RegPushMsgIdolNotifyDismiss(Callback<const GameMsg_S2C_Idol_NotifyDismiss&> handler);
    void RegPushMsgIdolNotifyApplyInvalid(Callback<const GameMsg_S2C_Idol_NotifyApplyInvalid&> handler);
    void RegPushMsgIdolUpdateMemberInfo(Callback<const GameMsg_S2C_Idol_UpdateMemberInfo&> handler);
    void RegPushMsgIdolNotifyMemberIn(Callback<const GameMsg_S2C_Idol_NotifyMemberIn&> handler);
    void RegPushMsgIdolNotifyMemberOut(Callback<const GameMsg_S2C_Idol_NotifyMemberOut&> handler);
    void RegPushMsgIdolNotifyApply(Callback<const GameMsg_S2C_Idol_NotifyApply&> handler);
    void RegPushMsgIdolRoadReducePoint(Callback<const GameMsg_S2C_Idol_RoadReducePoint&> handler);
    void RegPushMsgFinishNotice(Callback<const GameMsg_S2C_Idol_NotifyFinisNotice&> handler);
    void RemoveAllIdolRegisterMsg();
    void SendMsg_Idol_GetGroupList(const GameMsg_C2S_Idol_GetList& msg, Callback<const GameMsg_S2C_Idol_GetListRes&> handler);
    void SendMsg_Idol_SearchGroup(
        const GameMsg_C2S_Idol_SearchGroup& msg, Callback<const GameMsg_S2C_Idol_SearchGroupRes&> handler);
    void SendMsg_Idol_Apply(const GameMsg_C2S_Idol_Apply& msg, Callback<const GameMsg_S2C_Idol_ApplyRes&> handler);
    void SendMsg_Idol_AutoApply(const GameMsg_C2S_Idol_AutoApply& msg, Callback<const GameMsg_S2C_Idol_AutoApplyRes&> handler);
    void SendMsg_Idol_CancelApply(
        const GameMsg_C2S_Idol_CancelApply& msg, Callback<const GameMsg_S2C_Idol_CancelApplyRes&> handler);
    void SendMsg_Idol_CreateGroup(const GameMsg_C2S_Idol_Create& msg, Callback<const GameMsg_S2C_Idol_CreateRes&> handler);
    void SendMsg_Idol_ChangeGroupLogo(const GameMsg_C2S_Idol_ChangedLogo& msg);
    void SendMsg_Idol_GroupRename(const GameMsg_C2S_Idol_Rename& msg, Callback<const GameMsg_S2C_Idol_RenameRes&> handler);
    void SendMsg_Idol_ChangeLeader(
        const GameMsg_C2S_Idol_ChangeLeader& msg, Callback<const GameMsg_S2C_Idol_ChangeLeaderRes&> handler);
    void SendMsg_Idol_DismissGroup(const GameMsg_C2S_Idol_Dismiss& msg, Callback<const GameMsg_S2C_Idol_DismissRes&> handler);
    void SendMsg_Idol_KickMember(const GameMsg_C2S_Idol_KickMember& msg, Callback<const GameMsg_S2C_Idol_KickMemberRes&> handler);
    void SendMsg_Idol_GetApplyList(
        const GameMsg_C2S_Idol_GetApplyList& msg, Callback<const GameMsg_S2C_Idol_GetApplyListRes&> handler);
    void SendMsg_Idol_ReplyApply(const GameMsg_C2S_Idol_ReplyApply& msg, Callback<const GameMsg_S2C_Idol_ReplyApplyRes&> handler);
    void SendMsg_Idol_ReplyBatchApply(
        const GameMsg_C2S_Idol_BatchReplyApply& msg, Callback<const GameMsg_S2C_Idol_BatchReplyApplyRes&> handler);
    void SendMsg_Idol_QuitGroup(const GameMsg_C2S_Idol_Quit& msg, Callback<const GameMsg_S2C_Idol_QuitRes&> handler);
    void SendMsg_Idol_GetNoticeList(
        const GameMsg_C2S_Idol_GetNoticeList& msg, Callback<const GameMsg_S2C_Idol_GetNoticeListRes&> handler);
    void SendMsg_Idol_GetNoticeReward(
        const GameMsg_C2S_Idol_GetNoticeReward& msg, Callback<const GameMsg_S2C_Idol_GetNoticeRewardRes&> handler);
    void SendMsg_Idol_GetCompeteMessage(
        const GameMsg_C2S_Idol_BattleInfo& msg, Callback<const GameMsg_S2C_Idol_BattleInfoRes&> handler);
    void SendMsg_Idol_SignUpCompete(
        const GameMsg_C2S_Idol_BattleJoin& msg, Callback<const GameMsg_S2C_Idol_BattleJoinRes&> handler);
    void SendMsg_Idol_StartCompete(
        const GameMsg_C2S_Idol_BattleWeedOut& msg, Callback<const GameMsg_S2C_Idol_BattleWeedOutRes&> handler);
    void SendMsg_Idol_StartPlayoff(
        const GameMsg_C2S_Idol_BattleChampion& msg, Callback<const GameMsg_S2C_Idol_BattleChampionRes&> handler);
    void SendMsg_Idol_SearchBattleGroupMessage(
        const GameMsg_C2S_Idol_SearchBattleGroup& msg, Callback<const GameMsg_S2C_Idol_SearchBattleGroupRes&> handler);
    void SendMsg_Idol_ReceiveNotice(
        const GameMsg_C2S_Idol_ReceiveNotice& msg, Callback<const GameMsg_S2C_Idol_ReceiveNoticeRes&> handler);
    void SendMsg_Idol_GetExchangeInfo(
        const GameMsg_C2S_Idol_GetExchangeInfo& msg, Callback<const GameMsg_S2C_Idol_GetExchangeInfoRes&> handler);
    void SendMsg_Idol_RefreshExchangeInfo(
        const GameMsg_C2S_Idol_ExchangeRefresh& msg, Callback<const GameMsg_S2C_Idol_ExchangeRefreshRes&> handler);
    void SendMsg_Idol_RefreshExchangeInfo(
        const GameMsg_C2S_Idol_ExchangeItem& msg, Callback<const GameMsg_S2C_Idol_ExchangeItemRes&> handler);
    void SendMsg_Idol_ChampionInfo(
        const GameMsg_C2S_Idol_ChampionInfo& msg, Callback<const GameMsg_S2C_Idol_ChampionInfoRes&> handler);
    void SendMsg_Idol_WorshipChampion(const GameMsg_C2S_Idol_Worship& msg, Callback<const GameMsg_S2C_Idol_WorshipRes&> handler);
    void SendMsg_Idol_RoadInfo(Callback<const GameMsg_S2C_Idol_RoadInfoRes&> handler);
    void SendMsg_Idol_RoadEnter(const GameMsg_C2S_Idol_RoadEnter& msg, Callback<const GameMsg_S2C_Idol_RoadEnterRes&> handler);
    void SendMsg_Idol_RoadStart(const GameMsg_C2S_Idol_RoadStart& msg, Callback<const GameMsg_S2C_Idol_RoadStartRes&> handler);
    void SendMsg_Idol_RoadSpeed(const GameMsg_C2S_Idol_RoadSpeed& msg, Callback<const GameMsg_S2C_Idol_RoadSpeedRes&> handler);
    void SendMsg_Idol_RoadReward(const GameMsg_C2S_Idol_RoadReward& msg, Callback<const GameMsg_S2C_Idol_RoadRewardRes&> handler);
    void SendMsg_Idol_RoadEventReward(
        const GameMsg_C2S_Idol_EventReward& msg, Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler);
    void SendMsg_Idol_RoadEventReward(Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler);
    void SendMsg_Idol_RoadBuyEnergy(const GameMsg_C2S_Idol_BuyPoint& msg, Callback<const GameMsg_S2C_Idol_BuyPointRes&> handler);
};

} // namespace GMClient
