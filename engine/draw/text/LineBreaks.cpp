/*
 * Decides from two neighbouring characters alone whether a line may end between them.
 */
#include "engine/draw/text/LineBreaks.h"

#include <string_view>

namespace engine {

namespace {

/// Scripts in which a line may end after any character.
bool IsIdeographic(char32_t character)
{
    return (character >= 0x2e80 && character <= 0xa4cf) || (character >= 0xac00 && character <= 0xd7af) ||
           (character >= 0xf900 && character <= 0xfaff) || (character >= 0xfe30 && character <= 0xfe4f) ||
           (character >= 0xff00 && character <= 0xffef) || (character >= 0x20000 && character <= 0x3ffff);
}

bool MayNotBegin(char32_t character)
{
    return std::u32string_view(U"　!%),.:;?]}¢°·’”…、。〃々〉》」』】〕〗〞ー！％），．：；？］｝～").find(character) !=
           std::u32string_view::npos;
}
bool MayNotEnd(char32_t character)
{
    return std::u32string_view(U"([{‘“〈《「『【〔〖〝（［｛￥$").find(character) != std::u32string_view::npos;
}

} // namespace

bool IsSpace(char32_t character) { return character == ' ' || character == '\t'; }

bool MayBreakBetween(char32_t before, char32_t after)
{
    // These bans come first, because ideographs would otherwise allow a break before a comma. A
    // space stays on the line it follows.
    if (IsSpace(after) || MayNotBegin(after) || MayNotEnd(before))
        return false;
    // 2024-05 stays whole, while well-known may part after its hyphen.
    const bool isInDate = before == '-' && after >= '0' && after <= '9';
    return IsSpace(before) || (before == '-' && !isInDate) || IsIdeographic(before) || IsIdeographic(after);
}

} // namespace engine
