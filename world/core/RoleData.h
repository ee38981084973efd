#pragma once
#include "client/protocol/player/RoleRecords.h"

namespace World {

/// What a player gets on entering, before it is packed into the named blobs of the role-created message.
struct RoleData {
    RoleAttribute m_attribute;
    RoleProgress m_progress;
    RoleSwitches m_switches; // All functions start switched on, except the novice guide.
    OrderedMap<std::string, Bytes> m_otherBlobs; // ToBytes(record) makes one.
};

} // namespace World
