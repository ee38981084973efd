#pragma once
#include <memory>

#include "engine/base/Life.h"
#include "engine/window/Application.h"

union SDL_Event;

namespace engine {

class Devices;
class Renderer;

/// The window and its place in the frame: events come in first, the picture goes out last.
class Window : public Owner {
public:
    explicit Window(const Application::Options& options);
    ~Window() override;

private:
    struct Screenful;

    void TakeEvents();
    void Take(const SDL_Event& event);
    void TakeChange(const SDL_Event& event);
    void FollowSize();
    void FollowSleep();
    void Draw();

    std::unique_ptr<Screenful> m_screen;
    std::unique_ptr<Renderer> m_renderer;
    std::unique_ptr<Devices> m_devices;
    bool m_isHidden = false;
    bool m_isKeptAwake = false;
};

} // namespace engine
