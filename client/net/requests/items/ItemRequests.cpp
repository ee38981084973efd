#include "client/net/requests/items/ItemRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/items/ItemMessages.h"

namespace GMClient {

FAMILY(Item, "ItemMsgProgresser")

} // namespace GMClient
