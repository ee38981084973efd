/*
 * Binds the star sign requests to their message family and clears that family's push handlers in
 * one call.
 */
#include "client/net/requests/progress/StarSignRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/StarSignMessages.h"

namespace GMClient {

FAMILY(StarSign, "StarSignMsgProcesser")

void StarSignRequests::RemoveAllStarSignRegisterMsg() { kStarSignFamily.ForgetPushes(); }

} // namespace GMClient
