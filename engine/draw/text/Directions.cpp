#include "engine/draw/text/Directions.h"

#include <algorithm>
#include <span>

#include <fribidi.h>

namespace engine {

namespace {

/// Finds them for a part that has a direction of its own, and returns the highest.
u8 FindLevels(std::span<TextCharacter> part)
{
    // A line break in here only parts a long line, and a wide space, which may keep the place of an emoji, is no end of one.
    constexpr FriBidiChar kObject = 0xfffc;
    std::vector<FriBidiChar> codes;
    for (const TextCharacter& character : part)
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
        return 0;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        part[i].m_level = static_cast<u8>(levels[i]);
        part[i].m_lineRunsLeft = FRIBIDI_IS_RTL(own) != 0;
    }
    return static_cast<u8>(depth - 1);
}

} // namespace

bool RunsLeft(char32_t character)
{
    return character >= 0x590 && FRIBIDI_IS_RTL(fribidi_get_bidi_type(character)); // Most texts have no others.
}

u8 FindDirections(std::vector<TextCharacter>& characters)
{
    u8 deepest = 0;
    int open = 0; // Isolated words go on in the next line.
    if (std::ranges::any_of(characters, RunsLeft, &TextCharacter::m_code))
        for (auto first = characters.begin(), at = first; at != characters.end(); ++at) {
            open += at->m_code == kIsolate ? 1 : at->m_code == kIsolateEnd && open > 0 ? -1 : 0;
            if ((at->m_code == '\n' && open == 0) || at + 1 == characters.end())
                deepest = std::max(deepest, FindLevels({std::exchange(first, at + 1), at + 1}));
        }
    std::erase_if(characters, [](const TextCharacter& character) { return IsIsolateMark(character.m_code); });
    return deepest;
}

} // namespace engine
