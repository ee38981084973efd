/*
 * Asks the server for a role and takes in the answers. SendMsgCreateRole puts up a wait mask in
 * m_creatingRole, and each of the three handlers takes it down again: for the demand to create a
 * role, for a refusal and for the role's data. The data comes as named packets in one message.
 * Without a readable RoleAttribute the link is cut, while the other packets may be absent. Success
 * is broadcast after the features have taken their share, so listeners find the new role in place.
 */
#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientConnent.h"
#include "client/app/login/ClientLogin.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/KnownModel.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/net/GameLink.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/platform/statistics/AnalysisManager.h"
#include "client/platform/statistics/GameInfoStat.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientNoteSkins.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/RefusalText.h"
#include "client/views/photos/PhotoLoadHelp.h"

// ClientPlayer's part in the login: a role is created, and its data arrives. The features get what is theirs in this order.

namespace ClientData {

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

} // namespace

void ClientPlayer::SendMsgCreateRole(std::string_view name, u32 modelIndex)
{
    const Row<Item_t_default_fashion> fashion = Config_t_default_fashion::Singleton().GetConfig(modelIndex);
    ClientLogin::Singleton().SetIsDirectEnterGame(false);
    GameMsg_C2S_CreateRole msg;
    msg.m_strName = name;
    // The sex follows from the model's row in the fashion table. A model index without a row is
    // sent with sex 0.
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
    // The mask goes before the broadcast, so nothing covers what the listeners open in reply.
    m_creatingRole.reset();
    GameLink::Set(GameLink::State::There);
    Messenger::Broadcast(Str_OnRequireCreateRoleHandle);
}

void ClientPlayer::CreateRoleFailHandle(const GameMsg_S2C_CreateRoleFail& msg)
{
    // Listeners hear of the refusal while the mask is still up; the player sees the tip after it
    // is gone.
    Messenger::Broadcast(Str_OnCreateRoleFailedHandle, msg.m_strError);
    m_creatingRole.reset();
    Modules::UI::TellResult(msg.m_strError, Modules::UI::Tell::Tip);
}

void ClientPlayer::CreateRoleSucceedHandle(const GameMsg_S2C_CreateRoleSuc& msg)
{
    const Bytes* packet = msg.GetPacketBuffer(RoleAttribute::kPacket);
    const auto role = MakeShared<RoleInfoData>();
    // The packet is read into a new object, so a failure here leaves m_RoleInfo as it was.
    if (!packet || !FromBytes(*packet, static_cast<RoleAttribute&>(*role))) {
        Log::Error("the role data has no readable '{0}'", RoleAttribute::kPacket);
        m_creatingRole.reset();
        ClientConnent::Singleton().DisConnent(); // The login has failed, and the player is told as of a lost link.
        return;
    }
    // 0 means that no role has been taken in yet. After role 7, a new login as 7 keeps the
    // collected data, while one as 9 drops it. This has to happen before the new data is handed
    // out below, or that would be dropped as well.
    if (m_keptRole != 0 && m_keptRole != role->RoleID())
        ClientDataManager::Singleton().ForgetRole();
    m_keptRole = role->RoleID();
    role->DataPinchFace()->PinchData = std::exchange(role->m_dicPinchFace, {});
    // Limited before KnownModel is asked for a model that fits the sex: a value of 5 becomes Girl.
    role->m_Sex = std::min(role->m_Sex, static_cast<u8>(Sex_Type::Girl)); // There is no model of any other.
    role->m_nModelIndex = KnownModel(role->m_nModelIndex, role->RoleSex());
    m_RoleInfo = role;
    GameLink::Set(GameLink::State::There);
    CommonFunc::SetServerTimeZone(role->m_nTimeZone);
    ServerClock::SetSavedServerTime(role->m_nServerTime);
    Analysis::AnalysisManager::TrackCommonEvent(Analysis::AnalysisEventType::LOGIN_SUCCESS);
    GameInfoStat::instance().SendGameStat(eGameInfoStat::role_login, static_cast<i32>(role->RoleID()));

    const std::optional<RoleProgress> progress = ReadPacket<RoleProgress>(msg);
    // Without this packet the flights and note skins keep what they had, and the novice guide is
    // not tried further down.
    if (progress) {
        ClientFlight::Singleton().SetActivated(progress->m_listSceneFly);
        ClientNoteSkins::Singleton().Take(progress->m_listNote);
    } else {
        Log::Error("No PlayerInfo data, novice guide cann't begin.");
    }
    PhotoLoadHelp::instance().LoadOwnAlbum(m_life, role);
    // Only an empty key is filled, so a later login that finds one changes neither the key nor the
    // flag. Server 3 and role 1001 give NewFlashStatus_3_1001.
    if (newFlashStatusKey.empty()) {
        newFlashStatusKey = Format("NewFlashStatus_{0}_{1}", role->SereverID(), role->RoleID());
        IsFirstEnterWorldMap = true;
    }
    if (const std::optional<RoleSwitches> switches = ReadPacket<RoleSwitches>(msg))
        FunctionSwitches::Singleton().m_on = switches->m_listFunction;
    // Progress was read above, but the guide waits until the function switches have been taken
    // over.
    if (progress)
        NoviceGuide::TryStart(*progress);

    // The mask stays up until all listeners have run.
    Messenger::Broadcast(Str_OnCreateRoleSucHandle);
    m_creatingRole.reset();
}

} // namespace ClientData
