#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct ItemDiscolor;

struct DiscolorRequests {
    ASK(SendUpdateDiscolor, GameMsg_C2S_Item_UpdateDiscolor(const std::map<i64, ItemDiscolor>& dyes),
        GameMsg_S2C_Item_UpdateDiscolorRes)
    ASK(GetDiscolor, GameMsg_C2S_Item_GetDiscolorInfo(), GameMsg_S2C_Item_GetDiscolorInfoRes)
};

} // namespace GMClient
