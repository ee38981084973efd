/*
 * Restarts the game after a lost connection and logs in with the account in use before. Enter
 * notes the account and starts Load, which clears the game, sets up the client data and starts the
 * attempt. OnLink then sends the login, and the player's messages lead on to the city or to the
 * creation of a role. A failed link, a refused login or a lack of credentials leads back to the
 * login.
 */
#include "client/app/restart/Director_ReStartGame.h"

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/restart/Director_BackToLogin.h"
#include "client/app/role/Director_CreateRole.h"
#include "client/app/start/UI_BeforeLoginWnd.h"
#include "client/config/app/GameConfig.h"
#include "client/core/app/GameApp.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/ui/Localization.h"

namespace Quovella {

using namespace Modules::UI;

Director_ReStartGame::Director_ReStartGame()
{
    m_attempt.m_onLink.Set({this, &Director_ReStartGame::OnLink});
    m_attempt.m_onFailed.Set({this, &Director_ReStartGame::OnFailed});
    m_attempt.m_onResult.Set({this, &Director_ReStartGame::OnResult});
}

Director_ReStartGame::~Director_ReStartGame() = default;

void Director_ReStartGame::Enter()
{
    DirectorBase::Enter();
    // Success is taken from this message and not from OnResult, since the city needs the role's
    // data and not just an accepted login.
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {m_current, this, &Director_ReStartGame::OnLoginFinished});
    Messenger::AddListener(
        ClientPlayer::Str_OnRequireCreateRoleHandle, {m_current, this, &Director_ReStartGame::OnRequireCreateRole});
    // Noted before Load starts, because Load takes the game down and sets up the client data anew
    // before OnLink needs them.
    m_account = ClientLogin::Singleton().StrAccount();
    m_pwd = ClientLogin::Singleton().StrPassword();
    StartCoroutine(Load());
}

void Director_ReStartGame::Exit()
{
    DirectorBase::Exit();
    // Ends an attempt that may still be running when another director takes over.
    m_attempt.Stop();
    UI_BeforeLoginWnd::Destroy();
    UIMessageMgr::HideMsgWaitImmediate();
}

Task<> Director_ReStartGame::Load()
{
    Director_BackToLogin::ClearGame();
    UI_BeforeLoginWnd::Create();
    co_await NextFrame();
    ClientDataManager::Singleton().Init();
    co_await NextFrame();
    m_mask = std::make_unique<WaitMask>();
    m_attempt.Start();
}

void Director_ReStartGame::OnLink()
{
    ClientLogin& login = ClientLogin::Singleton();
    // The count shows whether a login was really sent. If it was 4 and a request went out, it is
    // now 5 and the answer is awaited. If it is still 4, as with an empty account, no answer would
    // ever come.
    const u32 requests = login.RequestCount();
    if (GameConfig::OpenVoskSDK())
        login.VoskSDKLogin();
    else if (!m_account.empty())
        login.VoskLogin(m_account, m_pwd);
    if (login.RequestCount() == requests)
        GameApp::Singleton().BackToLogin(); // nobody knows as whom
}

void Director_ReStartGame::OnFailed(bool isTriedAgain)
{
    // The attempt goes on by itself, so the waiting mask stays and the player is not told yet.
    if (isTriedAgain)
        return;
    UIMessageMgr::HideMsgWaitImmediate();
    UIMessageMgr::ShowMessageBoxOnlyOK(
        Localization::Get("当前无法链接服务器，请稍后再试。"), [] { GameApp::Singleton().BackToLogin(); });
}

void Director_ReStartGame::OnResult(u32 code)
{
    // Zero means accepted. The way on is then chosen by the role messages that Enter listens to.
    if (code == 0)
        return;
    UIMessageMgr::ShowMessageBoxOnlyOK(Modules::UI::RefusalText(code)); // it stays until he has read it
    GameApp::Singleton().BackToLogin();
}

void Director_ReStartGame::OnLoginFinished()
{
    UIMessageMgr::ShowMessageTips(Localization::Get("刚刚网络发生了一点小意外，现在已经重新连接成功。"));
    m_nextDirector = Director_QVMainCity::CreateMainCity();
}

// The login was accepted, but the account has no role yet.
void Director_ReStartGame::OnRequireCreateRole() { m_nextDirector = New<Director_CreateRole>(); }

} // namespace Quovella
