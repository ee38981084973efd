#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_GetRankDatas;
struct GameMsg_C2S_GetRankHall;
struct GameMsg_S2C_GetRankDatasResult;
struct GameMsg_S2C_GetRankHallResult;

struct RankMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetRankHallResult> getRankHallHandle;
    MsgSlot<GameMsg_S2C_GetRankDatasResult> getRankDatasHandle;

    RankMsgProgresser();
};

class RankRequests {
public:
    void SendMsgGetRankHallData(const GameMsg_C2S_GetRankHall& msg, Callback<const GameMsg_S2C_GetRankHallResult&> handler);
    void SendMsgGetRankDatas(const GameMsg_C2S_GetRankDatas& msg, Callback<const GameMsg_S2C_GetRankDatasResult&> handler);
};

} // namespace GMClient
