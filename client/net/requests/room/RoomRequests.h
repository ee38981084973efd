/*
 * Sets out what the client can ask and hear about rooms, from the lobby through the dance round to
 * party games. RoomRequests holds no data: its methods send a request, register a callback for a
 * server message, or take both together. RoomMsgProcesser lists the receiving side as typed slots,
 * one for each S2C type declared here. Many changes split their outcome, with the failure callback
 * passed alongside the request and the success registered separately. Messages are only
 * forward-declared, so code that builds or reads one needs its protocol header.
 */
#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

// SendMsgEnterTaikoDance takes this enum by value, which works because the u8 base fixes its size.
// The base must agree with the full definition.
enum class EWorldTourTaikoType : u8;
// Requests are passed by const reference, so these declarations are enough for the signatures and
// changes to a message's fields do not touch this header.
struct GameMsg_C2S_ActionInviteeResponse;
struct GameMsg_C2S_ChangeDanceInfo;
struct GameMsg_C2S_ChangeDropSettings;
struct GameMsg_C2S_ChangeRoomHost;
struct GameMsg_C2S_ChangeRoomInfo;
struct GameMsg_C2S_ChangeRoomMoveType;
struct GameMsg_C2S_ChangeRoomPosState;
struct GameMsg_C2S_ChangeRoomRolePosLevel;
struct GameMsg_C2S_ChangeRoomRoleState;
struct GameMsg_C2S_ChangeRoomRoleType;
struct GameMsg_C2S_ChangeRoomTeamColor;
struct GameMsg_C2S_ChangeStarSignBoss;
struct GameMsg_C2S_CreateRoom;
struct GameMsg_C2S_DancingVote;
struct GameMsg_C2S_EndAction;
struct GameMsg_C2S_EnterHotSpring;
struct GameMsg_C2S_EnterLobby;
struct GameMsg_C2S_EnterRoom;
struct GameMsg_C2S_ExecuteAction;
struct GameMsg_C2S_ExitLobby;
struct GameMsg_C2S_GetInviteeList;
struct GameMsg_C2S_GetRoomList;
struct GameMsg_C2S_GodBless_Cancel;
struct GameMsg_C2S_GodBless_Join;
struct GameMsg_C2S_InvitePlayer;
struct GameMsg_C2S_KickPlayer;
struct GameMsg_C2S_ObjectInterection;
struct GameMsg_C2S_PartyBulletScreen;
struct GameMsg_C2S_PartyFly;
struct GameMsg_C2S_PartyGameStart;
struct GameMsg_C2S_PartyGameWish;
struct GameMsg_C2S_PlayerMoveTo;
struct GameMsg_C2S_PreparingProgress;
struct GameMsg_C2S_QuickEnterRoom;
struct GameMsg_C2S_QuitHalfway;
struct GameMsg_C2S_QuitRoom;
struct GameMsg_C2S_RequestToStart;
struct GameMsg_C2S_StartWedding;
struct GameMsg_C2S_SwitchRoom;
struct GameMsg_C2S_SyncRoundMark;
struct GameMsg_C2S_TraceRoomRole;
struct GameMsg_C2S_UpdateEffect;
struct GameMsg_C2S_WaitToEnd;
struct GameMsg_C2S_WaitToStart;
// The S2C types serve only as template arguments, to MsgSlot directly and to Callback by
// reference, so they can stay incomplete here. Each one has a slot in RoomMsgProcesser; a new
// message needs both lines.
struct GameMsg_S2C_ActionInviteeResponseRes;
struct GameMsg_S2C_BabyExecuteActionRes;
struct GameMsg_S2C_ChangeBabyViewRes;
struct GameMsg_S2C_ChangeDanceInfoFail;
struct GameMsg_S2C_ChangeDanceInfoSuc;
struct GameMsg_S2C_ChangeDropSettingsRes;
struct GameMsg_S2C_ChangeRoomHostFail;
struct GameMsg_S2C_ChangeRoomHostSuc;
struct GameMsg_S2C_ChangeRoomInfoFail;
struct GameMsg_S2C_ChangeRoomInfoSuc;
struct GameMsg_S2C_ChangeRoomMoveType;
struct GameMsg_S2C_ChangeRoomPosStateFail;
struct GameMsg_S2C_ChangeRoomPosStateSuc;
struct GameMsg_S2C_ChangeRoomRolePosLevelFail;
struct GameMsg_S2C_ChangeRoomRolePosLevelSuc;
struct GameMsg_S2C_ChangeRoomRoleStateFail;
struct GameMsg_S2C_ChangeRoomRoleStateSuc;
struct GameMsg_S2C_ChangeRoomRoleTypeFail;
struct GameMsg_S2C_ChangeRoomRoleTypeSuc;
struct GameMsg_S2C_ChangeRoomTeamColorFail;
struct GameMsg_S2C_ChangeRoomTeamColorSuc;
struct GameMsg_S2C_ChangeStarSignBossFail;
struct GameMsg_S2C_ChangeStarSignBossSuc;
struct GameMsg_S2C_ChangeTeamTypeSuc;
struct GameMsg_S2C_CollectMusic_ModifyRes;
struct GameMsg_S2C_CollectMusic_Sync;
struct GameMsg_S2C_CreateRoomFail;
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_DancePartyPrepareMatch;
struct GameMsg_S2C_DancingReward;
struct GameMsg_S2C_DancingTargetResult;
struct GameMsg_S2C_EndDancing;
struct GameMsg_S2C_EnterDancingScene;
struct GameMsg_S2C_EnterHotSpringRes;
struct GameMsg_S2C_EnterRoomFail;
struct GameMsg_S2C_EnterTaikoRes;
struct GameMsg_S2C_ExecuteActionRes;
struct GameMsg_S2C_GetInviteeListFail;
struct GameMsg_S2C_GetInviteeListSuc;
struct GameMsg_S2C_GetRoomListRes;
struct GameMsg_S2C_GodBless_JoinFail;
struct GameMsg_S2C_GodBless_JoinSuc;
struct GameMsg_S2C_InvitePlayerRes;
struct GameMsg_S2C_KickPlayerFail;
struct GameMsg_S2C_NotifyActionInvitee;
struct GameMsg_S2C_NotifyDancingKick;
struct GameMsg_S2C_NotifyDancingVote;
struct GameMsg_S2C_NotifyDropStars;
struct GameMsg_S2C_NotifyEndAction;
struct GameMsg_S2C_NotifyEnterHotSpring;
struct GameMsg_S2C_NotifyEnterPlayer;
struct GameMsg_S2C_NotifyEnterTaiko;
struct GameMsg_S2C_NotifyExecuteAction;
struct GameMsg_S2C_NotifyInvitee;
struct GameMsg_S2C_NotifyObjectInterection;
struct GameMsg_S2C_NotifyPartyBulletScreen;
struct GameMsg_S2C_NotifyPartyFly;
struct GameMsg_S2C_NotifyPartyGameEnd;
struct GameMsg_S2C_NotifyPartyGameStart;
struct GameMsg_S2C_NotifyPartyGameWish;
struct GameMsg_S2C_NotifyPartyPlayer;
struct GameMsg_S2C_NotifyPartyStart;
struct GameMsg_S2C_NotifyQuitePlayer;
struct GameMsg_S2C_OnPlayerChangeBeautyInfo;
struct GameMsg_S2C_PartyBulletScreenRes;
struct GameMsg_S2C_PartyFlyRes;
struct GameMsg_S2C_PartyGameStartRes;
struct GameMsg_S2C_PartyGameWishRes;
struct GameMsg_S2C_PartyStartRes;
struct GameMsg_S2C_PlayerMoveTo;
struct GameMsg_S2C_Preparing;
struct GameMsg_S2C_PreparingProgress;
struct GameMsg_S2C_QuickEnterRoomFail;
struct GameMsg_S2C_QuitHalfway;
struct GameMsg_S2C_QuitRoomFail;
struct GameMsg_S2C_QuitRoomSuc;
struct GameMsg_S2C_ReconnectRoomFail;
struct GameMsg_S2C_RequestToStartFail;
struct GameMsg_S2C_StartDancing;
struct GameMsg_S2C_StartWeddingFail;
struct GameMsg_S2C_StartWeddingSuc;
struct GameMsg_S2C_SwitchRoomFail;
struct GameMsg_S2C_SyncRoundMark;
struct GameMsg_S2C_SyncStarSignBossInfo;
struct GameMsg_S2C_TraceRoomRoleRes;
struct GameMsg_S2C_UpdateEffect;
struct GameMsg_S2C_UseBombGasRes;

