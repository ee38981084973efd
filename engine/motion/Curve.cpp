/*
 * Evaluates a curve as cubic Hermite pieces between neighbouring keys, whose slopes are per unit
 * of time.
 */
#include "engine/motion/Curve.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Curve::Evaluate(float time) const
{
    if (keys.empty())
        return std::clamp(time, 0.0f, 1.0f);
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return keys.front().value;
    if (next == keys.end())
        return keys.back().value;
    const Key& from = *std::prev(next);
    // Tested before the blend: at the key's own time the factor of its slope is 0, and 0 times
    // infinity is not a number.
    if (std::isinf(from.outTangent) || std::isinf(next->inTangent))
        return from.value;
    const float length = next->time - from.time;
    const float t = (time - from.time) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.outTangent + (3 * t2 - 2 * t3) * next->value +
           (t3 - t2) * length * next->inTangent;
}

} // namespace engine
