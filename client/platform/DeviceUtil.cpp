#include "client/platform/DeviceUtil.h"

#include "engine/base/Random.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace {

constexpr std::string_view kPreference = "DeviceIdentifier";

struct Device {
    std::string m_identifier = Find();

    static std::string Find()
    {
        // Others know this system by the same number, so only its digest leaves the device.
        std::string seed = Files::Read("/etc/machine-id").value_or("");
        if (seed.empty()) {
            if (!Preferences::Has(kPreference))
                Preferences::SetString(kPreference, std::to_string(Random::Source()()));
            seed = Preferences::GetString(kPreference);
        }
        return Md5Hex("client device " + seed);
    }
};

} // namespace

const std::string& DeviceUtil::DeviceIdentifier() { return Single<Device>().m_identifier; }
