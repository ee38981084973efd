/*
 * Cuts received bytes into frames and turns each frame into a message object. A frame begins with
 * a u16 length that counts the whole frame, followed by a u16 id. WholeFrames finds how many bytes
 * are complete, and deCodeMsg takes one frame at a time and creates its message through the
 * constructor registered for the id.
 */
#include "client/net/dispatch/MsgMap.h"

#include "client/protocol/wire/CTrace.h"
#include "client/protocol/wire/NetReadBuffer.h"

namespace GMClient::Network {

namespace {

/// Connects and losses are told by the connection itself; no server may claim them.
bool IsLocal(u16 msgId) { return msgId >> 8 == 0; }

// Low byte first: 2C 01 is 44 + 256 = 300.
std::size_t LengthAt(const u8* bytes) { return bytes[0] + bytes[1] * 256u; }

} // namespace

// With 300 bytes that hold frames of 100, 120 and the first 80 bytes of a third of 150, the result
// is 220.
std::size_t WholeFrames(std::span<const u8> bytes)
{
    std::size_t at = 0;
    while (bytes.size() - at >= 2) {
        const std::size_t length = LengthAt(&bytes[at]);
        const std::size_t step = length < kFrameHeader ? 2 : length; // deCodeMsg steps over such a length alike
        if (step > bytes.size() - at)
            break;
        at += step;
    }
    return at;
}

void MsgMap::AddMsgConstructer(GameMsgType msgType, MsgConstruct constructer)
{
    AddMsgContructerById(static_cast<u16>(msgType), std::move(constructer));
}

void MsgMap::AddMsgContructerById(u16 msgId, MsgConstruct constructer)
{
    m_msgConsDic.insert_or_assign(msgId, std::move(constructer));
}

std::unique_ptr<GameMsgBase> MsgMap::Create(u16 msgId) const
{
    const auto construct = m_msgConsDic.find(msgId);
    // A local id is refused here even if it has a constructor, so deCodeMsg skips such a frame
    // like one of an unknown id.
    return construct == m_msgConsDic.end() || IsLocal(msgId) ? nullptr : construct->second();
}

bool MsgMap::deCodeMsg(NetReadBuffer& readBuffer, std::unique_ptr<GameMsgBase>& msg) const
{
    msg = nullptr;
    if (readBuffer.remaining() < 2)
        return false;
    const i32 start = readBuffer.getPostion();
    const i32 length = readBuffer.GetUShort();
    if (length < kFrameHeader)
        return true;
    const i32 end = start + length, filled = readBuffer.getMaxDataPostion();
    if (end > filled) {
        // Back to the length, so that the next try reads the frame from its beginning.
        readBuffer.setPostion(start);
        return false;
    }
    const u16 id = readBuffer.GetUShort();
    CTrace& log = CTrace::Singleton();
    log.debug("Receive Message. Message Type = {0},{1}, size : {2}", id, static_cast<GameMsgType>(id), length);

    msg = Create(id);
    if (!msg) {
        readBuffer.setPostion(end);
        log.error("Parse message type failed, Message Type = {0}", id);
        return true;
    }
    msg->SetSize(length);
    readBuffer.Limit(end);
    const bool isDecoded = msg->decodeMessage(readBuffer);
    readBuffer.EndLimit();
    readBuffer.setMaxDataPostion(filled); // whatever a script did, the frames behind this one stay
    const i32 position = readBuffer.getPostion();
    // Moves on before the result is judged, so a frame that failed is skipped whole.
    readBuffer.setPostion(end);
    if (!isDecoded) {
        log.error("Decode message failed, Message Type = {0}, size = {1}", id, length);
        msg = nullptr;
    } else if (position != end || readBuffer.IsPastLimit()) {
        log.error("handleWYMsg position error, pos = {0}, read pos = {1}, size = {2}, id = {3}", position, start, length, id);
        msg = nullptr;
    }
    return true;
}

} // namespace GMClient::Network
