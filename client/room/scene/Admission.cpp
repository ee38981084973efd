/*
 * Turns the server's answer to a room request into one of two outcomes: success ends the entering
 * lifetime and calls back, while a refusal tells the reason and quits the room.
 */
#include "client/room/scene/Admission.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"

namespace Room {

using namespace Modules::UI;

void AwaitAdmission(Lifetime& entering, Callback<> onAdmitted)
{
    // The lifetime is captured by reference, so it must outlive the wait. It ends first, so that
    // the mask is gone when onAdmitted runs.
    const auto admitted = [&entering, onAdmitted] {
        entering.End();
        onAdmitted();
    };
    const auto refused = [](EQuickEnterRoomRes result) {
        TellResult(TextOf(result), Tell::Box);
        UIMessageMgr::HideLoadingWnd();
        AppInterface::GetRoomModule().QuitRoom();
    };
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, entering(admitted));
    Messenger::AddListener(ClientRoom::str_CallbackQuickEnterRoomFail, entering(refused));
    entering.AtEnd([mask = std::make_shared<WaitMask>()] { mask->End(); });
    UIMessageMgr::ShowLoadingWnd(0, true);
}

} // namespace Room
