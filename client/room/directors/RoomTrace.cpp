/*
 * Brings the player into another room, either by following a person or by room id. Both requests
 * end in one of two replies: a refusal is told to the player, and a success goes to
 * OnTraceEnterRoomSuc, which closes the old scene, stores the new room and lets the director open
 * its scene. IsIn checks beforehand where somebody is.
 */
#include "client/room/directors/RoomTrace.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/lobby/UI_Trace_RoomPwd.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/TimedRequest.h"
#include "engine/scene/Clock.h"

namespace ClientData {

using Modules::UI::Tell;

CLIENT_DATA(RoomTrace)

void RoomTrace::TraceRoomRole(u32 roleId, const Secret<std::string>& pwd, bool isSkipTime)
{
    constexpr i64 kPause = 4;
    if (isSkipTime)
        m_lastTraceTime.reset();
    // A second call within the pause ends here with a hint. The reset above lets a retry with a
    // typed password pass at once.
    if (!ServerClock::PassesThrottle(m_lastTraceTime, kPause))
        return Modules::UI::TellKey("EGetInviteeListRes_TooFrequent", Tell::Tip);
    GameMsg_C2S_TraceRoomRole msg;
    msg.m_nOtherID = roleId;
    msg.m_strPwd = pwd;
    // An empty entry ends the attempt. Otherwise the retry counts as no first try, so a wrong
    // password is told and asked for again.
    const Callback<const std::string&> retry = m_life([this, roleId](const std::string& typed) {
        if (!typed.empty())
            TraceRoomRole(roleId, typed, true);
    });
    const auto onReply = [retry, isFirstTry = !isSkipTime](const GameMsg_S2C_TraceRoomRoleRes& reply) {
        if (reply.m_nMsgCode == 0)
            return;
        // Whoever has not typed a password yet is only asked for it.
        Modules::UI::TellCode(reply.m_nMsgCode, reply.m_bNeedPwd && isFirstTry ? Tell::Silent : Tell::Tip);
        if (reply.m_bNeedPwd)
            Modules::UI::UI_Trace_RoomPwd::CreateUI(retry);
    };
    const Modules::UI::EitherAnswer either(m_life);
    AppInterface::Requests<RoomRequests>().SendMsgTraceRoomRole(
        msg, either(onReply), either(this, &RoomTrace::OnTraceEnterRoomSuc));
}

void RoomTrace::SwitchRoom(u32 roomId)
{
    GameMsg_C2S_SwitchRoom msg;
    msg.m_nRoomID = roomId;
    const auto refused = [](const GameMsg_S2C_SwitchRoomFail& reply) { Modules::UI::TellCode(reply.m_nMsgCode, Tell::Tip); };
    const Modules::UI::EitherAnswer either(m_life);
    AppInterface::Requests<RoomRequests>().SendMsgSwitchRoom(msg, either(this, &RoomTrace::OnTraceEnterRoomSuc), either(refused));
}

/* static */ Task<bool> RoomTrace::IsIn(u32 roleId, CreateRoomType type, u32 roomId)
{
    ClientProfiles& profiles = ClientProfiles::Singleton();
    // Without clearing the cache, the wait below would end at once with the old profile.
    profiles.ClearOtherPlayerInfoCache(roleId);
    profiles.GetOtherPlayerInfoInBackground(roleId);
    const double limit = Clock::UnscaledTime() + Modules::UI::TimedRequest::kPatience;
    co_await Until([&] { return profiles.GetOtherPlayerInfo(roleId) || Clock::UnscaledTime() > limit; });
    const Shared<OtherPlayerInfo> profile = profiles.GetOtherPlayerInfo(roleId);
    // Room id 0 compares the kind alone. With id 12, a player in room 15 of the same kind gives
    // false.
    co_return !profile || (profile->RoomType() == static_cast<u8>(type) && (roomId == 0 || profile->RoomID() == roomId));
}

void RoomTrace::OnTraceEnterRoomSuc(const GameMsg_S2C_CreateRoomSuc& msg)
{
    // The old scene is closed only if the new room can be entered, and before ClientRoom takes
    // over its data. The message is handled in both cases.
    const bool canEnter = ClientRoom::CanEnter(msg.m_RoomInfo);
    if (canEnter)
        AppInterface::GetRoomModule().QuitRoom();
    ClientRoom::Singleton().CreateRoomSucHandle(msg);
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current(); director && canEnter)
        director->FollowIntoOpenWorld();
}

} // namespace ClientData
