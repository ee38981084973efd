/*
 * Tracks whether a timed sale is open, holds its offers and closes it when the last one ends. A
 * push from the server opens it, raises the red point and requests the list. The answer fills
 * m_mysticDic and m_maxEndTime, with which Update compares the server's clock.
 */
#include "client/items/shops/ClientMysticShop.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientMysticShop)

void ClientMysticShop::RegisterMessage()
{
    AppInterface::Requests<ActivityRequests>().RegMsg_SynActivityMystic({this, &ClientMysticShop::OnState});
}

void ClientMysticShop::ClearData()
{
    m_isOpen = true;
    m_isShowRedPoint = false;
    m_maxEndTime = m_calCount = 0;
    m_mysticDic.clear();
}

void ClientMysticShop::Update()
{
    constexpr u32 kFramesBetweenTests = 31;
    // Counts only while the shop is open and an end time is known. Counts 1 to 30 return here, and
    // the 31st call reads the clock.
    if (!m_isOpen || m_maxEndTime == 0 || ++m_calCount < kFramesBetweenTests)
        return;
    m_calCount = 0;
    if (ServerClock::SavedServerTime() >= m_maxEndTime)
        CloseShop();
}

void ClientMysticShop::OnState(const GameMsg_S2C_SynActivityMystic& msg)
{
    m_isOpen = msg.isOpen;
    if (!m_isOpen)
        return;
    m_isShowRedPoint = true;
    Messenger::Broadcast(clientMysticIsShow, true);
    SendGetActivityMystic();
}

void ClientMysticShop::SendGetActivityMystic()
{
    AppInterface::Requests<ActivityRequests>().SendMsg_GetActivityMystic(Modules::UI::Masked(this, &ClientMysticShop::OnList));
}

void ClientMysticShop::OnList(const GameMsg_S2C_GetActivityMysticRes& msg)
{
    m_mysticDic.clear();
    for (const auto& [id, endTime] : msg.mysticDic) {
        m_mysticDic.push_back({id, endTime});
        // The latest end decides: offers that end at 100 and 250 keep the shop open until 250.
        m_maxEndTime = std::max(m_maxEndTime, endTime);
    }
    // While the red point is up, the highest id comes first. Once it is hidden, the offer that
    // ends soonest does. Equal end times keep the order of the message.
    if (m_isShowRedPoint)
        std::ranges::stable_sort(m_mysticDic, std::greater(), &Offer::m_id);
    else
        std::ranges::stable_sort(m_mysticDic, {}, &Offer::m_endTime);
    if (m_mysticDic.empty())
        CloseShop();
    Messenger::Broadcast(clientMysticShopGetMysticList);
}

void ClientMysticShop::CloseShop()
{
    // Clearing m_isOpen also stops the test in Update, so an expired sale is not closed again and
    // again.
    m_isOpen = m_isShowRedPoint = false;
    Messenger::Broadcast(clientMysticIsShow, false);
}

void ClientMysticShop::SendBuyMystic(u8 id)
{
    const auto onAnswer = [](const GameMsg_S2C_ActivityMysticBuyRes& reply) {
        Messenger::Broadcast(clientMysticShopBuyMystic, reply.code, reply.id);
    };
    AppInterface::Requests<ActivityRequests>().SendMsg_ActivityMysticBuy(id, Modules::UI::Masked(m_life, onAnswer));
}

} // namespace ClientData
