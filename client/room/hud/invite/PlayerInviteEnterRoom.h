#pragma once
#include "client/config/SexType.h"
#include "client/core/Core.h"

namespace GMClient {
struct BasePlayerInfo;
}

ENUM(InvitePlayerType, i32, FreePlayer, MyFriends, MyTeam, None)

namespace ClientData {

/// A player who can be invited into the room.
struct PlayerInviteEnterRoom {
    u32 roleId = 0;
    std::string name;
    Sex_Type sexType = Sex_Type::Both;
    i32 vipLv = 0;
    bool isHideVIP = false;
    i32 level = 0;
    std::string posName; // The player's city.
    u8 constellation = 0;
    u32 frameID = 0;
    u8 mood = 0;

    static PlayerInviteEnterRoom OfInvitee(const BasePlayerInfo& person);
};

} // namespace ClientData
