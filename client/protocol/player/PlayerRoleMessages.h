/*
 * Defines the messages about the role itself: creating it, switching lines, looking at another
 * player, and changing its name, signature, birthday, looks and the like. Requests derive from
 * ClientMsg and replies from ServerMsg, each with its id from PlayerMsgType. Most list their
 * fields in place, in the order they travel. GameMsg_S2C_CreateRoleSuc and
 * GameMsg_S2C_RefreshAttrChange have layouts of their own in the .cpp, the first for the role's
 * full data, the second for later changes to it.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/player/PlayerMsgType.h"
#include "client/protocol/player/RoleRecords.h"

namespace GMClient {

// An int in memory but a single byte in GameMsg_S2C_SwitchLineRes. Success is 0 and thus also what
// a fresh message holds.
ENUM(SwitchLineResult, int, Success, ServerNotExists, ServerFull, ServerNotMatchInstaller)

struct GameMsg_C2S_CreateRole : ClientMsg<PlayerMsgType::MSG_C2S_CreateRole> {
    std::string m_strName;
    u8 m_nSex{};
    std::string m_strSignature;
    // The date goes as three separate texts, as in GameMsg_C2S_ChangeBirthday.
    std::string m_strYear;
    std::string m_strMon;
    std::string m_strDay;
    u32 m_ModelIndex{};
    std::string m_cityName; // does not travel
    // Adding m_cityName here would change the layout the server expects.
    FIELDS(m_strName, m_nSex, m_strSignature, m_strYear, m_strMon, m_strDay, m_ModelIndex)
};

/// The role's data: RoleAttribute and other records, as plain bytes under their names. FromBytes reads them.
struct GameMsg_S2C_CreateRoleSuc : ServerMsg<PlayerMsgType::MSG_S2C_CreateRoleSuc> {
    // Entries with empty bytes are lost on the way: their name is not written, and reading skips
    // them.
    OrderedMap<std::string, Bytes> m_RolePacketDatas;
    std::string m_strPayment;
    bool m_bSwitchLine{};
    void Fields(Archive& archive) override;

    // Points into m_RolePacketDatas, so the result must not be kept beyond the message or across
    // another read. Check it before use, as a packet may not have come.
    const Bytes* GetPacketBuffer(std::string_view packet) const { return m_RolePacketDatas.Find(packet); }
};

struct GameMsg_C2S_SwitchLine : ClientMsg<PlayerMsgType::MSG_C2S_SwitchLine> {
    i32 m_line;
    // explicit keeps a plain number from passing as a message; the default allows creation without
    // arguments.
    explicit GameMsg_C2S_SwitchLine(i32 line = 0) : m_line(line) {}
    FIELDS(m_line)
};
struct GameMsg_S2C_SwitchLineRes : ServerMsg<PlayerMsgType::MSG_S2C_SwitchLineRes> {
    SwitchLineResult m_enumResult{};
    i32 m_dstLine{};
    // As<u8> narrows the result for the transfer only; the member keeps its enum type.
    FIELDS(As<u8>(m_enumResult), m_dstLine)
};

struct GameMsg_S2C_CreateRoleFail : ServerMsg<PlayerMsgType::MSG_S2C_CreateRoleFail> {
    std::string m_strError; // a text key
    FIELDS(m_strError)
};

/// The account has no role on this server yet.
struct GameMsg_S2C_RequireCreateRole : ServerMsg<PlayerMsgType::MSG_S2C_RequireCreateRole> {
    NO_FIELDS
};

// The struct says PlayerInfo while its id says RoleInfo; the reply below differs in the same way.
struct GameMsg_C2S_GetPlayerInfo : ClientMsg<PlayerMsgType::MSG_C2S_GetRoleInfo> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_GetPlayerInfoRes : ServerMsg<PlayerMsgType::MSG_S2C_GetRoleInfo> {
    // The whole message is this record, whose field order is set in PlayerRoleMessages.cpp.
    COtherRoleInfo m_Info;
    FIELDS(m_Info)
};

/// What has changed of the local role; the rest has no value.
struct GameMsg_S2C_RefreshAttrChange : ServerMsg<PlayerMsgType::MSG_S2C_RefreshAttrChange> {
    // Bit 0 of the mask. An optional is needed because 0 is a real value: gold that drops to 0 has
    // a value, gold that did not change has none.
    std::optional<u32> roleID;
    std::optional<std::string> roleName;
    // Bit 3, not 2: the numbers are given by the table in Fields and not by the position here.
    std::optional<u8> sex;
    std::optional<u16> level;
    std::optional<u8> vipLevel;
    std::optional<u32> exp;
    std::optional<u32> vipExp;
    std::optional<u32> gold;
    std::optional<u32> pt;
    std::optional<u32> gem;
    std::optional<u32> totalGem;
    std::optional<u32> aPt;
    std::optional<u32> aPtRemainTime;
    std::optional<u32> location;
    std::optional<u32> age;
    std::optional<u32> constellation;
    std::optional<u32> popularity;
    std::optional<u32> wealth;
    // A new attribute needs both a member here and a free bit in the table there; without the
    // latter it never travels.
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_ChangeRoleName : ClientMsg<PlayerMsgType::MSG_C2S_ChangeRoleName> {
    std::string m_strRoleName;
    bool m_bUseCard{}; // paid with a rename card
    FIELDS(m_strRoleName, m_bUseCard)
};
struct GameMsg_S2C_ChangeRoleNameRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeRoleNameRes> {
    u32 m_nMsgCode{};
    std::string m_strName;
    // Marks m_strName as a name, as NAMES_AND_FIELDS_OF does for records in the .cpp.
    NAMES_AND_FIELDS((m_strName), m_nMsgCode, m_strName)
};

struct GameMsg_C2S_ChangeSignature : ClientMsg<PlayerMsgType::MSG_C2S_ChangeSignature> {
    std::string m_strChangeSignature;
    FIELDS(m_strChangeSignature)
};
struct GameMsg_S2C_ChangeSignature : ServerMsg<PlayerMsgType::MSG_S2C_ChangeSignatureRes> {
    // The result takes one byte here and in the birthday and city replies, but four in the reply
    // to a new name.
    u8 m_nRes{};
    std::string m_str;
    FIELDS(m_nRes, m_str)
};

struct GameMsg_C2S_ChangeBirthday : ClientMsg<PlayerMsgType::MSG_C2S_ChangeBirthday> {
    std::string m_szYear;
    std::string m_szMonth;
    std::string m_szDay;
    FIELDS(m_szYear, m_szMonth, m_szDay)
};
struct GameMsg_S2C_ChangeBirthdayRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeBirthdayRes> {
    u8 m_nRes{};
    // One text, while the request sends year, month and day apart.
    std::string m_birthday;
    // Comes along with the birthday, so the client need not work it out from the date.
    u8 m_constellation{};
    FIELDS(m_nRes, m_birthday, m_constellation)
};

// The id is spelled ChangeRoelCity in PlayerMsgType, so a search for the usual spelling finds only
// the reply.
struct GameMsg_C2S_ChangeRoleCity : ClientMsg<PlayerMsgType::MSG_C2S_ChangeRoelCity> {
    std::string m_strChangeCity;
    FIELDS(m_strChangeCity)
};
struct GameMsg_S2C_ChangeRoleCityRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeRoleCityRes> {
    u8 m_nRes{};
    std::string m_str;
    FIELDS(m_nRes, m_str)
};

struct GameMsg_C2S_EnterZone : ClientMsg<PlayerMsgType::MSG_C2S_EnterZone> {
    u8 m_nLocation{};
    FIELDS(m_nLocation)
};

struct GameMsg_C2S_ChangeHeadFrame : ClientMsg<PlayerMsgType::MSG_C2S_ChangeHeadFrame> {
    u32 m_nItemType;
    // The argument is called itemId but is stored and sent as m_nItemType.
    explicit GameMsg_C2S_ChangeHeadFrame(u32 itemId = 0) : m_nItemType(itemId) {}
    FIELDS(m_nItemType)
};
struct GameMsg_S2C_ChangeHeadFrameRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeHeadFrameRes> {
    u32 m_nMsgCode{};
    u32 m_nItemType{};
    FIELDS(m_nMsgCode, m_nItemType)
};

struct GameMsg_C2S_ChangeMood : ClientMsg<PlayerMsgType::MSG_C2S_ChangeMood> {
    // One byte, while head frame, theme and background ids take four.
    u8 m_nMoodID;
    explicit GameMsg_C2S_ChangeMood(u8 moodID = 0) : m_nMoodID(moodID) {}
    FIELDS(m_nMoodID)
};
struct GameMsg_S2C_ChangeMoodRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeMoodRes> {
    u32 m_nMsgCode{};
    u8 m_nMoodID{};
    FIELDS(m_nMsgCode, m_nMoodID)
};

struct GameMsg_C2S_ChangeTheme : ClientMsg<PlayerMsgType::MSG_C2S_ChangeTheme> {
    u32 m_nThemeID;
    explicit GameMsg_C2S_ChangeTheme(u32 themeID = 0) : m_nThemeID(themeID) {}
    FIELDS(m_nThemeID)
};
struct GameMsg_S2C_ChangeThemeRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeThemeRes> {
    // The code comes before the id, as in the replies for mood, head frame and background.
    u32 m_nMsgCode{};
    u32 m_nThemeID{};
    FIELDS(m_nMsgCode, m_nThemeID)
};

struct GameMsg_C2S_ChangeBackground : ClientMsg<PlayerMsgType::MSG_C2S_ChangeBackground> {
    u32 m_nBackgroundID;
    explicit GameMsg_C2S_ChangeBackground(u32 backgroundID = 0) : m_nBackgroundID(backgroundID) {}
    FIELDS(m_nBackgroundID)
};
struct GameMsg_S2C_ChangeBackgroundRes : ServerMsg<PlayerMsgType::MSG_S2C_ChangeBackgroundRes> {
    u32 m_nMsgCode{};
    u32 m_nBackgroundID{};
    FIELDS(m_nMsgCode, m_nBackgroundID)
};

struct GameMSG_C2S_GetPopularityRank : ClientMsg<PlayerMsgType::MSG_C2S_GetPopularityRank> {
    NO_FIELDS
};
struct GameMSG_S2C_GetPopularityRankRes : ServerMsg<PlayerMsgType::MSG_S2C_GetPopularityRankRes> {
    // A list in the order it arrives; COtherRoleInfo has a member of the same name.
    std::vector<PlayerPopularity> m_setPopularityRank;
    FIELDS(m_setPopularityRank)
};

struct GameMsg_C2S_SetHorseCardID : ClientMsg<PlayerMsgType::MSG_C2S_SetHorseCardID> {
    u32 m_nHorseCardID;
    explicit GameMsg_C2S_SetHorseCardID(u32 horseCardID = 0) : m_nHorseCardID(horseCardID) {}
    FIELDS(m_nHorseCardID)
};
struct GameMsg_S2C_SetHorseCardIDRes : ServerMsg<PlayerMsgType::MSG_S2C_SetHorseCardIDRes> {
    u32 m_nMsgCode{};
    u32 m_nHorsetCardID{};
    FIELDS(m_nMsgCode, m_nHorsetCardID)
};

struct GameMsg_C2S_ChangePinchFace : ClientMsg<PlayerMsgType::MSG_C2S_ChangePinchFace> {
    // Sent as a whole map of u32 pairs, and the reply brings a map of the same type back.
    OrderedMap<u32, u32> m_mapQVPinchFace;
    // By value and then moved, so a finished map can be handed over; without an argument the map
    // is empty.
    explicit GameMsg_C2S_ChangePinchFace(OrderedMap<u32, u32> details = {}) : m_mapQVPinchFace(std::move(details)) {}
    void Fields(Archive& archive) override;
};
// The struct ends in Ret, its id in Res. Fields puts m_msgCode first and the map after it,
// whatever the code is.
struct GameMsg_S2C_ChangePinchFaceRet : ServerMsg<PlayerMsgType::MSG_S2C_ChangePinchFaceRes> {
    u32 m_msgCode{};
    OrderedMap<u32, u32> m_mapQVPinchFace;
    void Fields(Archive& archive) override;
};

} // namespace GMClient
