/*
 * Changes the case of letters, searches names and cuts UTF-8 text where a reader would.
 * SmallLetters widens the text to code points and lowers each one, and IsFoundBy searches the
 * result. SeenCharacters takes the borders between characters from HarfBuzz's clusters, and
 * Beginning adds up whole pieces until its UTF-16 budget is spent.
 */
#include "engine/base/Letters.h"

#include <clocale>
#include <cwctype>

#include <hb.h>

#include "engine/base/Text.h"

namespace engine {

namespace {

locale_t AllScripts()
{
    // Null when the system lacks this locale; then only SmallLetter still changes anything, and
    // only A to Z.
    static const locale_t allScripts = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return allScripts;
}

char32_t SmallLetter(char32_t letter)
{
    if (letter < 0x80) // Most are, and the system takes longer.
        return letter >= 'A' && letter <= 'Z' ? letter + ('a' - 'A') : letter;
    return AllScripts() ? towlower_l(letter, AllScripts()) : letter;
}

} // namespace

char32_t CapitalLetter(char32_t letter) { return AllScripts() ? towupper_l(letter, AllScripts()) : letter; }

std::u32string SmallLetters(std::string_view text)
{
    std::u32string small = ToCodePoints(text);
    for (char32_t& letter : small)
        letter = SmallLetter(letter);
    return small;
}

bool IsFoundBy(std::string_view name, std::u32string_view typed)
{
    // Empty typed text is found in every name.
    return SmallLetters(name).find(typed) != std::u32string::npos;
}

std::vector<std::string_view> SeenCharacters(std::string_view text)
{
    // HarfBuzz finds them before it looks for glyphs, so a font without any will do. Its rules for Hangul join single letters to
    // syllables, and treat all other scripts alike.
    static hb_font_t* const anyFont = hb_font_create(hb_face_create(hb_blob_get_empty(), 0));
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), 0, static_cast<int>(text.size()));
    // Left to right keeps the clusters ascending, which the backward walk below relies on.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, HB_SCRIPT_HANGUL);
    hb_buffer_set_flags(buffer, HB_BUFFER_FLAG_PRESERVE_DEFAULT_IGNORABLES);
    hb_shape(anyFont, buffer, nullptr, 0);
    u32 count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    std::vector<std::string_view> characters;
    std::size_t end = text.size();
    // A cluster is the byte offset where its piece starts, and the piece ends where the following
    // one starts. With clusters 0, 0, 3 in 4 bytes, the walk yields bytes 3 to 4, then 0 to 3, and
    // skips the repeated 0.
    for (u32 i = count; i-- > 0;)
        if (const std::size_t first = glyphs[i].cluster; first < end)
            characters.push_back(text.substr(first, std::exchange(end, first) - first));
    hb_buffer_destroy(buffer);
    std::ranges::reverse(characters);
    return characters;
}

bool IsSeen(std::string_view text)
{
    constexpr std::u32string_view kFillers = U"\u115f\u1160\u2800\u3164\uffa0"; // They count as letters or signs.
    // One visible code point is enough, and empty text has none.
    return std::ranges::any_of(ToCodePoints(text), [&](char32_t character) {
        switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
        case HB_UNICODE_GENERAL_CATEGORY_CONTROL:
        case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
        case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK: // It needs a letter.
        case HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR:
        case HB_UNICODE_GENERAL_CATEGORY_PARAGRAPH_SEPARATOR:
        case HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR: return false;
        default: return kFillers.find(character) == kFillers.npos;
        }
    });
}

std::string_view Beginning(std::string_view text, std::size_t units)
{
    // UTF-8 never takes fewer bytes than UTF-16 takes units, so such a text fits without shaping.
    if (text.size() <= units)
        return text;
    std::size_t length = 0;
    for (const std::string_view character : SeenCharacters(text)) {
        const std::size_t size = Utf16Length(character);
        // The budget counts UTF-16 units, the length bytes: with 3 units, a letter "a" and a
        // four-byte emoji use 1 + 2 and give 5 bytes, and the next piece stops the loop.
        if (size > units)
            break;
        units -= size;
        length += character.size();
    }
    return text.substr(0, length);
}

} // namespace engine
