/*
 * Builds one engine Mesh from all primitives of a glTF mesh. MeshReader appends each primitive to
 * shared lists of vertices and indices and gives it a submesh, and Finish then moves the lists
 * into the Mesh and adds the blend shapes and the skin. Since x is mirrored on import, triangles
 * are wound the other way and bind poses are mirrored to match. Add must have run for every
 * primitive before Finish, which empties the reader.
 */
#include <numeric>

#include <glm/gtc/type_ptr.hpp>
#include <nlohmann/json.hpp>
#include <tiny_gltf.h>

#include "engine/draw/DrawList.h"
#include "engine/model/GltfParts.h"

namespace engine {

namespace {

using Attributes = std::map<std::string, int>;

/// The corners of a list, a strip or a fan as a list of triangles, wound the other way round.
std::vector<u32> Triangles(const std::vector<u32>& corners, int mode)
{
    std::vector<u32> indices;
    // A negative mode stands for a missing one, and glTF's default is a list.
    const bool isList = mode == TINYGLTF_MODE_TRIANGLES || mode < 0;
    if (!isList && mode != TINYGLTF_MODE_TRIANGLE_STRIP && mode != TINYGLTF_MODE_TRIANGLE_FAN)
        throw std::runtime_error("it has points or lines, and only triangles are drawn");
    if (isList && corners.size() % 3 != 0)
        throw std::runtime_error(Format("{0} corners make no whole triangles", corners.size()));
    for (std::size_t i = 0; i + 2 < corners.size(); i += isList ? 3 : 1) {
        // In a strip every second triangle is wound the other way, so its last two corners are
        // swapped back. The strip 0 1 2 3 gives 0 2 1 and 1 2 3.
        const std::size_t odd = mode == TINYGLTF_MODE_TRIANGLE_STRIP ? i % 2 : 0;
        // Mirroring x turns front faces into back faces, and the swapped order of the last two
        // corners undoes that: the list 0 1 2 becomes 0 2 1. Each triangle of a fan starts at
        // corner 0.
        indices.insert(
            indices.end(), {corners[mode == TINYGLTF_MODE_TRIANGLE_FAN ? 0 : i], corners[i + 2 - odd], corners[i + 1 + odd]});
    }
    return indices;
}

class MeshReader {
public:
    MeshReader(GltfFile& file, bool isSkinned) : m_file(file), m_isSkinned(isSkinned) {}

    // The order matters: m_first and m_count must be set before anything is read, and the indices
    // must be there before AddVertices, which may compute normals from the triangles.
    void Add(const tinygltf::Primitive& primitive)
    {
        const auto position = primitive.attributes.find("POSITION");
        if (position == primitive.attributes.end())
            throw std::runtime_error("a primitive has no positions");
        m_first = m_vertices.size();
        // The positions decide the number of vertices; Attribute holds every other attribute to
        // it.
        m_count = GltfFile::At(m_file.Model().accessors, position->second, "accessor").count;
        m_file.Spend(m_count * (sizeof(MeshVertex) + sizeof(MeshSkin::Vertex)));
        m_vertices.resize(m_first + m_count);
        AddIndices(primitive);
        AddVertices(primitive.attributes, primitive.material);
        if (m_isSkinned)
            AddWeights(primitive.attributes);
        // Target i of each primitive goes into the same shape i. A primitive with fewer targets
        // leaves the other shapes as they are.
        m_shapes.resize(std::max(m_shapes.size(), primitive.targets.size()));
        for (std::size_t i = 0; i < primitive.targets.size(); ++i)
            AddTarget(primitive.targets[i], m_shapes[i]);
    }

