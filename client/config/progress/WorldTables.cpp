/*
 * Sets up the open-world tables and works out two things from raw cells: the hours of a daily
 * event, and the functions a figure offers, found by matching its list of numbers against the
 * function table.
 */
#include "client/config/progress/WorldTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"

TABLE(Config_t_world_constant)
TABLE(Config_t_world_dance)
TABLE(Config_t_world_exchange)
TABLE(Config_t_world_firework)
TABLE(Config_t_world_firework_refresh)
TABLE(Config_t_world_jigsaw)
TABLE(Config_t_world_jigsaw_piece)
TABLE(Config_t_world_npc)
TABLE(Config_t_world_npc_function)
TABLE(Config_t_scene_pay)

const DayTimes& Item_t_world_firework_refresh::Times() const
{
    return m_times.Get([this] {
        // The fallback lies inside the cached step, so the default DayTimes of a bad row is stored
        // just like a good one.
        return ReadOr({}, "the table t_world_firework_refresh has a bad time: ", [this] {
            return DayTimes(f_RefreshStartTime, f_RefreshEndTime);
        });
    });
}

Rows<Item_t_world_npc_function> Item_t_world_npc::Functions() const
{
    const auto& known = Config_t_world_npc_function::Singleton();
    Rows<Item_t_world_npc_function> functions;
    // For 3||x|4 the empty part is dropped, x is logged, and rows 3 and 4 follow in that order if
    // they exist. A number given twice is added twice.
    for (std::string_view text : Split(f_NpcFunction, "|", Empty::Drop)) {
        const std::optional<i32> index = Parse<i32>(text);
        if (!index)
            Log::Error("npc function index is not a int, index: {0}", text);
        else if (const auto function = known.FirstRow(&Item_t_world_npc_function::f_Index, *index))
            functions.push_back(function);
        else
            Log::Error("npc function index is not found in [t_world_npc_function], index: {0}", text);
    }
    return functions;
}
