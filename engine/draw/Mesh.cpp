/*
 * Builds the basic shapes and keeps a mesh's triangles in step with what hangs on them. Make lays
 * out the vertices and indices of a shape, and Shape keeps the finished mesh for later callers.
 * The setters check their input before they store it, so an error leaves the mesh as it was.
 * Sub-meshes, skin and blend shapes refer to the current vertices and indices, so they must be
 * given after Set, which drops them. For a blended copy, Follow comes first and Reblend after it.
 */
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
constexpr int kSidesOfBall = 24; // figures are made of dozens of them

struct Parts {
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;

    /// A flat face: its middle, and the ways to its right and upper edges as they are seen.
    void AddFace(const Vec3& middle, const Vec3& right, const Vec3& up)
    {
        // Up comes before right so that the normal points at the viewer: for the quad, y × x is
        // -z.
        const Vec3 normal = glm::normalize(glm::cross(up, right));
        const u32 first = static_cast<u32>(m_vertices.size());
        // Bottom left, top left, top right, bottom right: clockwise as seen. The same numbers
        // moved from -1..1 to 0..1 are the picture coordinates.
        for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)})
            m_vertices.push_back({middle + right * corner.x + up * corner.y, normal, (corner + 1.0f) * 0.5f});
        for (const u32 corner : {0, 1, 2, 0, 2, 3})
            m_indices.push_back(first + corner);
    }

    /// Rings around the y axis, from top to bottom: the radius and height of each with the slope of its normal.
    struct Ring {
        float m_radius, m_y, m_normalY;
    };
    void AddRings(const std::vector<Ring>& rings, u32 sides = kSides)
    {
        const u32 first = static_cast<u32>(m_vertices.size());
        // Each ring has one vertex more than it has sides. The last lies where the first does but
        // has u = 1 instead of 0, so the picture does not run backwards over the last side.
        for (const Ring& ring : rings)
            for (u32 side = 0; side <= sides; ++side) {
                const float part = static_cast<float>(side) / sides, angle = part * 2 * std::numbers::pi_v<float>;
                const Vec2 way(std::cos(angle), std::sin(angle));
                // The horizontal length that a unit normal has left beside its y. The max keeps
                // rounding from bringing a negative number under the root.
                const float flat = std::sqrt(std::max(1 - ring.m_normalY * ring.m_normalY, 0.0f));
                // v is 1 at the first ring and 0 at the last, so these two must differ in height.
                m_vertices.push_back(
                    {{way.x * ring.m_radius, ring.m_y, way.y * ring.m_radius}, {way.x * flat, ring.m_normalY, way.y * flat},
                        {part, (ring.m_y - rings.back().m_y) / (rings.front().m_y - rings.back().m_y)}});
            }
        const u32 row = sides + 1;
        for (u32 ring = 0; ring + 1 < rings.size(); ++ring)
            for (u32 side = 0; side < sides; ++side) {
                const u32 at = first + ring * row + side;
                // Two clockwise triangles between this ring and the next one down. Where one of
                // the rings has radius 0, one of the two has no area.
                for (const u32 corner : {at, at + 1, at + row, at + 1, at + row + 1, at + row})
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
        // The rim runs the same way round for both directions, so a disc that looks down swaps two
        // corners to stay clockwise from its own side.
        for (u32 side = 1; side <= kSides; ++side)
            for (const u32 corner : {0u, normalY > 0 ? side + 1 : side, normalY > 0 ? side : side + 1})
                m_indices.push_back(middle + corner);
    }
};

/// The halves of a ball, pulled apart by so much.
std::vector<Parts::Ring> Ball(float pulled)
{
    constexpr int kRings = kSidesOfBall / 2;
    std::vector<Parts::Ring> rings;
    for (int i = 0; i <= kRings; ++i) {
        const float angle = static_cast<float>(i) / kRings * std::numbers::pi_v<float>, y = std::cos(angle);
        const float radius = std::sin(angle) * 0.5f;
        // The equator is i = 6 of 12 and belongs to both halves. A pulled ball gets it twice, and
        // the gap between the two rings becomes the straight wall. That makes 14 rings for the
        // capsule and 13 for the sphere.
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
    case MeshShape::Sphere: parts.AddRings(Ball(0), kSidesOfBall); break;
    case MeshShape::Capsule: parts.AddRings(Ball(1), kSidesOfBall); break;
    case MeshShape::Cylinder:
        parts.AddRings({{0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}});
        parts.AddDisc(0.5f, 1);
        parts.AddDisc(-0.5f, -1);
        break;
    case MeshShape::Plane: parts.AddFace(Vec3(0), x, z); break;
    case MeshShape::Quad: parts.AddFace(Vec3(0), x, y); break;
    case MeshShape::Cone:
        // The side goes out by 0.5 while it falls by 1, so its normal is (1, 0.5) / sqrt(1.25),
        // whose y is sqrt(0.25 / 1.25) = sqrt(0.2).
        parts.AddRings({{0, 0.5f, std::sqrt(0.2f)}, {0.5f, -0.5f, std::sqrt(0.2f)}});
        parts.AddDisc(-0.5f, -1);
        break;
    }
    return parts;
}

