/*
 * Sets up lights for models and stages and makes each one follow a camera. The two Init methods
 * choose the light's colour and layers and hand the camera to ResetCamera; LateUpdate then copies
 * the camera's position and turned rotation to the light.
 */
#include "client/core/scene/LightFollowCamera.h"

#include "client/core/scene/CameraLayer.h"
#include "engine/base/Rotation.h"
#include "engine/draw/MeshRenderer.h"

namespace Quovella {

COMPONENT(LightFollowCamera)

/* static */ void LightFollowCamera::InitUIModelLight(SceneObject* lightObj, Camera* camera)
{
    if (!lightObj || !camera)
        return Log::Error("!lightObj || !camera");
    Light* light = lightObj->Get<Light>();
    if (!light)
        return Log::Error("!light");
    light->m_color = {1, 1, 1, 1};
    light->m_layers = LayerMask({CameraLayer::UIModel});
    lightObj->Need<LightFollowCamera>().ResetCamera(camera);
}

/* static */ SceneObject* LightFollowCamera::InitStageLight(SceneObject* stage, Camera* camera)
{
    using enum CameraLayer;
    if (!stage || !camera) {
        Log::Error("!stage || !camera");
        return nullptr;
    }
    const std::vector<Light*> lights = stage->AllBelow<Light>();
    // A stage without lights is no error, so nothing is logged, unlike for a null argument.
    if (lights.empty())
        return nullptr;
    Light& first = *lights.front();
    // Objects are compared, not lights: a second light on the first one's object must not switch
    // that object off, or the chosen light would go out with it.
    for (Light* other : lights)
        if (&other->Object() != &first.Object())
            other->Object().SetActive(false);
    first.m_color = {1, 1, 1, 1};
    first.m_intensity = LightIntensity;
    first.m_layers = LayerMask({Default, Stage, Feedback, Character, Special});
    first.Object().Need<LightFollowCamera>().ResetCamera(camera);
    return &first.Object();
}

void LightFollowCamera::ResetCamera(Camera* cam) { m_camera = cam; }
int LightFollowCamera::LateOrder() const { return 500; }

void LightFollowCamera::LateUpdate()
{
    // Without a camera the light stays where it was last put.
    if (!m_camera)
        return;
    Object().SetPosition(m_camera->Object().Position());
    // The offset stands on the left, so it turns about the world's vertical axis even when the
    // camera is tilted. A level camera with a yaw of 30 gives the light a yaw of 12.
    Object().SetRotation(RotationOf(RotationOffset) * m_camera->Object().Rotation()); // yaws add up: they turn last
}

} // namespace Quovella
