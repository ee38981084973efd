#include "world/tour/Tour.h"

#include <thread>

#include <SDL.h>

#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITouch.h"

namespace World {

namespace {

// In frames. The client's own time-outs run out within the patience; on a busy machine they must not do so too early.
constexpr int kPatience = 60 * 30;
constexpr int kHurry = 5 * 30;

/// Pixels from the top left, as the window has them.
SDL_Point PlaceOf(const SceneObject& object)
{
    Vec3 middle = object.Position();
    if (const UIWidget* widget = object.Get<UIWidget>()) {
        const std::array<Vec3, 4> corners = widget->WorldCorners();
        middle = (corners[0] + corners[2]) / 2.0f;
    }
    const float pixels = Screen::Size().y / UIRoot::Current()->ActiveHeight();
    const Vec2 place = Single<UISystem>().CurrentView()(middle) * pixels + Screen::Size() / 2.0f;
    return {static_cast<int>(place.x), static_cast<int>(Screen::Size().y - place.y)};
}

bool IsReachable(const SceneObject& object)
{
    const SDL_Point place = PlaceOf(object);
    const SceneObject* hit = UITouches::Raycast({place.x, Screen::Size().y - static_cast<float>(place.y)});
    return hit && (hit->IsBelow(object) || object.IsBelow(*hit));
}

void Push(SDL_Event event) { SDL_PushEvent(&event); }

void PushMouse(u32 type, const SDL_Point& place)
{
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
        event.motion.x = place.x;
        event.motion.y = place.y;
    } else {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.button.clicks = 1;
        event.button.x = place.x;
        event.button.y = place.y;
    }
    Push(event);
}

void PushKey(SDL_Scancode scancode, SDL_Keycode key)
{
    for (const u32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
        SDL_Event event{};
        event.type = type;
        event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.key.keysym.scancode = scancode;
        event.key.keysym.sym = key;
        Push(event);
    }
}

/// The first active object below that the path leads to; each of its names may lie at any depth below the one before.
SceneObject* Seek(const SceneObject& parent, const std::string& path)
{
    const std::size_t slash = path.find('/');
    const std::string first = path.substr(0, slash);
    if (path.starts_with('#')) {
        const int index = ParseOrZero<int>(first.substr(1)) - 1;
        return index < parent.ChildCount() ? &parent.ChildAt(index) : nullptr;
    }
    SceneObject* found = nullptr;
    parent.Walk(Inactive::Skip, [&](const SceneObject& object) {
        if (&object != &parent && object.Name() == first)
            found = slash == path.npos ? const_cast<SceneObject*>(&object) : Seek(object, path.substr(slash + 1));
        return !found;
    });
    return found;
}

SceneObject* Seek(const std::string& path)
{
    const UIRoot* root = UIRoot::Current();
    return root ? Seek(root->Object(), path) : nullptr;
}

} // namespace

void Tour::Frame(int milliseconds)
{
    m_world.Step();
    Single<Loop>().Step(1.0 / 30);
    if (m_watch)
        m_watch();
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); // the network needs real time
}

void Tour::Frames(int count)
{
    while (count-- > 0)
        Frame(1);
}

void Tour::Until(const std::string& what, const std::function<bool()>& holds)
{
    for (int frame = 0; !holds(); ++frame) {
        if (frame == kPatience)
            throw std::runtime_error("waited in vain for " + what);
        if (!m_clearTheWay || !m_clearTheWay())
            Frame(frame < kHurry ? 1 : 8);
    }
}

bool Tour::Sees(const std::string& path) { return Seek(path) != nullptr; }

bool Tour::Reaches(const std::string& path)
{
    const SceneObject* found = Seek(path);
    return found && IsReachable(*found);
}

std::string Tour::TextOf(const std::string& path)
{
    std::string text;
    if (const SceneObject* found = Seek(path))
        for (const UILabel* label : found->AllBelow<UILabel>())
            if (label->IsVisible())
                text += (text.empty() ? "" : " ") + StripMarkup(label->Text());
    return text;
}

bool Tour::Reads(const std::string& text)
{
    for (const UILabel* label : Single<Scene>().FindComponents<UILabel>())
        if (label->IsVisible() && StripMarkup(label->Text()).find(text) != std::string::npos)
            return true;
    return false;
}

SceneObject& Tour::Find(const std::string& path)
{
    SDL_Point last{};
    int resting = 0; // frames; a window that unfolds slips away under the finger
    Until("'" + path + "' within reach", [&] {
        if (!Reaches(path))
            return false;
        const SDL_Point place = PlaceOf(*Seek(path));
        resting = place.x == last.x && place.y == last.y ? resting + 1 : 0;
        last = place;
        return resting >= 3;
    });
    return *Seek(path);
}

void Tour::Touch(const std::string& path)
{
    const SDL_Point place = PlaceOf(Find(path));
    PushMouse(SDL_MOUSEMOTION, place);
    PushMouse(SDL_MOUSEBUTTONDOWN, place);
    Frames(2);
    PushMouse(SDL_MOUSEBUTTONUP, place);
    Frames(2);
}

void Tour::Type(const std::string& path, const std::string& text)
{
    const Ref<UIInput> input(Find(path).GetBelow<UIInput>());
    Touch(path);
    if (!input || !input->IsSelected())
        throw std::runtime_error("'" + path + "' takes no text");
    PushKey(SDL_SCANCODE_END, SDLK_END);
    for (std::size_t i = input->Value().size(); i > 0; --i)
        PushKey(SDL_SCANCODE_BACKSPACE, SDLK_BACKSPACE);
    for (const char letter : text) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        event.text.text[0] = letter;
        Push(event);
    }
    Frames(3);
    if (input->Value() != text)
        throw std::runtime_error(Format("'{0}' shows '{1}' instead of what was typed", path, input->Value()));
}

void Tour::SavePicture(const std::string& file)
{
    const Shared<Texture> picture = Screen::Capture();
    const Bytes png = EncodePng(*picture);
    Files::Write(file, {reinterpret_cast<const char*>(png.data()), png.size()});
}

} // namespace World
