/*
 * Finds this package's row by the number in the game config and derives names and addresses from
 * it. The version folder is shared state for the whole run, so SetVersionDay has to come before
 * FtpUrl.
 */
#include "client/config/app/PackageConfig.h"

#include "engine/base/Text.h"
#include "engine/io/Digest.h"

namespace {

struct Version {
    std::string m_folder;
};

} // namespace

// The result refers into the table's own Array, so it is valid only while that stays unchanged.
const Item_t_package_config& PackageConfig::Config()
{
    const u32 id = Config_t_qv_game_config::Singleton().PackageID;
    const std::vector<Item_t_package_config>& packages = Config_t_package_config::Singleton().Array;
    const auto row = std::ranges::find(packages, id, &Item_t_package_config::f_id);
    if (row == packages.end())
        throw std::runtime_error(Format("Package config is null, id: {0}", id));
    // Any other text would name another server behind the address whose saved accounts the login shows.
    if (!row->f_assetPath.starts_with('/'))
        throw std::runtime_error(Format("the package's assetPath '{0}' does not begin with '/'", row->f_assetPath));
    return *row;
}

// Only the data server's address is hashed, so packages with the same server share their names.
std::string PackageConfig::OfServer(std::string name)
{
    return Config_t_package_config::IsOwn() ? name
                                            : Format("servers/{0}/{1}", Sha256Hex(Config().f_ftpServer).substr(0, 32), name);
}

// Matches anywhere and in any case: "xCN1" counts too.
bool PackageConfig::IsCN() { return ToLower(Config().f_type).find("cn") != std::string::npos; }

const std::string& PackageConfig::VersionDay() { return Single<Version>().m_folder; }
void PackageConfig::SetVersionDay(std::string folder) { Single<Version>().m_folder = std::move(folder); }
std::string PackageConfig::FtpUrl() { return Format("{0}/{1}", Config().f_ftpServer, VersionDay()); }
// No slash is added here, because Config insists that the path begins with one.
std::string PackageConfig::FirstGameConfigUrl() { return Config().f_ftpServer + Config().f_assetPath; }
