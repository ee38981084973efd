/*
 * Ties a light to a camera, so that the models it shows are lit from the viewer's side.
 * InitUIModelLight prepares the light and names the camera, and LateUpdate then copies the
 * camera's pose each frame.
 */
#include "client/room/camera/LightFollowCamera.h"

#include "client/core/CameraLayer.h"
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

void LightFollowCamera::ResetCamera(Camera* cam) { m_camera = cam; }
// The follow cameras use 400. The light has to move after them, or it would trail a frame behind.
int LightFollowCamera::LateOrder() const { return 500; }

void LightFollowCamera::LateUpdate()
{
    if (!m_camera)
        return;
    Object().SetPosition(m_camera->Object().Position());
    Object().SetRotation(RotationOf(RotationOffset) * m_camera->Object().Rotation()); // yaws add up: they turn last
}

} // namespace Quovella
