#pragma once
#include "client/core/Core.h"
#include "client/protocol/GameMsgType.h"

namespace GMClient::Network::Utility {
class NetReadBuffer;
class NetWriteBuffer;
} // namespace GMClient::Network::Utility

namespace GMClient::Network {

/// A frame is its whole length and the message's id, 16 bits each, then the body.
inline constexpr i32 kFrameHeader = 4;
inline constexpr i32 kLargestFrame = 0xFFFF;

/// Base of every message. The wire order of its fields is their order in FIELDS. Messages are values, so a handler that keeps one
/// must copy it.
class GameMsgBase {
public:
    virtual ~GameMsgBase() = default;

    GameMsgType Type() const { return m_nMsgType; }
    void SetType(GameMsgType type) // and with it the id
    {
        m_nMsgType = type;
        m_msgId = static_cast<u16>(type);
    }
    u16 MsgId() const { return m_msgId; }
    i32 Size() const { return m_nMsgSize; } // of a received body, in bytes
    void SetSize(i32 frameSize) { m_nMsgSize = frameSize - kFrameHeader; }

    virtual void Fields(Archive&) = 0;

    /// Writes one frame; false, and nothing written, when it does not fit.
    bool encodeMessage(NetWriteBuffer& out);
    Bytes ToFrame(); // the same on its own; an error when it is too long
    bool decodeMessage(NetReadBuffer& in) { return doDecode(in); }

    /// The body. Only messages that scripts define do this without Fields. False refuses the message.
    virtual bool doEncode(NetWriteBuffer& out);
    virtual bool doDecode(NetReadBuffer& in);

protected:
    explicit GameMsgBase(GameMsgType type) : m_nMsgType(type), m_msgId(static_cast<u16>(type)) {}
    explicit GameMsgBase(u16 msgId) : m_msgId(msgId) {}

private:
    GameMsgType m_nMsgType{};
    u16 m_msgId = 0;
    i32 m_nMsgSize = 0;
};

/// struct GameMsg_C2S_Chat : ClientMsg<ChatMsgType::MSG_C2S_CHAT> { … FIELDS(…) };
template <auto Id>
struct ClientMsg : GameMsgBase {
    static constexpr GameMsgType kType = static_cast<GameMsgType>(Id);
    ClientMsg() : GameMsgBase(kType) {}
};

/// The same for what the server sends.
template <auto Id>
struct ServerMsg : GameMsgBase {
    static constexpr GameMsgType kType = static_cast<GameMsgType>(Id);
    ServerMsg() : GameMsgBase(kType) {}
};

} // namespace GMClient::Network
