#pragma once
#include "client/protocol/player/RoleRecords.h"
#include "client/role/record/CommonPlayerInfo.h"

namespace GMClient {
struct CVIPUpdateInfo;
}

namespace ClientData {

/// The local player's role. Code that changes it writes the fields of RoleAttribute.
class RoleInfoData : public RoleAttribute, public CommonPlayerInfo {
public:
    RoleInfoData() { m_nTimeZone = 8; }

    u32 m_nDanceGroupCoin = 0;
    u32 m_nDancePartyPoints = 0;

    u32 RoleID() const override { return m_RoleID; }
    Sex_Type RoleSex() const override { return static_cast<Sex_Type>(m_Sex); }
    u16 VipLevel() const override;
    Shared<CVIPUpdateInfo> VIPInfo() const;

    i64 ServermTime() const { return m_nServerTime; }
    i32 TimeZone() const { return m_nTimeZone; }
    const std::string& RoleName() const { return m_strRoleName; }
    u32 GoldCount() const { return m_nGold; }
    u32 GemCount() const { return m_nGem; }
    u32 PtCount() const { return m_nPt; }
    u32 TotalRechargeGem() const { return m_nTotalGem; }
    u32 DanceGroupCoin() const { return m_nDanceGroupCoin; }
    u32 DancePartyPoints() const { return m_nDancePartyPoints; }
    u32 Exp() const { return m_nExp; }
    u16 Level() const { return m_nLev; }
    u32 Apt() const { return m_nAPoint; }
    u32 LeftRecoverTime() const { return m_nLeftRecoverTime; } // The server time of the next action point; 0 when they are full.
    const std::string& Birthday() const { return m_strBirthday; }
    u8 Constellation() const { return m_nConstellation; }
    // While the player has set none, these two return a default text in the current language.
    std::string Signature() const;
    std::string City() const;
    u8 ModelID() const { return m_nModelIndex; }
    u32 Popularity() const { return m_nPopularity; }
    u32 Wealth() const { return m_nWealth; }
    u32 CreateTime() const { return m_CreateTime; }
    u32 Account() const { return m_nAccount; }
    u8 Mood() const { return m_Mood != 0 ? m_Mood : kDefaultMood; }
    u32 HeadFrame() const { return m_HeadFrame; }
};

} // namespace ClientData
