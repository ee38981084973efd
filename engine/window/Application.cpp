/*
 * Holds the one window, runs the frames of the Loop at the screen's rate, and reaches the
 * clipboard and the browser through SDL.
 */
#include "engine/window/Application.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <thread>

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Loop.h"
#include "engine/window/Window.h"

namespace engine {

namespace {

/// The schemes of web pages and of the app stores.
constexpr std::array<std::string_view, 4> kOpenable = {"http://", "https://", "market://", "itms-apps://"};

struct OpenWindow {
    void BeforeEnd() { m_window.reset(); }
    Own<Window> m_window;
};

using Time = std::chrono::steady_clock;

} // namespace

void Application::Open(const Options& options)
{
    // The old window goes first; otherwise the new one would be made while the old one still
    // stands.
    Single<OpenWindow>().m_window.reset();
    Single<OpenWindow>().m_window = New<Window>(options);
}

void Application::Run()
{
    Loop& loop = Single<Loop>();
    Time::time_point last = Time::now(), next = last;
    while (!loop.IsQuitting()) {
        const Time::time_point now = Time::now();
        loop.Step(std::chrono::duration<double>(now - last).count());
        last = now;
        // Counted from the last due time, not from now, so that small delays do not add up. At 60
        // frames the step is 16,666,666 ns; the rate must not be 0.
        next += std::chrono::nanoseconds(1'000'000'000 / Screen::TargetFrameRate());
        next = std::max(next, now); // the loop does not catch up after a late frame
        std::this_thread::sleep_until(next);
    }
}

std::string Application::Clipboard()
{
    // SDL allocates this text, so SDL_free has to release it.
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? ValidUtf8(text.get()) : std::string();
}

// A string_view need not end in a zero, which SDL relies on; the copy adds it.
void Application::SetClipboard(std::string_view text) { SDL_SetClipboardText(std::string(text).c_str()); }

bool Application::OpenUrl(const std::string& url)
{
    const std::string lower = ToLower(url);
    // Blanks and control characters are refused. The cast lets bytes above 127 pass where char is
    // signed.
    const bool isOpenable = std::ranges::any_of(kOpenable, [&](std::string_view scheme) { return lower.starts_with(scheme); }) &&
                            std::ranges::all_of(url, [](char c) { return static_cast<u8>(c) > ' ' && c != 0x7f; });
    if (!isOpenable) {
        Log::Warning("This address is no web page and is not opened: {0}", url);
        return false;
    }
    if (SDL_OpenURL(url.c_str()) != 0) { // starts the desktop's own opener, without a shell
        Log::Warning("The address {0} could not be opened ({1}): open it in a browser", url, SDL_GetError());
        return false;
    }
    return true;
}

} // namespace engine
