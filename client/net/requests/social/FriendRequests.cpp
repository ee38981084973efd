/*
 * Sets up the friend message family and ends the listening for a fixed list of its pushes.
 */
#include "client/net/requests/social/FriendRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/social/FriendMessages.h"

namespace GMClient {

FAMILY(Friend, "FriendMsgProcesser")

void FriendRequests::RemoveAllFriendRegisterMsg()
{
    // Only the types named here are forgotten; the replies to friend requests are not among them.
    CGameClient::Forget<GameMsg_S2C_FriendList, GameMsg_S2C_FriendApplicationList, GameMsg_S2C_FriendApplicationForward,
        GameMsg_S2C_NotifyHasBeenAccepted, GameMsg_S2C_HasBeenRemovedFriend, GameMsg_S2C_UpdateFriendInfo,
        GameMsg_S2C_NotityHasMakePair, GameMsg_S2C_SyncBlacklist, GameMsg_S2C_NotifyAddBlacklist>();
}

} // namespace GMClient
