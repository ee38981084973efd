/*
 * Sets up the QVNewFunc family with its own processor, so that a message handed to Ignore leaves
 * an error with its type in the log.
 */
#include "client/net/requests/player/QVNewFuncRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/player/QVNewFuncMessages.h"

namespace GMClient {

namespace {
struct QVNewFuncProgresser final : FamilyProcesser {
    using FamilyProcesser::FamilyProcesser;

protected:
    void Ignore(const GameMsgBase& msg) override { Log::Error("Unknown msg: {0}", msg.Type()); }
};
} // namespace

FAMILY_BY(QVNewFunc, "QVNewFuncProgresser", QVNewFuncProgresser)

} // namespace GMClient
