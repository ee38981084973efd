/*
 * Polls a listening socket and its sessions without blocking. A step accepts newcomers, lets each
 * session read, handle and write, and then removes the ended ones. A null m_socket marks an ended
 * connection: reading, writing, breaking and giving way merely set it, and the last loop of Step
 * erases the session. A handler can therefore break its own session while Read is still running on
 * it. Sending only queues bytes, which leave in Write once they are due.
 */
#include "world/net/GameServer.h"

#include <asio.hpp>

#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "world/net/Limits.h"

namespace World {

using asio::ip::tcp;
using Failure = std::error_code;

constexpr std::size_t kMostSessions = 500; // The files that the world may open have to serve the data server too.

struct Session::Socket {
    tcp::socket m_socket;
};

struct GameServer::Acceptor {
    asio::io_context m_context{1};
    tcp::acceptor m_socket{m_context};
    tcp::socket m_port{m_context}; // It keeps the port while the server refuses. Another program would get it otherwise.

    explicit Acceptor(u16 port)
    {
        // With port 0 the system picks a number here, and Open reads it back from m_port to listen
        // on the same one.
        Bind(m_port, port);
        Open();
    }
    void Open()
    {
        Bind(m_socket, m_port.local_endpoint().port());
        m_socket.listen();
        m_socket.non_blocking(true);
    }
    static void Bind(auto& socket, u16 port)
    {
        const tcp::endpoint address(asio::ip::address_v4::loopback(), port);
        socket.open(address.protocol());
        // Two sockets share one port here, so each has to set this before it binds.
        socket.set_option(asio::socket_base::reuse_address(true));
        socket.bind(address);
    }
};

Session::Session(GameServer& server, u32 number, std::unique_ptr<Socket> socket)
    : m_server(server), m_place(server.m_crowd, [this] { return GiveWay(); }), m_number(number), m_socket(std::move(socket))
{
    Failure failure; // The client may have gone again.
    m_clientPort = m_socket->m_socket.remote_endpoint(failure).port();
    // Read and Write go on until a call would block; a blocking socket would hold up all the other
    // sessions.
    m_socket->m_socket.non_blocking(true);
    m_socket->m_socket.set_option(tcp::no_delay(true));
}

Session::~Session() = default;

bool Session::IsOpen() const { return m_socket && !m_isClosing; }

// Pieces leave in the order of sending, whatever their due times. One sent at 10.0 with a delay of
// 0.8 is due at 10.8; another sent at 10.1 with a delay of 0.1 is due at 10.2 but waits behind it.
// A dead link still counts as open, so OnSent also hears of bytes that Write then discards.
void Session::SendBytes(Bytes bytes)
{
    const double due = Clock::SinceStart() + m_server.m_delay;
    if (!IsOpen())
        return;
    m_server.OnSent(bytes);
    if (m_server.m_delay == 0 && !m_unsent.empty()) // The messages of one step leave in one piece.
        m_unsent.back().m_bytes.insert(m_unsent.back().m_bytes.end(), bytes.begin(), bytes.end());
    else
        m_unsent.push_back({due, std::move(bytes)});
}

void Session::SendMessage(GameMsgBase& msg) { SendBytes(FrameOf(msg)); }

void Session::Close() { m_isClosing = true; }

void Session::Break()
{
    // What is due still goes out, and later pieces are lost. Write may drop the socket itself,
    // hence the check after it.
    Write();
    if (!m_socket)
        return;
    Failure failure; // The client may have gone already.
    // With a linger time of zero, close resets the connection instead of ending it in the ordinary
    // way.
    m_socket->m_socket.set_option(asio::socket_base::linger(true, 0), failure);
    m_socket->m_socket.close(failure); // The destructor would say goodbye.
    m_socket = nullptr;
}

bool Session::GiveWay()
{
    if (m_server.m_keeps && m_server.m_keeps(*this))
        return false;
    // Unsent bytes are lost. The session itself stays in the server's list until the end of the
    // step.
    m_socket = nullptr;
    return true;
}

/// It throws when the bytes cannot be understood.
void Session::Read()
{
    while (IsOpen() && !m_isDead) {
        Failure failure;
        const std::size_t count = m_socket->m_socket.read_some(
            asio::buffer(m_received.getRealBuffer() + m_received.getMaxDataPostion(), m_received.getCapability()), failure);
        if (failure) {
            if (failure != asio::error::would_block)
                m_socket = nullptr;
            return;
        }
        m_place.SpeakUp();
        m_silence = 0;
        m_received.setMaxDataPostion(m_received.getMaxDataPostion() + static_cast<i32>(count));
        // A handler may close or break this session, so this is asked again before each frame.
        while (IsOpen()) {
            // Decoding moves the position on, so the frame is what lies between this start and the
            // position afterwards.
            const i32 start = m_received.getPostion();
            std::unique_ptr<GameMsgBase> msg;
            if (!m_server.m_msgMap.deCodeMsg(m_received, msg))
                break;
            if (msg)
                CutLongFields(*msg);
            const u8* const bytes = m_received.getRealBuffer();
            m_server.Handle(*this, {bytes + start, bytes + m_received.getPostion()}, msg.get());
        }
        m_received.Settle();
    }
}

void Session::Write()
{
    // Emptying the queue also lets a pending Close go through below.
    if (m_isDead)
        m_unsent.clear();
    while (m_socket && !m_unsent.empty() && m_unsent.front().m_due <= Clock::SinceStart()) {
        const Bytes& bytes = m_unsent.front().m_bytes;
        Failure failure;
        // If 600 of 1000 bytes go now, the next call starts at offset 600. SendBytes may lengthen
        // the piece meanwhile, since the count runs from its start.
        const std::size_t count = m_socket->m_socket.write_some(asio::buffer(bytes) + m_sentOfFirst, failure);
        m_sentOfFirst += count;
        m_bytesWritten += count;
        if (failure == asio::error::would_block)
            return;
        if (failure) {
            m_socket = nullptr;
        } else if (m_sentOfFirst == bytes.size()) {
            m_unsent.pop_front();
            m_sentOfFirst = 0;
        }
    }
    if (m_socket && m_isClosing && m_unsent.empty()) {
        Failure failure; // The client may have gone already.
        m_socket->m_socket.shutdown(tcp::socket::shutdown_send, failure); // Unread messages would turn a mere close into a break.
        m_socket = nullptr;
    }
}

GameServer::GameServer(u16 port)
    : m_acceptor(std::make_unique<Acceptor>(port)), m_port(m_acceptor->m_port.local_endpoint().port()), m_crowd(kMostSessions)
{}

// Members die in reverse order: the sessions first, while the crowd that their places leave and
// the io_context of their sockets still exist.
GameServer::~GameServer() = default;

void GameServer::Refuse(bool isRefusing)
{
    // Only the listening socket closes. Sessions already accepted go on, and Step accepts nobody
    // until it is open again.
    if (isRefusing)
        m_acceptor->m_socket.close();
    else if (!m_acceptor->m_socket.is_open())
        m_acceptor->Open();
}

void GameServer::Delay(const SlowLink& link)
{
    m_link = link;
    // Whatever is sent before the next step already takes the new delay.
    m_delay = m_link.Next();
}

void GameServer::Step()
{
    constexpr double kLongestStep = 1; // If this server has been held up, nobody else was silent.
    const double now = Clock::SinceStart(), passed = std::clamp(now - std::exchange(m_lastStep, now), 0.0, kLongestStep);
    m_delay = m_link.Next();
    while (m_acceptor->m_socket.is_open()) {
        Failure failure;
        tcp::socket socket = m_acceptor->m_socket.accept(failure);
        if (failure)
            break;
        // The refused newcomer's socket closes as it goes out of scope.
        if (!m_crowd.MakeRoom())
            continue;
        m_sessions.emplace_back(new Session(*this, ++m_count, std::make_unique<Session::Socket>(std::move(socket))));
        OnEnter(*m_sessions.back());
    }
    for (std::size_t i = 0; i < m_sessions.size(); ++i) {
        Session& session = *m_sessions[i];
        // This comes before Read, which sets the silence back to 0 if anything arrives.
        session.m_silence += passed;
        try {
            session.Read();
        } catch (const std::exception& error) {
            Log::Error("client {0} is disconnected: {1}", session.Number(), error.what());
            session.m_socket = nullptr;
        }
        // Without a delay, answers to what was just read leave in the same step. Those to a
        // session earlier in the list wait for the next Step or Flush.
        session.Write();
    }
    for (std::size_t i = 0; i < m_sessions.size();) {
        if (m_sessions[i]->m_socket) {
            ++i;
            continue;
        }
        // Listeners of OnLeave no longer find the session in Sessions(), but it is alive until
        // they return. Its place in the crowd is freed after that.
        const Own<Session> gone = std::move(m_sessions[i]);
        m_sessions.erase(m_sessions.begin() + static_cast<std::ptrdiff_t>(i));
        OnLeave(*gone);
    }
}

void GameServer::Flush()
{
    for (const Own<Session>& session : m_sessions)
        session->Write();
}

void GameServer::On(GameMsgType type, MsgConstruct make, Handler handler)
{
    // Both maps are filled together, so Handle finds a handler for each type that can be decoded.
    m_msgMap.AddMsgConstructer(type, std::move(make));
    m_handlers[static_cast<u16>(type)] = std::move(handler);
}

void GameServer::Handle(Session& session, std::span<const u8> frame, const GameMsgBase* msg)
{
    if (frame.size() < kFrameHeader)
        return;
    // The id is stored low byte first: 0x34 and 0x12 give 0x1234.
    const u16 id = static_cast<u16>(frame[2] | frame[3] << 8);
    OnReceived(id, frame.subspan(kFrameHeader));
    if (!msg)
        return OnUnanswered(id);
    if (m_drops && m_drops(session, *msg))
        return;
    Loop::Guarded(Format("the world's handler of {0}", msg->Type()).c_str(), [&] { m_handlers.at(id)(session, *msg); });
}

} // namespace World
