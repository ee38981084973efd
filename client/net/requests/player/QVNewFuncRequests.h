#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_GetQVSlotMachineInfoRes;
struct GameMsg_S2C_InitQVPinchFaceNtf;
struct GameMsg_S2C_UseQVSlotMachineRes;

struct QVNewFuncProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetQVSlotMachineInfoRes> SyncSlotGetHandler;
    MsgSlot<GameMsg_S2C_UseQVSlotMachineRes> SyncSlotInfoHandler;
    MsgSlot<GameMsg_S2C_InitQVPinchFaceNtf> InitQVPinchFaceNtf;

    QVNewFuncProgresser();

private:
    void Ignore(const GameMsgBase& msg) override;
};

class QVNewFuncRequests {
public:
    void SendMsgGetQVSlotMachineInfo(Callback<const GameMsg_S2C_GetQVSlotMachineInfoRes&> handler);
    void SendMsgUseQVSlotMachine(Callback<const GameMsg_S2C_UseQVSlotMachineRes&> handler);
    void RegMsg_InitPinchFaceData(Callback<const GameMsg_S2C_InitQVPinchFaceNtf&> handler);
};

} // namespace GMClient
