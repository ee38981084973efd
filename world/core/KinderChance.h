#pragma once
#include "client/core/helpers/CommonFunc.h"
#include "world/DemoWorld.h"

namespace World {

/// Whether it is one of the times at which the clients promise better odds for this pack or star sign.
template <class Item>
bool IsChanceKinder(const DemoWorld& world, const Item& row)
{
    return row.IsInUpProbabilityTime(static_cast<i64>(CommonFunc::ConvertDateTimeInt(world.DateNow())));
}

} // namespace World
