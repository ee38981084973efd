#include <doctest/doctest.h>

#include <chrono>

#include <malloc.h>

#include "tests/Game.h"
#include "tests/config/DemoWorld.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"

namespace {

double SecondsOf(const auto& work)
{
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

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
    const std::size_t header = text.find('\n') + 1;
    std::string large = text.substr(0, header);
    for (int i = 0; i < 100; ++i)
        large += text.substr(header);
    return large;
}

} // namespace

TEST_SUITE_BEGIN("bench");

TEST_CASE("all tables are read at no less than a third of the speed of splitting their text" * doctest::skip())
{
    std::vector<std::pair<std::string, std::string>> texts;
    {
        Game game;
        DemoWorld::LoadTables();
        for (const config::KnownTable& table : config::KnownTable::All())
            texts.emplace_back(table.m_name, HundredTimes(ConfigText(table.m_name)->m_text));
    }
    // Rows take the memory that earlier runs gave back: what the kernel asks for fresh pages is not the reader's doing.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);

    double split = 1, read = 1;
    std::size_t cells = 0, bytes = 0;
    for (int run = 0; run < 7; ++run) {
        Game game;
        for (const auto& [name, text] : texts)
            ConfigAssetItem::Singleton().SetConfig(name, text);
        cells = bytes = 0;
        split = std::min(split, SecondsOf([&] {
            for (const auto& [name, text] : texts)
                cells += SplitCells(text);
        }));
        read = std::min(read, SecondsOf([&] {
            for (const config::KnownTable& table : config::KnownTable::All())
                table.m_read();
        }));
        for (const auto& [name, text] : texts)
            bytes += text.size();
    }
    MESSAGE(Format("{0} tables, {1:N0} cells, {2:F1} MB: split in {3:F2} ms, read in {4:F2} ms", texts.size(), cells,
                   bytes / 1e6, split * 1e3, read * 1e3));
    CHECK(read < 3 * split);
}

TEST_SUITE_END();
