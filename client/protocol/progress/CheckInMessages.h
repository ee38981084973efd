/*
 * Numbers and lays out the messages of the daily check-in: the current state, checking in today,
 * filling in missed days and taking the cumulative rewards. The state message has no request among
 * these numbers.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// Numbers follow on from 6400, so GetCheckInInfo is 6401 and the last one 6407; a new one in the
// middle would shift the rest.
ENUM(CheckInMsgType, u16, MSG_CHECKIN_BEGIN = 6400, MSG_S2C_GetCheckInInfo, MSG_C2S_CheckIn_Act, MSG_S2C_CheckIn_ActRes,
    MSG_C2S_CheckIn_Renew, MSG_S2C_CheckIn_RenewRes, MSG_C2S_CheckIn_GetTargetReward, MSG_S2C_CheckIn_GetTargetRewardRes)

struct GameMsg_S2C_GetCheckInInfo : ServerMsg<CheckInMsgType::MSG_S2C_GetCheckInInfo> {
    u8 m_nCheckInCount{}; // days in this period
    u8 m_nRenewCount{}; // days filled in
    u8 m_nCanRenewCount{}; // days that may still be filled in
    bool m_bCheckIn{}; // today is done
    // A count is enough because rewards are taken in order: 2 means the first and second are gone
    // and the third is next. The reward request therefore needs no id.
    u8 m_nTargetCount{}; // cumulative rewards taken: the first so many
    FIELDS(m_nCheckInCount, m_nRenewCount, m_nCanRenewCount, m_bCheckIn, m_nTargetCount)
};

struct GameMsg_C2S_CheckIn : ClientMsg<CheckInMsgType::MSG_C2S_CheckIn_Act> {
    NO_FIELDS
};
struct GameMsg_S2C_CheckIn : ServerMsg<CheckInMsgType::MSG_S2C_CheckIn_ActRes> {
    u32 m_nMsgCode{};
    RewardItemElem m_ItemReward; // travels only with success
    void Fields(Archive& archive) override
    {
        // The code has to go first, as it decides whether a reward follows. With any code but 0
        // nothing more is read, and m_ItemReward stays as it was.
        archive.Record("m_nMsgCode", m_nMsgCode);
        if (m_nMsgCode == 0)
            archive.Record("m_ItemReward", m_ItemReward);
    }
};

struct GameMsg_C2S_FillCheckIn : ClientMsg<CheckInMsgType::MSG_C2S_CheckIn_Renew> {
    u16 m_nCount{}; // days
    FIELDS(m_nCount)
};
struct GameMsg_S2C_FillCheckIn : ServerMsg<CheckInMsgType::MSG_S2C_CheckIn_RenewRes> {
    u32 m_nMsgCode{};
    // A list, unlike the single reward above, since one request can fill in several days.
    std::vector<RewardItemElem> m_ItemReward;
    FIELDS(m_nMsgCode, m_ItemReward)
};

struct GameMsg_C2S_CheckIn_Reward : ClientMsg<CheckInMsgType::MSG_C2S_CheckIn_GetTargetReward> {
    NO_FIELDS
};
struct GameMsg_S2C_CheckIn_Reward : ServerMsg<CheckInMsgType::MSG_S2C_CheckIn_GetTargetRewardRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_ItemReward;
    FIELDS(m_nMsgCode, m_ItemReward)
};

} // namespace GMClient
