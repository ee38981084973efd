#pragma once
#include "client/core/Core.h"

namespace World {

/// A text that each client puts into its own language: the number is the key of the sentence, the words stand in its places.
std::string Sentence(u32 number, const std::vector<std::string>& words = {});

} // namespace World
