#pragma once
#include <memory>

#include "engine/base/Life.h"
#include "engine/window/Application.h"

union SDL_Event;

namespace engine {

class Devices;
class Renderer;

/// The application's window. It polls events in the input phase and presents the picture in the draw phase.
class Window : public Owner {
public:
    explicit Window(const Application::Options& options);
    ~Window() override;

private:
    struct SdlWindow;

    void PollEvents();
    void Handle(const SDL_Event& event);
    void HandleWindowEvent(const SDL_Event& event);
    void UpdateSize();
    void UpdateScreenSaver();
    void Draw();

    std::unique_ptr<SdlWindow> m_sdl;
    std::unique_ptr<Renderer> m_renderer;
    std::unique_ptr<Devices> m_devices;
    bool m_isHidden = false;
    bool m_isKeptAwake = false;
};

} // namespace engine
