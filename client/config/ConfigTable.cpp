#include "client/config/ConfigTable.h"

#include <charconv>

namespace {

template <class T>
void Set(void* value, std::string_view cell)
{
    // The commonest cell is a plain number; white space and signs take the longer road.
    T number{};
    const char* end = cell.data() + cell.size();
    const auto result = std::from_chars(cell.data(), end, number);
    *static_cast<T*>(value) = result.ec == std::errc{} && result.ptr == end ? number : ParseOrZero<T>(cell);
}

} // namespace

void RowReader::Begin(std::string_view line)
{
    m_rest = line;
    m_column = 0;
    m_isAtEnd = false;
}

std::string_view RowReader::Next()
{
    if (m_isAtEnd)
        throw std::out_of_range(Format("column {0} is missing", m_column));
    ++m_column;
    const void* tab = std::memchr(m_rest.data(), '\t', m_rest.size());
    const std::size_t length = tab ? static_cast<std::size_t>(static_cast<const char*>(tab) - m_rest.data()) : m_rest.size();
    const std::string_view cell = m_rest.substr(0, length);
    m_isAtEnd = !tab;
    m_rest.remove_prefix(tab ? length + 1 : length);
    return cell;
}

void RowReader::Number(void* value, NumberKind kind)
{
    const std::string_view cell = Next();
    switch (kind) {
    case NumberKind::Bool: *static_cast<bool*>(value) = ParseOrZero<i32>(cell) != 0; break;
    case NumberKind::U8: Set<u8>(value, cell); break;
    case NumberKind::I8: Set<i8>(value, cell); break;
    case NumberKind::U16: Set<u16>(value, cell); break;
    case NumberKind::I16: Set<i16>(value, cell); break;
    case NumberKind::U32: Set<u32>(value, cell); break;
    case NumberKind::I32: Set<i32>(value, cell); break;
    case NumberKind::U64: Set<u64>(value, cell); break;
    case NumberKind::I64: Set<i64>(value, cell); break;
    case NumberKind::F32: Set<float>(value, cell); break;
    case NumberKind::F64: Set<double>(value, cell); break;
    }
}

bool Lines::Next(std::string_view& line)
{
    while (!m_rest.empty()) {
        const std::size_t end = std::min(m_rest.find_first_of("\r\n"), m_rest.size());
        line = m_rest.substr(0, end);
        m_rest.remove_prefix(std::min(end + 1, m_rest.size()));
        if (!line.empty())
            return true;
    }
    return false;
}

void config::RefuseTable(std::string_view name, std::string_view why)
{
    throw std::runtime_error(Format("table {0} cannot be used: {1}", name, why));
}

void config::RefuseRow(std::string_view name, int row, const std::exception& error)
{
    const std::string text = Format("table {0} cannot be used: row {1}: {2}", name, row, error.what());
    Log::Write(LogLevel::Error, text);
    throw std::runtime_error(text);
}