    Shared<const Mesh> Finish(const Json& extras, int skin)
    {
        const auto mesh = MakeShared<Mesh>(std::move(m_vertices), std::move(m_indices));
        mesh->SetSubMeshes(std::move(m_subMeshes));
        const auto names = extras.find("targetNames");
        for (std::size_t i = 0; i < m_shapes.size(); ++i) {
            // Normals that never turn are dropped, so the shape keeps only its positions.
            if (std::ranges::all_of(m_shapes[i].m_normals, [](const Vec3& turn) { return turn == Vec3(0); }))
                m_shapes[i].m_normals = {};
            // The names come from the mesh's extras. A shape without one is named by its number,
            // such as "2".
            const bool isNamed = names != extras.end() && names->is_array() && i < names->size();
            mesh->AddBlendShape({isNamed ? (*names)[i].get<std::string>() : std::to_string(i), {std::move(m_shapes[i])}});
        }
        // The joints belong to the skin and not to a primitive, so they are added once, after all
        // vertices have their weights.
        if (m_isSkinned) {
            AddJoints(GltfFile::At(m_file.Model().skins, skin, "skin"));
            mesh->SetSkin(std::move(m_skin));
        }
        return mesh;
    }

private:
    /// One element for each vertex of the primitive; empty when it lacks the attribute.
    std::vector<float> Attribute(const Attributes& attributes, const char* name, int width, int leastWidth = 0)
    {
        const auto found = attributes.find(name);
        if (found == attributes.end())
            return {};
        std::vector<float> values = m_file.Numbers(found->second, width, leastWidth);
        if (values.size() != m_count * static_cast<std::size_t>(width))
            throw std::runtime_error(
                Format("the attribute {0} does not have one element for each of {1} vertices", name, m_count));
        return values;
    }

    void AddIndices(const tinygltf::Primitive& primitive)
    {
        // Without indices the vertices are used in order, as if the list were 0, 1, 2 and so on.
        std::vector<u32> corners(primitive.indices < 0 ? m_count : 0);
        std::iota(corners.begin(), corners.end(), 0);
        if (primitive.indices >= 0)
            corners = m_file.Indices(primitive.indices);
        // A strip or fan makes almost one triangle for each corner: 100 corners give 98 triangles
        // with 294 indices, and 300 are charged.
        m_file.Spend(corners.size() * 3 * sizeof(u32));
        const std::vector<u32> indices = Triangles(corners, primitive.mode);
        // Must come before the loop, while the size of m_indices is still the start of this
        // submesh.
        m_subMeshes.push_back({static_cast<u32>(m_indices.size()), static_cast<u32>(indices.size())});
        for (const u32 index : indices) {
            // Tested against this primitive alone, before m_first is added; otherwise an index
            // could reach the vertices of another primitive.
            if (index >= m_count)
                throw std::runtime_error(Format("a triangle names vertex {0} of {1}", index, m_count));
            m_indices.push_back(static_cast<u32>(m_first) + index);
        }
    }

    void AddVertices(const Attributes& attributes, int material)
    {
        // A character's shader reads the colour as its style: this one is cloth with a whole outline and shadow.
        const bool isCharacter = JsonText(m_file.Extras("materials", material), "shader").starts_with("Character");
        const u32 plainColor = Packed({1, 1, isCharacter ? 0.0f : 1.0f, 1});
        // Colours may have 3 numbers, and Numbers then fills in an alpha of 1. "_TOON" wins over
        // "COLOR_0" when both are there.
        const std::vector<float> positions = Attribute(attributes, "POSITION", 3), normals = Attribute(attributes, "NORMAL", 3),
                                 uvs = Attribute(attributes, "TEXCOORD_0", 2),
                                 colors = Attribute(attributes, attributes.contains("_TOON") ? "_TOON" : "COLOR_0", 4, 3);
        for (std::size_t i = 0; i < m_count; ++i) {
            MeshVertex& vertex = m_vertices[m_first + i];
            vertex.m_position = Mirrored(glm::make_vec3(&positions[i * 3]));
            vertex.m_normal = normals.empty() ? Vec3(0) : Mirrored(glm::make_vec3(&normals[i * 3]));
            // glTF counts v from the top of the picture, so 0.25 becomes 0.75.
            if (!uvs.empty())
                vertex.m_uv = {uvs[i * 2], 1 - uvs[i * 2 + 1]};
            vertex.m_color =
                colors.empty() ? plainColor : Packed({colors[i * 4], colors[i * 4 + 1], colors[i * 4 + 2], colors[i * 4 + 3]});
        }
        // The normals were set to zero in the loop above, and MakeNormals adds to that.
        if (normals.empty())
            MakeNormals();
    }

    /// The shader gives them their length.
    void MakeNormals()
    {
        // Starts at the last submesh, which is the primitive being read.
        for (std::size_t i = m_subMeshes.back().m_first; i < m_indices.size(); i += 3) {
            const auto corner = [&](std::size_t at) -> MeshVertex& { return m_vertices[m_indices[i + at]]; };
            // The cross product is twice as long as the triangle's area, so large triangles weigh
            // more in a shared vertex. Positions and winding are both converted already, so the
            // normal points to the mirrored front.
            const Vec3 normal =
                glm::cross(corner(1).m_position - corner(0).m_position, corner(2).m_position - corner(0).m_position);
            for (std::size_t at = 0; at < 3; ++at)
                corner(at).m_normal += normal;
        }
    }

