/*
 * Sets up the Activity family and defines three methods by hand.
 */
#include "client/net/requests/progress/ActivityRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/progress/ActivityChargeMessages.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/ActivityWishMessages.h"

namespace GMClient {

FAMILY(Activity, "ActivityMsgProgresser")

void ActivityRequests::GameMsg_C2S_DailyChargeReward(u32 chargeNum, Callback<const GameMsg_S2C_DailyChargeRewardRes&> handler)
{
    // The qualification is needed: inside the class, the method's own name hides the message type
    // of the same name.
    CGameClient::Request(GMClient::GameMsg_C2S_DailyChargeReward(chargeNum), std::move(handler));
}

void ActivityRequests::SendMsg_ActivityDivineSend(
    u32 friendId, u32 itemId, u32 count, i32 matune, Callback<const GameMsg_S2C_ActivityDivineSendRes&> handler)
{
    // The braces group item, count and matune into one nested value, apart from the friend's id.
    CGameClient::Request(GameMsg_C2S_ActivityDivineSend(friendId, {itemId, count, matune}), std::move(handler));
}

// Drops one message type; the family's other handlers stay.
void ActivityRequests::RemoveMysticRegisterMsg() { CGameClient::Forget<GameMsg_S2C_SynActivityMystic>(); }

} // namespace GMClient
