#pragma once
#include "client/core/Core.h"

class DeviceUtil {
public:
    static const std::string& DeviceIdentifier();              // the same for as long as the system is installed
};
