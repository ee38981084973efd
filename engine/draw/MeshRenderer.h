#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Shows a mesh at its object's place, to the cameras that draw its layer. Each material covers the whole mesh.
/// Templates name a shape, a shader, a picture and a colour; code sets meshes and materials.
class MeshRenderer : public Component {
public:
    MeshShape m_shape = MeshShape::None;
    std::string m_shader = "Lit";
    std::string m_textureName;                                 // its address
    Color m_color;
    SETTINGS(m_shape, m_shader, m_textureName, m_color)

    const Shared<const Mesh>& GetMesh() const { return m_mesh; }
    void SetMesh(Shared<const Mesh> mesh) { m_mesh = std::move(mesh); }

    const std::vector<Shared<Material>>& Materials() const { return m_materials; }
    void SetMaterials(std::vector<Shared<Material>> materials);
    /// The material itself, which other renderers may show too. None when there is no such place.
    Shared<Material> SharedMaterial(int index = 0) const;
    /// A copy that is this renderer's alone from now on.
    Shared<Material> OwnMaterial(int index = 0);

    static const std::vector<MeshRenderer*>& All();            // active ones

    void Awake() override;
    void OnSettings() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Shared<const Mesh> m_mesh;
    std::vector<Shared<Material>> m_materials;
    std::vector<bool> m_isOwn;
};

/// A directional light: it shines along its object's z axis. Each object is lit by the first one that has its layer.
class Light : public Component {
public:
    Color m_color;
    float m_intensity = 1;
    u32 m_layers = 0xFFFFFFFF;                                 // one bit for each layer
    SETTINGS(m_color, m_intensity, m_layers)

    static const Light* For(int layer);                        // none: only the light that comes from everywhere
    int LateOrder() const override { return 500; }
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
