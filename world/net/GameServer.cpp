#include "world/net/GameServer.h"

#include <asio.hpp>

#include "engine/scene/Loop.h"

namespace World {

using asio::ip::tcp;
using Clock = std::chrono::steady_clock;
using Failure = std::error_code;

struct Session::Socket {
    tcp::socket m_socket;
};

struct GameServer::Door {
    asio::io_context m_context{1};
    tcp::acceptor m_acceptor{m_context};

    void Open(u16 port)
    {
        const tcp::endpoint address(asio::ip::address_v4::loopback(), port);
        m_acceptor.open(address.protocol());
        m_acceptor.set_option(tcp::acceptor::reuse_address(true));
        m_acceptor.bind(address);
        m_acceptor.listen();
        m_acceptor.non_blocking(true);
    }
};

Session::Session(GameServer& server, u32 number, std::unique_ptr<Socket> socket)
    : m_server(server), m_number(number), m_socket(std::move(socket))
{
    m_socket->m_socket.non_blocking(true);
    m_socket->m_socket.set_option(tcp::no_delay(true));
}

Session::~Session() = default;

bool Session::IsOpen() const { return m_socket && !m_isClosing; }

void Session::SendBytes(Bytes bytes)
{
    const auto delay = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(m_server.m_delay));
    if (IsOpen())
        m_unsent.push_back({Clock::now() + delay, std::move(bytes)});
}

void Session::Close() { m_isClosing = true; }

/// An error in here comes from bytes that cannot be understood.
void Session::Read()
{
    while (IsOpen()) {
        Failure failure;
        const std::size_t count = m_socket->m_socket.read_some(
            asio::buffer(m_received.getRealBuffer() + m_received.getMaxDataPostion(), m_received.getCapability()), failure);
        if (failure) {
            if (failure != asio::error::would_block)
                m_socket = nullptr;
            return;
        }
        m_received.setMaxDataPostion(m_received.getMaxDataPostion() + static_cast<i32>(count));
        for (std::unique_ptr<GameMsgBase> msg; IsOpen() && m_server.m_msgMap.deCodeMsg(m_received, msg);)
            if (msg)
                m_server.Handle(*this, *msg);
        m_received.Settle();
    }
}

void Session::Write()
{
    while (m_socket && !m_unsent.empty() && m_unsent.front().m_due <= Clock::now()) {
        const Bytes& bytes = m_unsent.front().m_bytes;
        Failure failure;
        m_sentOfFirst += m_socket->m_socket.write_some(asio::buffer(bytes) + m_sentOfFirst, failure);
        if (failure == asio::error::would_block)
            return;
        if (failure) {
            m_socket = nullptr;
        } else if (m_sentOfFirst == bytes.size()) {
            m_unsent.pop_front();
            m_sentOfFirst = 0;
        }
    }
    if (m_isClosing && m_unsent.empty())
        m_socket = nullptr;
}

GameServer::GameServer(u16 port) : m_door(std::make_unique<Door>())
{
    m_door->Open(port);
    m_port = m_door->m_acceptor.local_endpoint().port();
}

GameServer::~GameServer() = default;

void GameServer::Refuse(bool isRefusing)
{
    if (isRefusing)
        m_door->m_acceptor.close();
    else if (!m_door->m_acceptor.is_open())
        m_door->Open(m_port);
}

void GameServer::Step()
{
    while (m_door->m_acceptor.is_open()) {
        Failure failure;
        tcp::socket socket = m_door->m_acceptor.accept(failure);
        if (failure)
            break;
        m_sessions.emplace_back(new Session(*this, ++m_count, std::make_unique<Session::Socket>(std::move(socket))));
        OnEnter(*m_sessions.back());
    }
    for (std::size_t i = 0; i < m_sessions.size(); ++i) {
        Session& session = *m_sessions[i];
        try {
            session.Read();
        } catch (const std::exception& error) {
            Log::Error("client {0} is put out: {1}", session.Number(), error.what());
            session.m_socket = nullptr;
        }
        session.Write();
    }
    for (std::size_t i = 0; i < m_sessions.size();) {
        if (m_sessions[i]->m_socket) {
            ++i;
            continue;
        }
        const Own<Session> gone = std::move(m_sessions[i]);
        m_sessions.erase(m_sessions.begin() + static_cast<std::ptrdiff_t>(i));
        OnLeave(*gone);
    }
}

void GameServer::Handle(Session& session, const GameMsgBase& msg)
{
    if (m_swallows && m_swallows(session, msg))
        return;
    Loop::Guarded("a handler of the game server", [&] { m_handlers.at(msg.MsgId())(session, msg); });
}

} // namespace World
