#pragma once

namespace engine {

bool IsSpace(char32_t character);

/// Whether a line may end before the second of two neighbours. Words stay whole, and no line begins with a full stop.
bool MayBreakBetween(char32_t before, char32_t after);

} // namespace engine
