/*
 * Builds the table of an enumeration from the text of its declaration, then searches it by number
 * or by name. The names are views into that text, so it has to outlive the table; ENUM supplies a
 * string literal.
 */
#include "engine/base/Enum.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {

std::string_view Trimmed(std::string_view text)
{
    const std::size_t first = text.find_first_not_of(" \t\n");
    if (first == std::string_view::npos)
        return {};
    return text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

long long Number(std::string_view text)
{
    int base = 10;
    // from_chars does not accept the prefix, so it is cut off first: "0x10" gives 16.
    if (text.starts_with("0x") || text.starts_with("0X")) {
        base = 16;
        text.remove_prefix(2);
    }
    long long value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value, base);
    return value;
}

} // namespace

EnumTable::EnumTable(std::string_view declaration)
{
    long long next = 0;
    while (!declaration.empty()) {
        const std::size_t comma = std::min(declaration.find(','), declaration.size());
        std::string_view entry = Trimmed(declaration.substr(0, comma));
        declaration.remove_prefix(std::min(comma + 1, declaration.size()));
        if (entry.empty())
            continue;
        if (const std::size_t equals = entry.find('='); equals != std::string_view::npos) {
            next = Number(Trimmed(entry.substr(equals + 1)));
            entry = Trimmed(entry.substr(0, equals));
        }
        // Entries without a number count on from the one before, as in the language: "a, b = 5, c"
        // gives 0, 5 and 6.
        m_entries.push_back({next++, entry});
    }
    m_byValue = m_entries;
    // The sort is stable, so that of several names for one value Name finds the one declared
    // first.
    std::ranges::stable_sort(m_byValue, {}, &Entry::m_value);
}

std::string_view EnumTable::Name(long long value) const
{
    const auto found = std::ranges::lower_bound(m_byValue, value, {}, &Entry::m_value);
    return found != m_byValue.end() && found->m_value == value ? found->m_name : std::string_view{};
}

std::optional<long long> EnumTable::Value(std::string_view name) const
{
    const auto found = std::ranges::find(m_entries, name, &Entry::m_name);
    return found != m_entries.end() ? std::optional(found->m_value) : std::nullopt;
}

} // namespace engine
