/*
 * Finds the folder of the demo world's content and reads its files, either into the client's
 * loader and texts or as plain cells. A table goes by its file name without the ending, in
 * LoadTables as in Read. Read does not use the client's row types, so its cells can serve to check
 * what those make of the same file.
 */
#include "tests/client/config/DemoContent.h"

#include <filesystem>

#include "client/config/ConfigAssetItem.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"

namespace fs = std::filesystem;

std::string DemoContent::Folder()
{
    // The search starts at the program's own folder and climbs, so the working directory does not
    // matter. From /a/build/bin it tries that, /a/build and /a, and ends at the root, which has no
    // relative path.
    fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();
    for (; folder.has_relative_path(); folder = folder.parent_path())
        if (fs::exists(folder / "world" / "content"))
            return (folder / "world" / "content").string();
    throw std::runtime_error("the folder world/content was not found above the program");
}

void DemoContent::LoadTables()
{
    for (const fs::directory_entry& file : fs::directory_iterator(Folder() + "/config"))
        if (file.path().extension() == ".txt")
            ConfigAssetItem::Singleton().SetConfig(file.path().stem(), engine::Files::Read(file.path()).value());
}

void DemoContent::LoadTexts()
{
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(Folder() + "/text"))
        if (file.path().extension() == ".txt")
            engine::Localization::Add(engine::Files::Read(file.path()).value());
}

DemoContent::Sheet DemoContent::Read(std::string_view table)
{
    const auto cells = [](std::string_view line) {
        const std::vector<std::string_view> parts = engine::Split(line, "\t");
        return std::vector<std::string>(parts.begin(), parts.end());
    };
    const std::string text = engine::Files::Read(Folder() + "/config/" + std::string(table) + ".txt").value();
    Sheet sheet;
    // Blank lines are dropped, also those between \r and \n, so the first line left is the header.
    for (std::string_view line : engine::Split(text, "\r\n", engine::Empty::Drop)) {
        if (sheet.m_columns.empty())
            sheet.m_columns = cells(line);
        else
            sheet.m_rows.push_back(cells(line));
    }
    return sheet;
}

std::vector<std::string> DemoContent::Sheet::Column(std::string_view name) const
{
    const auto place = std::ranges::find(m_columns, name);
    if (place == m_columns.end())
        throw std::out_of_range(engine::Format("no column {0}", name));
    std::vector<std::string> cells;
    // A row that is too short to reach the column throws here, too.
    for (const std::vector<std::string>& row : m_rows)
        cells.push_back(row.at(static_cast<std::size_t>(place - m_columns.begin())));
    return cells;
}
