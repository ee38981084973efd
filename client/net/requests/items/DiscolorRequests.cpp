#include "client/net/requests/items/DiscolorRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/items/DiscolorMessages.h"

namespace GMClient {

namespace {
struct DiscolorProgresser final : FamilyProcesser {
    using FamilyProcesser::FamilyProcesser;

protected:
    void Ignore(const GameMsgBase&) override {} // without a word
};
} // namespace

FAMILY_BY(Discolor, "DiscolorProgresser", DiscolorProgresser)

} // namespace GMClient
