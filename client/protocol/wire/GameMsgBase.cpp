/*
 * Turns messages into frames and received bodies back into fields. encodeMessage leaves room for
 * the header, lets doEncode write the body and fills in the header last, when the length is known.
 * By default both body methods pass an archive through the same Fields, so reading and writing
 * keep one order.
 */
#include "client/protocol/wire/GameMsgBase.h"

#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/NetWriteBuffer.h"
#include "client/protocol/wire/WireArchive.h"

namespace GMClient::Network {

bool GameMsgBase::encodeMessage(NetWriteBuffer& out)
{
    const i32 start = out.getPostion();
    if (out.getCapability() < kFrameHeader)
        return false;
    out.Skip(kFrameHeader);
    doEncode(out);
    const i32 length = out.getPostion() - start;
    if (out.IsOverFlow() || length < kFrameHeader || length > kLargestFrame) { // a script may set any position
        out.setPostion(start);
        return false;
    }
    // The length counts the header too: a body of 10 bytes gives 14.
    const u16 header[] = {static_cast<u16>(length), m_msgId};
    std::memcpy(out.getWriteBuffer() + start, header, sizeof header);
    return true;
}

Bytes GameMsgBase::ToFrame()
{
    // A message that the first buffer refuses is encoded again from the start, so doEncode may run
    // twice.
    for (const i32 size : {512, kLargestFrame}) { // most are short
        NetWriteBuffer buffer(size);
        if (encodeMessage(buffer))
            return {buffer.getWriteBuffer(), buffer.getWriteBuffer() + buffer.getPostion()};
    }
    throw std::length_error(Format("message {0} does not fit a frame", m_msgId));
}

bool GameMsgBase::doEncode(NetWriteBuffer& out)
{
    WireWriter writer(out.Free());
    Fields(writer);
    out.Skip(writer.Used());
    if (!writer.Ok())
        out.SetOverFlow();
    return writer.Ok();
}

bool GameMsgBase::doDecode(NetReadBuffer& in)
{
    WireReader reader(in.Readable());
    Fields(reader);
    in.Skip(reader.Used());
    // Running short is reported through IsPastLimit and not by the result, which is then true.
    if (!reader.IsShort())
        return reader.Ok();
    in.GoPastLimit(); // whoever set the limit drops the message
    return true;
}

} // namespace GMClient::Network
