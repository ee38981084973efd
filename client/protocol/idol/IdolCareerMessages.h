/*
 * Carries an idol's daily notices, the exchange, and the road with its events, rewards and bought
 * points. Most messages come as a request and an answer; the notice of a finished task and the one
 * about reduced points have no request. Where an answer has a result code and further values, the
 * code usually comes first. Answers built on ResultMsg bring the code alone, so the receiver has
 * to remember what it sent.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/idol/IdolMsgType.h"
#include "client/protocol/idol/IdolRecords.h"

namespace GMClient {

/// Asks for the day's notices.
struct GameMsg_C2S_Idol_GetNoticeList : ClientMsg<IdolMsgType::MSG_C2S_Idol_GetNoticeList> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_GetNoticeListRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_GetNoticeListRes> {
    u8 m_nGotCount{}; // rewards taken today
    std::vector<IdolNotice> noticeList;
    FIELDS(m_nGotCount, noticeList)
};

// Has no constructor with a value, unlike ReceiveNotice, so the sender sets noticeId after making
// the message.
struct GameMsg_C2S_Idol_GetNoticeReward : ClientMsg<IdolMsgType::MSG_C2S_Idol_GetNoticeReward> {
    u16 noticeId{};
    FIELDS(noticeId)
};
struct GameMsg_S2C_Idol_GetNoticeRewardRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_GetNoticeRewardRes> {
    u16 noticeId{};
    u32 code{};
    // The id comes before the code here, the reverse of the road answers below that carry both.
    // The two differ in width, u16 and u32, so a swap would shift the bytes read for each.
    FIELDS(noticeId, code)
};

/// Takes a notice on.
struct GameMsg_C2S_Idol_ReceiveNotice : ClientMsg<IdolMsgType::MSG_C2S_Idol_ReceiveNotice> {
    u16 m_nNoticeID;
    // Cut to 16 bits: 65537 would take on notice 1.
    explicit GameMsg_C2S_Idol_ReceiveNotice(u32 noticeId = 0) : m_nNoticeID(static_cast<u16>(noticeId)) {}
    FIELDS(m_nNoticeID)
};
// Does not say which notice was taken on; the sender has to keep the id.
struct GameMsg_S2C_Idol_ReceiveNoticeRes : ResultMsg<IdolMsgType::MSG_S2C_Idol_ReceiveNoticeRes> {};

struct GameMsg_C2S_Idol_GetExchangeInfo : ClientMsg<IdolMsgType::MSG_C2S_Idol_GetExchangeInfo> {
    NO_FIELDS
};
// Has no result code, unlike the answer to a refresh.
struct GameMsg_S2C_Idol_GetExchangeInfoRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_GetExchangeInfoRes> {
    IdolExchangeInfo m_exchange;
    FIELDS(m_exchange)
};

struct GameMsg_C2S_Idol_ExchangeRefresh : ClientMsg<IdolMsgType::MSG_C2S_Idol_ExchangeRefresh> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_ExchangeRefreshRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_ExchangeRefreshRes> {
    u32 m_nMsgCode{};
    // The same record as in GetExchangeInfoRes, so the refreshed state needs no second request.
    IdolExchangeInfo m_exchange;
    FIELDS(m_nMsgCode, m_exchange)
};

struct GameMsg_C2S_Idol_ExchangeItem : ClientMsg<IdolMsgType::MSG_C2S_Idol_ExchangeItem> {
    u32 m_nExchangeID;
    explicit GameMsg_C2S_Idol_ExchangeItem(u32 exchangeId = 0) : m_nExchangeID(exchangeId) {}
    FIELDS(m_nExchangeID)
};
// Names no exchange, so the receiver has to match it to the id it sent.
struct GameMsg_S2C_Idol_ExchangeItemRes : ResultMsg<IdolMsgType::MSG_S2C_Idol_ExchangeItemRes> {};

// Comes without a request. Its id has the same u16 width as the notice ids above.
struct GameMsg_S2C_Idol_NotifyFinisNotice : ServerMsg<IdolMsgType::MSG_S2C_NotifyFinishNotice> {
    u16 m_nID{};
    FIELDS(m_nID)
};

struct GameMsg_C2S_Idol_RoadInfo : ClientMsg<IdolMsgType::MSG_C2S_Idol_RoadInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_RoadInfoRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_RoadInfoRes> {
    u32 m_nMsgCode{};
    IdolRoleRoad m_idolRoad;
    FIELDS(m_nMsgCode, m_idolRoad)
};

struct GameMsg_C2S_Idol_RoadEnter : ClientMsg<IdolMsgType::MSG_C2S_Idol_RoadEnter> {
    u32 m_nEventID;
    explicit GameMsg_C2S_Idol_RoadEnter(u32 eventId = 0) : m_nEventID(eventId) {}
    FIELDS(m_nEventID)
};
struct GameMsg_S2C_Idol_RoadEnterRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_RoadEnterRes> {
    u32 m_nMsgCode{}; // 5165: too little energy
    // Repeated with the result, so that the receiver need not remember which event it wanted to
    // enter.
    u32 m_nEventID{};
    u32 m_nTime{};
    FIELDS(m_nMsgCode, m_nEventID, m_nTime)
};

/// Begins the dance of the current event.
struct GameMsg_C2S_Idol_RoadStart : ClientMsg<IdolMsgType::MSG_C2S_Idol_RoadStart> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_RoadStartRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_RoadStartRes> {
    u32 m_nMsgCode{};
    std::string m_strName; // whose energy is used up, with result 5165
    // The parentheses round m_strName are part of the syntax: the macro sets them behind a lambda
    // as its argument list, and a bare name would not compile. The cleaning happens on reading
    // only.
    NAMES_AND_FIELDS((m_strName), m_nMsgCode, m_strName)
};

struct GameMsg_C2S_Idol_RoadSpeed : ClientMsg<IdolMsgType::MSG_C2S_Idol_RoadSpeed> {
    u32 m_nItemID;
    u32 m_nEventID;
    // Both arguments are u32, so a swapped pair would compile unnoticed: the item comes first,
    // then the event.
    explicit GameMsg_C2S_Idol_RoadSpeed(u32 itemId = 0, u32 eventId = 0) : m_nItemID(itemId), m_nEventID(eventId) {}
    FIELDS(m_nItemID, m_nEventID)
};
struct GameMsg_S2C_Idol_RoadSpeedRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_RoadSpeedRes> {
    u32 m_nMsgCode{};
    u32 m_nEventID{};
    u32 m_nTime{}; // when it is complete now
    FIELDS(m_nMsgCode, m_nEventID, m_nTime)
};

struct GameMsg_C2S_Idol_RoadReward : ClientMsg<IdolMsgType::MSG_C2S_Idol_RoadReward> {
    u32 m_nChapterID;
    u32 m_nNum; // events finished in the chapter
    // Chapter first, then the count; as both are u32, the compiler does not notice a swap.
    explicit GameMsg_C2S_Idol_RoadReward(u32 chapterId = 0, u32 num = 0) : m_nChapterID(chapterId), m_nNum(num) {}
    FIELDS(m_nChapterID, m_nNum)
};
struct GameMsg_S2C_Idol_RoadRewardRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_RoadRewardRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_listRewards)
};

struct GameMsg_S2C_Idol_RoadReducePoint : ServerMsg<IdolMsgType::MSG_S2C_Idol_RoadReducePoint> {
    // What is left, not what was taken off: the receiver sets its value to this and does not
    // subtract.
    u32 m_nLeftPoint{};
    FIELDS(m_nLeftPoint)
};

// Names no event; the answer tells in m_nEventID which one the rewards belong to.
struct GameMsg_C2S_Idol_EventReward : ClientMsg<IdolMsgType::MSG_C2S_Idol_EventReward> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_EventRewardRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_EventRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nEventID{};
    std::vector<RewardItemElem> m_listReward;
    FIELDS(m_nMsgCode, m_nEventID, m_listReward)
};

struct GameMsg_C2S_Idol_BuyPoint : ClientMsg<IdolMsgType::MSG_C2S_Idol_BuyPoint> {
    u8 m_nNum;
    // Cut to 8 bits, so 300 would go out as 44 and 256 as 0. Callers have to stay at 255 or below.
    explicit GameMsg_C2S_Idol_BuyPoint(u32 num = 0) : m_nNum(static_cast<u8>(num)) {}
    FIELDS(m_nNum)
};
struct GameMsg_S2C_Idol_BuyPointRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_BuyPointRes> {
    u32 m_nMsgCode{};
    // A running count for the day, wider than the u8 of a single request.
    u32 m_nBuyNum{}; // times today
    FIELDS(m_nMsgCode, m_nBuyNum)
};

} // namespace GMClient
