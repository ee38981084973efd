/*
 * Opens the window with an OpenGL ES 3 context and joins the loop, to drain SDL's events in the
 * input phase and, if the options ask for frames, to present them in the draw phase. Window events
 * change size, focus or pause, audio events reach the sound device, and nearly all else goes to
 * Devices. Without a display the context may be missing: then there is no Renderer and Draw does
 * nothing, while input goes on. Hiding the window stops drawing too.
 */
#include "engine/window/Window.h"

#include <cstdlib>

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/window/Devices.h"

namespace engine {

namespace {

constexpr int kLeastWidth = 640, kLeastHeight = 360;
constexpr const char* kWithoutScreen = "set SDL_VIDEODRIVER=offscreen to run without a screen";

// The message quotes SDL's last error, so call this before another SDL call can replace it.
[[noreturn]] void Fail(std::string_view what, std::string_view remedy)
{
    throw std::runtime_error(Format("{0} ({1}): {2}.", what, SDL_GetError(), remedy));
}

/// Whether the video driver works without a display.
bool IsHeadless(std::string_view driver) { return driver == "offscreen" || driver == "dummy"; }

} // namespace

/// Owns SDL's video subsystem, the window and its OpenGL context, which may be null without a display.
struct Window::SdlWindow {
    explicit SdlWindow(const Application::Options& options)
    {
        // SDL reads some of these hints while it starts video and others when it opens a window,
        // so they are set before both.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // touches are handled as touches only
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // else a long phrase comes in pieces, each replacing the last one
        SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1"); // GLX ends the program where a driver is missing
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
            Fail("There is no display", Format("start the game in a graphical session, or {0}", kWithoutScreen));
        m_isHeadless = IsHeadless(SDL_GetCurrentVideoDriver());
        // A driver without a display is accepted only if the environment names one. Otherwise the
        // start fails here, instead of leaving a game that nobody can see.
        if (m_isHeadless && !std::getenv("SDL_VIDEODRIVER")) {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error(
                Format("There is no display: start the game in a graphical session, or {0}.", kWithoutScreen));
        }
        try {
            // The destructor does not run for an object whose constructor throws, so whatever Open
            // got hold of until then is released here.
            Open(options);
        } catch (const std::exception&) {
            Close();
            throw;
        }
    }
    ~SdlWindow() { Close(); }
    SdlWindow(const SdlWindow&) = delete;

