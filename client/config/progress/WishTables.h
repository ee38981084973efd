/*
 * Row layouts and tables for the wish pools, the exchange of items and the slot machine. Rows hold
 * their texts as raw cells, and small accessors localise a name or read a reward out of them on
 * request. The wish pool table also groups its open rows by kind; both getters for a single kind
 * go through that one cached grouping, so no separate set-up call is needed before them.
 */
#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// The wishing well and the slot machine.

enum class Sex_Type : int;

struct Item_t_wish_pool : RaisedOddsRow<Item_t_wish_pool> {
    u32 f_WishPoolID{};
    Cell f_ThemeName_old;
    // Only the exact value 1 lets a pool into InitData; a closed pool is still a row of the table.
    u8 f_IsOpen{}; // 1: offered
    u8 f_DefaultTheme{}; // 1: shown first
    // Doubles as the index into Pools, so a third kind needs a larger array there, or its rows
    // appear in no list.
    u8 f_WishPoolType{}; // 0 angels, 1 spirits
    Cell f_TargetMaleID, f_RandomTimesMale;
    Cell f_RoutineDropMaleID; // rows of t_drop: 1|2
    // A single number, whereas the routine drops are a list in a cell and have to be split.
    u32 f_FreeDropMaleID{};
    Cell f_TargetFemaleID, f_RandomTimesFemale, f_RoutineDropFemaleID;
    u32 f_FreeDropFemaleID{};
    Cell f_BroadcastMaleID;
    Cell f_SpecialDisplayMaleID; // worn by the figure beside the pool: 101|102
    Cell f_BroadcastFemaleID, f_SpecialDisplayFemaleID, f_LuckyDrawTimesMale, f_LuckyDrawRewardMaleID, f_LuckyDrawTimesFemale,
        f_LuckyDrawRewardFemaleID, f_OpenTimePeriod;
    u16 f_CoverageType{};
    Cell f_CoverageDate, f_ChangeMaleID, f_ChangeFemaleID, f_FirstDisplayMaleID, f_FirstDisplayFemaleID, f_ThemePicture;

    // Gives a new string by value, so keep the string itself and not a view of a temporary.
    std::string f_ThemeName() const { return Localise(f_ThemeName_old); }
    FIELDS(f_WishPoolID, f_ThemeName_old, f_IsOpen, f_DefaultTheme, f_WishPoolType, f_TargetMaleID, f_RandomTimesMale,
        f_RoutineDropMaleID, f_FreeDropMaleID, f_TargetFemaleID, f_RandomTimesFemale, f_RoutineDropFemaleID, f_FreeDropFemaleID,
        f_BroadcastMaleID, f_SpecialDisplayMaleID, f_BroadcastFemaleID, f_SpecialDisplayFemaleID, f_LuckyDrawTimesMale,
        f_LuckyDrawRewardMaleID, f_LuckyDrawTimesFemale, f_LuckyDrawRewardFemaleID, f_OpenTimePeriod, f_CoverageType,
        f_CoverageDate, f_ChangeMaleID, f_ChangeFemaleID, f_FirstDisplayMaleID, f_FirstDisplayFemaleID, f_ThemePicture)
};
struct Config_t_wish_pool : ConfigTable<Config_t_wish_pool, &Item_t_wish_pool::f_WishPoolID> {
    static constexpr std::string_view kName = "t_wish_pool";

    /// The open pools of each kind, those that are shown first at the front.
    using Pools = std::array<Rows<Item_t_wish_pool>, 2>;
    // Index 0 holds what AngelData returns and index 1 what SpriteData returns. A kind without an
    // open pool has an empty list, so check before taking the first entry as the default.
    const Pools& InitData() const;
    const Rows<Item_t_wish_pool>& AngelData() const { return InitData()[0]; }
    const Rows<Item_t_wish_pool>& SpriteData() const { return InitData()[1]; }

private:
    // The lists hold the addresses of rows in Array, so they are good only while those rows stay
    // in place.
    Cached<Pools> m_pools;
};

struct Item_t_wish_pool_exchange {
    u32 f_ExchangeID{};
    Cell f_ItemID; // what it gives: a reward text whose first entry counts
    Cell f_ItemName_old;
    Cell f_MaterialItem; // what it costs, alike
    Sex_Type f_Gender{};
    u32 f_RepeatBrushing{};

    std::string f_ItemName() const { return Localise(f_ItemName_old); }

    const TableText::RewardItem& ExchangeItem() const { return m_goods.FirstOf(f_ItemID, "t_wish_pool_exchange", f_ExchangeID); }
    const TableText::RewardItem& MaterialItem() const
    {
        return m_price.FirstOf(f_MaterialItem, "t_wish_pool_exchange", f_ExchangeID);
    }

    FIELDS(f_ExchangeID, f_ItemID, f_ItemName_old, f_MaterialItem, Width<u16>(f_Gender), f_RepeatBrushing)

private:
    // Goods and price each have their own holder, because the accessors return references to
    // rewards read from two different cells.
    RewardCell m_goods;
    RewardCell m_price;
};
struct Config_t_wish_pool_exchange : ConfigTable<Config_t_wish_pool_exchange, &Item_t_wish_pool_exchange::f_ExchangeID> {
    static constexpr std::string_view kName = "t_wish_pool_exchange";
};

struct Item_t_qv_slot_machine {
    u32 f_SlotID{};
    Cell f_Name_old;
    u32 f_CDSeconds{}; // until it can be used again
    Cell f_UILogic; // where the three reels can stop: [1,2,3][4,4,4]
    u32 f_DropMaleId{}; // rows of t_drop
    u32 f_DropFemaleId{};

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_SlotID, f_Name_old, f_CDSeconds, f_UILogic, f_DropMaleId, f_DropFemaleId)
};
struct Config_t_qv_slot_machine : ConfigTable<Config_t_qv_slot_machine, &Item_t_qv_slot_machine::f_SlotID> {
    static constexpr std::string_view kName = "t_qv_slot_machine";
};

struct Item_t_qv_slot_machine_probability {
    u32 f_SlotTimes{};
    Cell f_SlotProbability;
    FIELDS(f_SlotTimes, f_SlotProbability)
};
// Unlike the keyed tables above, this one names no key member, so f_SlotTimes is an ordinary
// column to search by.
struct Config_t_qv_slot_machine_probability : RowTable<Config_t_qv_slot_machine_probability, Item_t_qv_slot_machine_probability> {
    static constexpr std::string_view kName = "t_qv_slot_machine_probability";
};
