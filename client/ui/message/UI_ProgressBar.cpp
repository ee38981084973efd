/*
 * Moves a slider in steps: SetPercent sets a higher target and restarts the step from the current
 * value, and Update blends towards it.
 */
#include "client/ui/message/UI_ProgressBar.h"

#include <algorithm>

#include "engine/scene/Clock.h"

COMPONENT(UI_ProgressBar)

void UI_ProgressBar::SetPercent(float percentValue)
{
    if (!m_WasPlay) {
        ResetPercent();
        m_WasPlay = true;
    }
    const float target = std::min(percentValue, MaxPercent) / MaxPercent;
    if (target <= m_TargetPercent)
        return;
    m_TargetPercent = target;
    m_BeginPercent = m_Slider->Value();
    m_Factor = 0;
}

void UI_ProgressBar::ResetPercent()
{
    if (!m_Slider) // not on waking: a bar that was never shown is reset too
        m_Slider = Object().Get<UISlider>();
    m_Slider->Set(0);
    m_TargetPercent = m_BeginPercent = m_Factor = 0;
    m_WasPlay = false;
}

void UI_ProgressBar::Update()
{
    if (!m_WasPlay)
        return;
    const float speed = m_TargetPercent >= 1 ? kLastSpeed : m_Speed;
    // At speed 50 a step takes two seconds, whatever its length; the last one, at 100, takes one.
    m_Factor = std::min(m_Factor + Clock::Delta() * speed / 100, 1.0f);
    m_Slider->Set(m_BeginPercent * (1 - m_Factor) + m_TargetPercent * m_Factor);
    if (m_TargetPercent == 1 && m_Factor == 1) {
        // Cleared before the callback, so that onFinish can start a new run.
        m_WasPlay = false;
        onFinish();
    }
}
