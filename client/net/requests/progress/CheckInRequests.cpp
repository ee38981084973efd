/*
 * Sets up the CheckIn family and lets callers drop its push handlers in one call.
 */
#include "client/net/requests/progress/CheckInRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/CheckInMessages.h"

namespace GMClient {

FAMILY(CheckIn, "CheckInMsgProcesser")

void CheckInRequests::RemoveAllCheckInRegisterMsg() { kCheckInFamily.ForgetPushes(); }

} // namespace GMClient
