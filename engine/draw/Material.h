#pragma once
#include <map>
#include <string>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

namespace engine {

/// A shader with values for its properties: "_MainTex", "_TintColor", "_Ramp" … Renderers share one unless they ask
/// for their own. Values of properties that the shader does not know are kept for one that does.
class Material {
public:
    explicit Material(std::string_view shader = "Lit"); // an unknown name: Lit, and a log line

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }

    std::string_view ShaderName() const { return m_shader->m_name; }
    const Shader& GetShader() const { return *m_shader; }
    bool SetShader(std::string_view name); // false, and nothing changes, when there is no such shader

    /// Whether the shader reads the property.
    bool Has(std::string_view property) const { return m_shader->FindProperty(property); }

    Shared<const Texture> GetTexture(std::string_view property) const; // null until set
    void SetTexture(std::string_view property, Shared<const Texture> texture);
    Vec4 GetVector(std::string_view property) const; // colours and floats too
    void SetVector(std::string_view property, const Vec4& value);
    Color GetColor(std::string_view property) const;
    void SetColor(std::string_view property, const Color& color) { SetVector(property, {color.r, color.g, color.b, color.a}); }
    float GetFloat(std::string_view property) const { return GetVector(property).x; }
    void SetFloat(std::string_view property, float value) { SetVector(property, Vec4(value, 0, 0, 0)); }
    glm::mat4 GetMatrix(std::string_view property) const; // one that changes nothing until set
    void SetMatrix(std::string_view property, const glm::mat4& matrix);

    // Where the main texture lies on the surface.
    Vec2 m_textureOffset{0};
    Vec2 m_textureScale{1};
    bool m_clampsTextures = false; // they end at their edges instead of repeating
    bool m_isTwoSided = false; // even when its shader is not

    /// Takes "queue" and "values" from a material file, or from a material of a model.
    void ReadValues(const nlohmann::ordered_json& json);
    u32 Version() const { return m_version; } // grows with each change of shader or property

    int Queue() const { return m_queue >= 0 ? m_queue : m_shader->m_queue; }
    void SetQueue(int queue) { m_queue = queue; } // below 0: the shader's own

private:
    std::string m_name;
    const Shader* m_shader;
    std::map<std::string, Shared<const Texture>, std::less<>> m_textures;
    std::map<std::string, Vec4, std::less<>> m_values;
    std::map<std::string, glm::mat4, std::less<>> m_matrices;
    int m_queue = -1;
    u32 m_version = 0;
};

/// Values by property that one renderer shows in place of those of its materials.
using MaterialOverrides = std::map<std::string, Vec4, std::less<>>;

} // namespace engine
