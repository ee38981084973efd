/*
 * Collects a password or a room number and hands it to the window behind the interface pointer.
 * The password prompt is first prepared for a room and then asked, and a confirmed password goes
 * to EnterRoom. The search box sends its number without a password, and UI_Select_Search chooses
 * between rooms and parties by the type given to Show.
 */
#include "client/room/lobby/RoomPrompts.h"

#include "client/role/room/RoomCommonDef.h"
#include "client/room/lobby/UI_Trace_RoomPwd.h"
#include "client/ui/message/Tellings.h"
#include "client/ui/requests/Refusals.h"
#include "engine/base/Text.h"

namespace Modules::UI {

COMPONENT(UI_RoomPwd)
COMPONENT(UI_EnterRoomPwd)
COMPONENT(UI_SearchRoomCtrl)
COMPONENT(UI_Select_Search)

void UI_RoomPwd::Awake()
{
    OnClick(*m_ConfirmBtn, {this, &UI_RoomPwd::OnClickConfirmBtn});
    OnClick(*m_GoBackBtn, {this, &UI_RoomPwd::OnClickCancelBtn});
    OnClick(*m_CancelBtn, {this, &UI_RoomPwd::OnClickCancelBtn});
}

void UI_RoomPwd::Prepare(u32 roomId, bool isTrying)
{
    m_InputPwd->SetValue("");
    m_RoomId = roomId;
    m_isTrying = isTrying;
}

void UI_RoomPwd::Ask()
{
    // The flag is used up here, so one attempt brings one complaint.
    if (std::exchange(m_isTrying, false))
        TellKey("EEnterRoomRes_IncorrectPassword", Tell::Tip);
    Tellings::Add(); // The prompt says that a password is needed.
    Object().SetActive(true);
}

void UI_RoomPwd::OnClickConfirmBtn()
{
    const std::string password = m_InputPwd->Value();
    if (RoomPasswordRefused(password))
        return;
    // Closing prepares the prompt for room 0, so the number is saved first. Closing also has to
    // precede EnterRoom, which prepares the prompt anew and would otherwise have its room and its
    // flag wiped.
    const u32 roomId = m_RoomId;
    OnClickCancelBtn();
    if (m_LobbyWnd)
        m_LobbyWnd->EnterRoom(roomId, password);
}

void UI_RoomPwd::OnClickCancelBtn()
{
    Prepare(0);
    Object().SetActive(false);
}

void UI_SearchRoomCtrl::Awake()
{
    OnClick(*okBtn, {this, &UI_SearchRoomCtrl::OnClickOkBtn});
    OnClick(*cancelBtn, {this, &UI_SearchRoomCtrl::Hide});
    OnClick(*closeBtn, {this, &UI_SearchRoomCtrl::Hide});
}

void UI_SearchRoomCtrl::Show() { Object().SetActive(true); }
void UI_SearchRoomCtrl::Hide() { Object().SetActive(false); }

void UI_SearchRoomCtrl::OnClickOkBtn()
{
    // Text that gives no number is refused and stays in the field to be corrected.
    const std::optional<u32> number = Parse<u32>(input->Value());
    if (Refused({{!number, "InputCorrectRoomNum"}}))
        return;
    Enter(*number);
    input->SetValue("");
}

void UI_SearchRoomCtrl::Enter(u32 number)
{
    if (lobbyWnd)
        lobbyWnd->EnterRoom(number, {});
}

void UI_Select_Search::Show(CreateRoomType type)
{
    m_roomType = type;
    UI_SearchRoomCtrl::Show();
}

void UI_Select_Search::Enter(u32 number)
{
    if (selectWnd && RoomCommonDef::IsWaitingRoom(m_roomType))
        selectWnd->EnterRoom(number, {});
    else if (selectWnd)
        selectWnd->EnterYachtRoom(number);
}

} // namespace Modules::UI
