#include "client/net/requests/pets/FishRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/pets/FishMessages.h"

namespace GMClient {

// Sets up the Fish family under its processor name.
FAMILY(Fish, "FishMsgProcesser")

} // namespace GMClient
