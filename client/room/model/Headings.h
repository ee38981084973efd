#pragma once
#include <map>

#include "client/core/Core.h"

namespace Room {

/// Where the participants of the server's room have walked last. The server's records do not say which way anybody faces, so
/// the scene goes by this when it places them.
struct Headings {
    std::map<u32, Vec3> m_lastSteps; // By role.
};

} // namespace Room
