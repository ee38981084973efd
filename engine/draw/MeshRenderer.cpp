#include "engine/draw/MeshRenderer.h"

#include <algorithm>

#include "engine/assets/Assets.h"

namespace engine {

COMPONENT(MeshRenderer)
COMPONENT(Light)

namespace {

struct Shown {
    std::vector<MeshRenderer*> m_renderers;
    std::vector<Light*> m_lights;
};

} // namespace

const std::vector<MeshRenderer*>& MeshRenderer::All() { return Single<Shown>().m_renderers; }
void MeshRenderer::OnEnable() { Single<Shown>().m_renderers.push_back(this); }
void MeshRenderer::OnDisable() { std::erase(Single<Shown>().m_renderers, this); }

void MeshRenderer::Awake()
{
    if (m_materials.empty())
        OnSettings();
}

void MeshRenderer::OnSettings()
{
    if (m_shape != MeshShape::None)
        m_mesh = Mesh::Shape(m_shape);
    const Shared<Material> material = MakeShared<Material>(m_shader);
    material->SetColor("_TintColor", m_color);
    SetMaterials({material});
    m_isOwn = {true};
    if (!m_textureName.empty())
        Assets::Begin<Texture>(m_textureName)->OnDone({m_life, [material](const Shared<const Texture>& texture) {
            material->SetTexture("_MainTex", texture);
        }});
}

void MeshRenderer::SetMaterials(std::vector<Shared<Material>> materials)
{
    m_materials = std::move(materials);
    m_isOwn.assign(m_materials.size(), false);
}

Shared<Material> MeshRenderer::SharedMaterial(int index) const
{
    return index >= 0 && index < std::ssize(m_materials) ? m_materials[static_cast<std::size_t>(index)] : nullptr;
}

Shared<Material> MeshRenderer::OwnMaterial(int index)
{
    const Shared<Material> shared = SharedMaterial(index);
    const auto at = static_cast<std::size_t>(index);
    if (!shared || m_isOwn[at])
        return shared;
    m_isOwn[at] = true;
    return m_materials[at] = MakeShared<Material>(*shared);
}

const Light* Light::For(int layer)
{
    const std::vector<Light*>& lights = Single<Shown>().m_lights;
    const auto found = std::ranges::find_if(lights, [&](const Light* light) { return (light->m_layers >> layer & 1) != 0; });
    return found == lights.end() ? nullptr : *found;
}
void Light::OnEnable() { Single<Shown>().m_lights.push_back(this); }
void Light::OnDisable() { std::erase(Single<Shown>().m_lights, this); }

} // namespace engine
