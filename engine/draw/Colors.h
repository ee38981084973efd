#pragma once
#include "engine/base/Types.h"

namespace engine {

/// One tinted with the other, alpha included.
constexpr Color Times(const Color& one, const Color& other)
{
    return {one.r * other.r, one.g * other.g, one.b * other.b, one.a * other.a};
}

} // namespace engine
