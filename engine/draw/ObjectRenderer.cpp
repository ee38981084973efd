/*
 * Keeps the materials, overrides and bounds that drawing code asks of a renderer, and the list of
 * enabled renderers. The materials come from the settings, from code or from a model, and two
 * flags remember which, so that later settings don't replace a model's and copies know what to
 * take along. Beside each material stands a mark that tells whether it is this renderer's alone;
 * changes through OwnMaterial rely on the two lists having equal length.
 */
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
    // Materials that were set before waking stay; the settings fill in only for an empty list.
    if (m_materials.empty())
        OnSettings();
}

void ObjectRenderer::OnSettings()
{
    if (m_hasModelMaterials)
        return;
    m_followsSettings = true;
    const Shared<Material> material = MakeShared<Material>(m_shader);
    material->SetColor("_TintColor", m_color);
    m_materials = {material};
    m_isOwn = {true};
    if (m_textureName.empty())
        return;
    // A count, not a flag: when settings change during a load, two are under way, and the renderer
    // stays hidden until both have ended.
    ++m_loads;
    Assets::Begin<Texture>(m_textureName)->OnDone(m_life([this, material](const Shared<const Texture>& texture) {
        material->SetTexture("_MainTex", texture);
        --m_loads;
    }));
}

void ObjectRenderer::SetMaterials(std::vector<Shared<Material>> materials)
{
    m_materials = std::move(materials);
    m_isOwn.assign(m_materials.size(), false);
    m_followsSettings = false;
}

void ObjectRenderer::SetModelMaterials(std::vector<Shared<Material>> materials)
{
    m_hasModelMaterials = true;
    SetMaterials(std::move(materials));
}

std::vector<Shared<Material>> ObjectRenderer::MaterialsForCopy() const
{
    if (m_followsSettings)
        return {};
    std::vector<Shared<Material>> materials = m_materials;
    // Own materials are copied again, so that a change to one renderer doesn't show on the other.
    // Shared ones stay shared.
    for (std::size_t i = 0; i < materials.size(); ++i)
        if (m_isOwn[i])
            materials[i] = MakeShared<Material>(*materials[i]);
    return materials;
}

Shared<Material> ObjectRenderer::SharedMaterial(int index) const
{
    return index >= 0 && index < std::ssize(m_materials) ? m_materials[static_cast<std::size_t>(index)] : nullptr;
}

Shared<Material> ObjectRenderer::OwnMaterial(int index)
{
    const Shared<Material> shared = SharedMaterial(index);
    // For index -1 this wraps to a huge number, but the null check below returns before it is
    // used.
    const auto at = static_cast<std::size_t>(index);
    if (!shared || m_isOwn[at])
        return shared;
    m_isOwn[at] = true;
    m_materials[at] = MakeShared<Material>(*shared);
    m_materials[at]->SetName(shared->Name() + " (Instance)");
    return m_materials[at];
}

std::vector<Shared<Material>> ObjectRenderer::OwnMaterials()
{
    for (int i = 0; i < std::ssize(m_materials); ++i)
        OwnMaterial(i);
    return m_materials;
}

void ObjectRenderer::SetOverride(std::string_view property, const Vec4& value)
{
    m_overrides.insert_or_assign(std::string(property), value);
}

std::optional<Vec4> ObjectRenderer::Override(std::string_view property) const
{
    const auto found = m_overrides.find(property);
    return found == m_overrides.end() ? std::nullopt : std::optional(found->second);
}

Vec4 ObjectRenderer::BoundingBall(const Mesh& mesh)
{
    const glm::mat4& world = Object().WorldMatrix();
    // The middle is the object's origin. A mesh radius of 2 under scales 1, 3 and 1 gives 6.
    return {Vec3(world[3]), mesh.Radius() * LargestScale(world)};
}

float LargestScale(const glm::mat4& matrix)
{
    const auto square = [&](int axis) { return glm::dot(Vec3(matrix[axis]), Vec3(matrix[axis])); };
    return std::sqrt(std::max({square(0), square(1), square(2)}));
}

} // namespace engine
