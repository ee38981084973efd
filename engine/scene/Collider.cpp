/*
 * Holds the geometry that colliders share: axis-aligned bounds for coarse tests and the rounded
 * box for nearest points. Points are turned into the box's own axes, clamped there and turned
 * back. The list of active colliders is kept by the two hooks, which a class that overrides them
 * replaces with its own.
 */
#include "engine/scene/Collider.h"

#include "engine/base/Singleton.h"

namespace engine {

namespace {

struct OtherColliders {
    std::vector<Collider*> m_all;
};

// Adds up how far each half axis reaches along the world's axes. A unit half cube turned by 45
// degrees about z reaches 1.41 in x and y. The axes may carry scale.
Vec3 HalfAround(const glm::mat3& axes, const Vec3& half)
{
    return glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
}

} // namespace

bool Bounds::Intersects(const Bounds& other) const
{
    // Boxes that merely share a face count as intersecting.
    return glm::all(glm::lessThanEqual(m_min, other.m_max)) && glm::all(glm::lessThanEqual(other.m_min, m_max));
}

Bounds Bounds::Transformed(const glm::mat4& matrix) const
{
    return Around(Vec3(matrix * Vec4(Center(), 1)), HalfAround(glm::mat3(matrix), Size() * 0.5f));
}

Vec3 RoundedBox::ClosestInCore(const Vec3& point) const
{
    const Vec3 local = glm::conjugate(m_rotation) * (point - m_center), inside = glm::clamp(local, -m_half, m_half);
    return point + m_rotation * (inside - local); // a point inside comes back exactly
}

Vec3 RoundedBox::ClosestOnSurface(const Vec3& point) const
{
    // Outside the core, the surface lies one radius from the core's nearest point, towards the
    // given point.
    if (const Vec3 core = ClosestInCore(point); core != point)
        return core + glm::normalize(point - core) * m_radius;
    const Vec3 local = glm::conjugate(m_rotation) * (point - m_center), depth = m_half - glm::abs(local);
    // Inside the core the nearest face wins, and ties go to x, then y. With halves (3, 2, 1) and
    // local (2.5, 0, 0) the depths are (0.5, 2, 1), so the point moves 0.5 along x.
    const int axis = depth.x <= depth.y && depth.x <= depth.z ? 0 : depth.y <= depth.z ? 1 : 2;
    Vec3 way(0);
    way[axis] = (local[axis] < 0 ? -1.0f : 1.0f) * (depth[axis] + m_radius);
    return point + m_rotation * way;
}

bool RoundedBox::Contains(const Vec3& point) const { return glm::distance(ClosestInCore(point), point) <= m_radius; }

Bounds Collider::WorldBounds() const
{
    const RoundedBox volume = Volume();
    return Bounds::Around(volume.m_center, HalfAround(glm::mat3_cast(volume.m_rotation), volume.m_half) + volume.m_radius);
}

const std::vector<Collider*>& Collider::AllButBoxes() { return Single<OtherColliders>().m_all; }
void Collider::OnEnable() { Single<OtherColliders>().m_all.push_back(this); }
void Collider::OnDisable() { std::erase(Single<OtherColliders>().m_all, this); }

} // namespace engine
