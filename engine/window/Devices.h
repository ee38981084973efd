#pragma once
#include <array>
#include <vector>

#include "engine/base/Life.h"
#include "engine/base/Types.h"

union SDL_Event;

namespace engine {

class UIInput;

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
    /// After the frame's last event. It keeps the input method open while a text field has the focus, and beside its caret.
    void EndFrame();
    void TellLetters(); // what the keys write, for the caps on the screen

private:
    static int ExpectText(void* devices, SDL_Event* event); // called by SDL while it collects a frame's events
    void Pass(const SDL_Event& event);
    void PassWaiting();
    void HandleKey(const SDL_Event& event);
    void HandleButton(const SDL_Event& event);
    void HandleFinger(const SDL_Event& event);
    int FingerNumber(i64 deviceId, bool isDown);
    Vec2 ToScreen(float x, float y) const; // pixels from the bottom left
    static Vec2 Mirrored(const Vec2& position);

    Vec2 m_windowSize{1};
    std::array<i64, 10> m_fingers{}; // SDL's finger ids plus 1; 0 marks a free slot
    bool m_hasMirror = false;
    bool m_wantsText = false;
    bool m_expectsText = false; // a field was clicked in this frame and gets the focus in the next one
    std::vector<SDL_Event> m_waiting; // until the frame's last event
    bool m_isHalfTyped = false; // The input method shows a text that it has not handed over.
    bool m_wasHalfTyped = false; // It did so at some time in this frame.
    /// A text that follows a key at once is the key's own. Letters of some alphabets are typed although Ctrl is held.
    enum class KeyText : u8 { None, Typed, Unwanted } m_keyText = KeyText::None;
    Ref<UIInput> m_field; // the one that the input method writes into
    Vec2 m_caret{0};
};

} // namespace engine
