#pragma once
#include "client/role/room/RoomPlayerData.h"
#include "client/ui/requests/Ask.h"

// What the request and push files of ClientRoom share.

namespace ClientData {

/// The ways to use a chair or another thing in the scene, as the wire numbers them.
inline constexpr u8 kStandUp = 0, kSitDown = 1, kUseOnce = 3;

/// The participant is on his way to this place. Whoever stops tells nearly the same place again, and turns no more.
inline void SendTo(RoomPlayerData& participant, const Vec3& place)
{
    constexpr float kStep = 0.1f;
    const Vec3 before = std::exchange(participant.spwanPosition, place);
    if (glm::distance(before, place) > kStep)
        participant.m_lastStep = place - before;
}

} // namespace ClientData
