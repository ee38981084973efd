/*
 * Holds a snapshot of another player, made from one server record and read through accessors. Most
 * accessors read straight from the private copy of that record, while equipment, spirits and cards
 * come from containers that the constructor builds. Nothing here refreshes the snapshot; a newer
 * answer from the server makes a new object, and InitTime tells how old this one is.
 */
#pragma once
#include "client/protocol/player/RoleRecords.h"
#include "client/role/record/CommonPlayerInfo.h"

namespace GMClient {
// The fixed underlying type lets the enum serve as a map key here without its full definition.
enum class EBeautifySetting : u8;
}

namespace ClientData {

class ClientItemData;
class ClientSpiritData;

/// Another player's profile, as the server told it at InitTime.
class OtherPlayerInfo : public CommonPlayerInfo {
public:
    // Copies the record, so the caller's message need not outlive the profile.
    OtherPlayerInfo(const COtherRoleInfo& record, i64 serverTime);

    // In seconds on the server's clock. ClientProfiles subtracts it from the current server time
    // to judge freshness.
    i64 InitTime = 0;
    std::vector<PresentDB> Presents;
    std::vector<u32> CoupleActions;
    std::vector<u32> ListAchievement;
    std::vector<u16> ListHandBook; // For scripts; the client leaves it empty.
    Vec3 PersonPosInCardBg{};

    u32 RoleID() const override { return BaseInfo().m_nRoleID; }
    // Any nonzero value counts as Girl, whereas CoupleSexType casts the number as it is.
    Sex_Type RoleSex() const override { return BaseInfo().m_nSex != 0 ? Sex_Type::Girl : Sex_Type::Boy; }
    u16 VipLevel() const override { return BaseInfo().m_nVipLev; }
    // Changes only this copy; the server is not told. The level is narrowed to eight bits, so it
    // has to be at most 255.
    void SetVipLevel(u16 level) { m_record.basePlayerInfo.m_nVipLev = static_cast<u8>(level); }

    const BasePlayerInfo& BaseInfo() const { return m_record.basePlayerInfo; }
    const std::string& Name() const { return BaseInfo().m_strName; }
    u16 Level() const { return BaseInfo().m_nLev; }
    // This is the id that KnownModel returned in the constructor, which may differ from the one
    // the server sent.
    u8 ModelID() const { return m_record.m_ModelID; }
    u8 Constellation() const { return BaseInfo().m_nConstellation; }
    const std::string& CityName() const { return BaseInfo().m_strCity; }
    const std::string& BirthDay() const { return BaseInfo().m_strBirthDay; }
    bool IsHideVIP() const { return BaseInfo().m_bHideVIP; }
    const std::string& DanceGroupName() const { return BaseInfo().m_strDanceGroupName; }
    u32 HeadFrame() const { return BaseInfo().m_nHeadFrame; }
    // Zero means that no mood is set, and the default stands in for it.
    u8 Mood() const { return BaseInfo().m_nMood != 0 ? BaseInfo().m_nMood : kDefaultMood; }
    const std::string& Signature() const { return m_record.m_strSign; }
    u32 Wealth() const { return m_record.m_nWealth; }
    u32 Popularity() const { return m_record.m_nPopularity; }
    const std::vector<PlayerPopularity>& PopularityRank() const { return m_record.m_setPopularityRank; }
    u32 Theme() const { return m_record.m_nTheme; }
    u32 Background() const { return m_record.m_nBackground; }
    u32 HorseCardID() const { return m_record.m_nHorseCardID; }
    // Holds card indices by card type, only for cards found in the table.
    const OrderedMap<EBeautifySetting, u16>& beautifyDic() const { return m_beautifyDic; }

    // May be shorter than the list the server sent, since an item that cannot be created is left
    // out.
    const std::vector<Shared<ClientItemData>>& Equip() const { return m_ListEquip; }
    const std::vector<Shared<ClientSpiritData>>& SpiritDatas() const { return m_ListSpirit; }
    // Null if no spirit was leading; otherwise the same object as the one in SpiritDatas().
    const Shared<ClientSpiritData>& LeadingSpirit() const { return m_LeadingSpirit; }

    // A partner id of 0 stands for no partner.
    bool IsSingle() const { return CoupleID() == 0; }
    u32 CoupleID() const { return m_record.m_nCoupleID; }
    const std::string& CoupleName() const { return m_record.m_strCoupleName; }
    Sex_Type CoupleSexType() const { return static_cast<Sex_Type>(m_record.m_nCoupleSex); }
    u32 CoupleDayData() const { return m_record.m_nMarriageDate; }

    bool IsOnline() const { return m_record.m_bIsOnline; }
    u32 OffTime() const { return m_record.m_nTime; }
    i32 CurLine() const { return m_record.m_nCurLine; }
    u8 RoomType() const { return m_record.m_nRoomType; } // an ERoomType
    u32 RoomID() const { return m_record.m_nRoomId; }
    /// Returns the text that tells where the player is, and whether one can follow there.
    std::string GetPositionString(bool& canTrace) const;

private:
    COtherRoleInfo m_record;
    std::vector<Shared<ClientItemData>> m_ListEquip;
    std::vector<Shared<ClientSpiritData>> m_ListSpirit;
    Shared<ClientSpiritData> m_LeadingSpirit;
    OrderedMap<EBeautifySetting, u16> m_beautifyDic;
};

} // namespace ClientData
