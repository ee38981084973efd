#include "client/app/login/window/UI_User_Agreement.h"

#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_User_Agreement, ui_user_agreement, ui_login)

/* static */ void UI_User_Agreement::Create() { UIManager::Open(UIFlag::ui_user_agreement); }

void UI_User_Agreement::SetWndFlag() { m_UIID = UIFlag::ui_user_agreement; }
void UI_User_Agreement::InitWndOnAwake() { OnClick(m_Close->Object(), {this, &UI_User_Agreement::OnCloseClick}); }
void UI_User_Agreement::OnCloseClick() { Close(); }

} // namespace Modules::UI
