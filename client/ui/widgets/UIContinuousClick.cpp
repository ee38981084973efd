#include "client/ui/widgets/UIContinuousClick.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

COMPONENT(UIContinuousClick)

UIContinuousClick& UIContinuousClick::Get(SceneObject& go) { return go.Need<UIContinuousClick>(); }

void UIContinuousClick::Start()
{
    UIEventListener& listener = UIEventListener::Get(Object());
    listener.m_onClick.Set({this, &UIContinuousClick::OnClicked});
    listener.m_onPress.Set({this, &UIContinuousClick::OnPressed});
}

void UIContinuousClick::OnPressed(SceneObject* /*go*/, bool isDown)
{
    constexpr float kFirstInterval = 0.2f;
    m_isPressed = isDown;
    if (isDown) {
        m_beginPressedTime = Clock::UnscaledTime();
        m_isBegin = false;
        m_interval = kFirstInterval;
    }
    onPress(isDown);
}

void UIContinuousClick::OnClicked()
{
    if (!m_isBegin)
        onClick();
}

void UIContinuousClick::Update()
{
    constexpr float kFaster = 0.9f;
    if (!m_isPressed)
        return;
    const double now = Clock::UnscaledTime(), held = now - m_beginPressedTime;
    m_isBegin = m_isBegin || held > thresholdValue;
    if (!m_isBegin || held <= m_interval)
        return;
    m_interval = std::max(m_interval * kFaster, minInterval);
    m_beginPressedTime = now;
    onClick();
}
