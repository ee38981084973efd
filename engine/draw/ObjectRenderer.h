#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// Shows triangles at its object's place, to the cameras that draw its layer. Each material covers all of them.
/// Templates name a shader, a picture and a colour; code sets materials.
class ObjectRenderer : public Component {
public:
    std::string m_shader = "Lit";
    std::string m_textureName; // its address
    Color m_color;
    int m_sortingOrder = 0; // of blended materials: counts before their queues; widgets have 0
    SETTINGS(m_shader, m_textureName, m_color, m_sortingOrder)

    const std::vector<Shared<Material>>& Materials() const { return m_materials; }
    void SetMaterials(std::vector<Shared<Material>> materials);
    /// The material itself, which other renderers may show too. None when there is no such place.
    Shared<Material> SharedMaterial(int index = 0) const;
    /// A copy that is this renderer's alone from now on.
    Shared<Material> OwnMaterial(int index = 0);
    bool IsLoading() const { return m_loads > 0; } // the picture that its template names: it shows nothing until then

    virtual bool HasTriangles() const = 0;
    /// What a camera with this view matrix sees, in the object's own space. Only when it has triangles.
    virtual const Mesh& MeshFor(const glm::mat4& view) = 0;

    static const std::vector<ObjectRenderer*>& All(); // active ones
    bool IsShown() const { return !IsLoading() && HasTriangles(); }

    void Awake() override;
    void OnSettings() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    std::vector<Shared<Material>> m_materials;
    std::vector<bool> m_isOwn;
    int m_loads = 0;
};

/// A component that hears of each camera that is about to draw the renderer on its object. It may let other cameras draw.
class DrawHook {
public:
    virtual ~DrawHook() = default;
    virtual void OnWillDraw(Camera& camera) = 0;
};

} // namespace engine
