#pragma once
#include "client/core/Core.h"

/// What this package is: its name, its servers, the version it runs. The package table comes here.
class PackageConfig {
public:
    static std::string PackageName() { return {}; }            // servers name packages for which they are closed
};
