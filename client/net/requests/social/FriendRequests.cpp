#include "client/net/requests/social/FriendRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/social/FriendMessages.h"

namespace GMClient {

FriendMsgProcesser::FriendMsgProcesser()
    : FamilyProcesser("FriendMsgProcesser", 9,
                      {&onPushMsgFriendList,
                       &onPushMsgFriendApplyList,
                       &onPushMsgFriendApply,
                       &onFriendApplyResCallback,
                       &onMsgCallbackBatchFriendApplicationCallback,
                       &onFriendAcceptApplySucCallback,
                       &onFriendAcceptApplyFailCallback,
                       &onPushMsgFriendHasBeenAccepted,
                       &onFriendRefuseApplyResCallback,
                       &onFriendRemoveResCallback,
                       &onPushMsgFriendHasBeenRemove,
                       &onPushMsgBeFriendRefuseApply,
                       &onFriendFindPlayerSucCallback,
                       &onFriendGetRecentlyDanceSucCallback,
                       &onFriendGetRecentlyDanceFailCallback,
                       &onPushMsgFriendUpdateInfo,
                       &onFriendGetRecommendResCallback,
                       &onFriendMakeLikeOrDislikeResCallback,
                       &onBatchReplyApplicationRes,
                       &onPushMsgFriendNotityHasMakePair,
                       &onSyncBlackList,
                       &onNofityAddBlackList,
                       &onAddBackListCallback,
                       &onRemoveBackListCallback,
                       &onChangeCommentCallback})
{}

void FriendRequests::RegPushMsgFriendList(Callback<const GameMsg_S2C_FriendList&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendList, std::move(handler));
}

void FriendRequests::RegPushMsgFriendApplyList(Callback<const GameMsg_S2C_FriendApplicationList&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendApplyList, std::move(handler));
}

void FriendRequests::RegPushMsgFriendApply(Callback<const GameMsg_S2C_FriendApplicationForward&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendApply, std::move(handler));
}

void FriendRequests::RegPushMsgFriendHasBeenAccepted(Callback<const GameMsg_S2C_NotifyHasBeenAccepted&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendHasBeenAccepted, std::move(handler));
}

void FriendRequests::RegPushMsgFriendHasBeenRemove(Callback<const GameMsg_S2C_HasBeenRemovedFriend&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendHasBeenRemove, std::move(handler));
}

void FriendRequests::RegPushMsgBeFriendRefuseApply(Callback<const GameMSG_S2C_BeRefuseApplication&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgBeFriendRefuseApply, std::move(handler));
}

void FriendRequests::SendMsgFriendApply(const GameMsg_C2S_FriendApplication& msg,
                                        Callback<const GameMsg_S2C_FriendApplicationRes&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendApplyResCallback, std::move(handler));
}

void FriendRequests::SendMsgBatchApply(const GameMsg_C2S_BatchFriendApplication& msg,
                                       Callback<const GameMsg_S2C_BatchFriendApplication&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onMsgCallbackBatchFriendApplicationCallback, std::move(handler));
}

void FriendRequests::SendMsgFriendAcceptApply(const GameMsg_C2S_AcceptApplication& msg,
                                              Callback<const GameMsg_S2C_AcceptApplicationSuc&> onSuc,
                                              Callback<const GameMsg_S2C_AcceptApplicationFail&> onFail)
{
    CGameClient::Listen(&FriendMsgProcesser::onFriendAcceptApplySucCallback, std::move(onSuc));
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendAcceptApplyFailCallback, std::move(onFail));
}

void FriendRequests::SendMsgFriendRefuseApply(const GameMsg_C2S_RefuseApplication& msg,
                                              Callback<const GameMsg_S2C_RefuseApplicaion&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendRefuseApplyResCallback, std::move(handler));
}

void FriendRequests::SendMsgFriendRemove(const GameMsg_C2S_RemoveFriend& msg, Callback<const GameMsg_S2C_RemoveFriend&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendRemoveResCallback, std::move(handler));
}

