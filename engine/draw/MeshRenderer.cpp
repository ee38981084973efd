/*
 * Gives a renderer its mesh, blended by its own weights, and finds the light for a layer. While
 * there are no weights the shared mesh is used as it is; after that MeshFor keeps a private copy
 * up to date. An attachment carries mesh, materials and weights from one renderer to another, and
 * a Bone describes an object by its way through the tree, so that it can be found again from
 * another start.
 */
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
    // The weights belong to the old mesh's blend shapes. Versions of a mesh start at 1, so 0 makes
    // MeshFor follow the new one.
    m_weights.clear();
    m_followedVersion = 0;
}

float MeshRenderer::BlendShapeWeight(int index) const
{
    return index >= 0 && index < std::ssize(m_weights) ? m_weights[static_cast<std::size_t>(index)] : 0;
}

void MeshRenderer::SetBlendShapeWeight(int index, float weight)
{
    // A negative index becomes a huge number here and fails the same check as one that is too
    // large.
    const std::size_t count = m_mesh ? m_mesh->BlendShapes().size() : 0, at = static_cast<std::size_t>(index);
    if (at >= count)
        throw std::out_of_range(Format("'{0}' has {1} blend shapes, and none at {2}", Object().Path(), count, index));
    m_weights.resize(count);
    if (std::exchange(m_weights[at], weight) != weight)
        m_areWeightsChanged = true;
}

const Mesh& MeshRenderer::MeshFor(const glm::mat4& /*view*/)
{
    if (m_weights.empty())
        return *m_mesh;
    if (std::exchange(m_followedVersion, m_mesh->Version()) != m_mesh->Version()) {
        m_blended.Follow(*m_mesh);
        // Follow has just copied the unblended vertices, so the weights must be applied again even
        // if none changed.
        m_areWeightsChanged = true;
    }
    if (std::exchange(m_areWeightsChanged, false))
        m_blended.Reblend(*m_mesh, m_weights);
    return m_blended;
}

Shared<const Attachment> MeshRenderer::MakeAttachment(const SceneObject& root) const
{
    const auto attachment = std::make_shared<MeshAttachment>();
    Describe(*attachment, root);
    return attachment;
}

void MeshRenderer::Describe(MeshAttachment& attachment, const SceneObject& /*root*/) const
{
    attachment.m_mesh = m_mesh;
    attachment.m_materials = MaterialsForCopy();
    attachment.m_weights = m_weights;
}

void MeshRenderer::Take(const MeshAttachment& attachment)
{
    // Must come before the weights, because it clears them.
    SetMesh(attachment.m_mesh);
    m_weights = attachment.m_weights;
    if (!attachment.m_materials.empty())
        SetModelMaterials(attachment.m_materials);
}

void MeshAttachment::GiveTo(Component& component) const
{
    if (auto* renderer = dynamic_cast<MeshRenderer*>(&component))
        renderer->Take(*this);
}

MeshAttachment::Bone MeshAttachment::Bone::Between(const SceneObject& from, SceneObject* bone, const SceneObject& root)
{
    // Outside the root there is no way to describe, so the object itself is kept, marked by -1.
    if (!bone || !bone->IsBelow(root))
        return {-1, {}, bone};
    Bone way{0, {}, nullptr};
    // The start must be the root or lie below it, or the climb would run past the top.
    for (const SceneObject* at = &from; at != &root; at = at->Parent())
        ++way.m_up;
    // Climbs from the bone, so each place goes in front. For child 1 of the root's child 2 the way
    // down is 2, 1.
    for (const SceneObject* at = bone; at != &root; at = at->Parent())
        way.m_down.insert(way.m_down.begin(), at->SiblingIndex());
    return way;
}

SceneObject* MeshAttachment::Bone::Find(SceneObject& from) const
{
    if (m_up < 0)
        return m_outside.Get();
    SceneObject* at = &from;
    for (int i = 0; i < m_up && at; ++i)
        at = at->Parent();
    // Once a step leads nowhere the result stays null.
    for (const int place : m_down)
        at = at && place < at->ChildCount() ? &at->ChildAt(place) : nullptr;
    return at;
}

const Light* Light::For(int layer)
{
    const std::vector<Light*>& lights = Single<Shown>().m_lights;
    // Layer 3 tests bit 3 of the mask. The light that was enabled first wins.
    const auto found = std::ranges::find_if(lights, [&](const Light* light) { return (light->m_layers >> layer & 1) != 0; });
    return found == lights.end() ? nullptr : *found;
}
void Light::OnEnable() { Single<Shown>().m_lights.push_back(this); }
// The list holds plain pointers, so a light must leave it before it is gone.
void Light::OnDisable() { std::erase(Single<Shown>().m_lights, this); }

} // namespace engine
