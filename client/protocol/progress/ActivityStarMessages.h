/*
 * Defines the messages of the egg, ambassador, medal, mystic, seven-fight, discount gift, star
 * avenue and item recycling activities. A fieldless request usually fetches an activity's state,
 * and a further request then claims, buys or lights something by a small id or index. Some server
 * messages have no request here and bring a change by themselves, such as a new star avenue level
 * or a gift just bought. Larger states lie in ActivityRecords.h and are nested as one member.
 * Replies that carry a player's name also list it apart for the handling in Names.h.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/progress/ActivityMsgType.h"
#include "client/protocol/progress/ActivityRecords.h"

namespace GMClient {

struct GameMsg_C2S_GetActivityEgg : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityEgg> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityEggRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityEggRes> {
    u32 m_nMsgCode{};
    // Counts use 16 bits and keys 32, whereas the record below holds one-byte ids as wide as m_nID
    // in the reward request.
    OrderedMap<u32, u16> m_mapUse;
    std::vector<u8> m_setRecord;
    FIELDS(m_nMsgCode, m_mapUse, m_setRecord)
};

struct GameMsg_C2S_GetActivityEggReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityEggReward> {
    u8 m_nID;
    explicit GameMsg_C2S_GetActivityEggReward(u8 id = 0) : m_nID(id) {}
    FIELDS(m_nID)
};
// Echoes the id, so the receiver can add it to the m_setRecord of the state reply without asking
// again.
struct GameMsg_S2C_GetActivityEggRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityEggRewardRes> {
    u32 m_nMsgCode{};
    u8 m_nID{};
    FIELDS(m_nMsgCode, m_nID)
};

struct GameMsg_C2S_GetActivityAmbassador : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityAmbassador> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityAmbassadorRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityAmbassadorRes> {
    u32 m_nMsgCode{};
    u8 m_nInviteCount{};
    std::string m_strInviterName;
    u8 m_nInviterSex{};
    // A vector in spite of its prefix: it keeps order and does not drop duplicates by itself.
    std::vector<u8> m_setRecord;
    // Level needs 16 bits as the key, the VIP level below only 8. Both values are one byte, like
    // m_nInviteCount.
    OrderedMap<u16, u8> m_mapLevelNum; // invited players by level
    OrderedMap<u8, u8> m_mapVIPNum; // and by VIP level
    // The inviter's name stands twice on purpose: first in the parenthesised list that marks it as
    // a name, then at its place among the fields. Leaving out either would drop one of the two
    // treatments.
    NAMES_AND_FIELDS(
        (m_strInviterName), m_nMsgCode, m_nInviteCount, m_strInviterName, m_nInviterSex, m_setRecord, m_mapLevelNum, m_mapVIPNum)
};

struct GameMsg_C2S_GetActivityAmbassadorInvite : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityAmbassadorInvite> {
    // A number in spite of the str in its name, so a key typed as text must be converted before
    // the message is built.
    u32 m_strInviterKey;
    explicit GameMsg_C2S_GetActivityAmbassadorInvite(u32 inviterKey = 0) : m_strInviterKey(inviterKey) {}
    FIELDS(m_strInviterKey)
};
struct GameMsg_S2C_GetActivityAmbassadorInviteRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityAmbassadorInviteRes> {
    u32 m_nMsgCode{};
    u8 m_nInviterSex{};
    std::string m_strInviterName;
    // Sex comes before the name here, but after it in the state reply; each order must stay as it
    // is for both ends to agree.
    NAMES_AND_FIELDS((m_strInviterName), m_nMsgCode, m_nInviterSex, m_strInviterName)
};

struct GameMsg_C2S_GetActivityAmbassadorReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityAmbassadorReward> {
    u8 m_nID;
    explicit GameMsg_C2S_GetActivityAmbassadorReward(u8 id = 0) : m_nID(id) {}
    FIELDS(m_nID)
};
struct GameMsg_S2C_GetActivityAmbassadorRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityAmbassadorRewardRes> {
    u32 m_nMsgCode{};
    u8 m_nID{};
    FIELDS(m_nMsgCode, m_nID)
};

struct GameMsg_C2S_GetActivityMedal : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMedal> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityMedalRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMedalRes> {
    u32 m_nMsgCode{};
    // The medal count is one byte, so it ends at 255.
    u8 m_nNum{};
    FIELDS(m_nMsgCode, m_nNum)
};

struct GameMsg_C2S_GetActivityMedalExchange : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMedalExchange> {
    u8 m_nID;
    explicit GameMsg_C2S_GetActivityMedalExchange(u8 id = 0) : m_nID(id) {}
    FIELDS(m_nID)
};
struct GameMsg_S2C_GetActivityMedalExchangeRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMedalExchangeRes> {
    u32 m_nMsgCode{};
    u8 m_nID{};
    FIELDS(m_nMsgCode, m_nID)
};

// Brings an amount without a result code, unlike the two medal replies above, so there is no
// failure to test for.
struct GameMsg_S2C_GetActivityMedalRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMedalRewardRes> {
    u8 m_nAddNum{};
    FIELDS(m_nAddNum)
};

struct GameMsg_C2S_GetActivityMystic : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMystic> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityMysticRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMysticRes> {
    // Declared with OnRepeat::Reject, unlike m_mapUse of the egg reply, so a repeated key falls
    // under a stricter rule than the default.
    OrderedMap<u8, u32, OnRepeat::Reject> mysticDic;
    FIELDS(mysticDic)
};

struct GameMsg_C2S_ActivityMysticBuy : ClientMsg<ActivityMsgType::MSG_C2S_ActivityMysticBuy> {
    u8 m_id;
    explicit GameMsg_C2S_ActivityMysticBuy(u8 id = 0) : m_id(id) {}
    FIELDS(m_id)
};
// Returns the id next to the code, so the purchase can be matched without keeping the request.
struct GameMsg_S2C_ActivityMysticBuyRes : ServerMsg<ActivityMsgType::MSG_S2C_ActivityMysticBuyRes> {
    u32 code{};
    u8 id{};
    FIELDS(code, id)
};

// Tells only whether the activity is open; its contents come from the separate GetActivityMystic
// request.
struct GameMsg_S2C_SynActivityMystic : ServerMsg<ActivityMsgType::MSG_S2C_SynActivityMystic> {
    bool isOpen{};
    FIELDS(isOpen)
};

struct GameMsg_C2S_GetActivitySevenFight : ClientMsg<ActivityMsgType::MSG_C2S_GetActivitySevenFight> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivitySevenFightRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivitySevenFightRes> {
    u32 m_nMsgCode{};
    // Day, number of lit stars and the final reward's flag travel as one record, so they change
    // together.
    ActivitySevenFight m_sevenFight;
    FIELDS(m_nMsgCode, m_sevenFight)
};

/// Lights today's star.
struct GameMsg_C2S_ActivitySevenFightLight : ClientMsg<ActivityMsgType::MSG_C2S_ActivitySevenFightLight> {
    NO_FIELDS
};
// Brings no new star count of its own; that number is part of ActivitySevenFight in the state
// reply.
struct GameMsg_S2C_ActivitySevenFightLightRes : ResultMsg<ActivityMsgType::MSG_S2C_ActivitySevenFightLightRes> {};

/// Claims the final reward.
struct GameMsg_C2S_ActivitySevenFightReward : ClientMsg<ActivityMsgType::MSG_C2S_ActivitySevenFightReward> {
    NO_FIELDS
};
struct GameMsg_S2C_ActivitySevenFightRewardRes : ResultMsg<ActivityMsgType::MSG_S2C_ActivitySevenFightRewardRes> {};

// Names one gift only, while the full counts by gift and the end time are in the state reply
// below.
struct GameMsg_S2C_DiscountGift_NotifyInfo : ServerMsg<ActivityMsgType::MSG_S2C_DiscountGift_NotifyInfo> {
    u32 m_chargeID{}; // of the gift that was bought just now
    FIELDS(m_chargeID)
};

struct GameMsg_C2S_GetActivityDiscountGift : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityDiscountGift> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityDiscountGiftRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityDiscountGiftRes> {
    // There is no result code in this reply; this flag has to be read before the end time and
    // counts mean anything.
    bool m_isOpen{};
    u32 m_nEndTime{};
    OrderedMap<u32, u32> m_mapChargeCount; // gift to how often it was bought
    FIELDS(m_isOpen, m_nEndTime, m_mapChargeCount)
};

struct GameMsg_C2S_ActivityGetStarAvenue : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetStarAvenue> {
    NO_FIELDS
};
struct GameMsg_S2C_ActivityGetStarAvenueRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetStarAvenueRes> {
    u32 m_nMsgCode{};
    // Holds the claimed levels of both tracks apart, so the same level can be taken once in each.
    ActivityStarAvenue m_starAvenue;
    FIELDS(m_nMsgCode, m_starAvenue)
};

// Carries level and experience only. A receiver should change just these two in its
// ActivityStarAvenue and leave the second track, the claimed levels and the count of bought levels
// alone.
struct GameMsg_S2C_ActivitySynStarAvenue : ServerMsg<ActivityMsgType::MSG_S2C_Activity_SynStarAvenue> {
    u8 m_nLevel{};
    u32 m_nExp{};
    FIELDS(m_nLevel, m_nExp)
};

// The level alone is not enough, since both tracks have rewards for it. Both members start at zero
// and false, so a message left unset asks for level 0 of the normal track.
struct GameMsg_C2S_ActivityStarAvenueReward : ClientMsg<ActivityMsgType::MSG_C2S_Activity_StarAvenueReward> {
    u8 m_nLevel{};
    bool m_bLight{}; // of the lit track
    FIELDS(m_nLevel, m_bLight)
};
struct GameMsg_S2C_ActivityStarAvenueRewardRes : ResultMsg<ActivityMsgType::MSG_S2C_Activity_StarAvenueRewardRes> {};

struct GameMsg_C2S_ActivityStarAvenueRank : ClientMsg<ActivityMsgType::MSG_C2S_Activity_StarAvenueRank> {
    u8 m_nCount{}; // rows of a page
    u16 m_nPage{};
    FIELDS(m_nCount, m_nPage)
};
struct GameMsg_S2C_ActivityStarAvenueRankRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_StarAvenueRankRes> {
    u16 m_nMyRank{};
    u16 m_nPage{};
    // A vector in spite of its prefix, so rows keep the order in which they came. Each is read by
    // ActivityRankRow::Fields, which sets the VIP level to 0 for a player who hides it.
    std::vector<CStarAvenueRankRow> m_mapRank;
    FIELDS(m_nMyRank, m_nPage, m_mapRank)
};

struct GameMsg_C2S_ActivityStarAvenueBuyLevel : ClientMsg<ActivityMsgType::MSG_C2S_Activity_StarAvenueBuyLevel> {
    // An index and not a level: the caller passes which purchase it wants, and the reply adds no
    // new level of its own.
    u8 m_nIndex;
    explicit GameMsg_C2S_ActivityStarAvenueBuyLevel(u8 index = 0) : m_nIndex(index) {}
    FIELDS(m_nIndex)
};
struct GameMsg_S2C_ActivityStarAvenueBuyLevelRes : ResultMsg<ActivityMsgType::MSG_S2C_Activity_StarAvenueBuyLevelRes> {};

// Recyle is spelled this way in the structs and in the message numbers, so a search for the usual
// spelling finds neither.
struct GameMsg_C2S_GetItemRecyle : ClientMsg<ActivityMsgType::MSG_C2S_Activity_GetItemRecyle> {
    NO_FIELDS
};
struct GameMsg_S2C_GetItemRecyleRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_GetItemRecyleRes> {
    u32 m_nMsgCode{};
    u32 rewardCount{};
    FIELDS(m_nMsgCode, rewardCount)
};

struct GameMsg_C2S_ItemRecyle : ClientMsg<ActivityMsgType::MSG_C2S_Activity_ItemRecyle> {
    std::vector<RewardItemElem> m_listItems;
    // Takes the list by value and moves it in, so a caller that passes a temporary or uses
    // std::move avoids copying the items. The default makes an empty request.
    explicit GameMsg_C2S_ItemRecyle(std::vector<RewardItemElem> items = {}) : m_listItems(std::move(items)) {}
    FIELDS(m_listItems)
};
struct GameMsg_S2C_ItemRecyleRes : ServerMsg<ActivityMsgType::MSG_S2C_Activity_ItemRecyleRes> {
    u32 m_nMsgCode{};
    u32 m_nRecyleNum{};
    // Uses the same record type as the items handed in; the direction of the message tells whether
    // they were given or received.
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_nRecyleNum, m_listRewards)
};

} // namespace GMClient
