#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

enum class AdvertisementResult : int;
namespace GMClient {
struct GameMsg_S2C_UseQVSlotMachineRes;
}

namespace ClientData {

/// The slot machine whose spins are paid for by watching an advertisement.
class ClientQVNewFunc : public CSingleton<ClientQVNewFunc>, public Owner {
public:
    // Both are as the server told them last.
    u32 TodaySlotTimes = 0;
    u32 LastSlotTime = 0; // The machine rests until this time of the server's clock.

    void GetSlotMachnieInfo(Callback<> then);
    /// The callback gets every reply, a refusal too.
    void UseSlotMachine(Callback<const GameMsg_S2C_UseQVSlotMachineRes&> onReply);
    /// Without an advertisement service the callback never runs.
    static void ShowSlotMatchineAds(Callback<AdvertisementResult> onShown);
};

} // namespace ClientData
