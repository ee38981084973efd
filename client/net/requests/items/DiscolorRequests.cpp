#include "client/net/requests/items/DiscolorRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/items/DiscolorMessages.h"

namespace GMClient {

DiscolorProgresser::DiscolorProgresser()
    : FamilyProcesser("DiscolorProgresser", 54, {&SyncDiscolorListHandler, &SynchDiscolorInfoHandler})
{}

void DiscolorRequests::SendUpdateDiscolor(
    const std::map<i64, ItemDiscolor>& dyes, Callback<const GameMsg_S2C_Item_UpdateDiscolorRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Item_UpdateDiscolor(dyes), &DiscolorProgresser::SyncDiscolorListHandler, std::move(handler));
}

void DiscolorRequests::GetDiscolor(Callback<const GameMsg_S2C_Item_GetDiscolorInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Item_GetDiscolorInfo(), &DiscolorProgresser::SynchDiscolorInfoHandler, std::move(handler));
}

} // namespace GMClient
