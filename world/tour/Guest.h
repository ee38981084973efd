#pragma once
#include "world/tour/Finger.h"

namespace World {

/// A second real client, in a process of its own, on the tour's world. It runs one frame for each frame of the tour.
///
///   tour.Invite("richboy");
///   tour.GetGuest().Do([](Finger& he, const std::string& number) { he.Type("searchRoomCtrl/input", number); }, "104");
///
/// Only the program "tour" can have a guest, because the guest is that program started once more.
class Guest {
public:
    /// The steps run in the other process, so they capture nothing. What they need comes as a text.
    using Steps = void (*)(Finger& guest, const std::string& text);
    static constexpr std::string_view kOption = "--guest";

    Guest(Finger& host, const std::string& folder);
    ~Guest();
    Guest(const Guest&) = delete;

    void Begin(Steps steps, const std::string& text = {});
    void Await(); // It runs the tour's frames until the steps have ended, and throws their error.
    void Do(Steps steps, const std::string& text = {});

    /// Lets the guest run one frame, once it has received so many bytes from the game server.
    void Step(u64 bytesSent);
    /// The main function of the other process.
    static int Serve(const std::string& folder);

private:
    Finger& m_host;
    int m_process = 0;
    int m_socket = -1;
    Steps m_next = nullptr;
    std::string m_text;
    bool m_isBusy = false;
    std::string m_error;
};

} // namespace World
