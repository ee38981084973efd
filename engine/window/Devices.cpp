#include "engine/window/Devices.h"

#include <algorithm>

#include <SDL.h>

#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/window/Application.h"

namespace engine {

namespace {

constexpr int kMouse = -1, kSecondButton = -2;
constexpr int kMirror = 10; // the id of the mirrored finger, above those of real fingers

struct KeyName {
    SDL_Keycode m_code;
    UIKey m_key;
};
constexpr KeyName kKeys[] = {
    {SDLK_RETURN, UIKey::Enter},
    {SDLK_ESCAPE, UIKey::Escape},
    {SDLK_TAB, UIKey::Tab},
    {SDLK_BACKSPACE, UIKey::Backspace},
    {SDLK_DELETE, UIKey::Delete},
    {SDLK_LEFT, UIKey::Left},
    {SDLK_RIGHT, UIKey::Right},
    {SDLK_UP, UIKey::Up},
    {SDLK_DOWN, UIKey::Down},
    {SDLK_HOME, UIKey::Home},
    {SDLK_END, UIKey::End},
    {SDLK_KP_7, UIKey::Home},
    {SDLK_KP_1, UIKey::End},
    {SDLK_KP_PERIOD, UIKey::Delete},
};

/// Keys that count as others: the back key of a phone as Escape, and those of the keypad that have an arrow as that arrow.
constexpr std::pair<SDL_Keycode, SDL_Keycode> kTwins[] = {{SDLK_AC_BACK, SDLK_ESCAPE}, {SDLK_KP_ENTER, SDLK_RETURN},
    {SDLK_KP_4, SDLK_LEFT}, {SDLK_KP_6, SDLK_RIGHT}, {SDLK_KP_8, SDLK_UP}, {SDLK_KP_2, SDLK_DOWN}};

SDL_Keycode CodeOf(const SDL_Keysym& key)
{
    const auto* found = std::ranges::find(kTwins, key.sym, [](const auto& twins) { return twins.first; });
    return found == std::end(kTwins) ? key.sym : found->second;
}

/// Whether the keyboard's layout decides what the key at this place writes: a letter, a digit or a sign.
bool IsWritingKey(SDL_Scancode place)
{
    return (place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_0) || (place >= SDL_SCANCODE_MINUS && place <= SDL_SCANCODE_SLASH) ||
           place == SDL_SCANCODE_NONUSBACKSLASH;
}

/// The name under which widgets know the key. A key that writes is known by what stands at its place on an English keyboard,
/// because hands learn places.
std::string_view TouchKeyName(const SDL_Keysym& key)
{
    if (IsWritingKey(key.scancode))
        return SDL_GetScancodeName(key.scancode);
    return SDL_GetKeyName(CodeOf(key));
}

/// The letter that the key stands for in a shortcut: its own, or the English one at its place if it writes another alphabet.
SDL_Keycode ShortcutLetter(const SDL_Keysym& key)
{
    constexpr SDL_Keycode kLastLatinLetter = 0x24f;
    const bool isForeign = key.sym > kLastLatinLetter && (key.sym & SDLK_SCANCODE_MASK) == 0;
    return isForeign ? SDL_GetKeyFromName(SDL_GetScancodeName(key.scancode)) : key.sym;
}

/// What the player's own keyboard has at this place. Letters are printed on keys as capitals.
std::string LetterAt(SDL_Scancode place)
{
    const SDL_Keycode code = SDL_GetKeyFromScancode(place);
    if (code <= ' ' || (code & SDLK_SCANCODE_MASK) != 0)
        return SDL_GetScancodeName(place); // It only changes the next letter.
    std::string letter;
    AppendUtf8(letter, CapitalLetter(static_cast<char32_t>(code)));
    return letter;
}

void Copy(const UIInput& input)
{
    if (input.m_kind != InputKind::Password)
        Application::SetClipboard(input.Value());
}

} // namespace

Devices::Devices() { SDL_AddEventWatch(&Devices::ExpectField, this); }
Devices::~Devices() { SDL_DelEventWatch(&Devices::ExpectField, this); }

/// What is typed right after a click on a field may come in one batch with the click, and SDL would drop it if the input method
/// waited for the focus. An on-screen keyboard does wait, because it covers half of the screen.
int Devices::ExpectField(void* devices, SDL_Event* event)
{
    if (event->type != SDL_MOUSEBUTTONDOWN || SDL_HasScreenKeyboardSupport())
        return 0;
    Devices& self = *static_cast<Devices*>(devices);
    const Vec2 place = self.ToScreen(static_cast<float>(event->button.x), static_cast<float>(event->button.y));
    if (const SceneObject* clicked = UITouches::Raycast(place); clicked && clicked->Get<UIInput>())
        self.m_inputMethod.ExpectField();
    return 0;
}

Vec2 Devices::ToScreen(float x, float y) const { return Vec2(x, m_windowSize.y - y) * (Screen::Size() / m_windowSize); }

Vec2 Devices::Mirrored(const Vec2& position) { return Screen::Size() - position; }

void Devices::Handle(const SDL_Event& event)
{
    for (const SDL_Event& due : m_inputMethod.InOrder(event))
        Pass(due);
}

void Devices::EndFrame()
{
    for (const SDL_Event& due : m_inputMethod.TakeWaiting())
        Pass(due);
    m_inputMethod.Follow(UIKeyboard::Target(), m_windowSize);
}

void Devices::Pass(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_MOUSEMOTION: {
        const Vec2 place = ToScreen(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y));
        UITouches::Move((event.motion.state & SDL_BUTTON_RMASK) != 0 ? kSecondButton : kMouse, place);
        if (m_hasMirror)
            UITouches::Move(kMirror, Mirrored(place));
        break;
    }
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: HandleButton(event); break;
    case SDL_MOUSEWHEEL: {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        UITouches::Scroll(event.wheel.preciseY, ToScreen(static_cast<float>(x), static_cast<float>(y)));
        break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: HandleFinger(event); break;
    case SDL_TEXTINPUT: UIKeyboard::Type(event.text.text); break;
    case SDL_TEXTEDITING: UIKeyboard::Compose(event.edit.text); break;
    case SDL_TEXTEDITING_EXT:
        UIKeyboard::Compose(event.editExt.text);
        SDL_free(event.editExt.text);
        break;
    case SDL_KEYDOWN: HandleKey(event); break;
    case SDL_KEYUP: UIKeyTouch::Release(TouchKeyName(event.key.keysym)); break;
    case SDL_KEYMAPCHANGED: TellLetters(); break;
    default: break;
    }
}

