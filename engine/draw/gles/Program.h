#pragma once
#include <string>
#include <string_view>

#include "engine/draw/Material.h"
#include "engine/draw/gles/Gpu.h"

namespace engine {

/// A linked program. Its uniforms are found by name.
class Program {
public:
    Program(std::string_view vertex, std::string_view fragment);
    ~Program();
    Program(const Program&) = delete;

    void Use() const;
    int Place(std::string_view uniform) const; // -1, which setting ignores, when it is not used
    void Set(std::string_view uniform, float value) const;
    void Set(std::string_view uniform, const Vec2& value) const;
    void Set(std::string_view uniform, const Vec3& value) const;
    void Set(std::string_view uniform, const Vec4& value) const;
    void Set(std::string_view uniform, const glm::mat4& value) const;
    void Set(std::string_view uniform, const glm::mat3& value) const;

private:
    u32 m_name = 0;
    std::vector<std::pair<std::string, int>> m_places;
};

enum class Drawn : u8 { Surface, Skin, Picture, Sky, Widget }; // a picture and a sky cover the whole target

/// The programs of the shaders, made when they are first needed.
class Programs {
public:
    struct Usage {
        Drawn m_drawn = Drawn::Surface;
        int m_pass = 0; // one that is not there: the first
        bool m_isInMirror = false;
        bool m_dissolves = false; // what comes too close to the lens
        const MaterialOverrides* m_overrides = nullptr;
        const Texture* m_mainTexture = nullptr; // in place of the material's
    };

    /// Puts a material in force: its program, properties, blending and sides.
    const Program& Use(const Material& material, const Usage& usage);
    /// Draws the one triangle of a picture or a sky.
    void CoverTarget() const;

    int Count() const { return static_cast<int>(m_programs.size()); }
    Shared<const Texture> White() const { return m_white; }

private:
    struct Key {
        const Shader* m_shader;
        int m_pass;
        Drawn m_drawn;
        bool m_dissolves;
        u32 m_switches; // one bit for each property that is the first with a switch that is on
        auto operator<=>(const Key&) const = default;
    };
    struct Made {
        explicit Made(const Key& key);
        Program m_program;
        std::vector<int> m_places; // of the shader's properties
    };
    /// What a property is in one use.
    struct Value {
        const Texture* m_texture = nullptr;
        Vec4 m_vector{0};
    };

    u32 ReadValues(const Material& material, const Usage& usage);
    void SetValues(const Made& made, const Material& material, const Usage& usage) const;

    std::map<Key, Made> m_programs;
    std::vector<Value> m_values;
    Shared<const Texture> m_white = MakeShared<Texture>(1, 1, Bytes(4, 255));
    Shared<const Texture> m_clear = MakeShared<Texture>(1, 1);
    GpuName m_noCorners{Gpu::Kind::VertexArray};
};

void SetBlend(Blend blend);

/// Takes a texture to the unit with the filter that suits it.
enum class Wrap : u8 { Clamp, Repeat };
enum class Mipmaps : u8 { None, Nearest, Blended }; // blended where the quality level wants it
void UseTexture(const Texture& texture, int unit, Wrap wrap, Mipmaps mipmaps);

} // namespace engine
