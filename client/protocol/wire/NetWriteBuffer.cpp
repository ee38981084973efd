/*
 * Appends to a buffer that never grows and records in a flag that something did not fit. Numbers
 * and texts go through the plain PutBytes, which writes all of its bytes or none. The flag lets a
 * caller put a whole message and check once at the end, as encodeMessage does.
 */
#include "client/protocol/wire/NetWriteBuffer.h"

#include "client/protocol/wire/CTrace.h"
#include "engine/base/Text.h"

namespace GMClient::Network::Utility {

void NetWriteBuffer::AddCurPos(i32 nValue)
{
    // Added in 64 bits, because the sum could overflow an i32 before it is clamped.
    const i64 position = i64{m_nCurPos} + nValue;
    m_nCurPos = static_cast<i32>(std::clamp<i64>(position, 0, getMaxBufferLen()));
}

void NetWriteBuffer::Clear()
{
    m_bIsOverflow = false;
    MemoryBuffer::Clear();
}

void NetWriteBuffer::PutByte(u8 bValue)
{
    if (getCapability() < 1) {
        m_bIsOverflow = true;
        return;
    }
    m_OrgBuffer[static_cast<std::size_t>(m_nCurPos++)] = bValue;
}

void NetWriteBuffer::PutString(std::string_view strValue)
{
    // The count has 16 bits: a size of 65536 would be written as 0.
    if (strValue.size() > 0xFFFF) {
        m_bIsOverflow = true;
        return;
    }
    PutUShort(static_cast<u16>(strValue.size()));
    // If the text does not fit, its count stays in the buffer and only the flag tells of it.
    PutBytes({reinterpret_cast<const u8*>(strValue.data()), strValue.size()});
}

void NetWriteBuffer::PutBytes(std::span<const u8> nValue)
{
    if (m_bIsOverflow || static_cast<std::size_t>(getCapability()) < nValue.size()) {
        m_bIsOverflow = true;
        return;
    }
    std::copy(nValue.begin(), nValue.end(), m_OrgBuffer.begin() + m_nCurPos);
    m_nCurPos += static_cast<i32>(nValue.size());
}

void NetWriteBuffer::PutBytes(std::span<const u8> nValue, i32 nPos, i32 nLen)
{
    if (m_bIsOverflow || getCapability() < nLen) {
        m_bIsOverflow = true;
        return;
    }
    const i64 size = static_cast<i64>(nValue.size());
    // A range outside the source is logged and leaves the overflow flag alone. Of 10 bytes, 3 from
    // position 8 are refused, since 11 is more than 10.
    if (nPos < 0 || nLen < 0 || i64{nPos} + nLen > size) {
        CTrace::Singleton().error(
            "NetWriteBuffer PutBytes exception = {0}", Format("{0} bytes from {1} were wanted of {2}", nLen, nPos, size));
        return;
    }
    PutBytes(nValue.subspan(static_cast<std::size_t>(nPos), static_cast<std::size_t>(nLen)));
}

Bytes NetWriteBuffer::ConverString2Byte(std::string_view strValue)
{
    const std::u16string units = ToUtf16(strValue);
    // One unit more than the text needs, left at zero: two units give 6 bytes.
    Bytes bytes((units.size() + 1) * 2);
    std::memcpy(bytes.data(), units.data(), units.size() * 2);
    return bytes;
}

} // namespace GMClient::Network::Utility
