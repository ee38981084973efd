#pragma once
#include "client/config/SexType.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/babies/OwnBabies.h"
#include "engine/base/Random.h"

/// Returns the sex of a child that shows something made for both: that of the couple's first baby, or any if they have none.
inline Sex_Type ChildSex()
{
    const std::vector<Shared<BabyInfo>>& babies = OwnBabies::All();
    return babies.empty() ? static_cast<Sex_Type>(Random::Range(0, 2)) : babies.front()->EnumSex();
}
