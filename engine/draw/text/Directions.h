#pragma once
#include <vector>

#include "engine/draw/text/Markup.h"

namespace engine {

/// Whether it belongs to a script that runs from right to left, as Hebrew and Arabic do.
bool RunsLeft(char32_t character);

/// Marks that nobody sees: one that counts as a Latin letter, and the two around words that are isolated.
bool IsDirectionMark(char32_t character);

struct Directions {
    bool m_runsLeft = false; // the text as a whole, by its first letter that is not isolated
    u8 m_deepest = 0; // the highest level; 0 when all of the text runs to the right
};

/// Finds the characters' levels, and drops the marks that were there only for them.
Directions FindDirections(std::vector<TextCharacter>& characters);

} // namespace engine
