#pragma once
#include "client/core/Core.h"

namespace GMClient::Network::Utility {

/// Bytes of a fixed size with a position: how many were written, or how many there are to read.
class MemoryBuffer {
public:
    explicit MemoryBuffer(i32 len) : MemoryBuffer(Bytes(len > 0 ? static_cast<std::size_t>(len) : 0)) {}
    explicit MemoryBuffer(Bytes Buffer) : m_OrgBuffer(std::move(Buffer)) {}
    virtual ~MemoryBuffer() = default;

    /// Everything is zero again, and the position too.
    virtual void Clear()
    {
        std::ranges::fill(m_OrgBuffer, u8{0});
        m_nCurPos = 0;
    }

    i32 getCapability() const { return getMaxBufferLen() - m_nCurPos; }
    i32 getMaxBufferLen() const { return static_cast<i32>(m_OrgBuffer.size()); }
    u8* getOrgBuffer() { return m_OrgBuffer.data(); }
    const u8* getOrgBuffer() const { return m_OrgBuffer.data(); }

protected:
    Bytes m_OrgBuffer;
    i32 m_nCurPos = 0; // always within the bytes
};

} // namespace GMClient::Network::Utility
