#pragma once
#include "client/config/progress/ActivityTables.h"
#include "world/DemoWorld.h"

namespace World {

/// The activities run by the dates of t_activity on the world's clock.
inline bool IsActivityOpen(DemoWorld& world, u32 activity)
{
    const Row<Item_t_activity> row = world.Table<Config_t_activity>().GetConfig(activity);
    return row && row->IsOpen(world.DateNow());
}

inline void RequireActivity(DemoWorld& world, u32 activity) { Require(IsActivityOpen(world, activity)); }

} // namespace World
