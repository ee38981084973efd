/*
 * Sets up the mail family of requests and forgets its pushes in one call.
 */
#include "client/net/requests/social/MailRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/social/MailMessages.h"

namespace GMClient {

FAMILY(Mail, "MailMsgProcesser")

void MailRequests::RemoveAllMailRegisterMsg() { kMailFamily.ForgetPushes(); }

} // namespace GMClient
