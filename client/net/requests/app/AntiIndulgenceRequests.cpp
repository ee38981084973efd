#include "client/net/requests/app/AntiIndulgenceRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/app/AntiIndulgenceMessages.h"

namespace GMClient {

FAMILY(AntiIndulgence, "AntiIndulgenceProgresser")

} // namespace GMClient
