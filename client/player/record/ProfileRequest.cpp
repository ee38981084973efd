#include "client/player/record/ProfileRequest.h"

#include "client/player/record/ClientPlayer.h"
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
    Messenger::AddListener(ClientPlayer::Str_OnGetOtherPlayerInfoHandle, m_life(heard));
    ClientPlayer::Singleton().GetOtherPlayerInfoAsync(roleID);
    return true;
}

} // namespace ClientData
