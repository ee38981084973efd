#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace GMClient {
enum class SwitchLineResult : int;
struct CGameServerInfo;
struct GameMsg_Account_S2C_GetGameServersInfoRes;
struct GameMsg_HeartBeatRequest;
struct GameMsg_S2C_CreateAccountResult;
struct GameMsg_S2C_LoginResult;
} // namespace GMClient

namespace ClientData {

/// An account that is saved on this device.
struct Account {
    std::string name;
    Secret<std::string> password;
};

ENUM(IDCardState, i32, NO_Identity, Below_Eight, Eight_Fifteen, Above_Eighteen, Sixteen_Seventeen)

/// Whom the platform has signed in.
struct VoskSDKLoginRes {
    std::string cuid, cuname;
    std::string channelid; // a decimal number
    Secret<std::string> token;
    std::string email, idfa;
    std::string adult; // "1" to "4": the state of the player's age check
    IDCardState cardState = IDCardState::NO_Identity;

    bool IsAdult() const { return cardState == IDCardState::Above_Eighteen; }
};

/// Logs in to the game server: requests, heartbeat, saved accounts and the server's lines. It broadcasts the answers, and its
/// listeners decide what follows.
class ClientLogin : public CSingleton<ClientLogin>, public IClentDataProcesser {
public:
    static constexpr Event<u32> Str_OnLoginResHandle{"OnLoginRes"}; // 0, or the key of the reason's text
    static constexpr Event<bool, std::string> Str_OnCreateAccountResHandle{"OnCreateAccountRes"};

    ClientLogin();
    ~ClientLogin() override;

    // Requests. Each raises the wait mask until its answer.
    void VoskLogin(std::string_view account, const Secret<std::string>& password);
    void VoskSDKLogin(); // logs in as the platform's signed-in user; does nothing if there is no such user
    void VoskCreateAccount(std::string_view account, const Secret<std::string>& password);
    u32 RequestCount() const { return m_requestCount; } // how many of these three requests were sent

    // What the last account login was made with, for the next one after a lost connection.
    const std::string& StrAccount() const { return m_Account; }
    const Secret<std::string>& StrPassword() const { return m_Password; }

    // The accounts that are saved for this server, the most recently used first. Their passwords are kept in the secret store.
    void SaveAccount(std::string_view name, const Secret<std::string>& password);
    std::optional<Account> GetSavedAccount(); // reads the store again; null if no account is saved
    const std::vector<Account>& GetSavedAccountList();

    // The platform's user
    void SaveSDKInfo(const std::optional<VoskSDKLoginRes>& info);
    void ChangeUserAdultState(std::string_view adult);
    IDCardState UserIDCardState() const; // counts as an adult while no user is signed in
    const std::optional<VoskSDKLoginRes>& CurrVoskSDKInfo() const { return m_CurrVoskSDKInfo; }
    const std::string& adid() const { return m_adid; } // the device, for platform logins
    void SetAdid(std::string adid) { m_adid = std::move(adid); }

    // Lines: parts of one game server
    void GetServerLinesInfo(Callback<> onRet = {});
    void SwitchLine(i32 line, Callback<SwitchLineResult> onRet = {}); // the server then sends the role's data again
    i32 CurrentLine() const { return m_CurrentLine; }
    const std::vector<CGameServerInfo>& ServerLines() const { return m_ServerLines; }

    static void SetUserAgreement(bool isOpen);
    static bool GetUserAgreement(); // also true if the player was never asked

    bool IsLogined() const { return m_IsLogined; } // the client-data modules are registered, no more
    void SetIsLogined(bool isLogined) { m_IsLogined = isLogined; }
    bool IsDirectEnterGame() const { return m_IsDirectEnterGame; } // with a role that was there before
    void SetIsDirectEnterGame(bool isDirect) { m_IsDirectEnterGame = isDirect; }

    void RegisterMessage() override;
    void RemoveMessage() override;
    void ClearData() override;

private:
    void OnLoginResult(const GameMsg_S2C_LoginResult& msg);
    void OnCreateAccountResult(const GameMsg_S2C_CreateAccountResult& msg);
    void OnHeartBeat(const GameMsg_HeartBeatRequest& msg);
    void OnCreateRoleSuc();

    void ReadAccounts();
    void WriteAccounts() const;

    std::string m_Account;
    Secret<std::string> m_Password;
    bool m_isAccountSent = false; // the last login was one with these two
    u32 m_requestCount = 0;
    std::vector<Account> m_AccountsList;
    std::optional<VoskSDKLoginRes> m_CurrVoskSDKInfo;
    std::string m_adid;
    i32 m_CurrentLine = 0;
    std::vector<CGameServerInfo> m_ServerLines;
    bool m_IsLogined = false;
    bool m_IsDirectEnterGame = false;
};

} // namespace ClientData
