#pragma once
#include "client/core/events/Messenger.h"
#include "engine/scene/Collider.h"

namespace Room {

class RoomBase;

/// A room's fishing areas. It offers fishing to a player who stands in one, and starts and ends it.
class FishingSpots : public Owner {
public:
    /// The event is broadcast when the player has read that there is no bait.
    FishingSpots(RoomBase& room, const Event<>& onNoBait) : m_room(room), m_onNoBait(onNoBait) {}

    /// The areas lie in the layout's "FishingPos/<areaRoot>" and are named by their numbers.
    void Use(const SceneObject& layout, std::string_view areaRoot);
    void Update();

    void LocalPlayerMoveToFish(u8 area);
    void LocalPlayerCancelFish();

private:
    std::optional<u8> AreaOfLocalPlayer() const;
    static void ShowWater(const Vec3& ahead);

    RoomBase& m_room;
    const Event<>& m_onNoBait;
    OrderedMap<u8, Ref<Collider>> m_DicFishingArea;
    Ref<SceneObject> m_fishingPos;
    float m_Time = 0;
};

} // namespace Room
