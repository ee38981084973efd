/*
 * Reconnects in place, without a change of director unless the player was in a room or a dance.
 * ReLogicGame notes the account and the site, then runs Reconnect, which clears the client data,
 * starts one attempt and waits for its end. OnLink logs in during that wait, while OnFailed and
 * OnResult just note the error. Whether it worked is judged by the role being there. GoBackLogic
 * is a separate way, which takes the game down and broadcasts RestartGame.
 */
#include "client/app/restart/ReStartGame.h"

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/restart/Director_BackToLogin.h"
#include "client/config/app/GameConfig.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/GameLink.h"
#include "client/platform/VoskSDKManager.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/script/Show.h"
#include "engine/ui/Localization.h"

using namespace Modules::UI;

namespace {

SHOW_TO_SCRIPTS = {
    script::Show<[](int unused) { ReStartGame::Singleton().ReLogicGame(unused); }>("ReStartGame.ReLogicGame"),
    script::Show<[] { ReStartGame::Singleton().GoBackLogic(); }>("ReStartGame.GoBackLogic"),
};

} // namespace

ReStartGame::ReStartGame()
{
    m_attempt.m_onLink.Set({this, &ReStartGame::OnLink});
    m_attempt.m_onFailed.Set({this, &ReStartGame::OnFailed});
    m_attempt.m_onResult.Set({this, &ReStartGame::OnResult});
}

void ReStartGame::ReLogicGame(int unused)
{
    (void)unused;
    // A second start would clear the client data under the running attempt.
    if (IsConnecting())
        return;
    if (ClientPlayer::Singleton().RoleInfo()) { // A failed attempt leaves none, and what was noted before it still holds.
        m_reLoginAccount = ClientLogin::Singleton().StrAccount();
        m_reLoginPassword = ClientLogin::Singleton().StrPassword();
        // This does more than look: it also quits the room or finishes the dance.
        m_currentSite = LeaveSite();
    } else if (m_currentSite == eReconnentSite::eNone) {
        // There is no role and no site was ever noted, so there is no account to connect with
        // again.
        VoskSDKManager::Singleton().Logout();
        return;
    }
    // A room or a dance gives true and leads to the city, while eWorld gives false and the player
    // stays. After a failure the noted site still counts, so a second try from a room also ends in
    // the city.
    m_life.Run(Reconnect(m_currentSite != eReconnentSite::eWorld));
}

eReconnentSite ReStartGame::LeaveSite()
{
    Room::RoomModule& room = AppInterface::GetRoomModule();
    Dance::DanceModule& dance = AppInterface::GetDanceModule();
    // The room is asked first, so a player who is in a room while a dance exists counts as eRoom.
    if (room.IsInRoom()) {
        room.QuitRoom();
        return eReconnentSite::eRoom;
    }
    if (dance.DanceLogic()) {
        dance.FinishDance();
        return eReconnentSite::eDance;
    }
    return eReconnentSite::eWorld;
}

Task<> ReStartGame::Reconnect(bool isGoWorldMap)
{
    {
        // The block ends the mask before the outcome is shown.
        const WaitMask mask;
        if (isGoWorldMap)
            UIMessageMgr::ShowLoadingWnd(0, false);
        ClientDataManager::Singleton().ClearAllData();
        ClientDataManager::Singleton().Init();
        // Emptied before the start, so that TellFailure cannot show the reason of an earlier
        // attempt.
        m_error.clear();
        ++m_reconnectCount;
        m_attempt.Start();
        while (m_attempt.IsRunning()) // Until the role has come, or will not. Then no director takes a step before this goes on.
            co_await EndOfFrame();
    }
    if (LoginAttempt::Running()) // Another attempt has taken the place of this one.
        co_return;
    if (!ClientPlayer::Singleton().RoleInfo())
        co_return TellFailure(); // A script may connect again at once.
    UIMessageMgr::ShowMessageTips(Localization::Get("刚刚网络发生了一点小意外，现在已经重新连接成功。"));
    if (isGoWorldMap) { // The room or the round has been left.
        LittleRedPointManager::Singleton().Clear();
        Quovella::GameApp::Singleton().ForceToDir(Quovella::Director_QVMainCity::CreateMainCity());
    } else {
        // The world is still standing, so it is enough to enter the zone again and let the open
        // windows take the new data.
        ClientPlayer::Singleton().SendMsgEnterZone();
        UIManager::ResetDataByShowUI();
    }
}

void ReStartGame::OnLink()
{
    // Reset as soon as the link stands, before the login is answered. A refused login therefore
    // does not count towards kAttempts; attempts that get no link do.
    m_reconnectCount = 0;
    if (GameConfig::OpenVoskSDK())
        ClientLogin::Singleton().VoskSDKLogin();
    else
        ClientLogin::Singleton().VoskLogin(m_reLoginAccount, m_reLoginPassword);
}

void ReStartGame::OnFailed() { m_error = "network bad"; }

void ReStartGame::OnResult(u32 code)
{
    if (code != 0)
        m_error = Modules::UI::RefusalText(code);
}

void ReStartGame::TellFailure()
{
    GameLink::Set(GameLink::State::Lost);
    // Without any link the count is 1 and then 2 after the first two attempts, and both lead to
    // the login with the error. The third makes it 3, which is no longer below kAttempts, and the
    // message box then quits the game.
    if (m_reconnectCount < kAttempts)
        GUIModule::BackToLogin(m_error);
    else
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("当前无法链接服务器，请稍后再试。"), &Loop::Quit);
}

void ReStartGame::GoBackLogic()
{
    // It stays true until the broadcast has returned, so listeners of RestartGame still find it
    // set.
    RestartIng = true;
    UIMessageMgr::ShowLoadingWnd(50, false);
    AppInterface::GetGUIModule().DestroyWorldMap();
    // False keeps the script windows open.
    Quovella::Director_BackToLogin::TakeDown(false);
    UIMessageMgr::ShowLoadingWnd(100, true);
    Messenger::Broadcast(MessengerEventDef::RestartGame);
    RestartIng = false;
}
