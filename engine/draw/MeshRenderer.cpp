#include "engine/draw/MeshRenderer.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Singleton.h"

namespace engine {

COMPONENT(MeshRenderer)
COMPONENT(Light)

namespace {

struct Shown {
    std::vector<Light*> m_lights;
};

} // namespace

void MeshRenderer::OnSettings()
{
    if (m_shape != MeshShape::None)
        SetMesh(Mesh::Shape(m_shape));
    ObjectRenderer::OnSettings();
}

void MeshRenderer::SetMesh(Shared<const Mesh> mesh)
{
    m_mesh = std::move(mesh);
    m_weights.clear();
    m_blendedVersion = 0;
}

float MeshRenderer::BlendShapeWeight(int index) const
{
    return index >= 0 && index < std::ssize(m_weights) ? m_weights[static_cast<std::size_t>(index)] : 0;
}

void MeshRenderer::SetBlendShapeWeight(int index, float weight)
{
    const std::size_t count = m_mesh ? m_mesh->BlendShapes().size() : 0, at = static_cast<std::size_t>(index);
    if (at >= count)
        throw std::out_of_range(Format("'{0}' has {1} blend shapes, and none at {2}", Object().Path(), count, index));
    m_weights.resize(count);
    if (std::exchange(m_weights[at], weight) != weight)
        m_blendedVersion = 0;
}

const Mesh& MeshRenderer::MeshFor(const glm::mat4& /*view*/)
{
    if (m_weights.empty())
        return *m_mesh;
    if (std::exchange(m_blendedVersion, m_mesh->Version()) != m_mesh->Version()) {
        m_mesh->Blend(m_weights, m_vertices);
        m_blended.Set(m_vertices, m_mesh->Indices());
    }
    return m_blended;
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
