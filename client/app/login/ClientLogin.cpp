/*
 * Logs the player in, by account or through the platform, and keeps what belongs to that: the
 * saved accounts, the platform's user data and the list of server lines. Both logins send the same
 * message and share OnLoginResult, which goes by m_isAccountSent to tell whether there is an
 * account to save. Names are stored as JSON in a setting of the server and passwords separately in
 * the SecretStore, with m_AccountsList as the copy in memory. RegisterMessage adds the handlers
 * for heartbeats, the first login and a newly created role.
 */
#include "client/app/login/ClientLogin.h"

#include <nlohmann/json.hpp>

#include "client/app/login/LoginEvents.h"
#include "client/app/role/Director_CreateRole.h"
#include "client/config/app/PackageConfig.h"
#include "client/core/app/AppInterface.h"
#include "client/net/CGameClient.h"
#include "client/net/requests/app/LoginRequests.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/platform/DeviceUtil.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/Setting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace ClientData {

using Modules::UI::Masked;

CLIENT_DATA(ClientLogin)

namespace {

constexpr Setting<std::string> kAccounts("Accounts", {}, SettingScope::Server);
constexpr Setting<bool> kUserAgreement("UserAgreement", true, SettingScope::Server);

PasswordDigest DigestOf(const Secret<std::string>& password) { return Md5(password.Reveal()); }

// Saving and reading both use this name; with a changed format, passwords stored earlier would no
// longer be found.
std::string SecretNameOf(std::string_view account) { return PackageConfig::OfServer(Format("account/{0}", account)); }

IDCardState CardStateOf(std::string_view adult, IDCardState otherwise)
{
    // "3" gives the state with the value 3, while "", "0" and "12" give otherwise.
    return adult.size() == 1 && adult[0] >= '1' && adult[0] <= '4' ? static_cast<IDCardState>(adult[0] - '0') : otherwise;
}

/// Some servers send the role after what belongs to it.
void AwaitRole() { CGameClient::Singleton().HoldUntil(GameMsg_S2C_CreateRoleSuc::kType); }

} // namespace

ClientLogin::ClientLogin() = default;
ClientLogin::~ClientLogin() = default;

void ClientLogin::VoskLogin(std::string_view account, const Secret<std::string>& password)
{
    m_Account = account;
    m_Password = password;
    // Tells OnLoginResult that m_Account and m_Password belong to this request and may be saved.
    m_isAccountSent = true;
    ++m_requestCount;
    GameMsg_C2S_Login msg;
    msg.m_nPID = 1;
    msg.m_strAccountName = m_Account;
    msg.m_arPwd = DigestOf(m_Password);
    AppInterface::Requests<LoginRequests>().SendMsgLoginSystemReqLogin(msg, Masked(this, &ClientLogin::OnLoginResult));
}

void ClientLogin::VoskSDKLogin()
{
    if (!m_CurrVoskSDKInfo)
        return;
    const VoskSDKLoginRes& info = *m_CurrVoskSDKInfo;
    // An empty channel counts as 0. Text that does not fit a u16, such as "abc" or "70000", is an
    // error and sends nothing.
    const std::optional<u16> channel = info.channelid.empty() ? 0 : Parse<u16>(info.channelid);
    if (!channel) {
        Log::Error("the platform's channel was wanted as a number, found \"{0}\": no login is sent", info.channelid);
        return;
    }
    // An identifier that is already there is kept; the device is asked only when there is none.
    if (m_adid.empty())
        m_adid = DeviceUtil::DeviceIdentifier();
    // The platform's user has no password to remember, so a success must not save the account of
    // an earlier attempt.
    m_isAccountSent = false;
    ++m_requestCount;
    GameMsg_C2S_Login msg;
    msg.m_nPID = *channel;
    msg.m_nPUID = info.cuid;
    msg.m_strAccountName = info.cuname;
    msg.m_strToken = info.token;
    msg.m_arPwd = DigestOf(std::string(PLATFORM_LOGIN_PASSWORD));
    msg.m_strDeviceId = m_adid;
    msg.m_email = info.email;
    msg.m_idfa = info.idfa;
    AppInterface::Requests<LoginRequests>().SendMsgLoginSystemReqLogin(msg, Masked(this, &ClientLogin::OnLoginResult));
}

