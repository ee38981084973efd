/*
 * Turns a press and its release into a swipe signal. The press stores where it began; the release
 * measures the way and signals if it is longer than limitRange along the axis in slideDir.
 * Direction and signals are shared by the instances, the start point is not.
 */
#include "client/ui/message/touch/SlideInPage.h"

#include <cmath>

COMPONENT(SlideInPage)

namespace {

struct Slides {
    eSlideInPage m_direction = eSlideInPage::None;
    Signal<> m_up, m_down, m_left, m_right;
};

Vec2 TouchPosition()
{
    const UITouch* touch = UITouches::Current();
    return touch ? touch->m_position : UITouches::LastPosition();
}

} // namespace

eSlideInPage& SlideInPage::slideDir() { return Single<Slides>().m_direction; }
Signal<>& SlideInPage::EvSlideUp() { return Single<Slides>().m_up; }
Signal<>& SlideInPage::EvSlideDown() { return Single<Slides>().m_down; }
Signal<>& SlideInPage::EvSlideLeft() { return Single<Slides>().m_left; }
Signal<>& SlideInPage::EvSlideRight() { return Single<Slides>().m_right; }

void SlideInPage::OnPress(bool isDown)
{
    if (isDown) {
        m_startPos = TouchPosition();
        return;
    }
    const Vec2 way = TouchPosition() - m_startPos;
    // A press at x 100 released at x 140 gives 40, above the default 30, and signals right.
    if (slideDir() == eSlideInPage::Horizontal && std::abs(way.x) > limitRange)
        (way.x > 0 ? EvSlideRight() : EvSlideLeft())();
    if (slideDir() == eSlideInPage::Vertical && std::abs(way.y) > limitRange)
        (way.y > 0 ? EvSlideUp() : EvSlideDown())();
}
