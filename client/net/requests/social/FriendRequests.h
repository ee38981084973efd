#pragma once
#include "client/net/MsgProcesser.h"

namespace GMClient {

struct GameMSG_C2S_BatchReplyApplication;
struct GameMSG_S2C_BatchReplyApplicationRes;
struct GameMSG_S2C_BeRefuseApplication;
struct GameMsg_C2S_AcceptApplication;
struct GameMsg_C2S_AddBlacklist;
struct GameMsg_C2S_BatchFriendApplication;
struct GameMsg_C2S_FindPlayer;
struct GameMsg_C2S_FriendApplication;
struct GameMsg_C2S_GetRecentlyDanceMate;
struct GameMsg_C2S_GetRecommendFriends;
struct GameMsg_C2S_MakeLikeOrDislike;
struct GameMsg_C2S_RefuseApplication;
struct GameMsg_C2S_RemoveBlacklist;
struct GameMsg_C2S_RemoveFriend;
struct GameMsg_S2C_AcceptApplicationFail;
struct GameMsg_S2C_AcceptApplicationSuc;
struct GameMsg_S2C_AddBlacklistRes;
struct GameMsg_S2C_BatchFriendApplication;
struct GameMsg_S2C_FindPlayerRes;
struct GameMsg_S2C_FriendApplicationForward;
struct GameMsg_S2C_FriendApplicationList;
struct GameMsg_S2C_FriendApplicationRes;
struct GameMsg_S2C_FriendList;
struct GameMsg_S2C_GetRecentlyDanceMateFail;
struct GameMsg_S2C_GetRecentlyDanceMateSuc;
struct GameMsg_S2C_GetRecommendFriendsResult;
struct GameMsg_S2C_HasBeenRemovedFriend;
struct GameMsg_S2C_MakeLikeOrDislike;
struct GameMsg_S2C_NotifyAddBlacklist;
struct GameMsg_S2C_NotifyHasBeenAccepted;
struct GameMsg_S2C_NotityHasMakePair;
struct GameMsg_S2C_RefuseApplicaion;
struct GameMsg_S2C_RemoveBlacklistRes;
struct GameMsg_S2C_RemoveFriend;
struct GameMsg_S2C_SyncBlacklist;
struct GameMsg_S2C_UpdateFriendInfo;
struct MSG_C2S_ChangeComment;
struct MSG_S2C_ChangeCommentRes;

struct FriendMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_FriendList> onPushMsgFriendList;
    MsgSlot<GameMsg_S2C_FriendApplicationList> onPushMsgFriendApplyList;
    MsgSlot<GameMsg_S2C_FriendApplicationForward> onPushMsgFriendApply;
    MsgSlot<GameMsg_S2C_FriendApplicationRes> onFriendApplyResCallback;
    MsgSlot<GameMsg_S2C_BatchFriendApplication> onMsgCallbackBatchFriendApplicationCallback;
    MsgSlot<GameMsg_S2C_AcceptApplicationSuc> onFriendAcceptApplySucCallback;
    MsgSlot<GameMsg_S2C_AcceptApplicationFail> onFriendAcceptApplyFailCallback;
    MsgSlot<GameMsg_S2C_NotifyHasBeenAccepted> onPushMsgFriendHasBeenAccepted;
    MsgSlot<GameMsg_S2C_RefuseApplicaion> onFriendRefuseApplyResCallback;
    MsgSlot<GameMsg_S2C_RemoveFriend> onFriendRemoveResCallback;
    MsgSlot<GameMsg_S2C_HasBeenRemovedFriend> onPushMsgFriendHasBeenRemove;
    MsgSlot<GameMSG_S2C_BeRefuseApplication> onPushMsgBeFriendRefuseApply;
    MsgSlot<GameMsg_S2C_FindPlayerRes> onFriendFindPlayerSucCallback;
    MsgSlot<GameMsg_S2C_GetRecentlyDanceMateSuc> onFriendGetRecentlyDanceSucCallback;
    MsgSlot<GameMsg_S2C_GetRecentlyDanceMateFail> onFriendGetRecentlyDanceFailCallback;
    MsgSlot<GameMsg_S2C_UpdateFriendInfo> onPushMsgFriendUpdateInfo;
    MsgSlot<GameMsg_S2C_GetRecommendFriendsResult> onFriendGetRecommendResCallback;
    MsgSlot<GameMsg_S2C_MakeLikeOrDislike> onFriendMakeLikeOrDislikeResCallback;
    MsgSlot<GameMSG_S2C_BatchReplyApplicationRes> onBatchReplyApplicationRes;
    MsgSlot<GameMsg_S2C_NotityHasMakePair> onPushMsgFriendNotityHasMakePair;
    MsgSlot<GameMsg_S2C_SyncBlacklist> onSyncBlackList;
    MsgSlot<GameMsg_S2C_NotifyAddBlacklist> onNofityAddBlackList;
    MsgSlot<GameMsg_S2C_AddBlacklistRes> onAddBackListCallback;
    MsgSlot<GameMsg_S2C_RemoveBlacklistRes> onRemoveBackListCallback;
    MsgSlot<MSG_S2C_ChangeCommentRes> onChangeCommentCallback;

