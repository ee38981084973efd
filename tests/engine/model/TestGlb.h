/*
 * Builds glTF models in memory as a JSON tree plus one block of raw data, and frames both as a
 * binary file. Accessor appends numbers to the data and describes them in the tree; Square builds
 * a mesh primitive from the indices it returns. Text and Bytes work on the state reached so far,
 * so a test can alter the tree up to that call. TwoSquares fills in a complete model with skin,
 * blend shape and clip.
 */
#pragma once
#include <nlohmann/json.hpp>

#include "engine/base/Json.h"

/// Writes small binary glTF files.
struct TestGlb {
    using Json = engine::Json;

    Json m_tree = Json::parse(R"({"asset": {"version": "2.0"}, "scenes": [{"nodes": [0]}]})");
    std::string m_data;

    // T cannot be deduced from a braced list, so such a call takes float; 16-bit values need the
    // type named or a typed vector.
    template <class T = float>
    int Accessor(const char* type, std::size_t width, const std::vector<T>& values)
    {
        const std::size_t size = values.size() * sizeof(T);
        // The offset is read before the values are appended, so it points at their first byte.
        m_tree["bufferViews"].push_back({{"buffer", 0}, {"byteOffset", m_data.size()}, {"byteLength", size}});
        // The unsigned negation yields the bytes missing to a multiple of 4: a size of 6 gives 2,
        // a size of 12 gives 0. The view's length leaves this padding out.
        m_data.append(reinterpret_cast<const char*>(values.data()), size).append(-size % 4, '\0');
        m_tree["accessors"].push_back({{"bufferView", m_tree["bufferViews"].size() - 1},
            {"componentType", std::is_same_v<T, float> ? 5126 : 5123}, {"type", type}, {"count", values.size() / width}});
        return static_cast<int>(m_tree["accessors"].size()) - 1;
    }

    /// A square of side 1 that faces +z, with its middle at x. It hangs on the joint, if one is given.
    Json Square(float x, int material, int joint = -1)
    {
        Json attributes{{"POSITION", Accessor("VEC3", 3, {x - .5f, -.5f, 0, x + .5f, -.5f, 0, x + .5f, .5f, 0, x - .5f, .5f, 0})},
            {"TEXCOORD_0", Accessor("VEC2", 2, {0, 1, 1, 1, 1, 0, 0, 0})}};
        if (joint >= 0) {
            attributes["JOINTS_0"] = Accessor("VEC4", 4, std::vector<engine::u16>(16, static_cast<engine::u16>(joint)));
            // All four influences of a vertex name the same joint, and 4 times 0.25 adds up to 1,
            // so the square follows that joint entirely.
            attributes["WEIGHTS_0"] = Accessor("VEC4", 4, std::vector<float>(16, 0.25f));
        }
        return {{"attributes", attributes}, {"indices", Accessor<engine::u16>("SCALAR", 1, {0, 1, 2, 0, 2, 3})},
            {"material", material}};
    }

    std::string Text() const
    {
        // The buffer's length goes into a copy, so more accessors can be added after this call
        // without leaving a stale length in the tree.
        Json tree = m_tree;
        if (!m_data.empty())
            tree["buffers"] = Json::array({{{"byteLength", m_data.size()}}});
        const std::string text = tree.dump();
        return text + std::string(-text.size() % 4, ' ');
    }

    std::string Bytes() const { return Framed(Text(), m_data); }

    static std::string Framed(const std::string& text, const std::string& data)
    {
        // Takes the first four bytes in memory, which are the low ones only on a little-endian
        // machine.
        const auto word = [](std::size_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
        // The explicit length 4 keeps the zero that ends the chunk's name.
        const std::string chunks =
            word(text.size()) + "JSON" + text + (data.empty() ? "" : word(data.size()) + std::string("BIN\0", 4) + data);
        // The total counts the 12 bytes of the header itself.
        return "glTF" + word(2) + word(chunks.size() + 12) + chunks;
    }

    /// A red square on the bone "left" and a green one on "right", as one skin. Its blend shape lifts the red one by 1,
    /// and its clip turns "right" by a quarter around z in a second.
    static TestGlb TwoSquares()
    {
        TestGlb file;
        file.m_tree.update(Json::parse(R"({
            "scenes": [{"nodes": [0, 1], "extras": {"layer": 3}}],
            "nodes": [{"name": "skin", "mesh": 0, "skin": 0, "extras": {"tag": "cloth", "components": [
                          {"kind": "SkinnedMeshRenderer", "m_sortingOrder": 4}, {"kind": "BoxCollider"}]}},
                      {"name": "bones", "children": [2, 3]},
                      {"name": "left", "translation": [-1, 0, 0]}, {"name": "right", "translation": [1, 0, 0]}],
            "materials": [{"name": "red", "pbrMetallicRoughness": {"baseColorFactor": [1, 0, 0, 1]}, "extensions": {"KHR_materials_unlit": {}}},
                          {"name": "green", "extras": {"shader": "Unlit", "values": {"_TintColor": [0, 1, 0, 1]}}}],
            "skins": [{"joints": [2, 3]}]})"));
        // Matrices are stored by column, so the offsets +1 and -1 in x cancel the bones' places at
        // -1 and +1, and the skin at rest leaves the squares where they are.
        file.m_tree["skins"][0]["inverseBindMatrices"] = file.Accessor(
            "MAT4", 16, {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 1, 0, 0, 1, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -1, 0, 0, 1});
        Json red = file.Square(-1, 0, 0);
        red["targets"] = Json::array({{{"POSITION", file.Accessor("VEC3", 3, {0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 1, 0})}}});
        file.m_tree["meshes"] =
            Json::array({{{"primitives", {red, file.Square(1, 1, 1)}}, {"extras", {{"targetNames", {"Lift"}}}}}});
        Json animation = Json::parse(R"({"name": "turn", "channels": [{"sampler": 0, "target": {"node": 3, "path": "rotation"}}],
            "extras": {"wrap": "Loop", "events": [{"time": 0.5, "operation": "Half"}]}})");
        // A quarter turn has the quaternion (0, 0, sin 45°, cos 45°), and both of these are the
        // root of one half.
        const float half = std::sqrt(0.5f);
        animation["samplers"].push_back({{"input", file.Accessor("SCALAR", 1, {0, 1})},
            {"output", file.Accessor("VEC4", 4, {0, 0, 0, 1, 0, 0, half, half})}});
        file.m_tree["animations"].push_back(animation);
        return file;
    }
};
