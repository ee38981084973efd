#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// What players collect.

enum class Sex_Type : int;

namespace ClientData {
class ClientItemData;
}

/// What an entry of the handbook is about.
ENUM(HandBookType, int, Cloth, BabyCloth, StarCloth, Spirit, Wing, Ride, Ring, Head, Tail, Neck, Face, Hand, Shouder, Leg,
    BabyBack, BabyHead, BabyHand, BabyRide)

/// The pages of the handbook's shop.
ENUM(IllMallObjType, int, Min, Recommond, All, Cloth, Accessory, Props, Material)

/// The pieces of an entry for one sex: 101,102 or 0 for none.
class ComposeCell {
public:
    struct Pieces {
        std::vector<Shared<ClientItemData>> m_items;
        std::vector<u32> m_ids;
    };
    const std::vector<u32>& NumbersOf(Cell cell) const; // of items or of a spirit
    const Pieces& Of(Cell cell) const; // without those that are no items

private:
    Cached<std::vector<u32>> m_numbers;
    Cached<Pieces> m_pieces;
};

struct Item_t_Illustratedhandbook {
    u32 f_IllustratedHandbookID{};
    Cell f_MaleName_old, f_FemaleName_old;
    HandBookType f_Type{};
    Cell f_MaleComposeID; // its pieces, or the spirit: 101,102 or 0 for none
    Cell f_FemaleComposeID;
    u32 f_Pre{}; // other stages of the same thing; 0 for none
    u32 f_Next{};
    Cell f_RewardMale; // item and count
    Cell f_RewardFemale;
    u16 f_ItemLevel{}; // grade, 1 to 4
    Cell f_SpiritClassification; // numbers: 1,3
    Cell f_OperationalAttributes;
    Cell f_ProvenanceDescription; // shown as it stands
    u32 f_Constellation{};
    Cell f_ConstellationBadge; // a reward text

    std::string f_MaleName() const { return Localise(f_MaleName_old); }
    std::string f_FemaleName() const { return Localise(f_FemaleName_old); }

    const std::vector<Shared<ClientItemData>>& MaleComposeList() const { return m_pieces[0].Of(f_MaleComposeID).m_items; }
    const std::vector<Shared<ClientItemData>>& FeMaleComposeList() const { return m_pieces[1].Of(f_FemaleComposeID).m_items; }
    const std::vector<u32>& MaleComposeIDList() const { return m_pieces[0].Of(f_MaleComposeID).m_ids; }
    const std::vector<u32>& FeMaleComposeIDList() const { return m_pieces[1].Of(f_FemaleComposeID).m_ids; }
    const std::vector<u32>& PieceNumbers(Sex_Type sex) const;
    i32 MaleCollectCount() const; // how many the player has
    i32 FeMaleCollectCount() const;

    // How much the reward is, as it stands
    Cell MaleReward() const;
    Cell FeMaleReward() const;

    // An empty field is a 0, also when it is the only one
    const std::vector<i32>& SpilitClassFicationList() const;
    const std::vector<i32>& OperationAttrList() const;

    const Rewards& StarSuitRewardList() const { return m_badge.Of(f_ConstellationBadge); }

    FIELDS(f_IllustratedHandbookID, f_MaleName_old, f_FemaleName_old, Width<u16>(f_Type), f_MaleComposeID, f_FemaleComposeID,
        f_Pre, f_Next, f_RewardMale, f_RewardFemale, f_ItemLevel, f_SpiritClassification, f_OperationalAttributes,
        f_ProvenanceDescription, f_Constellation, f_ConstellationBadge)

private:
    std::array<ComposeCell, 2> m_pieces; // for boys, for girls
    Cached<std::vector<i32>> m_spiritClasses, m_attributes;
    RewardCell m_badge;
};
struct Config_t_Illustratedhandbook
    : ConfigTable<Config_t_Illustratedhandbook, &Item_t_Illustratedhandbook::f_IllustratedHandbookID> {
    static constexpr std::string_view kName = "t_Illustratedhandbook";

    const RowMap& IllHandBookDict() const { return configDic(); }

    using Entries = Rows<Item_t_Illustratedhandbook>;

    // The entries of the pages; of spirits and of star signs only the last stage
    const Entries& GetPlayerClothList() const;
    const Entries& GetChildClothList() const;
    const Entries& AccessoryClothList() const;
    const Entries& GetSpilitList() const;
    const Entries& GetConstellationClothList() const;

    /// The entries of a type that there are for the sex of who is logged in.
    const Entries& GetClothConfigsByType(HandBookType type) const;

private:
    const Entries& Page(const Cached<Entries>& page, bool (*isOnIt)(const Item& entry)) const;

    Cached<Entries> m_clothes, m_childClothes, m_accessories, m_spirits, m_starClothes;
    CachedBy<std::pair<Sex_Type, HandBookType>, Entries> m_byType;
};

