#include "client/net/requests/progress/BlindBoxRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/BlindBoxMessages.h"

namespace GMClient {

// Sets up the BlindBox family under its processor name.
FAMILY(BlindBox, "BlindBoxMsgProgresser")

} // namespace GMClient