void ClientLogin::OnLoginResult(const GameMsg_S2C_LoginResult& msg)
{
    if (msg.m_nMsgCode == 0 && m_isAccountSent)
        SaveAccount(m_Account, m_Password);
    // Messages are held back only while the role is still unknown, and before the listeners hear
    // of the login and can react to it.
    if (msg.m_nMsgCode == 0 && !ClientPlayer::Singleton().RoleInfo())
        AwaitRole();
    Messenger::Broadcast(Str_OnLoginResHandle, msg.m_nMsgCode);
}

void ClientLogin::VoskCreateAccount(std::string_view account, const Secret<std::string>& password)
{
    ++m_requestCount;
    GameMsg_C2S_CreateAccount msg;
    msg.m_strAccount = account;
    msg.m_arPwd = DigestOf(password);
    AppInterface::Requests<LoginRequests>().SendMsgLoginSystemCreateAccount(
        msg, Masked(this, &ClientLogin::OnCreateAccountResult));
}

void ClientLogin::OnCreateAccountResult(const GameMsg_S2C_CreateAccountResult& msg)
{
    // Listeners get the code as text besides the plain success, so that they can tell refusals
    // apart.
    Messenger::Broadcast(Str_OnCreateAccountResHandle, msg.m_nMsgCode == 0, std::to_string(msg.m_nMsgCode));
}

void ClientLogin::SaveAccount(std::string_view name, const Secret<std::string>& password)
{
    GetSavedAccountList(); // else those not read yet would be lost
    // An account that is already listed is taken out first, so it moves to the front with its new
    // password instead of appearing twice.
    std::erase_if(m_AccountsList, [&](const Account& account) { return account.name == name; });
    // The front is the account used last, which GetSavedAccount relies on.
    m_AccountsList.insert(m_AccountsList.begin(), {std::string(name), password});
    SecretStore::Set(SecretNameOf(name), password.Reveal());
    WriteAccounts();
}

void ClientLogin::WriteAccounts() const
{
    Json accounts = Json::array();
    // The password is written empty, which is the sign for ReadAccounts to fetch it from the
    // SecretStore.
    for (const Account& account : m_AccountsList)
        accounts.push_back({{"name", account.name}, {"password", ""}});
    kAccounts.Set(accounts.dump());
    Preferences::Save();
}

void ClientLogin::ReadAccounts()
{
    const std::string text = kAccounts.Get();
    // With nothing stored the list in memory stays as it is; text that cannot be read empties it.
    if (text.empty())
        return;
    m_AccountsList.clear();
    Json accounts;
    try {
        accounts = ParseJson(text);
    } catch (const std::exception&) { // whose text could show an old password
        Log::Error("the saved accounts cannot be read");
    }
    // After a failed parse the value is still null and not an array, so reading ends here with an
    // empty list.
    if (!accounts.is_array())
        return;
    bool isMoved = false, isAllSafe = true;
    for (const Json& element : accounts) {
        Account account{JsonText(element, "name"), JsonText(element, "password")};
        if (account.password.IsEmpty()) {
            account.password = SecretStore::Get(SecretNameOf(account.name));
        } else { // earlier versions kept it here in the clear
            isMoved = true;
            // The operator &= does not short-circuit: after one failure the remaining passwords
            // are still stored.
            isAllSafe &= SecretStore::Set(SecretNameOf(account.name), account.password.Reveal());
        }
        m_AccountsList.push_back(std::move(account));
    }
    // Writing removes the passwords from the setting, so it waits until the SecretStore has taken
    // them all. Otherwise the old text stays and the next read tries again.
    if (isMoved && isAllSafe)
        WriteAccounts();
}

std::optional<Account> ClientLogin::GetSavedAccount()
{
    if (kAccounts.Get().empty())
        return std::nullopt;
    // Reads afresh on each call, whereas GetSavedAccountList reads only while the list is empty.
    ReadAccounts();
    return m_AccountsList.empty() ? std::nullopt : std::optional(m_AccountsList.front());
}

