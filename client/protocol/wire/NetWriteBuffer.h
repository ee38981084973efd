#pragma once
#include <span>

#include "client/protocol/wire/MemoryBuffer.h"

namespace GMClient::Network::Utility {

/// Takes frames until they are sent. What does not fit sets the overflow flag, and all but single bytes are refused
/// from then on until Clear. Messages with FIELDS do not need the put operations: they are for scripts.
class NetWriteBuffer final : public MemoryBuffer {
public:
    explicit NetWriteBuffer(i32 nlen) : MemoryBuffer(nlen) {}

    u8* getWriteBuffer() { return m_OrgBuffer.data(); }
    i32 getPostion() const { return m_nCurPos; }
    void setPostion(i32 value) { m_nCurPos = std::clamp(value, 0, getMaxBufferLen()); }
    void AddCurPos(i32 nValue);
    void Clear() override;
    bool IsOverFlow() const { return m_bIsOverflow; }
    void SetOverFlow() { m_bIsOverflow = true; }

    void PutByte(u8 bValue);
    void PutBool(bool bValue) { PutByte(bValue ? 1 : 0); }
    void PutShort(i16 value) { PutNumber(value); }
    void PutUShort(u16 value) { PutNumber(value); }
    void PutInt(i32 value) { PutNumber(value); }
    void PutUInt(u32 value) { PutNumber(value); }
    void PutInt64(i64 value) { PutNumber(value); }
    void PutUInt64(u64 value) { PutNumber(value); }
    void PutFloat(float value) { PutNumber(value); }
    void PutString(std::string_view strValue); // a count, then UTF-8
    void PutBytes(std::span<const u8> nValue);
    void PutBytes(std::span<const u8> nValue, i32 nPos, i32 nLen);

    /// UTF-16 with two zero bytes behind it.
    static Bytes ConverString2Byte(std::string_view strValue);

    /// For archives: what may be written from here on, and how far they came.
    std::span<u8> Free() { return {m_OrgBuffer.data() + m_nCurPos, static_cast<std::size_t>(getCapability())}; }
    void Skip(std::size_t count) { m_nCurPos += static_cast<i32>(count); }

private:
    template <class T>
    void PutNumber(T value)
    {
        PutBytes({reinterpret_cast<const u8*>(&value), sizeof value});
    }

    bool m_bIsOverflow = false;
};

} // namespace GMClient::Network::Utility
