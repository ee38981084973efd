#include "client/net/TCPConnect.h"

#include <atomic>
#include <future>
#include <mutex>
#include <thread>

#include <asio.hpp>
#include <netinet/tcp.h>

#include "client/net/dispatch/MsgMap.h"
#include "client/net/dispatch/MsgQueue.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/wire/CTrace.h"
#include "client/protocol/wire/NetWriteBuffer.h"
#include "engine/base/BackgroundWork.h"
#include "engine/scene/Clock.h"

namespace GMClient::Network {

namespace {

using asio::ip::tcp;
using Failure = std::error_code;

constexpr i32 kReadBufferSize = 65536;
constexpr i32 kWriteBufferSize = 65536;
constexpr std::chrono::milliseconds kPauseWhileFull{5};
using ConnectRetries = asio::detail::socket_option::integer<IPPROTO_TCP, TCP_SYNCNT>;
constexpr int kConnectRetries = 2; // Without an answer an attempt ends after 7 seconds; the system would go on for 2 minutes.

struct Lookup {
    std::string m_server;
    tcp::endpoint m_address;
    Failure m_failure;
};

bool IsName(std::string_view server)
{
    return std::ranges::any_of(
        std::array{".com", ".net", ".cn"}, [&](const char* part) { return server.find(part) != std::string_view::npos; });
}

Lookup Find(const std::string& server, u16 port)
{
    Lookup found{server, {asio::ip::address(), port}, {}};
    if (IsName(server)) {
        asio::io_context context;
        const auto addresses = tcp::resolver(context).resolve(server, std::to_string(port), found.m_failure);
        if (!addresses.empty())
            found.m_address = *addresses.begin();
        else if (!found.m_failure)
            found.m_failure = asio::error::host_not_found;
    } else {
        found.m_address.address(asio::ip::make_address(server, found.m_failure));
    }
    return found;
}

/// One socket from its connect to its end. Only the I/O thread touches it.
struct Link {
    Link(asio::io_context& context, u32 number) : m_number(number), m_socket(context), m_pause(context) {}

    const u32 m_number;
    tcp::socket m_socket;
    asio::steady_timer m_pause;
    std::array<u8, kReadBufferSize> m_Readbuffer; // a new link never sees what an old one left unread
    std::size_t m_unread = 0;
    bool m_isBroken = false; // A send has failed.
};
using LinkPtr = std::shared_ptr<Link>;

} // namespace

struct TCPConnect::Io {
    explicit Io(MsgQueue& arrivals) : m_arrivals(arrivals) {}
    ~Io()
    {
        asio::post(m_context, [this] { m_context.stop(); }); // after a last message that waits before it
        if (m_thread.joinable())
            m_thread.join();
    }

    // Called by the main thread.
    void Connect(const tcp::endpoint& address);
    bool Close(bool isLoss, u32 number = 0, bool isByServer = false); // 0: whichever link there is
    bool Send();

    bool IsConnected() const
    {
        const std::scoped_lock lock(m_lock);
        return m_CliSocket && m_isConnected;
    }

    // Called by the I/O thread.
    void OnConnected(const LinkPtr& link, Failure failure);
    void BeginRecv(const LinkPtr& link);
    void OnReceived(const LinkPtr& link, Failure failure, std::size_t count);
    void OnEnd(const LinkPtr& link, Failure failure);
    void OnSent(const LinkPtr& link, Failure failure);

    MsgQueue& m_arrivals;
    asio::io_context m_context{1}; // goes after all sockets
    asio::executor_work_guard<asio::io_context::executor_type> m_work{m_context.get_executor()};

    mutable std::mutex m_lock; // for the next two; who is not the current link is mute
    LinkPtr m_CliSocket;
    bool m_isConnected = false;
    u32 m_linkCount = 0;
    std::atomic<bool> m_isEndedByServer = false;
    std::atomic<u64> m_bytesReceived = 0;
    std::atomic<u16> m_ownPort = 0;

    std::atomic<bool> m_bSending = false; // while it is set the buffer belongs to the send
    NetWriteBuffer m_Writebuffer{kWriteBufferSize};

    std::optional<tcp::endpoint> m_IpEndPoint;
    std::future<Lookup> m_lookup;