// Every slot has a different message type, so the type alone identifies a slot. Go by that type
// when looking one up, as the field names follow several styles and some use other words than the
// message does.
struct RoomMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetRoomListRes> getRoomListResCallback;
    // The single success slot for getting into a room. Creating, entering, quick entering,
    // switching, tracing and reconnecting all name GameMsg_S2C_CreateRoomSuc as their success
    // type, while their other replies have separate slots.
    MsgSlot<GameMsg_S2C_CreateRoomSuc> createRoomSucCallback;
    MsgSlot<GameMsg_S2C_CreateRoomFail> createRoomFailedCallback;
    MsgSlot<GameMsg_S2C_EnterRoomFail> enterRoomFailedCallback;
    MsgSlot<GameMsg_S2C_NotifyEnterPlayer> enterPlayerHandle;
    MsgSlot<GameMsg_S2C_QuickEnterRoomFail> quickEnterRoomFailCallback;
    MsgSlot<GameMsg_S2C_SwitchRoomFail> switchRoomFailCallback;
    // Quitting splits its outcome: this success type is registered on its own, while the failure
    // in the next slot is passed with SendMsgQuitRoom.
    MsgSlot<GameMsg_S2C_QuitRoomSuc> quitRoomSucHandle;
    MsgSlot<GameMsg_S2C_QuitRoomFail> quitRoomFailedCallback;
    MsgSlot<GameMsg_S2C_KickPlayerFail> kickPlayerFail;
    MsgSlot<GameMsg_S2C_NotifyQuitePlayer> quitPlayerHandle;
    MsgSlot<GameMsg_S2C_GetInviteeListSuc> getInviteeListSuc;
    MsgSlot<GameMsg_S2C_GetInviteeListFail> getInviteeListFail;
    MsgSlot<GameMsg_S2C_InvitePlayerRes> inviteePlayerRes;
    MsgSlot<GameMsg_S2C_NotifyInvitee> inviteeHandle;
    MsgSlot<GameMsg_S2C_TraceRoomRoleRes> traceRoomRoleRes;
    MsgSlot<GameMsg_S2C_ReconnectRoomFail> ReconnectRoomFail;
    // From here to the star sign boss slots, most settings come as a Suc and Fail pair. The Suc
    // type belongs to a Register or Reg method and the Fail type to the request that can be
    // refused.
    MsgSlot<GameMsg_S2C_ChangeRoomInfoSuc> changeRoomInfoSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomInfoFail> changeRoomInfoFail;
    MsgSlot<GameMsg_S2C_ChangeRoomHostSuc> changeRoomHostSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomHostFail> changeRoomHostFail;
    MsgSlot<GameMsg_S2C_ChangeRoomPosStateSuc> changeRoomPosStateSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomPosStateFail> changeRoomPosStateFail;
    MsgSlot<GameMsg_S2C_ChangeDanceInfoSuc> changeDanceInfoSucHandle;
    // A success type with no Fail partner and no request of its own in RoomRequests; it is only
    // listened for.
    MsgSlot<GameMsg_S2C_ChangeTeamTypeSuc> changeTeamTypeSucHandle;
    MsgSlot<GameMsg_S2C_ChangeDanceInfoFail> changeDanceInfoFail;
    MsgSlot<GameMsg_S2C_ChangeRoomRoleTypeSuc> changeRoomRoleTypeSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomRoleTypeFail> changeRoomRoleTypeFail;
    MsgSlot<GameMsg_S2C_ChangeRoomTeamColorSuc> changeRoomTeamColorSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomTeamColorFail> changeRoomTeamColorFail;
    MsgSlot<GameMsg_S2C_ChangeRoomRoleStateSuc> changeRoomRoleStateSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomRoleStateFail> changeRoomRoleStateFail;
    MsgSlot<GameMsg_S2C_ChangeRoomRolePosLevelSuc> changeRoomRolePosLevelSucHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomRolePosLevelFail> changeRoomRolePosLevelFailHandle;
    // One Res type stands for the whole outcome here, unlike the Suc and Fail pairs around it.
    MsgSlot<GameMsg_S2C_ChangeDropSettingsRes> changeDropSettingsRes;
    MsgSlot<GameMsg_S2C_NotifyDropStars> dropStarsHandle;
    MsgSlot<GameMsg_S2C_StartWeddingSuc> startWeddingSucHandle;
    MsgSlot<GameMsg_S2C_StartWeddingFail> startWeddingFailHandle;
    MsgSlot<GameMsg_S2C_ChangeStarSignBossSuc> changeStarSignBossSucHandle;
    MsgSlot<GameMsg_S2C_ChangeStarSignBossFail> changeStarSignBossFailHandle;
    // Only a refusal is typed as the reply to a start request. Later stages of the round have
    // their own messages, beginning with the slots below.
    MsgSlot<GameMsg_S2C_RequestToStartFail> requestToStartFail;
    MsgSlot<GameMsg_S2C_Preparing> dancePreparingHandle;
    MsgSlot<GameMsg_S2C_PreparingProgress> dancePreparingProgressHandle;
    MsgSlot<GameMsg_S2C_EnterDancingScene> enterDancingSceneHandle;
    MsgSlot<GameMsg_S2C_StartDancing> startDancingHandle;
    MsgSlot<GameMsg_S2C_NotifyDancingVote> dancingVoteHandle;
    MsgSlot<GameMsg_S2C_SyncRoundMark> syncRoundMarkHandle;
    MsgSlot<GameMsg_S2C_UpdateEffect> updateEffectHandle;
    MsgSlot<GameMsg_S2C_DancingReward> dancingRewardHandle;
    MsgSlot<GameMsg_S2C_EndDancing> endDancingHandle;
    MsgSlot<GameMsg_S2C_QuitHalfway> quitHalfwayHandle;
    MsgSlot<GameMsg_S2C_NotifyDancingKick> dancingKickHandle;
    MsgSlot<GameMsg_S2C_DancingTargetResult> dancingTargetResultHandle;
    // The field speaks of round marks, but the message is GameMsg_S2C_SyncStarSignBossInfo,
    // distinct from the GameMsg_S2C_SyncRoundMark slot above.
    MsgSlot<GameMsg_S2C_SyncStarSignBossInfo> roomBossRoundMarkInfoHandle;
    MsgSlot<GameMsg_S2C_DancePartyPrepareMatch> onPushMsgMatchDanPartyPlayerSuc;
    MsgSlot<GameMsg_S2C_PlayerMoveTo> playerMoveToHandle;
    MsgSlot<GameMsg_S2C_ChangeRoomMoveType> changeRoomMoveTypeHandle;
    MsgSlot<GameMsg_S2C_NotifyObjectInterection> onPushMsgObjectInterection;
    // AniCard in these five fields corresponds to Action in the protocol: a Res answers this
    // client's own request, and a Notify type is registered for separately.
    MsgSlot<GameMsg_S2C_ExecuteActionRes> execAniCardHandle;
    MsgSlot<GameMsg_S2C_NotifyExecuteAction> notifyExecAniCardHandle;
    MsgSlot<GameMsg_S2C_NotifyActionInvitee> recvAniCardInviteHandle;
    MsgSlot<GameMsg_S2C_ActionInviteeResponseRes> recvAniCardInviteResHandle;
    MsgSlot<GameMsg_S2C_NotifyEndAction> roomRemoveAniCardHandle;
    MsgSlot<GameMsg_S2C_EnterHotSpringRes> enterHotSpringRes;
    MsgSlot<GameMsg_S2C_NotifyEnterHotSpring> notifyEnterHotSpring;
    MsgSlot<GameMsg_S2C_GodBless_JoinSuc> godBlessJoinSuc;
    MsgSlot<GameMsg_S2C_GodBless_JoinFail> godBlessJoinFail;
    // A data member here, though RoomRequests has a method of the same name. They belong to
    // different types and do not clash.
    MsgSlot<GameMsg_S2C_CollectMusic_Sync> OnSyncCollectMusic;
    MsgSlot<GameMsg_S2C_CollectMusic_ModifyRes> OnModifyCollectMusicRes;
    MsgSlot<GameMsg_S2C_BabyExecuteActionRes> BabyExecuteActionRes;
    // The message is named as a Res, yet RoomRequests takes its callback through
    // RegNotifyChangeBabyView and not with the request.
    MsgSlot<GameMsg_S2C_ChangeBabyViewRes> notifyChangeBabyView;
    MsgSlot<GameMsg_S2C_EnterTaikoRes> onEnterTaikoRes;
    MsgSlot<GameMsg_S2C_NotifyEnterTaiko> notifyEnterTaiko;
    MsgSlot<GameMsg_S2C_OnPlayerChangeBeautyInfo> OnPlayerChangeBeautyInfo;
    MsgSlot<GameMsg_S2C_UseBombGasRes> UseBombGasRes;
    // The party features repeat one pattern: an on...Res slot for the answer to a request and a
    // notify slot for the matching broadcast type. The game end and party player slots have only
    // the notify half.
    MsgSlot<GameMsg_S2C_PartyStartRes> onPartyStartRes;
    MsgSlot<GameMsg_S2C_NotifyPartyStart> notifyPartyStart;
    MsgSlot<GameMsg_S2C_PartyGameStartRes> onPartyGameStartRes;
    MsgSlot<GameMsg_S2C_NotifyPartyGameStart> notifyPartyGameStart;
    MsgSlot<GameMsg_S2C_PartyGameWishRes> onPartyGameWishRes;
    MsgSlot<GameMsg_S2C_NotifyPartyGameWish> notifyPartyGameWish;
    MsgSlot<GameMsg_S2C_NotifyPartyGameEnd> notifyPartyGameEnd;
    MsgSlot<GameMsg_S2C_PartyBulletScreenRes> onPartyBulletScreenRes;
    MsgSlot<GameMsg_S2C_NotifyPartyBulletScreen> notifyPartyBulletScreen;
    MsgSlot<GameMsg_S2C_NotifyPartyPlayer> notifyPartyPlayer;
    MsgSlot<GameMsg_S2C_PartyFlyRes> onPartyFlyRes;
    MsgSlot<GameMsg_S2C_NotifyPartyFly> notifyPartyFly;

    // Declared without a body, so the constructor can be defined where the message types are
    // complete.
    RoomMsgProcesser();
};

