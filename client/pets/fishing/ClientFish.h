#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "engine/scene/Collider.h"

namespace GMClient {
struct GameMsg_C2S_StartFishing;
}
namespace Room {
class RoomBase;
}

namespace ClientData {

/// The fishing area in which the player stands.
struct FishingParameter {
    Ref<Room::RoomBase> room;
    u8 index = 0;
    OrderedMap<u8, Ref<Collider>> m_FishingCollider;
};

/// What the rooms know of fishing.
/// TODO(pets): The bait, the bite, the catch and their windows.
class ClientFish : public CSingleton<ClientFish>, public Owner {
public:
    u32 fishingFoodID = 0; // The bait for the next cast.
    Shared<FishingParameter> curFishParame;

    void ClearFishingData();
    void SendStartFish(const GameMsg_C2S_StartFishing& msg);
};

} // namespace ClientData
