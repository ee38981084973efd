#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

/// What the login window shows: the chosen server, one of the ways to log in, or the servers.
ENUM(LoginWndState, int, Main, NoCount, ChangeServer, Regist, ChangeCount)

namespace Modules::UI {

/// The login screen. It sends nothing itself: its handler connects, checks what was typed and logs in.
class UI_LoginWnd : public QVNormalWnd, public LanguageFollower {
    WIDGET(SceneObject, m_LoginMain);
    WIDGET(SceneObject, m_NoCountWnd);
    WIDGET(SceneObject, m_LoginWnd); // with the saved accounts
    WIDGET(SceneObject, m_RegisterWnd);
    WIDGET(SceneObject, m_ChangServerWnd);
    OPTIONAL_WIDGET(UIButton, m_BtnVoskLogin);
    WIDGET(UIButton, m_BtnLogin);
    WIDGET(UIButton, m_BtnRegister);
    WIDGET(UIButton, m_BtnGoBackMain);
    WIDGET(UIButton, m_BtnRegConfirm);
    WIDGET(UIButton, m_BtnGoBackLogin);
    WIDGET(UIButton, m_btnRepairClient);
    WIDGET(UIInput, m_InputLoginAccount);
    WIDGET(UIInput, m_InputLoginPassword);
    WIDGET(UIInput, m_InputRegAccount);
    WIDGET(UIInput, m_InputRegPassword);
    WIDGET(UIToggle, m_CheckBoxReg); // the player accepts the user agreement
    OPTIONAL_WIDGET(UILabel, m_LabelVersion);
    OPTIONAL_WIDGET(UILabel, m_LabelAssetVersion);
    OPTIONAL_WIDGET(MeshRenderer, bgMeshRender); // shows the video behind it all
    OPTIONAL_WIDGET(SceneObject, PrivacyGo); // opens the user agreement

public:
    std::string privacyUrl; // of the terms of service
    SETTINGS(privacyUrl)

    class IHandler {
    public:
        virtual ~IHandler() = default;
        virtual void Login() = 0;
        virtual void LoginVoskSDK() = 0;
        virtual void Register() = 0;
        virtual void RepairClient() = 0;
    };

    IHandler* Handler() const;
    void SetHandler(IHandler* handler); // a handler that ends before the window must remove itself

    // Returns what was typed, or the last saved account while the account panel is hidden.
    std::string StrLoginAcount() const;
    void SetStrLoginAcount(std::string_view account);
    Secret<std::string> StrLoginPwd() const;
    void SetStrLoginPwd(const Secret<std::string>& password);
    std::string StrRegAcount() const;
    Secret<std::string> StrRegPwd() const;

    void BeginLogin();
    void LoginVoskSDK();
    void OnClickPrivacy();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnLanguageSwitched() override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    std::array<SceneObject*, 5> Panels() const; // by state
    void ShowPanel(LoginWndState state);
    void ShowFirstPanel();
    void ShowAnyPanel();
    void ShowVersion();
    void OnKey(UIKey key);
    void OnRegisterClick();
    void OnRegConfirmClick();
    void OnRepairClick();
    void OnLoginRes(u32 code);
    void OnCreateAccountRes(bool isSucceed, const std::string& code);

    IHandler* m_handler = nullptr;
};

} // namespace Modules::UI
