#pragma once
#include "client/config/player/LevelTables.h"
#include "client/unlock/eFuncOpenKey.h"

/// Lets a function open at this level, whatever the demo world's table says. The tables must have been loaded.
inline void SetUnlockLevel(eFuncOpenKey key, u32 level)
{
    const_cast<Item_t_levellock&>(*Config_t_levellock::Singleton().GetConfig(static_cast<i32>(key))).f_UnlockLevel = level;
}
