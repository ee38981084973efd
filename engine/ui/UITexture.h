#pragma once
#include "engine/ui/UIWidget.h"

namespace engine {

/// One whole picture, or a part of it. Nothing is shown while there is none.
class UITexture : public UIWidget {
public:
    std::string m_textureName; // its address, for templates
    Vec4 m_uv{0, 0, 1, 1}; // left, bottom, width and height, in parts of the picture
    Blend m_blend = Blend::Normal;
    MORE_SETTINGS(UIWidget, m_textureName, m_uv, m_blend)

    const Shared<const Texture>& MainTexture() const { return m_texture; }
    void SetTexture(Shared<const Texture> texture);
    void SetUv(const Vec4& uv);

    void OnSettings() override;
    void Fill(std::vector<Geometry>& out) override;
    void MakePixelPerfect() override;

private:
    Shared<const Texture> m_texture;
};

} // namespace engine
