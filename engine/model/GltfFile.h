#pragma once
#include <map>
#include <span>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/draw/Texture.h"

namespace tinygltf {
class Model;
}

namespace engine {

/// A parsed glTF file, and checked ways to its data. Every function throws when the file is wrong.
class GltfFile {
public:
    using Buffers = std::map<std::string, Bytes>; // other files, by their names

    /// The JSON of a file in either form, with its types and its ranges of bytes checked.
    static Json ReadTree(std::string_view bytes);
    static std::vector<std::string> BufferFiles(const Json& tree);

    GltfFile(std::string_view bytes, Json tree, const Buffers& buffers = {});
    ~GltfFile();

    const tinygltf::Model& Model() const { return *m_model; }
    /// The "extras" of an entry of one of the top lists; an empty object when it has none.
    const Json& Extras(const char* list, int index) const;

    /// An accessor's finite numbers, `width` for each element. Narrower elements are filled up with 1.
    std::vector<float> Numbers(int accessor, int width, int leastWidth = 0);
    std::vector<u32> Indices(int accessor);

    /// Null for a picture that lies in another file.
    Shared<const Texture> Picture(int image);

    /// Counts towards a limit, because a small file can describe or repeat very much.
    void Spend(std::size_t bytes);

    /// The place of each node in the scene's tree, parents first.
    struct Place {
        int m_node;
        int m_parent; // a place; -1 below the template's root
        std::vector<int> m_route; // the children's places from the root down
        std::string m_path; // their names
    };
    const std::vector<Place>& Places() const { return m_places; }
    const Place* PlaceOf(int node) const; // null when the node is not in the scene
    int RootNode() const { return m_rootNode; } // -1: the template's root is an object of its own
    int SceneIndex() const { return m_scene; }

    template <class T>
    static const T& At(const std::vector<T>& list, int index, const char* what)
    {
        if (index < 0 || index >= std::ssize(list))
            throw std::runtime_error(Format("it names {0} {1}, but has {2}", what, index, list.size()));
        return list[static_cast<std::size_t>(index)];
    }

private:
    std::span<const u8> View(int view, std::size_t offset, std::size_t count, std::size_t size, std::size_t& stride) const;
    template <class T>
    std::vector<T> Read(int accessor, int width, int leastWidth);
    void PlaceNodes();
    void PlaceChildren(const std::vector<int>& nodes, int parent);

    std::unique_ptr<const Json> m_tree;
    std::unique_ptr<tinygltf::Model> m_model;
    std::map<int, Shared<const Texture>> m_pictures;
    std::vector<Place> m_places;
    std::vector<int> m_placeOfNode;
    int m_scene = 0, m_rootNode = -1;
    std::size_t m_spent = 0;
};

// glTF is right-handed and the engine left-handed: x is mirrored.
inline Vec3 Mirrored(const Vec3& point) { return {-point.x, point.y, point.z}; }
inline Vec4 MirroredRotation(const Vec4& rotation) { return {rotation.x, -rotation.y, -rotation.z, rotation.w}; }

} // namespace engine
