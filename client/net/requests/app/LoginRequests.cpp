#include "client/net/requests/app/LoginRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/wire/CTrace.h"

namespace GMClient {

namespace {
struct ConnectMsgProcesser final : FamilyProcesser {
    using FamilyProcesser::FamilyProcesser;

protected:
    void Ignore(const GameMsgBase& msg) override
    {
        CTrace::Singleton().warn("ConnectMsgProcesser ingore msg , msg type = {0}", msg.Type());
    }
};
} // namespace

FAMILY_BY(Connect, "ConnectMsgProcesser", ConnectMsgProcesser)
FAMILY(Login, "LoginMsgProcesser")

void LoginRequests::RemoveAllLoginRegisterMsg() { kLoginFamily.ForgetPushes(); }

} // namespace GMClient
