#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Life.h"

namespace config {
template <class Table>
struct TableCode;
}
namespace engine {
struct TextAsset;
}

namespace World {

/// Returns a function that reads a table's text from the content folder, or null when the table is missing.
std::function<engine::Shared<const engine::TextAsset>(std::string_view)> TableTexts(std::string content);

/// The world's own copies of the design tables, read from the content folder on first use.
class Tables {
public:
    explicit Tables(std::string content) : m_content(std::move(content)) {}

    template <class Config>
    const Config& Get()
    {
        return *static_cast<const Config*>(Find(Config::kName, &config::TableCode<Config>::Make));
    }

private:
    const void* Find(std::string_view name, std::shared_ptr<const void> (*make)());

    const std::string m_content;
    std::map<std::string_view, std::shared_ptr<const void>> m_tables;
};

} // namespace World
