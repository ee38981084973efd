#pragma once
#include <map>

#include "client/core/Singleton.h"
#include "client/role/others/FriendInfo.h"

namespace ClientData {

/// The local player's friends and whom she has blocked, as the server has told it. ClientFriend keeps them.
struct Friends : CSingleton<Friends>, Owner {
    static constexpr std::size_t MaxFriendNum = 200, MaxBlackListNum = 50;

    static FriendList ListFriend();
    static FriendList GetFriendListBySex(Sex_Type sex);
    static Shared<FriendInfo> GetFriend(u32 roleID); // null for anybody else
    static bool IsFriend(u32 roleID);
    static bool IsKnownOffline(u32 roleID);
    static bool IsInBlackList(u32 roleID);
    static bool BlackListIsFull();
    /// Tells the player if that one is on the black list, and returns whether they are.
    static bool RefusedAsBlocked(u32 roleID);

    std::map<u32, Shared<FriendInfo>> m_DicFriend, m_DicBlackList; // By role id.
};

} // namespace ClientData
