#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace NewPlayer {
class Player;
}

namespace Modules::UI {

/// Steps an avatar that stands on a template's object, keeps it facing a camera, and lets it play idle clips.
class PlayerCtrl : public Component {
public:
    OPTIONAL_WIDGET(SceneObject, m_TragetCam);
    int m_ModelIndex = 0;
    bool m_IsRotate = false;
    std::vector<std::string> m_AnimationNames; // The resting clip, two gestures, and a fourth that allows the gestures.
    SETTINGS(m_ModelIndex, m_IsRotate, m_AnimationNames)
    Ref<NewPlayer::Player> m_Character;

    void PlayUnSelectAnimation();
    void PlayTranAnimation();
    void RandomPlayAnimation();
    void SetIsPlayAnimation(bool isPlayer) { m_IsRotate = isPlayer; }
    void LookAtTargetCam();
    void Update() override;
};

/// Turns a sky slowly.
class SkyModelCtrl : public Component {
public:
    float m_Speed = 0.5f; // Degrees a second.
    SETTINGS(m_Speed)

    void Update() override;
};

} // namespace Modules::UI
