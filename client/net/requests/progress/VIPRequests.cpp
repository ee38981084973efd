#include "client/net/requests/progress/VIPRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/VIPMessages.h"

namespace GMClient {

VIPMsgProgresser::VIPMsgProgresser()
    : FamilyProcesser(
          "VIPMsgProgresser", 24, {&UpdateVIPInfoHandle, &OnLevelUpRewardReturn, &OnDailyRewardReturn, &OnSetHideVipReturn})
{}

void VIPRequests::RegPushMsgUpdateVIPInfo(Callback<const GameMSG_S2C_UpdateVIPInfo&> handler)
{
    CGameClient::Listen(&VIPMsgProgresser::UpdateVIPInfoHandle, std::move(handler));
}

void VIPRequests::RemoveAllVIPPushRegisterMsg() { CGameClient::Forget(&VIPMsgProgresser::UpdateVIPInfoHandle); }

void VIPRequests::SendMsgGetVIPLevelUpReward(u8 level, Callback<const GameMsg_S2C_VIPLevelUpRewardResult&> handler)
{
    CGameClient::Request(GameMSG_C2S_VIPLevelUpReward(level), &VIPMsgProgresser::OnLevelUpRewardReturn, std::move(handler));
}

void VIPRequests::SendMsgGetVIPDailyReward(Callback<const GameMsg_S2C_GetVIPDailyRewardResult&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetVIPDailyReward(), &VIPMsgProgresser::OnDailyRewardReturn, std::move(handler));
}

void VIPRequests::SendMsgHideVIP(bool isHide, Callback<const GameMsg_S2C_SetHideVIPRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SetHideVIP(isHide), &VIPMsgProgresser::OnSetHideVipReturn, std::move(handler));
}

} // namespace GMClient
