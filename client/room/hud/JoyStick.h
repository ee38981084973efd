#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Signal.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// The stick that steers the local avatar. While it is held it publishes its direction in every frame.
class JoyStick : public Component, public UITouchHandler {
    OPTIONAL_WIDGET(SceneObject, Spr_Pre); // The knob.
    WIDGET(SceneObject, Spr_Tail); // It spins, the faster the further the knob points away from the top.

public:
    /// The angle is in degrees, clockwise from the top. The ratio runs from 0 at the centre to 1 at the rim, and is -1 on
    /// release.
    static Signal<float, float>& Ev_JsCont();
    /// The room sets this. Taps and pinches do not count meanwhile.
    static bool& isUsingJoyStick();
    /// While this is false the stick publishes only stops.
    static bool& bool_canMove();

    void OnPress(bool isDown) override;
    void Update() override;
    void OnDisable() override;

private:
    void Release();

    std::optional<int> m_finger;
    Vec3 m_centre{0}; // Where the finger found the stick, which may slide away below it.
    float m_tailAngle = 0;
};

/// Carries the stick, and hides it while other controls own the screen.
class UI_JoyStickWnd : public QVNormalWnd {
    WIDGET(SceneObject, joyStickNode);

public:
    void RegisterMessage() override;
    bool IsNeedSortDepth() const override { return false; } // Its touch pad lies behind all other windows.

private:
    void RefresJoyStatus(bool isHidden);
};

} // namespace Modules::UI
