#include "client/net/requests/pets/SpriteRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"

namespace GMClient {

FAMILY(Sprite, "SpriteMsgProgresser")

namespace {

/// Goes out under the id of an answer, without a body.
struct LuckyDraw : ClientMsg<GameMsg_S2C_GetQVSlotMachineInfoRes::kType> {
    NO_FIELDS
};

} // namespace

void SpriteRequests::RemoveAllSpriteRegisterMsg() { kSpriteFamily.ForgetPushes(); }

void SpriteRequests::SendMsgLuckyDraw(
    const GameMsg_S2C_GetQVSlotMachineInfoRes&, const Callback<const GameMsg_S2C_GetQVSlotMachineInfoRes&>&)
{
    CGameClient::Request(LuckyDraw());
}

} // namespace GMClient
