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

struct PendingProfile : Modules::UI::TimedRequest {
    Callback<const GameMsg_S2C_GetPlayerInfoRes&> m_hear; // All answers come here.
};

constexpr i64 kProfileLifeSeconds = 61;

} // namespace

void ClientProfiles::ClearData()
{
    Single<PendingProfile>().Cancel();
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
    const Callback<const GameMsg_S2C_GetPlayerInfoRes&> onReply{this, &ClientProfiles::OnOtherPlayerInfo};
    PendingProfile& pending = Single<PendingProfile>();
    if (!AppHooks::IsLoading() && !Unasked::IsNow())
        pending.m_hear = pending.Await(onReply);
    else if (!pending.m_hear) // The player may be waiting for another profile, and goes on waiting.
        pending.m_hear = onReply;
    GameMsg_C2S_GetPlayerInfo msg;
    msg.m_nRoleID = roleID;
    AppInterface::Requests<PlayerRequests>().GetOtherRoleInfo(msg, pending.m_hear);
}

void ClientProfiles::GetOtherPlayerInfoInBackground(u32 roleID)
{
    const Unasked unasked;
    SendMsgGetOtherPlayerInfo(roleID);
}

void ClientProfiles::OnOtherPlayerInfo(const GameMsg_S2C_GetPlayerInfoRes& msg)
{
    const auto profile = MakeShared<OtherPlayerInfo>(msg.m_Info, ServerClock::SavedServerTime());
    m_DicOtherPlayer.Set(profile->RoleID(), profile);
    Messenger::Broadcast(Str_OnGetOtherPlayerInfoHandle, profile);
}

} // namespace ClientData
