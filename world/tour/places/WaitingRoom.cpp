/*
 * Brings the player into a room and offers the steps that work in any room. EnterNewRoom acts on
 * the server's rooms and returns before the scene has loaded, and HostRoom adds residents and
 * waits for it. UntilInRoom is the gate for the other steps: it returns the current room only once
 * it is loaded and uncovered. PutAvatar takes room space, TouchInRoom world space.
 */
#include "world/tour/places/WaitingRoom.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/scene/RoomBase.h"
#include "engine/navigation/NavMeshAgent.h"
#include "world/tour/places/Town.h"

namespace World {

GameRoom& EnterNewRoom(Tour& tour)
{
    constexpr i32 kLounge = 10001;
    Rooms& rooms = tour.GetWorld().Get<Rooms>();
    GameRoom& room = rooms.Open(ERoomType::Normal, kLounge, "Our room");
    // The player leaves the former room before the client asks to enter the new one.
    rooms.Leave(tour.Me(), ERoomQuitType::ERoomQuitType_SwitchRoom);
    ClientRoom::Singleton().SendMsgEnterRoom(room.m_id, {});
    tour.Until("a seat in the room", [&] { return !room.m_members.empty(); });
    return room;
}

GameRoom& HostRoom(Tour& tour, std::size_t residents)
{
    Rooms& rooms = tour.GetWorld().Get<Rooms>();
    GameRoom& room = EnterNewRoom(tour);
    for (std::size_t index = 0; index < residents; ++index) {
        Player& resident = tour.Resident(index);
        // A resident may be in another room, and is taken out of it before joining this one.
        rooms.Leave(resident);
        rooms.Join(room, resident);
        // Only dancers are made ready. A member without that role keeps the state it joined with.
        if (RoomMember& member = *room.Find(resident.Id()); member.m_isDancer)
            rooms.SetState(room, member, ERoomRoleState::ERoomRoleState_Ready);
    }
    tour.AwaitAnswer();
    tour.Frames(1); // The old scene stays until the directors have changed.
    UntilInRoom(tour);
    return room;
}

Room::RoomBase& UntilInRoom(Finger& finger)
{
    const Room::RoomModule& module = AppInterface::GetRoomModule();
    finger.Until("the room's scene",
        [&] { return module.GetRoom() && module.GetRoom()->IsAllLoadComplete() && !Finger::Sees(Finger::kLoadingScreen); });
    return *module.GetRoom();
}

void UntilOwnState(Finger& finger, eCharState state)
{
    const NewPlayer::Player& avatar = *UntilInRoom(finger).LocalPlayer()->player;
    finger.Until(
        Format("the avatar's state {0}", state), [&] { return avatar.IsIn({state}); }, 15);
}

void ShareRoom(Tour& tour, double seconds)
{
    tour.GetWorld().SetResidentsActive(true);
    tour.Wait(seconds);
    // The room is looked up once, before the wait begins. The player is a participant too, so
    // company means more than one.
    tour.Until("company", [room = &UntilInRoom(tour)] { return room->Participants().size() > 1; });
}

void TouchInRoom(Finger& finger, const Vec3& point) { TouchScene(finger, UntilInRoom(finger).CurrentCamera(), point); }

void PutAvatar(Finger& finger, const Vec3& place)
{
    Room::RoomBase& room = UntilInRoom(finger);
    Room::RoomPlayer& self = *room.LocalPlayer();
    self.player->StopMove();
    // A walk in progress or an active agent would move the body away from its new place, so both
    // are stopped before the position is set. The agent stays disabled afterwards.
    self.agent->SetEnabled(false);
    self.Body().SetLocalPosition(place);
    room.Doings().Settle(self); // The place tells who bathes.
    Quovella::QVDanceRoot::Singleton().CameraController().Follow(self.Body());
    finger.Wait(1);
}

void LookAlong(Finger& finger, const Vec3& direction, float distance, float pitch)
{
    Quovella::QVCameraController& camera = Quovella::QVDanceRoot::Singleton().CameraController();
    camera.AimAt(direction, 0, pitch);
    camera.SetDistance(distance);
    // Gives the camera time to reach its new angle and distance before the next touch is computed
    // from it.
    finger.Wait(1.2);
}

} // namespace World