// Callbacks are taken by value, so a caller can move them in. A method with a Suc and a Fail
// callback expects one outcome or the other, and code that must run after both has to be put in
// both.
class RoomRequests {
public:
    // Lobby, rooms and players
    void SendMsgEnterLobby(const GameMsg_C2S_EnterLobby& msg);
    // Takes no callback, so the caller gets no answer through this call.
    void SendMsgExitLobby(const GameMsg_C2S_ExitLobby& msg);
    // The single Res callback receives the reply whatever it holds; no separate failure type is
    // declared for the list.
    void SendMsgGetRoomList(const GameMsg_C2S_GetRoomList& msg, Callback<const GameMsg_S2C_GetRoomListRes&> handler);
    // Success comes first and failure second, an order kept by the enter, quick enter and switch
    // calls below.
    void SendMsgCreateRoom(const GameMsg_C2S_CreateRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
        Callback<const GameMsg_S2C_CreateRoomFail&> onFail);
    // Success arrives as GameMsg_S2C_CreateRoomSuc, the same type as for a created room, so one
    // handler can set up the room for both. Only the failure type is specific to entering.
    void SendMsgEnterRoom(const GameMsg_C2S_EnterRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
        Callback<const GameMsg_S2C_EnterRoomFail&> onFail);
    void RegisterNotifyEnterPlayerHandle(Callback<const GameMsg_S2C_NotifyEnterPlayer&> handler);
    // Shares the success type with SendMsgEnterRoom but fails with its own message, so a handler
    // for GameMsg_S2C_EnterRoomFail does not fit here.
    void SendMsgQuickEnterRoom(const GameMsg_C2S_QuickEnterRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
        Callback<const GameMsg_S2C_QuickEnterRoomFail&> onFail);
    // Switching also ends in GameMsg_S2C_CreateRoomSuc, so its success handler receives a new room
    // in the same form as a first entry.
    void SendMsgSwitchRoom(const GameMsg_C2S_SwitchRoom& msg, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc,
        Callback<const GameMsg_S2C_SwitchRoomFail&> onFail);
    // Only a refusal comes back through this handler. To learn that the quit succeeded, register
    // with RegisterNotifyQuitRoomSucHandle, preferably before sending.
    void SendMsgQuitRoom(const GameMsg_C2S_QuitRoom& msg, Callback<const GameMsg_S2C_QuitRoomFail&> handler);
    void RegisterNotifyQuitRoomSucHandle(Callback<const GameMsg_S2C_QuitRoomSuc&> handler);
    // The handler hears about failure only, so its silence does not by itself show that the kick
    // has been carried out.
    void SendMsgKickPlayer(const GameMsg_C2S_KickPlayer& msg, Callback<const GameMsg_S2C_KickPlayerFail&> handler);
    void RegisterNotifyPushQuitPlayer(Callback<const GameMsg_S2C_NotifyQuitePlayer&> handler);
    // Both outcomes are passed with the call, so nothing needs registering beforehand.
    void SendMsgGetInviteeList(const GameMsg_C2S_GetInviteeList& msg, Callback<const GameMsg_S2C_GetInviteeListSuc&> onSuc,
        Callback<const GameMsg_S2C_GetInviteeListFail&> onFail);
    // One Res type covers the answer to the sender. Invitations that arrive from others use
    // RegisterNotifyInviteeHandle and a different message.
    void SendMsgInviteePlayer(const GameMsg_C2S_InvitePlayer& msg, Callback<const GameMsg_S2C_InvitePlayerRes&> handler);
    void RegisterNotifyInviteeHandle(Callback<const GameMsg_S2C_NotifyInvitee&> handler);
    // Works on the whole room family through kRoomFamily.ForgetPushes, not on one caller's
    // handlers. Any part of the client that still wants room pushes afterwards must register
    // again.
    void RemoveAllRoomPushRegisterMsg();
    // The callback order differs from the other entry calls: the trace result comes first and the
    // room success second. Tracing has its own answer and may also lead to a
    // GameMsg_S2C_CreateRoomSuc.
    void SendMsgTraceRoomRole(const GameMsg_C2S_TraceRoomRole& msg, Callback<const GameMsg_S2C_TraceRoomRoleRes&> onRes,
        Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc);
    // Takes a position instead of a ready message, so callers need no request type. Success has
    // the same form as an ordinary entry, which lets the room be set up by the same handler.
    void SendMsg_ReconnectRoom(
        Vec3 pos, Callback<const GameMsg_S2C_CreateRoomSuc&> onSuc, Callback<const GameMsg_S2C_ReconnectRoomFail&> onFail);

