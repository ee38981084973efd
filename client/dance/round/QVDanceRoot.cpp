/*
 * Keeps one object alive across scene loads and hangs the cameras for rooms and stages under it.
 * The object is made on first use, and Awake gives it a main camera that stays off until
 * ShowStage. A second camera is made when a blur first needs it, and draws only the special layer
 * over the blurred picture.
 */
#include "client/dance/round/QVDanceRoot.h"

#include "client/core/scene/CameraLayer.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/room/camera/QVCameraController.h"
#include "client/ui/widgets/effects/BlurEffects.h"
#include "engine/base/Singleton.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Skybox.h"

namespace Quovella {

namespace {

// Both cameras use this value, so that the special layer lines up with the main picture.
constexpr float kDanceFieldOfView = 30;

struct DanceRoot {
    Ref<QVDanceRoot> s_singleton;
};

} // namespace

/* static */ QVDanceRoot& QVDanceRoot::Singleton()
{
    Ref<QVDanceRoot>& root = Single<DanceRoot>().s_singleton;
    if (!root) {
        SceneObject& object = SceneObject::Create("DanceRoot");
        object.KeepOnSceneLoad();
        object.SetPosition({200, 0, 0});
        root = &object.Add<QVDanceRoot>();
    }
    return *root;
}

/* static */ QVDanceRoot& QVDanceRoot::Create() { return Singleton(); }

void QVDanceRoot::Awake()
{
    SceneObject& object = SceneObject::Create("MainCamera", &Object());
    m_mainCamera = &object.Add<Camera>();
    m_mainCamera->m_fieldOfView = kDanceFieldOfView;
    m_mainCamera->m_order = -1;
    // The mask takes every layer but these four. The special layer is still in it, so the main
    // camera draws that layer too until MainCityBlur takes it out.
    m_mainCamera->m_layers =
        ~LayerMask({CameraLayer::Widget, CameraLayer::Widget_2, CameraLayer::UIModel, CameraLayer::DisableShow});
    m_mainCamera->SetEnabled(false);
    object.Add<QVCameraController>();
}

Camera& QVDanceRoot::MainCamera() const { return *m_mainCamera; }
QVCameraController& QVDanceRoot::CameraController() const { return m_mainCamera->Object().Need<QVCameraController>(); }
GaussianBlurRenderer& QVDanceRoot::BlurRender() const { return m_mainCamera->Object().Need<GaussianBlurRenderer>(); }

void QVDanceRoot::ShowStage(SceneObject& stage)
{
    m_mainCamera->SetEnabled(true);
    m_mainCamera->m_clear = ClearMode::Color;
    if (SceneObject* sky = stage.Child("SkyBox"))
        Skybox::Show(*m_mainCamera, *sky);
    if (!stage.GetBelow<Light>())
        SceneObject::Create("Light", &stage).Add<Light>();
    // This comes after the fallback light is added, so that the stage has a light by now.
    LightFollowCamera::InitStageLight(&stage, m_mainCamera.Get());
}

void QVDanceRoot::HideStage() { m_mainCamera->SetEnabled(false); }

Camera& QVDanceRoot::EffectCamera()
{
    if (!m_effectCamera) {
        // As a child of the main camera it follows each of that camera's moves.
        m_effectCamera = &SceneObject::Create("EffectCamera", &m_mainCamera->Object()).Add<Camera>();
        // Only the depth is cleared, so what the main camera has drawn stays visible behind the
        // special layer.
        m_effectCamera->m_clear = ClearMode::Depth;
        m_effectCamera->m_layers = LayerMask({CameraLayer::Special});
        m_effectCamera->m_fieldOfView = kDanceFieldOfView;
        m_effectCamera->m_near = 0.7f;
        m_effectCamera->m_far = 20;
    }
    return *m_effectCamera;
}

void QVDanceRoot::MainCityBlur()
{
    EffectCamera().Object().SetActive(true);
    // The special layer moves to the effect camera, which has no blur. The characters are on
    // neither camera's mask now, so they vanish.
    m_mainCamera->m_layers &= ~LayerMask({CameraLayer::Character, CameraLayer::Special});
    BlurRender().SetEnabled(true);
}

void QVDanceRoot::Revert_MainCityBlur()
{
    EffectCamera().Object().SetActive(false);
    m_mainCamera->m_layers |= LayerMask({CameraLayer::Character});
    BlurRender().SetEnabled(false);
}

} // namespace Quovella
