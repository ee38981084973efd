/*
 * Gives colliders their volumes in the world and hands the triangles of mesh colliders to
 * visitors. For a mesh, CurrentTree builds a Bullet hierarchy when it is first needed and again
 * when the mesh or its version changes. VisitNear and VisitAlong bring the query into the mesh's
 * space, let Bullet walk the tree there, and get the triangles back in world space through
 * WorldTriangles.
 */
#include "engine/physics/Colliders.h"

#include <algorithm>

#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>

#include "engine/draw/MeshRenderer.h"
#include "engine/physics/BulletMath.h"

namespace engine {

COMPONENT(SphereCollider)
COMPONENT(CapsuleCollider)
COMPONENT(MeshCollider)

RoundedBox SphereCollider::Volume() const
{
    const Vec3 scale = glm::abs(Object().Scale());
    // A sphere stays a sphere under uneven scale and takes the largest factor: radius 0.5 at scale
    // (1, 2, -3) gives 1.5.
    return {Object().ToWorld(m_center), Object().Rotation(), Vec3(0), std::abs(m_radius) * std::max({scale.x, scale.y, scale.z})};
}

RoundedBox CapsuleCollider::Volume() const
{
    const Vec3 scale = glm::abs(Object().Scale());
    const int axis = std::clamp(m_direction, 0, 2);
    // The axis itself does not count here: for y the factors are those of z and x.
    const float radius = std::abs(m_radius) * std::max(scale[(axis + 1) % 3], scale[(axis + 2) % 3]);
    Vec3 half(0);
    // Half the length between the centres of the caps: height 2 and radius 0.5 give 0.5. A capsule
    // shorter than its caps becomes a sphere.
    half[axis] = std::max(m_height * scale[axis] / 2 - radius, 0.0f);
    return {Object().ToWorld(m_center), Object().Rotation(), half, radius};
}

namespace {

// Describes the mesh's own buffers to Bullet without copying them, so the mesh must outlive the
// result, which the caller owns. There must be at least one vertex.
btTriangleIndexVertexArray* ArraysOf(const Mesh& mesh)
{
    btIndexedMesh part;
    part.m_numTriangles = static_cast<int>(mesh.Indices().size() / 3);
    part.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(mesh.Indices().data());
    part.m_triangleIndexStride = 3 * sizeof(u32);
    part.m_numVertices = static_cast<int>(mesh.Vertices().size());
    part.m_vertexBase = reinterpret_cast<const unsigned char*>(&mesh.Vertices().front().m_position);
    part.m_vertexStride = sizeof(MeshVertex);
    auto* arrays = new btTriangleIndexVertexArray;
    arrays->addIndexedMesh(part);
    return arrays;
}

/// Hands Bullet's triangles on in world space.
struct WorldTriangles final : btTriangleCallback {
    // The visitor is kept by reference, so this object must not outlive the call that made it.
    WorldTriangles(const glm::mat4& world, const MeshCollider::Visitor& visit)
        : m_world(world), m_visit(visit), m_determinant(glm::determinant(glm::mat3(world)))
    {}

    void processTriangle(btVector3* corners, int, int) override
    {
        MeshCollider::Triangle triangle;
        for (std::size_t i = 0; i < 3; ++i)
            triangle[i] = Vec3(m_world * Vec4(FromBullet(corners[i]), 1));
        // Mirroring turns the winding round. Swapping two corners restores it, so front faces stay
        // front faces.
        if (m_determinant < 0)
            std::swap(triangle[1], triangle[2]);
        m_visit(triangle);
    }

    const glm::mat4 m_world;
    const MeshCollider::Visitor& m_visit;
    const float m_determinant;
};

} // namespace

/// The bounding volume hierarchy lies in the mesh's own space, so moving or scaling the object costs nothing.
struct MeshCollider::Tree {
    explicit Tree(const Shared<const Mesh>& mesh)
        : m_mesh(mesh), m_version(mesh->Version()), m_arrays(ArraysOf(*mesh)), m_shape(m_arrays.get(), false)
    {}

    Shared<const Mesh> m_mesh; // Bullet points into it
    u32 m_version;
    // Declared before the shape, which points to it, so that it is made first and destroyed last.
    std::unique_ptr<btTriangleIndexVertexArray> m_arrays;
    btBvhTriangleMeshShape m_shape;
};

MeshCollider::MeshCollider() = default;
// Defined here because the destructor needs the complete Tree.
MeshCollider::~MeshCollider() = default;

Shared<const Mesh> MeshCollider::GetMesh() const
{
    const MeshRenderer* renderer = m_mesh ? nullptr : Object().Get<MeshRenderer>();
    return renderer ? renderer->GetMesh() : m_mesh;
}

// The tree shares ownership of its mesh, so a new mesh cannot turn up at the same address and be
// mistaken for the old one.
MeshCollider::Tree* MeshCollider::CurrentTree() const
{
    const Shared<const Mesh> mesh = GetMesh();
    if (!mesh || mesh->Indices().size() < 3 || mesh->Vertices().empty())
        m_tree.reset();
    else if (!m_tree || m_tree->m_mesh.get() != mesh.get() || m_tree->m_version != mesh->Version())
        m_tree = std::make_unique<Tree>(mesh);
    return m_tree.get();
}

RoundedBox MeshCollider::Volume() const
{
    Bounds local;
    if (const Tree* tree = CurrentTree())
        local = {FromBullet(tree->m_shape.getLocalAabbMin()), FromBullet(tree->m_shape.getLocalAabbMax())};
    const Bounds world = local.Transformed(Object().WorldMatrix());
    // No rotation is set: this box lies along the world's axes and encloses the turned mesh, so it
    // is only a coarse volume.
    return {.m_center = world.Center(), .m_half = world.Size() * 0.5f};
}

void MeshCollider::VisitNear(const Bounds& bounds, const Visitor& visit) const
{
    WorldTriangles triangles(Object().WorldMatrix(), visit);
    const Tree* tree = CurrentTree();
    // An object flattened to no volume has no inverse matrix, so nothing is visited.
    if (!tree || triangles.m_determinant == 0)
        return;
    // The box around the transformed box is larger than needed, so visitors also get triangles
    // outside the bounds and must test for themselves.
    const Bounds local = bounds.Transformed(glm::inverse(triangles.m_world));
    tree->m_shape.processAllTriangles(&triangles, ToBullet(local.m_min), ToBullet(local.m_max));
}

void MeshCollider::VisitAlong(const Vec3& from, const Vec3& to, const Visitor& visit) const
{
    WorldTriangles triangles(Object().WorldMatrix(), visit);
    Tree* tree = CurrentTree();
    if (!tree || triangles.m_determinant == 0 || from == to)
        return;
    // A thin box is cast in place of the line: rounding must not let a ray slip between flat nodes of the tree.
    const glm::mat4 toLocal = glm::inverse(triangles.m_world);
    const btVector3 margin(1e-3f, 1e-3f, 1e-3f);
    tree->m_shape.performConvexcast(
        &triangles, ToBullet(Vec3(toLocal * Vec4(from, 1))), ToBullet(Vec3(toLocal * Vec4(to, 1))), -margin, margin);
}

} // namespace engine
