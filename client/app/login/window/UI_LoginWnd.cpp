/*
 * Runs the login window: it shows one of five panels, reads what was typed and passes the player's
 * wishes to an IHandler. Panels are switched through ShowPanel, mostly by the state message that
 * the controls broadcast and RegisterMessage listens for. Logging in, registering and repairing
 * are done by the handler; without one those clicks do nothing. The results come back as messages
 * from ClientLogin, and a successful registration leads straight into a login.
 */
#include "client/app/login/window/UI_LoginWnd.h"

#include "client/app/AppVersion.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/Director_Login.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/window/UI_User_Agreement.h"
#include "client/app/restart/ReStartGame.h"
#include "client/app/start/UI_BeforeLoginWnd.h"
#include "client/config/app/GameConfig.h"
#include "client/platform/statistics/GameInfoStat.h"
#include "client/sound/VideManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Localization.h"
#include "engine/window/Application.h"

namespace Modules::UI {

WINDOW(UI_LoginWnd, ui_login)

namespace {

constexpr std::string_view utilShaderName = "_MainTex";
constexpr std::string_view kVideoPlayer = "CGVideoPlayer";
constexpr float kBeforePlatformLogin = 0.1f; // seconds

void Show(SceneObject* object, bool isShown)
{
    // Some panels may be missing from a layout, so null is let through.
    if (object)
        object->SetActive(isShown);
}

} // namespace

UI_LoginWnd::IHandler* UI_LoginWnd::Handler() const { return m_handler; }
void UI_LoginWnd::SetHandler(IHandler* handler) { m_handler = handler; }

// ---- What was typed

std::string UI_LoginWnd::StrLoginAcount() const
{
    // An active field counts even when it is empty; the saved account stands in only while the
    // field is hidden.
    if (m_InputLoginAccount->Object().IsActive())
        return m_InputLoginAccount->Value();
    const std::optional<Account> saved = ClientLogin::Singleton().GetSavedAccount();
    return saved ? saved->name : std::string();
}

Secret<std::string> UI_LoginWnd::StrLoginPwd() const
{
    // Follows the same rule as the account name, but goes by the password field's own state.
    if (m_InputLoginPassword->Object().IsActive())
        return m_InputLoginPassword->Value();
    const std::optional<Account> saved = ClientLogin::Singleton().GetSavedAccount();
    return saved ? saved->password : Secret<std::string>();
}

void UI_LoginWnd::SetStrLoginAcount(std::string_view account) { m_InputLoginAccount->SetValue(account); }
void UI_LoginWnd::SetStrLoginPwd(const Secret<std::string>& password) { m_InputLoginPassword->SetValue(password.Reveal()); }
std::string UI_LoginWnd::StrRegAcount() const { return m_InputRegAccount->Value(); }
Secret<std::string> UI_LoginWnd::StrRegPwd() const { return m_InputRegPassword->Value(); }

// ---- Its life

void UI_LoginWnd::InitWndOnAwake()
{
    // The background shows the video only if both the player and the mesh exist; otherwise it
    // keeps its own texture.
    if (const VideManager* video = VideManager::instance(); video && bgMeshRender)
        bgMeshRender->OwnMaterial()->SetTexture(utilShaderName, video->videoTexture);
    if (m_BtnVoskLogin)
        m_BtnVoskLogin->OnClick(m_life([this] { ShowPanel(LoginWndState::ChangeCount); }));
    m_BtnRegister->OnClick({this, &UI_LoginWnd::OnRegisterClick});
    m_BtnLogin->OnClick({this, &UI_LoginWnd::BeginLogin});
    m_BtnGoBackMain->OnClick([] { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::Main); });
    m_BtnGoBackLogin->OnClick([] { Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::NoCount); });
    m_BtnRegConfirm->OnClick({this, &UI_LoginWnd::OnRegConfirmClick});
    m_btnRepairClient->OnClick({this, &UI_LoginWnd::OnRepairClick});
    // Submitting in a password field does the same as the button of its panel.
    m_InputLoginPassword->m_onSubmit.Set({this, &UI_LoginWnd::BeginLogin});
    m_InputRegPassword->m_onSubmit.Set({this, &UI_LoginWnd::OnRegConfirmClick});
    if (PrivacyGo)
        OnClick(*PrivacyGo, [] { UI_User_Agreement::Create(); });
}

void UI_LoginWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The fields are filled before a panel is chosen, so a saved account is ready to use as soon
    // as it can be seen.
    if (const std::optional<Account> saved = ClientLogin::Singleton().GetSavedAccount()) {
        SetStrLoginAcount(saved->name);
        SetStrLoginPwd(saved->password);
    }
    ShowFirstPanel();
    ShowVersion();
    // The earlier window goes last, when this one already has its panel and version text.
    UI_BeforeLoginWnd::Destroy();
}

void UI_LoginWnd::OnLanguageSwitched() { ShowVersion(); }

void UI_LoginWnd::ShowVersion()
{
    // This text is put together from a translation and the version, so it has to be built again
    // after a language switch.
    if (m_LabelVersion)
        m_LabelVersion->SetText(Localization::Get("版本:") + std::string(kAppVersion));
}

/// With the platform's login nothing may be needed of the player. Without it he sees at once where to type.
void UI_LoginWnd::ShowFirstPanel()
{
    if (!GameConfig::OpenVoskSDK())
        return ShowPanel(ClientLogin::Singleton().GetSavedAccount() ? LoginWndState::ChangeCount : LoginWndState::NoCount);
    // Clears whatever the layout or an earlier showing left active, because only the main panel is
    // decided on below.
    for (SceneObject* panel : Panels())
        Show(panel, false);
    // If the platform's login leads directly into the game, no panel is shown yet. LoginVoskSDK
    // calls ShowAnyPanel shortly afterwards, so the player is not left without one.
    Show(m_LoginMain.Get(), !Quovella::Director_Login::IsDirectEnterGameOnSDKLogined());
}