    FriendMsgProcesser();
};

class FriendRequests {
public:
    void RegPushMsgFriendList(Callback<const GameMsg_S2C_FriendList&> handler);
    void RegPushMsgFriendApplyList(Callback<const GameMsg_S2C_FriendApplicationList&> handler);
    void RegPushMsgFriendApply(Callback<const GameMsg_S2C_FriendApplicationForward&> handler);
    void RegPushMsgFriendHasBeenAccepted(Callback<const GameMsg_S2C_NotifyHasBeenAccepted&> handler);
    void RegPushMsgFriendHasBeenRemove(Callback<const GameMsg_S2C_HasBeenRemovedFriend&> handler);
    void RegPushMsgBeFriendRefuseApply(Callback<const GameMSG_S2C_BeRefuseApplication&> handler);
    void SendMsgFriendApply(const GameMsg_C2S_FriendApplication& msg, Callback<const GameMsg_S2C_FriendApplicationRes&> handler);
    void SendMsgBatchApply(const GameMsg_C2S_BatchFriendApplication& msg,
                           Callback<const GameMsg_S2C_BatchFriendApplication&> handler);
    void SendMsgFriendAcceptApply(const GameMsg_C2S_AcceptApplication& msg,
                                  Callback<const GameMsg_S2C_AcceptApplicationSuc&> onSuc,
                                  Callback<const GameMsg_S2C_AcceptApplicationFail&> onFail);
    void SendMsgFriendRefuseApply(const GameMsg_C2S_RefuseApplication& msg,
                                  Callback<const GameMsg_S2C_RefuseApplicaion&> handler);
    void SendMsgFriendRemove(const GameMsg_C2S_RemoveFriend& msg, Callback<const GameMsg_S2C_RemoveFriend&> handler);
    void SendMsgFriendFindPlayer(const GameMsg_C2S_FindPlayer& msg, Callback<const GameMsg_S2C_FindPlayerRes&> handler);
    void SendMsgFriendGetRecentDance(const GameMsg_C2S_GetRecentlyDanceMate& msg,
                                     Callback<const GameMsg_S2C_GetRecentlyDanceMateSuc&> onSuc,
                                     Callback<const GameMsg_S2C_GetRecentlyDanceMateFail&> onFail);
    void SendMsgFriendGetRecommendFriends(const GameMsg_C2S_GetRecommendFriends& msg,
                                          Callback<const GameMsg_S2C_GetRecommendFriendsResult&> handler);
    void SendMsgFriendMakeLikeOrDislike(const GameMsg_C2S_MakeLikeOrDislike& msg,
                                        Callback<const GameMsg_S2C_MakeLikeOrDislike&> handler);
    void SendMsgFriendAcceptAll(const GameMSG_C2S_BatchReplyApplication& msg,
                                Callback<const GameMSG_S2C_BatchReplyApplicationRes&> handler);
    void RegPushMsgFriendUpdateInfo(Callback<const GameMsg_S2C_UpdateFriendInfo&> handler);
    void RegPushMsgFriendNotityHasMakePair(Callback<const GameMsg_S2C_NotityHasMakePair&> handler);
    void RemoveAllFriendRegisterMsg();
    void RegPushMsgSyncBlackList(Callback<const GameMsg_S2C_SyncBlacklist&> handler);
    void RegPushMsgNotifyAddBlackList(Callback<const GameMsg_S2C_NotifyAddBlacklist&> handler);
    void SendMsgAddBlackList(const GameMsg_C2S_AddBlacklist& msg, Callback<const GameMsg_S2C_AddBlacklistRes&> handler);
    void SendMsgRemoveBlackList(const GameMsg_C2S_RemoveBlacklist& msg, Callback<const GameMsg_S2C_RemoveBlacklistRes&> handler);
    void SendMsgChangeComment(const MSG_C2S_ChangeComment& msg, Callback<const MSG_S2C_ChangeCommentRes&> handler);
};

} // namespace GMClient
