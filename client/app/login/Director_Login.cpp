#include "client/app/login/Director_Login.h"

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/notice/ClientNotice.h"
#include "client/app/notice/UI_NoticeWnd.h"
#include "client/app/role/Director_CreateRole.h"
#include "client/app/script/ScriptManager.h"
#include "client/app/start/Director_InitGame.h"
#include "client/app/start/UI_BeforeLoginWnd.h"
#include "client/app/start/UI_SystemMessageBoxWnd.h"
#include "client/app/statistics/UserDataAnalyze.h"
#include "client/config/ConfigAssetItem.h"
#include "client/config/app/GameConfig.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/net/CClientCore.h"
#include "client/platform/VoskSDKManager.h"
#include "client/platform/web/WebServer.h"
#include "client/reddots/LittleRedPointWidget.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/settings/LanguageSetting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/tools/AuthoringTool.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/BtnCacheInfo.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/person/UI_VIPIcon.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Quovella {

using namespace Modules::UI;

namespace {

/// What no later screen can do without: the login window waits for it.
struct Essential {
    std::string_view m_name;
    LoadState (*m_state)();
    void (*m_loadAgain)(); // nothing, unless it has failed
};
constexpr Essential kEssentials[] = {
    {"message windows", &UIManager::MsgUIState, &UIManager::LoadMsgUI},
    {"texts", &LanguageSetting::State, &LanguageSetting::InitializeResources},
    {"tables", [] { return ConfigAssetItem::Singleton().State(); }, [] { ConfigAssetItem::Singleton().Load(); }},
    {"scripts", [] { return ScriptManager::Singleton().State(); }, [] { ScriptManager::Singleton().Initialize({}); }},
};

const Essential* FindEssential(LoadState state)
{
    const auto found = std::ranges::find(kEssentials, state, [](const Essential& essential) { return essential.m_state(); });
    return found == std::end(kEssentials) ? nullptr : found;
}

constexpr std::size_t kShortest = 6;

/// What to say of an account or a password.
struct Refusals {
    std::string_view m_empty, m_short, m_foreign;
};
constexpr Refusals kAccount{"账号不能为空", "帐号不能少于6位", "帐号含有中文字符"};
constexpr Refusals kPassword{"密码不能为空", "密码不能少于6位", "密码只能包含字母和数字"};

bool IsFit(std::string_view text, const Refusals& refusals)
{
    const std::string_view refusal = text.empty()                    ? refusals.m_empty
                                     : Utf16Length(text) < kShortest ? refusals.m_short
                                     : CommonFunc::HasChinese(text)  ? refusals.m_foreign
                                                                     : std::string_view();
    if (!refusal.empty())
        UIMessageMgr::ShowMessageTips(Localization::Get(refusal));
    return refusal.empty();
}

} // namespace

Director_Login::Director_Login(bool isPutOut) : m_awaitsTap(isPutOut)
{
    m_login.m_onLink.Set({this, &Director_Login::OnLinkForLogin});
    m_login.m_onFailed.Set(&Director_Login::TellUnreachable);
    m_register.m_onLink.Set({this, &Director_Login::OnLinkForRegister});
    m_register.m_onFailed.Set(&Director_Login::TellUnreachable);
}

Director_Login::~Director_Login() = default;

/* static */ bool Director_Login::IsDirectEnterGameOnSDKLogined() { return true; }
/* static */ bool Director_Login::CheckAccount(std::string_view account) { return IsFit(account, kAccount); }
/* static */ bool Director_Login::CheckPassword(const Secret<std::string>& password)
{
    return IsFit(password.Reveal(), kPassword);
}

/* static */ void Director_Login::TellUnreachable()
{
    if (ClientServer::Singleton().GetSelectServer()) // without any, a box has said so
        UIMessageMgr::ShowMessageTips(Localization::Get("当前无法链接服务器，请稍后再试。"));
}

/* static */ void Director_Login::OpenNoticeWnd()
{
    ClientNotice::Singleton().DownloadNotice([](bool isOK) {
        if (isOK && !ClientNotice::Singleton().IsEmpty())
            UI_NoticeWnd::Create();
    });
}

// ---- Coming and going

void Director_Login::Enter()
{
    m_nextDirector.reset();
    DirectorBase::Enter();
    Messenger::AddListener(ClientPlayer::Str_OnRequireCreateRoleHandle, {m_current, this, &Director_Login::RequireCreateRole});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {m_current, this, &Director_Login::OnLoginFinished});
    Messenger::AddListener(MessengerEventDef::OnVoskSDKLogined, {m_current, this, &Director_Login::OnVoskSDKLogined});
    UIManager::LoadMsgUI();
    AppInterface::GetGUIModule().BillboardUI();
    LoadAssets();
    ConfigAssetItem::Singleton().OnLoadedEvent({m_current, this, &Director_Login::OnConfigLoaded});
    AskInsideIP();
    StartScripts();
    StartCoroutine(OpenLoginWnd());
}

void Director_Login::Exit()
{
    DirectorBase::Exit();
    m_login.Stop();
    m_register.Stop();
    m_nextDirector.reset();
    UI_BeforeLoginWnd::Destroy();
    UIMessageMgr::HideMsgWaitImmediate();
    if (const Ref<UI_LoginWnd> wnd = std::exchange(m_wndLogin, nullptr); wnd) {
        wnd->SetHandler(nullptr);
        wnd->Close();
    }
    Director_InitGame::StopLoginBGM();
}

