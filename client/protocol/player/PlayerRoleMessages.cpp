/*
 * Holds the Fields bodies of the role records and of the role messages that need more than a list
 * in the header. Two are written by hand: GameMsg_S2C_CreateRoleSuc, a counted run of named
 * packets, and GameMsg_S2C_RefreshAttrChange, a bit mask followed by the attributes it announces.
 * Both serve reading and writing with the same code, so a change of order affects both directions.
 */
#include "client/protocol/player/PlayerRoleMessages.h"

#include "client/protocol/Names.h"

namespace GMClient {

// The group in parentheses marks the strings that are names; they must also stand in the field
// list to travel. m_nServerTime goes as u32, whatever its type in the record.
NAMES_AND_FIELDS_OF(RoleAttribute, (m_strRoleName), As<u32>(m_nServerTime), m_nTimeZone, m_RoleID, m_strRoleName, m_Sex, m_nGold,
    m_nExp, m_nLev, m_nStylish, m_nAPoint, m_nLeftRecoverTime, m_strBirthday, m_nConstellation, m_strSignature, m_strCity,
    m_nModelIndex, m_nGem, m_nTotalGem, m_nPt, m_nCurLineID, m_IsCanChangeXingzuo, m_nPopularity, m_nWealth, m_CreateTime,
    m_nAccount, m_HeadFrame, m_Mood, m_dicPinchFace)
FIELDS_OF(RoleProgress, m_listGuide, m_listSceneFly, m_listNote)
FIELDS_OF(RoleSwitches, m_listFunction)
NAMES_AND_FIELDS_OF(COtherRoleInfo, (m_strCoupleName), basePlayerInfo, m_nConstellation, m_ModelID, m_nCurLine, m_nRoomId,
    m_nRoomType, m_ListEquip, m_nCoupleID, m_nCoupleDate, m_nMarriageDate, m_nCoupleSex, m_nRingID, m_SpriteList,
    m_nUsingStarSkill, m_strSign, m_strCoupleName, m_bIsOnline, m_nPopularity, m_nWealth, m_nTime, Presents, m_listCoupleActions,
    m_listAchievement, m_listBeautifyCard, m_listBadge, m_nTheme, m_nBackground, m_setPopularityRank, m_nHorseCardID,
    m_personPosInCardBg)
FIELDS_OF(GameMsg_C2S_ChangePinchFace, m_mapQVPinchFace)
FIELDS_OF(GameMsg_S2C_ChangePinchFaceRet, m_msgCode, m_mapQVPinchFace)

void GameMsg_S2C_CreateRoleSuc::Fields(Archive& archive)
{
    // Visiting gets the members as they are, without the count and the packet loop.
    if (archive.GetMode() == Archive::Mode::Visiting)
        return archive.Record("m_RolePacketDatas, m_strPayment, m_bSwitchLine", m_RolePacketDatas, m_strPayment, m_bSwitchLine);

    // The count is one less than there are. A packet comes before its name, and an empty one has none.
    std::vector<std::pair<std::string, Bytes>>& packets = m_RolePacketDatas.Entries();
    // Three packets give 2. None gives 0 as well, which still means one round of the loop, with an
    // empty packet.
    u16 last = packets.empty() ? 0 : static_cast<u16>(packets.size() - 1);
    archive(last);
    OrderedMap<std::string, Bytes> read;
    // i is wider than last, so even 65535 lets the loop end. Ok() stops it as soon as the data
    // runs out.
    for (std::size_t i = 0; i <= last && archive.Ok(); ++i) {
        auto [name, packet] = i < packets.size() ? packets[i] : std::pair<std::string, Bytes>();
        archive(packet);
        if (packet.empty())
            continue;
        // Only reached with a packet that has content, in both directions; reading a name after an
        // empty one would eat into the next packet.
        archive(name);
        read.Set(std::move(name), std::move(packet));
    }
    // Replaces the old packets as a whole; when writing, the map stays as it was.
    if (archive.IsReading())
        m_RolePacketDatas = std::move(read);
    archive(m_strPayment, m_bSwitchLine);
}

void GameMsg_S2C_RefreshAttrChange::Fields(Archive& archive)
{
    // The one table of bits and attributes, used by both passes below. Its order is the order of
    // the data, and no attribute has bit 2.
    const auto each = [this](const auto& visit) {
        visit(0, "roleID", roleID);
        visit(1, "roleName", roleName);
        visit(3, "sex", sex);
        visit(4, "level", level);
        visit(5, "vipLevel", vipLevel);
        visit(6, "exp", exp);
        visit(7, "vipExp", vipExp);
        visit(8, "gold", gold);
        visit(9, "pt", pt);
        visit(10, "gem", gem);
        visit(11, "totalGem", totalGem);
        visit(12, "aPt", aPt);
        visit(13, "aPtRemainTime", aPtRemainTime);
        visit(14, "location", location);
        visit(15, "age", age);
        visit(16, "constellation", constellation);
        visit(17, "popularity", popularity);
        visit(18, "wealth", wealth);
    };

    u32 mask = 0; // a bit for each attribute that follows
    // With only level and gold set this gives 16 + 256 = 272. On reading, the result is
    // overwritten by the mask that arrives.
    each([&](int bit, const char*, const auto& attribute) { mask |= u32{attribute.has_value()} << bit; });
    archive.Record("mask", mask);
    each([&](int bit, const char* name, auto& attribute) {
        // Clears what an earlier read may have left, so only announced attributes have a value.
        if (!(mask >> bit & 1))
            return attribute.reset();
        // Reading needs a value to read into; when writing, a set bit means there is one already.
        if (!attribute)
            attribute.emplace();
        archive.Record(name, *attribute);
    });
    if (archive.IsReading() && roleName)
        PutOnOneLine(*roleName);
}

} // namespace GMClient
