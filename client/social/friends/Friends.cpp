/*
 * Forwards each call to ClientFriend and keeps no state here. FinishLoading alone adds a step of
 * its own, as it turns a flag held by ClientFriend into a broadcast.
 */
#include "client/social/friends/Friends.h"

#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendEvents.h"

namespace Friends {

FriendList ListFriend() { return ClientFriend::Singleton().ListFriend(); }
FriendList GetFriendListBySex(Sex_Type sex) { return ClientFriend::Singleton().GetFriendListBySex(sex); }
FriendList GetDanceGroupFriendInfo() { return ClientFriend::GetDanceGroupFriendInfo(); }
Shared<FriendInfo> GetFriend(u32 roleID) { return ClientFriend::Singleton().GetFriend(roleID); }

bool IsFriend(u32 roleID) { return ClientFriend::Singleton().IsFriend(roleID); }
bool IsKnownOffline(u32 roleID) { return ClientFriend::Singleton().IsKnownOffline(roleID); }
bool IsInBlackList(u32 roleID) { return ClientFriend::Singleton().IsInBlackList(roleID); }
bool RefusedAsBlocked(u32 roleID) { return ClientFriend::Singleton().RefusedAsBlocked(roleID); }
bool BlackListIsFull() { return ClientFriend::Singleton().BlackListIsFull(); }

void FriendApply(u32 roleID, Sex_Type sex, const std::string& name) { ClientFriend::Singleton().FriendApply(roleID, sex, name); }
void SendMsgAddInBlackList(u32 roleID) { ClientFriend::Singleton().SendMsgAddInBlackList(roleID); }

void FinishLoading()
{
    // The exchange clears the flag while reading it, so one set flag leads to one broadcast and a
    // later loading stays silent until it is set again. It is cleared before the listeners run, so
    // a listener that sets it again is not overruled.
    if (std::exchange(ClientFriend::Singleton().IsShowApplyWndFinishLoadingStage, false))
        Messenger::Broadcast(MessengerEventDef::ShowFriendAppltTipWnd);
}

} // namespace Friends
