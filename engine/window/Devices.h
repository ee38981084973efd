#pragma once
#include <array>

#include "engine/base/Types.h"

union SDL_Event;

namespace engine {

/// Hands mouse, fingers and keyboard to the interface. With Ctrl held a second finger mirrors the mouse around the
/// screen's centre, so that what takes two fingers can be tried without a touch screen.
class Devices {
public:
    /// The size of the window in its own units; positions come in these.
    void SetWindowSize(const Vec2& size) { m_windowSize = size; }

    void Take(const SDL_Event& event);
    /// Opens the input method while a field wants text, beside its caret.
    void FollowTextInput();

private:
    void TakeKey(const SDL_Event& event);
    void TakeButton(const SDL_Event& event);
    void TakeFinger(const SDL_Event& event);
    int FingerNumber(i64 device, bool isDown);
    Vec2 ToScreen(float x, float y) const; // pixels from the bottom left
    static Vec2 Mirrored(const Vec2& position);

    Vec2 m_windowSize{1};
    std::array<i64, 10> m_fingers{}; // what the device calls them; 0 for a free place
    bool m_hasMirror = false;
    bool m_wantsText = false;
    Vec2 m_caret{0};
};

} // namespace engine
