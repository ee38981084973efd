#include "world/tour/Tour.h"

#include <cstdio>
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

void Tour::Station(const std::string& name, const std::string& what, const std::function<void()>& steps, int frames)
{
    std::string error;
    try {
        steps();
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    Frames(frames);
    SavePicture(name);
    ++(error.empty() ? m_passed : m_failed);
    std::printf("%-24s %s%s\n", name.c_str(), what.c_str(), error.empty() ? "" : (": NOT REACHED, " + error).c_str());
    std::fflush(stdout);
}

void Tour::Frame()
{
    m_world.Step();
    Single<Loop>().Step(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));     // the network needs real time
}

void Tour::Frames(int count)
{
    while (count-- > 0)
        Frame();
}

void Tour::Until(const std::string& what, const std::function<bool()>& holds, double seconds)
{
    using Time = std::chrono::steady_clock;
    for (const Time::time_point end = Time::now() + std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(seconds)); !holds();) {
        if (Time::now() > end)
            throw std::runtime_error("waited in vain for " + what);
        Frame();
    }
}

bool Tour::Sees(const std::string& path) { return Seek(path) != nullptr; }

bool Tour::Reads(const std::string& text)
{
    for (const UILabel* label : Single<Scene>().FindComponents<UILabel>())
        if (label->IsVisible() && StripMarkup(label->Text()).find(text) != std::string::npos)
            return true;
    return false;
}

SceneObject& Tour::Find(const std::string& path)
{
    SceneObject* found = nullptr;
    Until("'" + path + "' within reach", [&] {
        found = Seek(path);
        return found && IsReachable(*found);
    });
    return *found;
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

void Tour::SavePicture(const std::string& name)
{
    const Shared<Texture> picture = Screen::Capture();
    const Bytes png = EncodePng(*picture);
    Files::Write(m_folder + "/" + name + ".png", {reinterpret_cast<const char*>(png.data()), png.size()});
}

} // namespace World
