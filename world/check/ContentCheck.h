#pragma once
#include <string>
#include <vector>

namespace World {

/// Reads the tables and the songs of a content folder as the game does. Returns a line for each thing that the game would pass
/// over or could not play. It begins with the file; in a table the line's number and the column follow.
std::vector<std::string> FaultsOfContent(const std::string& folder);

} // namespace World
