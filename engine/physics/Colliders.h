#pragma once
#include <array>
#include <functional>
#include <memory>

#include "engine/scene/BoxCollider.h"

namespace engine {

class Mesh;

class SphereCollider : public Collider {
public:
    Vec3 m_center{0};
    float m_radius = 0.5f;
    SETTINGS(m_center, m_radius, m_isTrigger)

    RoundedBox Volume() const override;
};

class CapsuleCollider : public Collider {
public:
    Vec3 m_center{0};
    float m_radius = 0.5f;
    float m_height = 2; // with both caps
    int m_direction = 1; // its axis: 0 for x, 1 for y, 2 for z
    SETTINGS(m_center, m_radius, m_height, m_direction, m_isTrigger)

    RoundedBox Volume() const override;
};

/// The triangles of a mesh: the one that was set, or else that of the MeshRenderer on the same object.
/// Only their front faces stop rays and spheres.
class MeshCollider : public Collider {
public:
    SETTINGS(m_isTrigger)

    MeshCollider();
    ~MeshCollider() override;

    Shared<const Mesh> GetMesh() const; // may be null
    void SetMesh(Shared<const Mesh> mesh) { m_mesh = std::move(mesh); }

    /// In the world; seen from the front, the corners run clockwise.
    using Triangle = std::array<Vec3, 3>;
    using Visitor = std::function<void(const Triangle&)>;
    // These visit at least the triangles that touch the bounds, or that the line crosses.
    void VisitNear(const Bounds& bounds, const Visitor& visit) const;
    void VisitAlong(const Vec3& from, const Vec3& to, const Visitor& visit) const;

    RoundedBox Volume() const override;

private:
    struct Tree;
    Tree* CurrentTree() const; // null without triangles

    Shared<const Mesh> m_mesh;
    mutable std::unique_ptr<Tree> m_tree;
};

} // namespace engine
