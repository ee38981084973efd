/*
 * Builds the marker and compact JSON: number 7 with the word Luna gives
 * @@1{"code":7,"param":["Luna"]}, and without words param is an empty array.
 */
#include "world/core/Sentence.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/draw/TextLayout.h"

namespace World {

std::string Sentence(u32 number, const std::vector<std::string>& words)
{
    Json params = Json::array();
    for (const std::string& word : words)
        params.push_back(PlainText(word)); // A name may have markup.
    return "@@1" + Json{{"code", number}, {"param", params}}.dump();
}

} // namespace World
