/*
 * Reads numbers, texts and runs of bytes from a fixed buffer while a read position moves forward.
 * The getters rest on Take, which checks the count against End() before it moves the position.
 * Under a limit a failed read sets a flag and uses up the rest; without one the position stays
 * where it was. A caller can therefore read a whole message and ask IsPastLimit once at the end.
 */
#include "client/protocol/wire/NetReadBuffer.h"

#include "client/protocol/wire/CTrace.h"
#include "engine/base/Text.h"

namespace GMClient::Network::Utility {

NetReadBuffer NetReadBuffer::Filled(Bytes bytes)
{
    NetReadBuffer buffer(std::move(bytes));
    // The inherited position marks the end of the data here, so without this line remaining()
    // would be 0.
    buffer.m_nCurPos = buffer.getMaxBufferLen();
    return buffer;
}

void NetReadBuffer::setMaxDataPostion(i32 value) { m_nCurPos = std::clamp(value, 0, getMaxBufferLen()); }

void NetReadBuffer::Clear()
{
    MemoryBuffer::Clear();
    m_nCurReadPos = 0;
}

// Makes room for more data behind what is unread. With 10 bytes filled and 6 of them read, the
// last 4 move to the front, the filled end becomes 4 and the read position 0.
void NetReadBuffer::Settle()
{
    if (m_nCurPos < 1)
        return;
    if (!hasRemaining()) {
        Clear();
        return;
    }
    std::copy(m_OrgBuffer.begin() + m_nCurReadPos, m_OrgBuffer.begin() + m_nCurPos, m_OrgBuffer.begin());
    // remaining() still needs the old read position, so this comes before the reset.
    m_nCurPos = remaining();
    m_nCurReadPos = 0;
}

void NetReadBuffer::Limit(i32 end)
{
    // An end that lies before the read position is raised to it, which leaves nothing to read.
    m_limit = std::clamp(end, m_nCurReadPos, getMaxBufferLen());
    m_isPastLimit = false;
}

// The flag stays as it is, so IsPastLimit can still be asked afterwards; the next Limit clears it.
void NetReadBuffer::EndLimit() { m_limit = kNoLimit; }

void NetReadBuffer::GoPastLimit()
{
    m_isPastLimit = true;
    m_nCurReadPos = End(); // so that no later, smaller read succeeds
}

/// The next bytes, or null when there are not so many.
const u8* NetReadBuffer::Take(i32 count, const char* logText)
{
    // Without a limit this counts up to the end of the whole buffer, not to the end of what was
    // filled in.
    const i32 left = End() - m_nCurReadPos;
    if (count >= 0 && count <= left) {
        m_nCurReadPos += count;
        return m_OrgBuffer.data() + m_nCurReadPos - count;
    }
    if (m_limit != kNoLimit)
        GoPastLimit();
    else
        CTrace::Singleton().error(logText, Format("{0} bytes were wanted, {1} are left", count, left));
    return nullptr;
}

template <class T>
T NetReadBuffer::Number(const char* logText)
{
    // Stays zero when the read fails. The bytes are copied because they may not be aligned for T.
    T value{};
    if (const u8* bytes = Take(sizeof value, logText))
        std::memcpy(&value, bytes, sizeof value);
    return value;
}

u8 NetReadBuffer::GetByte()
{
    // Without a limit, reading at the end throws here instead of being logged. Under a limit Take
    // sets the flag and the result is 0.
    if (m_limit == kNoLimit && m_nCurReadPos >= getMaxBufferLen())
        throw std::out_of_range("NetReadBuffer GetByte: no byte is left");
    return Number<u8>("");
}

i16 NetReadBuffer::GetShort() { return Number<i16>("NetReadBuffer GetShort exception = {0}"); }
u16 NetReadBuffer::GetUShort() { return Number<u16>("NetReadBuffer GetUShort exception = {0}"); }
i32 NetReadBuffer::GetInt() { return Number<i32>("NetReadBuffer GetInt exception = {0}"); }
u32 NetReadBuffer::GetUInt() { return Number<u32>("NetReadBuffer GetUInt exception = {0}"); }
i64 NetReadBuffer::GetInt64() { return Number<i64>("NetReadBuffer GetInt64 exception = {0}"); }
u64 NetReadBuffer::GetUInt64() { return Number<u64>("NetReadBuffer GetUInt64 exception = {0}"); }
float NetReadBuffer::GetFloat() { return Number<float>("NetReadBuffer GetFloat exception = {0}"); }

std::string NetReadBuffer::Text(const char* logText)
{
    // A count that cannot be read comes back as 0, so no text bytes are taken after it.
    const i32 count = GetUShort();
    const u8* bytes = Take(count, logText);
    return bytes ? ValidUtf8({reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(count)}) : std::string();
}

std::string NetReadBuffer::GetPerfixString() { return Text("NetReadBuffer GetPerfixString exception = {0}"); }
std::string NetReadBuffer::GetUTF8String() { return Text("NetReadBuffer GetUTF8String exception = {0}"); }

std::string NetReadBuffer::FixLenString(i32 nLen)
{
    const u8* bytes = Take(nLen, "NetReadBuffer FixLenString exception = {0}");
    if (!bytes)
        return {};
    // nLen counts bytes: 10 give 5 units, and 11 also give 5, with the last byte consumed but not
    // used.
    std::u16string units(static_cast<std::size_t>(nLen) / 2, u'\0');
    std::memcpy(units.data(), bytes, units.size() * 2);
    return ToUtf8(units);
}

Bytes NetReadBuffer::GetFixLenBytes()
{
    // The filled end counts here as well as the limit, whichever comes first.
    const i32 end = std::min(m_nCurPos, End());
    if (end - m_nCurReadPos <= 1) {
        if (m_limit != kNoLimit)
            GoPastLimit();
        return {};
    }
    const i32 count = GetUShort();
    // The count itself is consumed by now. If 5 bytes were left before it, 3 remain, so a count of
    // 4 gives an empty result.
    if (count > end - m_nCurReadPos) {
        if (m_limit != kNoLimit)
            GoPastLimit();
        return {};
    }
    const u8* bytes = Take(count, "");
    return {bytes, bytes + count};
}

} // namespace GMClient::Network::Utility
