#pragma once
#include <nlohmann/json.hpp>

#include "client/core/Core.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

// For .cpp files: lists that the data server writes, with numbers also as texts.

namespace ClientData {

/// A number, or its decimal text; an error when it is neither.
template <class T>
T JsonField(const Json& element, const char* key)
{
    const Json& value = element.at(key);
    return ParseStrict<T>(value.is_string() ? value.get<std::string>() : value.dump());
}

/// Reads the elements of a list one by one; a broken element is logged and left out. Returns null if the text is not a list. An
/// empty text is an empty list.
template <class Read>
auto ReadJsonList(std::string_view what, std::string_view text, const Read& read)
{
    std::optional<std::vector<std::invoke_result_t<const Read&, const Json&>>> list;
    Json elements = Json::array();
    try {
        if (!text.empty())
            elements = ParseJson(text);
        if (!elements.is_array())
            throw std::runtime_error("it is no list");
    } catch (const std::exception& error) {
        Log::Error("the {0} cannot be read, the old one stays: {1}", what, error.what());
        return list;
    }
    list.emplace();
    for (const Json& element : elements)
        try {
            list->push_back(read(element));
        } catch (const std::exception& error) {
            Log::Error("an entry of the {0} cannot be read and is left out: {1}", what, error.what());
        }
    return list;
}

} // namespace ClientData
