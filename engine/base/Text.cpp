/*
 * Converts between UTF-8, UTF-16 and code points, and trims, splits, replaces, joins and parses
 * text. The decoders share NextCodePoint, which shortens a view from the front on each call, so
 * their loops run until the view is empty. Numbers go through Whole, which accepts a text only if
 * it is a number to its last character. The views that Trim and Split return point into the
 * caller's text and must not outlive it.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

constexpr char32_t kReplacement = 0xFFFD;

/// Takes a word's length off the text, if so much of it is ASCII.
template <class Word>
bool SkipAscii(std::string_view& text)
{
    Word word = 0;
    if (text.size() < sizeof word)
        return false;
    // Copied because the text may start at an address that is not aligned for Word.
    std::memcpy(&word, text.data(), sizeof word);
    // ASCII bytes have their top bit clear, so one test covers 8 bytes for u64 and, with the mask
    // cut to 0x80808080, 4 for u32.
    if ((word & static_cast<Word>(0x8080808080808080u)) != 0)
        return false;
    text.remove_prefix(sizeof word);
    return true;
}

/// Takes the next code point off the text. A broken sequence costs the bytes that cannot belong to one.
char32_t NextCodePoint(std::string_view& text)
{
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    // The text must not be empty: its first byte is read without a check.
    const unsigned char lead = byte(0);
    std::size_t length = 1;
    char32_t value = lead;
    char32_t least = 0;
    if (lead >= 0xF0 && lead < 0xF5) {
        length = 4;
        value = lead & 0x07u;
        least = 0x10000;
    } else if (lead >= 0xE0 && lead < 0xF0) {
        length = 3;
        value = lead & 0x0Fu;
        least = 0x800;
    } else if (lead >= 0xC2 && lead < 0xE0) {
        length = 2;
        value = lead & 0x1Fu;
        least = 0x80;
    } else if (lead >= 0x80) {
        // Continuation bytes without a lead, 0xC0 and 0xC1, which could only begin overlong forms,
        // and 0xF5 upwards end here.
        text.remove_prefix(1);
        return kReplacement;
    }
    for (std::size_t i = 1; i < length; ++i) {
        if (i >= text.size() || (byte(i) & 0xC0u) != 0x80u) {
            // The byte that does not fit stays in the text: E4 BD 41 gives U+FFFD and then 'A'.
            text.remove_prefix(i);
            return kReplacement;
        }
        // Each further byte adds six bits: E4 BD A0 goes from 0x4 over 0x13D to 0x4F60.
        value = (value << 6) | (byte(i) & 0x3Fu);
    }
    text.remove_prefix(length);
    // Overlong forms, values beyond Unicode and surrogates are well formed in their bits only;
    // such a sequence is dropped whole for one U+FFFD.
    const bool isBroken = value < least || value > 0x10FFFF || (value >= 0xD800 && value < 0xE000);
    return isBroken ? kReplacement : value;
}

std::string_view WithoutPlus(std::string_view text)
{
    text = Trim(text);
    // from_chars takes no plus sign. "+5" becomes "5", while "+-5" and a lone "+" keep theirs and
    // fail.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-')
        text.remove_prefix(1);
    return text;
}

template <class T>
std::optional<T> Whole(std::string_view text)
{
    text = WithoutPlus(text);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc{} || end != text.data() + text.size() || text.empty())
        return std::nullopt;
    // from_chars also reads "inf" and "nan", which do not count as numbers here.
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(value))
            return std::nullopt;
    return value;
}

} // namespace

void AppendUtf8(std::string& text, char32_t c)
{
    // The value is not checked: surrogates and anything above 0x10FFFF are for the caller to keep
    // out.
    const auto put = [&](char32_t byte) { text += static_cast<char>(byte); };
    if (c < 0x80) {
        put(c);
    } else if (c < 0x800) {
        put(0xC0 | (c >> 6));
        put(0x80 | (c & 0x3F));
    } else if (c < 0x10000) {
        // U+20AC, for example, becomes E2 82 AC.
        put(0xE0 | (c >> 12));
        put(0x80 | ((c >> 6) & 0x3F));
        put(0x80 | (c & 0x3F));
    } else {
        put(0xF0 | (c >> 18));
        put(0x80 | ((c >> 12) & 0x3F));
        put(0x80 | ((c >> 6) & 0x3F));
        put(0x80 | (c & 0x3F));
    }
}

std::u32string ToCodePoints(std::string_view text)
{
    std::u32string result;
    result.reserve(text.size());
    while (!text.empty())
        result += NextCodePoint(text);
    return result;
}

std::u16string ToUtf16(std::string_view text)
{
    std::u16string result;
    // Enough for any input, as no sequence yields more units than it has bytes.
    result.reserve(text.size());
    while (!text.empty()) {
        char32_t c = NextCodePoint(text);
        if (c < 0x10000) {
            result += static_cast<char16_t>(c);
            continue;
        }
        // U+1F600 leaves 0xF600, whose upper ten bits give D83D and lower ten DE00.
        c -= 0x10000;
        result += static_cast<char16_t>(0xD800 + (c >> 10));
        result += static_cast<char16_t>(0xDC00 + (c & 0x3FF));
    }
    return result;
}

std::string ToUtf8(std::u16string_view text)
{
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        char32_t c = text[i];
        // A pair uses up two units, hence the ++i below; a half without its partner becomes
        // U+FFFD.
        if (c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000)
            c = 0x10000 + ((c - 0xD800) << 10) + (text[++i] - 0xDC00u);
        else if (c >= 0xD800 && c < 0xE000)
            c = kReplacement;
        AppendUtf8(result, c);
    }
    return result;
}

bool IsUtf8(std::string_view bytes)
{
    // Every text that comes over the wire passes here. Most of it is ASCII, or Chinese: three bytes each.
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(bytes[i]); };
    while (!bytes.empty()) {
        const unsigned char lead = byte(0);
        if (lead < 0x80) {
            bytes.remove_prefix(1);
            // With 15 ASCII bytes, one goes above, eight here and four below; the last two take a
            // turn of the outer loop each.
            while (SkipAscii<u64>(bytes)) {
            }
            SkipAscii<u32>(bytes);
        } else if (lead > 0xE0 && lead <= 0xEF && lead != 0xED) {
            // Checking the continuation bits is enough for these leads. E0 could be overlong and
            // ED a surrogate, so both take the slower branch.
            if (bytes.size() < 3 || (byte(1) & 0xC0u) != 0x80u || (byte(2) & 0xC0u) != 0x80u)
                return false;
            bytes.remove_prefix(3);
        } else {
            std::string_view rest = bytes;
            if (NextCodePoint(rest) == kReplacement) // a true one begins with 0xEF and has been passed above
                return false;
            bytes = rest;
        }
    }
    return true;
}

std::string ValidUtf8(std::string_view bytes)
{
    if (IsUtf8(bytes))
        return std::string(bytes);
    // The result can be longer than the input, since one broken byte turns into the three of
    // U+FFFD.
    std::string result;
    while (!bytes.empty())
        AppendUtf8(result, NextCodePoint(bytes));
    return result;
}

std::size_t Utf16Length(std::string_view text)
{
    // Counts the units ToUtf16 would produce without building them; a broken sequence counts as
    // one.
    std::size_t length = 0;
    while (!text.empty())
        length += NextCodePoint(text) < 0x10000 ? 1 : 2;
    return length;
}

std::string_view Trim(std::string_view text, std::string_view characters)
{
    const std::size_t first = text.find_first_not_of(characters);
    if (first == std::string_view::npos)
        return {};
    // Some character is left at this point, so the search from the end finds one too.
    return text.substr(first, text.find_last_not_of(characters) - first + 1);
}

std::string ToLower(std::string_view text)
{
    std::string result(text);
    // Bytes of multibyte characters lie outside the range and pass unchanged, so UTF-8 stays
    // valid.
    std::ranges::transform(result, result.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return result;
}

std::string ToUpper(std::string_view text)
{
    std::string result(text);
    std::ranges::transform(result, result.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; });
    return result;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to)
{
    std::string result;
    // An empty from skips the loop and leaves the text as it is. What was put in is not searched
    // again: "aaa" with "aa" to "b" gives "ba".
    for (std::size_t at = 0; !from.empty();) {
        const std::size_t found = text.find(from, at);
        if (found == std::string_view::npos) {
            text.remove_prefix(at);
            break;
        }
        result.append(text.substr(at, found - at)).append(to);
        at = found + from.size();
    }
    return result.append(text);
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator)
{
    std::string result;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so a later part equal to the first still gets its
        // separator.
        if (&part != &parts.front())
            result += separator;
        result += part;
    }
    return result;
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separators, Empty empty)
{
    std::vector<std::string_view> pieces;
    for (;;) {
        // "a,,b" gives "a", "" and "b", or just "a" and "b" with Drop. An empty text gives one
        // empty piece with Keep and none with Drop.
        const std::size_t end = std::min(text.find_first_of(separators), text.size());
        if (end > 0 || empty == Empty::Keep)
            pieces.push_back(text.substr(0, end));
        if (end == text.size())
            return pieces;
        text.remove_prefix(end + 1);
    }
}

namespace detail {

// Reads the full 64 bits; Parse checks the narrower range afterwards, so 200 passes here and is
// still empty as an i8.
std::optional<i64> ParseSigned(std::string_view text) { return Whole<i64>(text); }

std::optional<u64> ParseUnsigned(std::string_view text)
{
    const std::string_view plain = Trim(text);
    // from_chars takes no minus for unsigned types. "-0" still counts as 0, and "-5" is empty.
    if (plain.starts_with('-'))
        return Whole<i64>(plain) == 0 ? std::optional<u64>(0) : std::nullopt;
    return Whole<u64>(text);
}

std::optional<double> ParseDouble(std::string_view text) { return Whole<double>(text); }
// Read as a float directly, so 1e39 is out of range here although ParseDouble takes it.
std::optional<float> ParseFloat(std::string_view text) { return Whole<float>(text); }

void NotANumber(std::string_view text) { throw std::invalid_argument(Format("'{0}' is not a number of the wanted kind", text)); }

} // namespace detail

} // namespace engine
