#pragma once
#include <string>
#include <vector>

namespace World {

class Finger;

/// Touches nothing until the open room keeps what every room promises (BrokenPromises), but for some seconds at most.
/// Returns the promises that are still broken.
std::vector<std::string> BrokenAtRest(Finger& finger);

} // namespace World
