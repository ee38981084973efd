#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace ClientData {

/// The wings and vehicles with which the player may fly through scenes.
class ClientFlight : public CSingleton<ClientFlight>, public IClentDataProcesser {
public:
    static constexpr Event<u32> Str_OnActivatedFlightItemSuc{"OnActivatedFlightItemSuc"};

    void ForgetRole() override { m_activated.clear(); }

    void SetActivated(std::vector<u32> items) { m_activated = std::move(items); }
    bool isActivatedFlyItem(u32 itemID) const { return std::ranges::count(m_activated, itemID) != 0; }
    void SendMsgActivateFlightItem(u32 itemID);

private:
    std::vector<u32> m_activated;
};

} // namespace ClientData
