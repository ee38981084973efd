#pragma once
#include "client/protocol/wire/GameMsgBase.h"

// Records that the messages of several families carry.

/// FIELDS for a record that very many files include: the header declares void Fields(Archive&), the .cpp file says this.
#define FIELDS_OF(Type, ...)                                                                                                     \
    void Type::Fields(engine::Archive& archive_) { archive_.Record(#__VA_ARGS__, __VA_ARGS__); }

namespace GMClient {

/// The answer that brings its result and nothing else.
template <auto Id>
struct ResultMsg : ServerMsg<Id> {
    u32 m_nMsgCode{}; // 0 for success; else its decimal text is the text key
    FIELDS(m_nMsgCode)
};

struct RewardItemElem {
    u32 m_nItemID{};
    u32 m_nCount{};
    i32 m_nMatune{}; // valid for so many seconds; 0 or less: for ever
    FIELDS(m_nItemID, m_nCount, m_nMatune)
};

struct BasePlayerInfo {
    u32 m_nRoleID{};
    u8 m_nSex{};
    std::string m_strName;
    u8 m_nVipLev{};
    bool m_bHideVIP{};
    u16 m_nLev{};
    u32 m_nDanceGroupId{}; // 0: in none
    std::string m_strDanceGroupName;
    std::string m_strBirthDay;
    u8 m_nConstellation{};
    std::string m_strCity;
    u32 m_nHeadFrame{};
    u8 m_nMood{};
    OrderedMap<u32, u32> m_dataPinchFace; // detail of face or body to its value
    void Fields(Archive&);
};

/// Slider positions times 10,000: hue, saturation and value stand in red, green and blue.
struct DiscolorData {
    u32 m_nRed{};
    u32 m_nGreen{};
    u32 m_nBlue{};
    u32 m_nAlpha{}; // unused
    FIELDS(m_nRed, m_nGreen, m_nBlue, m_nAlpha)

    Vec4 ToRateValue() const { return {m_nRed / 10000.0f, m_nGreen / 10000.0f, m_nBlue / 10000.0f, 0}; }
};

/// The dye of one item, area by area.
struct ItemDiscolor {
    OrderedMap<u8, DiscolorData, OnRepeat::Reject> m_mapPosColor;
    void Fields(Archive&);
};

/// What somebody wears, in order, each item with its dye.
using WornItems = OrderedMap<u32, ItemDiscolor, OnRepeat::Reject>;

struct CRankPlayerInfo {
    BasePlayerInfo m_Info;
    u8 m_ModelID{};
    WornItems m_ListEquip;
    void Fields(Archive&);
};

/// The baby that a player carries through a room.
struct RoomBaby {
    u32 m_nBabyID{}; // 0: none
    u8 m_nModelID{};
    std::string m_strName;
    std::vector<u32> m_listCothType;
    bool m_bBabyView{};
    void Fields(Archive&);

    bool IsCarried() const { return m_nBabyID != 0; }
    bool IsBabyView() const { return IsCarried() && m_bBabyView; }
    bool IsChangeCloth(std::vector<u32>& clothes); // sorts both lists
};

struct SpriteBase {
    std::string m_strID;
    u32 m_nTypeID{};
    u8 m_nState{};
    std::string m_strName;
    u16 m_nLevel{};
    u32 m_nExp{};
    u16 m_nSatiety{};
    void Fields(Archive&);
};

ENUM(EHandlbookState, u8, EHandbookState_Init, EHandbookState_Finished, EHandbookState_Rewarded)

/// An entry of a collection's handbook.
struct Handbook {
    u16 m_nId{};
    EHandlbookState m_nState{};
    std::vector<u32> m_listFinished; // what was collected of it
    FIELDS(m_nId, m_nState, m_listFinished)

    void Update(const Handbook& data); // all but the id
};

} // namespace GMClient
