#pragma once

namespace World {

/// The tours through the blind boxes' pages will not greet the player, as if she had seen them.
void SkipBlindBoxGuides();

} // namespace World
