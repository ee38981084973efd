#include "client/progress/travel/ClientWorld.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/AppInterface.h"
#include "client/net/requests/progress/WorldTourRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientWorld)

using Modules::UI::Ask;

template <class Msg>
void ClientWorld::TakeDayValues(const Msg& msg)
{
    todaySoulValue = msg.m_nCurSoul;
    todaySakuraValue = msg.m_nCurSakura;
    todayRainBowValue = msg.m_nCurRainBow;
    Messenger::Broadcast(Str_RefreshSakuraCoin);
}

void ClientWorld::RegisterMessage()
{
    auto client = AppInterface::Requests<RoomSyncRequests>();
    AppInterface::Requests<WorldTourRequests>().RegisterNotifyUpdateSoulHandle(
        {m_life, [this](const GameMsg_S2C_WorldTour_UpdateSoulRes& msg) {
             TakeDayValues(msg);
             Messenger::Broadcast(Str_RefreshTotalSoul);
         }});
    client.RegNotifyTaikoInfo({m_life, [this](const GameMsg_S2C_SyncTaikoInfo& msg) {
                                   dicTaikoDancer.Clear();
                                   for (const auto& [roleId, pos] : msg.m_mapRoleTaiko)
                                       dicTaikoDancer.Set(pos, roleId);
                                   Messenger::Broadcast(Str_SyncTaikoInfo);
                               }});
    AppInterface::Requests<RoomRequests>().RegNotifyEnterTaikoDance(
        {m_life,
         [this](const GameMsg_S2C_NotifyEnterTaiko& msg) { UpdateDancer(msg.m_nRoleID, msg.m_nType, msg.m_nPos, false); }});
    client.RegSyncFireworkRefreshPoint({m_life, [this](const GameMsg_S2C_SyncFireworkRefreshPoint& msg) {
                                            std::vector<u16> points;
                                            for (const auto& [point, id] : msg.m_mapPoints)
                                                fireworkRefreshPt.Set(points.emplace_back(point), id);
                                            Messenger::Broadcast(Str_RefreshFireworkPoint, points);
                                        }});
    client.RegNotifyLightFirework({m_life, [this](const GameMsg_S2C_NotifyLightFirework& msg) {
                                       const u8* known = fireworkRefreshPt.Find(msg.m_nPoint);
                                       if (!known)
                                           return Log::Warning("Not Find Firwork Point: {0}", msg.m_nPoint);
                                       const u8 id = *known;
                                       fireworkRefreshPt.Remove(msg.m_nPoint);
                                       Messenger::Broadcast(Str_NotifyLightFirework, msg.m_nPoint, id);
                                   }});
}

void ClientWorld::ClearData()
{
    ClearRoom();
    todaySoulValue = todaySakuraValue = todayRainBowValue = 0;
    TodayParachutingCount = 0;
}

void ClientWorld::ClearRoom()
{
    dicTaikoDancer.Clear();
    fireworkRefreshPt.Clear();
}

// ---- The stage

u32 ClientWorld::GetDancePosRoleID(u8 pos) const
{
    const u32* roleId = dicTaikoDancer.Find(pos);
    return roleId ? *roleId : 0;
}

void ClientWorld::SendMsgBeginTaikoDance(bool isOnHook, u32 musicID, i32 diff, u8 pos)
{
    using enum EWorldTourTaikoType;
    ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    room.chooseSongId = musicID;
    room.chooseGameLevel = static_cast<SongLevel>(diff);
    room.chooseGameMode = eDanceGameMode::RoomDanceTaiko;
    SendTaiko(isOnHook ? EWorldTourTaikoType_AutoEnter : EWorldTourTaikoType_NormalEnter, pos);
}

void ClientWorld::SendMsgEndTaikoDance()
{
    u8 own = 0;
    for (const auto& [pos, roleId] : dicTaikoDancer)
        if (roleId == ClientPlayer::Singleton().RoleID())
            own = pos;
    SendTaiko(EWorldTourTaikoType::EWorldTourTaikoType_Quit, own);
}

void ClientWorld::SendMsgUpdateSoul(u32 addSoul)
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_UpdateSoul(addSoul);
}

