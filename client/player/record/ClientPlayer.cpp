/*
 * Keeps the local player's record and what hangs on it: the server clock, currencies, function
 * switches and role creation. RegisterMessage installs the handlers for the server's messages.
 * SendMsgCreateRole sends the request and puts a wait mask into m_creatingRole, which the success,
 * failure and role-required handlers remove. CreateRoleSucceedHandle unpacks the answer into
 * m_RoleInfo, which the clock and most currency counts read, and ClearData drops that record
 * again.
 */
#include "client/player/record/ClientPlayer.h"

#include <cmath>

#include "client/app/login/ClientLogin.h"
#include "client/app/role/Director_CreateRole.h"
#include "client/app/statistics/AnalysisManager.h"
#include "client/app/statistics/GameInfoStat.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/AppInterface.h"
#include "client/core/CommonFunc.h"
#include "client/items/bag/ClientItem.h"
#include "client/net/CClientCore.h"
#include "client/net/WireArchive.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientPlayer)

using Modules::UI::UIMessageMgr;

i64 ClientPlayer::SavedServerTime() const
{
    // The last known server time is advanced by the whole seconds that have passed locally. With
    // 1000 saved at 12.4 and read at 15.9, floor(3.5) gives 1003. Without a role the time is 0.
    return m_RoleInfo ? m_RoleInfo->m_nServerTime + static_cast<i64>(std::floor(Clock::SinceStart() - m_TimeSinceStartup)) : 0;
}

void ClientPlayer::SetSavedServerTime(i64 seconds)
{
    if (!m_RoleInfo)
        return;
    // The time and the moment it was taken belong together. Setting one without the other would
    // shift the clock.
    m_RoleInfo->m_nServerTime = seconds;
    m_TimeSinceStartup = Clock::SinceStart();
}

DateTime ClientPlayer::CurDtServerTime() const { return CommonFunc::ConvertIntDateTime(static_cast<double>(SavedServerTime())); }

void ClientPlayer::RegisterMessage()
{
    CClientCore& client = AppInterface::ClientHandle();
    client.RegPushMsgPlayerCreateRoleRequest({this, &ClientPlayer::PushMsgRequireCreateRoleHandle});
    client.RegPushMsgPlayerCreateRoleSucceed({this, &ClientPlayer::CreateRoleSucceedHandle});
    client.RegMsg_OnNotifyFirstLogin({this, &ClientPlayer::NotifyFirstLoginHandle});
}

bool ClientPlayer::isSystemOpen(EFunctionSwitch function) const
{
    // A function is open only if its number is in the list, so an empty list means that everything
    // is closed.
    return std::ranges::find(m_functionSwitches, static_cast<int>(function)) != m_functionSwitches.end();
}

void ClientPlayer::ClearData()
{
    m_RoleInfo = nullptr;
    m_isFirstLogin = false;
}

u32 ClientPlayer::GetCurrencyCount(MallCurrencyType type) const
{
    // Gems, Pt and gold are read from the role record, so a role must be loaded before asking for
    // them.
    switch (type) {
    case MallCurrencyType::MallCurrencyType_Gem: return m_RoleInfo->m_nGem;
    case MallCurrencyType::MallCurrencyType_Pt: return m_RoleInfo->m_nPt;
    case MallCurrencyType::MallCurrencyType_Gold: return m_RoleInfo->m_nGold;
    // This currency is not in the role record but is counted as an item in the bag, under the id
    // that the consume table gives.
    case MallCurrencyType::MallCurrencyTYpe_Star:
        return ClientItem::Singleton().GetItemAllCount(
            Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::RedCrystal));
    default: return 0;
    }
}

bool ClientPlayer::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType type, u64 price) const
{
    using Modules::UI::UIMessageMgr;
    if (GetCurrencyCount(type) >= price)
        return type > MallCurrencyType::Min && type < MallCurrencyType::Max;
    if (type == MallCurrencyType::MallCurrencyType_Gem)
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("All_GemNotEnough"));
    else if (type == MallCurrencyType::MallCurrencyType_Pt)
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("MallReturn_5"));
    else if (type == MallCurrencyType::MallCurrencyType_Gold)
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("All_GoldNotEnough"));
    else if (type == MallCurrencyType::MallCurrencyTYpe_Star)
        UIMessageMgr::ShowMessageTips(Localization::Get("Wishing_StarStoneNotEnouh"));
    return false;
}

