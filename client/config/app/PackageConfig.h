#pragma once
#include "client/config/app/StartupTables.h"

/// What this package is: its name, its servers, and the version that this run plays.
class PackageConfig {
public:
    static const Item_t_package_config& Config(); // an error when the packages have no row for this one
    static bool IsCN(); // made for mainland China

    /// The name under which the device keeps something of this package's server. Scripts come from the server, so it gets no
    /// other's. The package's own server uses the plain names.
    static std::string OfServer(std::string name);

    static const std::string& VersionDay(); // the version's folder, from the update information
    static void SetVersionDay(std::string folder);
    static std::string FtpUrl(); // that folder on the data server
    static std::string FirstGameConfigUrl(); // the update information
};