    // Settings, seats and roles
    void SendMsgChangeRoomInfo(const GameMsg_C2S_ChangeRoomInfo& msg, Callback<const GameMsg_S2C_ChangeRoomInfoFail&> handler);
    // Holds the success half of SendMsgChangeRoomInfo, whose own handler sees only failures.
    // Screens that show room settings should update from here, not from the act of sending.
    void RegisterNotifyChangeRoomInfoSuc(Callback<const GameMsg_S2C_ChangeRoomInfoSuc&> handler);
    // The handler reports a refused change of host; an accepted one is delivered through
    // RegisterNotifyChangeRoomHostSuc.
    void SendMsgChangeRoomHost(const GameMsg_C2S_ChangeRoomHost& msg, Callback<const GameMsg_S2C_ChangeRoomHostFail&> handler);
    void RegisterNotifyChangeRoomHostSuc(Callback<const GameMsg_S2C_ChangeRoomHostSuc&> handler);
    // Failure only, as with the other settings. The success registration is named
    // RegisterNotifyRoomPosStateSuc, without the word Change.
    void SendMsgChangeRoomPosState(
        const GameMsg_C2S_ChangeRoomPosState& msg, Callback<const GameMsg_S2C_ChangeRoomPosStateFail&> handler);
    void RegisterNotifyRoomPosStateSuc(Callback<const GameMsg_S2C_ChangeRoomPosStateSuc&> handler);
    // A refusal comes back here, while an accepted change goes to RegisterNotifyDanceInfoSuc.
    void SendMsgChangeDanceInfo(const GameMsg_C2S_ChangeDanceInfo& msg, Callback<const GameMsg_S2C_ChangeDanceInfoFail&> handler);
    void RegisterNotifyDanceInfoSuc(Callback<const GameMsg_S2C_ChangeDanceInfoSuc&> handler);
    // No request in this class is paired with this message, so registering is the only way to hear
    // of a team type change.
    void RegisterNotifyChangeTeamTypeSuc(Callback<const GameMsg_S2C_ChangeTeamTypeSuc&> handler);
    // Role type, role state and role position level are three separate changes with separate
    // messages; a handler for one hears nothing of the others.
    void SendMsgChangeRoomRoleType(
        const GameMsg_C2S_ChangeRoomRoleType& msg, Callback<const GameMsg_S2C_ChangeRoomRoleTypeFail&> handler);
    void RegisterNotifyChangeRoomRoleTypeSuc(Callback<const GameMsg_S2C_ChangeRoomRoleTypeSuc&> handler);
    void SendMsgChangeRoomTeamColor(
        const GameMsg_C2S_ChangeRoomTeamColor& msg, Callback<const GameMsg_S2C_ChangeRoomTeamColorFail&> handler);
    void RegisterNotifyChangeRoomTeamColorSuc(Callback<const GameMsg_S2C_ChangeRoomTeamColorSuc&> handler);
    void SendMsgChangeRoomRoleState(
        const GameMsg_C2S_ChangeRoomRoleState& msg, Callback<const GameMsg_S2C_ChangeRoomRoleStateFail&> handler);
    void RegisterNotifyChangeRoomRoleStateSuc(Callback<const GameMsg_S2C_ChangeRoomRoleStateSuc&> handler);
    // Breaks the settings pattern: the Res callback receives the whole outcome, so there is no
    // success registration to pair with it.
    void SendMsgChangeDropSettings(
        const GameMsg_C2S_ChangeDropSettings& msg, Callback<const GameMsg_S2C_ChangeDropSettingsRes&> handler);
    // Listens for GameMsg_S2C_NotifyDropStars, not for the result of SendMsgChangeDropSettings.
    void RegisterNotifyDropStar(Callback<const GameMsg_S2C_NotifyDropStars&> handler);
    void SendMsgChangeRoomRolePosLevel(
        const GameMsg_C2S_ChangeRoomRolePosLevel& msg, Callback<const GameMsg_S2C_ChangeRoomRolePosLevelFail&> handler);
    void RegNotifyChangeRoomRolePosLevelSuc(Callback<const GameMsg_S2C_ChangeRoomRolePosLevelSuc&> handler);
    // Reports a refused start only; the accepted start is delivered to RegNotifyStartWeddingSuc.
    void SendMsgStartWedding(const GameMsg_C2S_StartWedding& msg, Callback<const GameMsg_S2C_StartWeddingFail&> handler);
    void RegNotifyStartWeddingSuc(Callback<const GameMsg_S2C_StartWeddingSuc&> handler);
    // Reports a refused choice of boss. The accepted choice goes to RegNotifyStarSignBossSuc, and
    // boss info during play to RegPushMsgRoomBossRoundMarkInfoHandle.
    void SendMsgChangeStarSignBoss(
        const GameMsg_C2S_ChangeStarSignBoss& msg, Callback<const GameMsg_S2C_ChangeStarSignBossFail&> handler);
    void RegNotifyStarSignBossSuc(Callback<const GameMsg_S2C_ChangeStarSignBossSuc&> handler);

