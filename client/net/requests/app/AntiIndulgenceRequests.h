#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct AntiIndulgenceRequests {
    ASK(SendMsgGetAntiIndulgenceInfo, GameMsg_C2S_AntiIndulgence_GetInfo(), GameMsg_S2C_AntiIndulgence_GetInfoRes)
};

} // namespace GMClient
