#pragma once
#include "client/app/login/LoginAttempt.h"
#include "client/core/Singleton.h"
#include "client/core/events/Messenger.h"
#include "engine/base/Task.h"

ENUM(eReconnentSite, int, eNone, eRoom, eDance, eWorld)

/// Reconnects without leaving the city, to which it leads from a room or a round; scripts start it.
class ReStartGame : public CSingleton<ReStartGame>, public Owner {
public:
    static constexpr int kAttempts = 3; // without success in between

    bool RestartIng = false; // the game is being taken down in place

    ReStartGame();

    void ReLogicGame(int unused); // does nothing while it is already running
    bool IsConnecting() const { return m_attempt.IsRunning(); }
    void GoBackLogic();

private:
    eReconnentSite LeaveSite();
    Task<> Reconnect(bool isGoWorldMap);
    void OnLink();
    void OnFailed();
    void OnResult(u32 code);
    void TellFailure();

    LoginAttempt m_attempt{LoginAttempt::kOnce};
    std::string m_error; // why it has failed
    int m_reconnectCount = 0; // since the last success
    eReconnentSite m_currentSite = eReconnentSite::eNone; // where the player was
    std::string m_reLoginAccount;
    Secret<std::string> m_reLoginPassword;
};

namespace Quovella {
using ::ReStartGame;
}

namespace MessengerEventDef {

inline constexpr Event<> RestartGame{"RestartGame"};

} // namespace MessengerEventDef
