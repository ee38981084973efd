/*
 * Defines the messages for notices, gift codes, share rewards, charge and online-time rewards,
 * compensation and limited-time offers. Most come as an info request without fields, a reply with
 * the player's state, a reward request that names one entry, and a reply with the result. The base
 * of each struct fixes its direction and its number in ActivityMsgType. Members reach the archive
 * through FIELDS, except in the two records with pictures, whose Fields methods also check what
 * was read.
 */
#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/protocol/progress/ActivityMsgType.h"

namespace GMClient {

/// A notice. A picture is a web address or a plain file name; anything else is left out.
struct ActivityText {
    std::string m_strTitle;
    std::string m_strContent;
    std::string m_strBanner;
    std::string m_strTime;
    std::string m_strName;
    std::string m_strPics;
    // Written out in the .cpp file, since reading must also check both pictures, which a plain
    // FIELDS list would not do.
    void Fields(Archive& archive);
};

struct CompensationInfo {
    // The same width as m_nCompensationID in the claim request, which names the offer by a single
    // byte.
    u8 m_nID{};
    std::vector<RewardItemElem> m_listItems;
    std::string m_strText;
    std::string m_strName;
    std::string m_strPic; // as in ActivityText
    std::string m_strStartTime;
    void Fields(Archive& archive);
};

struct DailyChargeReward {
    u8 m_nID{};
    bool m_bGot{};
    // Wider than the id beside it: a count of days may pass 255 here.
    u16 m_CurCumulativeDays{};
    FIELDS(m_nID, m_bGot, m_CurCumulativeDays)
};

// Comes without a result code and has no request of its own name; the flag is all it tells.
struct GameMsg_S2C_Facebook_SynInfo : ServerMsg<ActivityMsgType::MSG_S2C_Facebook_SyncInfo> {
    bool m_bShare{}; // already today
    FIELDS(m_bShare)
};

/// The server may send it too.
struct GameMsg_C2S_GetFacebookShareReward : ClientMsg<ActivityMsgType::MSG_C2S_GetFacebookShareReward> {
    NO_FIELDS
};
// Adds no field of its own, so whatever it carries is what ResultMsg defines.
struct GameMsg_S2C_GetFacebookShareRewardRes : ResultMsg<ActivityMsgType::MSG_S2C_GetFacebookShareRewardRes> {};

struct GameMsg_C2S_GetGiftCodeReward : ClientMsg<ActivityMsgType::MSG_C2S_GetGiftCodeReward> {
    std::string m_strCode;
    // Takes the code by value and moves it in, so a temporary string is not copied. The empty
    // default allows building the message without a code, and explicit keeps a bare string from
    // turning into a request.
    explicit GameMsg_C2S_GetGiftCodeReward(std::string code = {}) : m_strCode(std::move(code)) {}
    FIELDS(m_strCode)
};
struct GameMsg_S2C_GetGiftCodeRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetGiftCodeRewardRes> {
    u32 m_nMsgCode{};
    u16 m_nRewardId{};
    FIELDS(m_nMsgCode, m_nRewardId)
};

struct GameMsg_C2S_GetActivityChargeInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityChargeInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityChargeInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityChargeInfoRes> {
    u32 m_nMsgCode{};
    u32 m_nTotalCharge{};
    // Entries are as wide as m_nChargeNum in the reward request, which names a reward by its
    // charge amount and not by an index.
    std::vector<u32> m_listRecord;
    FIELDS(m_nMsgCode, m_nTotalCharge, m_listRecord)
};

struct GameMsg_C2S_GetActivityChargeReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityChargeReward> {
    u32 m_nChargeNum;
    explicit GameMsg_C2S_GetActivityChargeReward(u32 chargeNum = 0) : m_nChargeNum(chargeNum) {}
    FIELDS(m_nChargeNum)
};
// Echoes the charge amount, so the receiver can tell which claim was answered without remembering
// the request.
struct GameMsg_S2C_GetActivityChargeRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityChargeRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nChargeNum{};
    FIELDS(m_nMsgCode, m_nChargeNum)
};

struct GameMsg_C2S_GetActivityOnlineInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityOnlineInfo> {
    NO_FIELDS
};
// The running time has 32 bits, but the record's entries have 16, the width of m_nOnlineTime in
// the reward request.
struct GameMsg_S2C_GetActivityOnlineInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityOnlineInfoRes> {
    u32 m_nMsgCode{};
    u16 m_nActivityId{};
    u32 m_nOnlineTime{};
    std::vector<u16> m_listRecord;
    FIELDS(m_nMsgCode, m_nActivityId, m_nOnlineTime, m_listRecord)
};

