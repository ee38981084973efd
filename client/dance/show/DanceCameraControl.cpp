#include "client/dance/show/DanceCameraControl.h"

#include "client/core/CameraLayer.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/show/CameraSwitchers.h"
#include "client/dance/show/DanceTimelineLoader.h"
#include "engine/draw/Camera.h"

namespace Dance {

DanceCameraControl::DanceCameraControl(Camera& stageCamera)
    : camera(&stageCamera), danceSceneRoot(stageCamera.Object().Parent()), orignPos(stageCamera.Object().LocalPosition()),
      orignRotation(stageCamera.Object().LocalRotation()), orignFOV(stageCamera.m_fieldOfView)
{
    Messenger::AddListener(MessengerEventDef::DanceCameraShowtime, {this, &DanceCameraControl::BeginShowtime});
    Messenger::AddListener(MessengerEventDef::DanceCameraQuitShowtime, {this, &DanceCameraControl::QuitShowtime});
}

DanceCameraControl::~DanceCameraControl()
{
    StopSwitcher();
    if (!camera)
        return;
    ShowStage(true);
    EnableCameraMove(false);
}

Task<> DanceCameraControl::Init(Ref<SceneObject> lookTarget, std::string musicName)
{
    if (musicName.empty())
        co_return;
    cameraBrain = &camera->Object().Need<CameraBrain>();
    cameraBrain->SetEnabled(true);
    danceTimelineLoader = New<DanceTimelineLoader>(camera->Object());
    co_await danceTimelineLoader->Initial(musicName, lookTarget);
}

void DanceCameraControl::BeginFreeMove()
{
    if (danceTimelineLoader)
        danceTimelineLoader->Begin();
    State = eDanceCameraState::FreeMove;
}

void DanceCameraControl::BeginShowtime()
{
    if (State == eDanceCameraState::FreeMove)
        State = eDanceCameraState::ShowTime;
}

void DanceCameraControl::QuitShowtime()
{
    if (State != eDanceCameraState::ShowTime)
        return;
    StopSwitcher();
    RestorePlace();
    State = eDanceCameraState::FreeMove;
}

void DanceCameraControl::EnableCameraMove(bool enable)
{
    if (danceTimelineLoader)
        danceTimelineLoader->EnableCameraMove(enable);
    if (cameraBrain)
        cameraBrain->SetEnabled(enable);
    if (!enable) {
        RestorePlace();
        camera->m_fieldOfView = orignFOV;
        State = eDanceCameraState::Stay;
    } else if (State == eDanceCameraState::Stay) {
        State = eDanceCameraState::FreeMove;
    }
}

void DanceCameraControl::ShowStage(bool state)
{
    constexpr u32 kStage = LayerMask({CameraLayer::Stage});
    camera->m_layers = state ? camera->m_layers | kStage : camera->m_layers & ~kStage;
}

void DanceCameraControl::ChangeTarget(SceneObject* lookTarget)
{
    if (danceTimelineLoader)
        danceTimelineLoader->ChangeTarget(lookTarget);
}

void DanceCameraControl::StopSwitcher()
{
    if (showtimeSwitcher)
        showtimeSwitcher->DisposeCamera();
}

void DanceCameraControl::RestorePlace()
{
    SceneObject& object = camera->Object();
    if (object.Parent() != danceSceneRoot.Get())
        object.SetParent(danceSceneRoot.Get(), Keep::Local);
    object.SetLocalScale(Vec3(1));
    object.SetLocalPosition(orignPos);
    object.SetLocalRotation(orignRotation);
}

} // namespace Dance
