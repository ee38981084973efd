/*
 * Binds the ranking requests to their message family; no push handlers are cleared here.
 */
#include "client/net/requests/progress/RankRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/RankMessages.h"

namespace GMClient {

FAMILY(Rank, "RankMsgProgresser")

} // namespace GMClient
