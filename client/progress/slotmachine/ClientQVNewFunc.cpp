/*
 * Fetches the day's spin count and rest time from the server, asks it for spins, and keeps the
 * figures from the replies in the singleton, where the window reads them. Showing the
 * advertisement is a separate call, so the order of film first and spin second is the caller's to
 * keep.
 */
#include "client/progress/slotmachine/ClientQVNewFunc.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/player/QVNewFuncRequests.h"
#include "client/platform/ads/QVAdvertisement.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

void ClientQVNewFunc::GetSlotMachnieInfo(Callback<> then)
{
    const auto keep = [this, then](const GameMsg_S2C_GetQVSlotMachineInfoRes& reply) {
        TodaySlotTimes = reply.m_nTodayTotalTimes;
        LastSlotTime = reply.m_nLastSlotTime;
        then();
    };
    AppInterface::Requests<QVNewFuncRequests>().SendMsgGetQVSlotMachineInfo(m_life(keep));
}

void ClientQVNewFunc::UseSlotMachine(Callback<const GameMsg_S2C_UseQVSlotMachineRes&> onReply)
{
    const auto keep = [this, onReply](const GameMsg_S2C_UseQVSlotMachineRes& reply) {
        // A refused spin leaves both fields as they were. On success they are stored before
        // onReply runs, so the callback can read them.
        if (reply.m_nMsgCode == 0) {
            TodaySlotTimes = reply.m_nTodayTotalTimes;
            LastSlotTime = reply.m_nLastSlotTime;
        }
        onReply(reply);
    };
    AppInterface::Requests<QVNewFuncRequests>().SendMsgUseQVSlotMachine(Modules::UI::Masked(m_life, keep));
}

/* static */ void ClientQVNewFunc::ShowSlotMatchineAds(Callback<AdvertisementResult> onShown)
{
    Quovella::QVAdvertisement::Singleton().ShowSlotMachineAds(std::move(onShown));
}

} // namespace ClientData
