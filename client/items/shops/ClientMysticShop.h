/*
 * Holds the state of a timed sale for whoever displays it. Readers take the state from the getters
 * and listen to the events, while the two Send methods ask the server, whose answers come back as
 * events.
 */
#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/Singleton.h"
#include "client/core/events/Messenger.h"

namespace GMClient {
struct GameMsg_S2C_GetActivityMysticRes;
struct GameMsg_S2C_SynActivityMystic;
} // namespace GMClient

namespace ClientData {

/// A timed sale of a few packages.
class ClientMysticShop : public CSingleton<ClientMysticShop>, public IClentDataProcesser {
public:
    struct Offer {
        u8 m_id = 0;
        u32 m_endTime = 0;
    };

    static constexpr Event<> clientMysticShopGetMysticList{"clientMysticShopGetMysticList"};
    static constexpr Event<u32, u8> clientMysticShopBuyMystic{"clientMysticShopBuyMystic"}; // The result code and the package.
    static constexpr Event<bool> clientMysticIsShow{"clientMysticIsShow"};

    void RegisterMessage() override;
    void ClearData() override;
    void Update() override;

    bool isOpen() const { return m_isOpen; }
    const std::vector<Offer>& mysticDic() const { return m_mysticDic; } // In the order of the window's tabs.
    bool isNeedShowRedPoint() const { return m_isShowRedPoint; }
    // This also affects the order of the tabs, since OnList sorts the next list by end time once
    // the point is hidden.
    void HideRedPoint() { m_isShowRedPoint = false; }

    void SendGetActivityMystic();
    void SendBuyMystic(u8 id);

private:
    void OnState(const GameMsg_S2C_SynActivityMystic& msg);
    void OnList(const GameMsg_S2C_GetActivityMysticRes& msg);
    void CloseShop();

    // Counts as open until the server says otherwise or the sale runs out. ClearData goes back to
    // the same value.
    bool m_isOpen = true;
    bool m_isShowRedPoint = false;
    // 0 means that no end time is known, and Update then does nothing.
    u32 m_maxEndTime = 0;
    u32 m_calCount = 0;
    std::vector<Offer> m_mysticDic;
};

} // namespace ClientData
