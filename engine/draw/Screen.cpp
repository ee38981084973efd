/*
 * Keeps the screen's size, frame rate, quality and wake setting in one shared state, and takes
 * pictures of the screen. The setters for numbers bring them into range before they are stored, so
 * readers need no checks. A capture has the current renderer draw into a temporary target of the
 * full size, cuts out the wanted part and hands it back as a new opaque texture.
 */
#include "engine/draw/Screen.h"

#include <algorithm>

#include "engine/base/Singleton.h"
#include "engine/draw/ImageEffect.h"
#include "engine/draw/Renderer.h"

namespace engine {

namespace {

struct ScreenState {
    int m_width = 1280;
    int m_height = 720;
    int m_frameRate = 30;
    int m_quality = 2;
    bool m_isKeptAwake = false;
};

/// What lies beyond the screen stays as it is.
void CopyPart(const Bytes& screen, int left, int top, int width, int height, Bytes& part)
{
    // With left -10 and width 50, columns 0 to 39 are copied and each row begins 10 pixels into
    // the part. Beside the screen, first < end fails and nothing is copied.
    const int first = std::max(left, 0), end = std::min(left + width, Screen::Width());
    for (int row = std::max(-top, 0); row < height && top + row < Screen::Height() && first < end; ++row)
        std::copy_n(screen.data() + (static_cast<std::ptrdiff_t>(top + row) * Screen::Width() + first) * 4, (end - first) * 4,
            part.data() + (static_cast<std::ptrdiff_t>(row) * width + first - left) * 4);
}

} // namespace

int Screen::Width() { return Single<ScreenState>().m_width; }
int Screen::Height() { return Single<ScreenState>().m_height; }

void Screen::SetSize(int width, int height)
{
    Single<ScreenState>().m_width = std::max(width, 1);
    Single<ScreenState>().m_height = std::max(height, 1);
}

int Screen::TargetFrameRate() { return Single<ScreenState>().m_frameRate; }
void Screen::SetTargetFrameRate(int framesPerSecond) { Single<ScreenState>().m_frameRate = std::max(framesPerSecond, 1); }

int Screen::Quality() { return Single<ScreenState>().m_quality; }
void Screen::SetQuality(int level) { Single<ScreenState>().m_quality = std::clamp(level, 0, 3); }

void Screen::KeepAwake(bool awake) { Single<ScreenState>().m_isKeptAwake = awake; }
bool Screen::IsKeptAwake() { return Single<ScreenState>().m_isKeptAwake; }

Shared<Texture> Screen::Capture() { return Capture(0, 0, Width(), Height()); }

Shared<Texture> Screen::Capture(int x, int y, int width, int height)
{
    // The same limits apply to the texture below, so bytes and size agree. A width of 0 still
    // gives one column, which CopyPart leaves alone.
    Bytes part(static_cast<std::size_t>(std::max(width, 1)) * static_cast<std::size_t>(std::max(height, 1)) * 4);
    if (Renderer* renderer = Renderer::Current()) {
        const Shared<Texture> screen = TemporaryTarget(Width(), Height());
        renderer->DrawScreen(screen);
        // y counts from the bottom, rows from the top: on a screen 720 high, y 0 and height 100
        // begin at row 620.
        CopyPart(screen->Pixels(), x, Height() - y - height, width, height, part);
    }
    for (std::size_t alpha = 3; alpha < part.size(); alpha += 4)
        part[alpha] = 255;
    return MakeShared<Texture>(std::max(width, 1), std::max(height, 1), std::move(part));
}

} // namespace engine