    std::thread m_thread;
};

void TCPConnect::Io::Connect(const tcp::endpoint& address)
{
    if (!m_thread.joinable())
        m_thread = std::thread([this] { m_context.run(); });
    const LinkPtr link = std::make_shared<Link>(m_context, ++m_linkCount);
    {
        const std::scoped_lock lock(m_lock);
        m_CliSocket = link;
        m_isConnected = false;
        m_bytesReceived = 0;
    }
    asio::post(m_context, [this, link, address, work = BackgroundWork()] {
        Failure ignored; // The connect tells of a socket that cannot be opened.
        link->m_socket.open(address.protocol(), ignored);
        link->m_socket.set_option(ConnectRetries(kConnectRetries), ignored);
        link->m_socket.async_connect(address, [this, link, work](Failure failure) { OnConnected(link, failure); });
    });
}

void TCPConnect::Io::OnConnected(const LinkPtr& link, Failure failure)
{
    CTrace& log = CTrace::Singleton();
    if (failure)
        log.error("Connect callback failed. exception = {0}", failure.message());
    log.debug(failure ? "connect failed" : "connect success");
    {
        const std::scoped_lock lock(m_lock);
        if (m_CliSocket != link)
            return;
        if (!failure)
            m_ownPort = link->m_socket.local_endpoint(failure).port();
        m_isConnected = !failure;
        if (failure)
            m_CliSocket = nullptr;
        m_arrivals.Add({std::make_unique<GameMsg_Connect>(!failure), {}, link->m_number});
    }
    if (failure)
        return;
    link->m_socket.set_option(tcp::no_delay(true), failure); // each frame's messages leave in one piece anyway
    BeginRecv(link);
}

void TCPConnect::Io::BeginRecv(const LinkPtr& link)
{
    if (m_arrivals.IsFull() && link->m_socket.is_open()) { // TCP holds the server back until the main thread has caught up.
        link->m_pause.expires_after(kPauseWhileFull);
        link->m_pause.async_wait([this, link](Failure) { BeginRecv(link); });
        return;
    }
    link->m_socket.async_read_some(asio::buffer(link->m_Readbuffer) + link->m_unread,
        [this, link](Failure failure, std::size_t count) { OnReceived(link, failure, count); });
}

void TCPConnect::Io::OnReceived(const LinkPtr& link, Failure failure, std::size_t count)
{
    if (failure) { // A send that has failed before may still wait to be told.
        asio::post(m_context, [this, link, failure] { OnEnd(link, failure); });
        return;
    }
    u8* const begin = link->m_Readbuffer.data();
    link->m_unread += count;
    if (const std::size_t whole = WholeFrames({begin, link->m_unread})) {
        const std::scoped_lock lock(m_lock);
        if (m_CliSocket != link)
            return;
        m_arrivals.Add({nullptr, Bytes(begin, begin + whole), link->m_number});
        std::copy(begin + whole, begin + link->m_unread, begin);
        link->m_unread -= whole;
        m_bytesReceived += whole;
    }
    BeginRecv(link);
}

/// The system tells a break only once. If a send hears of it, the read finds a proper end.
void TCPConnect::Io::OnEnd(const LinkPtr& link, Failure failure)
{
    const bool isByServer = failure == asio::error::eof && !link->m_isBroken;
    if (Close(true, link->m_number, isByServer) && !isByServer)
        CTrace::Singleton().error("ReceiveCallback failed. exception = {0}, stack trace = \n{1}", failure.message(), "");
}

/// Ends the link; a loss is told to the game, once.
bool TCPConnect::Io::Close(bool isLoss, u32 number, bool isByServer)
{
    LinkPtr link;
    {
        const std::scoped_lock lock(m_lock);
        if (!m_CliSocket || !m_isConnected || (number != 0 && m_CliSocket->m_number != number))
            return false;
        link = std::move(m_CliSocket);
        m_isEndedByServer = isByServer;
        if (isLoss)
            m_arrivals.Add({std::make_unique<GameMsg_Disconnect>(), {}, link->m_number});
    }
    asio::post(m_context, [link, work = BackgroundWork()] {
        Failure ignored;
        link->m_socket.close(ignored);
    });
    return true;
}

bool TCPConnect::Io::Send()
{
    LinkPtr link;
    {
        const std::scoped_lock lock(m_lock);
        if (!m_CliSocket || !m_isConnected)
            return false;
        link = m_CliSocket;
    }
    m_bSending = true;
    asio::post(m_context, [this, link, work = BackgroundWork()] {
        const std::size_t count = static_cast<std::size_t>(m_Writebuffer.getPostion());
        asio::async_write(link->m_socket, asio::buffer(m_Writebuffer.getWriteBuffer(), count),
            [this, link, work](Failure failure, std::size_t) { OnSent(link, failure); });
    });
    return true;
}

/// Also when the link was lost meanwhile: the next one must be able to send.
void TCPConnect::Io::OnSent(const LinkPtr& link, Failure failure)
{
    if (failure) {
        link->m_isBroken |= failure != asio::error::broken_pipe; // Which only tells that the server has closed it before.
        CTrace::Singleton().error("Send Callback failed. exception = {0}", failure.message());
    }
    m_Writebuffer.Clear();
    m_bSending = false;
}

TCPConnect::TCPConnect(MsgQueue& arrivals) : m_arrivals(arrivals), m_io(std::make_unique<Io>(arrivals)) {}

TCPConnect::~TCPConnect() = default;

bool TCPConnect::IsConnected() const { return m_io->IsConnected(); }

bool TCPConnect::IsEndedByServer() const
{
    constexpr double kToCatchUp = 5; // What has piled up during a silence comes in before the end does, and is answered.
    return m_io->m_isEndedByServer && Clock::SinceStart() - m_answers.m_lastSilence > kToCatchUp;
}

u64 TCPConnect::BytesReceived() const { return m_io->m_bytesReceived; }
u16 TCPConnect::OwnPort() const { return m_io->m_ownPort; }

void TCPConnect::Connect(std::string_view server, u16 port)
{
    if (m_bConnecting)
        return;
    m_bConnecting = true;
    m_io->Close(false);
    std::packaged_task<Lookup()> find([server = std::string(server), port] { return Find(server, port); });
    m_io->m_lookup = find.get_future();
    if (IsName(server))
        std::thread(std::move(find)).detach(); // may take many seconds, and nobody can end it
    else
        find();
    Update();
}

void TCPConnect::Update()
{
    constexpr double kLongestSilence = 20; // Two of the server's heartbeats, which the client answers.
    if (const double now = Clock::SinceStart(); now - m_answers.m_last >= kLongestSilence)
        m_answers.m_lastSilence = now;
    std::future<Lookup>& lookup = m_io->m_lookup;
    if (!lookup.valid() || lookup.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        return;
    const Lookup found = lookup.get();
    if (found.m_failure) {
        CTrace::Singleton().error("Connect failed. server = {0}, port = {1}, exception = {2}", found.m_server,
            found.m_address.port(), found.m_failure.message());
        m_arrivals.Add({std::make_unique<GameMsg_Connect>(false), {}, 0});
        return;
    }
    m_io->m_IpEndPoint = found.m_address;
    Begin();
}

void TCPConnect::ReConnect()
{
    if (m_bConnecting)
        return;
    m_bConnecting = true;
    m_io->Close(false);
    Begin();
}

void TCPConnect::Begin()
{
    if (!m_io->m_IpEndPoint) {
        CTrace::Singleton().error("Connect Error. IPEndPoint is null");
        m_arrivals.Add({std::make_unique<GameMsg_Connect>(false), {}, 0});
        return;
    }
    const tcp::endpoint& address = *m_io->m_IpEndPoint;
    CTrace::Singleton().debug("Begin to Connect address = {0}, port = {1}", address.address().to_string(), address.port());
    m_io->Connect(address);
    m_answers = {.m_last = Clock::SinceStart()};
}

void TCPConnect::Disconnect() { m_io->Close(true); }

void TCPConnect::Reject(u32 link, const std::exception& error)
{
    CTrace::Singleton().error("ReceiveCallback failed. exception = {0}, stack trace = \n{1}", error.what(), "");
    m_io->Close(true, link);
    m_arrivals.DropFramesOf(link);
}

void TCPConnect::SendMessage(std::unique_ptr<GameMsgBase> msg) { m_WriteMsgQueue.push_back(std::move(msg)); }

void TCPConnect::TrySendMsg()
{
    if (m_io->m_bSending)
        return;
    Encode();
    if (m_io->m_Writebuffer.getPostion() == 0)
        return;
    if (!m_io->Send())
        return CTrace::Singleton().error("TrySendMsg failed. exception = {0}", "there is no link");
    if (const u64 heard = BytesReceived(); std::exchange(m_answers.m_bytes, heard) != heard)
        m_answers.m_last = Clock::SinceStart();
}

/// Fills the buffer with as many messages as fit.
void TCPConnect::Encode()
{
    CTrace& log = CTrace::Singleton();
    NetWriteBuffer& buffer = m_io->m_Writebuffer;
    for (; !m_WriteMsgQueue.empty(); m_WriteMsgQueue.pop_front()) {
        GameMsgBase& msg = *m_WriteMsgQueue.front();
        const i32 start = buffer.getPostion();
        try {
            if (msg.encodeMessage(buffer)) {
                log.debug("Send Message. Message Type = {0}, Messenge Id = {1}", msg.Type(), msg.MsgId());
                continue;
            }
            if (start > 0)
                return; // it goes first into the next send
            log.error("TrySendMsg failed. exception = {0}", Format("message {0} does not fit a frame", msg.MsgId()));
        } catch (const std::exception& error) {
            buffer.setPostion(start);
            log.error("TrySendMsg failed. exception = {0}", error.what());
        }
        if (start == 0)
            buffer.Clear(); // nothing will be sent that would clear the overflow
    }
}

} // namespace GMClient::Network
