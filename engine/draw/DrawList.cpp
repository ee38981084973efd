/*
 * Packs a colour into one number with red in the lowest byte; a part of 0.5 becomes 128, and 2
 * becomes 255.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>
#include <cmath>

namespace engine {

u32 Packed(const Color& color)
{
    const auto byte = [](float part) { return static_cast<u32>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

} // namespace engine
