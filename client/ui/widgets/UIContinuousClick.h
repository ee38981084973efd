#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

/// A button that clicks again and again while it is held, ever faster: the plus and minus of count pickers. It stops when a list
/// carries it away under the finger.
class UIContinuousClick : public Component {
public:
    static UIContinuousClick& Get(SceneObject& go); // adds one when missing

    float thresholdValue = 0.8f; // seconds until it repeats
    float minInterval = 0.05f; // seconds between two clicks, at the fastest
    SETTINGS(thresholdValue, minInterval)
    float firstInterval = 0.2f; // the seconds at first
    float speedUp = 0.9f; // what remains of them after each click

    Signal<> onClick; // a tap, or each repeat
    Signal<bool> onPress;

    bool IsRepeating() const { return m_isPressed && m_isBegin; } // It still is while onPress tells that it is let go.
    void EndOnPressed() { m_isPressed = false; } // no more repeats: a limit is reached

    void Start() override;
    void Update() override;
    void OnDisable() override { EndOnPressed(); }

private:
    void OnPressed(SceneObject* go, bool isDown);
    void OnClicked();
    bool IsCarriedAway() const;

    bool m_isPressed = false;
    bool m_isBegin = false; // it repeats
    double m_beginPressedTime = 0; // then of the last repeat; in real time
    float m_interval = 0;
    Vec3 m_place{0}; // where it was pressed
};
