/*
 * Implements the two couple methods that the header declares by hand, and sets up their message
 * family.
 */
#include "client/net/requests/social/CoupleRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"

namespace GMClient {

FAMILY(Couple, "CoupleMsgProcesser")

void CoupleRequests::SendMsg_Couple_ProcessLoveLetter(
    u32 targetId, bool accept, Callback<const GameMSG_S2C_LoveLetterReply&> handler)
{
    // Listening starts before the request goes out, so the handler is in place when the reply
    // comes.
    CGameClient::ListenBeside(std::move(handler));
    CGameClient::Request(GameMSG_C2S_ProcessLoveLetter(targetId, accept));
}

// Names no message types, so there is no list to extend here.
void CoupleRequests::UnregMsg_Couple_All() { kCoupleFamily.ForgetAll(); }

} // namespace GMClient
