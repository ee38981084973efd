#pragma once
#include "engine/draw/ObjectRenderer.h"

namespace engine {

/// Shows a mesh. Templates name one of the plain shapes; code sets any other.
class MeshRenderer : public ObjectRenderer {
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

private:
    Shared<const Mesh> m_mesh;
    std::vector<float> m_weights; // none until one is set
    Mesh m_blended{{}, {}};
    std::vector<MeshVertex> m_vertices; // keep their memory for the next change
    u32 m_blendedVersion = 0; // of the mesh; 0: a weight has changed
};

/// A directional light: it shines along its object's z axis. Each object is lit by the first one that has its layer.
class Light : public Component {
public:
    Color m_color;
    float m_intensity = 1;
    u32 m_layers = 0xFFFFFFFF; // one bit for each layer
    SETTINGS(m_color, m_intensity, m_layers)

    static const Light* For(int layer); // none: only the light that comes from everywhere
    int LateOrder() const override { return 500; }
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
