/*
 * Shows one picture, or the part of it given by m_uv, as a single quad. The setters store a value
 * and mark the widget changed; Fill builds the quad from whatever the fields hold then. OnSettings
 * applies the shader at once, while the picture may come later.
 */
#include "engine/ui/UITexture.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/draw/Material.h"

namespace engine {

COMPONENT(UITexture)

void UITexture::SetTexture(Shared<const Texture> texture)
{
    if (texture.get() == m_texture.get())
        return;
    m_texture = std::move(texture);
    // A load still under way for the old name then fails the comparison in OnSettings and cannot
    // replace this picture.
    m_textureName.clear();
    MarkChanged();
}

void UITexture::SetUv(const Vec4& uv)
{
    if (std::exchange(m_uv, uv) != uv)
        MarkChanged();
}

bool UITexture::SetShader(std::string_view name)
{
    // The name is checked before anything is touched, so a refused one leaves material and name as
    // they were.
    if (!name.empty() && !Shader::Find(name))
        return false;
    if (name.empty())
        m_material = nullptr;
    else if (m_material)
        m_material->SetShader(name);
    else
        m_material = MakeShared<Material>(name);
    m_shader = std::string(name);
    MarkChanged();
    return true;
}

void UITexture::OnSettings()
{
    UIWidget::OnSettings();
    if (!SetShader(m_shader))
        Log::Warning(
            "'{0}' wants the shader '{1}', but there is none of that name", Object().Path(), std::exchange(m_shader, {}));
    if (m_textureName.empty())
        return;
    const auto show = [this, name = m_textureName](const Shared<const Texture>& texture) {
        if (!texture || m_textureName != name) // another picture came first
            return;
        m_texture = texture;
        MarkChanged();
    };
    if (const Shared<const Texture> held = Assets::Held<Texture>(m_textureName))
        return show(held); // no frame goes without it
    Assets::Begin<Texture>(m_textureName)->OnDone(m_life(show));
}

void UITexture::Fill(std::vector<Geometry>& out)
{
    if (!m_texture || m_width == 0 || m_height == 0)
        return;
    const u32 color = Packed(m_color);
    // m_uv holds a corner and a size: {0.5, 0, 0.5, 1} gives the corners (0.5, 0) and (1, 1), the
    // right half.
    AddQuad(QuadsFor(out, m_texture, m_blend), LocalMin(), LocalMax(), {m_uv.x, m_uv.y}, {m_uv.x + m_uv.z, m_uv.y + m_uv.w},
        color, color);
    for (Geometry& part : out)
        part.m_material = m_material;
}

void UITexture::MakePixelPerfect()
{
    if (m_texture)
        SetSize(m_texture->Width(), m_texture->Height());
}

} // namespace engine
