/*
 * Loads each design table from its text file when it is first asked for and keeps it as long as
 * the Tables object lives.
 */
#include "world/core/Tables.h"

#include "client/config/TableSource.h"
#include "engine/assets/Assets.h"
#include "engine/io/Files.h"

namespace World {

config::TableSource::Find TableTexts(std::string content)
{
    return [content](std::string_view name) -> Shared<const TextAsset> {
        std::optional<std::string> text = Files::Read(Format("{0}/config/{1}.txt", content, name));
        return text ? MakeShared<const TextAsset>(TextAsset{std::string(name), std::move(*text)}) : nullptr;
    };
}

const void* Tables::Find(std::string_view name, std::shared_ptr<const void> (*make)())
{
    // The key is only a view, so the name must outlive the map. If make throws, the entry stays
    // null and the next request tries again.
    std::shared_ptr<const void>& table = m_tables[name];
    if (!table) {
        // make takes no argument: the source has to be alive during the call for the table's text
        // to be found.
        const config::TableSource source(TableTexts(m_content));
        table = make();
    }
    return table.get();
}

} // namespace World
