/*
 * Turns text with codes in square brackets into characters that carry their look and their place
 * in the text, and prepares words that are put into such texts. ReadMarkup walks the bytes, CodeAt
 * recognises a code, and OpenCodes works out the look from those in force. StripMarkup asks the
 * same CodeAt, so both agree on what a code is. Isolated and PlainText come earlier: the isolate
 * marks they add pass through ReadMarkup and serve FindDirections, which drops them.
 */
#include "engine/draw/text/Markup.h"

#include <algorithm>
#include <array>
#include <memory_resource>
#include <optional>

#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/text/Directions.h"

namespace engine {

namespace {

constexpr std::string_view kWordJoiner = "\u2060"; // takes no room and keeps a code from being one
constexpr std::string_view kOpening = "\u2068", kClosing = "\u2069"; // of isolated words

enum class CodeKind : u8 { Color, Bold, Italic, Underline, Strike, End, EndOf };

struct Code {
    CodeKind m_kind = CodeKind::End;
    CodeKind m_ended = CodeKind::End; // what an EndOf ends
    Color m_color;
    std::size_t m_length = 0; // brackets included
};

std::optional<CodeKind> Letter(char letter)
{
    switch (letter) {
    case 'b': return CodeKind::Bold;
    case 'i': return CodeKind::Italic;
    case 'u': return CodeKind::Underline;
    case 's': return CodeKind::Strike;
    default: return std::nullopt;
    }
}

// Expects six or eight digits, as CodeAt makes sure; more would overflow the value.
std::optional<Color> HexColor(std::string_view digits)
{
    u32 value = 0;
    for (const char digit : digits) {
        const bool isNumber = digit >= '0' && digit <= '9';
        // Makes capitals small, so that FF and ff are the same.
        const char lower = static_cast<char>(digit | 0x20);
        if (!isNumber && (lower < 'a' || lower > 'f'))
            return std::nullopt;
        value = value << 4 | static_cast<u32>(isNumber ? digit - '0' : lower - 'a' + 10);
    }
    // Six digits are opaque: ff8000 becomes ff8000ff.
    if (digits.size() == 6)
        value = value << 8 | 0xff;
    const auto part = [&](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

/// The code with which the text begins, if it begins with one.
std::optional<Code> CodeAt(std::string_view text)
{
    if (!text.starts_with('['))
        return std::nullopt;
    // The longest code has eight digits and two brackets, so a lone bracket costs a short search
    // only.
    const std::size_t end = text.substr(0, 10).find(']');
    if (end == std::string_view::npos)
        return std::nullopt;
    const std::string_view inner = text.substr(1, end - 1);
    Code code{.m_length = end + 1};
    if (inner == "-")
        return code;
    if (inner.size() == 1 || (inner.size() == 2 && inner[0] == '/')) {
        const std::optional<CodeKind> kind = Letter(inner.back());
        if (!kind)
            return std::nullopt;
        code.m_kind = inner.size() == 1 ? *kind : CodeKind::EndOf;
        code.m_ended = *kind;
        return code;
    }
    if (inner.size() != 6 && inner.size() != 8)
        return std::nullopt;
    const std::optional<Color> color = HexColor(inner);
    if (!color)
        return std::nullopt;
    code.m_kind = CodeKind::Color;
    code.m_color = *color;
    return code;
}

/// The codes in force, the last one on top.
class OpenCodes {
public:
    // Takes the whole of m_room at once. As no more than kMostOpen are kept, the list never grows
    // and never needs the heap.
    OpenCodes() { m_open.reserve(kMostOpen); }

    void Take(const Code& code)
    {
        if (code.m_kind == CodeKind::End) {
            if (!m_open.empty())
                m_open.pop_back();
        } else if (code.m_kind == CodeKind::EndOf) {
            // Ends the latest of its kind, wherever it stands: after [b][i][/b] the text is still
            // italic.
            const auto last =
                std::find_if(m_open.rbegin(), m_open.rend(), [&](const Code& open) { return open.m_kind == code.m_ended; });
            // The base of a reverse iterator lies one element further on, hence the step.
            if (last != m_open.rend())
                m_open.erase(std::next(last).base());
        } else if (m_open.size() < kMostOpen) {
            m_open.push_back(code);
        }
        // Built anew from all open codes, since the end of a colour brings back the one below it.
        m_look = {};
        for (const Code& open : m_open)
            Apply(open);
    }
    const TextLook& Look() const { return m_look; }

private:
    static constexpr std::size_t kMostOpen = 32;

    void Apply(const Code& code)
    {
        m_look.m_isBold |= code.m_kind == CodeKind::Bold;
        m_look.m_isItalic |= code.m_kind == CodeKind::Italic;
        m_look.m_isUnderlined |= code.m_kind == CodeKind::Underline;
        m_look.m_isStruck |= code.m_kind == CodeKind::Strike;
        if (code.m_kind == CodeKind::Color) {
            m_look.m_color = code.m_color;
            m_look.m_hasColor = true;
        }
    }

    // The order of these three matters: the list uses the memory, which uses the room.
    alignas(Code) std::array<std::byte, kMostOpen * sizeof(Code)> m_room;
    std::pmr::monotonic_buffer_resource m_memory{m_room.data(), m_room.size()};
    std::pmr::vector<Code> m_open{&m_memory};
    TextLook m_look;
};

/// The joiner counts as a character, because it makes one emoji of several. The frame of a key around a digit does not.
bool TakesNoRoom(char32_t code)
{
    return (code < 0x20 && code != '\n' && code != '\t') || code == 0x7f ||
           (code >= 0x200b && code <= 0x200f && code != 0x200d) || (code >= 0x202a && code <= 0x202e) ||
           (code >= 0x2060 && code <= 0x206f) || code == 0x20e3 || (code >= 0xfe00 && code <= 0xfe0f) || code == 0xfeff;
}

} // namespace

// The place kept with a character is that of its first byte in the text, codes included.
void ReadMarkup(std::string_view text, bool hasMarkup, std::vector<TextCharacter>& characters)
{
    characters.clear();
    OpenCodes codes;
    for (std::size_t at = 0; at < text.size();) {
        if (hasMarkup)
            if (const std::optional<Code> code = CodeAt(text.substr(at))) {
                codes.Take(*code);
                at += code->m_length;
                continue;
            }
        // Takes a first byte and up to three that continue it, which have the form 10xxxxxx in
        // UTF-8.
        std::size_t length = 1;
        while (at + length < text.size() && length < 4 && (static_cast<u8>(text[at + length]) & 0xc0) == 0x80)
            ++length;
        // Isolate marks are let through although they take no room, because FindDirections needs
        // them.
        for (const char32_t code : ToCodePoints(text.substr(at, length)))
            if (!TakesNoRoom(code) || IsIsolateMark(code))
                characters.push_back({code, static_cast<int>(at), codes.Look()});
        at += length;
    }
}

std::string StripMarkup(std::string_view text)
{
    std::string stripped;
    stripped.reserve(text.size());
    while (!text.empty()) {
        if (const std::optional<Code> code = CodeAt(text)) {
            text.remove_prefix(code->m_length);
        } else {
            // Going by bytes splits no character wrongly, as a bracket's byte never occurs inside
            // a longer UTF-8 character.
            stripped += text.front();
            text.remove_prefix(1);
        }
    }
    return stripped;
}

// Keeps words that run left, or hold unpaired marks, from turning the text around them. Others
// come back unchanged.
std::string Isolated(std::string_view words)
{
    int open = 0; // isolates; a player may have written one, or only half of it
    const auto turnsOthers = [&](char32_t code) {
        open += code == kIsolate ? 1 : code == kIsolateEnd ? -1 : 0;
        return open < 0 || (open == 0 && RunsLeft(code));
    };
    // The search must come first, since it counts the open marks that the second test reads.
    if (std::ranges::none_of(ToCodePoints(words), turnsOthers) && open == 0)
        return std::string(words);
    const std::string bare = Replace(Replace(words, kOpening, ""), kClosing, "");
    // Each line gets its own pair, because FindDirections ends a part at a line break only when no
    // isolate is open.
    return Format("{0}{1}{2}", kOpening, Replace(bare, "\n", Format("{0}\n{1}", kClosing, kOpening)), kClosing);
}

// With the joiner behind its bracket, [b] has four bytes inside instead of one and is no code.
// ReadMarkup later drops the joiner.
std::string PlainText(std::string_view words)
{
    // Every bracket, since a code may be completed by what stands after these words.
    return Isolated(Replace(words, "[", std::string("[") + std::string(kWordJoiner)));
}

} // namespace engine
