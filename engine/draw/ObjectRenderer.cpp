#include "engine/draw/ObjectRenderer.h"

#include "engine/assets/Assets.h"

namespace engine {

namespace {

struct ActiveRenderers {
    std::vector<ObjectRenderer*> m_all;
};

} // namespace

const std::vector<ObjectRenderer*>& ObjectRenderer::All() { return Single<ActiveRenderers>().m_all; }
void ObjectRenderer::OnEnable() { Single<ActiveRenderers>().m_all.push_back(this); }
void ObjectRenderer::OnDisable() { std::erase(Single<ActiveRenderers>().m_all, this); }

void ObjectRenderer::Awake()
{
    if (m_materials.empty())
        OnSettings();
}

void ObjectRenderer::OnSettings()
{
    const Shared<Material> material = MakeShared<Material>(m_shader);
    material->SetColor("_TintColor", m_color);
    m_materials = {material};
    m_isOwn = {true};
    if (m_textureName.empty())
        return;
    ++m_loads;
    Assets::Begin<Texture>(m_textureName)->OnDone({m_life, [this, material](const Shared<const Texture>& texture) {
                                                       material->SetTexture("_MainTex", texture);
                                                       --m_loads;
                                                   }});
}

void ObjectRenderer::SetMaterials(std::vector<Shared<Material>> materials)
{
    m_materials = std::move(materials);
    m_isOwn.assign(m_materials.size(), false);
}

Shared<Material> ObjectRenderer::SharedMaterial(int index) const
{
    return index >= 0 && index < std::ssize(m_materials) ? m_materials[static_cast<std::size_t>(index)] : nullptr;
}

Shared<Material> ObjectRenderer::OwnMaterial(int index)
{
    const Shared<Material> shared = SharedMaterial(index);
    const auto at = static_cast<std::size_t>(index);
    if (!shared || m_isOwn[at])
        return shared;
    m_isOwn[at] = true;
    return m_materials[at] = MakeShared<Material>(*shared);
}

} // namespace engine
