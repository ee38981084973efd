/*
 * Declares the typed interface for dance groups and their god: one processer with a slot for each
 * server message, and one class of methods through which game code sends requests and registers
 * handlers. The message type links the two sides, since a slot and the Callback parameter of its
 * method name the same S2C struct. A Send method takes a request and usually a handler for its
 * reply, while a push method takes a handler alone. Several slot and method names differ from
 * their message, so follow the types when tracing a call. One remover ends the listening for the
 * pushes together.
 */
#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

// The methods below use these types only by reference, so forward declarations are enough for
// them. Code that fills in a request or reads a reply needs the full definition from the protocol
// headers. The names are sorted within each group, which makes a missing or doubled one easy to
// spot.
struct GameMsg_C2S_DanceGroup_AddTitle;
struct GameMsg_C2S_DanceGroup_Apply;
struct GameMsg_C2S_DanceGroup_AssignTitle;
struct GameMsg_C2S_DanceGroup_BatchReplyApply;
struct GameMsg_C2S_DanceGroup_CancelApply;
struct GameMsg_C2S_DanceGroup_ChangeLeader;
// The only request here without a matching reply type; the other 39 each have one.
struct GameMsg_C2S_DanceGroup_ChangedPhoto;
struct GameMsg_C2S_DanceGroup_Create;
struct GameMsg_C2S_DanceGroup_Dismiss;
struct GameMsg_C2S_DanceGroup_DrawLots;
struct GameMsg_C2S_DanceGroup_GetApplyList;
struct GameMsg_C2S_DanceGroup_GetApplySetting;
struct GameMsg_C2S_DanceGroup_GetList;
struct GameMsg_C2S_DanceGroup_GetRecordList;
struct GameMsg_C2S_DanceGroup_GetSelfApplyList;
struct GameMsg_C2S_DanceGroup_KickMember;
struct GameMsg_C2S_DanceGroup_PickUpSoap;
struct GameMsg_C2S_DanceGroup_Quit;
struct GameMsg_C2S_DanceGroup_RemoveTitle;
struct GameMsg_C2S_DanceGroup_Rename;
struct GameMsg_C2S_DanceGroup_ReplyApply;
struct GameMsg_C2S_DanceGroup_RequestVotes;
struct GameMsg_C2S_DanceGroup_SearchGroup;
struct GameMsg_C2S_DanceGroup_SendMail;
struct GameMsg_C2S_DanceGroup_Sign;
struct GameMsg_C2S_DanceGroup_ThrowSoap;
struct GameMsg_C2S_DanceGroup_UpdateAnnouncement;
struct GameMsg_C2S_DanceGroup_UpdateApplySetting;
struct GameMsg_C2S_DanceGroup_UpdateFacility;
struct GameMsg_C2S_DanceGroup_UpdateTitle;
struct GameMsg_C2S_DanceGroup_Vote;
// Requests about the group's god. They share the processer and the request class with the group's
// own messages.
struct GameMsg_C2S_God_AddExp;
struct GameMsg_C2S_God_BuySacrificeCount;
struct GameMsg_C2S_God_GetPrayInfo;
struct GameMsg_C2S_God_GetSacrificeInfo;
struct GameMsg_C2S_God_GetSacrificeRank;
struct GameMsg_C2S_God_GetStageInfo;
struct GameMsg_C2S_God_Pray;
struct GameMsg_C2S_God_Sacrifice;
struct GameMsg_C2S_God_Upgrade;
// From here on the types travel from server to client. There are 62 of them, 39 replies and 23
// pushes, and each has exactly one slot in DanceGroupMsgProcesser.
struct GameMsg_S2C_DanceGroup_AddTitleRes;
struct GameMsg_S2C_DanceGroup_ApplyRes;
struct GameMsg_S2C_DanceGroup_AssignTitleRes;
struct GameMsg_S2C_DanceGroup_BatchReplyApplyRes;
struct GameMsg_S2C_DanceGroup_CancelApplyRes;
struct GameMsg_S2C_DanceGroup_ChangeLeaderRes;
struct GameMsg_S2C_DanceGroup_CreateRes;
struct GameMsg_S2C_DanceGroup_DismissRes;
struct GameMsg_S2C_DanceGroup_DrawLotsRes;
struct GameMsg_S2C_DanceGroup_GetApplyListRes;
struct GameMsg_S2C_DanceGroup_GetApplySettingRes;
struct GameMsg_S2C_DanceGroup_GetListRes;
struct GameMsg_S2C_DanceGroup_GetRecordListRes;
struct GameMsg_S2C_DanceGroup_GetSelfApplyListRes;
struct GameMsg_S2C_DanceGroup_KickMemberRes;
// The Notify types are pushes. They stand among the replies because the list is sorted by name,
// not by role.
struct GameMsg_S2C_DanceGroup_NotifyApply;
struct GameMsg_S2C_DanceGroup_NotifyApplyInvalid;
struct GameMsg_S2C_DanceGroup_NotifyAssignTitle;
struct GameMsg_S2C_DanceGroup_NotifyCancelApply;
struct GameMsg_S2C_DanceGroup_NotifyChangeLeader;
struct GameMsg_S2C_DanceGroup_NotifyDismiss;
struct GameMsg_S2C_DanceGroup_NotifyMemberIn;
struct GameMsg_S2C_DanceGroup_NotifyMemberOut;
struct GameMsg_S2C_DanceGroup_NotifyRemoveTitle;
struct GameMsg_S2C_DanceGroup_NotifyRename;
struct GameMsg_S2C_DanceGroup_NotifyResetContribute;
struct GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement;
struct GameMsg_S2C_DanceGroup_NotifyUpdateFacility;
struct GameMsg_S2C_DanceGroup_NotifyUpdateTitle;
struct GameMsg_S2C_DanceGroup_PickUpSoapRes;
struct GameMsg_S2C_DanceGroup_QuitRes;
struct GameMsg_S2C_DanceGroup_RemoveTitleRes;
struct GameMsg_S2C_DanceGroup_RenameRes;
struct GameMsg_S2C_DanceGroup_ReplyApplyRes;
struct GameMsg_S2C_DanceGroup_RequestVotesRes;
struct GameMsg_S2C_DanceGroup_SearchGroupRes;
struct GameMsg_S2C_DanceGroup_SendMailRes;
struct GameMsg_S2C_DanceGroup_SignRes;
struct GameMsg_S2C_DanceGroup_SyncFacility;
struct GameMsg_S2C_DanceGroup_SyncInfo;
struct GameMsg_S2C_DanceGroup_ThrowSoapRes;
struct GameMsg_S2C_DanceGroup_UpdateAnnouncementRes;
struct GameMsg_S2C_DanceGroup_UpdateApplySettingRes;
struct GameMsg_S2C_DanceGroup_UpdateFacilityRes;
struct GameMsg_S2C_DanceGroup_UpdateMemberInfo;
struct GameMsg_S2C_DanceGroup_UpdateTitleRes;
struct GameMsg_S2C_DanceGroup_VoteRes;
// Server messages about the god. Those ending in Res answer a request; the Sync types and
// SendStageReward are pushes.
struct GameMsg_S2C_God_AddExpRes;
struct GameMsg_S2C_God_BuySacrificeCountRes;
struct GameMsg_S2C_God_GetPrayInfoRes;
struct GameMsg_S2C_God_GetSacrificeInfoRes;
struct GameMsg_S2C_God_GetSacrificeRankRes;
struct GameMsg_S2C_God_GetStageInfoRes;
struct GameMsg_S2C_God_PrayRes;
struct GameMsg_S2C_God_SacrificeRes;
struct GameMsg_S2C_God_SendStageReward;
struct GameMsg_S2C_God_SyncBlessPoint;
struct GameMsg_S2C_God_SyncBlessRewardID;
struct GameMsg_S2C_God_SyncID;
struct GameMsg_S2C_God_SyncLevel;
struct GameMsg_S2C_God_SyncSacrificeInfo;
struct GameMsg_S2C_God_UpgradeRes;