    void AddWeights(const Attributes& attributes)
    {
        const std::vector<float> joints = Attribute(attributes, "JOINTS_0", 4), weights = Attribute(attributes, "WEIGHTS_0", 4);
        // Attribute gives either nothing or the full count, so different sizes mean that one of
        // the two is missing.
        if (joints.size() != weights.size() || (joints.empty() && m_count > 0))
            throw std::runtime_error("a skinned primitive lacks its joints or weights");
        for (std::size_t i = 0; i < m_count; ++i) {
            // One entry is added for each vertex, which keeps m_skin.m_vertices in step with
            // m_vertices across primitives.
            MeshSkin::Vertex& vertex = m_skin.m_vertices.emplace_back();
            const Vec4 shares = glm::clamp(glm::make_vec4(&weights[i * 4]), 0.0f, 1.0f);
            // Scales the weights to a sum of 1: four times 0.5 becomes four times 0.25. With a sum
            // of 0 the division is left out, as it would give NaN.
            if (const float sum = glm::dot(shares, Vec4(1)); sum > 0)
                vertex.m_weights = shares / sum;
            for (std::size_t slot = 0; slot < 4; ++slot)
                vertex.m_joints[slot] = static_cast<u8>(std::clamp(joints[i * 4 + slot], 0.0f, 255.0f));
        }
    }

    void AddTarget(const Attributes& target, BlendShape::Frame& frame)
    {
        const std::vector<float> positions = Attribute(target, "POSITION", 3), normals = Attribute(target, "NORMAL", 3);
        for (std::size_t i = 0; i < m_count && !(positions.empty() && normals.empty()); ++i) {
            const auto at = [i](const std::vector<float>& all) {
                return all.empty() ? Vec3(0) : Mirrored(glm::make_vec3(&all[i * 3]));
            };
            // Only vertices that the shape changes are stored, which keeps a shape of the face
            // small on a whole body.
            if (at(positions) == Vec3(0) && at(normals) == Vec3(0))
                continue;
            // The index counts through the whole mesh, because the primitives share one list of
            // vertices.
            frame.m_moved.push_back(static_cast<u32>(m_first + i));
            frame.m_positions.push_back(at(positions));
            frame.m_normals.push_back(at(normals));
        }
    }

    void AddJoints(const tinygltf::Skin& skin)
    {
        const std::vector<float> poses =
            skin.inverseBindMatrices < 0 ? std::vector<float>() : m_file.Numbers(skin.inverseBindMatrices, 16);
        if (skin.inverseBindMatrices >= 0 && poses.size() < skin.joints.size() * 16)
            throw std::runtime_error("a skin has fewer bind poses than joints");
        // The mirror is its own inverse, so applying it on both sides moves the pose into the
        // engine's axes: a translation of (2, 3, 4) becomes (-2, 3, 4). The identity would stay
        // the same, so it is used directly when there are no poses.
        glm::mat4 mirror(1);
        mirror[0][0] = -1;
        for (std::size_t i = 0; i < skin.joints.size(); ++i)
            m_skin.m_joints.push_back({GltfFile::At(m_file.Model().nodes, skin.joints[i], "node").name,
                poses.empty() ? glm::mat4(1) : mirror * glm::make_mat4(&poses[i * 16]) * mirror});
    }

    GltfFile& m_file;
    const bool m_isSkinned;
    std::size_t m_first = 0, m_count = 0; // the vertices of the primitive that is being read
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;
    std::vector<SubMesh> m_subMeshes;
    std::vector<BlendShape::Frame> m_shapes;
    MeshSkin m_skin;
};

} // namespace

// A negative skin means a mesh without one; joints and weights in the file are then ignored.
Shared<const Mesh> ReadGltfMesh(GltfFile& file, int mesh, int skin)
{
    MeshReader reader(file, skin >= 0);
    for (const tinygltf::Primitive& primitive : GltfFile::At(file.Model().meshes, mesh, "mesh").primitives)
        reader.Add(primitive);
    return reader.Finish(file.Extras("meshes", mesh), skin);
}

} // namespace engine