// The reference is to the member itself, so a later save or read changes what the caller sees.
const std::vector<Account>& ClientLogin::GetSavedAccountList()
{
    if (m_AccountsList.empty())
        ReadAccounts();
    return m_AccountsList;
}

void ClientLogin::SaveSDKInfo(const std::optional<VoskSDKLoginRes>& info)
{
    // No info is stored as a default record rather than as nothing, so the checks for a missing
    // one no longer apply after this call.
    m_CurrVoskSDKInfo = info.value_or(VoskSDKLoginRes());
    m_CurrVoskSDKInfo->cardState = CardStateOf(m_CurrVoskSDKInfo->adult, IDCardState::NO_Identity);
}

void ClientLogin::ChangeUserAdultState(std::string_view adult)
{
    if (!m_CurrVoskSDKInfo)
        return;
    m_CurrVoskSDKInfo->adult = adult;
    // A text without a known state keeps the present one, while SaveSDKInfo falls back to
    // NO_Identity.
    m_CurrVoskSDKInfo->cardState = CardStateOf(adult, m_CurrVoskSDKInfo->cardState);
}

IDCardState ClientLogin::UserIDCardState() const
{
    // Without platform data, as after a login by account alone, the player counts as above
    // eighteen.
    return m_CurrVoskSDKInfo ? m_CurrVoskSDKInfo->cardState : IDCardState::Above_Eighteen;
}

void ClientLogin::GetServerLinesInfo(Callback<> onRet)
{
    AppInterface::Requests<LoginRequests>().SendMsgGetGameServersInfo(
        m_life([this, onRet = std::move(onRet)](const GameMsg_Account_S2C_GetGameServersInfoRes& msg) {
            m_CurrentLine = msg.m_currentLine;
            m_ServerLines = msg.m_listGameServersInfo;
            // Lines with the same number keep the order in which the server sent them.
            std::ranges::stable_sort(m_ServerLines, {}, &CGameServerInfo::m_nLine);
            // The line and the sorted list are in place before anyone is told, so listeners and
            // onRet can read them at once.
            Messenger::Broadcast(MessengerEventDef::OnGetServerLineInfo);
            onRet();
        }));
}

void ClientLogin::SwitchLine(i32 line, Callback<SwitchLineResult> onRet)
{
    AppInterface::Requests<PlayerRequests>().SendMsgSwitchLine(
        line, m_life([this, onRet = std::move(onRet)](const GameMsg_S2C_SwitchLineRes& msg) {
            m_CurrentLine = msg.m_dstLine; // also after a refusal
            // Only a successful switch brings the role anew, so only then are messages held, and
            // before onRet can send more.
            if (msg.m_enumResult == SwitchLineResult::Success)
                AwaitRole();
            onRet(msg.m_enumResult);
        }));
}

void ClientLogin::SetUserAgreement(bool isOpen) { kUserAgreement.Set(isOpen); }
bool ClientLogin::GetUserAgreement() { return kUserAgreement.Get(); }

void ClientLogin::RegisterMessage()
{
    m_IsLogined = true;
    AppInterface::Requests<LoginRequests>().RegPushMsgLoginHeartBeatRequest({this, &ClientLogin::OnHeartBeat});
    AppInterface::Requests<ItemRequests>().RegMsg_OnNotifyFirstLogin(
        m_life([] { Quovella::Director_CreateRole::SendMsg_RequestFirstLoginGift(); }));
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientLogin::OnCreateRoleSuc});
}

void ClientLogin::RemoveMessage() { AppInterface::Requests<LoginRequests>().RemoveAllLoginRegisterMsg(); }

// Only the flag is reset; the saved accounts, the platform's data and the lines stay.
void ClientLogin::ClearData() { m_IsLogined = false; }

void ClientLogin::OnHeartBeat(const GameMsg_HeartBeatRequest& msg)
{
    // Each heartbeat also sets the clock, which is done before the answer goes out.
    ServerClock::SetSavedServerTime(msg.m_nServerTime);
    AppInterface::Requests<LoginRequests>().SendMsgLoginHeartBeatResponse({});
}

// A new role fetches the lines again, so the current line and the list are renewed without a
// callback.
void ClientLogin::OnCreateRoleSuc() { GetServerLinesInfo(); }

} // namespace ClientData
