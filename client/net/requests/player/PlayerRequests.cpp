/*
 * Sets up the Player family and defines the requests and removals that need more than one
 * catalogue line.
 */
#include "client/net/requests/player/PlayerRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"

namespace GMClient {

FAMILY(Player, "PlayerMsgProcesser")

void PlayerRequests::RemoveAllPlayerRegisterMsg()
{
    // GameMsg_S2C_ChangeRoleNameRes is the answer to an ASK, not a push; the other four have PUSH
    // registrations.
    CGameClient::Forget<GameMsg_S2C_RequireCreateRole, GameMsg_S2C_CreateRoleSuc, GameMsg_S2C_ChangeRoleNameRes,
        GameMsg_S2C_PurchaseShopInfo, GameMsg_S2C_RefreshAttrChange>();
}

void PlayerRequests::RemoveAllLockLevelRegisterMsg()
{
    // Both types are answers to growth line requests, so no PUSH is involved.
    CGameClient::Forget<GameMsg_S2C_GetGrowthLineInfoRes, GameMsg_S2C_GetGrowthLineRewardRes>();
}

void PlayerRequests::RemoveAllWishingWellRegisterMsg() { CGameClient::Forget<GameMsg_S2C_WishingWellInfo>(); }

void PlayerRequests::SendMsgRequirePresentInfo(Callback<const GameMSG_S2C_PushPresentInfo&> handler)
{
    // The handler must be in place before the request goes out, because the answer carries no
    // handler of its own.
    CGameClient::Lend(std::move(handler));
    CGameClient::Request(GameMSG_C2S_RequirePresentInfo());
}

void PlayerRequests::RemoveMsgPushPresentInfo() { CGameClient::Forget<GameMSG_S2C_PushPresentInfo>(); }

void PlayerRequests::SendMsg_SkipGuide(
    u8 systemId, u8 moduleId, u8 stepId, Callback<const GameMsg_S2C_Item_SkipGuideRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SkipGuide(systemId, moduleId, stepId), std::move(handler));
    // Logs the three ids after the request call, whatever the server later answers.
    Log::Info("Send:\t{0}\t{1}\t{2}", systemId, moduleId, stepId);
}

} // namespace GMClient
