/*
 * Pairs three home requests with their replies. Despite the Get prefix, two of them send changes:
 * a building's name and the sprite shown at a position.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct HomeRequests {
    ASK(GetPlayerHomeInfo, GameMsg_C2S_GetPlayerHomeInfo(u32 roleId), GameMsg_S2C_GetPlayerHomeInfoRes)
    ASK(GetChangeHomeBuildingName, GameMsg_C2S_ChangeHomeBuildingName(u32 buildingId, const std::string& name),
        GameMsg_S2C_ChangeHomeBuildingNameRes)
    ASK(GetChangeHomeSpriteShow, GameMsg_C2S_ChangeHomeSpriteShow(u32 pos, u32 spriteType), GameMsg_S2C_ChangeHomeSpriteShowRes)
};

} // namespace GMClient
