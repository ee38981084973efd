/*
 * Binds the home requests to a family with its own processer, which replaces the base handling of
 * ignored messages with an empty body.
 */
#include "client/net/requests/room/HomeRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/room/HomeMessages.h"

namespace GMClient {

namespace {
struct HomeMsgProcesser final : FamilyProcesser {
    using FamilyProcesser::FamilyProcesser;

protected:
    void Ignore(const GameMsgBase&) override {} // without a word
};
} // namespace

// FAMILY_BY takes the processer type as a third argument, which is how the override gets used.
FAMILY_BY(Home, "HomeMsgProcesser", HomeMsgProcesser)

} // namespace GMClient
