/*
 * Connects named jumps to steps of the current room director. The template makes a plain function
 * of a member function, so several names can share one way to the group hall.
 */
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/room/directors/Director_Room.h"

namespace {

template <void (Quovella::Director_Room::*operation)()>
void AskRoomDirector()
{
    // Without a room director the jump does nothing.
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        (director.Get()->*operation)();
}
constexpr auto kToGroupHall = AskRoomDirector<&Quovella::Director_Room::TryEnterDanceGroupRoom>;

} // namespace

FUNC_JUMP(RoomSpiritCity, AskRoomDirector<&Quovella::Director_Room::EnterSpiritCity>)
FUNC_JUMP(RoomDanceGroup, kToGroupHall)
FUNC_JUMP(RoomDanceGroupAskTree, kToGroupHall)
FUNC_JUMP(WndDanceGroupGodPray, kToGroupHall)
