#include "client/net/requests/idol/IdolRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/idol/IdolGroupMessages.h"

namespace GMClient {

FAMILY(Idol, "IdolMsgProgresser")

void IdolRequests::RemoveAllIdolRegisterMsg()
{
    CGameClient::Forget<GameMsg_S2C_Idol_SyncGroupInfo, GameMsg_S2C_Idol_SyncRoleInfo, GameMsg_S2C_Idol_UpdateMemberInfo,
        GameMsg_S2C_Idol_NotifyApplyInvalid, GameMsg_S2C_Idol_NotifyChangeLeader, GameMsg_S2C_Idol_NotifyDismiss,
        GameMsg_S2C_Idol_NotifyMemberIn, GameMsg_S2C_Idol_NotifyMemberOut, GameMsg_S2C_Idol_NotifyRename,
        GameMsg_S2C_Idol_UpdateBaseInfo, GameMsg_S2C_Idol_NotifyApply, GameMsg_S2C_Idol_NotifyFinisNotice,
        GameMsg_S2C_Idol_RoadReducePoint>();
}

void IdolRequests::SendMsg_Idol_RefreshExchangeInfo(
    const GameMsg_C2S_Idol_ExchangeRefresh& msg, Callback<const GameMsg_S2C_Idol_ExchangeRefreshRes&> handler)
{
    CGameClient::Request(msg, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RefreshExchangeInfo(
    const GameMsg_C2S_Idol_ExchangeItem& msg, Callback<const GameMsg_S2C_Idol_ExchangeItemRes&> handler)
{
    CGameClient::Request(msg, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadEventReward(
    const GameMsg_C2S_Idol_EventReward& msg, Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler)
{
    CGameClient::Request(msg, std::move(handler));
}

void IdolRequests::SendMsg_Idol_RoadEventReward(Callback<const GameMsg_S2C_Idol_EventRewardRes&> handler)
{
    CGameClient::Listen(std::move(handler));
}

} // namespace GMClient
