#include "client/net/requests/items/MallRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/items/MallMessages.h"

namespace GMClient {

FAMILY(Mall, "MallMsgProcesser")

} // namespace GMClient
