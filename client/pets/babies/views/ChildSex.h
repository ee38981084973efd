#pragma once
#include "client/config/SexType.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/babies/OwnBabies.h"
#include "engine/base/Random.h"

/// Returns the sex of the first of these babies that is born, if there is one.
template <class Babies, class Record = std::identity>
std::optional<Sex_Type> FirstSexOf(const Babies& babies, Record record = {})
{
    for (const auto& one : babies)
        if (const BabyInfo& baby = record(one); baby.EnumStage() != BabyInfo::Stage::Embryo)
            return baby.EnumSex();
    return {};
}

/// The same for the couple's own babies.
inline std::optional<Sex_Type> OwnBabySex()
{
    return FirstSexOf(OwnBabies::All(), [](const Shared<BabyInfo>& baby) -> const BabyInfo& { return *baby; });
}

/// Returns the sex of a child that shows something made for both: that of the couple's first baby, or any if they have none.
inline Sex_Type ChildSex()
{
    const std::optional<Sex_Type> own = OwnBabySex();
    return own ? *own : static_cast<Sex_Type>(Random::Range(0, 2));
}
