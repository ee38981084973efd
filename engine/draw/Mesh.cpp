#include "engine/draw/Mesh.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/base/Format.h"
#include "engine/base/Singleton.h"

namespace engine {

namespace {

constexpr int kSides = 48;

struct Parts {
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;

    /// A flat face: its middle, and the ways to its right and upper edges as they are seen.
    void AddFace(const Vec3& middle, const Vec3& right, const Vec3& up)
    {
        const Vec3 normal = glm::normalize(glm::cross(up, right));
        const u32 first = static_cast<u32>(m_vertices.size());
        for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)})
            m_vertices.push_back({middle + right * corner.x + up * corner.y, normal, (corner + 1.0f) * 0.5f});
        for (const u32 corner : {0, 1, 2, 0, 2, 3})
            m_indices.push_back(first + corner);
    }

    /// Rings around the y axis, from top to bottom: the radius and height of each with the slope of its normal.
    struct Ring {
        float m_radius, m_y, m_normalY;
    };
    void AddRings(const std::vector<Ring>& rings)
    {
        const u32 first = static_cast<u32>(m_vertices.size());
        for (const Ring& ring : rings)
            for (int side = 0; side <= kSides; ++side) {
                const float part = static_cast<float>(side) / kSides, angle = part * 2 * std::numbers::pi_v<float>;
                const Vec2 way(std::cos(angle), std::sin(angle));
                const float flat = std::sqrt(std::max(1 - ring.m_normalY * ring.m_normalY, 0.0f));
                m_vertices.push_back({{way.x * ring.m_radius, ring.m_y, way.y * ring.m_radius},
                                      {way.x * flat, ring.m_normalY, way.y * flat},
                                      {part, (ring.m_y - rings.back().m_y) / (rings.front().m_y - rings.back().m_y)}});
            }
        constexpr u32 kRow = kSides + 1;
        for (u32 ring = 0; ring + 1 < rings.size(); ++ring)
            for (u32 side = 0; side < kSides; ++side) {
                const u32 at = first + ring * kRow + side;
                for (const u32 corner : {at, at + 1, at + kRow, at + 1, at + kRow + 1, at + kRow})
                    m_indices.push_back(corner);
            }
    }

    void AddDisc(float y, float normalY)
    {
        const u32 middle = static_cast<u32>(m_vertices.size());
        m_vertices.push_back({{0, y, 0}, {0, normalY, 0}, Vec2(0.5f)});
        for (int side = 0; side <= kSides; ++side) {
            const float angle = static_cast<float>(side) / kSides * 2 * std::numbers::pi_v<float>;
            const Vec2 way = Vec2(std::cos(angle), std::sin(angle)) * 0.5f;
            m_vertices.push_back({{way.x, y, way.y}, {0, normalY, 0}, way + 0.5f});
        }
        for (u32 side = 1; side <= kSides; ++side)
            for (const u32 corner : {0u, normalY > 0 ? side + 1 : side, normalY > 0 ? side : side + 1})
                m_indices.push_back(middle + corner);
    }
};

/// The halves of a ball, pulled apart by so much.
std::vector<Parts::Ring> Ball(float pulled)
{
    constexpr int kRings = 16;
    std::vector<Parts::Ring> rings;
    for (int i = 0; i <= kRings; ++i) {
        const float angle = static_cast<float>(i) / kRings * std::numbers::pi_v<float>, y = std::cos(angle);
        const float radius = std::sin(angle) * 0.5f;
        if (i * 2 <= kRings)
            rings.push_back({radius, y * 0.5f + pulled / 2, y});
        if (i * 2 >= kRings && (pulled > 0 || i * 2 > kRings))
            rings.push_back({radius, y * 0.5f - pulled / 2, y});
    }
    return rings;
}

Parts Make(MeshShape shape)
{
    Parts parts;
    const Vec3 x(0.5f, 0, 0), y(0, 0.5f, 0), z(0, 0, 0.5f);
    switch (shape) {
    case MeshShape::None: break;
    case MeshShape::Box:
        for (const auto& [middle, right, up] : {std::array{-z, x, y}, {z, -x, y}, {x, z, y}, {-x, -z, y}, {y, x, z}, {-y, x, -z}})
            parts.AddFace(middle, right, up);
        break;
    case MeshShape::Sphere: parts.AddRings(Ball(0)); break;
    case MeshShape::Capsule: parts.AddRings(Ball(1)); break;
    case MeshShape::Cylinder:
        parts.AddRings({{0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}});
        parts.AddDisc(0.5f, 1);
        parts.AddDisc(-0.5f, -1);
        break;
    case MeshShape::Plane: parts.AddFace(Vec3(0), x, z); break;
    case MeshShape::Quad: parts.AddFace(Vec3(0), x, y); break;
    }
    return parts;
}

struct Shapes {
    std::array<Shared<const Mesh>, 7> m_made;
};

} // namespace

Mesh::Mesh(std::vector<MeshVertex> vertices, std::vector<u32> indices) : m_vertices(std::move(vertices)), m_indices(std::move(indices))
{
    if (m_indices.size() % 3 != 0 || std::ranges::any_of(m_indices, [&](u32 index) { return index >= m_vertices.size(); }))
        throw std::invalid_argument(Format("a mesh of {0} corners has {1} indices that do not make triangles of them",
                                           m_vertices.size(), m_indices.size()));
    for (const MeshVertex& vertex : m_vertices)
        m_radius = std::max(m_radius, glm::length(vertex.m_position));
}

Mesh::~Mesh() = default;

Shared<const Mesh> Mesh::Shape(MeshShape shape)
{
    Shared<const Mesh>& made = Single<Shapes>().m_made.at(static_cast<std::size_t>(shape));
    if (!made) {
        Parts parts = Make(shape);
        made = MakeShared<const Mesh>(std::move(parts.m_vertices), std::move(parts.m_indices));
    }
    return made;
}

} // namespace engine
