#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"

namespace Quovella {

/// Keeps a light shining from where a camera looks.
class LightFollowCamera : public Component {
public:
    static constexpr float LightIntensity = 1;
    static constexpr Vec3 RotationOffset{0, -18, 0}; // a little from the side, so that shapes show

    /// Makes it the white light of the models that this camera shows.
    static void InitUIModelLight(SceneObject* lightObj, Camera* camera);
    /// Makes the stage's first light follow the camera and switches the others off. It returns null if the stage has no light.
    static SceneObject* InitStageLight(SceneObject* stage, Camera* camera);

    void ResetCamera(Camera* cam);

    void LateUpdate() override;
    int LateOrder() const override;

private:
    Ref<Camera> m_camera;
};

} // namespace Quovella
