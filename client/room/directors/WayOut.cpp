/*
 * Chooses the way out by the window that failed to load: room windows make the client quit the
 * server's room, courtyard windows hand over to the city's director, and others change nothing.
 */
#include "client/room/directors/WayOut.h"

#include "client/core/UIFlag.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/ui/windows/UIManager.h"

void LeaveRoomWithout(UIFlag window)
{
    using enum UIFlag;
    static constexpr UIFlag kWaysOut[] = {
        ui_waite_room, ui_marry_room, ui_spirit, ui_hawaii, ui_dance_regiment, ui_yacht_partyroom};
    static constexpr UIFlag kWaysOutOfHome[] = {ui_courtyard_external_main, ui_courtyard_internal_main};
    // A window that exists offers its own way out, so the player stays.
    if (Modules::UI::UIManager::GetUIWnd(window))
        return;
    if (std::ranges::count(kWaysOut, window) > 0)
        ClientRoom::Singleton().SendMsgQuitRoom();
    else if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current();
             director && std::ranges::count(kWaysOutOfHome, window) > 0) // The server has no room there.
        director->QuitDirector(Quovella::Director_QVMainCity::CreateMainCity());
}
