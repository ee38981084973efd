#pragma once
#include "engine/base/Fields.h"

namespace engine {

/// A smooth curve through points with slopes. Without points it is the straight line from 0 to 1.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        float inTangent = 0, outTangent = 0; // an infinite one holds the value until the next key
        FIELDS(time, value, inTangent, outTangent)
    };
    std::vector<Key> keys; // by their time
    FIELDS(keys)

    float Evaluate(float time) const; // before the first and after the last key: that key's value
};

} // namespace engine
