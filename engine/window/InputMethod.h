#pragma once
#include <vector>

#include "engine/base/Life.h"
#include "engine/base/Types.h"

struct SDL_Keysym;
union SDL_Event;

namespace engine {

class UIInput;

/// The way of typed text from the keyboard, through the system's input method, into the field that has the focus.
class InputMethod {
public:
    InputMethod();
    ~InputMethod();
    InputMethod(const InputMethod&) = delete;

    /// Whether a text may come of the key itself.
    static bool MayWrite(const SDL_Keysym& key);

    /// Takes the frame's events as SDL tells of them, and returns those whose turn it is. SDL tells of a key that the input
    /// method leaves to the game before it tells of the text that was half typed until then. So while a field has the focus, all
    /// else waits until that text is read. Any other text keeps its place in the order.
    std::vector<SDL_Event> InOrder(const SDL_Event& event);
    std::vector<SDL_Event> TakeWaiting(); // after the frame's last event

    void ExpectField(); // One was clicked in this frame and gets the focus in the next one.
    /// Keeps the input method open while a field has the focus, and beside its caret.
    void Follow(UIInput* field, const Vec2& windowSize);

private:
    /// What a text is that SDL tells of right after an event.
    enum class NextText : u8 { OfMethod, OfKey, Unwanted };
    NextText TextAfter(const SDL_Event& event) const;

    std::vector<SDL_Event> m_waiting;
    NextText m_nextText = NextText::OfMethod;
    bool m_isHalfTyped = false; // It shows a text that it has not handed over.
    bool m_wasHalfTyped = false; // It did so at some time in this frame.
    bool m_isOpen = false;
    bool m_isFieldExpected = false;
    Ref<UIInput> m_field; // the one that it writes into
    Vec2 m_caret{0};
};

} // namespace engine