struct GameMsg_C2S_GetActivityOnlineReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityOnlineReward> {
    u16 m_nOnlineTime;
    // Takes a u16, so a caller that holds the 32-bit time of the info reply must not pass it on
    // unchecked: 65537 would arrive here as 1.
    explicit GameMsg_C2S_GetActivityOnlineReward(u16 onlineTime = 0) : m_nOnlineTime(onlineTime) {}
    FIELDS(m_nOnlineTime)
};
struct GameMsg_S2C_GetActivityOnlineRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityOnlineRewardRes> {
    u32 m_nMsgCode{};
    u16 m_nOnlineTime{};
    FIELDS(m_nMsgCode, m_nOnlineTime)
};

struct GameMsg_C2S_GetActivityTextInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityTextInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityTextInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityTextInfoRes> {
    u32 m_nMsgCode{};
    // Each element goes through ActivityText::Fields, so its pictures are already checked when the
    // message has been read.
    std::vector<ActivityText> m_listText;
    FIELDS(m_nMsgCode, m_listText)
};

struct GameMsg_C2S_GetDailyChargeInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetDailyChargeInfo> {
    NO_FIELDS
};
// Differs from the activity charge reply by m_dayNum, which stands between the result code and the
// total; the two layouts can't be swapped.
struct GameMsg_S2C_GetDailyChargeInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetDailyChargeInfoRes> {
    u32 m_nMsgCode{};
    u16 m_dayNum{};
    u32 m_nTotalCharge{};
    std::vector<u32> m_listRecord;
    FIELDS(m_nMsgCode, m_dayNum, m_nTotalCharge, m_listRecord)
};

// The struct leaves out the Get that its message number has, as its reply does; a search by one
// name won't find the other.
struct GameMsg_C2S_DailyChargeReward : ClientMsg<ActivityMsgType::MSG_C2S_GetDailyChargeReward> {
    u32 m_nChargeNum;
    explicit GameMsg_C2S_DailyChargeReward(u32 chargeNum = 0) : m_nChargeNum(chargeNum) {}
    FIELDS(m_nChargeNum)
};
struct GameMsg_S2C_DailyChargeRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetDailyChargeRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nChargeNum{};
    FIELDS(m_nMsgCode, m_nChargeNum)
};

struct GameMsg_C2S_GetActivityCompensationInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityCompensationInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityCompensationInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityCompensationInfoRes> {
    u32 m_nMsgCode{};
    // Pictures in these records pass the same check as those of notices.
    std::vector<CompensationInfo> m_listInfo;
    FIELDS(m_nMsgCode, m_listInfo)
};

struct GameMsg_C2S_GetActivityCompensation : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityCompensation> {
    u8 m_nCompensationID;
    explicit GameMsg_C2S_GetActivityCompensation(u8 compensationID = 0) : m_nCompensationID(compensationID) {}
    FIELDS(m_nCompensationID)
};
// Names no compensation, so a receiver that needs the id must keep it from the request.
struct GameMsg_S2C_GetActivityCompensationRes : ResultMsg<ActivityMsgType::MSG_S2C_GetActivityCompensationRes> {};

// Here the enumerator has the same name as the struct. The ActivityMsgType qualifier is what makes
// the base take the number and not the type.
struct GameMsg_C2S_GetActivityTimeLimitBuy : ClientMsg<ActivityMsgType::GameMsg_C2S_GetActivityTimeLimitBuy> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityTimeLimitBuyRes : ServerMsg<ActivityMsgType::GameMsg_S2C_GetActivityTimeLimitBuyRes> {
    u32 m_nMsgCode{};
    // Both key and value are one byte, so an offer's value can't pass 255. The key is as wide as
    // m_nID in the buy request.
    OrderedMap<u8, u8> m_mapRecord; // by offer
    FIELDS(m_nMsgCode, m_mapRecord)
};

struct GameMsg_C2S_DoActivityTimeLimitBuy : ClientMsg<ActivityMsgType::GameMsg_C2S_DoActivityTimeLimitBuy> {
    u8 m_nID;
    explicit GameMsg_C2S_DoActivityTimeLimitBuy(u8 id = 0) : m_nID(id) {}
    FIELDS(m_nID)
};
struct GameMsg_S2C_DoActivityTimeLimitBuyRes : ResultMsg<ActivityMsgType::GameMsg_S2C_DoActivityTimeLimitBuyRes> {};

// The enumerator is spelled Cumulativ, without the last e, and must be written that way here and
// in the reply.
struct GameMsg_C2S_CumulativeDailyChargeReward : ClientMsg<ActivityMsgType::MSG_C2S_GetCumulativDailyChargeReward> {
    u8 m_nID;
    explicit GameMsg_C2S_CumulativeDailyChargeReward(u8 chargeID = 0) : m_nID(chargeID) {}
    FIELDS(m_nID)
};
struct GameMsg_S2C_CumulativeDailyChargeRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetCumulativDailyChargeRewardRes> {
    u32 m_nMsgCode{};
    // Brings the items themselves, whereas the other charge replies only echo the amount that was
    // claimed.
    std::vector<RewardItemElem> m_listReward;
    FIELDS(m_nMsgCode, m_listReward)
};

} // namespace GMClient
