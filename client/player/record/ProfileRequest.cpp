/*
 * Waits for one player's profile at a time. A new request first cancels the earlier one, even when
 * the new ID is 0 and is refused. Profiles of other roles are ignored, and the request ends before
 * the callback runs.
 */
#include "client/player/record/ProfileRequest.h"

#include "client/player/record/ClientProfiles.h"
#include "client/player/record/OtherPlayerInfo.h"

namespace ClientData {

bool ProfileRequest::Ask(u32 roleID, Callback<const Shared<OtherPlayerInfo>&> onArrived)
{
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
    // Listening starts before the request goes out, so an answer raised during the call would be
    // heard too.
    Messenger::AddListener(ClientProfiles::Str_OnGetOtherPlayerInfoHandle, m_life(heard));
    ClientProfiles::Singleton().GetOtherPlayerInfoAsync(roleID);
    return true;
}

} // namespace ClientData
