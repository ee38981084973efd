#include "client/net/requests/pets/BabyRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"

namespace GMClient {

FAMILY(Baby, "BabyMsgProgresser")

void BabyRequests::SendMsg_GetBaby(Callback<const GameMsg_S2C_GetBabyRes&> handler)
{
    CGameClient::Lend(std::move(handler));
    CGameClient::Request(GameMsg_C2S_GetBaby());
}

} // namespace GMClient
