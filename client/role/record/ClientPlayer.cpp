/*
 * Applies what the server pushes about the local role to m_RoleInfo and raises events for the
 * changed parts. A push of attributes enters at OnAttrChange, which hands other players' values to
 * AnnounceOtherPlayer and a new level to ChangeLevel. The record is null until the role has
 * arrived, so OnAttrChange and the handler of the saved faces test it first. ClearData drops only
 * the record, while ForgetRole resets the state beside it that belongs to one role.
 */
#include "client/role/record/ClientPlayer.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/app/GameConfig.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/net/requests/player/QVNewFuncRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/Purse.h"
#include "client/ui/windows/PopWndQueue.h"

namespace ClientData {

CLIENT_DATA(ClientPlayer)

namespace {

void AnnounceOtherPlayer(u32 roleID, const GameMsg_S2C_RefreshAttrChange& msg)
{
    if (msg.roleName)
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshOtherNameHandle, roleID, *msg.roleName);
    if (msg.level)
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshOtherLevelHandle, roleID, *msg.level);
    if (msg.vipLevel)
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshVipLevelHandle, roleID, *msg.vipLevel);
}

} // namespace

void ClientPlayer::RegisterMessage()
{
    auto client = AppInterface::Requests<PlayerRequests>();
    client.RegPushMsgPlayerCreateRoleRequest({this, &ClientPlayer::PushMsgRequireCreateRoleHandle});
    client.RegPushMsgPlayerCreateRoleSucceed({this, &ClientPlayer::CreateRoleSucceedHandle});
    client.RegPushMsgRefreshAttrChange({this, &ClientPlayer::OnAttrChange});
    client.RegMsgChangePinchFaceRet({this, &ClientPlayer::OnPinchChanged});
    AppInterface::Requests<QVNewFuncRequests>().RegMsg_InitPinchFaceData(
        m_life([this](const GameMsg_S2C_InitQVPinchFaceNtf& msg) {
            if (!m_RoleInfo)
                return Log::Warning("the saved faces have arrived before the role, and are ignored");
            m_RoleInfo->DataPinchFace()->FaceData = msg.m_mapPinchFaces;
            Messenger::Broadcast(ClientClothGroups::Str_OnLookChanged);
        }));
    // With both overrides empty, the default speeds come from the config table until a setter is
    // called again.
    m_walkSpeed = m_runSpeed = std::nullopt;
}

void ClientPlayer::ClearData() { m_RoleInfo = nullptr; }

void ClientPlayer::ForgetRole()
{
    m_keptRole = 0;
    FunctionSwitches::Singleton().m_on.clear();
    newFlashStatusKey.clear();
    m_oldLevel.reset();
    m_newLevel = OriginLevel = NowLevel = 0;
    IsShowingLevelUpTips = false;
    PopWndQueue::Singleton().Clear();
}

float ClientPlayer::DefaultWalkSpeed() const
{
    return m_walkSpeed ? *m_walkSpeed : Config_t_system_config::Number<float>(SystemSetting::kWalkSpeed)();
}
float ClientPlayer::DefaultRunSpeed() const
{
    return m_runSpeed ? *m_runSpeed : Config_t_system_config::Number<float>(SystemSetting::kRunSpeed)();
}

void ClientPlayer::OnAttrChange(const GameMsg_S2C_RefreshAttrChange& msg)
{
    // This share keeps the record alive to the end of the method, even if a listener clears
    // m_RoleInfo during a broadcast.
    const Shared<RoleInfoData> role = m_RoleInfo;
    if (!role)
        return;
    // A missing or zero role id means the local player. If the own id is 7, a message for 9 is
    // only announced, and one without an id is stored.
    if (const u32 roleID = msg.roleID.value_or(0); roleID != 0 && roleID != role->RoleID())
        return AnnounceOtherPlayer(roleID, msg);

    // An absent value leaves its field alone and raises nothing. The field is written before the
    // broadcast, so listeners already read the new value.
    const auto store = [](const std::optional<u32>& value, u32& field, Event<> event) {
        if (value) {
            field = *value;
            Messenger::Broadcast(event);
        }
    };
    if (msg.level)
        ChangeLevel(*msg.level);
    store(msg.exp, role->m_nExp, Str_OnRefreshExpHandle);
    store(msg.gold, role->m_nGold, Str_OnRefreshGoldHandle);
    store(msg.pt, role->m_nPt, Str_OnRefreshPtHandle);
    store(msg.gem, role->m_nGem, Str_OnRefreshGemHandle);
    store(msg.totalGem, role->m_nTotalGem, Str_OnRefreshGemHandle);
    // Full action points have no next recovery. At a limit of 100, a message with 120 points
    // zeroes the time, but an aPtRemainTime in the same message is stored later and wins.
    if (msg.aPt && *msg.aPt >= Purse::AptUpperLimit())
        role->m_nLeftRecoverTime = 0;
    store(msg.aPt, role->m_nAPoint, Str_OnRefreshAptHandle);
    store(msg.aPtRemainTime, role->m_nLeftRecoverTime, Str_OnRefreshAptHandle);
    store(msg.popularity, role->m_nPopularity, Str_OnRefreshFameHandle);
    store(msg.wealth, role->m_nWealth, Str_OnRefreshFameHandle);
}

// The caller must have checked that m_RoleInfo is set.
void ClientPlayer::ChangeLevel(u16 level)
{
    const u16 old = std::exchange(m_RoleInfo->m_nLev, level);
    OriginLevel = old;
    NowLevel = level;
    // These two span all changes since they were last read: going from 5 to 6 and then to 8 leaves
    // 5 and 8 here, while OriginLevel and NowLevel hold the last step, 6 and 8.
    m_oldLevel = std::min<u32>(old, m_oldLevel.value_or(old));
    m_newLevel = std::max<u32>(level, m_newLevel);
    Messenger::Broadcast(MessengerEventDef::RefreshGrowthLine);
    Messenger::Broadcast(Str_OnRefreshLevelHandle, old, level);
    VoskSDKSendUserInfo(GameConfig::Event_RoleUpgrade);
}

} // namespace ClientData
