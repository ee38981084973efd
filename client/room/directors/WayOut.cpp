#include "client/room/directors/WayOut.h"

#include "client/core/UIFlag.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/windows/UIManager.h"

void LeaveRoomWithout(UIFlag window)
{
    using enum UIFlag;
    static constexpr UIFlag kWaysOut[] = {
        ui_waite_room, ui_marry_room, ui_spirit, ui_hawaii, ui_dance_regiment, ui_yacht_partyroom};
    if (std::ranges::count(kWaysOut, window) > 0 && !Modules::UI::UIManager::GetUIWnd(window))
        ClientRoom::Singleton().SendMsgQuitRoom();
}
