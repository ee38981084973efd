/*
 * Asks for a charge count and two online times with an empty request, and brings them back as
 * three u32 values without a result code.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// 13056 is 51 * 256, so the request is 13057 and its answer 13058.
ENUM(AntiIndulgenceMsgType, u16, MSG_AntiIndulgence_BEGIN = 13056, MSG_C2S_AntiIndulgence_GetInfo,
    MSG_S2C_AntiIndulgence_GetInfoRes)

struct GameMsg_C2S_AntiIndulgence_GetInfo : ClientMsg<AntiIndulgenceMsgType::MSG_C2S_AntiIndulgence_GetInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_AntiIndulgence_GetInfoRes : ServerMsg<AntiIndulgenceMsgType::MSG_S2C_AntiIndulgence_GetInfoRes> {
    u32 m_nChargeCount{};
    u32 m_nCurrDayOnlineTime{};
    u32 m_nDayOnlineAllTime{};
    FIELDS(m_nChargeCount, m_nCurrDayOnlineTime, m_nDayOnlineAllTime)
};

} // namespace GMClient
