#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"

/// Lets a slider grow smoothly to each percentage that it is told. Within one run it never goes back.
class UI_ProgressBar : public Component {
public:
    static constexpr float MaxPercent = 100;
    static constexpr float kLastSpeed = 100; // of the step to the end

    OPTIONAL_WIDGET(UISlider, m_Slider); // the object's own unless bound
    float m_Speed = 50; // per cent of a step in a second
    SETTINGS(m_Speed)

    Callback<> onFinish; // the slider has reached its end

    void SetPercent(float percentValue); // 0 to 100
    void ResetPercent();

    void Update() override;

private:
    float m_TargetPercent = 0; // 0 to 1, as the slider's value
    float m_BeginPercent = 0;
    float m_Factor = 0; // of the step
    bool m_WasPlay = false;
};
