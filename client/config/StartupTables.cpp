/*
 * Parses two tab-separated texts, the game config and the package config, while their objects are
 * constructed. The default constructors fetch the text and hand it to the constructors that take
 * one, so any text goes through the same parsing. A missing text or a line with too few cells ends
 * construction with a std::runtime_error that names the culprit.
 */
#include "client/config/StartupTables.h"

#include <cstdlib>

#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"

namespace {

constexpr std::string_view kGameConfig = "Config/t_qv_game_config";
constexpr std::string_view kPackageConfig = "Config/t_package_config";

/// Names a file that takes the place of the built-in packages, to run the client on other servers:
///   QUOVELLA_PACKAGE=/tmp/packages.txt ./quovella
/// It has the same columns; the row whose number this package has counts.
constexpr const char* kPackageSetting = "QUOVELLA_PACKAGE";

// In the order of the file's columns: entry i takes cell i + 1, since cell 0 is the id. With these
// ten entries a line needs 11 cells. A new column must be added at its place, or the texts after
// it land in the wrong fields.
constexpr std::string Item_t_package_config::*kTextColumns[] = {
    &Item_t_package_config::f_type,          &Item_t_package_config::f_packageName,      &Item_t_package_config::f_assetPath,
    &Item_t_package_config::f_ftpServer,     &Item_t_package_config::f_photoServer,      &Item_t_package_config::f_facebookPage,
    &Item_t_package_config::f_facebookShareUrl, &Item_t_package_config::f_facebookShareImage, &Item_t_package_config::f_analyticsKey,
    &Item_t_package_config::f_statServer,
};

std::string BuiltinText(std::string_view path)
{
    if (const Shared<const TextAsset> text = Assets::Builtin<TextAsset>(path))
        return text->m_text;
    throw std::runtime_error(Format("the built-in '{0}' is missing in '{1}'", path, Assets::BuiltinFolder()));
}

std::string PackageText()
{
    const char* path = std::getenv(kPackageSetting);
    // A variable that is set but empty counts as not set.
    if (!path || !*path)
        return BuiltinText(kPackageConfig);
    if (std::optional<std::string> text = Files::Read(path))
        return std::move(*text);
    // An unreadable file is an error; falling back to the built-in packages would hide that the
    // setting had no effect.
    throw std::runtime_error(Format("{0} names '{1}', which cannot be read", kPackageSetting, path));
}

// The cells are views into the line, so its text must outlive them. Cells beyond the wanted number
// are accepted.
std::vector<std::string_view> CellsOf(std::string_view table, std::string_view line, std::size_t wanted)
{
    std::vector<std::string_view> cells = Split(line, "\t");
    if (cells.size() < wanted)
        throw std::runtime_error(Format("{0} cannot be used: '{1}' should have {2} cells and has {3}", table, line, wanted, cells.size()));
    return cells;
}

} // namespace

Config_t_qv_game_config::Config_t_qv_game_config() : Config_t_qv_game_config(BuiltinText(kGameConfig)) {}

Config_t_qv_game_config::Config_t_qv_game_config(std::string_view text)
{
    const std::vector<std::string_view> lines = Split(text, "\r\n", Empty::Drop);
    if (lines.size() < 7)
        throw std::runtime_error(Format("{0} cannot be used: it should have 7 lines and has {1}", kGameConfig, lines.size()));
    // The first cell of a line is not looked at, so a setting is found only by its position among
    // the lines that are not empty.
    const auto value = [&](std::size_t line) { return CellsOf(kGameConfig, lines[line], 2)[1]; };
    // Only the exact text "1" turns a switch on; "true" counts as off.
    IsOpenNoviceGuide = value(0) == "1";
    IsOpenVoskSDK = value(1) == "1";
    PackageID = ParseOrZero<u32>(value(2));
    IsShowNetworkLog = value(3) == "1";
    IsShowFPS = value(4) == "1";
    EditorLanIsCN = value(5) == "1";
    IsLoadLocalAsset = value(6) == "1";
}

Config_t_package_config::Config_t_package_config() : Config_t_package_config(PackageText()) {}

Config_t_package_config::Config_t_package_config(std::string_view text)
{
    const std::vector<std::string_view> lines = Split(text, "\r\n", Empty::Drop);
    for (std::size_t row = 1; row < lines.size(); ++row) {     // the first line names the columns
        const std::vector<std::string_view> cells = CellsOf(kPackageConfig, lines[row], 1 + std::size(kTextColumns));
        Item_t_package_config& item = Array.emplace_back();
        item.f_id = ParseOrZero<u32>(cells[0]);
        // Assigning to the strings copies the cells, so the row stays valid after the text is
        // gone.
        for (std::size_t i = 0; i < std::size(kTextColumns); ++i)
            item.*kTextColumns[i] = cells[i + 1];
    }
}
