#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

class DanceTimelineLoader;

namespace engine {
class Camera;
class CameraBrain;
class SceneObject;
} // namespace engine

namespace Dance {

class FreeCameraSwitcher;

/// Owns the stage camera during a round. Whenever the movement stops, and at its end, the camera returns to where it stood.
class DanceCameraControl : public Owner {
public:
    CLASS_ENUM(eDanceCameraState, i32, FreeMove, ShowTime, Stay)

    eDanceCameraState State = eDanceCameraState::FreeMove;
    Ref<FreeCameraSwitcher> showtimeSwitcher; // A stage with camera points of its own may fill it.

    explicit DanceCameraControl(Camera& stageCamera);
    ~DanceCameraControl() override;

    /// Loads the camera timeline of the song. With an empty name there is none.
    Task<> Init(Ref<SceneObject> lookTarget, std::string musicName);
    void BeginFreeMove();
    void EnableCameraMove(bool enable);
    void ShowStage(bool state);
    void ChangeTarget(SceneObject* lookTarget);

private:
    void BeginShowtime();
    void QuitShowtime();
    void StopSwitcher();
    void RestorePlace();

    const Ref<Camera> camera;
    const Ref<SceneObject> danceSceneRoot;
    const Vec3 orignPos;
    const Quat orignRotation;
    const float orignFOV;
    Ref<CameraBrain> cameraBrain;
    Own<DanceTimelineLoader> danceTimelineLoader;
};

} // namespace Dance
