#pragma once
#include "client/social/friends/FriendInfo.h"

/// What other features ask of the player's friends, under the names that ClientFriend gives it. Include ClientFriend.h only for
/// more than that: it changes with every message of the friends.
namespace Friends {

FriendList ListFriend();
FriendList GetFriendListBySex(Sex_Type sex);
FriendList GetDanceGroupFriendInfo();
Shared<FriendInfo> GetFriend(u32 roleID); // null for anybody else

bool IsFriend(u32 roleID);
bool IsKnownOffline(u32 roleID);
bool IsInBlackList(u32 roleID);
/// Tells the player if that one is on the black list, and returns whether they are.
bool RefusedAsBlocked(u32 roleID);
bool BlackListIsFull();

// Requests, which tell the player their results.
void FriendApply(u32 roleID, Sex_Type sex, const std::string& name);
void SendMsgAddInBlackList(u32 roleID);

/// After a loading, shows who has asked for friendship meanwhile.
void FinishLoading();

} // namespace Friends
