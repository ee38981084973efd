/*
 * Tells how the client gets into each kind of room and which button leads out again. The entries
 * use the helpers of the tours or the functions here. Those for the yard, the house and the garden
 * return once the window of the place is shown, so that what follows can touch it. The table of
 * doings refers to the names.
 */
#include "client/core/UIFlag.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/home/CourtyardRooms.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/GroupHall.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/places/Yacht.h"

namespace World {

namespace {

using Room::eRoomModel;

void EnterTown(Visit& visit)
{
    EnterOnlineCity(visit.GetFinger());
    Stroll(visit.GetFinger());
}

void EnterYard(Visit& visit)
{
    Room::CourtyardRoom::Visit();
    visit.GetFinger().UntilShown(UIFlag::ui_courtyard_external_main);
}

// The way in leads through the yard, whose window has to be there before its button can be
// touched.
void EnterHouse(Visit& visit)
{
    EnterYard(visit);
    visit.GetFinger().Touch("ui_courtyard_external_main/m_Room");
    visit.GetFinger().UntilShown(UIFlag::ui_courtyard_internal_main);
}

void EnterWeddingGarden(Visit& visit)
{
    ClientRoom::Singleton().SendMsgEnterLobby(CreateRoomType::MarryRoom);
    visit.GetFinger().Frames(5);
    // The list is the server's own, so no window has to be read. The first wedding found is taken;
    // without one the function throws instead of waiting for a window that cannot come.
    for (const GameRoom& room : visit.GetTour().GetWorld().Get<Rooms>().All())
        if (room.m_type == ERoomType::MarryRoom) {
            ClientRoom::Singleton().SendMsgEnterRoom(room.m_id, {});
            return visit.GetFinger().UntilShown(UIFlag::ui_marry_room);
        }
    throw std::runtime_error("there is no wedding");
}

// The town has no button to leave it; its null makes AskForExit throw NotPossible.
constexpr Place kPlaces[] = {
    {"waiting", eRoomModel::Waite, [](Visit& visit) { HostRoom(visit.GetTour()); }, "ui_waite_room/m_CloseBtn"},
    {"town", eRoomModel::Japan, EnterTown, nullptr},
    {"beach", eRoomModel::Hawaii, [](Visit& visit) { VisitBeach(visit.GetFinger()); }, "ui_hawaii/btnClose"},
    {"spirits", eRoomModel::SpiritCity, [](Visit& visit) { VisitSpiritCity(visit.GetFinger()); }, "ui_spirit/btnClose"},
    {"hall", eRoomModel::DanceGroup, [](Visit& visit) { EnterHall(visit.GetFinger()); }, "ui_dance_regiment/closeBtn"},
    {"yacht", eRoomModel::PartyRoom, [](Visit& visit) { BoardYacht(visit.GetFinger()); }, "ui_yacht_partyroom/m_CloseBtn"},
    {"yard", eRoomModel::CourtyardExternal, EnterYard, "ui_courtyard_external_main/m_btnLeave", true},
    {"house", eRoomModel::CourtyardInternal, EnterHouse, "ui_courtyard_internal_main/m_BtnHome", true},
    {"garden", eRoomModel::MarryRoom, EnterWeddingGarden, "ui_marry_room/btnClose"},
};

} // namespace

std::span<const Place> Places() { return kPlaces; }

} // namespace World
