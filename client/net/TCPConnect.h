#pragma once
#include <deque>

#include "client/protocol/wire/GameMsgBase.h"

namespace GMClient::Network {

class MsgQueue;

/// The link to the game server. A thread of its own moves the bytes and cuts them into frames; these, connects and
/// losses go into the queue in the order in which they happened. All operations are called on the main thread.
class TCPConnect {
public:
    explicit TCPConnect(MsgQueue& arrivals);
    ~TCPConnect();

    /// Ends an old link and begins a new one. Each attempt ends in one GameMsg_Connect, also when there is no such
    /// server; until the game has heard it, further attempts are ignored. Each loss of a link is one GameMsg_Disconnect.
    /// The server is a numeric address, or a name with ".com", ".net" or ".cn" in it.
    void Connect(std::string_view server, u16 port);
    void ReConnect(); // to the same address
    void Disconnect();
    bool IsConnected() const;
    bool IsConnecting() const { return m_bConnecting; }
    void EndAttempt() { m_bConnecting = false; } // The game hears of its end now.
    /// Whether the server has closed the last link although the client was answering. It also closes that of a client that has
    /// fallen silent, because the network is dead or the phone lets the game stand still behind another app.
    bool IsEndedByServer() const;
    u64 BytesReceived() const; // Counts the whole frames that the current link has queued.
    u16 OwnPort() const; // The port at this end of the current or the last link.

    /// Queues a message. It leaves with the next TrySendMsg, or as soon as there is a link again.
    void SendMessage(std::unique_ptr<GameMsgBase> msg);
    void TrySendMsg();

    /// Continues a connect whose name lookup has finished.
    void Update();

    /// Closes this connection, if it is still open, because its data cannot be decoded.
    void Reject(u32 link, const std::exception& error);

private:
    void Begin();
    void Encode();

    struct Io;
    MsgQueue& m_arrivals;
    std::deque<std::unique_ptr<GameMsgBase>> m_WriteMsgQueue;
    bool m_bConnecting = false;
    /// Those of the current link, by Clock::SinceStart.
    struct Answers {
        double m_last = 0; // The last send that followed news from the server.
        u64 m_bytes = 0; // BytesReceived by then.
        double m_lastSilence = -1e9; // Until then the client had not answered for long.
    };
    Answers m_answers;
    std::unique_ptr<Io> m_io;
};

} // namespace GMClient::Network
