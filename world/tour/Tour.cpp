#include "world/tour/Tour.h"

#include <cstdlib>

#include "client/app/Launch.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/LoginAttempt.h"
#include "client/config/app/StartupTables.h"
#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "client/player/preview/PreviewHolder.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/ui/UIManager.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Random.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/scene/SteppedTime.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UIRoot.h"
#include "engine/window/Application.h"
#include "world/net/GameServer.h"

namespace World {

Tour::Tour(const std::string& content, const std::string& folder) : m_world({.m_content = content, .m_time = kStartTime})
{
    Files::SetDataFolder(folder);
    const DemoWorld::Package package = m_world.WritePackage(folder);
    setenv("QUOVELLA_PACKAGE", package.m_packages.c_str(), 1);
    setenv("QUOVELLA_PATCH_TRUST", package.m_trust.c_str(), 1);
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); // This keeps the client out of the user's keyring.
    m_world.Game().OnReceived.Add(
        {m_life, [this](u16 id, std::span<const u8> body) { m_sent[id].emplace_back(body.begin(), body.end()); }});
}

Tour::~Tour()
{
    unsetenv("QUOVELLA_PACKAGE");
    unsetenv("QUOVELLA_PATCH_TRUST");
}

void Tour::Launch(bool hasWindow)
{
    SteppedTime::Begin();
    SoundDevice::FollowFrames(true);
    m_world.SetTime(kStartTime);
    Random::Seed(kStartTime);
    Screen::SetSize(1280, 720);
    if (hasWindow)
        Application::Open({.m_drawsFrames = false});
    Quovella::LaunchWithoutWindow();
    // The guide would cover the screen of every new account. Whoever wants it switches it on again.
    Config_t_qv_game_config::Singleton().IsOpenNoviceGuide = false;
}

void Tour::BeforeFrame()
{
    NoteWindows();
    if (m_framesOfSilence > 0)
        --m_framesOfSilence;
    else
        m_world.Step();
    const std::vector<Own<Session>>& sessions = m_world.Game().Sessions();
    const TCPConnect& link = CGameClient::Singleton().Net();
    AwaitThreads(
        [&] { return !link.IsConnected() || (!sessions.empty() && link.BytesReceived() >= sessions.back()->BytesWritten()); });
}

void Tour::NoteWindows()
{
    using Modules::UI::UIManager;
    std::erase_if(m_openedDirectly,
                  [](UIFlag window) { return !UIManager::GetUIWnd(window) && !UIManager::IsUICaching(window); });
    for (const auto& [window, wnd] : UIManager::SingleUIMgr().AllUIWnd())
        if (wnd && wnd->Object().IsActive() && !m_openedDirectly.contains(window))
            m_reached.insert(window);
}

const std::vector<Bytes>& Tour::SentBodies(GameMsgType type)
{
    const auto isIdle = [] { return !BackgroundWork::IsPending(); };
    AwaitThreads(isIdle);
    if (TCPConnect& link = CGameClient::Singleton().Net(); link.IsConnected())
        link.TrySendMsg();
    AwaitThreads(isIdle);
    m_world.Step();
    return m_sent[static_cast<u16>(type)];
}

std::string Tour::Password() { return Format("tour{0}", m_world.Game().Port()); }

Player& Tour::Prepare(std::string_view account)
{
    Player* known = m_world.FindAccount(account);
    return known ? *known : m_world.Prepare(account, Password());
}

void Tour::EnterGame(std::string_view account)
{
    Prepare(account);
    UntilShown(UIFlag::ui_login);
    const Own<LoginAttempt> attempt = New<LoginAttempt>(LoginAttempt::kOnce);
    attempt->m_onLink.Set({attempt->GetLife(), [&] { ClientLogin::Singleton().VoskLogin(account, Password()); }});
    attempt->Start();
    Until("the main city", IsInCity);
    Frames(2);
}

bool Tour::IsInCity()
{
    const Ref<Quovella::Director_QVMainCity> city = Quovella::Director_QVMainCity::Current();
    return city && city->IsLoaded() && !Sees(kLoadingScreen) && !Sees(kWaitMask);
}

Player& Tour::Me()
{
    for (Player* player : m_world.Players())
        if (player->IsOnline() && !player->IsResident())
            return *player;
    throw std::runtime_error("the local player is not in the game");
}

Player& Tour::Resident(std::size_t index) { return *m_world.Residents().at(index); }

void Tour::Open(UIFlag window, std::any data)
{
    m_openedDirectly.insert(window);
    Modules::UI::UIManager::ShowUISync(window, std::move(data));
    UntilShown(window);
}

void Tour::UntilPreviews()
{
    Frames(1);
    Until("the avatars in the windows",
          [] { return std::ranges::none_of(UIRoot::Current()->Object().AllBelow<PreviewHolder>(), &PreviewHolder::IsBusy); });
    Frames(2);
}

void Tour::UntilShown(UIFlag window)
{
    using Modules::UI::UIManager;
    Until(Format("the window {0}", window), [&] {
        Modules::UI::UIWndBase* wnd = UIManager::GetUIWnd(window);
        return wnd && UIManager::IsUIShowing(window) && wnd->ReadyShow();
    });
    Frames(2);
}

} // namespace World
