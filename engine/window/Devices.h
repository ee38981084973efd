#pragma once
#include <array>

#include "engine/window/InputMethod.h"

union SDL_Event;

namespace engine {

/// Passes mouse, touch and keyboard events to the interface. With Ctrl held, a second finger mirrors the mouse around
/// the screen's centre, so that two-finger gestures work without a touch screen.
class Devices {
public:
    Devices();
    ~Devices();
    Devices(const Devices&) = delete;

    /// Events give their positions in window units, which differ from pixels on a high-density display.
    void SetWindowSize(const Vec2& size) { m_windowSize = size; }

    void Handle(const SDL_Event& event);
    void EndFrame(); // after the frame's last event
    void TellLetters(); // what the keys write, for the caps on the screen

private:
    static int ExpectField(void* devices, SDL_Event* event); // called by SDL while it collects a frame's events
    void Pass(const SDL_Event& event);
    void HandleKey(const SDL_Event& event);
    void HandleButton(const SDL_Event& event);
    void HandleFinger(const SDL_Event& event);
    int FingerNumber(i64 deviceId, bool isDown);
    Vec2 ToScreen(float x, float y) const; // pixels from the bottom left
    static Vec2 Mirrored(const Vec2& position);

    Vec2 m_windowSize{1};
    std::array<i64, 10> m_fingers{}; // SDL's finger ids plus 1; 0 marks a free slot
    bool m_hasMirror = false;
    InputMethod m_inputMethod;
};

} // namespace engine
