/*
 * Carries the dyes of items: the client sends changed ones or asks for those it has, and the
 * server answers with dyes by item id.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// Counts up from the first value, so the four messages are 13825 to 13828.
ENUM(DiscolorMsgType, u16, MSG_DISCOLOR_BEGIN = 13824, MSG_C2S_Item_UpdateDiscolor, MSG_S2C_Item_UpdateDiscolorRes,
    MSG_C2S_Item_GetDiscolorInfo, MSG_S2C_Item_GetDiscolorInfoRes)

struct GameMsg_C2S_Item_UpdateDiscolor : ClientMsg<DiscolorMsgType::MSG_C2S_Item_UpdateDiscolor> {
    std::map<i64, ItemDiscolor> m_mapItemDiscolor; // by the single id of the item
    // Takes the map by value and moves it in, so a caller that moves its own map avoids a copy.
    // The default makes an empty message possible.
    explicit GameMsg_C2S_Item_UpdateDiscolor(std::map<i64, ItemDiscolor> dyes = {}) : m_mapItemDiscolor(std::move(dyes)) {}
    FIELDS(m_mapItemDiscolor)
};
struct GameMsg_S2C_Item_UpdateDiscolorRes : ServerMsg<DiscolorMsgType::MSG_S2C_Item_UpdateDiscolorRes> {
    u32 errorCode{};
    // An OrderedMap, while the request uses std::map, which sorts by id; do not count on both
    // listing the items in the same order.
    OrderedMap<i64, ItemDiscolor> itemsDiscolor;
    FIELDS(errorCode, itemsDiscolor)
};

struct GameMsg_C2S_Item_GetDiscolorInfo : ClientMsg<DiscolorMsgType::MSG_C2S_Item_GetDiscolorInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Item_GetDiscolorInfoRes : ServerMsg<DiscolorMsgType::MSG_S2C_Item_GetDiscolorInfoRes> {
    OrderedMap<i64, ItemDiscolor> itemsDiscolor;
    FIELDS(itemsDiscolor)
};

} // namespace GMClient
