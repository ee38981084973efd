#pragma once
#include "client/sound/AudioManager.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UITouch.h"

/// Plays a button sound when its widget is clicked, pressed, released, shown or hidden. A button without one is silent. All else
/// that answers clicks plays the common sound by itself.
class UI_Sound : public Component, public UITouchHandler {
public:
    CLASS_ENUM(Trigger, int, OnClick, OnPress, OnRelease, OnEnable, OnDisable)

    Trigger trigger = Trigger::OnClick;
    eUISoundType soundType = eUISoundType::common;
    SETTINGS(trigger, soundType)

    void Play();

    void OnClick() override { PlayOn(Trigger::OnClick); }
    void OnPress(bool isDown) override { PlayOn(isDown ? Trigger::OnPress : Trigger::OnRelease); }
    void OnEnable() override { PlayOn(Trigger::OnEnable); }
    void OnDisable() override { PlayOn(Trigger::OnDisable); }

private:
    void PlayOn(Trigger happened);
};
