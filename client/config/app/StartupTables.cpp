#include "client/config/app/StartupTables.h"

#include <cstdlib>

#include "client/config/TableRows.h"
#include "engine/io/Files.h"

namespace {

constexpr std::string_view kGameConfig = "Config/t_qv_game_config";
constexpr std::string_view kPackageConfig = "Config/t_package_config";

/// Names a file that takes the place of the built-in packages, to run the client on other servers:
///   QUOVELLA_PACKAGE=packages.txt ./quovella
/// It has the same columns; the row whose number this package has counts.
constexpr const char* kPackageSetting = "QUOVELLA_PACKAGE";

/// Set beside it for a server that is the device's own, such as the demo world, whose address changes at each start.
constexpr const char* kOwnServer = "QUOVELLA_OWN_SERVER";

bool IsSet(const char* variable)
{
    const char* value = std::getenv(variable);
    return value && *value;
}

std::string BuiltinText(std::string_view path)
{
    if (const Shared<const TextAsset> text = Assets::Builtin<TextAsset>(path))
        return text->m_text;
    throw std::runtime_error(Format("the built-in '{0}' is missing in '{1}'", path, Assets::BuiltinFolder()));
}

std::string PackageText()
{
    const std::optional<std::string> named = ReadFileNamedBy(kPackageSetting);
    return named ? *named : BuiltinText(kPackageConfig);
}

} // namespace

std::optional<std::string> ReadFileNamedBy(const char* variable)
{
    if (!IsSet(variable))
        return std::nullopt;
    const char* path = std::getenv(variable);
    if (std::optional<std::string> text = Files::Read(path))
        return text;
    throw std::runtime_error(Format("{0} names '{1}', which cannot be read", variable, path));
}

Config_t_qv_game_config::Config_t_qv_game_config() : Config_t_qv_game_config(BuiltinText(kGameConfig)) {}

Config_t_qv_game_config::Config_t_qv_game_config(std::string_view text)
{
    Item_t_qv_game_config& values = *this;
    config::FillRecord(kGameConfig, text, config::ColumnsOf<Item_t_qv_game_config>(), &values);
}

bool Config_t_package_config::IsOwn() { return !IsSet(kPackageSetting) || IsSet(kOwnServer); }

Config_t_package_config::Config_t_package_config() : Config_t_package_config(PackageText()) {}

Config_t_package_config::Config_t_package_config(std::string_view text)
    : Array(config::ReadRows<Item_t_package_config>(kPackageConfig, text))
{
    // It ships with the program, or the player has named it. So its faults are told at once, and none is passed over.
    if (Array.size() != config::CountRows(kPackageConfig, text))
        throw config::BrokenTable(Format("a row of the table {0} cannot be used", kPackageConfig));
}
