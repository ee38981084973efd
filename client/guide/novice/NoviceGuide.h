#pragma once

namespace GMClient {
struct RoleProgress;
}

/// The first steps of a new player, shown one by one. TODO(guide): the guide itself.
class NoviceGuide {
public:
    // TODO(guide): Start the guide from the steps that the server has kept.
    static bool TryStart(const GMClient::RoleProgress& /*progress*/) { return false; }
    static bool IsRunning() { return false; }
    static void TryEndGuide() {}
};