struct Shapes {
    // One slot for each MeshShape, found by its value. A new shape needs a larger array, since
    // at() throws beyond the end.
    std::array<Shared<const Mesh>, 8> m_made;
};

float RadiusOf(std::span<const MeshVertex> vertices)
{
    float square = 0;
    for (const MeshVertex& vertex : vertices)
        square = std::max(square, glm::dot(vertex.m_position, vertex.m_position));
    return std::sqrt(square);
}

/// An error when the indices make no triangles of the vertices.
float RadiusOf(std::span<const MeshVertex> vertices, std::span<const u32> indices)
{
    // Empty lists pass: MeshShape::None is a mesh without triangles and with radius 0.
    if (indices.size() % 3 != 0 || std::ranges::any_of(indices, [&](u32 index) { return index >= vertices.size(); }))
        throw std::invalid_argument(
            Format("a mesh of {0} corners has {1} indices that do not make triangles of them", vertices.size(), indices.size()));
    return RadiusOf(vertices);
}

void AddFrame(const BlendShape::Frame& frame, float part, std::vector<MeshVertex>& vertices)
{
    // Entry i of the frame belongs to vertex m_moved[i], or to vertex i itself when that list is
    // empty.
    const auto vertex = [&](std::size_t i) -> MeshVertex& { return vertices[frame.m_moved.empty() ? i : frame.m_moved[i]]; };
    for (std::size_t i = 0; i < frame.m_positions.size(); ++i)
        vertex(i).m_position += frame.m_positions[i] * part;
    for (std::size_t i = 0; i < frame.m_normals.size(); ++i)
        vertex(i).m_normal += frame.m_normals[i] * part;
}

} // namespace

// The radius is measured from the members, not from the emptied parameters; this relies on
// m_radius being declared after both lists.
Mesh::Mesh(std::vector<MeshVertex> vertices, std::vector<u32> indices)
    : m_vertices(std::move(vertices)), m_indices(std::move(indices)), m_radius(RadiusOf(m_vertices, m_indices))
{}

Mesh::~Mesh() = default;

void Mesh::Set(std::span<const MeshVertex> vertices, std::span<const u32> indices)
{
    // Comes first because it throws when the indices do not fit, and by then nothing has changed.
    m_radius = RadiusOf(vertices, indices);
    m_vertices.assign(vertices.begin(), vertices.end());
    m_indices.assign(indices.begin(), indices.end());
    m_blendShapes.clear();
    m_subMeshes.clear();
    m_skin = nullptr;
    ++m_version;
    ++m_indicesVersion;
}

void Mesh::SetSubMeshes(std::vector<SubMesh> subMeshes)
{
    // Added as 64 bits, because two large 32-bit numbers could wrap around to a small sum and
    // pass.
    for (const SubMesh& part : subMeshes)
        if (u64{part.m_first} + part.m_count > m_indices.size())
            throw std::invalid_argument(Format("a sub-mesh ends beyond the {0} indices of its mesh", m_indices.size()));
    m_subMeshes = std::move(subMeshes);
    ++m_version;
}

void Mesh::SetSkin(MeshSkin skin)
{
    if (skin.m_vertices.size() != m_vertices.size())
        throw std::invalid_argument(
            Format("a skin has {0} vertices and its mesh {1}", skin.m_vertices.size(), m_vertices.size()));
    if (skin.m_joints.empty() || skin.m_joints.size() > MeshSkin::kMostJoints)
        throw std::invalid_argument(
            Format("a skin has {0} joints instead of 1 to {1}", skin.m_joints.size(), MeshSkin::kMostJoints));
    for (std::size_t i = 0; i < m_vertices.size(); ++i)
        for (int slot = 0; slot < 4; ++slot) {
            u8& index = skin.m_vertices[i].m_joints[static_cast<std::size_t>(slot)];
            // Written so that NaN counts as unused too. An unused slot gets joint 0, so that each
            // index left in the skin is a valid one.
            if (!(skin.m_vertices[i].m_weights[slot] > 0)) {
                index = 0;
                continue;
            }
            if (index >= skin.m_joints.size())
                throw std::invalid_argument(Format("a vertex hangs on joint {0} of {1}", int{index}, skin.m_joints.size()));
            MeshSkin::Joint& joint = skin.m_joints[index];
            // The distance is taken in the joint's space. With a bind pose that moves by (0, -1,
            // 0), a vertex at (0, 3, 0) lands at (0, 2, 0) and the reach is at least 2. A joint
            // that no weight names keeps its -1.
            joint.m_reach = std::max(joint.m_reach, glm::length(Vec3(joint.m_bindPose * Vec4(m_vertices[i].m_position, 1))));
        }
    m_skin = MakeShared<const MeshSkin>(std::move(skin));
    ++m_version;
    ++m_indicesVersion;
}

