/*
 * Defines the messages of activities that reward logging in, levels, power, exchanges and
 * spending. The client first learns which activities are open, asks for the state of one, and then
 * claims a reward by day, level, id or amount. Info replies carry a result code, the activity's id
 * and a record, and claim replies start with a code too. The exchange messages name the activity
 * in the request itself, while the other requests leave it out.
 */
#pragma once
#include "client/protocol/progress/ActivityMsgType.h"
#include "client/protocol/progress/ActivityRecords.h"

namespace GMClient {

struct GameMsg_C2S_Activity_GetOpenInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetOpenInfo> {
    NO_FIELDS
};
// Has no result code, and its name is that of the request but for the direction. An empty list
// means that no activity is open.
struct GameMsg_S2C_Activity_GetOpenInfo : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetOpenInfo> {
    std::vector<u16> OpeningActiviesIds;
    FIELDS(OpeningActiviesIds)
};

struct GameMsg_C2S_Activity_GetAcumLoginInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetAcumLoginInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Activity_GetAcumLoginInfo : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetAcumLoginInfo> {
    u32 ErrorCode{};
    u16 ActivityId{};
    u32 LastTime{};
    u8 AccumNum{};
    // Entries have the width of m_acumNum, the number by which a reward is claimed.
    std::vector<u8> RecordList;
    FIELDS(ErrorCode, ActivityId, LastTime, AccumNum, RecordList)
};

struct GameMsg_C2S_Activity_GetAcumLoginReward : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetAcumLoginReward> {
    u8 m_acumNum;
    explicit GameMsg_C2S_Activity_GetAcumLoginReward(u8 acumNum = 0) : m_acumNum(acumNum) {}
    FIELDS(m_acumNum)
};
// Returns the claimed number and not the new record, so a receiver that keeps RecordList has to
// add AcumNum to it on success.
struct GameMsg_S2C_Activity_GetAcumLoginReward : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetAcumLoginReward> {
    u32 ErrorCode{};
    u8 AcumNum{};
    FIELDS(ErrorCode, AcumNum)
};

struct GameMsg_C2S_Activity_GetSevenDayInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetSevenDayInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Activity_GetSevenDayInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetSevenDayInfoRes> {
    u32 ErrorCode{};
    u16 ActivityId{};
    u32 FirstTime{};
    // One byte in place of the list that the accumulated login reply uses; eight bits leave room
    // for seven days.
    u8 BitRecord{};
    FIELDS(ErrorCode, ActivityId, FirstTime, BitRecord)
};

struct GameMsg_C2S_Activity_GetSevenDayReward : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetSevenDayReward> {
    u8 m_nDayIndex;
    explicit GameMsg_C2S_Activity_GetSevenDayReward(u8 dayIndex = 0) : m_nDayIndex(dayIndex) {}
    FIELDS(m_nDayIndex)
};
// Brings the whole BitRecord and not the claimed day, so the receiver can overwrite its copy and
// needs no bit arithmetic of its own.
struct GameMsg_S2C_Activity_GetSevenDayRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetSevenDayRewardRes> {
    u32 ErrorCode{};
    u8 BitRecord{};
    FIELDS(ErrorCode, BitRecord)
};

struct GameMsg_C2S_Activity_GetActivityLevelInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityLevelInfo> {
    NO_FIELDS
};
// Comes from the server, as its base and its number say, although the struct's name has C2S.
struct GameMsg_C2S_Activity_GetActivityLevelInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityLevelInfoRes> {
    u32 ErrorCode{};
    u16 ActivityId{};
    std::vector<u16> ListRecord;
    FIELDS(ErrorCode, ActivityId, ListRecord)
};

struct GameMsg_C2S_Activity_GetActivityLevelReward : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityLevelReward> {
    u16 m_level;
    explicit GameMsg_C2S_Activity_GetActivityLevelReward(u16 level = 0) : m_level(level) {}
    FIELDS(m_level)
};
// Also a server message in spite of its name. Here even the enumerator says C2S, so only the
// ServerMsg base shows the direction.
struct GameMsg_C2S_Activity_GetActivityLevelRewardRes : ServerMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityLevelRewardRes> {
    u32 ErrorCode{};
    u16 Level{};
    FIELDS(ErrorCode, Level)
};

struct GameMsg_C2S_Activity_GetActivityPowerInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityPowerInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Activity_GetActivityPowerInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityPowerInfoRes> {
    u32 ErrorCode{};
    u16 ActivityId{};
    // One-byte ids, matching m_id in the power reward request; the level record above uses 16 bits
    // because levels are claimed by their value.
    std::vector<u8> ListRecord;
    FIELDS(ErrorCode, ActivityId, ListRecord)
};

struct GameMsg_C2S_Activity_GetActivityPowerReward : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityPowerReward> {
    u8 m_id;
    explicit GameMsg_C2S_Activity_GetActivityPowerReward(u8 id = 0) : m_id(id) {}
    FIELDS(m_id)
};
struct GameMsg_S2C_Activity_GetActivityPowerRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityPowerRewardRes> {
    u32 ErrorCode{};
    u8 ID{};
    FIELDS(ErrorCode, ID)
};

// The id has 32 bits here but 16 in ActivityExchange and in the exchange request, so a value above
// 65535 could not come back in the reply.
struct GameMsg_C2S_Activity_GetActivityExchangeInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityExchangeInfo> {
    u32 m_nActivityId;
    explicit GameMsg_C2S_Activity_GetActivityExchangeInfo(u32 activityID = 0) : m_nActivityId(activityID) {}
    FIELDS(m_nActivityId)
};
struct GameMsg_S2C_Activity_GetActivityExchangeInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityExchangeInfoRes> {
    u32 m_nMsgCode{};
    // Holds a map from exchange to count. It is declared with OnRepeat::Reject, so a repeated
    // exchange id is not handled like one in a map with the default policy.
    ActivityExchange m_exchange;
    FIELDS(m_nMsgCode, m_exchange)
};

// Names activity, exchange and amount together, since an exchange id is only looked up within its
// activity. This struct's name begins with GameMsg_MSG, unlike that of its reply.
struct GameMsg_MSG_C2S_Activity_GetActivityExchangeReward
    : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityExchangeReward> {
    u16 m_nActivityId;
    u16 m_nId;
    u8 m_nNum;
    // The amount is one byte, so a single request can ask for at most 255. With all three defaults
    // it also serves as the empty constructor.
    explicit GameMsg_MSG_C2S_Activity_GetActivityExchangeReward(u16 activityID = 0, u16 exchangeID = 0, u8 count = 0)
        : m_nActivityId(activityID), m_nId(exchangeID), m_nNum(count)
    {}
    FIELDS(m_nActivityId, m_nId, m_nNum)
};
// Echoes all three values of the request, so the receiver can raise the right count by m_nNum
// without having kept what it sent.
struct GameMsg_S2C_Activity_GetActivityExchangeRewardRes
    : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityExchangeRewardRes> {
    u32 m_nMsgCode{};
    u16 m_nActivityId{};
    u16 m_nId{};
    u8 m_nNum{};
    FIELDS(m_nMsgCode, m_nActivityId, m_nId, m_nNum)
};

struct GameMsg_C2S_Activity_GetActivityConsumeInfo : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityConsumeInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Activity_GetActivityConsumeInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityConsumeInfoRes> {
    u32 ErrorCode{};
    u16 ActivityId{};
    // The amount spent, in the same 32-bit width as the entries of ListRecord and the number that
    // a claim sends.
    u32 Consume{};
    std::vector<u32> ListRecord;
    FIELDS(ErrorCode, ActivityId, Consume, ListRecord)
};

struct GameMsg_C2S_Activity_GetActivityConsumeReward : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetActivityConsumeReward> {
    u32 m_number;
    explicit GameMsg_C2S_Activity_GetActivityConsumeReward(u32 number = 0) : m_number(number) {}
    FIELDS(m_number)
};
// Number repeats the m_number of the claim and should be added to the held record only when
// ErrorCode reports success.
struct GameMsg_S2C_Activity_GetActivityConsumeRewardRes
    : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetActivityConsumeRewardRes> {
    u32 ErrorCode{};
    u32 Number{};
    FIELDS(ErrorCode, Number)
};

} // namespace GMClient
