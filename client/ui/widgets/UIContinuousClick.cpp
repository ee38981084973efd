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
    isPressed = isDown;
    if (isDown) {
        beginPressedTime = Clock::UnscaledTime();
        isBegin = false;
        interval = kFirstInterval;
    }
    onPress(isDown);
}

void UIContinuousClick::OnClicked()
{
    if (!isBegin)
        onClick();
}

void UIContinuousClick::Update()
{
    constexpr float kFaster = 0.9f;
    if (!isPressed)
        return;
    const double now = Clock::UnscaledTime(), held = now - beginPressedTime;
    isBegin = isBegin || held > thresholdValue;
    if (!isBegin || held <= interval)
        return;
    interval = std::max(interval * kFaster, minInterval);
    beginPressedTime = now;
    onClick();
}
