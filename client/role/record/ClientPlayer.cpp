#include "client/role/record/ClientPlayer.h"

#include <nlohmann/json.hpp>

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientConnent.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/role/Director_CreateRole.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/KnownModel.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/net/requests/player/QVNewFuncRequests.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/platform/VoskSDKManager.h"
#include "client/platform/statistics/AnalysisManager.h"
#include "client/platform/statistics/GameInfoStat.h"
#include "client/progress/sharing/ClientFacebook.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/protocol/progress/ActivityChargeMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/role/bag/ItemRewardQueue.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientGrowthLine.h"
#include "client/role/record/ClientNoteSkins.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/Purse.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/unlock/NewFunManager.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/base/Json.h"

namespace ClientData {

CLIENT_DATA(ClientPlayer)

namespace {

/// Returns the record of a packet, or nothing if the message lacks it. A packet that ends early gives what could be read.
template <class Record>
std::optional<Record> ReadPacket(const GameMsg_S2C_CreateRoleSuc& msg)
{
    const Bytes* packet = msg.GetPacketBuffer(Record::kPacket);
    if (!packet)
        return {};
    Record record;
    if (!FromBytes(*packet, record))
        Log::Error("the role data's '{0}' ends early; the rest counts as empty", Record::kPacket);
    return record;
}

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
    AppInterface::Requests<ItemRequests>().RegMsg_OnNotifyFirstLogin(
        m_life([] { Quovella::Director_CreateRole::SendMsg_RequestFirstLoginGift(); }));
    AppInterface::Requests<ActivityRequests>().FacebookSyncInfoHandler(
        m_life([](const GameMsg_S2C_Facebook_SynInfo& msg) { ClientFacebook::Singleton().SetIsSharedToday(msg.m_bShare); }));
    AppInterface::Requests<QVNewFuncRequests>().RegMsg_InitPinchFaceData(
        m_life([this](const GameMsg_S2C_InitQVPinchFaceNtf& msg) {
            if (!m_RoleInfo)
                return Log::Warning("the saved faces have arrived before the role, and are ignored");
            m_RoleInfo->DataPinchFace()->FaceData = msg.m_mapPinchFaces;
            Messenger::Broadcast(ClientClothGroups::Str_OnLookChanged);
        }));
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
    Modules::UI::ItemRewardQueue::Singleton().waitToShowList.clear();
    NewFunManager::Singleton().configList.clear();
}

float ClientPlayer::DefaultWalkSpeed() const
{
    return m_walkSpeed ? *m_walkSpeed : Config_t_system_config::Number<float>(SystemSetting::kWalkSpeed)();
}
float ClientPlayer::DefaultRunSpeed() const
{
    return m_runSpeed ? *m_runSpeed : Config_t_system_config::Number<float>(SystemSetting::kRunSpeed)();
}

void ClientPlayer::SendMsgCreateRole(std::string_view name, u32 modelIndex)
{
    const Row<Item_t_default_fashion> fashion = Config_t_default_fashion::Singleton().GetConfig(modelIndex);
    ClientLogin::Singleton().SetIsDirectEnterGame(false);
    GameMsg_C2S_CreateRole msg;
    msg.m_strName = name;
    msg.m_nSex = fashion ? static_cast<u8>(fashion->f_Gender) : u8(0);
    msg.m_strYear = "2000";
    msg.m_strMon = "1";
    msg.m_strDay = "1";
    msg.m_ModelIndex = modelIndex;
    AppInterface::Requests<PlayerRequests>().SendMsgPlayerReqCreateRole(msg, {this, &ClientPlayer::CreateRoleFailHandle});
    m_creatingRole = Modules::UI::Hold<Modules::UI::WaitMask>(m_life);
    Analysis::AnalysisManager::TrackCommonEvent(Analysis::AnalysisEventType::CLICK_CREATE_ROLE);
}

void ClientPlayer::PushMsgRequireCreateRoleHandle()
{
    m_creatingRole.reset();
    Messenger::Broadcast(Str_OnRequireCreateRoleHandle);
}

void ClientPlayer::CreateRoleFailHandle(const GameMsg_S2C_CreateRoleFail& msg)
{
    Messenger::Broadcast(Str_OnCreateRoleFailedHandle, msg.m_strError);
    m_creatingRole.reset();
    Modules::UI::TellResult(msg.m_strError, Modules::UI::Tell::Tip);
}

void ClientPlayer::CreateRoleSucceedHandle(const GameMsg_S2C_CreateRoleSuc& msg)
{
    const Bytes* packet = msg.GetPacketBuffer(RoleAttribute::kPacket);
    const auto role = MakeShared<RoleInfoData>();
    if (!packet || !FromBytes(*packet, static_cast<RoleAttribute&>(*role))) {
        Log::Error("the role data has no readable '{0}'", RoleAttribute::kPacket);
        m_creatingRole.reset();
        ClientConnent::Singleton().DisConnent(); // The login has failed, and the player is told as of a lost link.
        return;
    }
    if (m_keptRole != 0 && m_keptRole != role->RoleID())
        ClientDataManager::Singleton().ForgetRole();
    m_keptRole = role->RoleID();
    role->DataPinchFace()->PinchData = std::exchange(role->m_dicPinchFace, {});
    role->m_Sex = std::min(role->m_Sex, static_cast<u8>(Sex_Type::Girl)); // There is no model of any other.
    role->m_nModelIndex = KnownModel(role->m_nModelIndex, role->RoleSex());
    m_RoleInfo = role;
    CommonFunc::SetServerTimeZone(role->m_nTimeZone);
    ServerClock::SetSavedServerTime(role->m_nServerTime);
    Analysis::AnalysisManager::TrackCommonEvent(Analysis::AnalysisEventType::LOGIN_SUCCESS);
    GameInfoStat::instance().SendGameStat(eGameInfoStat::role_login, static_cast<i32>(role->RoleID()));

    const std::optional<RoleProgress> progress = ReadPacket<RoleProgress>(msg);
    if (progress) {
        ClientFlight::Singleton().SetActivated(progress->m_listSceneFly);
        ClientNoteSkins::Singleton().Take(progress->m_listNote);
    } else {
        Log::Error("No PlayerInfo data, novice guide cann't begin.");
    }
    PhotoLoadHelp::instance().LoadOwnAlbum(m_life, role);
    if (newFlashStatusKey.empty()) {
        newFlashStatusKey = Format("NewFlashStatus_{0}_{1}", role->SereverID(), role->RoleID());
        IsFirstEnterWorldMap = true;
    }
    if (const std::optional<RoleSwitches> switches = ReadPacket<RoleSwitches>(msg))
        FunctionSwitches::Singleton().m_on = switches->m_listFunction;
    if (progress)
        NoviceGuide::TryStart(*progress);

    Messenger::Broadcast(Str_OnCreateRoleSucHandle);
    m_creatingRole.reset();
}

void ClientPlayer::OnAttrChange(const GameMsg_S2C_RefreshAttrChange& msg)
{
    const Shared<RoleInfoData> role = m_RoleInfo;
    if (!role)
        return;
    if (const u32 roleID = msg.roleID.value_or(0); roleID != 0 && roleID != role->RoleID())
        return AnnounceOtherPlayer(roleID, msg);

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
    if (msg.aPt && *msg.aPt >= Purse::AptUpperLimit())
        role->m_nLeftRecoverTime = 0;
    store(msg.aPt, role->m_nAPoint, Str_OnRefreshAptHandle);
    store(msg.aPtRemainTime, role->m_nLeftRecoverTime, Str_OnRefreshAptHandle);
    role->m_nPopularity = msg.popularity.value_or(role->m_nPopularity);
    role->m_nWealth = msg.wealth.value_or(role->m_nWealth);
}

void ClientPlayer::ChangeLevel(u16 level)
{
    const u16 old = std::exchange(m_RoleInfo->m_nLev, level);
    OriginLevel = old;
    NowLevel = level;
    m_oldLevel = std::min<u32>(old, m_oldLevel.value_or(old));
    m_newLevel = std::max<u32>(level, m_newLevel);
    Messenger::Broadcast(MessengerEventDef::RefreshGrowthLine);
    Messenger::Broadcast(Str_OnRefreshLevelHandle, old, level);
    ClientGrowthLine::Singleton().RefreshGrowthLine();
    VoskSDKSendUserInfo(GameConfig::Event_RoleUpgrade);
}

void ClientPlayer::VoskSDKSendUserInfo(i32 sendEvent) const
{
    if (!m_RoleInfo)
        return;
    const RoleInfoData& role = *m_RoleInfo;
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const Shared<DanceGroupMember> leader = group.LeaderInfo();
    const Json info = {
        {"serverId", ToText(role.SereverID())},
        {"serverName", ToText(role.SereverID())},
        {"roleId", ToText(role.RoleID())},
        {"roleName", role.RoleName()},
        {"roleLevel", ToText(role.Level())},
        {"roleSex", role.RoleSex() == Sex_Type::Boy ? "Boy" : "Girl"},
        {"rolePower", ToText(role.Wealth())},
        {"vipLevel", ToText(role.VipLevel())},
        {"mGems", ToText(role.GemCount())},
        {"createTime", ToText(role.CreateTime())},
        {"accountId", ToText(role.Account())},
        {"dgId", ToText(group.SelfDGID())},
        {"dgName", group.SelfDGName()},
        {"partyRoleId", ToText(group.IsLeader() ? 1
                               : leader         ? leader->m_nRoleID
                                                : 0)},
        {"partyRoleName", leader ? leader->m_strName : std::string()},
        {"city", role.City()},
    };
    VoskSDKManager::Singleton().SendUserInfo(sendEvent, info.dump(-1, ' ', false, Json::error_handler_t::replace));
}

} // namespace ClientData
