#include "client/room/hud/invite/UI_InviteFriendWnd.h"
#include "client/social/party/ClientParty.h"

namespace Modules::UI {

/// The host of a yacht party invites players on board.
class UI_Yacht_PartyInviteWnd : public UI_InviteFriendWnd {
protected:
    void SendInvitations(const std::vector<u32>& roleIds) override { ClientParty::Singleton().SendMsgPartyInviteRole(roleIds); }
};
WINDOW(UI_Yacht_PartyInviteWnd, ui_yacht_partyinvite, ui_waite_room)

} // namespace Modules::UI
