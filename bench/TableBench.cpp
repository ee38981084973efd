/*
 * Compares reading each known table with merely splitting the same text at line ends and tabs.
 * Each table is first read at its demo size, then replaced by a hundredfold copy on which both
 * versions take turns; their times add up over all tables into one report.
 */
#include <malloc.h>

#include "bench/Bench.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"

namespace {

/// The plain version: every cell of the text, line by line.
std::size_t SplitCells(std::string_view text)
{
    std::size_t count = 0;
    std::vector<std::string_view> cells;
    const char* at = text.data();
    const char* const end = at + text.size();
    while (at < end) {
        const void* feed = std::memchr(at, '\n', static_cast<std::size_t>(end - at));
        const char* const lineEnd = feed ? static_cast<const char*>(feed) : end;
        cells.clear();
        // An empty line still gives one empty cell, and a line with one tab gives two cells. The
        // step past the last cell also skips the line feed.
        for (;;) {
            const void* tab = std::memchr(at, '\t', static_cast<std::size_t>(lineEnd - at));
            const char* const cellEnd = tab ? static_cast<const char*>(tab) : lineEnd;
            cells.emplace_back(at, cellEnd);
            at = cellEnd + 1;
            if (!tab)
                break;
        }
        count += cells.size();
    }
    return count;
}

std::string HundredTimes(const std::string& text)
{
    // The header line is kept once. A header and 3 rows become a header and 300 rows, provided the
    // text ends in a line feed; otherwise the last row of one copy would join the first of the
    // next.
    const std::size_t header = text.find('\n') + 1;
    std::string large = text.substr(0, header);
    for (int i = 0; i < 100; ++i)
        large += text.substr(header);
    return large;
}

} // namespace

TEST_CASE("all tables are read at no less than a third of the speed of splitting their text")
{
    Game game;
    DemoContent::LoadTables();
    // The rows of such long tables would come on fresh pages in each turn, and the system would take longer than the reading.
    constexpr int kLargest = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, kLargest);
    mallopt(M_TRIM_THRESHOLD, kLargest);
    Times times;
    std::size_t allCells = 0;
    for (const config::KnownTable& table : config::KnownTable::All()) {
        const std::size_t demoRows = table.m_read();
        ConfigAssetItem::Singleton().SetConfig(std::string(table.m_name), HundredTimes(ConfigText(table.m_name)->m_text));
        // Fetched again after SetConfig, so that the splitting sees the enlarged text.
        const std::string_view text = ConfigText(table.m_name)->m_text;
        std::size_t cells = 0, rows = 0;
        times += InTurns(
            30, [&] { cells = SplitCells(text); }, [&] { rows = table.m_read(); });
        REQUIRE(rows == 100 * demoRows);
        allCells += cells;
    }
    Report(Format("reading {0} tables, {1:N0} cells", config::KnownTable::All().size(), allCells).c_str(), 3, times);
}
