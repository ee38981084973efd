#pragma once
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Tells the player if the text cannot be a room's password, and returns whether that is so.
bool RoomPasswordRefused(const std::string& text);

/// Asks for the password of the room into which the player follows somebody.
class UI_Trace_RoomPwd : public UI_PopupWnd {
    WIDGET(UIInput, m_InputPwd);

public:
    static void CreateUI(Callback<const std::string&> enterPwd);

    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    Callback<const std::string&> m_callbackEnterPwd;
};

} // namespace Modules::UI
