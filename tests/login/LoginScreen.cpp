/*
 * Runs the real login window against a demo world inside the test process. The constructor joins
 * the world's step to the loop, so client and server advance together, then names that world as
 * the server and starts the login director. Tests press and type by widget name and wait with
 * ComesTo() or Tells() for the outcome. Waits that the other steps depend on throw with the log,
 * so that a test stops where things went astray.
 */
#include "tests/login/LoginScreen.h"

#include <cstdlib>

#include "client/app/GameApp.h"
#include "client/app/PackageConfig.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/Director_Login.h"
#include "client/config/StartupTables.h"
#include "client/core/MessengerEventDef.h"
#include "client/player/ClientPlayer.h"
#include "client/ui/UIManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIInput.h"
#include "tests/config/DemoWorld.h"

using namespace engine;
using Modules::UI::UIManager;
using Quovella::GameApp;

LoginScreen::LoginScreen(Way way) : m_world({.m_content = ::DemoWorld::Folder()})
{
    if (way == Way::Platform) {
        Config_t_qv_game_config::Singleton().IsOpenVoskSDK = true;
        m_platform = std::make_unique<RecordingPlatform>();
    }
    // The address of the package must be known before the login director starts; the destructor
    // takes it back, as the environment belongs to the whole process.
    setenv("QUOVELLA_PACKAGE", m_world.WritePackage(Folder()).m_packages.c_str(), 1);
    Single<Loop>().Join(Phase::Input, {m_life, [this] { m_world.Step(); }});
    // Both events end in the same field, already translated, so Tells() compares the words a
    // player reads and not their key.
    Messenger::AddListener(MessengerEventDef::ShowMsgTips, {m_life, [this](const std::string& tip) { m_tip = Localization::Get(tip); }});
    Messenger::AddListener(MessengerEventDef::ShowMsgTipsById, {m_life, [this](const std::string& tip) { m_tip = Localization::Get(tip); }});
    ClientServer::Singleton().UpdateData(
        Format(R"([{"id": 1, "name": "Neon Plaza", "ip": "127.0.0.1", "port": {0}, "status": 0, "label": "推荐"}])", m_world.Game().Port()));
    GameApp::Singleton().ForceToDir(New<Quovella::Director_Login>());
    ShowLogin();
}

LoginScreen::~LoginScreen()
{
    // The callbacks hold this, so they must end before the members they use are gone.
    m_life.End();
    unsetenv("QUOVELLA_PACKAGE");
}

void LoginScreen::ShowLogin()
{
    // The window may be asked for only once it is showing, hence the order of the two conditions.
    if (!Until([] { return UIManager::IsUIShowing(UIFlag::ui_login) && UIManager::GetUIWnd(UIFlag::ui_login)->ReadyShow(); }))
        throw std::runtime_error("the login window did not come: " + Join(TakeLog(), "\n"));
    Frames(3);
}

SceneObject& LoginScreen::Wnd(std::string_view name) { return Find(Format("ui_login/{0}", name)); }
std::string LoginScreen::Value(std::string_view input) { return Wnd(input).Get<UIInput>()->Value(); }
void LoginScreen::Type(std::string_view input, std::string_view text) { Wnd(input).Get<UIInput>()->SetValue(text); }

std::string LoginScreen::Director()
{
    const std::string name = GameApp::Singleton().CurDirector()->Name();
    // "Director_Login" becomes "Login". Without an underscore rfind gives npos, and npos + 1 is 0,
    // which keeps the whole name.
    return name.substr(name.rfind('_') + 1);
}

bool LoginScreen::ComesTo(std::string_view director)
{
    return Until([&] { return Director() == director; });
}

bool LoginScreen::Tells(std::string_view tip)
{
    // A tip stays until the next one replaces it, so one that came before this call counts as
    // well.
    return Until([&] { return m_tip == tip; }, 5);
}

void LoginScreen::Register(std::string_view account, std::string_view password)
{
    Press(IsShown("m_NoCountWnd") ? "m_ButtonRegist" : "m_BtnRegister");
    Type("m_InputRegAccount", account);
    Type("m_InputRegPassword", password);
    Press("m_BtnRegConfirm");
}

void LoginScreen::CreatePlayer(std::string_view account, std::string_view password)
{
    Register(account, password);
    if (!ComesTo("CreateRole"))
        throw std::runtime_error("no role was asked for: " + Join(TakeLog(), "\n"));
    // The account's name serves as the role's name too.
    ClientPlayer::Singleton().SendMsgCreateRole(account, 1);
    // The director changes before the loading screen has gone, so both are waited for.
    if (!ComesTo("QVMainCity") || !Until([] { return !IsSeen("UI_Loading/m_Root"); }))
        throw std::runtime_error("no role was created: " + Join(TakeLog(), "\n"));
}

void LoginScreen::BackToLogin()
{
    GameApp::Singleton().BackToLogin();
    ShowLogin();
}
