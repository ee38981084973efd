#pragma once
#include "client/core/DateTime.h"
#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"

namespace ClientData {

/// The local player's role, as the server tells it. Its other values come here.
class RoleInfoData {
public:
    u32 m_RoleID = 0;
    i64 m_nServerTime = 0;                                     // seconds since 1970, when it was last told
    std::string m_strBirthday;                                 // "19990305"; empty while it is not set
    u32 m_nAPoint = 0;                                         // stamina
    u32 m_nGold = 0;
    u32 m_nGem = 0;
    u32 m_nPt = 0;                                             // coupons
};

/// The local player and the server's clock. The player's requests and pushes come here.
class ClientPlayer : public CSingleton<ClientPlayer>, public IClentDataProcesser {
public:
    static constexpr Event<> Str_OnRequireCreateRoleHandle{"OnRequireCreateRole"};     // the account has no role yet
    static constexpr Event<> Str_OnCreateRoleSucHandle{"OnCreateRoleSuc"};             // the role's data has arrived
    static constexpr Event<std::string> Str_OnCreateRoleFailedHandle{"OnCreateRoleFailed"};
    static constexpr Event<u16, u16> Str_OnRefreshLevelHandle{"OnRefreshLevel"};       // from, to

    Shared<RoleInfoData> m_RoleInfo;                           // none before there is a role
    bool IsShowingLevelUpTips = false;                         // the window of a new level is on its way

    /// The server's time now: what it last told, plus the real time since. 0 without a role.
    i64 SavedServerTime() const;
    void SetSavedServerTime(i64 seconds);                      // dropped without a role
    DateTime CurDtServerTime() const;                          // on the server's wall clock

    void ClearData() override { m_RoleInfo = nullptr; }

private:
    double m_TimeSinceStartup = 0;                             // when the time was last told
};

} // namespace ClientData
