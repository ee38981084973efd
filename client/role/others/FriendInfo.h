#pragma once
#include "client/config/SexType.h"
#include "client/role/others/ChatParam.h"

namespace GMClient {
struct BasePlayerInfo;
struct CFriendBaseInfo;
struct DanceGroupMember;
} // namespace GMClient

ENUM(FriendState, u8, Idle, Waiting, Watching, InGame)

namespace ClientData {

class OtherPlayerInfo;

/// One player in a list of friends, applicants, blocked players, dance partners or group members.
struct FriendInfo {
    u32 m_RoleID = 0;
    std::string m_Name;
    Sex_Type m_Sex{};
    u8 m_Constellation = 0;
    u16 m_Level = 0;
    std::string m_CityName; // It is a text key.
    FriendState m_State = FriendState::Idle;
    u16 m_VIPLevel = 0;
    bool m_bHideVIP = false;
    bool m_IsOnline = false;
    u32 m_Time = 0; // When the player was last seen, on the server's clock.
    std::string m_DGName;
    bool m_IsNew = false;
    std::string m_Comment; // The local player's remark.
    u32 frameID = 0;

    FriendInfo() = default;
    explicit FriendInfo(const BasePlayerInfo& person);
    explicit FriendInfo(const CFriendBaseInfo& record, bool isNew = false);
    explicit FriendInfo(const OtherPlayerInfo& profile);
    FriendInfo(const DanceGroupMember& member, const std::string& groupName);

    std::string CityName() const;
    ChatParam AsPartner() const { return {m_RoleID, m_Name, m_VIPLevel, m_bHideVIP, m_Sex}; }
};

using FriendList = std::vector<Shared<FriendInfo>>;

} // namespace ClientData
