#include "world/core/Sentence.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"

namespace World {

std::string Sentence(u32 number, const std::vector<std::string>& words)
{
    return "@@1" + Json{{"code", number}, {"param", words}}.dump();
}

} // namespace World
