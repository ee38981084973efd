/*
 * Pairs two ranking requests with their result messages; with no PUSH entries, there is no removal
 * method.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct RankRequests {
    ASK(SendMsgGetRankHallData, GameMsg_C2S_GetRankHall, GameMsg_S2C_GetRankHallResult)
    ASK(SendMsgGetRankDatas, GameMsg_C2S_GetRankDatas, GameMsg_S2C_GetRankDatasResult)
};

} // namespace GMClient
