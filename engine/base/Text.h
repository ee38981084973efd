#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/Types.h"

namespace engine {

// Encodings. Reading never fails: bytes that are no UTF-8 become U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
bool IsUtf8(std::string_view bytes);
std::string ValidUtf8(std::string_view bytes);
std::u32string ToCodePoints(std::string_view text);
void AppendUtf8(std::string& text, char32_t codePoint);

/// Length in UTF-16 units: the unit of every limit that the game's data and peers count in.
std::size_t Utf16Length(std::string_view text);

std::string_view Trim(std::string_view text, std::string_view characters = " \t\r\n\v\f");
std::string ToLower(std::string_view text); // ASCII letters only
std::string ToUpper(std::string_view text);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);

enum class Empty { Keep, Drop };

/// The pieces between any of the separator characters.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators, Empty empty = Empty::Keep);

namespace detail {
std::optional<i64> ParseSigned(std::string_view text);
std::optional<u64> ParseUnsigned(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
[[noreturn]] void NotANumber(std::string_view text);
} // namespace detail

/// A decimal number with nothing but white space around it and inside the range of T; empty otherwise.
/// Fractions take a dot and an exponent whatever the system's language.
template <class T>
std::optional<T> Parse(std::string_view text)
{
    if constexpr (std::is_same_v<T, float>) {
        return detail::ParseFloat(text);
    } else if constexpr (std::is_same_v<T, double>) {
        return detail::ParseDouble(text);
    } else if constexpr (std::is_signed_v<T>) {
        const std::optional<i64> value = detail::ParseSigned(text);
        return value && std::in_range<T>(*value) ? std::optional<T>(static_cast<T>(*value)) : std::nullopt;
    } else {
        const std::optional<u64> value = detail::ParseUnsigned(text);
        return value && std::in_range<T>(*value) ? std::optional<T>(static_cast<T>(*value)) : std::nullopt;
    }
}

/// The same with 0 for anything that is no such number.
template <class T>
T ParseOrZero(std::string_view text)
{
    return Parse<T>(text).value_or(T{});
}

/// The same with an error that names the text.
template <class T>
T ParseStrict(std::string_view text)
{
    if (const std::optional<T> value = Parse<T>(text))
        return *value;
    detail::NotANumber(text);
}

} // namespace engine
