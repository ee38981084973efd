#pragma once
#include "client/net/dispatch/Family.h"

namespace GMClient {

struct FriendMsgProcesser final
    : Hearing<struct GameMsg_S2C_FriendList, struct GameMsg_S2C_FriendApplicationList,
          struct GameMsg_S2C_FriendApplicationForward, struct GameMsg_S2C_FriendApplicationRes,
          struct GameMsg_S2C_BatchFriendApplication, struct GameMsg_S2C_AcceptApplicationSuc,
          struct GameMsg_S2C_AcceptApplicationFail, struct GameMsg_S2C_NotifyHasBeenAccepted, struct GameMsg_S2C_RefuseApplicaion,
          struct GameMsg_S2C_RemoveFriend, struct GameMsg_S2C_HasBeenRemovedFriend, struct GameMSG_S2C_BeRefuseApplication,
          struct GameMsg_S2C_FindPlayerRes, struct GameMsg_S2C_GetRecentlyDanceMateSuc,
          struct GameMsg_S2C_GetRecentlyDanceMateFail, struct GameMsg_S2C_UpdateFriendInfo,
          struct GameMsg_S2C_GetRecommendFriendsResult, struct GameMsg_S2C_MakeLikeOrDislike,
          struct GameMSG_S2C_BatchReplyApplicationRes, struct GameMsg_S2C_NotityHasMakePair, struct GameMsg_S2C_SyncBlacklist,
          struct GameMsg_S2C_NotifyAddBlacklist, struct GameMsg_S2C_AddBlacklistRes, struct GameMsg_S2C_RemoveBlacklistRes,
          struct MSG_S2C_ChangeCommentRes> {
    FriendMsgProcesser();
};

struct FriendRequests {
    PUSH(RegPushMsgFriendList, struct GameMsg_S2C_FriendList)
    PUSH(RegPushMsgFriendApplyList, struct GameMsg_S2C_FriendApplicationList)
    PUSH(RegPushMsgFriendApply, struct GameMsg_S2C_FriendApplicationForward)
    PUSH(RegPushMsgFriendHasBeenAccepted, struct GameMsg_S2C_NotifyHasBeenAccepted)
    PUSH(RegPushMsgFriendHasBeenRemove, struct GameMsg_S2C_HasBeenRemovedFriend)
    PUSH(RegPushMsgBeFriendRefuseApply, struct GameMSG_S2C_BeRefuseApplication)
    ASK(SendMsgFriendApply, struct GameMsg_C2S_FriendApplication, struct GameMsg_S2C_FriendApplicationRes)
    ASK(SendMsgBatchApply, struct GameMsg_C2S_BatchFriendApplication, struct GameMsg_S2C_BatchFriendApplication)
    ASK_EITHER(SendMsgFriendAcceptApply, struct GameMsg_C2S_AcceptApplication, struct GameMsg_S2C_AcceptApplicationSuc,
        struct GameMsg_S2C_AcceptApplicationFail)
    ASK(SendMsgFriendRefuseApply, struct GameMsg_C2S_RefuseApplication, struct GameMsg_S2C_RefuseApplicaion)
    ASK(SendMsgFriendRemove, struct GameMsg_C2S_RemoveFriend, struct GameMsg_S2C_RemoveFriend)
    ASK(SendMsgFriendFindPlayer, struct GameMsg_C2S_FindPlayer, struct GameMsg_S2C_FindPlayerRes)
    ASK_EITHER(SendMsgFriendGetRecentDance, struct GameMsg_C2S_GetRecentlyDanceMate, struct GameMsg_S2C_GetRecentlyDanceMateSuc,
        struct GameMsg_S2C_GetRecentlyDanceMateFail)
    ASK(SendMsgFriendGetRecommendFriends, struct GameMsg_C2S_GetRecommendFriends, struct GameMsg_S2C_GetRecommendFriendsResult)
    ASK(SendMsgFriendMakeLikeOrDislike, struct GameMsg_C2S_MakeLikeOrDislike, struct GameMsg_S2C_MakeLikeOrDislike)
    ASK(SendMsgFriendAcceptAll, struct GameMSG_C2S_BatchReplyApplication, struct GameMSG_S2C_BatchReplyApplicationRes)
    PUSH(RegPushMsgFriendUpdateInfo, struct GameMsg_S2C_UpdateFriendInfo)
    PUSH(RegPushMsgFriendNotityHasMakePair, struct GameMsg_S2C_NotityHasMakePair)
    PUSH(RegPushMsgSyncBlackList, struct GameMsg_S2C_SyncBlacklist)
    PUSH(RegPushMsgNotifyAddBlackList, struct GameMsg_S2C_NotifyAddBlacklist)
    ASK(SendMsgAddBlackList, struct GameMsg_C2S_AddBlacklist, struct GameMsg_S2C_AddBlacklistRes)
    ASK(SendMsgRemoveBlackList, struct GameMsg_C2S_RemoveBlacklist, struct GameMsg_S2C_RemoveBlacklistRes)
    ASK(SendMsgChangeComment, struct MSG_C2S_ChangeComment, struct MSG_S2C_ChangeCommentRes)
    void RemoveAllFriendRegisterMsg();
};

} // namespace GMClient
