#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// A box along the world's axes.
struct Bounds {
    Vec3 m_min{0}, m_max{0};

    static Bounds Around(const Vec3& center, const Vec3& half) { return {center - half, center + half}; }
    Vec3 Center() const { return (m_min + m_max) * 0.5f; }
    Vec3 Size() const { return m_max - m_min; }
    bool Contains(const Vec3& point) const { return point == glm::clamp(point, m_min, m_max); }
    bool Intersects(const Bounds& other) const;
    Bounds Transformed(const glm::mat4& matrix) const; // the box around the transformed one
};

/// All points within a radius of a box, in the world. A box has no radius, a sphere no box, and a capsule's box is a line.
struct RoundedBox {
    Vec3 m_center{0};
    Quat m_rotation{1, 0, 0, 0};
    Vec3 m_half{0};
    float m_radius = 0;

    Vec3 ClosestInCore(const Vec3& point) const; // in the box, without the radius
    Vec3 ClosestOnSurface(const Vec3& point) const;
    bool Contains(const Vec3& point) const;
};

/// A shape that queries and triggers find, on its object's layer. Every change of it counts at once.
class Collider : public Component {
public:
    bool m_isTrigger = false;

    /// The shape in the world; of a mesh, the box around it.
    virtual RoundedBox Volume() const = 0;
    Bounds WorldBounds() const;

    /// The active colliders but the boxes: the interface has hundreds of those, and BoxCollider lists them.
    static const std::vector<Collider*>& AllButBoxes();

    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