    SDL_Window* m_window = nullptr;
    SDL_GLContext m_context = nullptr;
    bool m_isHeadless = false;

private:
    void Open(const Application::Options& options)
    {
        // These attributes apply to windows and contexts made afterwards, so they must precede the
        // first call of create.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
        const u32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        const float scale = m_isHeadless ? 1 : ScaleFor(options);
        const auto create = [&](u32 more) {
            return SDL_CreateWindow(options.m_title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                static_cast<int>(options.m_width * scale), static_cast<int>(options.m_height * scale), flags | more);
        };
        // With a display, a missing window or context ends the start. Without one, a missing
        // context only brings a warning, and if even the window failed, it is tried again without
        // OpenGL, since events and sizes still need it.
        m_window = create(SDL_WINDOW_OPENGL);
        if (m_window)
            m_context = SDL_GL_CreateContext(m_window);
        if (!m_context && !m_isHeadless)
            Fail("OpenGL ES 3 is missing", "install your graphics card's driver, or the package libgl1-mesa-dri");
        if (!m_context)
            Log::Warning(
                "OpenGL ES 3 is missing ({0}), so pictures stay blank: install the package libgl1-mesa-dri", SDL_GetError());
        if (!m_window && !(m_window = create(0)))
            Fail("The window could not be opened", kWithoutScreen);
        SDL_SetWindowMinimumSize(m_window, kLeastWidth, kLeastHeight);
        // Without a display there is no refresh worth waiting for, so swaps return at once;
        // otherwise they keep step with the screen.
        if (m_context)
            SDL_GL_SetSwapInterval(m_isHeadless ? 0 : 1);
    }
    /// On a small screen the window keeps its shape and leaves room for its title bar.
    static float ScaleFor(const Application::Options& options)
    {
        constexpr float kMostOfScreen = 0.9f;
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(0, &room) != 0)
            return 1;
        // The tighter side decides, and the window never grows: 1280 by 720 on a usable 1280 by
        // 700 gives 0.9 and 0.875, so it opens with 1120 by 630.
        const Vec2 parts = kMostOfScreen * Vec2(room.w, room.h) / Vec2(options.m_width, options.m_height);
        return std::min({parts.x, parts.y, 1.0f});
    }
    void Close()
    {
        // The context goes before its window, and both before the subsystem that made them. Either
        // may be null after a failed Open.
        if (m_context)
            SDL_GL_DeleteContext(m_context);
        if (m_window)
            SDL_DestroyWindow(m_window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

Window::Window(const Application::Options& options)
    : m_sdl(std::make_unique<SdlWindow>(options)), m_devices(std::make_unique<Devices>())
{
    // The context exists by now, as m_sdl was built first. Other methods must expect m_renderer to
    // be null.
    if (m_sdl->m_context)
        m_renderer = std::make_unique<Renderer>();
    m_devices->TellLetters();
    SDL_StopTextInput(); // until a text field gets the focus
    UIKeyTouch::SetKeyboardInUse(!m_sdl->m_isHeadless && SDL_GetNumTouchDevices() == 0);
    UpdateSize();
    Single<Loop>().Join(Phase::Input, {this, &Window::PollEvents});
    if (options.m_drawsFrames)
        Single<Loop>().Join(Phase::Draw, {this, &Window::Draw});
}

// Members go in reverse order, so the Renderer is destroyed while m_sdl still holds the context.
// Keep m_sdl declared first.
Window::~Window() = default;

void Window::PollEvents()
{
    SDL_Event event;
    while (SDL_PollEvent(&event) != 0)
        Handle(event);
    m_devices->EndFrame();
    UpdateScreenSaver();
}

void Window::Handle(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT: Loop::Quit(); break;
    case SDL_WINDOWEVENT: HandleWindowEvent(event); break;
    case SDL_RENDER_TARGETS_RESET: m_renderer->ForgetWindow(); break;
    case SDL_AUDIODEVICEADDED:
    case SDL_AUDIODEVICEREMOVED:
        if (!event.adevice.iscapture)
            SoundDevice::OnOutputsChanged(event.type == SDL_AUDIODEVICEADDED);
        break;
    case SDL_KEYDOWN:
        // Only the first press switches, or a held key would flip the window back and forth. That
        // press is used up here; other keys fall through to Devices.
        if (event.key.keysym.sym == SDLK_F11 && event.key.repeat == 0) {
            const bool isFull = (SDL_GetWindowFlags(m_sdl->m_window) & SDL_WINDOW_FULLSCREEN_DESKTOP) != 0;
            SDL_SetWindowFullscreen(m_sdl->m_window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
            break;
        }
        [[fallthrough]];
    default: m_devices->Handle(event); break;
    }
}

void Window::HandleWindowEvent(const SDL_Event& event)
{
    switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: UpdateSize(); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: Single<Scene>().Focus(true); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: Single<Scene>().Focus(false); break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        // Minimizing may bring both events, but only the first one mutes and pauses. Likewise only
        // the first of the two events below resumes, and one that comes while the window is not
        // hidden changes nothing.
        if (!std::exchange(m_isHidden, true)) {
            SoundDevice::SetVolume(0); // Its time goes on, as a round does.
            Single<Scene>().Pause(true);
        }
        break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        if (std::exchange(m_isHidden, false)) {
            SoundDevice::SetVolume(1);
            Single<Scene>().Pause(false);
        }
        break;
    default: break;
    }
    if (m_renderer)
        m_renderer->ForgetWindow(); // the window's contents may be lost, so all is drawn again
}

void Window::UpdateSize()
{
    int width = 0, height = 0;
    SDL_GetWindowSize(m_sdl->m_window, &width, &height);
    // Devices gets window units, as events use them, and Screen gets pixels: at double density,
    // 800 by 600 units are 1600 by 1200 pixels. Without a context the two are taken as equal. The
    // lower limit of 1 keeps a division by this size possible.
    m_devices->SetWindowSize(glm::max(Vec2(width, height), Vec2(1)));
    if (m_sdl->m_context)
        SDL_GL_GetDrawableSize(m_sdl->m_window, &width, &height);
    Screen::SetSize(width, height);
}

void Window::UpdateScreenSaver()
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
    // The buffers are swapped only if DrawFrame returns true; otherwise the picture shown before
    // stays. While the window is hidden, DrawFrame is not even called.
    if (m_renderer && !m_isHidden && m_renderer->DrawFrame())
        SDL_GL_SwapWindow(m_sdl->m_window);
}

} // namespace engine
