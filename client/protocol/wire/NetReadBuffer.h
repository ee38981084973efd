#pragma once
#include <span>

#include "client/protocol/wire/MemoryBuffer.h"

namespace GMClient::Network::Utility {

/// Reads what NetWriteBuffer wrote. Messages with FIELDS do not need the getters: they are for scripts, and for
/// messages that bring another's bytes along.
class NetReadBuffer final : public MemoryBuffer {
public:
    using MemoryBuffer::MemoryBuffer; // bytes brought along: readable, though nothing is "filled"

    /// Bytes that are there to be read, all of them.
    static NetReadBuffer Filled(Bytes bytes);

    u8* getRealBuffer() { return m_OrgBuffer.data(); }
    i32 getMaxDataPostion() const { return m_nCurPos; } // the end of what was filled in
    void setMaxDataPostion(i32 value);
    i32 getPostion() const { return m_nCurReadPos; }
    void setPostion(i32 value) { m_nCurReadPos = std::clamp(value, 0, m_nCurPos); }
    i32 remaining() const { return m_nCurPos - m_nCurReadPos; }
    bool hasRemaining() const { return m_nCurReadPos < m_nCurPos; }
    void Clear() override;
    void Settle(); // moves what is unread to the front

    u8 GetByte();
    bool GetBool() { return GetByte() != 0; }
    i16 GetShort();
    u16 GetUShort();
    i32 GetInt();
    u32 GetUInt();
    i64 GetInt64();
    u64 GetUInt64();
    float GetFloat();
    std::string GetPerfixString(); // a count, then UTF-8
    std::string GetUTF8String();
    std::string FixLenString(i32 nLen); // so many bytes of UTF-16
    Bytes GetFixLenBytes(); // a count, then bytes; empty when they are not all there

    /// Until the end of a frame: the first read past it makes the rest unreadable and is remembered. Without a
    /// limit each read past the bytes is logged and gives nothing.
    void Limit(i32 end);
    void EndLimit();
    bool IsPastLimit() const { return m_isPastLimit; }

    /// For archives: what may be read from here on, and how far they came.
    std::span<const u8> Readable() const { return {m_OrgBuffer.data() + m_nCurReadPos, m_OrgBuffer.data() + End()}; }
    void Skip(std::size_t count) { m_nCurReadPos += static_cast<i32>(count); }
    void GoPastLimit();

private:
    static constexpr i32 kNoLimit = -1;

    i32 End() const { return m_limit == kNoLimit ? getMaxBufferLen() : m_limit; }
    const u8* Take(i32 count, const char* logText);
    template <class T>
    T Number(const char* logText);
    std::string Text(const char* logText);

    i32 m_nCurReadPos = 0;
    i32 m_limit = kNoLimit;
    bool m_isPastLimit = false;
};

} // namespace GMClient::Network::Utility
