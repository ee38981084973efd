#pragma once
#include <span>

#include "client/core/Core.h"

namespace Common {

ENUM(DeviceGrade, u8, None, Low, Middle, High)

/// Grades the device by the name of its processor, or else by its memory, clock and cores.
class DeviceGradeJudge {
public:
    struct Device {
        std::string m_processor;
        i32 m_megabytes = 0;
        i32 m_megahertz = 0; // It is 0 if the system does not tell.
        i32 m_cores = 0;
    };

    static DeviceGrade GetDeviceGrade(); // This device is graded once.
    static DeviceGrade GradeOf(const Device& device);
    /// Returns whether the name contains an entry of the list, in any case.
    static bool IsContains(std::span<const std::string_view> list, std::string_view name);
};

} // namespace Common
