#pragma once
#include "client/app/login/LoginAttempt.h"
#include "client/core/DirectorBase.h"

namespace Modules::UI {
class WaitMask;
}

namespace Quovella {

/// After a lost connection: takes the game down, connects to the same server, logs in as before and enters the city.
/// Where that cannot be, it leads back to the login.
class Director_ReStartGame : public DirectorBase {
public:
    Director_ReStartGame();
    ~Director_ReStartGame() override;
    void Enter() override;
    void Exit() override;

private:
    Task<> Load();
    void OnLink();
    void OnFailed(bool isTriedAgain);
    void OnResult(u32 code);
    void OnLoginFinished();
    void OnRequireCreateRole();

    std::string m_account;
    Secret<std::string> m_pwd;
    LoginAttempt m_attempt{LoginAttempt::kReconnect};
    std::unique_ptr<Modules::UI::WaitMask> m_mask;
};

} // namespace Quovella
