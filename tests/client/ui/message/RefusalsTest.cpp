/*
 * Lets the server refuse two requests and reads what the player is told: a known code by its text,
 * an unknown one by its number.
 */
#include "client/items/mall/ClientGoodsData.h"
#include "client/protocol/items/MallMessages.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/helpers/GameHelper.h"
#include "tests/InGame.h"

TEST_CASE("a refusal that nobody tells is told by its text, and one without a text by its code")
{
    InGame game("rich");
    // The refusal has to be set up before the request it answers is sent.
    game.RefuseNext<GameMsg_C2S_Party_InviteRole>(22005);
    ClientParty::Singleton().SendMsgPartyInviteRole({game.Resident(0).Id()});
    game.ReadKey("22005");
    game.RefuseNext<GameMsg_C2S_Mall_Buy>(98765);
    GameHelper::QuickBuyItem(21003, 1, ePriceType::ePriceType_ThirtyDay, false);
    game.Read("98765");
}
