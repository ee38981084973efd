#pragma once
#include <optional>
#include <vector>

#include "engine/base/Types.h"

namespace engine {

class Collider;
class SceneObject;

struct RaycastHit {
    SceneObject* m_object = nullptr; // that bears the collider
    Collider* m_collider = nullptr;
    Vec3 m_point{0}; // on the collider's surface
    Vec3 m_normal{0};
    float m_distance = 0; // how far the ray or the sphere's centre has travelled
};

/// Queries against the scene's active colliders, triggers included. The layers have one bit each, and a ray's direction
/// may have any length. A cast misses the colliders that it begins in, and the back faces of meshes.
class Physics {
public:
    static std::optional<RaycastHit> Raycast(const Ray& ray, float distance, u32 layers);
    static std::optional<RaycastHit> SphereCast(const Ray& ray, float radius, float distance, u32 layers);
    static std::vector<Collider*> OverlapSphere(const Vec3& center, float radius, u32 layers);

    /// The nearest point of the collider's surface, also from inside. There is none for a mesh without triangles.
    static std::optional<Vec3> ClosestPointOnSurface(const Collider& collider, const Vec3& point);

    /// The colliders that touch the given one. Two meshes never touch each other.
    static std::vector<Collider*> Touching(const Collider& collider, u32 layers);
};

} // namespace engine
