/*
 * Builds quaternions from angles in degrees or from a direction to face, by way of rotation
 * matrices.
 */
#include "engine/base/Rotation.h"

#include <cmath>

#include <glm/gtx/euler_angles.hpp>

namespace engine {

Quat RotationOf(const Vec3& degrees)
{
    const Vec3 angles = glm::radians(degrees);
    return glm::quat_cast(glm::eulerAngleYXZ(angles.y, angles.x, angles.z));
}

Quat LookRotation(const Vec3& forward, const Vec3& up)
{
    constexpr float kShortest = 0.00001f;
    // Written as a negation so that NaN also gives no turn.
    if (!(glm::length(forward) > kShortest))
        return Quat(1, 0, 0, 0);
    const Vec3 z = glm::normalize(forward);
    Vec3 x = glm::cross(up, z);
    // For z = (0, 1, 0), crossing with (1, 0, 0) gives x = (0, 0, 1).
    if (!(glm::length(x) > kShortest)) // it looks straight up or down
        x = glm::cross(std::abs(z.x) < 0.9f ? Vec3(1, 0, 0) : Vec3(0, 0, 1), z);
    x = glm::normalize(x);
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

} // namespace engine