void FriendRequests::SendMsgFriendFindPlayer(const GameMsg_C2S_FindPlayer& msg,
                                             Callback<const GameMsg_S2C_FindPlayerRes&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendFindPlayerSucCallback, std::move(handler));
}

void FriendRequests::SendMsgFriendGetRecentDance(const GameMsg_C2S_GetRecentlyDanceMate& msg,
                                                 Callback<const GameMsg_S2C_GetRecentlyDanceMateSuc&> onSuc,
                                                 Callback<const GameMsg_S2C_GetRecentlyDanceMateFail&> onFail)
{
    CGameClient::Listen(&FriendMsgProcesser::onFriendGetRecentlyDanceSucCallback, std::move(onSuc));
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendGetRecentlyDanceFailCallback, std::move(onFail));
}

void FriendRequests::SendMsgFriendGetRecommendFriends(const GameMsg_C2S_GetRecommendFriends& msg,
                                                      Callback<const GameMsg_S2C_GetRecommendFriendsResult&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendGetRecommendResCallback, std::move(handler));
}

void FriendRequests::SendMsgFriendMakeLikeOrDislike(const GameMsg_C2S_MakeLikeOrDislike& msg,
                                                    Callback<const GameMsg_S2C_MakeLikeOrDislike&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onFriendMakeLikeOrDislikeResCallback, std::move(handler));
}

void FriendRequests::SendMsgFriendAcceptAll(const GameMSG_C2S_BatchReplyApplication& msg,
                                            Callback<const GameMSG_S2C_BatchReplyApplicationRes&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onBatchReplyApplicationRes, std::move(handler));
}

void FriendRequests::RegPushMsgFriendUpdateInfo(Callback<const GameMsg_S2C_UpdateFriendInfo&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendUpdateInfo, std::move(handler));
}

void FriendRequests::RegPushMsgFriendNotityHasMakePair(Callback<const GameMsg_S2C_NotityHasMakePair&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onPushMsgFriendNotityHasMakePair, std::move(handler));
}

void FriendRequests::RemoveAllFriendRegisterMsg()
{
    CGameClient::Forget(&FriendMsgProcesser::onPushMsgFriendList, &FriendMsgProcesser::onPushMsgFriendApplyList,
                        &FriendMsgProcesser::onPushMsgFriendApply, &FriendMsgProcesser::onPushMsgFriendHasBeenAccepted,
                        &FriendMsgProcesser::onPushMsgFriendHasBeenRemove, &FriendMsgProcesser::onPushMsgFriendUpdateInfo,
                        &FriendMsgProcesser::onPushMsgFriendNotityHasMakePair, &FriendMsgProcesser::onSyncBlackList,
                        &FriendMsgProcesser::onNofityAddBlackList);
}

void FriendRequests::RegPushMsgSyncBlackList(Callback<const GameMsg_S2C_SyncBlacklist&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onSyncBlackList, std::move(handler));
}

void FriendRequests::RegPushMsgNotifyAddBlackList(Callback<const GameMsg_S2C_NotifyAddBlacklist&> handler)
{
    CGameClient::Listen(&FriendMsgProcesser::onNofityAddBlackList, std::move(handler));
}

void FriendRequests::SendMsgAddBlackList(const GameMsg_C2S_AddBlacklist& msg,
                                         Callback<const GameMsg_S2C_AddBlacklistRes&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onAddBackListCallback, std::move(handler));
}

void FriendRequests::SendMsgRemoveBlackList(const GameMsg_C2S_RemoveBlacklist& msg,
                                            Callback<const GameMsg_S2C_RemoveBlacklistRes&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onRemoveBackListCallback, std::move(handler));
}

void FriendRequests::SendMsgChangeComment(const MSG_C2S_ChangeComment& msg, Callback<const MSG_S2C_ChangeCommentRes&> handler)
{
    CGameClient::Request(msg, &FriendMsgProcesser::onChangeCommentCallback, std::move(handler));
}

} // namespace GMClient