void Director_Login::LoadAssets()
{
    FilterSensitiveWords::Initialize();
    LanguageSetting::InitializeResources();
    BtnCacheInfo::InitLockPrefab();
    LittleRedPointWidget::LoadPrefab();
    UI_VIPIcon::LoadTemplate();
    GoodsItemCtrl::LoadTemplate();
}

void Director_Login::OnConfigLoaded() { ClientDataManager::Singleton().Init(); }

Task<> Director_Login::OpenLoginWnd()
{
    co_await Until([] { return !FindEssential(LoadState::UnderWay); });
    if (const Essential* missing = FindEssential(LoadState::Failed))
        UI_SystemMessageBoxWnd::OfferRetry(missing->m_name, {m_current, this, &Director_Login::LoadAgain});
    else if (AuthoringTool::IsChosen())
        OpenTool();
    else
        UIManager::Open(UIFlag::ui_login, {.onOpened = {m_current, this, &Director_Login::OnLoginWndOpened}});
}

void Director_Login::OpenTool()
{
    UI_BeforeLoginWnd::Destroy();
    Director_InitGame::StopLoginBGM();
    StartCoroutine(AuthoringTool::OpenChosen());
}

void Director_Login::OnLoginWndOpened(UIWndBase* wnd)
{
    if (!wnd)
        UI_SystemMessageBoxWnd::OfferRetry("login window", {m_current, this, &Director_Login::LoadAgain});
}

void Director_Login::LoadAgain()
{
    for (const Essential& essential : kEssentials)
        essential.m_loadAgain();
    StartCoroutine(OpenLoginWnd());
}

void Director_Login::AskInsideIP()
{
    WebServer::instance().GetDataByUrl(WebServer::AddressPhotoUrl() + "/ip", m_current([](const HttpResult& result) {
        if (result.Ok())
            ClientServer::Singleton().UpdataInsideIP(result.m_body);
    }));
}

void Director_Login::StartScripts()
{
    ScriptManager::Singleton().Initialize([] { // a fault in one of these leaves the others working
        Loop::Guarded("the script module Main", [] { ScriptManager::Singleton().LoadLuaTable("Main"); });
        Loop::Guarded("the messages of scripts", [] { AppInterface::ClientHandle().InitScriptProgresser(); });
        ScriptManager::TestLuaHotfix();
    });
}

void Director_Login::OnWndShow(UIWndBase* wnd)
{
    DirectorBase::OnWndShow(wnd);
    if (!wnd || wnd->UIID() != UIFlag::ui_login)
        return;
    m_wndLogin = dynamic_cast<UI_LoginWnd*>(wnd);
    m_wndLogin->SetHandler(this);
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::LoginWndOpen);
    if (!UserDataAnalyze::IsFirstLogin() && !GameConfig::OpenVoskSDK())
        OpenNoticeWnd(); // now, since notices show over the login window only
}

// ---- What the login window asks for

/// As whom is settled now. While the link is tried for, the player may type on or go to another panel.
void Director_Login::Login()
{
    m_awaitsTap = false;
    m_account = m_wndLogin->StrLoginAcount();
    m_password = m_wndLogin->StrLoginPwd();
    TryLogin();
}

void Director_Login::LoginVoskSDK()
{
    if (GameConfig::OpenVoskSDK() && !m_awaitsTap)
        VoskSDKManager::Singleton().Login(std::to_string(LanguageSetting::GetIndexForSDK()));
}

void Director_Login::Register() { m_register.Start(); }

void Director_Login::RepairClient()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("确定要修复客户端吗？"), [] { Log::Info("Not implement"); });
}

// ---- Logging in

void Director_Login::TryLogin()
{
    UIMessageMgr::HideMsgWaitImmediate();
    m_login.Start();
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::ClickLoginBtn);
}

void Director_Login::OnLinkForLogin()
{
    ClientLogin& login = ClientLogin::Singleton();
    if (!GameConfig::OpenVoskSDK()) {
        if (CheckAccount(m_account) && CheckPassword(m_password))
            login.VoskLogin(m_account, m_password);
    } else if (login.CurrVoskSDKInfo()) {
        login.VoskSDKLogin();
    } else {
        LoginVoskSDK(); // he has to sign in first
    }
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::VoskSDKLogin);
}

void Director_Login::OnLinkForRegister()
{
    const std::string account = m_wndLogin->StrRegAcount();
    const Secret<std::string> password = m_wndLogin->StrRegPwd();
    if (CheckAccount(account) && CheckPassword(password))
        ClientLogin::Singleton().VoskCreateAccount(account, password);
    m_wndLogin->SetStrLoginAcount(account);
    m_wndLogin->SetStrLoginPwd(password);
}

void Director_Login::OnVoskSDKLogined(bool isSucceed)
{
    ClientServer& servers = ClientServer::Singleton();
    if (isSucceed && IsDirectEnterGameOnSDKLogined() && servers.CanLogin(servers.GetSelectServer()))
        return TryLogin();
    if (isSucceed)
        OpenNoticeWnd();
}

void Director_Login::RequireCreateRole() { m_nextDirector = New<Director_CreateRole>(); }
void Director_Login::OnLoginFinished() { m_nextDirector = Director_QVMainCity::CreateMainCity(); }

} // namespace Quovella
