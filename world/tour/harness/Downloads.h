#pragma once
#include <string>

namespace World {

/// The clients whose files lie in different folders share their copies of downloads in this one. Each copy is named by its hash,
/// so none can be out of date.
void ShareDownloads(const std::string& data, const std::string& shared);

} // namespace World
