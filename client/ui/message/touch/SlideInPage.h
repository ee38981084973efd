#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/base/Singleton.h"
#include "engine/ui/UITouch.h"

ENUM(eSlideInPage, int, None, Horizontal, Vertical)

/// Notices swipes over its object. The window that wants them sets the direction and listens while it is shown.
class SlideInPage : public Component, public UITouchHandler {
public:
    static eSlideInPage& slideDir(); // one for all
    static Signal<>& EvSlideUp();
    static Signal<>& EvSlideDown();
    static Signal<>& EvSlideLeft();
    static Signal<>& EvSlideRight();

    float limitRange = 30; // a shorter way is no swipe; in pixels of the screen
    SETTINGS(limitRange)

    void OnPress(bool isDown) override;

private:
    Vec2 m_startPos{0};
};
