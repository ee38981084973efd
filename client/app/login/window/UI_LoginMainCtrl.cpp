/*
 * Runs the main login panel: start, choice of server and change of account. Panel changes are only
 * broadcast, and the login window carries them out. Starting goes through CheckLogin, which
 * announces the login click at once if the server is open, or else reloads the server list first
 * and tests again. The mask is held during that reload.
 */
#include "client/app/login/window/UI_LoginMainCtrl.h"

#include <nlohmann/json.hpp>

#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/window/UI_ChosenServer.h"
#include "client/app/login/window/UI_LoginWnd.h"
#include "client/config/app/GameConfig.h"
#include "client/config/app/PackageConfig.h"
#include "client/platform/VoskSDKManager.h"
#include "client/platform/web/WebServer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Json.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_LoginMainCtrl)

namespace {

bool CanLogin()
{
    ClientServer& servers = ClientServer::Singleton();
    return servers.CanLogin(servers.GetSelectServer());
}

void ChangeState(LoginWndState state) { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, state); }

} // namespace

UI_LoginMainCtrl::UI_LoginMainCtrl() = default;
UI_LoginMainCtrl::~UI_LoginMainCtrl() = default;

void UI_LoginMainCtrl::Awake()
{
    button_Begin->OnClick({this, &UI_LoginMainCtrl::OnBegin});
    button_SelcetServer->OnClick({this, &UI_LoginMainCtrl::OnSelectServer});
    button_SDKCount->OnClick({this, &UI_LoginMainCtrl::OnAccount});
}

void UI_LoginMainCtrl::OnEnable()
{
    // The platform's login has its own accounts, so this node appears only without it and with a
    // saved account.
    node_AnchorBottom->SetActive(!GameConfig::OpenVoskSDK() && ClientLogin::Singleton().GetSavedAccount());
    UI_ChosenServer::Show(label_ServerName.Get(), sprite_ServerStatus.Get());
}

void UI_LoginMainCtrl::OnSelectServer() { ChangeState(LoginWndState::ChangeServer); }

void UI_LoginMainCtrl::OnAccount()
{
    // With the platform's login, changing the account means logging out of the platform.
    if (GameConfig::OpenVoskSDK())
        VoskSDKManager::Singleton().Logout();
    else
        ChangeState(LoginWndState::ChangeCount);
}

void UI_LoginMainCtrl::OnBegin()
{
    // Without the platform's login and without a saved account there is nothing to log in with, so
    // the panel for that case opens.
    if (GameConfig::OpenVoskSDK() || ClientLogin::Singleton().GetSavedAccount())
        CheckLogin();
    else
        ChangeState(LoginWndState::NoCount);
}

/// A server that was closed when the game started may be open by now.
void UI_LoginMainCtrl::CheckLogin()
{
    if (CanLogin())
        return Messenger::Broadcast(MessengerEventDef::Str_OnLoginClick);
    m_mask = std::make_unique<WaitMask>();
    WebServer::instance().GetDataByUrl(PackageConfig::FirstGameConfigUrl(), {this, &UI_LoginMainCtrl::OnUpdateInfo});
}

void UI_LoginMainCtrl::OnUpdateInfo(const HttpResult& result)
{
    // Released first, whatever the result, so that neither a failed request nor a broken answer
    // leaves the player blocked.
    m_mask.reset();
    if (result.Ok())
        try {
            // Parsing, a missing "server" key and the update can all throw; the catch below turns
            // that into a log entry.
            ClientServer::Singleton().UpdateData(ParseJson(result.m_body).at("server").dump());
        } catch (const std::exception& error) {
            Log::Error("the update information has no server list, the old one stays: {0}", error.what());
        }
    // The name or status may have changed with the new list.
    UI_ChosenServer::Show(label_ServerName.Get(), sprite_ServerStatus.Get());
    // Tested again even if the reload failed, and then against the list already held.
    if (CanLogin())
        Messenger::Broadcast(MessengerEventDef::Str_OnLoginClick);
    else
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("服务器维护中,请稍后再试!"));
}

Task<> UI_LoginMainCtrl::NotifyPrivacyAni()
{
    constexpr float kStep = 0.2f;
    // Grows and shrinks twice. Each of the four steps waits 0.4 seconds, so the whole takes 1.6.
    for (const float scale : {2.0f, 1.0f, 2.0f, 1.0f}) {
        TweenScale::Begin(*privacyToggle, kStep, Vec3(scale));
        co_await Seconds(kStep * 2); // it rests as long as it moves
    }
}

} // namespace Modules::UI
