#include "client/pets/fishing/ClientFish.h"

#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/net/requests/pets/FishRequests.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

void ClientFish::ClearFishingData()
{
    fishingFoodID = 0;
    curFishParame = nullptr;
}

void ClientFish::SendStartFish(const GameMsg_C2S_StartFishing& msg)
{
    // TODO(pets): the answer tells which fish will bite, and when.
    const auto onStarted = [] {};
    const auto onRefused = [] { Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerCancelFish); };
    AppInterface::Requests<FishRequests>().SendStartFish(msg,
                                                         Modules::UI::Ask(m_life, onStarted, Modules::UI::Tell::Tip, onRefused));
}

} // namespace ClientData
