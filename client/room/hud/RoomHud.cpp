/*
 * Goes through a fixed list of companion windows, passes the flag to the roots of those that are
 * showing, and gives the same flag to the billboards' parent root.
 */
#include "client/room/hud/RoomHud.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

void ShowRoomHud(bool isShown)
{
    using enum UIFlag;
    for (const UIFlag id : {ui_world_chat_ctrl, ui_world_up_button, ui_joy_stick, ui_room_common})
        if (UIManager::IsUIShowing(id))
            UIManager::GetUIWnd(id)->SetActiveByRoot(isShown);
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(isShown);
}

} // namespace Modules::UI
