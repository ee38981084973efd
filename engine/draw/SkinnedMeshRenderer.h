#pragma once
#include "engine/draw/MeshRenderer.h"

namespace engine {

/// Shows a mesh whose vertices follow bones; where its own object stands does not matter. Bone i moves joint i of the
/// mesh's skin. A joint whose bone is missing or destroyed moves like the first one that has a bone.
/// Each instance of a model gets materials of its own, under their plain names.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    const std::vector<Ref<SceneObject>>& Bones() const { return m_bones; }
    void SetBones(std::vector<Ref<SceneObject>> bones);
    /// The mesh stays with it when no joint has a bone.
    SceneObject* RootBone() const { return m_rootBone.Get(); }
    void SetRootBone(SceneObject* bone) { m_rootBone = bone; }

    Vec4 BoundingBall(const Mesh& mesh) override;
    std::span<const Vec4> JointRows() const override { return m_rows; }

private:
    /// The pose is worked out again only when this differs.
    struct PoseMark {
        const MeshSkin* m_skin = nullptr;
        u64 m_latestChange = 0;
        int m_boneCount = 0;
        bool operator==(const PoseMark&) const = default;
    };

    void Take(const MeshAttachment& attachment) override;
    void Describe(MeshAttachment& attachment, const SceneObject& root) const override;
    const SceneObject* BoneOf(const MeshSkin& skin, std::size_t joint) const;
    const SceneObject& Anchor() const { return m_rootBone ? *m_rootBone : Object(); }
    PoseMark MarkOf(const MeshSkin& skin) const;
    void Pose(const MeshSkin& skin);

    std::vector<Ref<SceneObject>> m_bones;
    Ref<SceneObject> m_rootBone;
    PoseMark m_posed;
    std::vector<Vec4> m_rows;
    Vec4 m_ball{0};
};

} // namespace engine
