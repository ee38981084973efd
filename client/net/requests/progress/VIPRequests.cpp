/*
 * Binds the VIP requests to their message family and lets callers drop its push handlers together.
 */
#include "client/net/requests/progress/VIPRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/VIPMessages.h"

namespace GMClient {

FAMILY(VIP, "VIPMsgProgresser")

void VIPRequests::RemoveAllVIPPushRegisterMsg() { kVIPFamily.ForgetPushes(); }

} // namespace GMClient
