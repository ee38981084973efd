#pragma once
#include "client/app/login/LoginAttempt.h"
#include "client/app/login/window/UI_LoginWnd.h"
#include "client/core/DirectorBase.h"

namespace Quovella {

/// The login screen: loads what every later screen needs, and sees the player into the game.
class Director_Login : public DirectorBase, public Modules::UI::UI_LoginWnd::IHandler {
public:
    static bool IsDirectEnterGameOnSDKLogined(); // a user whom the platform has signed in enters the game directly

    // Each check tells the player what is wrong with the input.
    static bool CheckAccount(std::string_view account);
    static bool CheckPassword(const Secret<std::string>& password);

    static void OpenNoticeWnd();
    static void TellUnreachable();

    /// Whoever has been put out by a login on another device logs in only when she taps. The platform may sign her in by itself,
    /// which would put the other device out again.
    explicit Director_Login(bool isPutOut = false);
    ~Director_Login() override;
    void Enter() override;
    void Exit() override;
    void OnWndShow(UIWndBase* wnd) override;

    // What the login window asks for
    void Login() override;
    void LoginVoskSDK() override;
    void Register() override;
    void RepairClient() override;

private:
    void LoadAssets();
    void AskInsideIP();
    void StartScripts();
    void OnConfigLoaded();
    void OpenTool();
    Task<> OpenLoginWnd();
    void OnLoginWndOpened(UIWndBase* wnd);
    void LoadAgain();

    void TryLogin();
    void OnLinkForLogin();
    void OnLinkForRegister();
    void OnVoskSDKLogined(bool isSucceed);
    void RequireCreateRole();
    void OnLoginFinished();

    bool m_awaitsTap;
    Ref<Modules::UI::UI_LoginWnd> m_wndLogin; // once it is shown
    std::string m_account; // the account of the most recent login request
    Secret<std::string> m_password;
    LoginAttempt m_login{LoginAttempt::kPatient};
    LoginAttempt m_register{LoginAttempt::kOnce};
};

} // namespace Quovella
