#pragma once
#include "engine/ui/UIWidget.h"

namespace engine {

/// One whole picture, or a part of it. Nothing is shown while there is none.
class UITexture : public UIWidget {
public:
    std::string m_textureName; // its address, for templates
    Vec4 m_uv{0, 0, 1, 1}; // left, bottom, width and height, in parts of the picture
    Blend m_blend = Blend::Normal;
    std::string m_shader; // for templates; empty: the plain look
    MORE_SETTINGS(UIWidget, m_textureName, m_uv, m_blend, m_shader)

    const Shared<const Texture>& MainTexture() const { return m_texture; }
    void SetTexture(Shared<const Texture> texture);
    void SetUv(const Vec4& uv);

    /// Null while it has the plain look. Changes to the material's properties show by themselves.
    const Shared<Material>& GetMaterial() const { return m_material; }
    std::string_view ShaderName() const { return m_shader; }
    /// The empty name goes back to the plain look. False, and nothing changes, when there is no such shader.
    bool SetShader(std::string_view name);

    void OnSettings() override;
    void Fill(std::vector<Geometry>& out) override;
    void MakePixelPerfect() override;

private:
    Shared<const Texture> m_texture;
    Shared<Material> m_material;
};

} // namespace engine
