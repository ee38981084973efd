#include "client/room/scene/RoomModule.h"

#include "client/core/CameraLayer.h"
#include "engine/draw/MeshRenderer.h"

namespace Room {

SceneObject& RoomModule::GetRoomLight(SceneObject& parent, float intensity)
{
    if (!m_light) {
        SceneObject& object = SceneObject::Create("StageLight", &parent);
        object.SetLocalPosition({5, 5, 0});
        object.SetLocalAngles({50.84f, 155, 180});
        m_light = &object.Add<Light>();
        m_light->m_layers = LayerMask({CameraLayer::Default, CameraLayer::Stage, CameraLayer::Feedback, CameraLayer::Character});
    }
    m_light->m_color = {1, 1, 1, 1};
    m_light->m_intensity = intensity;
    return m_light->Object();
}

} // namespace Room
