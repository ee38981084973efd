#include "client/app/login/LoginAttempt.h"

#include "client/app/login/ClientConnent.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/ServerData.h"
#include "client/net/GameLink.h"
#include "client/platform/VoskSDKManager.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace ClientData {

namespace {

struct UnderWay {
    Ref<LoginAttempt> m_attempt;
};

} // namespace

LoginAttempt* LoginAttempt::Running() { return Single<UnderWay>().m_attempt.Get(); }

void LoginAttempt::Start()
{
    if (LoginAttempt* running = Running())
        running->Stop(); // two would both log in over the one link
    Single<UnderWay>().m_attempt = this;
    GameLink::Set(GameLink::State::Away);
    m_tried = 0;
    Try();
}

void LoginAttempt::Stop()
{
    m_step.End();
    if (IsRunning())
        Single<UnderWay>().m_attempt = nullptr;
}

void LoginAttempt::Try()
{
    m_step.End();
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    if (!server) {
        Stop();
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("服务器维护中,请稍后再试!"));
        m_onFailed(false);
        return;
    }
    ++m_tried;
    Messenger::AddListener(ClientConnent::Str_OnConnectRes, {m_step, this, &LoginAttempt::OnConnect});
    ClientConnent::Singleton().Connect(server->ip, server->port);
    VoskSDKManager::Singleton().SetBillServer(server->bserver);
}

void LoginAttempt::OnConnect(const GameMsg_Connect& msg)
{
    m_step.End();
    if (!msg.m_bSucceed) {
        OnLost();
        return;
    }
    Messenger::AddListener(ClientConnent::Str_OnDisconnect, {m_step, this, &LoginAttempt::OnLost});
    Messenger::AddListener(ClientLogin::Str_OnLoginResHandle, {m_step, this, &LoginAttempt::OnResult});
    Messenger::AddListener(ClientLogin::Str_OnCreateAccountResHandle, {m_step, this, &LoginAttempt::Stop});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {m_step, this, &LoginAttempt::Stop});
    Messenger::AddListener(ClientPlayer::Str_OnRequireCreateRoleHandle, {m_step, this, &LoginAttempt::Stop});
    if (m_rule.m_patience > 0)
        After(m_rule.m_patience, m_step([] { ClientConnent::Singleton().DisConnent(); }));
    const u32 requests = ClientLogin::Singleton().RequestCount();
    m_onLink();
    if (ClientLogin::Singleton().RequestCount() == requests)
        Stop();
}

void LoginAttempt::OnLost()
{
    m_step.End();
    if (m_rule.m_tries != 0 && m_tried >= m_rule.m_tries) {
        Stop();
        m_onFailed(false);
        return;
    }
    float pause = m_rule.m_pause;
    for (int i = 1; i < m_tried && pause < m_rule.m_longestPause; ++i)
        pause *= 2;
    After(std::min(pause, m_rule.m_longestPause), {m_step, this, &LoginAttempt::Try});
    m_onFailed(true);
}

void LoginAttempt::OnResult(u32 code)
{
    if (code != 0)
        Stop();
    m_onResult(code);
}

} // namespace ClientData
