/*
 * Catalogues friend traffic: lists, applications, search, suggestions, likes, comments and the
 * blacklist. Requests name a message type without a parameter list, and their replies come to the
 * handler given with the request. Changes the server reports by itself come through the PUSH
 * entries, so a friend screen needs both kinds.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// Message prefixes vary between GameMsg, GameMSG and MSG, and spellings such as RefuseApplicaion
// and NotityHasMakePair belong to the type names. Copy them exactly, since a corrected form would
// name another type.
struct FriendRequests {
    // The whole list and single changes are separate messages: FriendList here, UpdateFriendInfo
    // further down. The blacklist is split likewise into SyncBlacklist and NotifyAddBlacklist.
    PUSH(RegPushMsgFriendList, GameMsg_S2C_FriendList)
    PUSH(RegPushMsgFriendApplyList, GameMsg_S2C_FriendApplicationList)
    PUSH(RegPushMsgFriendApply, GameMsg_S2C_FriendApplicationForward)
    PUSH(RegPushMsgFriendHasBeenAccepted, GameMsg_S2C_NotifyHasBeenAccepted)
    PUSH(RegPushMsgFriendHasBeenRemove, GameMsg_S2C_HasBeenRemovedFriend)
    PUSH(RegPushMsgBeFriendRefuseApply, GameMSG_S2C_BeRefuseApplication)
    ASK(SendMsgFriendApply, GameMsg_C2S_FriendApplication, GameMsg_S2C_FriendApplicationRes)
    ASK(SendMsgBatchApply, GameMsg_C2S_BatchFriendApplication, GameMsg_S2C_BatchFriendApplication)
    ASK_EITHER(SendMsgFriendAcceptApply, GameMsg_C2S_AcceptApplication, GameMsg_S2C_AcceptApplicationSuc,
        GameMsg_S2C_AcceptApplicationFail)
    ASK(SendMsgFriendRefuseApply, GameMsg_C2S_RefuseApplication, GameMsg_S2C_RefuseApplicaion)
    ASK(SendMsgFriendRemove, GameMsg_C2S_RemoveFriend, GameMsg_S2C_RemoveFriend)
    ASK(SendMsgFriendFindPlayer, GameMsg_C2S_FindPlayer, GameMsg_S2C_FindPlayerRes)
    ASK_EITHER(SendMsgFriendGetRecentDance, GameMsg_C2S_GetRecentlyDanceMate, GameMsg_S2C_GetRecentlyDanceMateSuc,
        GameMsg_S2C_GetRecentlyDanceMateFail)
    ASK(SendMsgFriendGetRecommendFriends, GameMsg_C2S_GetRecommendFriends, GameMsg_S2C_GetRecommendFriendsResult)
    ASK(SendMsgFriendMakeLikeOrDislike, GameMsg_C2S_MakeLikeOrDislike, GameMsg_S2C_MakeLikeOrDislike)
    ASK(SendMsgFriendAcceptAll, GameMSG_C2S_BatchReplyApplication, GameMSG_S2C_BatchReplyApplicationRes)
    PUSH(RegPushMsgFriendUpdateInfo, GameMsg_S2C_UpdateFriendInfo)
    PUSH(RegPushMsgFriendNotityHasMakePair, GameMsg_S2C_NotityHasMakePair)
    PUSH(RegPushMsgSyncBlackList, GameMsg_S2C_SyncBlacklist)
    PUSH(RegPushMsgNotifyAddBlackList, GameMsg_S2C_NotifyAddBlacklist)
    ASK(SendMsgAddBlackList, GameMsg_C2S_AddBlacklist, GameMsg_S2C_AddBlacklistRes)
    ASK(SendMsgRemoveBlackList, GameMsg_C2S_RemoveBlacklist, GameMsg_S2C_RemoveBlacklistRes)
    ASK(SendMsgChangeComment, MSG_C2S_ChangeComment, MSG_S2C_ChangeCommentRes)
    void RemoveAllFriendRegisterMsg();
};

} // namespace GMClient
