/*
 * Turns press and drag events of two buttons into callbacks. Each press records its time and
 * place, by which later events tell a two-handed press or a swipe.
 */
#include "client/dance/track/TrackButtons.h"

#include "client/dance/notes/PressTime.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

constexpr float kShortestTrackDrag = 20; // In pixels.

eTrackDirection DirectionOfDrag(const Vec2& way)
{
    // The longer axis decides and a tie goes to the vertical, so a drag of (30, 30) is Up.
    if (std::abs(way.y) >= std::abs(way.x))
        return way.y > 0 ? eTrackDirection::Up : eTrackDirection::Down;
    return way.x > 0 ? eTrackDirection::Right : eTrackDirection::Left;
}

} // namespace

void TrackButtons::Bind(eTrackDirection side, SceneObject& button, SceneObject& light)
{
    UIEventListener& listener = UIEventListener::Get(button);
    listener.m_onPress.Set(m_life([this, side, lit = Ref<SceneObject>(&light)](SceneObject*, bool press) {
        lit->SetActive(press);
        OnPressBtn(side, press);
    }));
    listener.m_onDrag.Set(m_life([this, side](SceneObject*, Vec2) { OnDragBtn(ButtonOf(side)); }));
}

void TrackButtons::OnPressBtn(eTrackDirection side, bool press)
{
    Button& own = ButtonOf(side);
    const Button& other = &own == &m_left ? m_right : m_left;
    own.m_isDown = own.canJudgeDrag = press;
    own.m_time = Dance::PressTime();
    if (const UITouch* touch = UITouches::Current())
        own.pressPos = touch->m_position;
    // Only the second press can report both: if the other button went down at 10.0 and is still
    // held, a press at 10.15 counts and one at 10.3 doesn't.
    m_onPress(side, press, press && other.m_isDown && own.m_time - other.m_time < Valid_Click_Interval);
}

void TrackButtons::OnDragBtn(Button& own)
{
    const UITouch* touch = UITouches::Current();
    if (!touch || glm::distance(touch->m_position, own.pressPos) < kShortestTrackDrag)
        return;
    // The flag is used up only once the drag is long enough, so shorter movements don't waste the
    // press's one swipe.
    if (std::exchange(own.canJudgeDrag, false))
        m_onSwipe(DirectionOfDrag(touch->m_position - own.pressPos));
}

} // namespace Modules::UI
