#pragma once
#include <optional>

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// Shows triangles at its object's place, to the cameras that draw its layer. Material i covers sub-mesh i.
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
    /// The material itself, which other renderers may show too. Null when there is no such place.
    Shared<Material> SharedMaterial(int index = 0) const;
    /// A copy that is this renderer's alone from now on. It is called "<name> (Instance)".
    Shared<Material> OwnMaterial(int index = 0);
    std::vector<Shared<Material>> OwnMaterials();

    // Values that this renderer shows in place of those of its materials.
    void SetOverride(std::string_view property, const Vec4& value);
    std::optional<Vec4> Override(std::string_view property) const;
    const MaterialOverrides& Overrides() const { return m_overrides; }

    bool IsLoading() const { return m_loads > 0; } // the picture that its template names: it shows nothing until then

    virtual bool HasTriangles() const = 0;
    /// What a camera with this view matrix sees, in the object's own space. Only when it has triangles.
    virtual const Mesh& MeshFor(const glm::mat4& view) = 0;

    /// A ball in the world that holds all of the mesh, which MeshFor has just given: its middle and its radius.
    virtual Vec4 BoundingBall(const Mesh& mesh);
    /// Three rows for each joint, from the mesh's space into the world. Empty when the vertices follow the object.
    virtual std::span<const Vec4> JointRows() const { return {}; }

    static const std::vector<ObjectRenderer*>& All(); // active ones
    bool IsShown() const { return !IsLoading() && HasTriangles(); }

    void Awake() override;
    void OnSettings() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    /// They take the place of the material that the settings describe.
    void SetModelMaterials(std::vector<Shared<Material>> materials);
    /// For a copy of this renderer; null when the settings describe its material.
    std::vector<Shared<Material>> MaterialsForCopy() const;

private:
    MaterialOverrides m_overrides;
    bool m_followsSettings = true; // its material is the one that they describe
    bool m_hasModelMaterials = false;
    std::vector<Shared<Material>> m_materials;
    std::vector<bool> m_isOwn;
    int m_loads = 0;
};

/// The length of the longest of its three axes.
float LargestScale(const glm::mat4& matrix);

/// A component that hears of each camera that is about to draw the renderer on its object. It may let other cameras draw.
class DrawHook {
public:
    virtual ~DrawHook() = default;
    virtual void OnWillDraw(Camera& camera) = 0;
};

} // namespace engine
