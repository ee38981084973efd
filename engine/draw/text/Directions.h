#pragma once
#include <vector>

#include "engine/draw/text/Markup.h"

namespace engine {

/// Whether it belongs to a script that runs from right to left, as Hebrew and Arabic do.
bool RunsLeft(char32_t character);

// The marks around words that are isolated. Nobody sees them.
constexpr char32_t kIsolate = 0x2068, kIsolateEnd = 0x2069;
constexpr bool IsIsolateMark(char32_t character) { return character == kIsolate || character == kIsolateEnd; }

/// Finds the characters' levels, drops the marks that were there only for them, and returns the highest level. It is 0 when all
/// of the text runs to the right.
u8 FindDirections(std::vector<TextCharacter>& characters);

} // namespace engine
