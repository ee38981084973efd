/*
 * Row layouts and tables for the courtyard home: its levels, rooms, fields, furniture, seeds and
 * fertilizer. The rows are plain data that keep lists and prices as raw cells, so whoever reads
 * them has to do the parsing. Furniture alone is looked up by key; the other tables are plain
 * sequences of rows to be searched by column.
 */
#pragma once
#include "client/config/ConfigTable.h"

// The courtyard home.

struct Item_t_home_constant {
    // The empty braces start each number at 0, so a row that has not been filled holds no random
    // values.
    u32 f_Index{}, f_QuestNum{};
    Cell f_HomeCoinReapLimit, f_HomeCoinStealLimit;
    // Members are named here by hand; one that is declared above but missing from this list is
    // unknown to whatever works through FIELDS.
    FIELDS(f_Index, f_QuestNum, f_HomeCoinReapLimit, f_HomeCoinStealLimit)
};
struct Config_t_home_constant : RowTable<Config_t_home_constant, Item_t_home_constant> {
    static constexpr std::string_view kName = "t_home_constant";
};

struct Item_t_home_fertilizer {
    u32 f_ItemID{};
    Cell f_Price;
    u32 f_HomeLevelOfUnlock{}, f_AccelerationTime{};
    FIELDS(f_ItemID, f_Price, f_HomeLevelOfUnlock, f_AccelerationTime)
};
struct Config_t_home_fertilizer : RowTable<Config_t_home_fertilizer, Item_t_home_fertilizer> {
    static constexpr std::string_view kName = "t_home_fertilizer";
};

struct Item_t_home_field {
    u32 f_FieldID{}, f_HomeLevelOfUnlock{};
    FIELDS(f_FieldID, f_HomeLevelOfUnlock)
};
struct Config_t_home_field : RowTable<Config_t_home_field, Item_t_home_field> {
    static constexpr std::string_view kName = "t_home_field";
};

struct Item_t_home_furniture {
    u32 f_ItemID{};
    // The price is a text cell while the unlock level below is a number, so only the level can be
    // compared directly.
    Cell f_Resource, f_Price;
    u32 f_HomeLevelOfUnlock{}, f_Magnificence{}, f_CanRotate{};
    FIELDS(f_ItemID, f_Resource, f_Price, f_HomeLevelOfUnlock, f_Magnificence, f_CanRotate)
};
// The key given here, f_ItemID, is what GetFurnitureInfo searches by, so its argument is an item
// id and not a position in the table.
struct Config_t_home_furniture : ConfigTable<Config_t_home_furniture, &Item_t_home_furniture::f_ItemID> {
    static constexpr std::string_view kName = "t_home_furniture";

    Row<Item_t_home_furniture> GetFurnitureInfo(u32 itemId) const { return GetConfig(itemId); }
};

struct Item_t_home_furniture_suit {
    u32 f_SuitID{};
    Cell f_SuitName, f_FurnitureList;
    FIELDS(f_SuitID, f_SuitName, f_FurnitureList)
};
struct Config_t_home_furniture_suit : RowTable<Config_t_home_furniture_suit, Item_t_home_furniture_suit> {
    static constexpr std::string_view kName = "t_home_furniture_suit";
};

/// The largest f_HomeLevel is the top one.
struct Item_t_home_level {
    u32 f_HomeLevel{};
    Cell f_LevelUp1, f_LevelUp2;
    u32 f_UnlockRoomPre{};
    Cell f_UnlockItemPre;
    FIELDS(f_HomeLevel, f_LevelUp1, f_LevelUp2, f_UnlockRoomPre, f_UnlockItemPre)
};
// Find a level by comparing f_HomeLevel; nothing here ties the position of a row to its level.
struct Config_t_home_level : RowTable<Config_t_home_level, Item_t_home_level> {
    static constexpr std::string_view kName = "t_home_level";
};

struct Item_t_home_room {
    u32 f_RoomID{};
    // No accessor here localises it, so callers get the raw cell.
    Cell f_DefaultRoomName; // a key or a text; shown until the player names it
    Cell f_Resource;
    u32 f_HomeLevelOfUnlock{};
    FIELDS(f_RoomID, f_DefaultRoomName, f_Resource, f_HomeLevelOfUnlock)
};
struct Config_t_home_room : RowTable<Config_t_home_room, Item_t_home_room> {
    static constexpr std::string_view kName = "t_home_room";
};

struct Item_t_home_seed {
    u32 f_ItemID{};
    Cell f_Resource1, f_Resource2, f_Price;
    u32 f_HomeLevelOfUnlock{};
    Cell f_Output;
    u32 f_MatureTime{};
    Cell f_OutputProtect, f_StealNum;
    FIELDS(f_ItemID, f_Resource1, f_Resource2, f_Price, f_HomeLevelOfUnlock, f_Output, f_MatureTime, f_OutputProtect, f_StealNum)
};
struct Config_t_home_seed : RowTable<Config_t_home_seed, Item_t_home_seed> {
    static constexpr std::string_view kName = "t_home_seed";
};
