#pragma once

namespace engine {

/// Moves a value towards its target, fast at first and then ever slower, never beyond it. The velocity is the mover's
/// memory from step to step; the smoothing time is about how long the way takes.
inline float Smoothed(float value, float target, float& velocity, float smoothingTime, float step)
{
    if (step <= 0)
        return value;
    const float rate = 2 / smoothingTime;
    const float x = rate * step;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float distance = value - target;
    const float push = (velocity + rate * distance) * step;
    const float next = target + (distance + push) * decay;
    if ((distance < 0) == (next > target)) { // it would have passed the target
        velocity = 0;
        return target;
    }
    velocity = (velocity - rate * push) * decay;
    return next;
}

} // namespace engine
