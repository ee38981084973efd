/*
 * Runs the client against a demo world in the same process and lets tests use the login screen as
 * a player would. JoinWorld writes a package, names it in environment variables and steps the
 * world in the loop's input phase, so the frames that a test runs move both sides; it comes before
 * the login director is made. Whatever takes time is awaited by running frames through Until. The
 * world, the last tip and the environment are the state that the methods share.
 */
#include "tests/client/app/login/LoginScreen.h"

#include <cstdlib>

#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/Director_Login.h"
#include "client/app/script/ScriptManager.h"
#include "client/config/app/PackageConfig.h"
#include "client/config/app/StartupTables.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIInput.h"
#include "tests/client/config/DemoContent.h"

using namespace engine;
using Modules::UI::QVWnd;
using Modules::UI::UIManager;
using Quovella::GameApp;

// Starts no director; Launch does that later. WorldOptions may already ask for the folder here,
// because the bases are built before the members.
LoginScreen::LoginScreen(Unloaded unloaded) : DemoInterface(unloaded), m_world(WorldOptions()) { JoinWorld(); }

LoginScreen::LoginScreen(Way way) : m_world(WorldOptions())
{
    // The flag and the platform have to be in place before Director_Login is made below.
    if (way == Way::Platform) {
        Config_t_qv_game_config::Singleton().IsOpenVoskSDK = true;
        m_platform = std::make_unique<RecordingPlatform>();
    }
    JoinWorld();
    // A list of one open server, at the port on which this world really listens.
    ClientServer::Singleton().UpdateData(
        Format(R"([{"id": 1, "name": "Neon Plaza", "ip": "127.0.0.1", "port": {0}, "status": 0, "label": "推荐"}])",
            m_world.Game().Port()));
    GameApp::Singleton().ForceToDir(New<Quovella::Director_Login>());
    ShowLogin();
}

LoginScreen::~LoginScreen()
{
    // The callbacks use the world and the tip, which are members and are destroyed before the
    // bases, so they have to end first.
    m_life.End();
    unsetenv("QUOVELLA_PACKAGE");
    unsetenv("QUOVELLA_OWN_SERVER");
    unsetenv("QUOVELLA_PATCH_TRUST");
}

World::DemoWorld::Options LoginScreen::WorldOptions() const
{
    return {.m_content = DemoContent::Folder(), .m_state = Folder() + "/world.json"};
}

void LoginScreen::JoinWorld()
{
    Config_t_qv_game_config::Singleton().IsOpenNoviceGuide = false;
    const World::DemoWorld::Package package = m_world.WritePackage(Folder());
    setenv("QUOVELLA_PACKAGE", package.m_packages.c_str(), 1);
    setenv("QUOVELLA_OWN_SERVER", "1", 1);
    setenv("QUOVELLA_PATCH_TRUST", package.m_trust.c_str(), 1);
    Single<Loop>().Join(Phase::Input, m_life([this] { m_world.Step(); }));
    // Tips are kept in their localised form, so tests compare the words that the player reads.
    for (const auto& event : {MessengerEventDef::ShowMsgTips, MessengerEventDef::ShowMsgTipsById})
        Messenger::AddListener(event, m_life([this](const std::string& tip) { m_tip = Localization::Get(tip); }));
}

void LoginScreen::ShowLogin()
{
    // A window can be showing before it is ready, and touches should not come earlier than that.
    if (!Until([] { return UIManager::IsUIShowing(UIFlag::ui_login) && UIManager::GetUIWnd(UIFlag::ui_login)->ReadyShow(); }))
        throw std::runtime_error("the login window did not come: " + Join(TakeLog(), "\n"));
    Frames(3);
}

SceneObject& LoginScreen::Wnd(std::string_view name) { return Find(Format("ui_login/{0}", name)); }
std::string LoginScreen::Value(std::string_view input) { return Wnd(input).Get<UIInput>()->Value(); }
void LoginScreen::Type(std::string_view input, std::string_view text) { Wnd(input).Get<UIInput>()->SetValue(text); }

// Gives what follows the last underscore: "Director_Login" becomes "Login". A name without one
// comes back whole, since npos + 1 is 0.
std::string LoginScreen::Director()
{
    const std::string name = GameApp::Singleton().CurDirector()->Name();
    return name.substr(name.rfind('_') + 1);
}

bool LoginScreen::ComesTo(std::string_view director)
{
    return Until([&] { return Director() == director; });
}

// A tip stays in m_tip until another replaces it, so a case that expects the same words again
// clears it first.
bool LoginScreen::Tells(std::string_view tip)
{
    return Until([&] { return m_tip == tip; }, 5);
}

void LoginScreen::Register(std::string_view account, std::string_view password)
{
    // The panel for players without a saved account has its own button for registering.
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
    ClientPlayer::Singleton().SendMsgCreateRole(account, 1);
    // The city's director is current before the loading screen has gone, and that screen would
    // still cover what a test touches next.
    if (!ComesTo("MainCityOffline") || !Until([] { return !IsSeen("UI_Loading/m_Root"); }))
        throw std::runtime_error("no role was created: " + Join(TakeLog(), "\n"));
}

void LoginScreen::BackToLogin()
{
    GameApp::Singleton().BackToLogin();
    ShowLogin();
}

bool LoginScreen::IsDressed(std::string_view account)
{
    World::Player* player = m_world.FindAccount(account);
    // An account that the world does not know counts as not dressed.
    return player && !player->Worn().empty();
}

bool LoginScreen::AsksInBox(std::string_view text)
{
    return Until([&] { return TextOf("UI_MessageBox/m_Content").find(text) != std::string::npos; });
}

void LoginScreen::Answer(std::string_view button)
{
    const SceneObject& object = Find(Format("UI_MessageBox/{0}", button));
    const int depth = QVWnd::GetUIMaxDepth(Find("UI_MessageBox"));
    if (QVWnd::GetUIMaxDepth(Find("Camera")) >= depth) // the built-in windows cover it without taking touches
        throw std::runtime_error("the message box cannot be seen");
    Touch(object);
}

void LoginScreen::CutLink()
{
    for (const Own<World::Session>& session : m_world.Game().Sessions())
        session->Break();
}

void LoginScreen::Wait(double seconds)
{
    const double end = Clock::Time() + seconds;
    // The limit lies far above the waits that the tests ask for, so the game's clock decides.
    Until([&] { return Clock::Time() >= end; }, 600);
}

void InstalledClient::Launch()
{
    Screen::SetSize(1280, 720);
    SceneObject::Create("scene").Add<Quovella::Launcher>();
}

// Gives an empty text when no box comes in time.
std::string InstalledClient::StartBox()
{
    Frames(1);
    if (!Until([] { return Find("Camera").FindBelow("UI_SystemMessageBox"); }))
        return {};
    Frames(2);
    return TextOf("Camera/m_labelContent");
}

void InstalledClient::Run(std::string_view script) { ScriptManager::Singleton().LuaEnv()->Run(script, "test"); }

// An unset global and an empty text both come back empty.
std::string InstalledClient::Global(std::string_view name)
{
    const ScriptValue value = ScriptManager::Singleton().LuaEnv()->Global(name);
    return value ? value.As<std::string>() : std::string();
}
