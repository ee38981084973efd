#pragma once
#include "client/core/Core.h"

class DeviceUtil {
public:
    static constexpr int DeviceType = 0;
    static const std::string& DeviceIdentifier(); // the same for as long as the system is installed
};
