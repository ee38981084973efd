#pragma once
#include "client/core/Core.h"

namespace Quovella {

class QVGameMath {
public:
    /// Whether the target lies within the radius around the origin. Only the distance on the ground counts, but none
    /// of the three coordinates may differ by the radius or more.
    static bool InCircle(const Vec3& originPos, float radius, const Vec3& targetPos);
    /// The same with that distance; the largest number when a coordinate alone rules the target out.
    static bool InCircle(const Vec3& originPos, float radius, const Vec3& targetPos, float& distance);

    static Vec3 CalcBezier(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t); // t is kept between 0 and 1
};

class QVMathHelper {
public:
    static Vec3 BezierCurveTwo(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t); // goes on beyond 0 and 1
};

} // namespace Quovella
