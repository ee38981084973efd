/*
 * Waits for one player's profile by listening to the broadcast of ClientProfiles. The listener and
 * the timer both hang on m_life, so Cancel ends them together.
 */
#include "client/role/others/ProfileRequest.h"

#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/ui/requests/TimedRequest.h"
#include "engine/scene/Loop.h"

namespace ClientData {

bool ProfileRequest::Ask(u32 roleID, Callback<const Shared<OtherPlayerInfo>&> onArrived, Callback<> onMissing)
{
    // Comes before the check of the id, so asking for role 0 still ends the previous request.
    Cancel();
    if (roleID == 0)
        return false;
    const auto heard = [this, roleID, onArrived](const Shared<OtherPlayerInfo>& profile) {
        if (profile->RoleID() != roleID)
            return;
        const auto arrived = onArrived; // Cancel may free this closure.
        Cancel();
        arrived(profile);
    };
    if (onMissing)
        After(Modules::UI::TimedRequest::kPatience, m_life([this, onMissing] {
            const auto missing = onMissing;
            Cancel();
            missing();
        }));
    // Must come before the request below, because a cached profile is broadcast inside that call
    // and would otherwise be missed.
    Messenger::AddListener(ClientProfiles::Str_OnGetOtherPlayerInfoHandle, m_life(heard));
    ClientProfiles::Singleton().GetOtherPlayerInfoAsync(roleID);
    return true;
}

} // namespace ClientData