void ClientWorld::SendTaiko(EWorldTourTaikoType type, u8 pos)
{
    AppInterface::Requests<RoomRequests>().SendMsgEnterTaikoDance(
        type, pos, Ask(m_life, [this](const GameMsg_S2C_EnterTaikoRes& reply) {
            TakeDayValues(reply);
            UpdateDancer(ClientPlayer::Singleton().RoleID(), reply.m_nType, reply.m_nPos, true);
        }));
}

void ClientWorld::UpdateDancer(u32 roleId, EWorldTourTaikoType type, u8 pos, bool isSelf)
{
    using enum EWorldTourTaikoType;
    if (type == EWorldTourTaikoType_Quit) {
        if (!isSelf && GetDancePosRoleID(pos) != roleId)
            return Log::Error("退出TaikoDance的pos 或 RoleID错误!");
        dicTaikoDancer.Remove(pos);
        Messenger::Broadcast(Str_EndTaikoDance, roleId, pos);
    } else if ((type == EWorldTourTaikoType_NormalEnter || type == EWorldTourTaikoType_AutoEnter) &&
               (isSelf || GetDancePosRoleID(pos) == 0)) {
        dicTaikoDancer.Set(pos, roleId);
        Messenger::Broadcast(Str_BeginTaikoDance, pos, isSelf && type == EWorldTourTaikoType_AutoEnter);
    }
}

// ---- Fireworks and boxes

std::vector<u16> ClientWorld::FireworkPosList() const
{
    std::vector<u16> points;
    for (const auto& [point, id] : fireworkRefreshPt)
        points.push_back(point);
    return points;
}

Row<Item_t_world_firework> ClientWorld::GetFirework(u16 point) const
{
    const u8* id = fireworkRefreshPt.Find(point);
    return id ? Config_t_world_firework::Singleton().GetConfig(*id) : nullptr;
}

void ClientWorld::SendMsgLightFirework(u16 point)
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_LightFirework(point,
                                                                                Ask(this, &ClientWorld::OnLightFireworkRes));
}

void ClientWorld::OnLightFireworkRes(const GameMsg_S2C_WorldTour_LightFireworkRes& reply)
{
    const u8* known = fireworkRefreshPt.Find(reply.m_nPoint);
    if (!known)
        return Log::Warning("Not Find Firwork Point: {0}", reply.m_nPoint);
    const u8 id = *known;
    const auto openers = static_cast<i32>(reply.m_setOpenRole.size());
    if (!ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::Hawaii)) {
        fireworkRefreshPt.Remove(reply.m_nPoint);
        return Messenger::Broadcast(Str_LightFireworkRes, reply.m_nPoint, id);
    }
    if (id == Config_t_world_firework::SmallBoxID || (id == Config_t_world_firework::BigBoxID && openers == kBigBoxOpeners))
        fireworkRefreshPt.Remove(reply.m_nPoint);
    Messenger::Broadcast(Str_OpenHawaiiBoxRes, reply.m_nPoint, id, openers);
}

// ---- Parachuting

i32 ClientWorld::LeftParachutingCount() const
{
    return std::max(static_cast<i32>(Config_t_world_constant::Singleton().Array.at(0).f_ParachutingTimes) - TodayParachutingCount,
                    0);
}

void ClientWorld::SendMsgGetParachutingCount()
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_Parachuting(
        true, Ask(m_life, [this](const GameMsg_S2C_WorldTour_ParachutingRes& reply) {
            TodayParachutingCount = reply.m_nParachuting;
            Messenger::Broadcast(Str_GetParachutingCountRes);
        }));
}

void ClientWorld::SendMsgBeginParachuting()
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_Parachuting(
        false, Ask(m_life, [] { Messenger::Broadcast(Str_BeginParachutingRes); }));
}

void ClientWorld::SendMsgParachutingFinish(u64 count, Callback<u32> onRefused)
{
    const auto onDone = [](const GameMsg_S2C_WorldTour_ParachutingFinishRes& reply) {
        Messenger::Broadcast(Str_ParachutingFinishRes, reply.m_nCurRainBow);
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_ParachutingFinish(
        static_cast<u16>(std::min<u64>(count, 0xFFFF)), Ask(m_life, onDone, Modules::UI::Tell::Tip, std::move(onRefused)));
}

} // namespace ClientData
