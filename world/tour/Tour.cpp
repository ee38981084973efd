/*
 * Runs a client against a demo world in one process and keeps the two in step. The constructor
 * builds the world and writes its address into the data folder and the environment; Launch then
 * starts the client, and EnterGame logs in. Before a frame, BeforeFrame steps the world and holds
 * the client until the bytes written for it have arrived, which makes the timing repeatable. Tests
 * read both sides: the screen through the inherited finger, and the messages that the world has
 * received through SentBodies.
 */
#include "world/tour/Tour.h"

#include <cstdlib>
#include <filesystem>

#include "client/core/app/GameApp.h"
#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "engine/base/BackgroundWork.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/data/DataServer.h"
#include "world/net/GameServer.h"
#include "world/tour/Guest.h"

namespace World {

namespace {

constexpr u64 kLinkIsLost = std::numeric_limits<u64>::max(); // So many bytes never come. The client is about to notice the loss.

} // namespace

Tour::Tour(const std::string& content, const std::string& folder)
    : m_folder(folder), m_world({.m_content = content, .m_time = kStartTime, .m_timeZone = kTimeZone})
{
    Files::SetDataFolder(folder);
    const DemoWorld::Package package = m_world.WritePackage(folder);
    setenv("QUOVELLA_PACKAGE", package.m_packages.c_str(), 1);
    setenv("QUOVELLA_OWN_SERVER", "1", 1);
    setenv("QUOVELLA_PATCH_TRUST", package.m_trust.c_str(), 1);
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); // This keeps the client out of the user's keyring.
    setenv("QUOVELLA_POSITION", "121.474,31.230", 1);
    // Files a copy of each received body under its message id, in order of arrival. Nothing here
    // empties these lists, so they also span a Restart. m_sent is declared before m_world and
    // therefore outlives it.
    m_world.Game().OnReceived.Add(
        m_life([this](u16 id, std::span<const u8> body) { m_sent[id].emplace_back(body.begin(), body.end()); }));
}

Tour::~Tour()
{
    unsetenv("QUOVELLA_PACKAGE");
    unsetenv("QUOVELLA_OWN_SERVER");
    unsetenv("QUOVELLA_PATCH_TRUST");
    unsetenv("QUOVELLA_POSITION");
}

void Tour::Launch(bool hasWindow)
{
    m_hasWindow = hasWindow;
    m_world.SetTime(kStartTime);
    LaunchClient(hasWindow, m_screen);
}

void Tour::EnterGame(std::string_view account)
{
    Prepare(account);
    LogIn(account, Password());
}

void Tour::SlowDown(const SlowLink& link)
{
    m_link = link;
    m_patience = link.Most();
    m_world.Game().Delay(link);
    m_world.Data().Delay(m_guest ? SlowLink() : link); // A guest counts its own web requests, and would await them at once.
}

void Tour::Restart(std::string_view account)
{
    Frames(2);
    // Launch puts the world's clock back to kStartTime. The time is therefore read before it and
    // set again after it, or a restart would throw the world back to the first moment.
    const i64 time = m_world.Now();
    Shutdown();
    SlowDown(m_link); // What was on its way is lost.
    Files::SetDataFolder(m_folder);
    Launch(m_hasWindow);
    m_world.SetTime(time);
    EnterGame(account);
}

void Tour::LogInAgain(std::string_view account)
{
    Quovella::GameApp::Singleton().BackToLogin();
    EnterGame(account);
}

void Tour::Reconnect()
{
    for (const Own<Session>& session : m_world.Game().Sessions())
        session->Break();
    Touch("UI_MessageBox/m_BtnOK");
    ReadKey("刚刚网络发生了一点小意外，现在已经重新连接成功。");
    Until("the main city", IsInCity);
}

void Tour::Invite(const std::string& account)
{
    Prepare(account);
    m_guest = std::make_unique<Guest>(*this, std::filesystem::path(Files::DataFolder()).parent_path());
    // The call looks redundant, but SlowDown chooses the data server's delay by m_guest, which has
    // only just been set.
    SlowDown(m_link);
    // Account and password travel as one text and are parted at the first space, so "rich
    // tour5000" gives "rich" and "tour5000". The account's name must not contain a space.
    const auto logIn = [](Finger& guest, const std::string& text) {
        const std::size_t space = text.find(' ');
        guest.LogIn(text.substr(0, space), text.substr(space + 1));
    };
    m_guest->Do(logIn, account + " " + Password());
}

Guest& Tour::GetGuest()
{
    if (!m_guest)
        throw std::runtime_error("no guest has been invited");
    return *m_guest;
}

void Tour::BeforeFrame()
{
    // Read before the count goes down, so that the last silent frame is silent throughout: a count
    // of 2 skips the step and the wait in two frames, and the third has both.
    const bool isSilent = m_framesOfSilence > 0;
    if (isSilent)
        --m_framesOfSilence;
    else
        m_world.Step();
    const auto bytesFor = [this](u16 client) {
        const std::vector<Own<Session>>& sessions = m_world.Game().Sessions();
        const auto session = std::ranges::find(sessions, client, [](const Own<Session>& each) { return each->ClientPort(); });
        return session == sessions.end() ? kLinkIsLost : (*session)->BytesWritten();
    };
    if (m_guest)
        m_guest->Step(bytesFor(m_guest->Port()));
    const TCPConnect& link = CGameClient::Singleton().Net();
    if (!isSilent) // Then nothing new comes, and the world does not know a link yet that has just opened.
        AwaitThreads([&] { return !link.IsConnected() || link.BytesReceived() >= bytesFor(link.OwnPort()); });
}

const std::vector<Bytes>& Tour::SentBodies(GameMsgType type)
{
    // Background work must be finished before the flush and again after it; then the step lets the
    // world take the messages in, and OnReceived files them. A type that was not sent yields an
    // empty list.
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

Player& Tour::Me()
{
    // A resident is passed over even when online. Before the login is through nobody fits, and the
    // call throws instead of returning null.
    for (Player* player : m_world.Players())
        if (player->IsOnline() && !player->IsResident())
            return *player;
    throw std::runtime_error("the local player is not in the game");
}

Player& Tour::Resident(std::size_t index) { return *m_world.Residents().at(index); }

} // namespace World
