#pragma once
#include <optional>

#include "engine/base/Types.h"

namespace engine {

class SceneObject;

struct RaycastHit {
    SceneObject* m_object; // that bears the collider
    Vec3 m_point;
    float m_distance; // from the ray's origin
};

/// Questions to the scene's active colliders, triggers included.
class Physics {
public:
    /// The nearest collider that the ray enters within the distance; one that it begins in is not hit.
    /// The layers have one bit each. The ray's direction may have any length.
    static std::optional<RaycastHit> Raycast(const Ray& ray, float distance, u32 layers);
};

} // namespace engine
