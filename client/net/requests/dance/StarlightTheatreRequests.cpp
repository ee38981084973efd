#include "client/net/requests/dance/StarlightTheatreRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"

namespace GMClient {

FAMILY(StarlightTheatre, "StarlightTheatreMsgProgresser")

} // namespace GMClient
