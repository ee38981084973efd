/*
 * Offers the saved accounts: the list button appears only with two or more, and a click on the
 * other opens the wheel.
 */
#include "client/app/login/window/UI_LoginCtrl.h"

#include "client/app/login/ClientLogin.h"

namespace Modules::UI {

COMPONENT(UI_LoginCtrl)

void UI_LoginCtrl::Awake() { m_ButtonAccount->OnClick({this, &UI_LoginCtrl::ShowAccounts}); }
void UI_LoginCtrl::OnEnable() { m_CountList->SetActive(ClientLogin::Singleton().GetSavedAccountList().size() > 1); }
void UI_LoginCtrl::ShowAccounts() { m_NodeAccount->SetActive(true); }

} // namespace Modules::UI
