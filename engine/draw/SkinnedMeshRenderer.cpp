/*
 * Poses a mesh on its bones and finds the ball that encloses it. Bones are matched with the skin's
 * joints by index. BoundingBall drives the work: it compares a mark of the skin and the places of
 * anchor and bones with the last one, and calls Pose only when they differ. Pose leaves the
 * joints' matrices in m_rows and the ball in m_ball.
 */
#include "engine/draw/SkinnedMeshRenderer.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(SkinnedMeshRenderer)

void SkinnedMeshRenderer::SetBones(std::vector<Ref<SceneObject>> bones)
{
    m_bones = std::move(bones);
    // The empty mark has no skin and so equals none from MarkOf: the next BoundingBall poses anew.
    m_posed = {};
}

void SkinnedMeshRenderer::Take(const MeshAttachment& attachment)
{
    MeshRenderer::Take(attachment);
    std::vector<Shared<Material>> materials;
    // Copies, so that changing a material here leaves others with the same attachment alone. An
    // empty slot stays, because materials are matched with submeshes by index.
    for (const Shared<Material>& material : attachment.m_materials)
        materials.push_back(material ? MakeShared<Material>(*material) : nullptr);
    if (!materials.empty())
        SetModelMaterials(std::move(materials));
    std::vector<Ref<SceneObject>> bones;
    for (const MeshAttachment::Bone& bone : attachment.m_bones)
        bones.emplace_back(bone.Find(Object()));
    SetBones(std::move(bones));
    m_rootBone = attachment.m_rootBone.Find(Object());
}

void SkinnedMeshRenderer::Describe(MeshAttachment& attachment, const SceneObject& root) const
{
    MeshRenderer::Describe(attachment, root);
    for (const Ref<SceneObject>& bone : m_bones)
        attachment.m_bones.push_back(MeshAttachment::Bone::Between(Object(), bone.Get(), root));
    attachment.m_rootBone = MeshAttachment::Bone::Between(Object(), RootBone(), root);
}

/// Null also for a joint that moves no vertex.
const SceneObject* SkinnedMeshRenderer::BoneOf(const MeshSkin& skin, std::size_t joint) const
{
    return joint < m_bones.size() && skin.m_joints[joint].m_reach >= 0 ? m_bones[joint].Get() : nullptr;
}

SkinnedMeshRenderer::PoseMark SkinnedMeshRenderer::MarkOf(const MeshSkin& skin) const
{
    PoseMark mark{&skin, Anchor().PlaceVersion(), 0};
    for (std::size_t i = 0; i < skin.m_joints.size(); ++i)
        if (const SceneObject* bone = BoneOf(skin, i)) {
            // The highest version stands for all bones. The count reveals a lost bone, which may
            // leave the highest as it was.
            mark.m_latestChange = std::max(mark.m_latestChange, bone->PlaceVersion());
            ++mark.m_boneCount;
        }
    return mark;
}

Vec4 SkinnedMeshRenderer::BoundingBall(const Mesh& mesh)
{
    if (!mesh.Skin()) {
        m_rows.clear();
        m_posed = {};
        return MeshRenderer::BoundingBall(mesh);
    }
    if (const PoseMark mark = MarkOf(*mesh.Skin()); std::exchange(m_posed, mark) != mark)
        Pose(*mesh.Skin());
    return m_ball;
}

void SkinnedMeshRenderer::Pose(const MeshSkin& skin)
{
    constexpr float kRoomForBlendShapes = 1.1f;
    const std::size_t count = skin.m_joints.size();
    std::size_t first = 0;
    while (first < count && !BoneOf(skin, first))
        ++first;
    // Joints without a bone follow the first bone there is, or else the anchor.
    const glm::mat4 fallback =
        first < count ? BoneOf(skin, first)->WorldMatrix() * skin.m_joints[first].m_bindPose : Anchor().WorldMatrix();

    Vec3 min(INFINITY), max(-INFINITY);
    m_rows.resize(count * 3);
    for (std::size_t i = 0; i < count; ++i) {
        const MeshSkin::Joint& joint = skin.m_joints[i];
        if (joint.m_reach < 0)
            continue;
        const SceneObject* bone = BoneOf(skin, i);
        // Where a missing bone would stand: multiplied by its bind pose, this gives the fallback
        // again.
        const glm::mat4 world = bone ? bone->WorldMatrix() : fallback * glm::inverse(joint.m_bindPose);
        const glm::mat4 rows = glm::transpose(bone ? world * joint.m_bindPose : fallback);
        std::copy_n(&rows[0], 3, &m_rows[i * 3]);
        // A reach of 0.2 at scale 2 becomes 0.44.
        const float reach = joint.m_reach * LargestScale(world) * kRoomForBlendShapes;
        min = glm::min(min, Vec3(world[3]) - reach);
        max = glm::max(max, Vec3(world[3]) + reach);
    }
    // If no joint moves a vertex, the infinities add up to NaN, and CameraView then leaves the
    // renderer out.
    m_ball = {(min + max) * 0.5f, glm::distance(min, max) * 0.5f};
}

} // namespace engine
