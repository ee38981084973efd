/*
 * Carries the slot machine's requests and replies and the server's notice of pinch-face details,
 * each struct tied to its message number through its ClientMsg or ServerMsg base.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// Numbering runs on by one from the base, so the first request is 57089 and the notice 57093. An
// entry put in the middle would shift those after it.
ENUM(QVNewFuncMsgType, u16, MSG_QVNewFunc_BEGIN = 57088, MSG_C2S_GetQVSlotMachineInfo, MSG_S2C_GetQVSlotMachineInfoRes,
    MSG_C2S_UseQVSlotMachine, MSG_S2C_UseQVSlotMachineRes, MSG_S2C_InitQVPinchFaceNtf)

struct GameMsg_C2S_GetQVSlotMachineInfo : ClientMsg<QVNewFuncMsgType::MSG_C2S_GetQVSlotMachineInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetQVSlotMachineInfoRes : ServerMsg<QVNewFuncMsgType::MSG_S2C_GetQVSlotMachineInfoRes> {
    u32 m_nTodayTotalTimes{};
    u32 m_nLastSlotTime{};
    FIELDS(m_nTodayTotalTimes, m_nLastSlotTime)
};

struct GameMsg_C2S_UseQVSlotMachine : ClientMsg<QVNewFuncMsgType::MSG_C2S_UseQVSlotMachine> {
    NO_FIELDS
};
// Repeats both values of the info reply, so a play refreshes them without a second query.
struct GameMsg_S2C_UseQVSlotMachineRes : ServerMsg<QVNewFuncMsgType::MSG_S2C_UseQVSlotMachineRes> {
    u32 m_nMsgCode{};
    u32 m_nSlotID{};
    u32 m_nTodayTotalTimes{};
    u32 m_nLastSlotTime{};
    std::vector<RewardItemElem> m_listReward;
    FIELDS(m_nMsgCode, m_nSlotID, m_nTodayTotalTimes, m_nLastSlotTime, m_listReward)
};

struct GameMsg_S2C_InitQVPinchFaceNtf : ServerMsg<QVNewFuncMsgType::MSG_S2C_InitQVPinchFaceNtf> {
    OrderedMap<u32, OrderedMap<u32, u32>> m_mapPinchFaces; // face item to its details
    FIELDS(m_mapPinchFaces)
};

} // namespace GMClient
