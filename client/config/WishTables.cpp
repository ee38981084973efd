/*
 * Defines four tables and lists the open wish pools of one type, default themes in front.
 */
#include "client/config/WishTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_wish_pool)
TABLE(Config_t_wish_pool_exchange)
TABLE(Config_t_qv_slot_machine)
TABLE(Config_t_qv_slot_machine_probability)

Rows<Item_t_wish_pool> Config_t_wish_pool::PoolsOf(u8 type) const
{
    // Later defaults land before earlier ones: defaults A, B and plain C give B, A, C.
    Rows<Item_t_wish_pool> pools;
    for (const Item_t_wish_pool& pool : Array)
        if (pool.f_IsOpen == 1 && pool.f_WishPoolType == type)
            pools.insert(pool.f_DefaultTheme == 1 ? pools.begin() : pools.end(), &pool);
    return pools;
}
