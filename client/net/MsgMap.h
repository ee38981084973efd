#pragma once
#include <span>
#include <unordered_map>

#include "client/net/GameMsgBase.h"

namespace GMClient::Network {

using MsgConstruct = std::function<std::unique_ptr<GameMsgBase>()>;

/// How many of these bytes are whole frames; the rest waits for more.
std::size_t WholeFrames(std::span<const u8> bytes);

/// Makes the message of every id that may come in, and reads frames with that.
class MsgMap {
public:
    /// A later one for the same id takes the place.
    void AddMsgConstructer(GameMsgType msgType, MsgConstruct constructer);
    void AddMsgContructerById(u16 msgId, MsgConstruct constructer);

    /// A new message of this id; none when it may not come in.
    std::unique_ptr<GameMsgBase> Create(u16 msgId) const;

    /// Reads the next frame; false when it is not whole yet. A frame that cannot be used gives no message and costs
    /// itself only. An error in the message's own decoder comes through: its link must end.
    bool deCodeMsg(NetReadBuffer& readBuffer, std::unique_ptr<GameMsgBase>& msg) const;

private:
    std::unordered_map<u16, MsgConstruct> MsgConsDic;
};

} // namespace GMClient::Network
