#include "engine/window/Window.h"

#include <cstdlib>

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "engine/window/Devices.h"

namespace engine {

namespace {

constexpr int kLeastWidth = 640, kLeastHeight = 360;
constexpr const char* kWithoutScreen = "set SDL_VIDEODRIVER=offscreen to run without a screen";

[[noreturn]] void Fail(std::string_view what, std::string_view remedy)
{
    throw std::runtime_error(Format("{0} ({1}): {2}.", what, SDL_GetError(), remedy));
}

/// Whether nobody can see the driver's pictures.
bool IsBlind(std::string_view driver) { return driver == "offscreen" || driver == "dummy"; }

} // namespace

/// SDL's video part with its window and, where there is one, its OpenGL context.
struct Window::Screenful {
    explicit Screenful(const Application::Options& options)
    {
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // fingers speak for themselves
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
        SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
            Fail("There is no display", Format("start the game in a graphical session, or {0}", kWithoutScreen));
        m_isBlind = IsBlind(SDL_GetCurrentVideoDriver());
        if (m_isBlind && !std::getenv("SDL_VIDEODRIVER")) {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error(
                Format("There is no display: start the game in a graphical session, or {0}.", kWithoutScreen));
        }
        try {
            Open(options);
        } catch (const std::exception&) {
            Close();
            throw;
        }
    }
    ~Screenful() { Close(); }
    Screenful(const Screenful&) = delete;

    SDL_Window* m_window = nullptr;
    SDL_GLContext m_context = nullptr;
    bool m_isBlind = false;

private:
    void Open(const Application::Options& options)
    {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
        const u32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        const auto create = [&](u32 more) {
            return SDL_CreateWindow(options.m_title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.m_width,
                                    options.m_height, flags | more);
        };
        m_window = create(SDL_WINDOW_OPENGL);
        if (m_window)
            m_context = SDL_GL_CreateContext(m_window);
        if (!m_context && !m_isBlind)
            Fail("OpenGL ES 3 is missing", "install your graphics card's driver, or the package libgl1-mesa-dri");
        if (!m_context)
            Log::Warning("OpenGL ES 3 is missing ({0}), so pictures stay blank: install the package libgl1-mesa-dri",
                         SDL_GetError());
        if (!m_window && !(m_window = create(0)))
            Fail("The window could not be opened", kWithoutScreen);
        SDL_SetWindowMinimumSize(m_window, kLeastWidth, kLeastHeight);
        if (m_context)
            SDL_GL_SetSwapInterval(m_isBlind ? 0 : 1);
    }
    void Close()
    {
        if (m_context)
            SDL_GL_DeleteContext(m_context);
        if (m_window)
            SDL_DestroyWindow(m_window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

Window::Window(const Application::Options& options)
    : m_screen(std::make_unique<Screenful>(options)), m_devices(std::make_unique<Devices>())
{
    if (m_screen->m_context)
        m_renderer = std::make_unique<Renderer>();
    SDL_StopTextInput(); // until a field wants text
    FollowSize();
    Single<Loop>().Join(Phase::Input, {this, &Window::TakeEvents});
    Single<Loop>().Join(Phase::Draw, {this, &Window::Draw});
}

Window::~Window() = default;

void Window::TakeEvents()
{
    SDL_Event event;
    while (SDL_PollEvent(&event) != 0)
        Take(event);
    m_devices->FollowTextInput();
    FollowSleep();
}

void Window::Take(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT: Loop::Quit(); break;
    case SDL_WINDOWEVENT: TakeChange(event); break;
    case SDL_RENDER_TARGETS_RESET: m_renderer->ForgetWindow(); break;
    case SDL_AUDIODEVICEADDED:
    case SDL_AUDIODEVICEREMOVED:
        if (!event.adevice.iscapture)
            SoundDevice::OnOutputsChanged(event.type == SDL_AUDIODEVICEADDED);
        break;
    case SDL_KEYDOWN:
        if (event.key.keysym.sym == SDLK_F11 && event.key.repeat == 0) {
            const bool isFull = (SDL_GetWindowFlags(m_screen->m_window) & SDL_WINDOW_FULLSCREEN_DESKTOP) != 0;
            SDL_SetWindowFullscreen(m_screen->m_window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
            break;
        }
        [[fallthrough]];
    default: m_devices->Take(event); break;
    }
}

void Window::TakeChange(const SDL_Event& event)
{
    switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: FollowSize(); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: Single<Scene>().Focus(true); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: Single<Scene>().Focus(false); break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        if (!std::exchange(m_isHidden, true))
            Single<Scene>().Pause(true);
        break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        if (std::exchange(m_isHidden, false))
            Single<Scene>().Pause(false);
        break;
    default: break;
    }
    if (m_renderer)
        m_renderer->ForgetWindow(); // the window may have lost its picture
}

void Window::FollowSize()
{
    int width = 0, height = 0;
    SDL_GetWindowSize(m_screen->m_window, &width, &height);
    m_devices->SetWindowSize(glm::max(Vec2(width, height), Vec2(1)));
    if (m_screen->m_context)
        SDL_GL_GetDrawableSize(m_screen->m_window, &width, &height);
    Screen::SetSize(width, height);
}

void Window::FollowSleep()
{
    if (std::exchange(m_isKeptAwake, Screen::IsKeptAwake()) == m_isKeptAwake)
        return;
    if (m_isKeptAwake)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

void Window::Draw()
{
    if (m_renderer && !m_isHidden && m_renderer->DrawFrame())
        SDL_GL_SwapWindow(m_screen->m_window);
}

} // namespace engine
