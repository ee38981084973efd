#pragma once
#include <span>
#include <vector>

#include "engine/base/Types.h"

namespace engine {

/// Whether it belongs to a script that runs from right to left, as Hebrew and Arabic do.
bool RunsLeft(char32_t character);

/// How deep each character lies in runs of the other direction: what has an odd level runs from right to left. The first letter
/// of a line gives it its own direction. It is left empty for a text that has no such script.
void FindLevels(std::span<const char32_t> text, std::vector<u8>& levels);

} // namespace engine
