/*
 * Builds the full tab-separated text of a table from the few columns a test names and hands it to
 * ConfigAssetItem. Names are checked against the known tables and their columns, so a typing error
 * throws instead of testing empty cells.
 */
#include "tests/client/config/TableFixture.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"

void GiveTable(std::string_view name, std::string_view columns, std::initializer_list<std::string_view> rows)
{
    const std::span<const config::KnownTable> all = config::KnownTable::All();
    const auto table = std::ranges::find(all, name, &config::KnownTable::m_name);
    if (table == all.end())
        throw std::out_of_range(Format("no table {0}", name));
    const std::vector<std::string_view> known = table->m_columns().Names();

    // Data starts on the second line, so the first needs no real names.
    std::string text = "header\n";
    for (std::string_view row : rows) {
        std::vector<std::string> cells(known.size());
        const std::vector<std::string_view> given = Split(row, " ", Empty::Drop);
        std::size_t next = 0;
        for (std::string_view column : Split(columns, " ")) {
            const auto place = std::ranges::find(known, column);
            if (place == known.end())
                throw std::out_of_range(Format("no column {0}", column));
            // Throws when a row has fewer cells than there are columns.
            const std::string_view cell = given.at(next++);
            cells[static_cast<std::size_t>(place - known.begin())] = cell == "-" ? "" : cell;
        }
        text += Join(cells, "\t") + '\n';
    }
    ConfigAssetItem::Singleton().SetConfig(std::string(name), text);
}
