#pragma once
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// What the camera on the same object shows behind everything, when it clears with ClearMode::Skybox.
/// On an object without a camera it only holds a stage's sky, for Show.
class Skybox : public Component {
public:
    Color m_skyColor{0.3f, 0.55f, 0.95f, 1};
    Color m_horizonColor{0.85f, 0.92f, 1, 1};
    Color m_groundColor{0.5f, 0.55f, 0.65f, 1};
    std::string m_textureName; // the address of a panorama that is laid over the colours
    SETTINGS(m_skyColor, m_horizonColor, m_groundColor, m_textureName)

    const Shared<Material>& SharedMaterial() const { return m_material; }
    void SetMaterial(Shared<Material> material) { m_material = std::move(material); }

    /// Gives the camera the sky that a stage's object holds, in a Skybox or in a renderer, and hides that object.
    static void Show(Camera& camera, SceneObject& sky);
    static const Material* Of(const Camera& camera); // null when it shows no sky

    void OnSettings() override;

private:
    Shared<Material> m_material;
};

} // namespace engine
