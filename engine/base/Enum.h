#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

/// ENUM(Name, type, a, b = 5, c): an enumeration whose values know their names.
/// Values are left out, decimal or hexadecimal numbers.
#define ENUM(Name, Type, ...)                                                                                                    \
    enum class Name : Type { __VA_ARGS__ };                                                                                      \
    constexpr std::string_view EnumText(Name) { return #__VA_ARGS__; }

/// The same inside a class.
#define CLASS_ENUM(Name, Type, ...)                                                                                              \
    enum class Name : Type { __VA_ARGS__ };                                                                                      \
    friend constexpr std::string_view EnumText(Name) { return #__VA_ARGS__; }

namespace engine {

/// Names and numbers of one enumeration, in the order of declaration.
class EnumTable {
public:
    struct Entry {
        long long m_value;
        std::string_view m_name;
    };

    explicit EnumTable(std::string_view declaration);

    const std::vector<Entry>& Entries() const { return m_entries; }
    std::string_view Name(long long value) const; // empty when there is none
    std::optional<long long> Value(std::string_view name) const;

private:
    std::vector<Entry> m_entries; // as declared
    std::vector<Entry> m_byValue; // sorted, for the look-up
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e)
{
    EnumText(e);
};

template <NamedEnum E>
const EnumTable& TableOf()
{
    static const EnumTable table{EnumText(E{})};
    return table;
}

/// The value's name; empty when the enumeration has none for it.
template <NamedEnum E>
std::string_view NameOf(E value)
{
    return TableOf<E>().Name(static_cast<long long>(value));
}

/// The value's name, or its number when it has none: for logs.
template <NamedEnum E>
std::string TextOf(E value)
{
    const std::string_view name = NameOf(value);
    return name.empty() ? std::to_string(static_cast<long long>(value)) : std::string(name);
}

template <NamedEnum E>
std::optional<E> FromName(std::string_view name)
{
    const std::optional<long long> value = TableOf<E>().Value(name);
    return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}

} // namespace engine
