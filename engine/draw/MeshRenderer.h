#pragma once
#include "engine/draw/ObjectRenderer.h"
#include "engine/scene/Template.h"

namespace engine {

/// What a mesh renderer takes from a model, or from the renderer that it is a copy of.
struct MeshAttachment : Attachment {
    /// The way from the renderer's object to a bone: up so many parents, then down by the children's places.
    struct Bone {
        int m_up = -1; // negative: the bone is not part of the tree, and m_outside is taken
        std::vector<int> m_down;
        Ref<SceneObject> m_outside;

        static Bone Between(const SceneObject& from, SceneObject* bone, const SceneObject& root);
        SceneObject* Find(SceneObject& from) const;
    };

    Shared<const Mesh> m_mesh;
    std::vector<Shared<Material>> m_materials;
    std::vector<float> m_weights;
    std::vector<Bone> m_bones;
    Bone m_rootBone;

    void GiveTo(Component& component) const override;
};

/// Shows a mesh. Templates name one of the plain shapes; models and code set any other.
class MeshRenderer : public ObjectRenderer, public AttachmentSource {
public:
    MeshShape m_shape = MeshShape::None;
    MORE_SETTINGS(ObjectRenderer, m_shape)

    const Shared<const Mesh>& GetMesh() const { return m_mesh; }
    void SetMesh(Shared<const Mesh> mesh); // all weights go back to 0

    // By the shape's place in the mesh. Others who show the mesh keep their own weights.
    float BlendShapeWeight(int index) const; // 0 when there is no such shape
    void SetBlendShapeWeight(int index, float weight); // an error then

    bool HasTriangles() const override { return m_mesh && !m_mesh->Indices().empty(); }
    const Mesh& MeshFor(const glm::mat4& view) override;

    void OnSettings() override;
    Shared<const Attachment> MakeAttachment(const SceneObject& root) const override;

protected:
    friend MeshAttachment;
    virtual void Take(const MeshAttachment& attachment);
    virtual void Describe(MeshAttachment& attachment, const SceneObject& root) const;

private:
    Shared<const Mesh> m_mesh;
    std::vector<float> m_weights; // empty until one is set
    Mesh m_blended{{}, {}};
    u32 m_followedVersion = 0; // of the mesh that m_blended follows; 0: none
    bool m_areWeightsChanged = false;
};

/// A directional light: it shines along its object's z axis. Each object is lit by the first one that has its layer.
class Light : public Component {
public:
    Color m_color;
    float m_intensity = 1;
    u32 m_layers = 0xFFFFFFFF; // one bit for each layer
    SETTINGS(m_color, m_intensity, m_layers)

    static const Light* For(int layer); // null: only the light that comes from everywhere
    int LateOrder() const override { return 500; }
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
