#pragma once
#include <chrono>
#include <deque>

#include "client/net/MsgMap.h"
#include "client/net/NetReadBuffer.h"
#include "engine/base/Signal.h"

namespace World {

class GameServer;

/// A client, seen from the server.
class Session : public Owner {
public:
    ~Session() override;

    u32 Number() const { return m_number; } // 1 for the first that came, and so on
    bool IsOpen() const;

    template <class Msg>
    void Send(Msg msg)
    {
        SendBytes(msg.ToFrame());
    }
    void SendBytes(Bytes bytes); // as they are: half a frame, or nonsense
    void Close(); // once all that was sent has left

private:
    friend class GameServer;
    using Time = std::chrono::steady_clock::time_point;
    struct Socket;
    struct Piece {
        Time m_due;
        Bytes m_bytes;
    };

    Session(GameServer& server, u32 number, std::unique_ptr<Socket> socket);
    void Read();
    void Write();

    GameServer& m_server;
    const u32 m_number;
    std::unique_ptr<Socket> m_socket; // none once it is closed
    NetReadBuffer m_received{65536};
    std::deque<Piece> m_unsent;
    std::size_t m_sentOfFirst = 0;
    bool m_isClosing = false;
};

/// The other end of the game's connection, for this machine only. It works in Step, on the caller's thread: call it
/// often, or let the frame do it: Single<Loop>().Join(Phase::Input, {&server, &GameServer::Step}).
class GameServer : public Owner {
public:
    explicit GameServer(u16 port = 0); // 0: any free one
    ~GameServer() override;

    u16 Port() const { return m_port; }
    void Step();

    /// server.On<GameMsg_C2S_Login>({this, &DemoWorld::OnLogin}) with void OnLogin(Session&, const GameMsg_C2S_Login&)
    template <class Msg>
    void On(Callback<Session&, const Msg&> handler)
    {
        m_msgMap.AddMsgConstructer(Msg::kType, [] { return std::make_unique<Msg>(); });
        m_handlers[static_cast<u16>(Msg::kType)] = [handler](Session& session, const GameMsgBase& msg) {
            handler(session, static_cast<const Msg&>(msg));
        };
    }
    Signal<Session&> OnEnter;
    Signal<Session&> OnLeave;

    /// Those that are there, the first first.
    const std::vector<Own<Session>>& Sessions() const { return m_sessions; }

    // Trouble, on order.
    void Refuse(bool isRefusing); // connects fail until it is taken back
    void Delay(double seconds) { m_delay = seconds; } // what sessions send from now on is under way so long
    std::function<bool(Session&, const GameMsgBase&)> m_swallows; // true: no handler hears of the message

private:
    friend class Session;
    struct Door;

    void Handle(Session& session, const GameMsgBase& msg);

    std::unique_ptr<Door> m_door;
    u16 m_port;
    double m_delay = 0;
    u32 m_count = 0;
    MsgMap m_msgMap;
    std::unordered_map<u16, std::function<void(Session&, const GameMsgBase&)>> m_handlers;
    std::vector<Own<Session>> m_sessions;
};

} // namespace World
