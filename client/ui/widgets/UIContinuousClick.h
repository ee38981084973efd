#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

/// A button that clicks again and again while it is held, ever faster: the plus and minus of count pickers.
class UIContinuousClick : public Component {
public:
    static UIContinuousClick& Get(SceneObject& go); // adds one when missing

    float thresholdValue = 0.8f; // seconds until it repeats
    float minInterval = 0.05f; // seconds between two clicks, at the fastest
    SETTINGS(thresholdValue, minInterval)

    Signal<> onClick; // a tap, or each repeat
    Signal<bool> onPress;

    void EndOnPressed() { m_isPressed = false; } // no more repeats: a limit is reached

    void Start() override;
    void Update() override;
    void OnDisable() override { EndOnPressed(); }

private:
    void OnPressed(SceneObject* go, bool isDown);
    void OnClicked();

    bool m_isPressed = false;
    bool m_isBegin = false; // it repeats
    double m_beginPressedTime = 0; // then of the last repeat; in real time
    float m_interval = 0;
};
