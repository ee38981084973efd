/*
 * Finds scenes by kind and furniture by scene and seat, and reads the price and reward texts of
 * party rooms. The lookups go over the rows at each call; the list of rates is parsed once and
 * kept.
 */
#include "client/config/room/SceneTables.h"

#include "client/config/RowParts.h"
#include "client/config/TableRows.h"

TABLE(Config_t_scene)
TABLE(Config_t_scene_interaction)
TABLE(Config_t_partyroom, row.ListRoomRate(), row.GetGameReward())
TABLE(Config_t_yachtrule)

Rows<Item_t_scene> Config_t_scene::GetRoomDatasByType(i32 tp) const
{
    auto scenes = KeyedRowsWhere([&](const Item_t_scene& row) { return std::cmp_equal(row.f_SceneType, tp); });
    // The added entry is a member of the table with scene id 0, so the list for type 2 is never
    // empty.
    if (std::cmp_equal(m_anyStage.f_SceneType, tp))
        scenes.insert(scenes.begin(), &m_anyStage);
    return scenes;
}

Row<Item_t_scene_interaction> Config_t_scene_interaction::GetConfig(u32 sceneId, u8 index) const
{
    const u32 furnishedScene = sceneId == 100002 ? 100001 : sceneId; // two scenes share their furniture
    for (const auto& [key, row] : configDic())
        if (row->f_SceneID == furnishedScene && row->f_FurnitureIndex == index)
            return row;
    return {};
}

const std::vector<PartyRoomRate>& Item_t_partyroom::ListRoomRate() const
{
    return m_rates.Get([this] {
        std::vector<PartyRoomRate> rates;
        for (std::string_view entry : Split(f_RoomRate, "|", Empty::Drop)) {
            const auto [seconds, currency, price] = StrictFields<u32, u8, u32>(entry);
            rates.push_back({seconds, static_cast<MallCurrencyType>(currency), price});
        }
        return rates;
    });
}

std::vector<u32> Item_t_partyroom::GetRoomCostType(u32 type) const
{
    // Here type is a place in the list, not a currency: in 3600,2,10|7200,2,18 the value 1 gives
    // 7200, 2, 18.
    const std::vector<std::string_view> entries = Split(f_RoomRate, "|", Empty::Drop);
    return type < entries.size() ? ReadNumbers<u32>(entries[type], ",", &ParseStrict<u32>) : std::vector<u32>();
}

// Both separators split alike, so 1,500|2,30 becomes the flat list 1, 500, 2, 30.
std::vector<u32> Item_t_partyroom::GetGameReward() const { return ReadNumbers<u32>(f_GameRewards, "|,", &ParseStrict<u32>); }
