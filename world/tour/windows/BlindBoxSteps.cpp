/*
 * Sets a preference to 1 for each of four pages, under keys such as BlindBoxMall_42 for role 42.
 */
#include "world/tour/windows/BlindBoxSteps.h"

#include "client/role/record/ClientPlayer.h"
#include "engine/io/Files.h"

namespace World {

void SkipBlindBoxGuides()
{
    for (const char* page : {"BlindBoxMall", "BlindBoxCabine", "BlindBoxShowCase", "BuyBlindBox"})
        Preferences::SetInt(Format("{0}_{1}", page, ClientPlayer::Singleton().RoleID()), 1);
}

} // namespace World
