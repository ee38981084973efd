/*
 * Takes the first baby whose CarriedBySelf holds; the list must hold no null entries.
 */
#include "client/role/babies/OwnBabies.h"

namespace ClientData {

/* static */ Shared<BabyInfo> OwnBabies::GetCarriedBaby()
{
    const auto found = std::ranges::find_if(All(), &BabyInfo::CarriedBySelf, &Shared<BabyInfo>::operator*);
    return found == All().end() ? nullptr : *found;
}

} // namespace ClientData
