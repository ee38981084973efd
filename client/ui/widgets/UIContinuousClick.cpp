/*
 * Turns one long press into a run of clicks. The press handler notes when and where it began,
 * Update measures the time held and fires onClick at shrinking intervals, and the click handler
 * passes on a plain tap.
 */
#include "client/ui/widgets/UIContinuousClick.h"

#include <algorithm>

#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIControls.h"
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
    if (isDown) {
        const UIButton* button = Object().Get<UIButton>();
        m_isPressed = !button || button->IsOn();
        m_beginPressedTime = Clock::UnscaledTime();
        m_isBegin = false;
        m_interval = firstInterval;
        m_place = Object().Position();
    }
    onPress(isDown);
    if (!isDown)
        EndOnPressed();
}

void UIContinuousClick::OnClicked()
{
    // m_isBegin outlives the release and is reset by the next press, so the click that ends a long
    // hold does not count on top of its repeats.
    if (!m_isBegin)
        onClick();
}

void UIContinuousClick::Update()
{
    if (!m_isPressed)
        return;
    if (IsCarriedAway())
        return EndOnPressed();
    const double now = Clock::UnscaledTime(), held = now - m_beginPressedTime;
    // With the defaults the first repeat comes right after 0.8 seconds, which already exceeds the
    // interval of 0.2. The next ones follow after 0.18, 0.162 and so on, down to 0.05.
    m_isBegin = m_isBegin || held > thresholdValue;
    if (!m_isBegin || held <= m_interval)
        return;
    m_interval = std::max(m_interval * speedUp, minInterval);
    m_beginPressedTime = now;
    onClick();
}

/// A finger that trembles moves a list a little, and one that scrolls it moves the button out of its place.
bool UIContinuousClick::IsCarriedAway() const
{
    const Vec3 way = glm::abs(Object().ToLocal(m_place)), size = Object().Get<BoxCollider>()->m_size;
    return way.x > size.x / 2 || way.y > size.y / 2;
}
