/*
 * Sets up the wish and slot machine tables and sorts the open wish pools into one list for each
 * kind.
 */
#include "client/config/progress/WishTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_wish_pool)
TABLE(Config_t_wish_pool_exchange)
TABLE(Config_t_qv_slot_machine)
TABLE(Config_t_qv_slot_machine_probability)

const Config_t_wish_pool::Pools& Config_t_wish_pool::InitData() const
{
    return m_pools.Get([this] {
        Pools pools;
        for (const Item_t_wish_pool& pool : Array) {
            // The kind serves as an index into two lists, so a row of kind 2 or above is left out.
            if (pool.f_IsOpen == 1 && pool.f_WishPoolType < pools.size()) {
                Rows<Item_t_wish_pool>& ofKind = pools[pool.f_WishPoolType];
                // A default pool goes before those already there: with defaults A, then B, the
                // list starts B, A.
                ofKind.insert(pool.f_DefaultTheme == 1 ? ofKind.begin() : ofKind.end(), &pool);
            }
        }
        return pools;
    });
}
