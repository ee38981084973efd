/*
 * Sorts key and text events so that a focused field reads them in the order of typing, and opens,
 * closes and places SDL's text input. InOrder compares an event with the kind of text that the one
 * before it announced, then returns it or keeps it in m_waiting. Follow settles the half-typed
 * state that the next events start from.
 */
#include "engine/window/InputMethod.h"

#include <SDL.h>

#include "engine/base/Singleton.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UISystem.h"

namespace engine {

InputMethod::InputMethod() = default;
InputMethod::~InputMethod() = default;

// ---- The order of what is typed

/* static */ bool InputMethod::MayWrite(const SDL_Keysym& key)
{
    // With Num Lock off these keypad keys move or edit instead of writing. The keypad's Enter lies
    // between this range and the one below, so it never counts as text.
    if (key.scancode >= SDL_SCANCODE_KP_1 && key.scancode <= SDL_SCANCODE_KP_PERIOD)
        return (key.mod & KMOD_NUM) != 0;
    const bool isCharacter = key.sym >= ' ' && key.sym != SDLK_DELETE && (key.sym & SDLK_SCANCODE_MASK) == 0;
    return isCharacter || (key.scancode >= SDL_SCANCODE_KP_DIVIDE && key.scancode <= SDL_SCANCODE_KP_PLUS);
}

InputMethod::NextText InputMethod::TextAfter(const SDL_Event& event) const
{
    if (event.type != SDL_KEYDOWN || !MayWrite(event.key.keysym))
        return NextText::OfMethod;
    if ((event.key.keysym.mod & KMOD_CTRL) == 0)
        return NextText::OfKey;
    // Letters of some alphabets are typed although Ctrl is held. But what was half typed ends with Ctrl, and is wanted.
    return m_isHalfTyped ? NextText::OfMethod : NextText::Unwanted;
}

std::vector<SDL_Event> InputMethod::InOrder(const SDL_Event& event)
{
    // TextAfter still sees m_isHalfTyped as it was before this event. A text is no key press, so a
    // second text in a row counts as the method's.
    const NextText kind = std::exchange(m_nextText, TextAfter(event));
    const bool isText = event.type == SDL_TEXTINPUT;
    if (isText && kind == NextText::Unwanted)
        return {};
    const bool isHalfTyped = event.type == SDL_TEXTEDITING || event.type == SDL_TEXTEDITING_EXT;
    if (isHalfTyped) {
        m_isHalfTyped = *(event.type == SDL_TEXTEDITING ? event.edit.text : event.editExt.text) != 0;
        m_wasHalfTyped |= m_isHalfTyped;
    }
    const bool isOfMethod = isHalfTyped || (isText && kind == NextText::OfMethod);
    if (UIKeyboard::Target() && !isOfMethod) {
        m_waiting.push_back(event);
        return {};
    }
    // With "ni" half typed, Enter may arrive first: it waits, the finished text goes out alone,
    // and TakeWaiting hands over Enter later. If nothing was half typed in this frame, what waits
    // goes out ahead of the text.
    std::vector<SDL_Event> due = isText && !m_wasHalfTyped ? TakeWaiting() : std::vector<SDL_Event>();
    due.push_back(event);
    return due;
}

std::vector<SDL_Event> InputMethod::TakeWaiting() { return std::exchange(m_waiting, {}); }

// ---- The field

void InputMethod::ExpectField()
{
    m_isFieldExpected = true;
    SDL_StartTextInput();
}

void InputMethod::Follow(UIInput* field, const Vec2& windowSize)
{
    // The flag counts for one call only. If no field has the focus by the next call, that call
    // closes the input again.
    const bool isWanted = std::exchange(m_isFieldExpected, false) || field;
    const bool isNewField = m_field != field; // What is half typed belongs to the old one, so the input method begins anew.
    const bool staysOpen = m_isOpen && isWanted && !isNewField;
    m_field = field;
    m_isHalfTyped &= !isNewField; // SDL may keep its end to itself.
    m_wasHalfTyped = m_isHalfTyped;
    if (m_isOpen && !staysOpen)
        SDL_StopTextInput();
    if (isWanted && !staysOpen)
        SDL_StartTextInput();
    m_isOpen = isWanted;

    const Camera* camera = field ? Single<UISystem>().InterfaceCamera() : nullptr;
    if (!camera)
        return;
    const auto inWindow = [&](const Vec2& world) {
        // The height is turned over because SDL counts from the top: in a window of 800 by 600,
        // the part (0.5, 0.25) becomes (400, 450).
        const Vec2 part = Vec2(camera->WorldToScreen(Vec3(world, 0))) / Screen::Size();
        return Vec2(part.x, 1 - part.y) * windowSize;
    };
    const auto [upper, lower] = field->CaretEnds();
    const Vec2 caret = inWindow(upper), size = inWindow(lower) - caret;
    if (std::exchange(m_caret, caret) == caret)
        return;
    const SDL_Rect place{static_cast<int>(caret.x), static_cast<int>(caret.y), 1, static_cast<int>(size.y)};
    SDL_SetTextInputRect(&place);
}

} // namespace engine
