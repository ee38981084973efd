#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Keeps the system's status bar and buttons off the game: from its start on, and again whenever the player comes back,
/// since he or a dialog of the system may have brought them in.
class HideAndroidButtons : public Component {
public:
    static constexpr i32 SYSTEM_UI_FLAG_HIDE_NAVIGATION = 2;
    static constexpr i32 SYSTEM_UI_FLAG_FULLSCREEN = 4;
    static constexpr i32 SYSTEM_UI_FLAG_IMMERSIVE_STICKY = 4096;

    void Start() override;
    void OnApplicationFocus(bool focused) override;

private:
    void TurnImmersiveModeOn();

    bool m_isStart = false;
};