    // The dance round
    void SendMsgRequestToStart(const GameMsg_C2S_RequestToStart& msg, Callback<const GameMsg_S2C_RequestToStartFail&> handler);
    // The start request carries only a failure handler, so the move into preparation has to be
    // picked up by registering here.
    void RegisterNotifyDancePreparing(Callback<const GameMsg_S2C_Preparing&> handler);
    // Sends progress one way. The S2C message of the same name comes back through
    // RegisterNotifyPreparingProgress, so the two types differ only in direction.
    void SendMsgPreparingProgress(const GameMsg_C2S_PreparingProgress& msg);
    void RegisterNotifyPreparingProgress(Callback<const GameMsg_S2C_PreparingProgress&> handler);
    // Has no callback. Entering the scene and starting to dance are separate messages with
    // separate registrations, and a caller that needs both must register for both.
    void SendMsgWaitToStart(const GameMsg_C2S_WaitToStart& msg);
    void RegisterNotifyEnterDancingScene(Callback<const GameMsg_S2C_EnterDancingScene&> handler);
    void RegisterNotifyStartDancing(Callback<const GameMsg_S2C_StartDancing&> handler);
    void SendMsgDancingVote(const GameMsg_C2S_DancingVote& msg);
    void RegisterNotifyDancingVote(Callback<const GameMsg_S2C_NotifyDancingVote&> handler);
    // Named as a report, but the message sent is GameMsg_C2S_SyncRoundMark; its S2C counterpart is
    // heard through RegisterNotifySyncRoundMark.
    void SendMsgReportRoundMark(const GameMsg_C2S_SyncRoundMark& msg);
    void RegisterNotifySyncRoundMark(Callback<const GameMsg_S2C_SyncRoundMark&> handler);
    void SendMsgUpdateEffect(const GameMsg_C2S_UpdateEffect& msg);
    void RegisterNotifyUpdateEffect(Callback<const GameMsg_S2C_UpdateEffect&> handler);
    // Sends without a handler. Rewards and the end of dancing arrive as two different messages
    // through the registrations below, so code should not assume that one implies the other.
    void SendMsgWaitToEnd(const GameMsg_C2S_WaitToEnd& msg);
    void RegisterNotifyDancingReward(Callback<const GameMsg_S2C_DancingReward&> handler);
    void RegisterNotifyEndDancing(Callback<const GameMsg_S2C_EndDancing&> handler);
    // Takes no callback; GameMsg_S2C_QuitHalfway is heard only by registering with
    // RegisterNotifyQuitHalfway.
    void SendMsgQuitHalfway(const GameMsg_C2S_QuitHalfway& msg);
    void RegisterNotifyQuitHalfway(Callback<const GameMsg_S2C_QuitHalfway&> handler);
    void RegisterNotifyDancingKick(Callback<const GameMsg_S2C_NotifyDancingKick&> handler);
    void RegisterNotifyDancingTargetResult(Callback<const GameMsg_S2C_DancingTargetResult&> handler);
    // Delivers GameMsg_S2C_SyncStarSignBossInfo, which is not the message behind
    // RegisterNotifySyncRoundMark in spite of the similar name.
    void RegPushMsgRoomBossRoundMarkInfoHandle(Callback<const GameMsg_S2C_SyncStarSignBossInfo&> handler);
    // Neither this call nor its cancel takes arguments or a callback. A match is reported through
    // PushMsgMatchDanPartyPlayerSucHandle, so that handler should be registered before asking.
    void SendMsgMatchDanPartyPlayer();
    void SendMsgCancelMatchDanPartyPlayer();
    // Registers a handler and sends nothing, despite its PushMsg prefix.
    void PushMsgMatchDanPartyPlayerSucHandle(Callback<const GameMsg_S2C_DancePartyPrepareMatch&> handler);

