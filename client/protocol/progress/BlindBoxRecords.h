/*
 * Describes one blind box as messages carry it; its id is kept outside, as the map key.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(EBlindboxStatus, u8, EBlindboxStatus_Buy, EBlindboxStatus_Open, EBlindboxStatus_Destroy, EBlindboxStatus_Max)

struct BlindboxData {
    u16 m_nType{};
    // Starts as EBlindboxStatus_Buy, the value 0.
    EBlindboxStatus m_nStatus{};
    u32 m_nTime{};
    FIELDS(m_nType, m_nStatus, m_nTime)
};

} // namespace GMClient
