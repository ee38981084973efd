#pragma once
#include <string>

namespace World {

/// Takes each way that leads somewhere from each place, and walks back with the back key. A way is named ways/place/way, and the
/// filter has parts of such names between stars.
///
/// The city shows where each way leads. Elsewhere it has to lead there as well, or the player is told why not. Nobody loses
/// company without having been asked. Each step back closes something, until she is where she came from, or in the city.
bool WalkWays(const std::string& content, const std::string& folder, const std::string& filter);

} // namespace World
