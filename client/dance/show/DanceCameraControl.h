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
    /// Does the same at the player's own wish: a camera that is to stand still shows more of the stage.
    void ChooseCameraMove(bool enable);
    void ShowStage(bool state);
    void ChangeTarget(SceneObject* lookTarget);

private:
    void BeginShowtime();
    void QuitShowtime();
    void StopSwitcher();
    void RestorePlace();

    const Ref<Camera> m_camera;
    const Ref<SceneObject> m_danceSceneRoot;
    const Vec3 m_orignPos;
    const Quat m_orignRotation;
    const float m_orignFOV;
    Ref<CameraBrain> m_cameraBrain;
    Own<DanceTimelineLoader> m_danceTimelineLoader;
};

} // namespace Dance
