/*
 * Answers ray casts, sphere casts and overlap queries by going through the living colliders on the
 * layers asked for. A ray is a sphere cast of radius 0, and one Cast object carries the nearest
 * hit from collider to collider. Meshes are tested triangle by triangle, and the other shapes as a
 * core with a radius around it, so that rounding becomes a plain comparison of distances. Only
 * boxes met by a ray get an exact test of their own. Touching uses Bullet's GJK solver on the
 * cores.
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btVoronoiSimplexSolver.h>

#include "engine/physics/BulletMath.h"
#include "engine/physics/Colliders.h"

namespace engine {

namespace {

using Triangle = MeshCollider::Triangle;

constexpr float kContact = 1e-4f; // a gap this small counts as contact
// Limits an infinite distance too, so that the end point of a cast stays finite.
constexpr float kLongestCast = 1e5f;

/// There is no broad phase: a stage has few colliders, and so no copy of their places can be out of date.
template <class Visit>
void EachCollider(u32 layers, const Visit& visit)
{
    const auto consider = [&](Collider& collider) {
        // Layer n is bit n of the mask: layer 3 needs the value 8. The & 31 keeps the shift within
        // the width of the mask.
        if ((layers >> (collider.Object().Layer() & 31) & 1) != 0 && collider.Being().Now() == Life::State::Alive)
            visit(collider);
    };
    for (BoxCollider* box : BoxCollider::All())
        consider(*box);
    for (Collider* other : Collider::AllButBoxes())
        consider(*other);
}

const MeshCollider* AsMesh(const Collider& collider) { return dynamic_cast<const MeshCollider*>(&collider); }
// Not normalized: its length is twice the triangle's area, and it is zero for a triangle without
// area.
Vec3 FaceOf(const Triangle& triangle) { return glm::cross(triangle[1] - triangle[0], triangle[2] - triangle[0]); }

Vec3 ClosestOnTriangle(const Triangle& triangle, const Vec3& point)
{
    btVoronoiSimplexSolver solver;
    btSubSimplexClosestResult result;
    // The triangle is moved so that the point becomes the origin, which keeps the numbers small
    // far out in the world.
    solver.closestPtPointTriangle(
        {0, 0, 0}, ToBullet(triangle[0] - point), ToBullet(triangle[1] - point), ToBullet(triangle[2] - point), result);
    return point + FromBullet(result.m_closestPointOnSimplex);
}

std::optional<Vec3> ClosestWithin(const MeshCollider& mesh, const Vec3& point, float reach)
{
    std::optional<Vec3> closest;
    mesh.VisitNear(Bounds::Around(point, Vec3(reach)), [&](const Triangle& triangle) {
        const Vec3 candidate = ClosestOnTriangle(triangle, point);
        if (const float distance = glm::distance(candidate, point); distance <= reach) {
            // The reach shrinks with each find, so a later triangle must be at least as near. The
            // box being visited keeps its first size.
            reach = distance;
            closest = candidate;
        }
    });
    return closest;
}

/// One ray or sphere on its way. It keeps the nearest hit, which shortens the way for all further tests.
class Cast {
public:
    // With a direction of length 1, distances along the way are world units. The direction must
    // not be zero, which SphereCast checks.
    Cast(const Ray& ray, float radius, float distance)
        : m_origin(ray.m_origin), m_direction(glm::normalize(ray.m_direction)), m_radius(radius),
          m_distance(std::min(distance, kLongestCast))
    {}

    void Against(Collider& collider)
    {
        // Set before the tests, because Hit reads it.
        m_collider = &collider;
        if (const MeshCollider* mesh = AsMesh(collider))
            return AgainstMesh(*mesh);
        if (const auto* box = dynamic_cast<const BoxCollider*>(&collider); box && m_radius == 0)
            return RayAgainstBox(*box);
        const RoundedBox volume = collider.Volume();
        Approach([&](const Vec3& point) { return volume.ClosestInCore(point); }, volume.m_radius);
    }

    std::optional<RaycastHit> m_hit;

private:
    Vec3 At(float distance) const { return m_origin + m_direction * distance; }

    void Hit(float distance, const Vec3& point, const Vec3& normal)
    {
        // The negation also rejects NaN. A first hit exactly at the full distance counts, but
        // between equal hits the earlier one stays.
        if (!(distance >= 0 && distance <= m_distance) || (m_hit && distance == m_distance))
            return;
        m_distance = distance;
        m_hit = {&m_collider->Object(), m_collider, point, normal, distance};
    }

    /// In the box's own space it is where three slabs meet, and distances along the ray stay the same.
    void RayAgainstBox(const BoxCollider& box)
    {
        const glm::mat4& world = box.Object().WorldMatrix();
        if (glm::determinant(world) == 0)
            return;
        const glm::mat4 toLocal = glm::inverse(world);
        const Vec3 origin = Vec3(toLocal * Vec4(m_origin, 1)) - box.m_center, direction(toLocal * Vec4(m_direction, 0));
        const Vec3 half = glm::abs(box.m_size) / 2.0f;
        float enters = std::numeric_limits<float>::lowest(), leaves = std::numeric_limits<float>::max();
        Vec3 face(0);
        for (int axis = 0; axis < 3; ++axis) {
            // The ray runs parallel to these two faces, so it is either between them the whole way
            // or misses. This also avoids dividing by zero.
            if (direction[axis] == 0) {
                if (std::abs(origin[axis]) > half[axis])
                    return;
                continue;
            }
            // The side by which the ray leaves; it enters by the opposite one. With half 1, origin
            // -3 and direction 1, it enters at 2 and leaves at 4.
            const float side = std::copysign(half[axis], direction[axis]);
            if (const float near = (-side - origin[axis]) / direction[axis]; near > enters) {
                enters = near;
                face = Vec3(0);
                face[axis] = -direction[axis];
            }
            leaves = std::min(leaves, (side - origin[axis]) / direction[axis]);
        }
        // A ray that starts inside has a negative entry, which Hit rejects. The transposed inverse
        // keeps the normal upright on the face under uneven scale.
        if (enters <= leaves)
            Hit(enters, At(enters), glm::normalize(glm::transpose(glm::mat3(toLocal)) * face));
    }

    /// Newton's method on the gap to a convex shape: it never steps past the contact, and meets a flat face in one step.
    /// Bullet's own convex casts stop up to a millimetre short, which is too coarse for probing the ground.
    template <class Closest>
    void Approach(const Closest& closestInCore, float coreRadius)
    {
        constexpr int kMostSteps = 32;
        float travelled = 0;
        Vec3 normal(0);
        for (int step = 0; step < kMostSteps && travelled <= m_distance; ++step) {
            const Vec3 core = closestInCore(At(travelled)), away = At(travelled) - core;
            const float length = glm::length(away), gap = length - coreRadius - m_radius;
            // What overlaps the sphere at the start is not hit.
            if (step == 0 && gap <= 0)
                return;
            // With both radii 0 the point can land on the surface itself, where there is no
            // direction left, so the normal of the step before is kept.
            if (length > 0)
                normal = away / length;
            // How much of the gap closes per unit travelled. If it does not close, the way leads
            // past a convex shape or away from it, and there can be no hit.
            const float closing = -glm::dot(normal, m_direction);
            if (!(closing > 0))
                return;
            if (gap < kContact)
                return Hit(travelled, core + normal * coreRadius, normal);
            // With a gap of 2 and a closing rate of 0.5 it moves on by 4, which a flat face meets
            // exactly. A curved one needs more steps.
            travelled += gap / closing;
        }
    }

    void RayAgainstTriangle(const Triangle& triangle)
    {
        const Vec3 face = FaceOf(triangle);
        const float closing = -glm::dot(face, m_direction);
        // The ray must run against the face, so back faces and triangles without area are passed
        // through.
        if (!(closing > 0))
            return;
        // The length of face is in both parts of the fraction and cancels out.
        const float distance = glm::dot(face, m_origin - triangle[0]) / closing;
        if (distance >= 0 && distance <= m_distance &&
            glm::distance(ClosestOnTriangle(triangle, At(distance)), At(distance)) < kContact)
            Hit(distance, At(distance), glm::normalize(face));
    }

    void AgainstMesh(const MeshCollider& mesh)
    {
        // Earlier hits have already shortened m_distance, so less of the mesh is visited.
        const Vec3 end = At(m_distance);
        if (m_radius == 0)
            return mesh.VisitAlong(m_origin, end, [this](const Triangle& triangle) { RayAgainstTriangle(triangle); });
        mesh.VisitNear(
            {glm::min(m_origin, end) - m_radius, glm::max(m_origin, end) + m_radius}, [this](const Triangle& triangle) {
                // The centre must start in front of the triangle's plane, which leaves out back
                // faces.
                if (glm::dot(FaceOf(triangle), m_origin - triangle[0]) > 0)
                    Approach([&](const Vec3& point) { return ClosestOnTriangle(triangle, point); }, 0);
            });
    }

    Vec3 m_origin, m_direction;
    float m_radius, m_distance;
    Collider* m_collider = nullptr;
};

/// The core of a rounded box, placed relative to a point nearby so that far from the origin no precision is lost.
struct BulletCore {
    BulletCore(const RoundedBox& volume, const Vec3& origin)
        : m_shape(ToBullet(volume.m_half)),
          m_place({volume.m_rotation.x, volume.m_rotation.y, volume.m_rotation.z, volume.m_rotation.w},
              ToBullet(volume.m_center - origin))
    {
        // The rounding is counted in the reach given to IsWithin, so Bullet must not add a margin
        // of its own.
        m_shape.setMargin(0);
    }

    bool IsWithin(float reach, const btConvexShape& other, const btTransform& otherPlace) const
    {
        btGjkEpaSolver2::sResults result;
        // True means that the shapes are apart and the distance is valid. Otherwise they count as
        // touching only if the solver found penetration, not if it failed.
        if (btGjkEpaSolver2::Distance(&m_shape, m_place, &other, otherPlace, {1, 0, 0}, result))
            return result.distance <= reach;
        return result.status == btGjkEpaSolver2::sResults::Penetrating;
    }

    btBoxShape m_shape;
    btTransform m_place;
};

bool AreTouching(const Collider& one, const Collider& other)
{
    // A mesh always goes second, so the call turns round at most once. Two meshes never count as
    // touching.
    if (AsMesh(one))
        return !AsMesh(other) && AreTouching(other, one);
    const RoundedBox volume = one.Volume();
    const BulletCore core(volume, volume.m_center);
    const MeshCollider* mesh = AsMesh(other);
    if (!mesh) {
        const RoundedBox otherVolume = other.Volume();
        const BulletCore otherCore(otherVolume, volume.m_center);
        return core.IsWithin(volume.m_radius + otherVolume.m_radius, otherCore.m_shape, otherCore.m_place);
    }
    bool isTouching = false;
    mesh->VisitNear(one.WorldBounds(), [&](const Triangle& triangle) {
        const btTriangleShape shape(ToBullet(triangle[0] - volume.m_center), ToBullet(triangle[1] - volume.m_center),
            ToBullet(triangle[2] - volume.m_center));
        // The visit cannot be broken off, but after the first contact the solver is no longer
        // called.
        isTouching = isTouching || core.IsWithin(volume.m_radius, shape, btTransform::getIdentity());
    });
    return isTouching;
}

} // namespace

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, float distance, u32 layers)
{
    return SphereCast(ray, 0, distance, layers);
}

std::optional<RaycastHit> Physics::SphereCast(const Ray& ray, float radius, float distance, u32 layers)
{
    // NaN fails these comparisons too, so Cast gets a usable direction.
    if (!(glm::length(ray.m_direction) > 0 && radius >= 0 && distance >= 0))
        return {};
    Cast cast(ray, radius, distance);
    EachCollider(layers, [&](Collider& collider) { cast.Against(collider); });
    return cast.m_hit;
}

std::vector<Collider*> Physics::OverlapSphere(const Vec3& center, float radius, u32 layers)
{
    std::vector<Collider*> found;
    EachCollider(layers, [&](Collider& collider) {
        RoundedBox grown = collider.Volume();
        grown.m_radius += radius;
        // A sphere touches a shape when its centre lies in the shape grown by its radius. For a
        // mesh that is only a first check of its box. A sphere inside a closed mesh, with no
        // triangle in reach, is not found.
        if (grown.Contains(center) && (!AsMesh(collider) || ClosestWithin(*AsMesh(collider), center, radius)))
            found.push_back(&collider);
    });
    return found;
}

std::optional<Vec3> Physics::ClosestPointOnSurface(const Collider& collider, const Vec3& point)
{
    const RoundedBox volume = collider.Volume();
    const MeshCollider* mesh = AsMesh(collider);
    if (!mesh)
        return volume.ClosestOnSurface(point);
    // No point of the mesh is farther away than this, as its box encloses it.
    const float farthest = std::min(glm::distance(point, volume.m_center) + glm::length(volume.m_half), kLongestCast);
    // Small searches come first because they visit few triangles. With farthest at 5 the reach
    // goes 0.5, 2, 8 and then ends. What a search finds is already the closest, since nearer
    // triangles would have been in its reach too.
    for (float reach = 0.5f;; reach *= 4)
        if (const std::optional<Vec3> closest = ClosestWithin(*mesh, point, reach); closest || !(reach <= farthest))
            return closest;
}

std::vector<Collider*> Physics::Touching(const Collider& collider, u32 layers)
{
    const Bounds bounds = collider.WorldBounds();
    std::vector<Collider*> found;
    EachCollider(layers, [&](Collider& other) {
        // The comparison of bounds comes first and spares the costly test for colliders that are
        // far apart.
        if (&other != &collider && bounds.Intersects(other.WorldBounds()) && AreTouching(collider, other))
            found.push_back(&other);
    });
    return found;
}

} // namespace engine
