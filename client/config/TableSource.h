#pragma once
#include <functional>

#include "client/core/Core.h"

namespace engine {
struct TextAsset;
}

namespace config {

/// While this object lives, the tables that its thread constructs take their texts from it instead of from the
/// downloaded ones. A server uses it to keep tables of its own.
class TableSource {
public:
    using Find = std::function<Shared<const TextAsset>(std::string_view name)>;
    /// Hears of each cell that cannot be read, and of each line whose row is left out. Both lie in the table's text.
    using Hear = std::function<void(std::string_view part, const std::string& why)>;

    explicit TableSource(Find find, Hear hear = {});
    ~TableSource();
    TableSource(const TableSource&) = delete;

    const Find m_find;
    const Hear m_hear;

private:
    const TableSource* const m_outer;
};

} // namespace config
