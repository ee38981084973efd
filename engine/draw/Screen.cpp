#include "engine/draw/Screen.h"

#include <algorithm>

#include "engine/base/Singleton.h"

namespace engine {

namespace {

struct ScreenState {
    int m_width = 1280;
    int m_height = 720;
    int m_frameRate = 30;
    bool m_isKeptAwake = false;
};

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

void Screen::KeepAwake(bool awake) { Single<ScreenState>().m_isKeptAwake = awake; }
bool Screen::IsKeptAwake() { return Single<ScreenState>().m_isKeptAwake; }

Shared<Texture> Screen::Capture() { return Capture(0, 0, Width(), Height()); }

Shared<Texture> Screen::Capture(int x, int y, int width, int height)
{
    // stands here until the renderer comes
    (void)x, (void)y;
    return MakeShared<Texture>(width, height);
}

} // namespace engine
