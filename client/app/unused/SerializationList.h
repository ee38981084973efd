#pragma once
#include "client/core/Core.h"

/// A list that can stand where a template or a file wants a record.
template <class T>
struct SerializationList {
    std::vector<T> target;
    FIELDS(target)

    const std::vector<T>& ToList() const { return target; }
};