struct Item_t_Illustratedhandbook_Mall {
    u32 f_ExchangeID{};
    Cell f_ItemID; // what it gives: item,count
    Cell f_ItemName_old;
    u16 f_Type{}; // 0 clothes, 1 accessories, 2 props, 3 materials
    Sex_Type f_Gender{};
    Cell f_MaterialItem; // what it costs: item,count
    u16 f_Recommend{}; // 1: on the first page too

    std::string f_ItemName() const { return Localise(f_ItemName_old); }

    std::vector<Cell> ItemIdArray() const { return Split(f_ItemID, ","); }
    std::vector<Cell> MaterialItemArray() const { return Split(f_MaterialItem, ","); }

    FIELDS(f_ExchangeID, f_ItemID, f_ItemName_old, f_Type, Width<u16>(f_Gender), f_MaterialItem, f_Recommend)
};
struct Config_t_Illustratedhandbook_Mall
    : ConfigTable<Config_t_Illustratedhandbook_Mall, &Item_t_Illustratedhandbook_Mall::f_ExchangeID> {
    static constexpr std::string_view kName = "t_Illustratedhandbook_Mall";

    const RowMap& IllMallDict() const { return configDic(); }

    /// What a page offers to a player of this sex.
    Rows<Item_t_Illustratedhandbook_Mall> GetConfigListByType(IllMallObjType type, Sex_Type sex) const;

    /// Whether the goods are known, and for this sex if they are to wear.
    static bool matchSex(Row<Item_t_Illustratedhandbook_Mall> row, Sex_Type sex);
};

/// Entries to collect for a reward.
struct Item_t_Illustratedhandbook_activity {
    u32 f_ID{};
    Cell f_BeginTime, f_EndTime;
    Cell f_MaleActivityReward; // reward texts
    Cell f_FemaleActivityReward;
    u32 f_Conditions{};
    Cell f_ComposeHandBookID; // entries that are wanted: 1|2
    Cell f_ShowHandBookID; // entries that are shown

    mutable i32 Index{}; // its place in the file, from 0. Set by the table

    const Rewards& MaleRewardList() const { return m_rewards[0].Of(f_MaleActivityReward); }
    const Rewards& FeMaleRewardList() const { return m_rewards[1].Of(f_FemaleActivityReward); }
    const Rows<Item_t_Illustratedhandbook>& ComposeList() const;
    const Rows<Item_t_Illustratedhandbook>& ClothConfigs() const;

    FIELDS(f_ID, f_BeginTime, f_EndTime, f_MaleActivityReward, f_FemaleActivityReward, f_Conditions, f_ComposeHandBookID,
        f_ShowHandBookID)

private:
    std::array<RewardCell, 2> m_rewards;
    Cached<Rows<Item_t_Illustratedhandbook>> m_wanted, m_shown;
};
struct Config_t_Illustratedhandbook_activity
    : ConfigTable<Config_t_Illustratedhandbook_activity, &Item_t_Illustratedhandbook_activity::f_ID> {
    static constexpr std::string_view kName = "t_Illustratedhandbook_activity";

    Config_t_Illustratedhandbook_activity();

    const RowMap& IllActivityDict() const { return configDic(); }
    const Rows<Item_t_Illustratedhandbook_activity>& IllActivityList() const { return AllRows(); }
};

/// Suits to collect.
struct Item_t_pokedex {
    u32 f_PokedexID{};
    Cell f_MalePokedexName_old, f_FemalePokedexName_old;
    u32 f_PokedexType{}, f_Order{};
    Cell f_MaleEquipList; // item ids: 101|102
    Cell f_FemaleEquipList, f_action, f_RewardMale, f_RewardFemale;

    std::string f_MalePokedexName() const { return Localise(f_MalePokedexName_old); }
    std::string f_FemalePokedexName() const { return Localise(f_FemalePokedexName_old); }
    FIELDS(f_PokedexID, f_MalePokedexName_old, f_FemalePokedexName_old, f_PokedexType, f_Order, f_MaleEquipList,
        f_FemaleEquipList, f_action, f_RewardMale, f_RewardFemale)
};
struct Config_t_pokedex : ConfigTable<Config_t_pokedex, &Item_t_pokedex::f_PokedexID> {
    static constexpr std::string_view kName = "t_pokedex";

    const Rows<Item_t_pokedex>& GetSuitGather(u32 pokdexType) const;

private:
    CachedBy<u32, Rows<Item_t_pokedex>> m_byType;
};
