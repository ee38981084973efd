/*
 * Lays out the messages that client and server exchange for several activities, from the lucky buy
 * and the horn to the treasure and its ranking. The base class ties a struct to its message number
 * and direction: ClientMsg for a request, ServerMsg for what comes back, ResultMsg where the
 * answer adds no fields of its own. FIELDS names the members that are recorded, in that order, so
 * a change there changes the message. Usually an info request fetches the whole state, then
 * smaller requests name one reward, position or type. The card update and the recharge notice
 * answer no request declared here.
 */
#pragma once
#include "client/protocol/progress/ActivityMsgType.h"
#include "client/protocol/progress/ActivityRecords.h"

namespace GMClient {

// Adds no members, so a treasure row is laid out just as its base; the separate type keeps the
// rank list below apart from lists of other rows.
struct CTreasureRankRow : ActivityRankRow {};

struct GameMsg_C2S_GetActivityLuckyInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityLuckyInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityLuckyInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityLuckyInfoRes> {
    u32 m_nMsgCode{};
    u8 m_nBuyCount{};
    FIELDS(m_nMsgCode, m_nBuyCount)
};

struct GameMsg_C2S_GetActivityHornInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityHorn> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityHornInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityHornRes> {
    u32 m_nMsgCode{};
    u16 m_nActivityId{};
    OrderedMap<u8, u16> m_mapHornRecord;
    // A vector in spite of the set in its name: the type neither sorts nor drops duplicates, so
    // membership has to be searched for. The same holds for the other m_set members below.
    std::vector<u8> m_setRecvRecord;
    FIELDS(m_nMsgCode, m_nActivityId, m_mapHornRecord, m_setRecvRecord)
};

struct GameMsg_C2S_GetActivityHornReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityHornReward> {
    u8 m_nId;
    // The default argument makes this the default constructor too, so the message can be built
    // without an id. Explicit stops a bare number from turning into a message by accident.
    explicit GameMsg_C2S_GetActivityHornReward(u8 id = 0) : m_nId(id) {}
    FIELDS(m_nId)
};
struct GameMsg_S2C_GetActivityHornRewardRes : ResultMsg<ActivityMsgType::MSG_S2C_GetActivityHornRewardRes> {};

struct GameMsg_C2S_GetDayLoginInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetDayLoginInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetDayLoginInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetDayLoginInfoRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listTomorrow;
    u8 m_nSelectIndex{}; // tomorrow's reward that was chosen
    RewardItemElem m_todayReward;
    bool m_bGot{};
    FIELDS(m_nMsgCode, m_listTomorrow, m_nSelectIndex, m_todayReward, m_bGot)
};

struct GameMsg_C2S_GetDayLoginReward : ClientMsg<ActivityMsgType::MSG_C2S_GetDayLoginReward> {
    NO_FIELDS
};
struct GameMsg_S2C_GetDayLoginRewardRes : ResultMsg<ActivityMsgType::MSG_S2C_GetDayLoginRewardRes> {};

struct GameMsg_C2S_GetDayLoginSelect : ClientMsg<ActivityMsgType::MSG_C2S_GetDayLoginSelect> {
    u8 m_nSelectIndex;
    explicit GameMsg_C2S_GetDayLoginSelect(u8 selectIndex = 0) : m_nSelectIndex(selectIndex) {}
    FIELDS(m_nSelectIndex)
};
struct GameMsg_S2C_GetDayLoginSelectRes : ServerMsg<ActivityMsgType::MSG_S2C_GetDayLoginSelectRes> {
    u32 m_nMsgCode{};
    u8 m_nSelectIndex{};
    // The index comes back beside the code, so a handler can apply the choice without remembering
    // the request.
    FIELDS(m_nMsgCode, m_nSelectIndex)
};

struct GameMsg_C2S_GetActivityPuzzle : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityPuzzle> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityPuzzleRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityPuzzleRes> {
    u32 m_nMsgCode{};
    // Packed into a single u32, unlike m_setReward, which lists its entries one by one; 32 bits
    // bound what it can hold.
    u32 m_bitRecord{};
    std::vector<u8> m_setReward;
    FIELDS(m_nMsgCode, m_bitRecord, m_setReward)
};

struct GameMsg_C2S_GetActivityPuzzleOpen : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityPuzzleOpen> {
    u8 m_nPos;
    // Takes whatever position the caller gives; nothing here compares it with the size of the
    // puzzle.
    explicit GameMsg_C2S_GetActivityPuzzleOpen(u8 pos = 0) : m_nPos(pos) {}
    FIELDS(m_nPos)
};
struct GameMsg_S2C_GetActivityPuzzleOpenRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityPuzzleOpenRes> {
    u32 m_nMsgCode{};
    u32 m_nRecord{};
    FIELDS(m_nMsgCode, m_nRecord)
};

struct GameMsg_C2S_GetActivityPuzzleReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityPuzzleReward> {
    u8 m_nRewardID;
    explicit GameMsg_C2S_GetActivityPuzzleReward(u8 rewardID = 0) : m_nRewardID(rewardID) {}
    FIELDS(m_nRewardID)
};
struct GameMsg_S2C_GetActivityPuzzleRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityPuzzleRewardRes> {
    u32 m_nMsgCode{};
    u8 m_nRewardID{};
    FIELDS(m_nMsgCode, m_nRewardID)
};

