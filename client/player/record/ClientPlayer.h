#pragma once
#include "client/core/DateTime.h"
#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"
#include "client/protocol/player/PlayerRoleMessages.h"

enum class MallCurrencyType : int;

/// Functions that the server switches on for a player.
ENUM(EFunctionSwitch, int, EFunctionSwitch_CoupleDiary = 1, EFunctionSwitch_Idol, EFunctionSwitch_Photo, EFunctionSwitch_QQGroup,
     EFunctionSwitch_Achievement, EFunctionSwitch_Track, EFunctionSwitch_Recharge, EFunctionSwitch_Facebook,
     EFunctionSwitch_StarRank, EFunctionSwitch_God, EFunctionSwitch_Meet, EFunctionSwitch_Trace, EFunctionSwitch_Ring,
     EFunctionSwitch_LoveTree, EFunctionSWitch_CoupleQuest, EFunctionSWitch_Baby, EFunctionSWitch_Mystic,
     EFunctionSWitch_BabyTravel, EFunctionSWitch_BabyView, EFunctionSWitch_TravelWorld, EFunctionSWitch_Flight,
     EFunctionSWitch_GroupElection, EFunctionSWitch_BlindBox, EFunctionSWitch_HandBook, EFunctionSWitch_Yacht = 26,
     EFunctionSWitch_Family, EFunctionSWitch_Guide, EFunctionSwitch_Max)

namespace ClientData {

/// The local player's role, as the server tells it.
class RoleInfoData : public RoleAttribute {};

/// The local player and the server's clock: role creation and role data. His profile's requests come here.
class ClientPlayer : public CSingleton<ClientPlayer>, public IClentDataProcesser {
public:
    static constexpr Event<> Str_OnRequireCreateRoleHandle{"OnRequireCreateRole"}; // the account has no role yet
    static constexpr Event<> Str_OnCreateRoleSucHandle{"OnCreateRoleSuc"}; // the role's data has arrived
    static constexpr int NickNameLengthLimit = 12;
    static constexpr Event<std::string> Str_OnCreateRoleFailedHandle{"OnCreateRoleFailed"};
    static constexpr Event<u16, u16> Str_OnRefreshLevelHandle{"OnRefreshLevel"}; // from, to

    Shared<RoleInfoData> m_RoleInfo; // none before there is a role
    float DefaultWalkSpeed = 0, DefaultRunSpeed = 0; // 0 leaves the speed to the avatar's states.
    bool IsShowingLevelUpTips = false; // the window of a new level is on its way

    /// The server's time now: what it last told, plus the real time since. 0 without a role.
    i64 SavedServerTime() const;
    void SetSavedServerTime(i64 seconds); // dropped without a role
    DateTime CurDtServerTime() const; // on the server's wall clock

    bool isSystemOpen(EFunctionSwitch function) const;

    u32 GetCurrencyCount(MallCurrencyType type) const;
    /// Tells the player when he has too little. The windows that the boxes' OK leads to, recharge and gold, are not there yet.
    bool CheckCurrencyEnoughAndTurnBuy(MallCurrencyType type, u64 price) const;

    void SendMsgEnterZone() {} // the server asks for nothing
    void SendMsgCreateRole(std::string_view name, u32 modelIndex);

    void RegisterMessage() override;
    void ClearData() override;

private:
    void PushMsgRequireCreateRoleHandle();
    void CreateRoleSucceedHandle(const GameMsg_S2C_CreateRoleSuc& msg);
    void CreateRoleFailHandle(const GameMsg_S2C_CreateRoleFail& msg);
    void NotifyFirstLoginHandle();

    std::shared_ptr<Endable> m_creatingRole; // The wait mask is up until the server has answered.
    bool m_isFirstLogin = false; // the server has said so; the gift is still to come
    std::vector<u8> m_functionSwitches; // those that are on
    double m_TimeSinceStartup = 0; // when the time was last told
};

} // namespace ClientData
