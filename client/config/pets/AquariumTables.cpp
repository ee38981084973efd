/*
 * Defines the aquarium and fishing tables and turns their text cells into values. ReadReward
 * serves all four item getters, in two forms that differ only in the record they fill. The fish of
 * a scene come from bar lists that are split at each call.
 */
#include "client/config/pets/AquariumTables.h"

#include "client/config/TableRows.h"
#include "client/protocol/SharedRecords.h"

TABLE(Config_t_aquarium_constant)
TABLE(Config_t_aquarium_capacity, row.GetExtendMess())
TABLE(Config_t_aquarium_exchange, row.GetExchangeItem(), row.GetMaterialItem())
TABLE(Config_t_aquarium_recycle, row.GetRecycleItem())
TABLE(Config_t_aquarium_hunger)
TABLE(Config_t_fishing)
TABLE(Config_t_fishing_bait)
TABLE(Config_t_fishing_catch, BarNumbers(row.f_Catch_Normal), BarNumbers(row.f_Extra_Catch_Activity))
TABLE(Config_t_fishing_handbook)

namespace {

/// Item, count and time. An empty cell stands for nothing; in any other one all three are there.
template <class Reward, class Count, class Time>
Reward ReadReward(Cell cell)
{
    // Empty parts are dropped, so a blank cell leaves no parts and gives a default record before
    // the strict read below.
    if (Split(cell, ",", Empty::Drop).empty())
        return {};
    const auto [item, count, time] = StrictFields<u32, Count, Time>(cell);
    // Braces refuse narrowing, so Count and Time must fit the fields of Reward. The cell 101,2,0
    // gives item 101, count 2, time 0.
    return {item, count, time};
}

constexpr auto kReadItem = &ReadReward<TableText::RewardItem, i32, i64>;
constexpr auto kReadElem = &ReadReward<RewardItemElem, u32, i32>;

} // namespace

TableText::RewardItem Item_t_aquarium_capacity::GetExtendMess() const { return kReadItem(f_Consume); }
TableText::RewardItem Item_t_aquarium_recycle::GetRecycleItem() const { return kReadItem(f_Reward); }
RewardItemElem Item_t_aquarium_exchange::GetExchangeItem() const { return kReadElem(f_ItemID); }
RewardItemElem Item_t_aquarium_exchange::GetMaterialItem() const { return kReadElem(f_MaterialItem); }

std::vector<u32> Config_t_fishing_catch::GetFishingCatchBySceneID(u32 sceneID, bool isOpenActivity) const
{
    const Row<Item_t_fishing_catch> scene = GetConfig(sceneID);
    if (!scene)
        return {};
    // With 101|102 as usual fish and 201 as extra, a festival gives 201, 101, 102. A fish in both
    // lists appears twice.
    std::vector<u32> fish = isOpenActivity ? BarNumbers(scene->f_Extra_Catch_Activity) : std::vector<u32>();
    for (u32 usual : BarNumbers(scene->f_Catch_Normal))
        fish.push_back(usual);
    return fish;
}
