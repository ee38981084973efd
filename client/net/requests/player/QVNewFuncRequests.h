/*
 * Offers two slot machine requests without arguments, each with its own answer type, and
 * registration for the pinch face data.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct QVNewFuncRequests {
    ASK(SendMsgGetQVSlotMachineInfo, GameMsg_C2S_GetQVSlotMachineInfo(), GameMsg_S2C_GetQVSlotMachineInfoRes)
    ASK(SendMsgUseQVSlotMachine, GameMsg_C2S_UseQVSlotMachine(), GameMsg_S2C_UseQVSlotMachineRes)
    PUSH(RegMsg_InitPinchFaceData, GameMsg_S2C_InitQVPinchFaceNtf)
};

} // namespace GMClient