void ClientPlayer::SendMsgCreateRole(std::string_view name, u32 modelIndex)
{
    const Row<Item_t_default_fashion> fashion = Config_t_default_fashion::Singleton().GetConfig(modelIndex);
    ClientLogin::Singleton().SetIsDirectEnterGame(false);
    // Without a fashion row for the model the sex is sent as 0. The birth date is the same for
    // every role.
    GameMsg_C2S_CreateRole msg;
    msg.m_strName = name;
    msg.m_nSex = fashion ? static_cast<u8>(fashion->f_Gender) : u8(0);
    msg.m_strYear = "2000";
    msg.m_strMon = "1";
    msg.m_strDay = "1";
    msg.m_ModelIndex = modelIndex;
    AppInterface::ClientHandle().SendMsgPlayerReqCreateRole(msg, {this, &ClientPlayer::CreateRoleFailHandle});
    // The mask stays up until m_creatingRole is reset, so every handler that ends the creation has
    // to do that.
    m_creatingRole = Modules::UI::Hold<Modules::UI::WaitMask>(m_life);
    Analysis::AnalysisManager::TrackCommonEvent(Analysis::AnalysisEventType::CLICK_CREATE_ROLE);
}

void ClientPlayer::PushMsgRequireCreateRoleHandle()
{
    m_creatingRole.reset();
    Messenger::Broadcast(Str_OnRequireCreateRoleHandle);
}

void ClientPlayer::CreateRoleSucceedHandle(const GameMsg_S2C_CreateRoleSuc& msg)
{
    const Bytes* packet = msg.GetPacketBuffer(RoleAttribute::kPacket);
    auto role = MakeShared<RoleInfoData>();
    // The packet is read into a new object, so a missing or unreadable one leaves the current
    // m_RoleInfo untouched. The mask is still removed, but no success is broadcast.
    if (!packet || !FromBytes(*packet, static_cast<RoleAttribute&>(*role))) {
        Log::Error("the role data has no readable '{0}'", RoleAttribute::kPacket);
        m_creatingRole.reset();
        return;
    }
    RoleSwitches switches;
    // This packet is optional. If it is missing or unreadable, the previous switches stay in
    // force.
    if (const Bytes* switched = msg.GetPacketBuffer(RoleSwitches::kPacket); switched && FromBytes(*switched, switches))
        m_functionSwitches = std::move(switches.m_listFunction);
    CommonFunc::SetServerTimeZone(role->m_nTimeZone);
    m_RoleInfo = std::move(role);
    // SetSavedServerTime does nothing without a role, so it has to follow the move. The seconds
    // are already in the record; what the call adds is the local moment from which they are
    // counted on.
    SetSavedServerTime(m_RoleInfo->m_nServerTime);
    GameInfoStat::instance().SendGameStat(eGameInfoStat::role_login, static_cast<i32>(m_RoleInfo->m_RoleID));
    Analysis::AnalysisManager::TrackCommonEvent(Analysis::AnalysisEventType::LOGIN_SUCCESS);
    // Listeners can read the role, the switches and the clock, since all of them are set by now.
    Messenger::Broadcast(Str_OnCreateRoleSucHandle);
    m_creatingRole.reset();
    // The exchange clears the flag, so one first-login notice leads to at most one gift request.
    // The notice has to arrive before this point to count.
    if (std::exchange(m_isFirstLogin, false))
        Quovella::Director_CreateRole::SendMsg_RequestFirstLoginGift();
}

void ClientPlayer::NotifyFirstLoginHandle() { m_isFirstLogin = true; }

void ClientPlayer::CreateRoleFailHandle(const GameMsg_S2C_CreateRoleFail& msg)
{
    Messenger::Broadcast(Str_OnCreateRoleFailedHandle, msg.m_strError);
    m_creatingRole.reset();
    UIMessageMgr::ShowMessageTipsById(msg.m_strError);
}

} // namespace ClientData
