#pragma once
#include "world/tour/Finger.h"

namespace World {

/// A second real client, in a process of its own, on the tour's world. It runs one frame for each frame of the tour.
///
///   tour.Invite("richboy");
///   tour.GetGuest().Do([](Finger& he, const std::string& number) { he.Type("searchRoomCtrl/input", number); }, "104");
///
/// The guest is the same program, started once more with kOption. So a program with guests calls Serve then.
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
    void JoinRoom(u32 number); // He looks for it in the lobby.

    u16 Port() const { return m_port; } // Of its link to the game server.
    /// Lets the guest run one frame, once it has received so many bytes from there.
    void Step(u64 bytesSent);
    /// The main function of the other process.
    static int Serve(const std::string& folder);

private:
    Finger& m_host;
    int m_process = 0;
    int m_socket = -1;
    Steps m_next = nullptr;
    std::string m_text;
    u16 m_port = 0;
    bool m_isBusy = false;
    std::string m_error;
};

} // namespace World
