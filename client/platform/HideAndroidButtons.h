#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Hides the system's status bar and buttons at the start, and again whenever the game regains the focus.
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
