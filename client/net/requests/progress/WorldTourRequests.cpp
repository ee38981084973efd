/*
 * Binds the world tour requests to their message family; no removal method is defined.
 */
#include "client/net/requests/progress/WorldTourRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/WorldTourMessages.h"

namespace GMClient {

FAMILY(WorldTour, "WorldMsgProgresser")

} // namespace GMClient
