/*
 * Asks for a room's password and hands it to the callback that came with the window's data.
 * CreateUI packs the callback, OnShowWnd keeps it, and the OK button calls it. Refused text leaves
 * the window open with the text still in the field.
 */
#include "client/room/lobby/UI_Trace_RoomPwd.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

WINDOW(UI_Trace_RoomPwd, ui_trace_roompwd, ui_world)

bool RoomPasswordRefused(const std::string& text)
{
    return Refused({{CommonFunc::HasChinese(text), "Login_ChinesePwd", Tell::Tip},
        {text.empty(), "EEnterRoomRes_IncorrectPassword", Tell::Tip}});
}

/* static */ void UI_Trace_RoomPwd::CreateUI(Callback<const std::string&> enterPwd)
{
    UIManager::Open(UIFlag::ui_trace_roompwd, {.data = std::move(enterPwd)});
}

void UI_Trace_RoomPwd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    if (const auto callback = wndData.Get<Callback<const std::string&>>())
        m_callbackEnterPwd = *callback;
}

void UI_Trace_RoomPwd::OnClickBtnOk()
{
    // Copied out first, since the field is emptied before the callback gets the text.
    const std::string password = m_InputPwd->Value();
    if (RoomPasswordRefused(password))
        return;
    m_InputPwd->SetValue("");
    m_callbackEnterPwd(password);
    CloseWnd();
}

} // namespace Modules::UI
