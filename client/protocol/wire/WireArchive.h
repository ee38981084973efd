#pragma once
#include <span>

#include "client/core/Core.h"

namespace GMClient::Network {

// The form that records have between client and server: numbers little-endian, a text as its count of bytes and
// UTF-8, a list or map as its count and the elements. Counts have 16 bits.

/// Reads records from bytes, and never past their end. A key that comes twice in a map that rejects it raises
/// a RepeatedKey.
class WireReader final : public Archive {
public:
    struct RepeatedKey : std::runtime_error {
        RepeatedKey() : std::runtime_error("a key came twice") {}
    };

    explicit WireReader(std::span<const u8> bytes) : Archive(Mode::Reading), m_begin(const_cast<u8*>(bytes.data()))
    {
        m_at = m_begin; // reading leaves the bytes as they are
        m_end = m_begin + bytes.size();
    }

    std::size_t Used() const { return static_cast<std::size_t>(m_at - m_begin); }
    bool IsShort() const { return m_hasRunOut; } // a read went past the end

    void Text(std::string& value) override;
    void Raw(u8* bytes, std::size_t count) override;
    std::size_t EnterList(std::size_t) override;
    void Repeated() override { throw RepeatedKey(); }

private:
    u8* const m_begin;
};

/// Writes records into a place of a fixed size; Ok() is false once something did not fit.
class WireWriter final : public Archive {
public:
    explicit WireWriter(std::span<u8> space) : Archive(Mode::Writing), m_begin(space.data())
    {
        m_at = m_begin;
        m_end = m_begin + space.size();
    }

    std::size_t Used() const { return static_cast<std::size_t>(m_at - m_begin); }

    void Text(std::string& value) override;
    void Raw(u8* bytes, std::size_t count) override;
    std::size_t EnterList(std::size_t count) override;

private:
    u8* const m_begin;
};

/// A record's bytes on their own, for messages that carry a record as plain bytes.
template <class T>
Bytes ToBytes(const T& record)
{
    Bytes bytes(0xFFFF);
    WireWriter writer(bytes);
    writer(const_cast<T&>(record));
    if (!writer.Ok())
        throw std::length_error("a record of more than 65535 bytes");
    bytes.resize(writer.Used());
    return bytes;
}

/// The same back; false when the bytes end too early.
template <class T>
bool FromBytes(std::span<const u8> bytes, T& record)
{
    WireReader reader(bytes);
    reader(record);
    return reader.Ok();
}

} // namespace GMClient::Network