// Gives each dance group message its own typed slot. A new S2C message needs a forward declaration
// above, a slot here and a method in DanceGroupRequests, and if it is a push, also an entry in the
// list of RemoveAllDanceGroupRegisterMsg.
struct DanceGroupMsgProcesser final : FamilyProcesser {
    // Sync messages are pushes: no request type in this header asks for them.
    MsgSlot<GameMsg_S2C_DanceGroup_SyncInfo> pushDanceGroup_SyncInfo;
    MsgSlot<GameMsg_S2C_DanceGroup_SyncFacility> pushMsgDanceGroup_SyncFacility;
    MsgSlot<GameMsg_S2C_DanceGroup_GetListRes> danceGroup_GetListRes;
    MsgSlot<GameMsg_S2C_DanceGroup_GetSelfApplyListRes> getSelfApplyListRes;
    MsgSlot<GameMsg_S2C_DanceGroup_SearchGroupRes> searchGroupRes;
    MsgSlot<GameMsg_S2C_DanceGroup_ApplyRes> applyRes;
    MsgSlot<GameMsg_S2C_DanceGroup_CancelApplyRes> cancelApplyRes;
    // The doubled ending is only in the name; this is the slot for the reply to
    // SendMsgDanceGroupCreate.
    MsgSlot<GameMsg_S2C_DanceGroup_CreateRes> createResRes;
    // A rename uses two slots: this one for the reply to the player who asked, the next for the
    // notice that arrives as a push. Announcement, title, leader and dismissal follow the same
    // pattern.
    MsgSlot<GameMsg_S2C_DanceGroup_RenameRes> renameRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyRename> pushMsgDanceGroupRename;
    MsgSlot<GameMsg_S2C_DanceGroup_UpdateAnnouncementRes> updateAnnouncementRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement> pushMsgDanceGroupUpdateAnnouncement;
    // Adding a title has a reply but no Notify type, unlike updating, removing or assigning one.
    MsgSlot<GameMsg_S2C_DanceGroup_AddTitleRes> addTitleRes;
    MsgSlot<GameMsg_S2C_DanceGroup_UpdateTitleRes> updateTitleRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyUpdateTitle> pushMsgDanceGroupUpdateTitle;
    // A reply slot in spite of its bare name. The push about a removed title is the next one.
    MsgSlot<GameMsg_S2C_DanceGroup_RemoveTitleRes> removeTitle;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyRemoveTitle> pushMsgDanceGroupRemoveTitle;
    MsgSlot<GameMsg_S2C_DanceGroup_ChangeLeaderRes> changeLeaderRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyChangeLeader> pushMsgDanceGroupChangeLeader;
    // One of the five replies that RemoveAllDanceGroupRegisterMsg forgets along with the pushes.
    MsgSlot<GameMsg_S2C_DanceGroup_DismissRes> dismissRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyDismiss> pushMsgDanceGroupDismiss;
    MsgSlot<GameMsg_S2C_DanceGroup_SendMailRes> sendMailRes;
    MsgSlot<GameMsg_S2C_DanceGroup_AssignTitleRes> assignTitleRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyAssignTitle> pushMsgDanceGroupAssignTitle;
    MsgSlot<GameMsg_S2C_DanceGroup_KickMemberRes> kickMemberRes;
    // The slot for NotifyMemberOut; the spelling has lost an M, so a search for "MemberOut" in
    // that form will miss it.
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyMemberOut> pushMsgDanceGroupemberOut;
    // Its method has an unrelated name: PushMsgDanceGroupMemberBuildHandle takes the handler for
    // this message.
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyResetContribute> pushMsgDanceGroupResetContribute;
    // Typed for the reply, not the request, although the name lacks the usual ending.
    MsgSlot<GameMsg_S2C_DanceGroup_GetApplyListRes> getApplyList;
    MsgSlot<GameMsg_S2C_DanceGroup_ReplyApplyRes> replyApplyRes;
    MsgSlot<GameMsg_S2C_DanceGroup_BatchReplyApplyRes> batchReplyApplyRes;
    // Belongs with PushMsgDanceGroupeApplyNotAllowHandle, which takes the same NotifyApplyInvalid
    // message.
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyApplyInvalid> pushMsgDanceGroupeApplyApplyInvalid;
    MsgSlot<GameMsg_S2C_DanceGroup_UpdateMemberInfo> pushMsgDanceGroupeUpdateMemberInfo;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyMemberIn> pushMsgDanceGroupeMemberIn;
    MsgSlot<GameMsg_S2C_DanceGroup_GetApplySettingRes> getApplySettingRes;
    MsgSlot<GameMsg_S2C_DanceGroup_UpdateApplySettingRes> updateApplySettingRes;
    MsgSlot<GameMsg_S2C_DanceGroup_GetRecordListRes> getRecordListRes;
    MsgSlot<GameMsg_S2C_DanceGroup_SignRes> signRes;
    MsgSlot<GameMsg_S2C_DanceGroup_DrawLotsRes> drawLotsRes;
    MsgSlot<GameMsg_S2C_DanceGroup_UpdateFacilityRes> updateFacilityRes;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyUpdateFacility> pushMsgDanceGroupUpdateFacility;
    // The reply to SendMsgQuitDanceGroup. Other members leaving is a different message,
    // NotifyMemberOut.
    MsgSlot<GameMsg_S2C_DanceGroup_QuitRes> danceGroupQuitHandle;
    // This and the next slot are pushes, though they lack the push prefix used above.
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyApply> notifyApply;
    MsgSlot<GameMsg_S2C_DanceGroup_NotifyCancelApply> notifyCancelApply;
    MsgSlot<GameMsg_S2C_God_AddExpRes> addGodExpRes;
    // The message is God_SyncLevel; the slot and its method PushNotifySyncGodExpAndLevel also
    // mention experience.
    MsgSlot<GameMsg_S2C_God_SyncLevel> syncGodExpAndLevel;
    MsgSlot<GameMsg_S2C_God_UpgradeRes> godUpgradeRes;
    // Matches PushNotifySyncNewGod, whose handler takes God_SyncID.
    MsgSlot<GameMsg_S2C_God_SyncID> syncNewGodId;
    MsgSlot<GameMsg_S2C_God_GetSacrificeInfoRes> getSacrificeInfoRes;
    // A push despite the Res in its name. The reply to a query is in getSacrificeInfoRes, so the
    // two must not be mixed up.
    MsgSlot<GameMsg_S2C_God_SyncSacrificeInfo> syncSacrificeInfoRes;
    MsgSlot<GameMsg_S2C_God_GetSacrificeRankRes> getSacrificeRankRes;
    MsgSlot<GameMsg_S2C_God_BuySacrificeCountRes> buySacrificeCountRes;
    MsgSlot<GameMsg_S2C_God_GetStageInfoRes> getStageInfoRes;
    MsgSlot<GameMsg_S2C_God_SacrificeRes> sacrificeRes;
    // Also a push with a reply's name: no request in this header has SendStageReward as its
    // answer, and PushStageReward registers for it.
    MsgSlot<GameMsg_S2C_God_SendStageReward> sendStageRewardRes;
    MsgSlot<GameMsg_S2C_God_GetPrayInfoRes> getPrayInfoRes;
    MsgSlot<GameMsg_S2C_God_PrayRes> godPrayRes;
    // The two bless slots are pushes, matched by the methods GodSyncBlessReward and
    // GodSyncBlessPoint.
    MsgSlot<GameMsg_S2C_God_SyncBlessRewardID> godSyncBlessReward;
    MsgSlot<GameMsg_S2C_God_SyncBlessPoint> godSyncBlessPoint;
    // The last four slots are typed for replies, yet RemoveAllDanceGroupRegisterMsg forgets all
    // four.
    MsgSlot<GameMsg_S2C_DanceGroup_ThrowSoapRes> throwSoapRes;
    MsgSlot<GameMsg_S2C_DanceGroup_PickUpSoapRes> pickUpSoapRes;
    // The reply to DanceGroupVote, which casts a vote. The next slot answers
    // DanceGroupRequestVote.
    MsgSlot<GameMsg_S2C_DanceGroup_VoteRes> danceGroupGetVoteRes;
    MsgSlot<GameMsg_S2C_DanceGroup_RequestVotesRes> danceGroupRequestVotesRes;

