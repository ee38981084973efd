#pragma once
#include "world/areas/room/model/Rooms.h"
#include "world/tour/Tour.h"

enum class eCharState : int;
namespace Room {
class RoomBase;
}

namespace World {

/// Takes the player into a new waiting room as its host, past the lobby. The scene has not loaded yet.
GameRoom& EnterNewRoom(Tour& tour);
/// Does the same, seats the first few residents, who are ready, and waits for the scene.
GameRoom& HostRoom(Tour& tour, std::size_t residents = 0);

/// Waits until a room's scene has loaded and its loading screen is gone.
Room::RoomBase& UntilInRoom(Finger& finger);
/// Waits until the player's own avatar does this.
void UntilOwnState(Finger& finger, eCharState state);

/// Lets the residents drop in for so many seconds, and waits until one of them is there.
void ShareRoom(Tour& tour, double seconds);

/// Touches the screen where the room's camera shows this point of the world.
void TouchInRoom(Finger& finger, const Vec3& point);
/// Puts the avatar on a place in the room's space, with the camera behind it.
void PutAvatar(Finger& finger, const Vec3& place);
/// Turns and zooms the room's camera, as a drag and a pinch would.
void LookAlong(Finger& finger, const Vec3& direction, float distance, float pitch = 8);

} // namespace World
