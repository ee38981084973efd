/*
 * Sets up the message family for the family feature.
 */
#include "client/net/requests/social/FamilyRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/social/FamilyMessages.h"

namespace GMClient {

FAMILY(Family, "FamilyMsgProcesser")

} // namespace GMClient