    // The base constructors are not inherited here, as they are in ChatMsgProcesser, so this
    // constructor must itself give the base class what it needs.
    DanceGroupMsgProcesser();
};

// Holds no data of its own, so an instance carries no state. The remover works through static
// calls on CGameClient and therefore acts for the whole client, not just for handlers registered
// through one object.
class DanceGroupRequests {
public:
    // Push methods take only a handler. Register before the server may send the message, because
    // no request here can ask for it.
    void PushDanceGroup_SyncInfoHandle(Callback<const GameMsg_S2C_DanceGroup_SyncInfo&> handler);
    void PushMsgDanceGroup_SyncFacilityHandle(Callback<const GameMsg_S2C_DanceGroup_SyncFacility&> handler);
    // The usual shape of a request: the message comes by const reference and is not changed, the
    // handler comes by value, so a caller may move it in.
    void SendMsgGetDanceGroupList(
        const GameMsg_C2S_DanceGroup_GetList& msg, Callback<const GameMsg_S2C_DanceGroup_GetListRes&> handler);
    void SendMsgGetSelfApplyList(
        const GameMsg_C2S_DanceGroup_GetSelfApplyList& msg, Callback<const GameMsg_S2C_DanceGroup_GetSelfApplyListRes&> handler);
    void SendMsgSearchGroup(
        const GameMsg_C2S_DanceGroup_SearchGroup& msg, Callback<const GameMsg_S2C_DanceGroup_SearchGroupRes&> handler);
    void SendMsgDanceGroupApply(
        const GameMsg_C2S_DanceGroup_Apply& msg, Callback<const GameMsg_S2C_DanceGroup_ApplyRes&> handler);
    // The applicant's side of withdrawing. Such a withdrawal also has its own push type,
    // registered through PushNotifyCancelApply.
    void SendMsgDanceGroup_CancelApply(
        const GameMsg_C2S_DanceGroup_CancelApply& msg, Callback<const GameMsg_S2C_DanceGroup_CancelApplyRes&> handler);
    void SendMsgDanceGroupCreate(
        const GameMsg_C2S_DanceGroup_Create& msg, Callback<const GameMsg_S2C_DanceGroup_CreateRes&> handler);
    // Has no handler, and no reply type exists for it, so a caller learns nothing about the
    // outcome through this class.
    void SendMsgDanceGroupChangedPhoto(const GameMsg_C2S_DanceGroup_ChangedPhoto& msg);
    // The handler receives RenameRes only. Code that must follow the name whenever it changes
    // should also register PushMsgDanceGroupRenameHandle.
    void SendMsgDanceGroupRename(
        const GameMsg_C2S_DanceGroup_Rename& msg, Callback<const GameMsg_S2C_DanceGroup_RenameRes&> handler);
    void PushMsgDanceGroupRenameHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyRename&> handler);
    void SendMsgUpdateAnnouncement(const GameMsg_C2S_DanceGroup_UpdateAnnouncement& msg,
        Callback<const GameMsg_S2C_DanceGroup_UpdateAnnouncementRes&> handler);
    void PushMsgDanceGroupUpdateAnnouncementHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement&> handler);
    void SendMsgDanceGroupAddTitle(
        const GameMsg_C2S_DanceGroup_AddTitle& msg, Callback<const GameMsg_S2C_DanceGroup_AddTitleRes&> handler);
    void SendMsgDanceGroupUpdateTitle(
        const GameMsg_C2S_DanceGroup_UpdateTitle& msg, Callback<const GameMsg_S2C_DanceGroup_UpdateTitleRes&> handler);
    void PushMsgDanceGroupUpdateTitleHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyUpdateTitle&> handler);
    void SendMsgDanceGroupRemoveTitle(
        const GameMsg_C2S_DanceGroup_RemoveTitle& msg, Callback<const GameMsg_S2C_DanceGroup_RemoveTitleRes&> handler);
    void PushMsgDanceGroupRemoveTitleHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyRemoveTitle&> handler);
    void SendMsgDanceGroupChangeLeader(
        const GameMsg_C2S_DanceGroup_ChangeLeader& msg, Callback<const GameMsg_S2C_DanceGroup_ChangeLeaderRes&> handler);
    void PushMsgDanceGroupChangeLeaderHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyChangeLeader&> handler);
    // RemoveAllDanceGroupRegisterMsg also forgets this reply, so calling it while the answer is
    // outstanding drops the handler.
    void SendMsgDanceGroupDismiss(
        const GameMsg_C2S_DanceGroup_Dismiss& msg, Callback<const GameMsg_S2C_DanceGroup_DismissRes&> handler);
    void PushMsgDanceGroupDismissHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyDismiss&> handler);
    void SendMsgDanceGroupSendMail(
        const GameMsg_C2S_DanceGroup_SendMail& msg, Callback<const GameMsg_S2C_DanceGroup_SendMailRes&> handler);
    void SendMsgDanceGroupAssignTitle(
        const GameMsg_C2S_DanceGroup_AssignTitle& msg, Callback<const GameMsg_S2C_DanceGroup_AssignTitleRes&> handler);
    void PushMsgDanceGroupAssignTitleHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyAssignTitle&> handler);
    void SendMsgDanceGroupKickMember(
        const GameMsg_C2S_DanceGroup_KickMember& msg, Callback<const GameMsg_S2C_DanceGroup_KickMemberRes&> handler);
    void SendMsgDanceGroupGetApplyList(
        const GameMsg_C2S_DanceGroup_GetApplyList& msg, Callback<const GameMsg_S2C_DanceGroup_GetApplyListRes&> handler);
    // Single and batch answers have separate reply types, so a handler for one cannot be passed to
    // the other.
    void SendMsgDanceGroupReplyApply(
        const GameMsg_C2S_DanceGroup_ReplyApply& msg, Callback<const GameMsg_S2C_DanceGroup_ReplyApplyRes&> handler);
    void SendMsgDanceGroupBatchReplyApply(
        const GameMsg_C2S_DanceGroup_BatchReplyApply& msg, Callback<const GameMsg_S2C_DanceGroup_BatchReplyApplyRes&> handler);
    // Registers for NotifyApplyInvalid, whatever the method's name suggests.
    void PushMsgDanceGroupeApplyNotAllowHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyApplyInvalid&> handler);
    void PushMsgDanceGroupeUpdateMemberInfoHandle(Callback<const GameMsg_S2C_DanceGroup_UpdateMemberInfo&> handler);
    void PushMsgDanceGroupeMemberInHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyMemberIn&> handler);
    // The counterpart of the MemberIn method above; the name is spelled without the M of Member.
    void PushMsgDanceGroupemberOutHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyMemberOut&> handler);
    // Registers for NotifyResetContribute; nothing in that message name speaks of building.
    void PushMsgDanceGroupMemberBuildHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyResetContribute&> handler);
    void SendMsgGetApplySetting(
        const GameMsg_C2S_DanceGroup_GetApplySetting& msg, Callback<const GameMsg_S2C_DanceGroup_GetApplySettingRes&> handler);
    void SendMsgDanceGroupUpdateApplySetting(const GameMsg_C2S_DanceGroup_UpdateApplySetting& msg,
        Callback<const GameMsg_S2C_DanceGroup_UpdateApplySettingRes&> handler);
    void SendMsgDanceGroupGetRecordList(
        const GameMsg_C2S_DanceGroup_GetRecordList& msg, Callback<const GameMsg_S2C_DanceGroup_GetRecordListRes&> handler);
    // Spelled Seng, unlike its neighbours, so a search for Send methods will not find it. It works
    // in the same request and reply shape.
    void SengMsgDanceGroupSign(const GameMsg_C2S_DanceGroup_Sign& msg, Callback<const GameMsg_S2C_DanceGroup_SignRes&> handler);
    void SendMsgDanceGroupDrawLots(
        const GameMsg_C2S_DanceGroup_DrawLots& msg, Callback<const GameMsg_S2C_DanceGroup_DrawLotsRes&> handler);
    void SendMsgUpdateFacility(
        const GameMsg_C2S_DanceGroup_UpdateFacility& msg, Callback<const GameMsg_S2C_DanceGroup_UpdateFacilityRes&> handler);
    // Separate from SendMsgUpdateFacility, whose handler takes the reply, and from the
    // SyncFacility push, which is a third message type.
    void PushMsgDanceGroupUpdateFacilityHandle(Callback<const GameMsg_S2C_DanceGroup_NotifyUpdateFacility&> handler);
    void SendMsgQuitDanceGroup(const GameMsg_C2S_DanceGroup_Quit& msg, Callback<const GameMsg_S2C_DanceGroup_QuitRes&> handler);
    // Applications have two pushes, one for a new one and one for a withdrawn one; a list shown on
    // screen needs both to stay current.
    void PushNotifyApply(Callback<const GameMsg_S2C_DanceGroup_NotifyApply&> handler);
    void PushNotifyCancelApply(Callback<const GameMsg_S2C_DanceGroup_NotifyCancelApply&> handler);
    // The reply type of this method, and those of the next three, are in the remover's list. After
    // RemoveAllDanceGroupRegisterMsg a pending answer no longer reaches its handler.
    void SendMsgDanceGroup_ThrowSoap(
        const GameMsg_C2S_DanceGroup_ThrowSoap& msg, Callback<const GameMsg_S2C_DanceGroup_ThrowSoapRes&> handler);
    void SendMsgDanceGroup_PickUpSoap(
        const GameMsg_C2S_DanceGroup_PickUpSoap& msg, Callback<const GameMsg_S2C_DanceGroup_PickUpSoapRes&> handler);
    // Named without the Send prefix, but it takes a request and a handler like the Send methods.
    void DanceGroupVote(const GameMsg_C2S_DanceGroup_Vote& msg, Callback<const GameMsg_S2C_DanceGroup_VoteRes&> handler);
    void DanceGroupRequestVote(
        const GameMsg_C2S_DanceGroup_RequestVotes& msg, Callback<const GameMsg_S2C_DanceGroup_RequestVotesRes&> handler);
    void SendMsgAddGodExp(const GameMsg_C2S_God_AddExp& msg, Callback<const GameMsg_S2C_God_AddExpRes&> handler);
    void SendMsgGodUpgrade(const GameMsg_C2S_God_Upgrade& msg, Callback<const GameMsg_S2C_God_UpgradeRes&> handler);
    // God_SyncLevel arrives unasked, apart from the replies to SendMsgAddGodExp and
    // SendMsgGodUpgrade.
    void PushNotifySyncGodExpAndLevel(Callback<const GameMsg_S2C_God_SyncLevel&> handler);
    void PushNotifySyncNewGod(Callback<const GameMsg_S2C_God_SyncID&> handler);
    void SendMsgGetSacrificeInfo(
        const GameMsg_C2S_God_GetSacrificeInfo& msg, Callback<const GameMsg_S2C_God_GetSacrificeInfoRes&> handler);
    // Takes SyncSacrificeInfo, a different type from the reply to SendMsgGetSacrificeInfo, so
    // showing and updating the same data needs two handlers.
    void PushNotifySyncSacrificeInfo(Callback<const GameMsg_S2C_God_SyncSacrificeInfo&> handler);
    void SendMsg_GetSacrificeRank(
        const GameMsg_C2S_God_GetSacrificeRank& msg, Callback<const GameMsg_S2C_God_GetSacrificeRankRes&> handler);
    void SendMsgGod_BuySacrificeCount(
        const GameMsg_C2S_God_BuySacrificeCount& msg, Callback<const GameMsg_S2C_God_BuySacrificeCountRes&> handler);
    void SendMsg_GetStageInfo(const GameMsg_C2S_God_GetStageInfo& msg, Callback<const GameMsg_S2C_God_GetStageInfoRes&> handler);
    void SendMsgGod_Sacrifice(const GameMsg_C2S_God_Sacrifice& msg, Callback<const GameMsg_S2C_God_SacrificeRes&> handler);
    // Rewards come by this push and not in the handler of SendMsgGod_Sacrifice, which takes
    // SacrificeRes.
    void PushStageReward(Callback<const GameMsg_S2C_God_SendStageReward&> handler);
    void SendMsgGetPrayInfo(const GameMsg_C2S_God_GetPrayInfo& msg, Callback<const GameMsg_S2C_God_GetPrayInfoRes&> handler);
    void SendMsgGodPray(const GameMsg_C2S_God_Pray& msg, Callback<const GameMsg_S2C_God_PrayRes&> handler);
    // In spite of the name, this and the next method only register a handler; neither sends
    // anything.
    void GodSyncBlessReward(Callback<const GameMsg_S2C_God_SyncBlessRewardID&> handler);
    void GodSyncBlessPoint(Callback<const GameMsg_S2C_God_SyncBlessPoint&> handler);
    // Forgets the push handlers and five replies. Register the pushes again after calling it if
    // they are still wanted, and keep its list in step with the push methods above.
    void RemoveAllDanceGroupRegisterMsg();
};

} // namespace GMClient
