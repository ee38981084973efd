/*
 * Sets up the Achievement family and lets callers drop all of its push handlers in one call.
 */
#include "client/net/requests/progress/AchievementRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/AchievementMessages.h"

namespace GMClient {

FAMILY(Achievement, "AchievementProgresser")

void AchievementRequests::RemoveAllAchievementRegisterMsg() { kAchievementFamily.ForgetPushes(); }

} // namespace GMClient
