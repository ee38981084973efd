#pragma once
#include "client/protocol/SharedRecords.h"

// What the messages about babies have in common. What the records tell with the help of the player's data, the
// server's clock and the tables stands in client/role/babies/BabyInfo.cpp.

enum class Sex_Type : int;

namespace ClientData {
class ClientItemData;
}

namespace GMClient {

ENUM(EBabyAbilityType, u8, EBabyAbilityType_Default, EBabyAbilityType_Language, EBabyAbilityType_Motion, EBabyAbilityType_DIY,
    EBabyAbilityType_Max)

struct BabyAbility {
    u8 m_nLevel{};
    u32 m_nExp{}; // in all, from the first level on
    i64 m_nFinishTime{}; // of the current study; 0: none
    FIELDS(m_nLevel, m_nExp, As<u32>(m_nFinishTime))

    bool isStudying() const;
};

struct BabyInfo {
    CLASS_ENUM(Stage, u8, Embryo, Baby, Child)

    u32 m_nID{};
    i64 m_nTime{}; // of birth: the embryo's earliest, then the baby's own
    i64 m_nForgetTime{}; // when it will be forgotten; 0: never
    u32 m_nCarrierID{}; // who carries it around; 0: nobody
    u16 m_nValue{}; // a baby's growth, a child's vitality
    u8 m_nStage{};
    u8 m_nSex{}; // 0: a boy. An embryo's chance to be one, in percent
    std::string m_strName;
    OrderedMap<u32, u32> m_mapIntimacy; // with each parent
    std::vector<i64> m_listClothes; // worn pieces from the baby bag
    std::vector<u32> m_listClothTypes; // and their items
    OrderedMap<EBabyAbilityType, BabyAbility> m_mapAbility;
    bool isTravel{}; // told by the list of babies only
    void Fields(Archive&);

    Stage EnumStage() const; // these two know only values that there are
    Sex_Type EnumSex() const;
    u32 modelId() const { return ModelIdOf(EnumStage(), EnumSex()); }
    static u32 ModelIdOf(Stage stage, Sex_Type sex);
    std::string ColoredName() const; // for a label
    std::vector<u32> ClothTypesClone() const { return m_listClothTypes; }
    bool CarriedBySelf() const;

    bool isStudy() const;
    EBabyAbilityType studyingType() const; // of several the first
    i64 StudyRemainTime() const; // in seconds

    // What its abilities give it. Made on first use and kept: refresh them when an ability has changed.
    std::vector<u32> languageList() const; // words that it says
    std::vector<u32> lockedActionList() const; // action cards that it has still to learn
    std::vector<u32> unlockClothList() const; // formulas of clothes
    void RefreshLanguage() { m_languageList.reset(); }
    void RefreshLockedAction() { m_lockedActionList.reset(); }
    void RefreshUnlockCloth() { m_unlockClothList.reset(); }

private:
    mutable std::optional<std::vector<u32>> m_languageList, m_lockedActionList, m_unlockClothList;
};

/// Something in the baby bag.
struct DBBabyItem {
    i64 m_nID{}; // of this piece
    u32 m_nType{}; // the item table's row
    u32 m_nCount{};
    u32 m_nExpiredTime{}; // 0: never
    u32 m_nEquipBabyID{}; // who wears it; 0: nobody
    u32 m_nOwnerID{};
    mutable Shared<ClientData::ClientItemData> m_itemData; // given with an item of the player's own bag
    FIELDS(m_nID, m_nType, m_nCount, m_nExpiredTime, m_nEquipBabyID, m_nOwnerID)

    const Shared<ClientData::ClientItemData>& ItemData() const; // made on first use
};

ENUM(EBabyHandbookState, u8, EBabyHandbookState_Init, EBabyHandbookState_Finished, EBabyHandbookState_Rewarded)

/// A row of a baby rank: babies with their parents.
struct CBabyRankClientInfo {
    u8 rank{}; // does not travel with the row
    u32 value{};
    std::vector<CRankPlayerInfo> coupleList;
    std::vector<BabyInfo> babyList;
    FIELDS(value, coupleList, babyList)
};

struct BabyTravelPhoto {
    u32 photoId{};
    u32 photoIndex{}; // the travel-photo table's row
    u32 time{};
    u8 sex{};
    std::vector<u32> clothsList;
    FIELDS(photoId, photoIndex, time, sex, clothsList)
};

} // namespace GMClient
