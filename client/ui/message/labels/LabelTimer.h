#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/ui/UILabel.h"

ENUM(ETimerType, int, CommonFormat, TimeFormat) // the seconds alone, or as CustomTime writes them

/// Counts seconds down on its label and hides it at the end.
class LabelTimer : public Component {
public:
    Signal<> EvFinish;

    /// Starts the timer of an object, which gets one when it has none.
    static LabelTimer& Begin(SceneObject& go, i32 totalTime, ETimerType timerType);

    void StartCountDown(i32 totalTime, ETimerType timerType);
    void Stop(); // hides the label and drops the listeners for the end
    bool TimeKeeping() const { return m_totalTime > 0; }

    void Update() override;

private:
    void ShowTime();

    i32 m_totalTime = 0; // seconds left
    float m_interval = 0; // since the last one
    ETimerType m_timerType = ETimerType::CommonFormat;
    Ref<UILabel> m_label;
};