void Mesh::Follow(const Mesh& other)
{
    // Set drops the sub-meshes and the skin, so they are copied after it. The skin itself is
    // shared.
    Set(other.m_vertices, other.m_indices);
    m_subMeshes = other.m_subMeshes;
    m_skin = other.m_skin;
}

void Mesh::Reblend(const Mesh& other, std::span<const float> weights)
{
    if (other.m_vertices.size() != m_vertices.size())
        throw std::invalid_argument("a mesh takes blended vertices only from the mesh that it follows");
    // Blend starts from the other mesh's own vertices, so repeated calls do not add up. The
    // indices' version stays, as the triangles are the same.
    other.Blend(weights, m_vertices);
    m_radius = RadiusOf(m_vertices);
    ++m_version;
}

void Mesh::AddBlendShape(BlendShape shape)
{
    float last = 0;
    for (const BlendShape::Frame& frame : shape.m_frames) {
        // Each weight must be greater than the last: 50, 100 passes, while 0, 100 and 100, 50 do
        // not. Blend divides by the difference of neighbours, which is therefore never 0.
        if (!(frame.m_weight > std::exchange(last, frame.m_weight)))
            throw std::invalid_argument(Format("the weights of the blend shape '{0}' do not rise from 0", shape.m_name));
        if (std::ranges::any_of(frame.m_moved, [&](u32 index) { return index >= m_vertices.size(); }))
            throw std::invalid_argument(Format("the blend shape '{0}' moves a corner that its mesh lacks", shape.m_name));
        // A list is either empty or has an entry for each vertex that the frame moves, because
        // AddFrame uses one index for both.
        for (const std::size_t count : {frame.m_positions.size(), frame.m_normals.size(), frame.m_tangents.size()})
            if (count != 0 && count != (frame.m_moved.empty() ? m_vertices.size() : frame.m_moved.size()))
                throw std::invalid_argument(Format(
                    "the blend shape '{0}' moves {1} corners of a mesh that has {2}", shape.m_name, count, m_vertices.size()));
    }
    m_blendShapes.push_back(std::move(shape));
}

void Mesh::Blend(std::span<const float> weights, std::vector<MeshVertex>& vertices) const
{
    vertices = m_vertices;
    for (std::size_t i = 0; i < std::min(weights.size(), m_blendShapes.size()); ++i) {
        const std::vector<BlendShape::Frame>& frames = m_blendShapes[i].m_frames;
        if (frames.empty() || !(weights[i] > 0))
            continue;
        // The limit to the last frame's weight ensures that lower_bound finds a frame.
        const float weight = std::min(weights[i], frames.back().m_weight);
        const auto next = std::ranges::lower_bound(frames, weight, {}, &BlendShape::Frame::m_weight);
        const float from = next == frames.begin() ? 0 : std::prev(next)->m_weight;
        // With frames at 50 and 100, a weight of 75 gives part 0.5: half of each frame is added.
        // At 25 only the first frame counts, also by half, since before it lies the unchanged mesh
        // at 0.
        const float part = (weight - from) / (next->m_weight - from);
        AddFrame(*next, part, vertices);
        if (next != frames.begin())
            AddFrame(*std::prev(next), 1 - part, vertices);
    }
}

Shared<const Mesh> Mesh::Shape(MeshShape shape)
{
    // A reference to the slot, so that the mesh made below stays there for the next call.
    Shared<const Mesh>& made = Single<Shapes>().m_made.at(static_cast<std::size_t>(shape));
    if (!made) {
        Parts parts = Make(shape);
        made = MakeShared<const Mesh>(std::move(parts.m_vertices), std::move(parts.m_indices));
    }
    return made;
}

} // namespace engine
