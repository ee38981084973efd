#pragma once
#include <span>
#include <unordered_map>

#include "client/protocol/wire/GameMsgBase.h"

namespace GMClient::Network {

using MsgConstruct = std::function<std::unique_ptr<GameMsgBase>()>;

/// How many of these bytes are whole frames; the rest waits for more.
std::size_t WholeFrames(std::span<const u8> bytes);

/// Creates the message class for each id that the client accepts, and decodes frames with it.
class MsgMap {
public:
    /// A later one for the same id takes the place.
    void AddMsgConstructer(GameMsgType msgType, MsgConstruct constructer);
    void AddMsgContructerById(u16 msgId, MsgConstruct constructer);

    /// Returns a new message of this id, or null if the client does not accept the id.
    std::unique_ptr<GameMsgBase> Create(u16 msgId) const;

    /// Decodes the next frame; returns false if it is incomplete. An unusable frame is skipped and yields no message. An error in
    /// the message's own decoder is passed on, and the caller must close the connection.
    bool deCodeMsg(NetReadBuffer& readBuffer, std::unique_ptr<GameMsgBase>& msg) const;

private:
    std::unordered_map<u16, MsgConstruct> m_msgConsDic;
};

} // namespace GMClient::Network
