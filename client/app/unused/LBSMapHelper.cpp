/*
 * Shifts a position from WGS-84 to GCJ-02 by adding offsets. Transform2Mars copies input to
 * output, stops there outside the box of OutOfChina, and otherwise takes offsets in metres from
 * the two Transform functions, whose x and y are degrees east of 105 and north of 35.
 */
#include "client/app/unused/LBSMapHelper.h"

#include <cmath>
#include <numbers>

namespace {

constexpr double PI = std::numbers::pi, A = 6378245.0, EE = 0.006693421622965943; // The Krasovsky ellipsoid.

/// The sum of three pairs of waves. The arguments are the frequencies and heights.
double Waves(double at, double first, double firstHeight, double second, double secondHeight)
{
    return (firstHeight * std::sin(at * first * PI) + secondHeight * std::sin(at * second * PI)) * 2 / 3;
}

} // namespace

bool LBSMapHelper::OutOfChina(double lat, double lon) { return lat < 0.8293 || lat > 55.8271 || lon < 72.004 || lon > 137.8347; }

double LBSMapHelper::TransformLat(double x, double y)
{
    return -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * std::sqrt(std::abs(x)) + Waves(x, 6, 20, 2, 20) +
           Waves(y, 1, 20, 1.0 / 3, 40) + Waves(y, 1.0 / 12, 160, 1.0 / 30, 320);
}

double LBSMapHelper::TransformLon(double x, double y)
{
    return 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * std::sqrt(std::abs(x)) + Waves(x, 6, 20, 2, 20) +
           Waves(x, 1, 20, 1.0 / 3, 40) + Waves(x, 1.0 / 12, 150, 1.0 / 30, 300);
}

void LBSMapHelper::Transform2Mars(double wgLat, double wgLon, double& mgLat, double& mgLon)
{
    mgLat = wgLat;
    mgLon = wgLon;
    if (OutOfChina(wgLat, wgLon))
        return;
    const double radLat = wgLat / 180 * PI, magic = 1 - EE * std::sin(radLat) * std::sin(radLat), sqrtMagic = std::sqrt(magic);
    // Metres are divided by the length of a degree on the ellipsoid at this latitude. At 35 north,
    // 105 east, latitude gets -100 m over about 110,900 m, some -0.0009 degrees, and longitude 300
    // m over about 91,300 m, some 0.0033.
    mgLat += TransformLat(wgLon - 105, wgLat - 35) * 180 / (A * (1 - EE) / (magic * sqrtMagic) * PI);
    mgLon += TransformLon(wgLon - 105, wgLat - 35) * 180 / (A / sqrtMagic * std::cos(radLat) * PI);
}
