#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(eFindFriendType, u8, eFindFriendType_RoleID, eFindFriendType_RoleName, eFindFriendType_Sex, eFindFriendType_Max)

struct CFriendBaseInfo {
    BasePlayerInfo basePlayerInfo;
    i32 m_nLine{};
    u32 m_nRoomID{};
    u8 m_nState{}; // 0 idle, 1 waiting, 2 watching, 3 in a game
    bool m_bIsOnline{};
    u32 m_nTime{}; // when he went offline
    std::string m_strComment; // the local player's remark
    FIELDS(basePlayerInfo, m_nLine, m_nRoomID, m_nState, m_bIsOnline, m_nTime, m_strComment)
};

struct CFindRecommondCondition {
    u8 m_nSex = 2; // 2: either
    u16 m_nYearMin{}; // of birth
    u16 m_nYearMax{};
    u8 m_nConstellation{};
    std::string m_strCityName;
    FIELDS(m_nSex, m_nYearMin, m_nYearMax, m_nConstellation, m_strCityName)
};

} // namespace GMClient
