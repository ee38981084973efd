#pragma once

#include "client/protocol/wire/WireArchive.h"
#include "world/DemoWorld.h"
#include "world/net/SlowLink.h"
#include "world/tour/Finger.h"

namespace World {

class Guest;

/// The finger together with a demo world of its own. The world and the client share this process and take turns, so a
/// request that is sent in one frame has its reply in the next. Stations of the tour and tests of features both use it.
class Tour : public Finger {
public:
    /// Starts the world and points the client at it. The client's files go into the folder.
    Tour(const std::string& content, const std::string& folder);
    ~Tour() override;

    /// Starts the client. Without a window it is quicker, but what the client itself captures of the screen stays black.
    void Launch(bool hasWindow);
    Player& Prepare(std::string_view account); // Makes a prepared account unless it exists.
    /// Logs in on a prepared account and waits until the player is in the game.
    void EnterGame(std::string_view account);
    /// Ends the client and starts it again with the same files, as the next run of the program would, and logs in.
    void Restart(std::string_view account);
    void SlowDown(const SlowLink& link); // From now on all that the world answers comes late, and the finger waits for it.
    void LogInAgain(std::string_view account); // Leads the same client back to the login, and logs in like EnterGame.
    void Reconnect(); // Cuts the link, and accepts the offer to connect again.

    /// Starts a second client and waits until it is in the game on this prepared account.
    void Invite(const std::string& account);
    Guest& GetGuest();

    DemoWorld& GetWorld() { return m_world; }
    Player& Me(); // The world's side of the local player.
    Player& Resident(std::size_t index); // Even indexes are girls and odd ones boys.

    /// Lets the world push a message, and runs the frame in which the client handles it.
    template <class Msg>
    void Push(Msg msg)
    {
        Me().SendMessage(msg);
        Wait(kFrameSeconds + m_patience);
    }
    /// All messages of this type that the client has sent so far, the oldest first. It runs no frame.
    template <class Msg>
    std::vector<Msg> Sent()
    {
        std::vector<Msg> messages;
        for (const Bytes& body : SentBodies(Msg::kType))
            FromBytes(body, messages.emplace_back());
        return messages;
    }
    template <class Request, class Reply>
    void Answer(Reply reply)
    {
        m_world.Answer<Request>(std::move(reply));
    }
    template <class Request>
    void RefuseNext(u32 code)
    {
        m_world.RefuseNext<Request>(code);
    }

    Vec2 m_screen = kScreen; // In pixels, for the client that starts next.
    int m_framesOfSilence = 0; // The world does not step for so many frames.

private:
    void BeforeFrame() override;
    std::string Password();
    const std::vector<Bytes>& SentBodies(GameMsgType type);

    std::map<u16, std::vector<Bytes>> m_sent;
    const std::string m_folder;
    bool m_hasWindow = false;
    SlowLink m_link;
    Lifetime m_life;
    DemoWorld m_world;
    std::unique_ptr<Guest> m_guest;
};

} // namespace World
