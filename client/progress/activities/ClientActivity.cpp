#include "client/progress/activities/ClientActivity.h"

#include "client/core/AppInterface.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientActivity)

void ClientActivity::ClearData()
{
    m_openActivities.clear();
    m_exchanges.clear();
    HasRecycleRewardCount = 0;
}

const ActivityExchange* ClientActivity::GetActivityExchangeByType(u32 activityID) const
{
    const auto found = m_exchanges.find(activityID);
    return found == m_exchanges.end() ? nullptr : &found->second;
}

void ClientActivity::SendMsgGetActivityExchangeInfo(u32 activityID, Callback<> onDone)
{
    const auto keep = [this, activityID, onDone](const GameMsg_S2C_Activity_GetActivityExchangeInfoRes& reply) {
        m_exchanges[activityID] = reply.m_exchange;
        onDone();
    };
    AppInterface::Requests<ActivityRequests>().SendMsg_Activity_GetActivityExchangeInfo(
        activityID, Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

void ClientActivity::SendMsgGetRecycleInfo()
{
    const auto keep = [this](const GameMsg_S2C_GetItemRecyleRes& reply) { HasRecycleRewardCount = reply.rewardCount; };
    AppInterface::Requests<ActivityRequests>().SendMsg_Idol_Activity_GetItemRecyle(
        {}, Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

} // namespace ClientData
