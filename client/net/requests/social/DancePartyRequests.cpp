/*
 * Sets up the dance party message family and forgets its pushes in one call.
 */
#include "client/net/requests/social/DancePartyRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/social/DancePartyMessages.h"

namespace GMClient {

FAMILY(DanceParty, "DancePartyMsgProcesser")

void DancePartyRequests::RemoveAllDancePartyRegisterMsg() { kDancePartyFamily.ForgetPushes(); }

} // namespace GMClient
