/*
 * Moves texts, raw bytes and list counts between records and a bounded stretch of memory. Reader
 * and writer mirror each other: EnterList handles the 16-bit count, and the bytes of a text follow
 * it.
 */
#include "client/protocol/wire/WireArchive.h"

#include "engine/base/Text.h"

namespace GMClient::Network {

[[gnu::flatten]] void WireReader::Text(std::string& value)
{
    // The argument is ignored when reading. The result is a count whose bytes are all there, or 0,
    // so m_at can move on without another check.
    const std::size_t count = EnterList(0);
    const std::string_view bytes(reinterpret_cast<const char*>(m_at), count);
    m_at += count;
    if (IsUtf8(bytes))
        value.assign(bytes.data(), count);
    else
        value = ValidUtf8(bytes);
}

void WireReader::Raw(u8* bytes, std::size_t count)
{
    if (!HasRoom(count))
        return RunOut();
    std::copy_n(m_at, count, bytes);
    m_at += count;
}

std::size_t WireReader::EnterList(std::size_t)
{
    u16 count = 0;
    Copy<Mode::Reading>(count);
    if (HasRoom(count)) // an element has one byte at least
        return count;
    RunOut();
    return 0;
}

[[gnu::flatten]] void WireWriter::Text(std::string& value)
{
    const std::size_t count = EnterList(value.size());
    Raw(reinterpret_cast<u8*>(value.data()), count);
}

void WireWriter::Raw(u8* bytes, std::size_t count)
{
    if (!HasRoom(count))
        return RunOut();
    u8* const to = std::exchange(m_at, m_at + count);
    std::copy_n(bytes, count, to);
}

std::size_t WireWriter::EnterList(std::size_t count)
{
    // Checked before the cast, which would turn 65536 into 0.
    if (count > 0xFFFF)
        RunOut();
    u16 wire = static_cast<u16>(count);
    Copy<Mode::Writing>(wire);
    return count;
}

} // namespace GMClient::Network
