#pragma once
#include <string>
#include <string_view>

#include "engine/draw/Material.h"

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

enum class Drawn : u8 { Surface, Picture }; // a mesh in the scene, or a whole target

/// The programs of the shaders, made when they are first needed.
class Programs {
public:
    /// Puts a material in force: its program, properties, blending and sides. A pass that is not there: the first.
    const Program& Use(const Material& material, int pass, Drawn drawn, bool isInMirror = false);

    Shared<const Texture> White() const { return m_white; }

private:
    struct Key {
        const Shader* m_shader;
        int m_pass;
        Drawn m_drawn;
        auto operator<=>(const Key&) const = default;
    };
    std::map<Key, std::unique_ptr<Program>> m_programs;
    Shared<const Texture> m_white = MakeShared<Texture>(1, 1, Bytes(4, 255));
    Shared<const Texture> m_clear = MakeShared<Texture>(1, 1);
    Shared<const Texture> m_softRamp = SoftRamp();

    static Shared<const Texture> SoftRamp();
    Shared<const Texture> TextureFor(const Material& material, const Shader::Property& property, bool isInMirror) const;
};

void SetBlend(Blend blend);

/// Takes a texture to the unit with the filter that suits it.
enum class Wrap : u8 { Clamp, Repeat };
void UseTexture(const Texture& texture, int unit, Wrap wrap, bool isMinified);

} // namespace engine
