/*
 * Keeps a short-lived cache of other players' profiles and asks the server for those that are
 * absent or stale. SendMsgGetOtherPlayerInfo sends a request and OnOtherPlayerInfo takes the
 * answer, stores it and broadcasts it. A cache hit goes out by the same event, so a listener need
 * not know where a profile came from. One AwaitedProfile is shared by all requests and remembers
 * for whom the wait mask is up.
 */
#include "client/role/others/ClientProfiles.h"

#include "client/core/app/AppHooks.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/Unasked.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/ui/requests/TimedRequest.h"

namespace ClientData {

CLIENT_DATA(ClientProfiles)

namespace {

/// The profile for which the player waits. Others may come before it.
struct AwaitedProfile : Modules::UI::TimedRequest {
    u32 m_roleID = 0;
    Callback<const GameMsg_S2C_GetPlayerInfoRes&> m_onArrival; // Lowers the mask.
};

// The age must be below this, so in whole seconds a profile is still used at age 60 and is stale
// at 61.
constexpr i64 kProfileLifeSeconds = 61;

} // namespace

void ClientProfiles::ClearData()
{
    Single<AwaitedProfile>().Cancel();
    m_DicOtherPlayer.Clear();
}

Shared<OtherPlayerInfo> ClientProfiles::GetOtherPlayerInfo(u32 roleID) const
{
    const Shared<OtherPlayerInfo>* cached = m_DicOtherPlayer.Find(roleID);
    return cached && ServerClock::SavedServerTime() - (*cached)->InitTime < kProfileLifeSeconds ? *cached : nullptr;
}

void ClientProfiles::GetOtherPlayerInfoAsync(u32 roleId)
{
    if (const Shared<OtherPlayerInfo> fresh = GetOtherPlayerInfo(roleId))
        Messenger::Broadcast(Str_OnGetOtherPlayerInfoHandle, fresh);
    else
        SendMsgGetOtherPlayerInfo(roleId);
}

void ClientProfiles::SendMsgGetOtherPlayerInfo(u32 roleID)
{
    if (roleID == 0) {
        Log::Error("SendMsgGetOtherPlayerInfo Error: RoleID == 0");
        return;
    }
    // A request made while loading or under Unasked leaves the awaited profile alone, so an
    // earlier wait goes on.
    if (!AppHooks::IsLoading() && !Unasked::IsNow()) {
        AwaitedProfile& awaited = Single<AwaitedProfile>();
        awaited.m_roleID = roleID;
        awaited.m_onArrival = awaited.Await(Callback<const GameMsg_S2C_GetPlayerInfoRes&>());
    }
    GameMsg_C2S_GetPlayerInfo msg;
    msg.m_nRoleID = roleID;
    AppInterface::Requests<PlayerRequests>().GetOtherRoleInfo(msg, {this, &ClientProfiles::OnOtherPlayerInfo});
}

void ClientProfiles::GetOtherPlayerInfoInBackground(u32 roleID)
{
    // It must live until the send below returns, because that method asks Unasked::IsNow() on its
    // way.
    const Unasked unasked;
    SendMsgGetOtherPlayerInfo(roleID);
}

void ClientProfiles::OnOtherPlayerInfo(const GameMsg_S2C_GetPlayerInfoRes& msg)
{
    const auto profile = MakeShared<OtherPlayerInfo>(msg.m_Info, ServerClock::SavedServerTime());
    // An answer about somebody else, such as one fetched in the background, leaves the mask up.
    if (const AwaitedProfile& awaited = Single<AwaitedProfile>(); profile->RoleID() == awaited.m_roleID)
        awaited.m_onArrival(msg);
    // Stored before the broadcast, so that a listener who calls GetOtherPlayerInfo finds the new
    // profile.
    m_DicOtherPlayer.Set(profile->RoleID(), profile);
    Messenger::Broadcast(Str_OnGetOtherPlayerInfoHandle, profile);
}

} // namespace ClientData
