#pragma once
#include "client/core/Core.h"

namespace ClientData {

class OtherPlayerInfo;

/// Waits for one player's profile. Only the newest request counts, and none outlives this object.
class ProfileRequest : public Owner {
public:
    /// A fresh profile arrives inside the call. After ten seconds without one the request ends and the second function runs.
    /// Returns false for role id 0, for which nothing will arrive.
    bool Ask(u32 roleID, Callback<const Shared<OtherPlayerInfo>&> onArrived, Callback<> onMissing = {});
    void Cancel() { m_life.End(); }
};

} // namespace ClientData
