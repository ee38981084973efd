/*
 * Reads and writes message fields over a borrowed span, with a cursor that moves from m_begin
 * towards m_end. Texts and lists carry a u16 count in front. The first field that does not fit
 * pulls the end back to the cursor and reports a failure, so later fields that need bytes fail
 * too.
 */
#include "client/net/WireArchive.h"

#include "engine/base/Text.h"

namespace GMClient::Network {

WireReader::WireReader(std::span<const u8> bytes) : Archive(Mode::Reading), m_begin(const_cast<u8*>(bytes.data()))
{
    m_at = m_begin;                                            // reading leaves the bytes as they are
    m_end = m_begin + bytes.size();
}

void WireReader::RunShort()
{
    m_isShort = true;
    m_end = m_at;                                              // so that no later, smaller field succeeds
    Fail();
}

void WireReader::Text(std::string& value)
{
    // The argument plays no part in reading. A count that fails comes back as 0, so no bytes are
    // taken for the text.
    const std::size_t count = EnterList(0);
    value = ValidUtf8({reinterpret_cast<const char*>(m_at), count});
    m_at += count;
}

void WireReader::Raw(u8* bytes, std::size_t count)
{
    if (count > Left())
        return RunShort();
    std::copy_n(m_at, count, bytes);
    m_at += count;
}

std::size_t WireReader::EnterList(std::size_t)
{
    u16 count = 0;
    if (Left() >= sizeof count) {
        std::memcpy(&count, m_at, sizeof count);
        m_at += sizeof count;
        if (count <= Left())                                   // an element has one byte at least
            return count;
    }
    RunShort();
    return 0;
}

WireWriter::WireWriter(std::span<u8> space) : Archive(Mode::Writing), m_begin(space.data())
{
    m_at = m_begin;
    m_end = m_begin + space.size();
}

void WireWriter::RunFull()
{
    m_end = m_at;
    Fail();
}

void WireWriter::Text(std::string& value)
{
    if (EnterList(value.size()) == value.size())
        Raw(reinterpret_cast<u8*>(value.data()), value.size());
}

void WireWriter::Raw(u8* bytes, std::size_t count)
{
    if (count > static_cast<std::size_t>(m_end - m_at))
        return RunFull();
    std::copy_n(bytes, count, m_at);
    m_at += count;
}

std::size_t WireWriter::EnterList(std::size_t count)
{
    const u16 wire = static_cast<u16>(count);
    // A count above 65535 would be cut: 70000 turns into 4464, differs from the original and is
    // refused before anything is written.
    if (count != wire || static_cast<std::size_t>(m_end - m_at) < sizeof wire) {
        RunFull();
        // Text skips its bytes on the 0; with a count that fits, its Raw finds no space left.
        return count == wire ? count : 0;
    }
    std::memcpy(m_at, &wire, sizeof wire);
    m_at += sizeof wire;
    return count;
}

} // namespace GMClient::Network
