#pragma once
#include "client/config/app/StartupTables.h"

/// What this package is: its name, its servers, and the version that this run plays.
class PackageConfig {
public:
    static const Item_t_package_config& Config(); // an error when the packages have no row for this one
    static bool IsCN(); // made for mainland China

    static const std::string& VersionDay(); // the version's folder, from the update information
    static void SetVersionDay(std::string folder);
    static std::string FtpUrl(); // that folder on the data server
    static std::string FirstGameConfigUrl(); // the update information
};
