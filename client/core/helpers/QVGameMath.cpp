/*
 * Tests distances on the ground and evaluates curves. Both circle tests compare each coordinate
 * with the radius first and then measure x and z alone.
 */
#include "client/core/helpers/QVGameMath.h"

#include <cmath>
#include <limits>

#include "client/core/helpers/Mathematics.h"

namespace Quovella {

namespace {

// Expects absolute differences, since a negative one would pass. With a radius of 5, a target 6
// higher is out even straight above the origin.
bool IsNear(const Vec3& apart, float radius) { return apart.x < radius && apart.y < radius && apart.z < radius; }

} // namespace

/* static */ bool QVGameMath::InCircle(const Vec3& originPos, float radius, const Vec3& targetPos)
{
    const Vec3 apart = glm::abs(targetPos - originPos);
    // Comparing squares saves the root. A negative radius has already failed in IsNear, though its
    // square would be positive.
    return IsNear(apart, radius) && apart.x * apart.x + apart.z * apart.z < radius * radius;
}

/* static */ bool QVGameMath::InCircle(const Vec3& originPos, float radius, const Vec3& targetPos, float& distance)
{
    distance = std::numeric_limits<float>::max();
    const Vec3 apart = glm::abs(targetPos - originPos);
    if (!IsNear(apart, radius))
        return false;
    // The caller gets the true distance even on a miss: 4 by 4 at a radius of 5 gives about 5.66
    // and false.
    distance = std::sqrt(apart.x * apart.x + apart.z * apart.z);
    return distance < radius;
}

/* static */ Vec3 QVGameMath::CalcBezier(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t)
{
    return DravikUISystem::Mathematics::Quadratic(p0, p1, p2, std::clamp(t, 0.0f, 1.0f));
}

/* static */ Vec3 QVMathHelper::BezierCurveTwo(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t)
{
    return DravikUISystem::Mathematics::Quadratic(p0, p1, p2, t);
}

} // namespace Quovella
