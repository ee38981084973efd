/*
 * Turns a text such as "300-800ms" into the bounds of a delay in seconds.
 */
#include "world/net/SlowLink.h"

#include "engine/base/Text.h"

namespace World {

using namespace engine;

/* static */ std::optional<SlowLink> SlowLink::From(std::string_view text)
{
    const std::size_t dash = text.find('-');
    if (!text.ends_with("ms") || dash == text.npos)
        return {};
    const std::optional<int> least = Parse<int>(text.substr(0, dash));
    // In "300-800ms" the length 9, less 3 for the dash's place and 3 for "-ms", leaves the 3
    // digits "800".
    const std::optional<int> most = Parse<int>(text.substr(dash + 1, text.size() - dash - 3));
    if (!least || !most || *least < 0 || *most < *least)
        return {};
    return SlowLink(*least / 1000.0, *most / 1000.0);
}

} // namespace World
