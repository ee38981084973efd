#pragma once
#include <array>
#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Enum.h"
#include "engine/base/Types.h"

namespace engine {

/// Numbers in their shortest exact decimal form, with a dot whatever the system's language.
std::string NumberText(double value);
std::string NumberText(float value);

inline std::string ToText(std::string_view value) { return std::string(value); }
inline std::string ToText(const char* value) { return value ? value : ""; }
inline std::string ToText(const std::string& value) { return value; }
inline std::string ToText(bool value) { return value ? "True" : "False"; }
inline std::string ToText(float value) { return NumberText(value); }
inline std::string ToText(double value) { return NumberText(value); }
template <std::integral T>
std::string ToText(T value)
{
    return std::to_string(value);
}
template <class E>
requires std::is_enum_v<E> std::string ToText(E value)
{
    if constexpr (NamedEnum<E>)
        return TextOf(value);
    else
        return std::to_string(static_cast<long long>(value));
}

/// One value for a text with places, kept with its number so that "{0:D2}" can pad it.
struct FormatArg {
    template <class T>
    FormatArg(const T& value) : m_text(ToText(value))
    {
        if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) {
            m_isNumber = true;
            m_number = static_cast<double>(value);
        }
    }

    std::string m_text;
    double m_number = 0;
    bool m_isNumber = false;
};

/// Puts values into "{0}", "{1:D2}" (padded with zeros), "{0:F1}" (decimals) and "{0:N0}" (groups of three).
/// Texts are data: a place that is unknown or broken stays as it is written, and nothing here can fail.
/// "{{" and "}}" stand for the braces themselves.
std::string FormatList(std::string_view text, std::span<const FormatArg> args);

template <class... T>
std::string Format(std::string_view text, const T&... args)
{
    return FormatList(text, std::array<FormatArg, sizeof...(T)>{FormatArg(args)...});
}

} // namespace engine
