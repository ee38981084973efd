#include "engine/physics/Physics.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/BoxCollider.h"

namespace engine {

namespace {

/// How many lengths of its direction a ray goes until it enters the box. They are the same in the box's own space, where
/// the box is the meeting of three slabs.
std::optional<float> Entry(const Ray& ray, const BoxCollider& box)
{
    const glm::mat4& world = box.Object().WorldMatrix();
    if (glm::determinant(world) == 0)
        return {};
    const glm::mat4 toLocal = glm::inverse(world);
    const Vec3 origin = Vec3(toLocal * Vec4(ray.m_origin, 1)) - box.m_center;
    const Vec3 direction(toLocal * Vec4(ray.m_direction, 0));
    const Vec3 half = glm::abs(box.m_size) / 2.0f;
    float enters = std::numeric_limits<float>::lowest(), leaves = std::numeric_limits<float>::max();
    for (int axis = 0; axis < 3; ++axis) {
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) > half[axis])
                return {};
            continue;
        }
        const float one = (-half[axis] - origin[axis]) / direction[axis], other = (half[axis] - origin[axis]) / direction[axis];
        enters = std::max(enters, std::min(one, other));
        leaves = std::min(leaves, std::max(one, other));
    }
    return enters >= 0 && enters <= leaves ? std::optional(enters) : std::nullopt;
}

} // namespace

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, float distance, u32 layers)
{
    if (ray.m_direction == Vec3(0))
        return {};
    const Ray unit{ray.m_origin, glm::normalize(ray.m_direction)};
    std::optional<RaycastHit> nearest;
    for (BoxCollider* box : BoxCollider::All()) {
        if ((layers >> box->Object().Layer() & 1) == 0 || box->Being().Now() != Life::State::Alive)
            continue;
        const std::optional<float> entry = Entry(unit, *box);
        if (entry && *entry <= distance && (!nearest || *entry < nearest->m_distance))
            nearest = {&box->Object(), unit.m_origin + unit.m_direction * *entry, *entry};
    }
    return nearest;
}

} // namespace engine
