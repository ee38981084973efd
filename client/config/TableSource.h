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

    explicit TableSource(Find find);
    ~TableSource();
    TableSource(const TableSource&) = delete;

    const Find m_find;

private:
    const TableSource* const m_outer;
};

} // namespace config
