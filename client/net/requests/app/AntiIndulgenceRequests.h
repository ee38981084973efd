#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_AntiIndulgence_GetInfoRes;

struct AntiIndulgenceProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_AntiIndulgence_GetInfoRes> GetAntiIndulgenceInfoRes;

    AntiIndulgenceProgresser();
};

class AntiIndulgenceRequests {
public:
    void SendMsgGetAntiIndulgenceInfo(Callback<const GameMsg_S2C_AntiIndulgence_GetInfoRes&> handler);
};

} // namespace GMClient
