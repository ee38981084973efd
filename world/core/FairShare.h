#pragma once
#include <algorithm>
#include <vector>

#include "client/core/Core.h"

namespace World {

/// Drops an entry of a list that several players fill, if it is full: the oldest of whoever has most of them. So nobody pushes
/// out what the others have written.
template <class T>
void MakeRoom(std::vector<T>& entries, std::size_t most, u32 T::*owner)
{
    const auto countOfOwner = [&](const T& entry) { return std::ranges::count(entries, entry.*owner, owner); };
    if (entries.size() >= most)
        entries.erase(std::ranges::max_element(entries, {}, countOfOwner));
}

} // namespace World