    // Actions and side features
    void SendMsgPlayerMoveTo(const GameMsg_C2S_PlayerMoveTo& msg);
    // Listens for the S2C form of the movement message; SendMsgPlayerMoveTo itself takes no
    // handler for a result.
    void RegisterNotifyPlayerMoveTo(Callback<const GameMsg_S2C_PlayerMoveTo&> handler);
    void SendMsgChangeRoomMoveType(const GameMsg_C2S_ChangeRoomMoveType& msg);
    void RegisterNotifyChangeRoomMoveType(Callback<const GameMsg_S2C_ChangeRoomMoveType&> handler);
    // The handler gets the direct answer to this request. Executed actions announced by the server
    // use another type and go to RegPushMsgRoomNotifyExecAniCard.
    void SendMsgRoomExecAniCard(const GameMsg_C2S_ExecuteAction& msg, Callback<const GameMsg_S2C_ExecuteActionRes&> handler);
    void RegPushMsgRoomNotifyExecAniCard(Callback<const GameMsg_S2C_NotifyExecuteAction&> handler);
    void RegPushMsgRecvAniCardInvite(Callback<const GameMsg_S2C_NotifyActionInvitee&> handler);
    // Answers an invitation of the kind delivered by RegPushMsgRecvAniCardInvite, so that
    // registration is what gives the client something to answer.
    void SendMsgRecvAniCardInviteRes(
        const GameMsg_C2S_ActionInviteeResponse& msg, Callback<const GameMsg_S2C_ActionInviteeResponseRes&> handler);
    // Sends GameMsg_C2S_EndAction with no handler; the removal is heard as
    // GameMsg_S2C_NotifyEndAction through RegPushMsgRemoveAniCard.
    void SendMsgRoomRemoveAniCard(const GameMsg_C2S_EndAction& msg);
    void RegPushMsgRemoveAniCard(Callback<const GameMsg_S2C_NotifyEndAction&> handler);
    // Registers for a notification and sends nothing, despite the Res prefix.
    // SendMsgObjectInterection is the sending half and has no callback.
    void ResMsgObjectInterection(Callback<const GameMsg_S2C_NotifyObjectInterection&> handler);
    void SendMsgObjectInterection(const GameMsg_C2S_ObjectInterection& msg);
    void OnSyncCollectMusic(Callback<const GameMsg_S2C_CollectMusic_Sync&> handler);
    // Takes plain values instead of a message, with the direct answer in the Res callback. The
    // synced collection is a different message, heard through OnSyncCollectMusic.
    void SendMsgModifyCollectMusic(u32 musicId, bool collect, Callback<const GameMsg_S2C_CollectMusic_ModifyRes&> handler);
    // Joining passes both outcomes with the call, while SendMsgGodBlessCancle takes no handler at
    // all.
    void SendMsgGodBlessJoin(const GameMsg_C2S_GodBless_Join& msg, Callback<const GameMsg_S2C_GodBless_JoinSuc&> onSuc,
        Callback<const GameMsg_S2C_GodBless_JoinFail&> onFail);
    void SendMsgGodBlessCancle(const GameMsg_C2S_GodBless_Cancel& msg);
    // Both ids are u32, so swapping them still compiles: the baby comes first and the action
    // second.
    void SendMsg_BabyExecuteAction(u32 babyID, u32 actionID, Callback<const GameMsg_S2C_BabyExecuteActionRes&> handler);
    void SendMsg_EnterHotSpring(const GameMsg_C2S_EnterHotSpring& msg, Callback<const GameMsg_S2C_EnterHotSpringRes&> handler);
    void RegNotifyEnterHotSpring(Callback<const GameMsg_S2C_NotifyEnterHotSpring&> handler);
    // Sends the wanted view without a handler. GameMsg_S2C_ChangeBabyViewRes is delivered through
    // RegNotifyChangeBabyView.
    void SendMsg_ChangeBabyView(bool babyView);
    void RegNotifyChangeBabyView(Callback<const GameMsg_S2C_ChangeBabyViewRes&> handler);
    // The position is a u8 and wraps without an error: 256 becomes 0 and 257 becomes 1. Callers
    // must keep it within 0 to 255 before the call.
    void SendMsgEnterTaikoDance(EWorldTourTaikoType type, u8 pos, Callback<const GameMsg_S2C_EnterTaikoRes&> handler);
    void RegNotifyEnterTaikoDance(Callback<const GameMsg_S2C_NotifyEnterTaiko&> handler);
    // Only listens; no request in this class is paired with the beauty info message.
    void RegMsg_OnPlayerChangeBeautyInfo(Callback<const GameMsg_S2C_OnPlayerChangeBeautyInfo&> handler);
    // Takes no handler, so its Res message must be picked up through RegMsg_UseBombGasRes.
    void SendMsg_UseBombGas();
    void RegMsg_UseBombGasRes(Callback<const GameMsg_S2C_UseBombGasRes&> handler);

