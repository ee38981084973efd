#pragma once
#include <deque>

#include "client/net/dispatch/MsgMap.h"
#include "client/protocol/wire/NetReadBuffer.h"
#include "engine/base/Signal.h"
#include "world/net/Crowd.h"
#include "world/net/Receipts.h"
#include "world/net/SlowLink.h"

namespace World {

class GameServer;

/// One client's connection, on the server's side.
class Session : public Owner {
public:
    ~Session() override;

    u32 Number() const { return m_number; } // Sessions are numbered from 1.
    u16 ClientPort() const { return m_clientPort; } // The port at the other end.
    bool IsOpen() const;
    u64 BytesWritten() const { return m_bytesWritten; }
    double Silence() const { return m_silence; } // The seconds since anything has come in.

    template <class Msg>
    void Send(Msg msg)
    {
        SendMessage(msg);
    }
    void SendMessage(GameMsgBase& msg);
    void SendBytes(Bytes bytes); // They need not be whole frames.
    void Close(); // The socket closes once everything has been written.
    /// Tests let the link break as a bad network does, so that the client does not take it for the server's will.
    void Break();
    /// Tests let the link die in silence: nothing passes any more, and no end is told. Only Close still works.
    void Die() { m_isDead = true; }

    Receipts m_receipts;

private:
    friend class GameServer;
    struct Socket;
    struct Piece {
        double m_due; // By Clock::SinceStart.
        Bytes m_bytes;
    };

    Session(GameServer& server, u32 number, std::unique_ptr<Socket> socket);
    void Read();
    void Write();
    bool GiveWay();

    GameServer& m_server;
    Crowd::Place m_place;
    const u32 m_number;
    u16 m_clientPort = 0;
    std::unique_ptr<Socket> m_socket; // It is null once the connection is closed.
    NetReadBuffer m_received{65536};
    std::deque<Piece> m_unsent;
    std::size_t m_sentOfFirst = 0;
    u64 m_bytesWritten = 0;
    double m_silence = 0;
    bool m_isClosing = false;
    bool m_isDead = false;
};

/// A TCP server on the loopback address that speaks the game's frames. It works only inside Step, on the caller's thread.
class GameServer : public Owner {
public:
    explicit GameServer(u16 port = 0); // Port 0 takes any free one.
    ~GameServer() override;

    u16 Port() const { return m_port; }
    void Step();
    void Flush(); // Writes what was sent since the last step.

    using Handler = std::function<void(Session&, const GameMsgBase&)>;
    void On(GameMsgType type, MsgConstruct make, Handler handler); // It replaces an earlier handler of the type.

    /// server.On<GameMsg_C2S_Login>({this, &DemoWorld::OnLogin}) with void OnLogin(Session&, const GameMsg_C2S_Login&)
    template <class Msg>
    void On(Callback<Session&, const Msg&> handler)
    {
        On(
            Msg::kType, [] { return std::make_unique<Msg>(); },
            [handler](Session& session, const GameMsgBase& msg) { handler(session, static_cast<const Msg&>(msg)); });
    }
    Signal<Session&> OnEnter;
    Signal<Session&> OnLeave;
    Signal<u16, std::span<const u8>> OnReceived; // The id and the body of every frame.
    Signal<const Bytes&> OnSent;
    Signal<u16> OnUnanswered; // The id of a frame that has no handler or cannot be decoded.

    /// If there are too many connections, those for which it returns true never give way to a newcomer.
    std::function<bool(const Session&)> m_keeps;

    /// The connected clients, the oldest first.
    const std::vector<Own<Session>>& Sessions() const { return m_sessions; }

    // Tests use the following to make the server misbehave.
    void Refuse(bool isRefusing); // Connections fail while it is set.
    /// Delays all that is sent from now on, by the game's time. What is sent in one step stays together.
    void Delay(const SlowLink& link);
    void Delay(double seconds) { Delay(SlowLink(seconds, seconds)); }
    std::function<bool(Session&, const GameMsgBase&)> m_drops; // A message for which it returns true is not handled.

private:
    friend class Session;
    struct Acceptor;

    void Handle(Session& session, std::span<const u8> frame, const GameMsgBase* msg);

    std::unique_ptr<Acceptor> m_acceptor;
    u16 m_port;
    SlowLink m_link;
    double m_delay = 0; // That of this step.
    double m_lastStep = 0;
    u32 m_count = 0;
    MsgMap m_msgMap;
    std::unordered_map<u16, Handler> m_handlers;
    Crowd m_crowd;
    std::vector<Own<Session>> m_sessions;
};

} // namespace World
