#include "client/net/requests/player/QVNewFuncRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/player/QVNewFuncMessages.h"

namespace GMClient {

QVNewFuncProgresser::QVNewFuncProgresser()
    : FamilyProcesser("QVNewFuncProgresser", 223, {&SyncSlotGetHandler, &SyncSlotInfoHandler, &InitQVPinchFaceNtf})
{}

void QVNewFuncProgresser::Ignore(const GameMsgBase& msg) { Log::Error("Unknown msg: {0}", msg.Type()); }

void QVNewFuncRequests::SendMsgGetQVSlotMachineInfo(Callback<const GameMsg_S2C_GetQVSlotMachineInfoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetQVSlotMachineInfo(), &QVNewFuncProgresser::SyncSlotGetHandler, std::move(handler));
}

void QVNewFuncRequests::SendMsgUseQVSlotMachine(Callback<const GameMsg_S2C_UseQVSlotMachineRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_UseQVSlotMachine(), &QVNewFuncProgresser::SyncSlotInfoHandler, std::move(handler));
}

void QVNewFuncRequests::RegMsg_InitPinchFaceData(Callback<const GameMsg_S2C_InitQVPinchFaceNtf&> handler)
{
    CGameClient::Listen(&QVNewFuncProgresser::InitQVPinchFaceNtf, std::move(handler));
}

} // namespace GMClient
