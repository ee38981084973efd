/*
 * Sets up the message family for dance groups and ends the listening for their messages.
 */
#include "client/net/requests/social/DanceGroupRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"

namespace GMClient {

FAMILY(DanceGroup, "DanceGroupMsgProcesser")

void DanceGroupRequests::RemoveAllDanceGroupRegisterMsg()
{
    // This list is kept by hand. It holds the 23 messages that the header offers as pushes, plus
    // five replies: DismissRes, ThrowSoapRes, PickUpSoapRes, VoteRes and RequestVotesRes. Other
    // replies are not named, so GameMsg_S2C_DanceGroup_ApplyRes, for example, is not forgotten by
    // this call. A new push must be added here as well as in the header, and the compiler will not
    // notice if it is left out.
    CGameClient::Forget<GameMsg_S2C_DanceGroup_SyncInfo, GameMsg_S2C_DanceGroup_SyncFacility, GameMsg_S2C_DanceGroup_NotifyRename,
        GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement, GameMsg_S2C_DanceGroup_NotifyUpdateTitle,
        GameMsg_S2C_DanceGroup_NotifyRemoveTitle, GameMsg_S2C_DanceGroup_NotifyChangeLeader, GameMsg_S2C_DanceGroup_DismissRes,
        GameMsg_S2C_DanceGroup_NotifyDismiss, GameMsg_S2C_DanceGroup_NotifyAssignTitle, GameMsg_S2C_DanceGroup_NotifyMemberOut,
        GameMsg_S2C_DanceGroup_NotifyResetContribute, GameMsg_S2C_DanceGroup_NotifyApplyInvalid,
        GameMsg_S2C_DanceGroup_UpdateMemberInfo, GameMsg_S2C_DanceGroup_NotifyMemberIn,
        GameMsg_S2C_DanceGroup_NotifyUpdateFacility, GameMsg_S2C_DanceGroup_NotifyApply, GameMsg_S2C_DanceGroup_NotifyCancelApply,
        GameMsg_S2C_God_SyncLevel, GameMsg_S2C_God_SyncID, GameMsg_S2C_God_SyncSacrificeInfo, GameMsg_S2C_God_SendStageReward,
        GameMsg_S2C_God_SyncBlessRewardID, GameMsg_S2C_God_SyncBlessPoint, GameMsg_S2C_DanceGroup_ThrowSoapRes,
        GameMsg_S2C_DanceGroup_PickUpSoapRes, GameMsg_S2C_DanceGroup_VoteRes, GameMsg_S2C_DanceGroup_RequestVotesRes>();
}

} // namespace GMClient
