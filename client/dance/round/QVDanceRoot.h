#pragma once
#include "client/core/scene/GameBehaviour.h"

class GaussianBlurRenderer;

namespace engine {
class Camera;
}

namespace Quovella {

class QVCameraController;

/// The lasting root of all rooms and dance stages, with the camera that shows them.
class QVDanceRoot : public GameBehaviour {
public:
    static QVDanceRoot& Singleton(); // It is made on first use.
    static QVDanceRoot& Create();

    Camera& MainCamera() const;
    QVCameraController& CameraController() const;

    /// Switches the camera on for a stage, with the stage's "SkyBox" behind it and a light if the stage has none.
    void ShowStage(SceneObject& stage);
    /// Switches the camera off, so that screens without a scene draw nothing behind their windows.
    void HideStage();

    /// Blurs the scene, but for what lies on the special layer, and leaves the avatars out.
    void MainCityBlur();
    void Revert_MainCityBlur();

    void Awake() override;

private:
    Camera& EffectCamera();
    GaussianBlurRenderer& BlurRender() const;

    Ref<Camera> m_mainCamera;
    Ref<Camera> m_effectCamera;
};

} // namespace Quovella
