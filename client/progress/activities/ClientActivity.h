#pragma once
#include <map>
#include <set>

#include "client/core/IClentDataProcesser.h"
#include "client/protocol/progress/ActivityLoginMessages.h"

namespace ClientData {

/// What the city's top bar needs to know of the timed activities.
/// TODO(progress): the server's schedule fills m_openActivities. Until then every activity counts as closed.
class ClientActivity : public CSingleton<ClientActivity>, public IClentDataProcesser {
public:
    static constexpr u32 kStarAvenue = 45, kIdolRoadExchange = 51, kIdolRoadRecycle = 52;

    std::set<u32> m_openActivities;
    u32 HasRecycleRewardCount = 0;

    void ClearData() override;

    bool IsOpenStarLight() const { return m_openActivities.contains(kStarAvenue); }
    bool IdolRoad_ExchangeIsOpen() const { return m_openActivities.contains(kIdolRoadExchange); }
    bool IdolRoad_RecycleIsOpen() const { return m_openActivities.contains(kIdolRoadRecycle); }

    const ActivityExchange* GetActivityExchangeByType(u32 activityID) const; // It is null until the server has sent it.
    void SendMsgGetActivityExchangeInfo(u32 activityID, Callback<> onDone);
    void SendMsgGetRecycleInfo();

private:
    std::map<u32, ActivityExchange> m_exchanges;
};

} // namespace ClientData
