#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/role/record/RoleInfoData.h"

namespace GMClient {
struct GameMsg_C2S_ChangeBirthday;
struct GameMsg_C2S_ChangeRoleCity;
struct GameMsg_C2S_ChangeSignature;
struct GameMsg_S2C_ChangePinchFaceRet;
struct GameMsg_S2C_CreateRoleFail;
struct GameMsg_S2C_CreateRoleSuc;
struct GameMsg_S2C_RefreshAttrChange;
} // namespace GMClient

namespace ClientData {

/// The local player's role: its record and levels, and the requests that edit its profile. Scripts also find in it what
/// lies beside it (ModuleParts.cpp).
class ClientPlayer : public CSingleton<ClientPlayer>, public IClentDataProcesser {
public:
    static constexpr int NickNameLengthLimit = 12;

    static constexpr Event<> Str_OnCreateRoleSucHandle{"OnCreateRoleSuc"}; // The role's data has arrived.
    static constexpr Event<std::string> Str_OnCreateRoleFailedHandle{"OnCreateRoleFailed"};
    static constexpr Event<> Str_OnRequireCreateRoleHandle{"OnRequireCreateRole"}; // The account has no role yet.
    static constexpr Event<> Str_OnRefreshGoldHandle{"OnRefreshGold"};
    static constexpr Event<> Str_OnRefreshGemHandle{"OnRefreshGem"};
    static constexpr Event<> Str_OnRefreshPtHandle{"OnRefreshPt"};
    static constexpr Event<> Str_OnRefreshExpHandle{"OnRefreshExp"};
    static constexpr Event<> Str_OnRefreshAptHandle{"OnRefreshApt"};
    static constexpr Event<> Str_OnRefreshFameHandle{"OnRefreshFame"}; // Her popularity or her wealth.
    static constexpr Event<> Str_OnRefreshCourtyardHandle{"OnRefreshCourtyard"};
    static constexpr Event<> Str_OnRefreshGorgeousHandle{"OnRefreshGorgeous"}; // Only scripts raise it.
    static constexpr Event<> Str_OnRefreshIntegral{"OnRefreshIntegral"};
    static constexpr Event<u16, u16> Str_OnRefreshNewFuncHandle{"OnRefreshNewFuncHandle"}; // The old level and the new one.
    static constexpr Event<> Str_OnRefreshIllustrationHandle{"Str_OnRefreshIllustrationHandle"};
    static constexpr Event<> Str_OnRefreshIdolEnergyHandle{"Str_OnRefreshIdolEnergyHandle"};
    static constexpr Event<u16, u16> Str_OnRefreshLevelHandle{"OnRefreshLevel"}; // The old level and the new one.
    static constexpr Event<u32, u32> Str_OnRefreshVipLevelHandle{"OnRefreshVipLevel"}; // Another player's role id and VIP level.
    static constexpr Event<u32, std::string> Str_OnRefreshOtherNameHandle{"OnRefreshOtherName"};
    static constexpr Event<u32, u32> Str_OnRefreshOtherLevelHandle{"OnRefreshOtherLevel"};
    static constexpr Event<u32, u32> Str_OnRefreshOtherVipLevelHandle{"OnRefreshOtherVipLevel"}; // Only scripts raise it.
    static constexpr Event<> Str_OnChangeMoodSuc{"OnChangeMoodSuc"};
    static constexpr Event<> str_ChangeSignatureResHandle{"ChangeSignatureResHandle"}; // Only scripts raise it.
    static constexpr Event<> str_ChangeBirthdayResHandle{"ChangeBirthdayResHandle"}; // Only scripts raise it.
    static constexpr Event<> str_ChangeNickNameResHandle{"ChangeNickNameResHandle"};
    static constexpr Event<> str_ChangeInfoRes{"ChangeInfoRes"};
    static constexpr Event<> str_RefreshSelfPlayerInfoInRoom{"RefreshSelfPlayerInfoInRoom"};

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;

    Shared<RoleInfoData> m_RoleInfo; // Null before the role's data has arrived.
    const Shared<RoleInfoData>& RoleInfo() const { return m_RoleInfo; }
    u32 RoleID() const { return m_RoleInfo ? m_RoleInfo->m_RoleID : 0; }
    void VoskSDKSendUserInfo(i32 sendEvent) const; // (app/statistics/RoleReport.cpp)

    std::string newFlashStatusKey;
    bool IsFirstEnterWorldMap = true;

    u16 OriginLevel = 0, NowLevel = 0; // Before and after the latest change.
    bool IsShowingLevelUpTips = false;
    // These return the span of all level changes since they were last called, or 0.
    u32 OldLevel() { return std::exchange(m_oldLevel, {}).value_or(0); }
    u32 NewLevel() { return std::exchange(m_newLevel, 0); }

    float DefaultWalkSpeed() const;
    float DefaultRunSpeed() const;
    void SetDefaultWalkSpeed(float speed) { m_walkSpeed = speed; }
    void SetDefaultRunSpeed(float speed) { m_runSpeed = speed; }

    void SendMsgEnterZone() {} // The server does not need it.
    void SendMsgCreateRole(std::string_view name, u32 modelIndex);

    // Edits of the profile (ProfileEdits.cpp). The first three broadcast str_ChangeInfoRes. Their callback learns whether the
    // value in force is the one that was asked for.
    void SendMsgChangeSignature(const GameMsg_C2S_ChangeSignature& msg, Callback<bool> onAnswer = {});
    void SendMsgChangeBirthday(const GameMsg_C2S_ChangeBirthday& msg, Callback<bool> onAnswer = {});
    void SendMsgChangeCity(const GameMsg_C2S_ChangeRoleCity& msg, Callback<bool> onAnswer = {});
    void SendMsgChangeNickName(std::string_view nickName, bool isCard);
    void SendMsgChangeMood(u8 moodID);

private:
    // The role's arrival (app/role/RoleArrival.cpp)
    void PushMsgRequireCreateRoleHandle();
    void CreateRoleSucceedHandle(const GameMsg_S2C_CreateRoleSuc& msg);
    void CreateRoleFailHandle(const GameMsg_S2C_CreateRoleFail& msg);

    void OnAttrChange(const GameMsg_S2C_RefreshAttrChange& msg);
    void ChangeLevel(u16 level);
    void OnPinchChanged(const GameMsg_S2C_ChangePinchFaceRet& msg);

    u32 m_keptRole = 0; // Whose data a reconnect has kept.
    std::optional<u32> m_oldLevel;
    u32 m_newLevel = 0;
    std::optional<float> m_walkSpeed, m_runSpeed;
    std::shared_ptr<Endable> m_creatingRole; // The wait mask is up until the server has answered.
};

} // namespace ClientData
