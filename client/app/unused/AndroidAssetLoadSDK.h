#pragma once
#include "client/core/Core.h"

/// Files that are packed into the installed application, as the platform hands them out.
class AndroidAssetLoadSDK {
public:
    static Bytes LoadFile(std::string_view path); // empty when there is no such file, or no platform
    static std::string LoadTextFile(std::string_view path);
};
