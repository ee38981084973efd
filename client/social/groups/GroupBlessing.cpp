/*
 * Follows the blessing ceremony from the server's messages and sends the player's own joining and
 * leaving. The places sit in one map from role id to place, which the room messages fill, trim and
 * clear and which the queries read. Handlers store what arrived before they broadcast, so a
 * listener that reads the singleton back sees the new state; a leave is announced twice, once
 * before and once after the place goes. The player's own place is written when the server accepts
 * the join, not when it is asked for.
 */
#include "client/social/groups/GroupBlessing.h"

#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupRequests.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/base/Random.h"

namespace ClientData {

CLIENT_DATA(GroupBlessing)

void GroupBlessing::ClearData()
{
    currBlessMusicId = currBlessGodId = currBlessPoint = 0;
    currBlessGodLv = 0;
    m_dicBless.clear();
    m_currBlessBagIndexList.clear();
}

void GroupBlessing::RegisterMessage()
{
    // A role that already has a place keeps the old one in the map, while the broadcast carries
    // the place from the message.
    const auto joined = [this](const GameMsg_S2C_GodBless_SyncJoin& msg) {
        AddBleePosData(msg.m_nRoleID, msg.m_nBlessPos);
        Messenger::Broadcast(MessengerEventDef::Str_SyncAddBlessPlayer, msg.m_nRoleID, msg.m_nBlessPos);
    };
    // Only the places are dropped here. The god, its level, the points and the bag list keep their
    // values.
    const auto closed = [this] {
        ClearBlessData();
        Messenger::Broadcast(MessengerEventDef::Str_IsShowGodBlessUI, false);
        Messenger::Broadcast(MessengerEventDef::Str_SyncBlessEnd);
    };
    // The list is replaced as a whole, so bags left from an earlier reward do not add up with the
    // new ones.
    const auto opened = [this](const GameMsg_S2C_God_SyncBlessRewardID& msg) {
        m_currBlessBagIndexList = msg.m_listRewardId;
        Messenger::Broadcast(MessengerEventDef::Str_ShowBlessBagAnimation);
    };
    const auto risen = [this](const GameMsg_S2C_God_SyncBlessPoint& msg) {
        currBlessPoint = msg.m_nGodBlessPoint;
        Messenger::Broadcast(MessengerEventDef::Str_RefreshBlessPoint);
    };
    auto room = AppInterface::Requests<RoomSyncRequests>();
    room.GodBlessSyncInfo({this, &GroupBlessing::OnBlessPositions});
    room.GodBlessSyncJoin(m_life(joined));
    room.GodBlessSyncCancel({this, &GroupBlessing::OnBlessLeft});
    room.GodBlessSyncState(m_life(closed));
    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.GodSyncBlessReward(m_life(opened));
    client.GodSyncBlessPoint(m_life(risen));
}

// The message is a full picture, so the old places go first: AddBleePosData never overwrites, and
// a role that had moved would otherwise stay at its old place. The points are not part of it and
// stay as they are.
void GroupBlessing::OnBlessPositions(const GameMsg_S2C_GodBless_SyncInfo& msg)
{
    ClearBlessData();
    currBlessGodId = msg.m_nBlessGodId;
    currBlessGodLv = msg.m_nBlessGodLv;
    for (const BlessPosData& place : msg.blessPosDataList)
        AddBleePosData(place.roleId, place.posIndex);
    Messenger::Broadcast(MessengerEventDef::Str_SyncAllBlessPlayer);
}

void GroupBlessing::OnBlessLeft(const GameMsg_S2C_GodBless_SyncCancel& msg)
{
    // The place has to be read before RemoveBlessData, since the first event carries it. A role
    // without a place raises only the second event.
    if (const auto place = GetBlessPosDataByRoleId(msg.m_nRoleID))
        Messenger::Broadcast(MessengerEventDef::Str_UISyncRemoveBlessPlayer, msg.m_nRoleID, *place);
    RemoveBlessData(msg.m_nRoleID);
    Messenger::Broadcast(MessengerEventDef::Str_SyncRemoveBlessPlayer, msg.m_nRoleID);
}

bool GroupBlessing::GetDancePosIsHaveRole(u8 pos) const
{
    return std::ranges::any_of(m_dicBless, [pos](const auto& entry) { return entry.second == pos; });
}

// An empty result means that the role has no place; 0 is a real place and must not be taken for
// that.
std::optional<u8> GroupBlessing::GetBlessPosDataByRoleId(u32 roleId) const
{
    const auto found = m_dicBless.find(roleId);
    return found == m_dicBless.end() ? std::nullopt : std::optional(found->second);
}

// Collects the free places, then draws one of them, so a nearly full hall needs no repeated tries.
// With 4 places and 1 and 2 taken, the draw is between 0 and 3.
std::optional<u8> GroupBlessing::RandomPosIndex() const
{
    std::vector<u8> free;
    for (i32 pos = 0; pos < Config_t_god_constant::Singleton().AllPosCount(); ++pos)
        if (!GetDancePosIsHaveRole(static_cast<u8>(pos)))
            free.push_back(static_cast<u8>(pos));
    if (free.empty())
        return std::nullopt;
    return free[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(free.size())))];
}

void GroupBlessing::SendMsgGodBlessJoin(u8 blessPos)
{
    GameMsg_C2S_GodBless_Join msg;
    msg.m_nBlessPos = blessPos;
    // The answer brings the god, its level and the points but no place, so the place that was
    // asked for is captured by value and stored now.
    const auto onJoined = [this, blessPos](const GameMsg_S2C_GodBless_JoinSuc& ceremony) {
        const u32 self = ClientPlayer::Singleton().RoleID();
        AddBleePosData(self, blessPos);
        currBlessGodId = ceremony.m_nGodId;
        currBlessGodLv = ceremony.m_nGodLevel;
        currBlessPoint = ceremony.m_nBlessPoint;
        Messenger::Broadcast(MessengerEventDef::Str_JoinBlessSuc);
        Messenger::Broadcast(MessengerEventDef::Str_IsShowGodBlessUI, true);
        Messenger::Broadcast(MessengerEventDef::Str_SyncAddBlessPlayer, self, blessPos);
    };
    const auto onRefused = [](const GameMsg_S2C_GodBless_JoinFail& fail) {
        Modules::UI::TellCode(fail.m_nMsgCode, Modules::UI::Tell::Tip);
    };
    const Modules::UI::EitherAnswer either(m_life);
    AppInterface::Requests<RoomRequests>().SendMsgGodBlessJoin(msg, either(onJoined), either(onRefused));
}

/* static */ void GroupBlessing::SendMsgGodBlessCancle()
{
    // The window is told to hide at once, without waiting for an answer. The map is not touched
    // here; OnBlessLeft removes a place when the server reports the leave.
    AppInterface::Requests<RoomRequests>().SendMsgGodBlessCancle({});
    Messenger::Broadcast(MessengerEventDef::Str_IsShowGodBlessUI, false);
}

} // namespace ClientData