    // Party games
    void SendMsgPartyStart(Callback<const GameMsg_S2C_PartyStartRes&> handler);
    // Hears the Notify type only. The direct answer to SendMsgPartyStart is a different message
    // and goes to the handler passed there.
    void RegNotifyPartyStart(Callback<const GameMsg_S2C_NotifyPartyStart&> handler);
    // Starts a game with its own message and reply, apart from SendMsgPartyStart, which takes no
    // message. Handlers for the two are not interchangeable.
    void SendMsgPartyGameStart(const GameMsg_C2S_PartyGameStart& msg, Callback<const GameMsg_S2C_PartyGameStartRes&> handler);
    void RegNotifyPartyGameStart(Callback<const GameMsg_S2C_NotifyPartyGameStart&> handler);
    void SendMsgPartyGameWish(const GameMsg_C2S_PartyGameWish& msg, Callback<const GameMsg_S2C_PartyGameWishRes&> handler);
    void RegNotifyPartyGameWish(Callback<const GameMsg_S2C_NotifyPartyGameWish&> handler);
    // The end of a game has no matching request here and is known only by listening.
    void RegNotifyPartyGameEnd(Callback<const GameMsg_S2C_NotifyPartyGameEnd&> handler);
    // The handler covers the sender's own reply. Text announced by the server comes through
    // RegNotifyPartyBulletScreen, so showing a line from both handlers could show it twice.
    void SendMsgPartyBulletScreen(
        const GameMsg_C2S_PartyBulletScreen& msg, Callback<const GameMsg_S2C_PartyBulletScreenRes&> handler);
    void RegNotifyPartyBulletScreen(Callback<const GameMsg_S2C_NotifyPartyBulletScreen&> handler);
    void RegNotifyPartyPlayer(Callback<const GameMsg_S2C_NotifyPartyPlayer&> handler);
    // Follows the same split: the direct result goes to this handler and the announcement to
    // RegNotifyPartyFly.
    void SendMsgPartyFly(const GameMsg_C2S_PartyFly& msg, Callback<const GameMsg_S2C_PartyFlyRes&> handler);
    void RegNotifyPartyFly(Callback<const GameMsg_S2C_NotifyPartyFly&> handler);
};

} // namespace GMClient
