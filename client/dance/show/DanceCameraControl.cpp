/*
 * Steers the stage camera through a round with three states: FreeMove, ShowTime between two
 * broadcasts, and Stay while movement is off. The constructor records the camera's parent, place
 * and field of view, which the methods that end a movement put back. Init loads the song's
 * timeline and BeginFreeMove starts it. Without a song name there is neither loader nor brain, so
 * the other methods test for both.
 */
#include "client/dance/show/DanceCameraControl.h"

#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/show/CameraSwitchers.h"
#include "client/dance/show/DanceTimelineLoader.h"
#include "engine/draw/Camera.h"

namespace Dance {

DanceCameraControl::DanceCameraControl(Camera& stageCamera)
    : m_camera(&stageCamera), m_danceSceneRoot(stageCamera.Object().Parent()), m_orignPos(stageCamera.Object().LocalPosition()),
      m_orignRotation(stageCamera.Object().LocalRotation()), m_orignFOV(stageCamera.m_fieldOfView)
{
    Messenger::AddListener(MessengerEventDef::DanceCameraShowtime, {this, &DanceCameraControl::BeginShowtime});
    Messenger::AddListener(MessengerEventDef::DanceCameraQuitShowtime, {this, &DanceCameraControl::QuitShowtime});
}

DanceCameraControl::~DanceCameraControl()
{
    // The switcher has to let go even when the camera is already gone; only the restoring below
    // needs the camera.
    StopSwitcher();
    if (!m_camera)
        return;
    ShowStage(true);
    EnableCameraMove(false);
}

Task<> DanceCameraControl::Init(Ref<SceneObject> lookTarget, std::string musicName)
{
    if (musicName.empty())
        co_return;
    m_cameraBrain = &m_camera->Object().Need<CameraBrain>();
    m_cameraBrain->SetEnabled(true);
    m_danceTimelineLoader = New<DanceTimelineLoader>(m_camera->Object());
    co_await m_danceTimelineLoader->Initial(musicName, lookTarget);
}

void DanceCameraControl::BeginFreeMove()
{
    if (m_danceTimelineLoader)
        m_danceTimelineLoader->Begin();
    State = eDanceCameraState::FreeMove;
}

void DanceCameraControl::BeginShowtime()
{
    // A camera in Stay ignores the showtime, and QuitShowtime in turn acts only on a showtime that
    // has begun.
    if (State == eDanceCameraState::FreeMove)
        State = eDanceCameraState::ShowTime;
}

void DanceCameraControl::QuitShowtime()
{
    if (State != eDanceCameraState::ShowTime)
        return;
    // The switcher must release the camera first, or it would go on aiming it after its place is
    // restored.
    StopSwitcher();
    RestorePlace();
    State = eDanceCameraState::FreeMove;
}

void DanceCameraControl::EnableCameraMove(bool enable)
{
    if (m_danceTimelineLoader)
        m_danceTimelineLoader->EnableCameraMove(enable);
    if (m_cameraBrain)
        m_cameraBrain->SetEnabled(enable);
    if (!enable) {
        RestorePlace();
        m_camera->m_fieldOfView = m_orignFOV;
        State = eDanceCameraState::Stay;
    } else if (State == eDanceCameraState::Stay) {
        // Only Stay is left here, so enabling the movement during a showtime does not end the
        // showtime.
        State = eDanceCameraState::FreeMove;
    }
}

void DanceCameraControl::ChooseCameraMove(bool enable)
{
    constexpr float kStillFieldOfView = 45;
    EnableCameraMove(enable);
    // This must come after EnableCameraMove, which resets the field of view when it disables the
    // movement and would overwrite the 45.
    m_camera->m_fieldOfView = enable ? m_orignFOV : kStillFieldOfView;
}

void DanceCameraControl::ShowStage(bool state)
{
    constexpr u32 kStage = LayerMask({CameraLayer::Stage});
    // Only the Stage bit changes, so the camera's other layers stay as they are.
    m_camera->m_layers = state ? m_camera->m_layers | kStage : m_camera->m_layers & ~kStage;
}

void DanceCameraControl::ChangeTarget(SceneObject* lookTarget)
{
    if (m_danceTimelineLoader)
        m_danceTimelineLoader->ChangeTarget(lookTarget);
}

void DanceCameraControl::StopSwitcher()
{
    if (showtimeSwitcher)
        showtimeSwitcher->DisposeCamera();
}

void DanceCameraControl::RestorePlace()
{
    SceneObject& object = m_camera->Object();
    // The parent comes first, since the recorded position and rotation are relative to it and a
    // switcher may have hung the camera on one of its points.
    if (object.Parent() != m_danceSceneRoot.Get())
        object.SetParent(m_danceSceneRoot.Get(), Keep::Local);
    object.SetLocalScale(Vec3(1));
    object.SetLocalPosition(m_orignPos);
    object.SetLocalRotation(m_orignRotation);
}

} // namespace Dance
