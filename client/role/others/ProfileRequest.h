#pragma once
#include "client/core/Core.h"

namespace ClientData {

class OtherPlayerInfo;

/// Waits for one player's profile. Only the newest request counts, and none outlives this object.
class ProfileRequest : public Owner {
public:
    /// A fresh profile arrives inside the call. With a second function, the request ends after ten seconds without one, and that
    /// function runs. Without it, a late profile is welcome. Returns false for role id 0, for which nothing will arrive.
    bool Ask(u32 roleID, Callback<const Shared<OtherPlayerInfo>&> onArrived, Callback<> onMissing = {});
    static void IgnoreLate() {} // The second function where a late profile is unwelcome and there is nothing else to do.
    void Cancel() { m_life.End(); }
};

} // namespace ClientData
