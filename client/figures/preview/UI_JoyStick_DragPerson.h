#pragma once
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UITouch.h"

class UICharacterTextureCtrl;

/// A stick that moves the view of an avatar in a window.
class UI_JoyStick_DragPerson : public UI_BaseWidget, public UITouchHandler {
    WIDGET(SceneObject, m_transSprite); // the knob
    WIDGET(UICharacterTextureCtrl, m_cha);

public:
    static constexpr float MaxOffset = 30; // of the knob, on each axis

    void OnDrag(const Vec2& pixels) override;
    void OnPress(bool isDown) override;
};
