#pragma once
#include <algorithm>

#include "engine/assets/Assets.h"

namespace World {

/// From now on, every asset whose location contains one of the texts fails to load.
inline void LoseFiles(std::vector<std::string> parts)
{
    engine::Assets::SetLocationHook([parts](const std::string& url, const engine::AssetInfo&) {
        const bool isLost = std::ranges::any_of(parts, [&](const std::string& part) { return url.find(part) != url.npos; });
        return isLost ? std::string("/dev/null/lost") : url;
    });
}

} // namespace World
