/*
 * Binds the quest requests to their message family and defines the two methods written by hand.
 * One drops the family's push handlers; the other submits a quest from a bare id.
 */
#include "client/net/requests/progress/QuestRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/QuestMessages.h"

namespace GMClient {

FAMILY(Quest, "QuestMsgProgresser")

void QuestRequests::RemoveAllTaskPushRegisterMsg() { kQuestFamily.ForgetPushes(); }

void QuestRequests::SendMsgSubmitQuestByID(u32 questID, Callback<const GameMsg_S2C_SubmitQuestRes&> handler)
{
    // Listening comes first, so the handler is in place before the request can be answered. The
    // handler is moved from here and must not be used afterwards.
    CGameClient::ListenBeside(std::move(handler));
    CGameClient::Request(GameMsg_C2S_SubmitQuest(questID));
}

} // namespace GMClient