void Devices::HandleButton(const SDL_Event& event)
{
    if (event.button.button != SDL_BUTTON_LEFT && event.button.button != SDL_BUTTON_RIGHT)
        return;
    const Vec2 place = ToScreen(static_cast<float>(event.button.x), static_cast<float>(event.button.y));
    const int id = event.button.button == SDL_BUTTON_LEFT ? kMouse : kSecondButton;
    const bool isDown = event.type == SDL_MOUSEBUTTONDOWN;
    if (isDown)
        UITouches::Press(id, place);
    else
        UITouches::Release(id, place);
    if (id != kMouse)
        return;
    if (isDown && (SDL_GetModState() & KMOD_CTRL) != 0)
        UITouches::Press(kMirror, Mirrored(place));
    else if (m_hasMirror)
        UITouches::Release(kMirror, Mirrored(place));
    m_hasMirror = isDown && (SDL_GetModState() & KMOD_CTRL) != 0;
}

int Devices::FingerNumber(i64 deviceId, bool isDown)
{
    auto found = std::ranges::find(m_fingers, deviceId + 1);
    if (found == m_fingers.end() && isDown)
        found = std::ranges::find(m_fingers, 0);
    if (found == m_fingers.end())
        return -1;
    *found = deviceId + 1;
    return static_cast<int>(found - m_fingers.begin());
}

void Devices::HandleFinger(const SDL_Event& event)
{
    const SDL_TouchFingerEvent& finger = event.tfinger;
    const int number = FingerNumber(finger.fingerId, event.type == SDL_FINGERDOWN);
    if (number < 0)
        return;
    UIKeyTouch::SetKeyboardInUse(false);
    const Vec2 place = ToScreen(finger.x * m_windowSize.x, finger.y * m_windowSize.y);
    if (event.type == SDL_FINGERDOWN)
        UITouches::Press(number, place);
    else if (event.type == SDL_FINGERMOTION)
        UITouches::Move(number, place);
    else
        UITouches::Release(number, place);
    if (event.type == SDL_FINGERUP)
        m_fingers[static_cast<std::size_t>(number)] = 0;
}

void Devices::HandleKey(const SDL_Event& event)
{
    const SDL_Keysym& key = event.key.keysym;
    const UIInput* input = UIKeyboard::Target();
    const bool isWithCtrl = (key.mod & KMOD_CTRL) != 0;
    if (isWithCtrl && input) {
        const SDL_Keycode letter = ShortcutLetter(key);
        if (letter == SDLK_v)
            UIKeyboard::Type(Application::Clipboard());
        else if (letter == SDLK_c)
            Copy(*input);
        return;
    }
    // The touch comes first: an Escape that takes the focus from a text field must not also close its window.
    if (event.key.repeat == 0 && (key.mod & (KMOD_CTRL | KMOD_ALT | KMOD_GUI)) == 0)
        UIKeyTouch::Press(TouchKeyName(key));
    const auto* found = std::ranges::find(kKeys, CodeOf(key), &KeyName::m_code);
    if (found != std::end(kKeys) && !InputMethod::MayWrite(key))
        UIKeyboard::Press(found->m_key);
}

void Devices::TellLetters()
{
    for (int place = 0; place < SDL_NUM_SCANCODES; ++place)
        if (const auto code = static_cast<SDL_Scancode>(place); IsWritingKey(code))
            UIKeyTouch::SetLetter(SDL_GetScancodeName(code), LetterAt(code));
}

} // namespace engine