void UI_LoginWnd::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    // Runs for either kind of login; what it means is up to the handler.
    After(kBeforePlatformLogin, {m_shown, this, &UI_LoginWnd::LoginVoskSDK});
}

void UI_LoginWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // The video player is left alone during a restart.
    if (!ReStartGame::Singleton().RestartIng)
        Destroy(Single<Scene>().Find(kVideoPlayer));
}

void UI_LoginWnd::RegisterMessage()
{
    // The state message brings its value directly to ShowPanel, so any control can switch panels
    // without knowing this window.
    Messenger::AddListener(MessengerEventDef::Str_OnLoginStateChange, {m_shown, this, &UI_LoginWnd::ShowPanel});
    // The main panel broadcasts this only after its server check, whereas the login button and the
    // password field call BeginLogin directly.
    Messenger::AddListener(MessengerEventDef::Str_OnLoginClick, {m_shown, this, &UI_LoginWnd::BeginLogin});
    Messenger::AddListener(ClientLogin::Str_OnLoginResHandle, {m_shown, this, &UI_LoginWnd::OnLoginRes});
    Messenger::AddListener(ClientLogin::Str_OnCreateAccountResHandle, {m_shown, this, &UI_LoginWnd::OnCreateAccountRes});
    UIKeyboard::OnKey().Add({m_shown, this, &UI_LoginWnd::OnKey});
}

/// Tab goes from field to field.
void UI_LoginWnd::OnKey(UIKey key)
{
    const std::vector<UIInput*> fields = Object().AllBelow<UIInput>();
    if (key != UIKey::Tab || fields.empty())
        return;
    const auto selected = std::ranges::find_if(fields, &UIInput::IsSelected);
    // Goes round: from the last field, or with none selected, Tab leads to the first. With three
    // fields, the second leads to the third and the third to the first.
    const bool isLast = selected == fields.end() || std::next(selected) == fields.end();
    (isLast ? fields.front() : *std::next(selected))->Select();
}

// ---- Panels: at most one is shown

std::array<SceneObject*, 5> UI_LoginWnd::Panels() const
{
    // The order must match the values of LoginWndState, since ShowPanel uses the state as an index
    // into this array.
    return {m_LoginMain.Get(), m_NoCountWnd.Get(), m_ChangServerWnd.Get(), m_RegisterWnd.Get(), m_LoginWnd.Get()};
}

void UI_LoginWnd::ShowPanel(LoginWndState state)
{
    const std::array panels = Panels();
    const std::size_t shown = static_cast<std::size_t>(state);
    // A state without a panel changes nothing, so the panel shown so far stays. A negative value
    // becomes a huge index and is caught here too.
    if (shown >= panels.size())
        return;
    for (std::size_t i = 0; i < panels.size(); ++i)
        Show(panels[i], i == shown);
}

/// Unless one is shown already, the main one: there is always a way on.
void UI_LoginWnd::ShowAnyPanel()
{
    const std::array panels = Panels();
    // A panel that the player has meanwhile opened is not replaced.
    if (std::ranges::none_of(panels, [](const SceneObject* panel) { return panel && panel->ActiveSelf(); }))
        ShowPanel(LoginWndState::Main);
}

// ---- What the player does

void UI_LoginWnd::BeginLogin()
{
    if (m_handler)
        m_handler->Login();
}

void UI_LoginWnd::LoginVoskSDK()
{
    // The handler is asked first, so a panel it opens at once is kept by ShowAnyPanel.
    if (m_handler)
        m_handler->LoginVoskSDK();
    ShowAnyPanel(); // the platform may never answer
}

void UI_LoginWnd::OnRepairClick()
{
    if (m_handler)
        m_handler->RepairClient();
}

void UI_LoginWnd::OnRegisterClick()
{
    ShowPanel(LoginWndState::Regist);
    // Ticked each time the panel is opened from here, so the test in OnRegConfirmClick fails only
    // after the tick has been removed.
    m_CheckBoxReg->Set(true);
}

void UI_LoginWnd::OnRegConfirmClick()
{
    // Also reached by submitting the password field, so the agreement is tested here and not at
    // the button.
    if (!m_CheckBoxReg->Value())
        UIMessageMgr::ShowMessageTips(Localization::Get("需要同意用户协议"));
    else if (m_handler)
        m_handler->Register();
}

void UI_LoginWnd::OnClickPrivacy() { Application::OpenUrl(privacyUrl); }

// ---- What the server says

void UI_LoginWnd::OnLoginRes(u32 code)
{
    // Code 0 means success, which is only counted in the statistics here; any other code is shown
    // to the player as a tip.
    if (code == 0) {
        GameInfoStat::instance().SendGameStat(eGameInfoStat::account_login, 0);
        return;
    }
    TellCode(code, Tell::Tip);
}

void UI_LoginWnd::OnCreateAccountRes(bool isSucceed, const std::string& code)
{
    Log::Info("账号注册： {0} {1}", isSucceed ? "成功" : "失败", code);
    // After a failure the registration panel stays, with what was typed, for another try.
    if (!isSucceed)
        return TellResult(code, Tell::Tip);
    // The panel is changed before the login begins, because StrLoginAcount and StrLoginPwd choose
    // between field and saved account by which fields are active.
    Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::ChangeCount);
    BeginLogin();
}

} // namespace Modules::UI
