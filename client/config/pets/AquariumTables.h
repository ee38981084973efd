/*
 * Lays out the rows of the aquarium and fishing tables and gives each table its key, the field
 * named in its ConfigTable base. Cells hold text; the item getters and the scene lookup parse it
 * at each call and return values of their own, so the rows keep no parsed copy. Each FIELDS list
 * repeats the data members in the order of their declaration, so a new column has to go into both.
 */
#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Fishing, and the aquarium at home.

enum class Sex_Type : int;

/// The row with the key 1 counts.
struct Item_t_aquarium_constant {
    u32 f_Index{};
    u32 f_Default_Capacity{}; // fish that a new one holds, and the largest one
    u32 f_Capacity_Limit{}, f_Trigger_Delete_Time{}, f_Delete_State_Duration{}, f_Change_Time_Of_Hunger{}, f_Change_In_Hunger{},
        f_Output_Num_Limit{};
    u32 f_Times_For_All_Families{}; // daily visits to other aquariums of the kin circle
    FIELDS(f_Index, f_Default_Capacity, f_Capacity_Limit, f_Trigger_Delete_Time, f_Delete_State_Duration, f_Change_Time_Of_Hunger,
        f_Change_In_Hunger, f_Output_Num_Limit, f_Times_For_All_Families)
};
struct Config_t_aquarium_constant : ConfigTable<Config_t_aquarium_constant, &Item_t_aquarium_constant::f_Index> {
    static constexpr std::string_view kName = "t_aquarium_constant";
};

struct Item_t_aquarium_capacity {
    // The key is the size reached, not the number of places added: the price of growing to 20 is
    // in row 20.
    u32 f_Capacity_After_Expansion{};
    Cell f_Consume; // what the place costs: item,count,time

    // An empty f_Consume gives a default record, not a failure. Any other text must have all three
    // parts.
    TableText::RewardItem GetExtendMess() const;

    FIELDS(f_Capacity_After_Expansion, f_Consume)
};
struct Config_t_aquarium_capacity
    : ConfigTable<Config_t_aquarium_capacity, &Item_t_aquarium_capacity::f_Capacity_After_Expansion> {
    static constexpr std::string_view kName = "t_aquarium_capacity";
};

struct Item_t_aquarium_exchange {
    u32 f_ExchangeID{};
    Cell f_ItemID; // what it gives: item,count,time
    Cell f_ItemName_old;
    Cell f_MaterialItem; // what it costs, alike
    Sex_Type f_Gender{};

    // The name goes through Localise at each call, so code that shows it should call this and not
    // read the cell.
    std::string f_ItemName() const { return Localise(f_ItemName_old); }

    // Both getters of this row return a RewardItemElem, with an unsigned count and a 32-bit time.
    // Those for capacity and recycling return a TableText::RewardItem, read with a signed count
    // and a 64-bit time, so the two kinds are not interchangeable.
    RewardItemElem GetExchangeItem() const;
    RewardItemElem GetMaterialItem() const;

    // The enum is an int in memory, while Width<u16> gives its column 16 bits.
    FIELDS(f_ExchangeID, f_ItemID, f_ItemName_old, f_MaterialItem, Width<u16>(f_Gender))
};
struct Config_t_aquarium_exchange : ConfigTable<Config_t_aquarium_exchange, &Item_t_aquarium_exchange::f_ExchangeID> {
    static constexpr std::string_view kName = "t_aquarium_exchange";
};

struct Item_t_aquarium_recycle {
    u32 f_FishID{};
    Cell f_Reward; // what a fish gives: item,count,time

    TableText::RewardItem GetRecycleItem() const;

    FIELDS(f_FishID, f_Reward)
};
struct Config_t_aquarium_recycle : ConfigTable<Config_t_aquarium_recycle, &Item_t_aquarium_recycle::f_FishID> {
    static constexpr std::string_view kName = "t_aquarium_recycle";
};

struct Item_t_aquarium_hunger {
    u32 f_Fish_Hunger{};
    Cell f_Look_Res;
    u32 f_Fish_Output_Drop{};
    FIELDS(f_Fish_Hunger, f_Look_Res, f_Fish_Output_Drop)
};
struct Config_t_aquarium_hunger : ConfigTable<Config_t_aquarium_hunger, &Item_t_aquarium_hunger::f_Fish_Hunger> {
    static constexpr std::string_view kName = "t_aquarium_hunger";
};

struct Item_t_fishing {
    u32 f_Second{}, f_Probability{};
    FIELDS(f_Second, f_Probability)
};
struct Config_t_fishing : ConfigTable<Config_t_fishing, &Item_t_fishing::f_Second> {
    static constexpr std::string_view kName = "t_fishing";
};

struct Item_t_fishing_bait {
    u32 f_BaitID{};
    Cell f_SceneList, f_DropList_Normal, f_DropList_Activity;
    FIELDS(f_BaitID, f_SceneList, f_DropList_Normal, f_DropList_Activity)
};
struct Config_t_fishing_bait : ConfigTable<Config_t_fishing_bait, &Item_t_fishing_bait::f_BaitID> {
    static constexpr std::string_view kName = "t_fishing_bait";

    // Hands out a reference to the table's own list without copying it, so the caller must not use
    // it after the table is gone.
    const Rows<Item_t_fishing_bait>& AllFishingBait() const { return KeyedRows(); }
};

struct Item_t_fishing_catch {
    u32 f_SceneID{};
    // Separated by bars, unlike the comma triples of the aquarium rows. GetFishingCatchBySceneID
    // splits both lists.
    Cell f_Catch_Normal; // fish as items: 101|102
    Cell f_Extra_Catch_Activity; // more while there is a festival
    FIELDS(f_SceneID, f_Catch_Normal, f_Extra_Catch_Activity)
};
struct Config_t_fishing_catch : ConfigTable<Config_t_fishing_catch, &Item_t_fishing_catch::f_SceneID> {
    static constexpr std::string_view kName = "t_fishing_catch";

    const Rows<Item_t_fishing_catch>& AllFishingCatch() const { return KeyedRows(); }

    /// The fish of a scene; those of a festival come first.
    std::vector<u32> GetFishingCatchBySceneID(u32 sceneID, bool isOpenActivity) const;
};

struct Item_t_fishing_handbook {
    u32 f_FishID{};
    Cell f_Reward; // for the first one: a reward text
    Cell f_Fish_Res; // model
    u32 f_Can_Give{};
    FIELDS(f_FishID, f_Reward, f_Fish_Res, f_Can_Give)
};
struct Config_t_fishing_handbook : ConfigTable<Config_t_fishing_handbook, &Item_t_fishing_handbook::f_FishID> {
    static constexpr std::string_view kName = "t_fishing_handbook";

    // The rows come with f_Reward and f_Fish_Res still as text.
    const Rows<Item_t_fishing_handbook>& AllFishingHandBook() const { return KeyedRows(); }
};
