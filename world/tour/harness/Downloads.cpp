/*
 * Links a client's assets folder to the shared one; it throws if something already stands at the
 * link's place.
 */
#include "world/tour/harness/Downloads.h"

#include <filesystem>

namespace World {

void ShareDownloads(const std::string& data, const std::string& shared)
{
    std::filesystem::create_directories(shared);
    std::filesystem::create_directories(data);
    // The target is absolute, because a relative one would be resolved from the data folder.
    std::filesystem::create_directory_symlink(std::filesystem::absolute(shared), data + "/assets");
}

} // namespace World
