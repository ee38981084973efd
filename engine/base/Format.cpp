/*
 * Turns numbers into text and puts values into the numbered places of a text. FormatList scans the
 * text once from left to right and appends to one output string; a place with a colon goes through
 * Styled, which pads the argument's own text or writes its number with fixed decimals. A place
 * that cannot be filled appends nothing, and its characters are copied as they stand.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <cmath>

namespace engine {

namespace {

template <class T>
std::string Shortest(T value)
{
    // The shortest form of a double takes at most 24 characters, so the result needs no error
    // check.
    char buffer[64];
    const auto result = std::to_chars(buffer, buffer + sizeof buffer, value);
    return {buffer, result.ptr};
}

std::string Decimals(double value, int count)
{
    // Styled lets through at most 99 decimals: the largest double then takes 309 digits, a point
    // and a sign, 410 characters in all.
    char buffer[512];
    const auto result = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed, count);
    return result.ec == std::errc{} ? std::string(buffer, result.ptr) : Shortest(value);
}

std::string Grouped(std::string number)
{
    const std::size_t first = number.starts_with('-') ? 1 : 0;
    const std::size_t point = std::min(number.find('.'), number.size());
    // Commas go in from the right, so positions still to come do not shift: "1234567.50" gets one
    // at 4, then at 1. Counting from first keeps "-123456" from becoming "-,123,456".
    for (std::size_t at = point; at > first + 3;)
        number.insert(at -= 3, ",");
    return number;
}

/// The value in the form that stands behind the colon; false when the form is unknown.
bool Styled(const FormatArg& arg, std::string_view style, std::string& out)
{
    int digits = -1;
    if (style.size() > 1) {
        const auto [end, error] = std::from_chars(style.data() + 1, style.data() + style.size(), digits);
        if (error != std::errc{} || end != style.data() + style.size() || digits < 0 || digits > 99)
            return false;
    }
    if (!arg.m_isNumber || style.empty())
        return false;
    switch (style.front()) {
    case 'D':
    case 'd': {
        if (arg.m_number != std::trunc(arg.m_number))
            return false;
        // Pads the text and not m_number, since a double cannot hold every 64-bit integer. The
        // zeros go behind the sign: -5 with D3 becomes "-005".
        std::string text = arg.m_text;
        const std::size_t first = text.starts_with('-') ? 1 : 0;
        if (static_cast<int>(text.size() - first) < digits)
            text.insert(first, static_cast<std::size_t>(digits) - (text.size() - first), '0');
        out += text;
        return true;
    }
    case 'F':
    case 'f': out += Decimals(arg.m_number, digits < 0 ? 2 : digits); return true;
    case 'N':
    case 'n': out += Grouped(Decimals(arg.m_number, digits < 0 ? 2 : digits)); return true;
    default: return false;
    }
}

} // namespace

std::string NumberText(double value) { return Shortest(value); }
std::string NumberText(float value) { return Shortest(value); }

std::string FormatList(std::string_view text, std::span<const FormatArg> args)
{
    std::string out;
    out.reserve(text.size() + 16);
    for (std::size_t at = 0; at < text.size();) {
        const char c = text[at];
        if ((c == '{' || c == '}') && at + 1 < text.size() && text[at + 1] == c) {
            out += c;
            at += 2;
            continue;
        }
        const std::size_t close = c == '{' ? text.find('}', at) : std::string_view::npos;
        if (close != std::string_view::npos) {
            const std::string_view place = text.substr(at + 1, close - at - 1);
            std::size_t index = 0;
            const auto [end, error] = std::from_chars(place.data(), place.data() + place.size(), index);
            const std::string_view rest(end, static_cast<std::size_t>(place.data() + place.size() - end));
            if (error == std::errc{} && index < args.size()) {
                const FormatArg& arg = args[index];
                if (rest.empty()) {
                    out += arg.m_text;
                    at = close + 1;
                    continue;
                }
                if (rest.starts_with(':') && Styled(arg, rest.substr(1), out)) {
                    at = close + 1;
                    continue;
                }
            }
        }
        // An unfilled place gives up only its first character, and the scan goes on right behind
        // it: in "{x {0}" the inner place is still filled.
        out += c;
        ++at;
    }
    return out;
}

} // namespace engine
