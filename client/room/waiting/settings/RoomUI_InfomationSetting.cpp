/*
 * Fills two fields with the current room's name and password and sends both when the player
 * confirms. A request goes out only if the name passes the check and at least one field differs,
 * and a wait mask is held from then on. NotifyRoomNameAndPwd closes the window, and so does a
 * failure, which also shows its reason.
 */
#include "client/room/waiting/settings/RoomUI_InfomationSetting.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/requests/RefusalText.h"

namespace Modules::UI {

WINDOW(RoomUI_InfomationSetting, ui_set_roominfo, ui_waite_room)

void CutRoomName(UIInput* input)
{
    constexpr i32 kWidest = 16;
    input->SetValue(CommonFunc::GetStringByLength(input->Value(), kWidest));
}

void RoomUI_InfomationSetting::InitWndOnAwake()
{
    OnClick(*m_ConformBtn, {this, &RoomUI_InfomationSetting::OnConformClick});
    OnClick(*m_CancelBtn, {this, &RoomUI_InfomationSetting::Close});
    OnClick(*closeBtn, {this, &RoomUI_InfomationSetting::Close});
    m_NameInput->m_onSubmit.Add([](UIInput* input) { CutRoomName(input); });
}

void RoomUI_InfomationSetting::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::NotifyRoomNameAndPwd, {m_shown, this, &RoomUI_InfomationSetting::Close});
    Messenger::AddListener(
        ClientRoom::str_CallbackChangeRoomInfoFail, {m_shown, this, &RoomUI_InfomationSetting::OnChangeRoomInfoFail});
}

void RoomUI_InfomationSetting::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    m_NameInput->SetValue(room.roomName);
    m_PwdInput->SetValue(room.roomPwd.Reveal());
}

void RoomUI_InfomationSetting::OnConformClick()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const std::string &name = m_NameInput->Value(), &password = m_PwdInput->Value();
    // The name is checked first, even if it is unchanged. The old name with a new password is
    // sent; the old name with the old password sends nothing and leaves the window open.
    if (NameRefused(name, {{NameFault::Sensitive, "ContainSensitiveWords"}}) ||
        (name == room.roomName && password == room.roomPwd.Reveal()))
        return;
    m_changing = Hold<WaitMask>(m_shown);
    ClientRoom::Singleton().SendMsgResetRoomInfo(name, password);
}

void RoomUI_InfomationSetting::OnChangeRoomInfoFail(EChangeRoomInfoRes result)
{
    // Another try starts from the room's current data, because OnShowWnd fills the fields again.
    Close();
    TellResult(TextOf(result), Tell::Box);
}

} // namespace Modules::UI
