/*
 * Counts whole seconds down on a label. StartCountDown shows the first value and switches the
 * component on; Update takes off a second at a time and, at zero, hides the label and signals the
 * end.
 */
#include "client/ui/message/labels/LabelTimer.h"

#include "client/core/time/GameTime.h"
#include "engine/scene/Clock.h"

COMPONENT(LabelTimer)

LabelTimer& LabelTimer::Begin(SceneObject& go, i32 totalTime, ETimerType timerType)
{
    LabelTimer& timer = go.Need<LabelTimer>();
    timer.StartCountDown(totalTime, timerType);
    return timer;
}

void LabelTimer::StartCountDown(i32 time, ETimerType type)
{
    if (!m_label)
        m_label = Object().Get<UILabel>();
    m_timerType = type;
    m_totalTime = time;
    m_interval = 0;
    SetEnabled(true);
    ShowTime();
    Object().SetActive(true);
}

void LabelTimer::Stop()
{
    Object().SetActive(false);
    m_totalTime = 0;
    EvFinish.Clear();
}

void LabelTimer::Update()
{
    m_interval += Clock::Delta();
    if (m_interval >= 1) {
        --m_totalTime;
        ShowTime();
        m_interval = 0;
    }
    if (m_totalTime > 0)
        return;
    // Switching off and hiding come before the signal, because a listener may start the timer
    // again and they would undo that.
    SetEnabled(false);
    Object().SetActive(false);
    EvFinish();
}

void LabelTimer::ShowTime()
{
    m_label->SetText(
        m_timerType == ETimerType::TimeFormat ? CustomTime(m_totalTime).GetTimeFormat() : std::to_string(m_totalTime));
}