struct GameMsg_S2C_UpdateActivityCardInfo : ServerMsg<ActivityMsgType::MSG_S2C_UpdateActivityCardInfo> {
    OrderedMap<u8, u32> m_mapCard; // card to its end
    OrderedMap<u8, u32> m_mapRecord; // reward to when it was last taken
    FIELDS(m_mapCard, m_mapRecord)
};

// The prefix is spelled GameMSG here, unlike its neighbours, so a search that minds case can miss
// it.
struct GameMSG_C2S_GetActivityCardReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityCardReward> {
    std::vector<u8> m_nRewardsID;
    // Takes the list by value and moves it in, so passing a temporary copies no elements. An empty
    // list is accepted, and is also what a default-built message holds.
    explicit GameMSG_C2S_GetActivityCardReward(std::vector<u8> rewardsID = {}) : m_nRewardsID(std::move(rewardsID)) {}
    FIELDS(m_nRewardsID)
};
// There is no m_nMsgCode here, so a handler has to go by m_listReward and the maps. The maps have
// the same types as in the update message, so one routine can take in both.
struct GameMsg_S2C_GetActivityCardRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityCardRewardRes> {
    std::vector<u8> m_listReward; // granted now
    OrderedMap<u8, u32> m_mapCard; // both as above
    OrderedMap<u8, u32> m_mapRecord;
    FIELDS(m_listReward, m_mapCard, m_mapRecord)
};

/// Offers have changed: ask for them again.
struct GameMsg_S2C_RechargeBuy_SyncInfo : ServerMsg<ActivityMsgType::MSG_S2C_RechargeBuy_SyncInfo> {
    NO_FIELDS
};

// The notice above brings no data, so the fresh counts come by this request and its reply.
struct GameMsg_C2S_GetActivityRechargeBuy : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityRechargeBuy> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityRechargeBuyRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityRechargeBuyRes> {
    u32 m_nMsgCode{};
    OrderedMap<u32, u32> m_mapChargeCount; // offer to how often it was bought
    FIELDS(m_nMsgCode, m_mapChargeCount)
};

struct GameMsg_C2S_GetActivityTreasure : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityTreasure> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityTreasureRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityTreasureRes> {
    u32 m_nMsgCode{};
    u32 m_nScore{};
    u32 m_nLastFreeTime{};
    std::vector<u32> m_setExchange;
    std::vector<u32> m_setRecord; // scores whose reward was taken
    FIELDS(m_nMsgCode, m_nScore, m_nLastFreeTime, m_setExchange, m_setRecord)
};

struct GameMsg_C2S_GetActivityTreasureCall : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityTreasureCall> {
    u8 m_nType;
    explicit GameMsg_C2S_GetActivityTreasureCall(u8 type = 0) : m_nType(type) {}
    FIELDS(m_nType)
};
struct GameMsg_S2C_GetActivityTreasureCallRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityTreasureCallRes> {
    u32 m_nMsgCode{};
    u8 m_nType{};
    u32 m_nScore{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nMsgCode, m_nType, m_nScore, m_listItems)
};

struct GameMsg_C2S_GetActivityTreasureReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityTreasureReward> {
    // The reward is named by its score, not by its place in a list. This is the kind of value that
    // m_setRecord holds: with 100 and 300 in it, a request for 300 names a reward already taken.
    u32 m_nScore;
    explicit GameMsg_C2S_GetActivityTreasureReward(u32 score = 0) : m_nScore(score) {}
    FIELDS(m_nScore)
};
// Comes from the server, as the base class says, in spite of the C2S in the name of its message
// number.
struct GameMsg_S2C_GetActivityTreasureRewardRes : ServerMsg<ActivityMsgType::MSG_C2S_GetActivityTreasureRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nScore{};
    FIELDS(m_nMsgCode, m_nScore)
};

struct GameMsg_C2S_GetActivityTreasureExchange : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityTreasureExchange> {
    u8 m_nExchangeID;
    explicit GameMsg_C2S_GetActivityTreasureExchange(u8 exchangeID = 0) : m_nExchangeID(exchangeID) {}
    FIELDS(m_nExchangeID)
};
struct GameMsg_S2C_GetActivityTreasureExchangeRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityTreasureExchangeRes> {
    u32 m_nMsgCode{};
    u8 m_nExchangeID{};
    FIELDS(m_nMsgCode, m_nExchangeID)
};

struct GameMsg_C2S_GetActivityTreasureRank : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityTreasureRank> {
    u8 m_nCount; // rows of a page
    u16 m_nPage;
    // Without arguments this asks for zero rows, so pass a count. The count is a u8 and ends at
    // 255; an argument of 300 would wrap to 44.
    explicit GameMsg_C2S_GetActivityTreasureRank(u8 count = 0, u16 page = 0) : m_nCount(count), m_nPage(page) {}
    FIELDS(m_nCount, m_nPage)
};
struct GameMsg_S2C_GetActivityTreasureRankRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityTreasureRankRes> {
    u16 m_nMyRank{};
    // Says which page m_listRank belongs to, so that answers to several page requests can be told
    // apart.
    u16 m_nPage{};
    std::vector<CTreasureRankRow> m_listRank;
    FIELDS(m_nMyRank, m_nPage, m_listRank)
};

} // namespace GMClient
