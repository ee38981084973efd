/*
 * Answers questions about friends and blocked players from the singleton's two maps, which it only
 * reads.
 */
#include "client/role/others/Friends.h"

#include "client/ui/requests/Refusals.h"

namespace ClientData {

FriendList Friends::ListFriend()
{
    // The list is a copy in order of role id, so callers may filter it, but its entries are shared
    // with the map.
    FriendList list;
    for (const auto& [roleId, info] : Singleton().m_DicFriend)
        list.push_back(info);
    return list;
}

FriendList Friends::GetFriendListBySex(Sex_Type sex)
{
    FriendList list = ListFriend();
    std::erase_if(list, [&](const Shared<FriendInfo>& info) { return sex != Sex_Type::Both && info->m_Sex != sex; });
    return list;
}

// IsFriend is asked first because at() throws for an absent key.
Shared<FriendInfo> Friends::GetFriend(u32 roleID) { return IsFriend(roleID) ? Singleton().m_DicFriend.at(roleID) : nullptr; }
bool Friends::IsFriend(u32 roleID) { return Singleton().m_DicFriend.contains(roleID); }
// A stranger also gives false, since nothing is known about them.
bool Friends::IsKnownOffline(u32 roleID) { return IsFriend(roleID) && !GetFriend(roleID)->m_IsOnline; }
bool Friends::IsInBlackList(u32 roleID) { return Singleton().m_DicBlackList.contains(roleID); }
bool Friends::BlackListIsFull() { return Singleton().m_DicBlackList.size() >= MaxBlackListNum; }
bool Friends::RefusedAsBlocked(u32 roleID) { return Modules::UI::Refused({{IsInBlackList(roleID), "该玩家在您的黑名单中"}}); }

} // namespace ClientData
