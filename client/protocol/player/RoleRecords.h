#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// The records of a role that GameMsg_S2C_CreateRoleSuc brings; kPacket is the name of each there.

struct RoleAttribute {
    static constexpr std::string_view kPacket = "Attribute";
    i64 m_nServerTime{}; // seconds since 1970
    i32 m_nTimeZone{};
    u32 m_RoleID{};
    std::string m_strRoleName;
    u8 m_Sex{};
    u32 m_nGold{};
    u32 m_nExp{};
    u16 m_nLev{};
    u32 m_nStylish{};
    u32 m_nAPoint{};
    u32 m_nLeftRecoverTime{}; // until the next action point
    std::string m_strBirthday;
    u8 m_nConstellation{};
    std::string m_strSignature;
    std::string m_strCity;
    u8 m_nModelIndex{};
    u32 m_nGem{};
    u32 m_nTotalGem{};
    u32 m_nPt{};
    i32 m_nCurLineID{};
    bool m_IsCanChangeXingzuo{}; // the constellation
    u32 m_nPopularity{};
    u32 m_nWealth{};
    u32 m_CreateTime{};
    u32 m_nAccount{};
    u32 m_HeadFrame{};
    u8 m_Mood{};
    OrderedMap<u32, u32> m_dicPinchFace; // detail of the body to its value
    void Fields(Archive&);
};

struct RoleProgress {
    struct GuideStep {
        u8 m_nUnused{};
        u8 m_nSystemId{};
        u8 m_nModuleId{};
        u8 m_nStepId{};
        FIELDS(m_nUnused, m_nSystemId, m_nModuleId, m_nStepId)
    };

    static constexpr std::string_view kPacket = "PlayerInfo";
    std::vector<GuideStep> m_listGuide; // how far the novice guide has come
    std::vector<u32> m_listSceneFly; // active flight items
    std::vector<u8> m_listNote; // active note skins
    void Fields(Archive&);
};

struct RoleSwitches {
    static constexpr std::string_view kPacket = "SystemSetting";
    std::vector<u8> m_listFunction; // those that are on
    void Fields(Archive&);
};

struct PlayerPopularity {
    u32 m_nRoleID{};
    u32 m_nPopularityValue{}; // what he gave
    u32 m_nTime{};
    FIELDS(m_nRoleID, m_nPopularityValue, m_nTime)
};

struct PresentDB {
    u32 m_nPresentID{};
    u32 m_nCount{};
    FIELDS(m_nPresentID, m_nCount)
};

/// Another player's profile.
struct COtherRoleInfo {
    BasePlayerInfo basePlayerInfo;
    u8 m_nConstellation{};
    u8 m_ModelID{};
    i32 m_nCurLine{};
    u32 m_nRoomId{};
    u8 m_nRoomType{};
    OrderedMap<u32, ItemDiscolor> m_ListEquip; // what he wears, each item with its dye
    u32 m_nCoupleID{};
    u32 m_nCoupleDate{};
    u32 m_nMarriageDate{};
    u8 m_nCoupleSex{};
    u16 m_nRingID{};
    std::vector<SpriteBase> m_SpriteList;
    u8 m_nUsingStarSkill{};
    std::string m_strSign;
    std::string m_strCoupleName;
    bool m_bIsOnline{};
    u32 m_nPopularity{};
    u32 m_nWealth{};
    u32 m_nTime{}; // when he went offline
    std::vector<PresentDB> Presents;
    std::vector<u32> m_listCoupleActions;
    std::vector<u32> m_listAchievement;
    std::vector<u16> m_listBeautifyCard; // of his profile card
    std::vector<u8> m_listBadge;
    u32 m_nTheme{};
    u32 m_nBackground{};
    std::vector<PlayerPopularity> m_setPopularityRank;
    u32 m_nHorseCardID{};
    std::vector<u16> m_personPosInCardBg; // where his figure stands on the card
    void Fields(Archive&);
};

} // namespace GMClient
