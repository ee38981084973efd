/*
 * Tells when wild spirits come, keeps where they stand, and sends the requests of the catching
 * games. Server notices, heard once RegisterHunt has run, update m_dicRefreshPoint first and are
 * broadcast afterwards, so listeners find the new state. The game requests go out through
 * SpriteRequests; where a reply is awaited, its callback is tied to m_life, stores what this
 * object keeps and then broadcasts.
 */
#include "client/config/RowParts.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/core/time/Spans.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/requests/Ask.h"

// The wild spirits of the spirit city, and the requests of the games in which they are caught.

namespace ClientData {

using Modules::UI::Masked;

namespace {

/// Hands the reply on to whoever plays the game.
template <class Reply>
auto PassOn(Lifetime& life, const Event<const Reply&>& event)
{
    // The closure holds a reference to the event, not a copy, so the event must still exist when
    // the reply comes, after PassOn has returned.
    return Masked(life, [&event](const Reply& reply) { Messenger::Broadcast(event, reply); });
}

} // namespace

// ---- When they come

/* static */ bool ClientSpirit::CheckRefreshTimePoint(i32& subTime)
{
    // Rows whose f_IsShow is not 1 are dropped, so a hidden period is neither open nor waited for.
    std::vector<DayTimes> hours;
    for (const Item_t_spirit_refresh& row : Config_t_spirit_refresh::Singleton().Array)
        if (row.f_IsShow == 1)
            hours.emplace_back(row.f_RefreshStartTime, row.f_RefreshEndTime);
    return CheckRefreshTimePoint(hours, static_cast<i32>(ServerClock::CurDtServerTime().TimeOfDay()), subTime);
}

/// The hours count in the table's order.
/* static */ bool ClientSpirit::CheckRefreshTimePoint(const std::vector<DayTimes>& hours, i32 now, i32& subTime)
{
    // A period includes its begin and excludes its end, so m_begin must lie below m_end. With
    // 36000 to 39600 and now at 37000, the result is true and subTime is the 2600 that are left.
    for (const DayTimes& hour : hours)
        if (hour.m_begin <= now && now < hour.m_end) {
            subTime = hour.m_end - now;
            return true;
        }
    // Outside the periods subTime is the wait for a begin later today or, with kDay added,
    // tomorrow. With that one period, a day of 86400 and now at 80000, it is 36000 + 86400 - 80000
    // = 42400. The first match is taken, so the list must be sorted by begin to give the nearest.
    // An empty list leaves subTime untouched.
    for (const i64 day : {i64{0}, kDay})
        for (const DayTimes& hour : hours)
            if (hour.m_begin + day > now) {
                subTime = static_cast<i32>(hour.m_begin + day - now);
                return false;
            }
    return false;
}

// ---- Where they stand

void ClientSpirit::RegisterHunt()
{
    auto client = AppInterface::Requests<RoomSyncRequests>();
    client.RegisterNotifySpriteRefreshPoint({this, &ClientSpirit::NotifySpriteRefreshPoint});
    client.RegisterNotifySpriteRefreshPointState({this, &ClientSpirit::NotifySpriteRefreshPointState});
}

void ClientSpirit::NotifySpriteRefreshPoint(const GameMsg_S2C_SyncSpriteRefreshPoint& msg)
{
    std::vector<u16> points;
    for (const auto& [point, spirit] : msg.m_mapPoints) {
        // A point that was known gets a new object, so a pointer kept from before no longer
        // follows it. Points that the message leaves out stay as they are.
        m_dicRefreshPoint.Set(point, MakeShared<ClientSpiritRefreshPoint>(ClientSpiritRefreshPoint{spirit.m_nSpriteID,
                                         static_cast<eSpiritCatchType>(spirit.m_nCatchMode), spirit.m_bFighting, point}));
        points.push_back(point);
    }
    if (!points.empty())
        Messenger::Broadcast(Str_OnRefreshSpriteNewPoint, points);
}

void ClientSpirit::NotifySpriteRefreshPointState(const GameMsg_S2C_SyncSpriteRefreshPointState& msg)
{
    const Shared<ClientSpiritRefreshPoint> spirit = GetSpiritPoint(msg.m_nPoint);
    if (!spirit)
        return Log::Error("change SpritPointState Error！ point：{0} state:{1}", msg.m_nPoint, NameOf(msg.m_nState));
    // The entry goes before the event, so GetSpiritPoint already gives null to the listeners. A
    // state other than these two changes nothing and raises no event.
    if (msg.m_nState == ESpriteRefreshPointState::ESpriteRefreshPointState_Destroy) {
        m_dicRefreshPoint.Remove(msg.m_nPoint);
        Messenger::Broadcast(Str_OnRemoveSpriteCityPoint, msg.m_nPoint);
    } else if (msg.m_nState == ESpriteRefreshPointState::ESpriteRefreshPointState_Fighting) {
        spirit->IsFighting = true;
        Messenger::Broadcast(Str_OnChangeSpritePointState, msg.m_nPoint);
    }
}

Shared<ClientSpiritRefreshPoint> ClientSpirit::GetSpiritPoint(u16 point) const
{
    const Shared<ClientSpiritRefreshPoint>* spirit = m_dicRefreshPoint.Find(point);
    return spirit ? *spirit : nullptr;
}

std::vector<Shared<ClientSpiritRefreshPoint>> ClientSpirit::ListSpiritPoint() const
{
    // The list is a snapshot that later changes of the map don't reach, but its entries are the
    // shared objects themselves.
    std::vector<Shared<ClientSpiritRefreshPoint>> spirits;
    for (const auto& [point, spirit] : m_dicRefreshPoint)
        spirits.push_back(spirit);
    return spirits;
}

// ---- Catching them

void ClientSpirit::SendMsgSpiritCatch(u16 point)
{
    // The count starts anew with each catch request, before the answer and even if the server
    // refuses.
    DoTestCount = 0;
    GameMsg_C2S_Sprite_Catch msg;
    msg.m_nPoint = point;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteCatch(msg, Masked(m_life, [](const GameMsg_S2C_Sprite_CatchRes& reply) {
        const bool isPermitted = reply.m_nRes == ESpriteCatchRes::ESpriteCatchRes_Success;
        // The local pointer keeps the permission alive during the broadcast, so a listener can
        // take hold of it. After a refusal it is null, and the result is broadcast all the same.
        const auto permitted = isPermitted ? SpiritCatch::Begin() : nullptr; // It ends at once if nobody plays any more.
        Messenger::Broadcast(Str_OnSpriteCatchRes, reply.m_nRes);
    }));
}

void ClientSpirit::SendMsgDoSlotMachine()
{
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteDoSlotMachine({}, PassOn(m_life, Str_DoSlotMachineRes));
}

void ClientSpirit::SendMsgDoSportsMeeting()
{
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteDoSportsMeeting({}, PassOn(m_life, Str_DoSportsMeetingRes));
}

void ClientSpirit::SendMsgSportsBetting(u8 times)
{
    GameMsg_C2S_Sprite_SportsBetting msg;
    msg.m_nBettingTimes = times;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteSportsBetting(msg, PassOn(m_life, Str_SpiritSportsBettingRes));
}

void ClientSpirit::SendMsgDoTest()
{
    // DoTestCount counts replies, not requests. The fields are set before the event, so listeners
    // can read the new targets from this object.
    const auto onReply = [this](const GameMsg_S2C_Sprite_DoTestRes& reply) {
        ++DoTestCount;
        TargetOrdealScore = reply.m_nScore;
        TargetOrdealCombo = reply.m_nCombo;
        TargetOrdealPerfect = reply.m_nPerfect;
        LeftOrdealCount = reply.m_nLeftCount;
        Messenger::Broadcast(Str_DoTestRes, reply);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteDoTest({}, Masked(m_life, onReply));
}

void ClientSpirit::SendMsgDestinyRandom()
{
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteDestinyRandom({}, PassOn(m_life, Str_DoDestinyRandomRes));
}

void ClientSpirit::SendMsgOpenDestinyBox()
{
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteDestinyOpenBox({}, PassOn(m_life, Str_OpenDestinyBoxRes));
}

void ClientSpirit::SendMsgChallengeWitch()
{
    const auto onReply = [this](const GameMsg_S2C_Sprite_ChallengeWitchRes& reply) {
        LeftChallengeWitchCount = reply.m_nLeftCount;
        Messenger::Broadcast(Str_OnChallengeWitchRes, reply);
    };
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteChallengeWitch({}, Masked(m_life, onReply));
}

void ClientSpirit::SendMsgChallengeWitchResult(bool isWin)
{
    GameMsg_C2S_Sprite_ChallengeWitchResult msg;
    msg.m_bWin = isWin;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteChallengeWitchResult(msg);
}

void ClientSpirit::SendMsgEndCatching() { AppInterface::Requests<SpriteRequests>().SendMsgSpriteEndCatching({}); }

} // namespace ClientData
