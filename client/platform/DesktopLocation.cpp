/*
 * Stands in for a positioning device by reading a fixed position from an environment variable,
 * anew at each question.
 */
#include <cstdlib>

#include "client/config/TableText.h"
#include "client/platform/LocationService.h"

namespace {

std::vector<float> FixedPosition()
{
    const char* text = std::getenv("QUOVELLA_POSITION");
    return text ? ReadNumbers<float>(text, ",") : std::vector<float>();
}

} // namespace

void DesktopLocation::Install()
{
    if (!Singleton())
        SetSingleton(&Single<DesktopLocation>());
}

bool DesktopLocation::IsEnabledByUser() const { return FixedPosition().size() == 2; }
void DesktopLocation::Start(float, float) { m_isRunning = IsEnabledByUser(); }

Vec2 DesktopLocation::LastFix() const
{
    const std::vector<float> place = FixedPosition();
    // A text such as "48.1,11.5" gives both coordinates; with one number, three or none, the
    // result is (0, 0).
    return place.size() == 2 ? Vec2(place[0], place[1]) : Vec2(0);
}
