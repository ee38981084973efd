#include "engine/draw/text/Directions.h"

#include <algorithm>

#include <fribidi.h>

namespace engine {

namespace {

Directions FindLevels(std::vector<TextCharacter>& characters)
{
    // A line break ends no paragraph here, and a wide space, which may keep the place of an emoji, is no end of a line.
    constexpr FriBidiChar kObject = 0xfffc;
    std::vector<FriBidiChar> codes;
    for (const TextCharacter& character : characters)
        codes.push_back(character.m_code == '\n' || character.m_code == U'　' ? kObject : character.m_code);
    const auto count = static_cast<FriBidiStrIndex>(codes.size());
    std::vector<FriBidiCharType> types(codes.size());
    std::vector<FriBidiBracketType> brackets(codes.size());
    std::vector<FriBidiLevel> levels(codes.size());
    fribidi_get_bidi_types(codes.data(), count, types.data());
    fribidi_get_bracket_types(codes.data(), count, types.data(), brackets.data());
    FriBidiParType own = FRIBIDI_PAR_ON;
    const FriBidiLevel depth = fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &own, levels.data());
    if (depth == 0) // There was no memory.
        return {};
    for (std::size_t i = 0; i < levels.size(); ++i)
        characters[i].m_level = static_cast<u8>(levels[i]);
    return {FRIBIDI_IS_RTL(own) != 0, static_cast<u8>(depth - 1)};
}

} // namespace

bool RunsLeft(char32_t character)
{
    return character >= 0x590 && FRIBIDI_IS_RTL(fribidi_get_bidi_type(character)); // Most texts have no others.
}

bool IsDirectionMark(char32_t character) { return character == 0x200e || character == 0x2068 || character == 0x2069; }

Directions FindDirections(std::vector<TextCharacter>& characters)
{
    const bool mayTurn = std::ranges::any_of(characters, RunsLeft, &TextCharacter::m_code);
    const Directions found = mayTurn ? FindLevels(characters) : Directions();
    std::erase_if(characters, [](const TextCharacter& character) { return IsDirectionMark(character.m_code); });
    return found;
}

} // namespace engine
