#pragma once
#include <string>
#include <string_view>

namespace engine {

/// The program's outer loop and what the desktop offers: one window, one frame after the other.
class Application {
public:
    struct Options {
        std::string m_title = "Quovella";
        int m_width = 1280;
        int m_height = 720;
        bool m_drawsFrames = true; // Without it, only Screen::Capture draws.
    };

    /// Opens the window; with SDL_VIDEODRIVER=offscreen a picture in memory stands for it. From then on the frames bring
    /// its input and draw it. An error says in one sentence what is missing and what to do.
    static void Open(const Options& options);

    /// Frames at the screen's target rate until somebody quits.
    static void Run();

    static std::string Clipboard();
    static void SetClipboard(std::string_view text);

    /// Opens a web page or a store's page outside. False, and a log line, for any other kind of address.
    static bool OpenUrl(const std::string& url);
};

} // namespace engine
