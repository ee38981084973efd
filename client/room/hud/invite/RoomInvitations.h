#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/room/hud/invite/PlayerInviteEnterRoom.h"

namespace GMClient {
struct GameMsg_S2C_NotifyInvitee;
}

namespace ClientData {

/// Invitations into rooms: whom the player can invite into hers, and what others ask her.
/// A list is announced with RefreshInviteePlayerList, and cached until CleanInvitePlayerData.
class RoomInvitations : public CSingleton<RoomInvitations>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override { CleanInvitePlayerData(); }

    void GetInvitePlayerListByType(InvitePlayerType inviteType);
    void GetLobbyFreeplayer();
    void CleanInvitePlayerData() { m_invitees.clear(); }
    void SendMsgInvitePlayers(const std::vector<u32>& list, ERoomInviteType type);

private:
    void NotifyInviteeHandle(const GameMsg_S2C_NotifyInvitee& msg);

    std::map<InvitePlayerType, std::vector<PlayerInviteEnterRoom>> m_invitees;
};

} // namespace ClientData

namespace MessengerEventDef {
inline constexpr Event<const std::vector<PlayerInviteEnterRoom>&> RefreshInviteePlayerList{"RefreshInviteePlayerList"};
}
