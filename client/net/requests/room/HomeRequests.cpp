#include "client/net/requests/room/HomeRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/room/HomeMessages.h"

namespace GMClient {

HomeMsgProcesser::HomeMsgProcesser()
    : FamilyProcesser("HomeMsgProcesser", 55, {&GetPlayerHomeInfoRes, &ChangeHomeBuildingNameRes, &ChangeHomeSpriteShow})
{}

void HomeRequests::GetPlayerHomeInfo(u32 roleId, Callback<const GameMsg_S2C_GetPlayerHomeInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetPlayerHomeInfo(roleId), &HomeMsgProcesser::GetPlayerHomeInfoRes, std::move(handler));
}

void HomeRequests::GetChangeHomeBuildingName(
    u32 buildingId, const std::string& name, Callback<const GameMsg_S2C_ChangeHomeBuildingNameRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ChangeHomeBuildingName(buildingId, name), &HomeMsgProcesser::ChangeHomeBuildingNameRes, std::move(handler));
}

void HomeRequests::GetChangeHomeSpriteShow(u32 pos, u32 spriteType, Callback<const GameMsg_S2C_ChangeHomeSpriteShowRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_ChangeHomeSpriteShow(pos, spriteType), &HomeMsgProcesser::ChangeHomeSpriteShow, std::move(handler));
}

} // namespace GMClient
