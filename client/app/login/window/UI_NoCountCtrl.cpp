#include "client/app/login/window/UI_NoCountCtrl.h"

#include "client/app/login/ClientLogin.h"
#include "client/app/login/Director_Login.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/window/UI_LoginWnd.h"

namespace Modules::UI {

using Quovella::Director_Login;

COMPONENT(UI_NoCountCtrl)

void UI_NoCountCtrl::Start()
{
    m_ButtonRegist->OnClick({this, &UI_NoCountCtrl::ClickBtnRegist});
    m_ButtonLogin->OnClick({this, &UI_NoCountCtrl::ClickBtnLogin});
    m_ButtonBack->OnClick({this, &UI_NoCountCtrl::ClickBtnBack});
    m_InputPassword->m_onSubmit.Set({this, &UI_NoCountCtrl::ClickBtnLogin});
    m_attempt.m_onLink.Set({this, &UI_NoCountCtrl::SendLogin});
    m_attempt.m_onFailed.Set(&Director_Login::TellUnreachable);
}

void UI_NoCountCtrl::ClickBtnRegist() { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::Regist); }
void UI_NoCountCtrl::ClickBtnBack() { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::Main); }
void UI_NoCountCtrl::ClickBtnLogin() { m_attempt.Start(); }

void UI_NoCountCtrl::SendLogin()
{
    const std::string& account = m_InputCount->Value();
    const std::string& password = m_InputPassword->Value();
    if (Director_Login::CheckAccount(account) && Director_Login::CheckPassword(password))
        ClientLogin::Singleton().VoskLogin(account, password);
}

} // namespace Modules::UI
