/*
 * Lays out the messages of the divine, seal, wish, music, old player and wish pool activities,
 * with two small records that travel inside the replies. Requests hold what the player picked and
 * take it through their constructors. Replies that list their own fields start with m_nMsgCode,
 * and many then repeat the id, day or count of the request, so that a handler can mark it without
 * looking back. The info replies bring the state that later replies change in part. FIELDS
 * describes nearly all of them; the music info reply has a Fields method of its own, because its
 * songs and scores travel apart.
 */
#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/protocol/progress/ActivityMsgType.h"

namespace GMClient {

// Serves as the value in m_mapStatistics. The type is both the key there and a member here, so
// code that builds an entry has to set the two alike.
struct SealStatistics {
    u8 m_nType{};
    u32 m_nCount{};
    u32 m_nTime{};
    bool m_bGot{};
    FIELDS(m_nType, m_nCount, m_nTime, m_bGot)
};

struct MusicSacrificePerMusic {
    u32 m_nMusicID{};
    // Has to be below the number of songs in the reply, since the list is sized by that number:
    // with three songs the places are 0, 1 and 2. Two songs with the same index would overwrite
    // each other.
    u8 m_nIndex{}; // its place in the list of songs
    u8 m_nMusicMode{};
    u8 m_nMusicLevel{};
    u8 m_nFinishCount{};
    u8 m_nBuyCount{};
    u32 m_nScore{}; // travels in a list of its own
    // m_nScore is not among these. The music info reply fills it in after reading, by matching
    // m_nMusicID; a new record read by itself keeps a score of 0.
    FIELDS(m_nMusicID, m_nIndex, m_nMusicMode, m_nMusicLevel, m_nFinishCount, m_nBuyCount)
};

struct GameMsg_C2S_GetActivityDivine : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityDivine> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityDivineRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityDivineRes> {
    u32 m_nMsgCode{};
    bool m_bGot{};
    FIELDS(m_nMsgCode, m_bGot)
};

struct GameMsg_C2S_GetActivityDivineCall : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityDivineCall> {
    NO_FIELDS
};
// The type is spelled CalleRes, but its message number CallRes, so a search for one does not find
// the other.
struct GameMsg_S2C_GetActivityDivineCalleRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityDivineCallRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nMsgCode, m_listItems)
};

struct GameMsg_C2S_GetActivityDivineReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityDivineReward> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityDivineRewardRes : ResultMsg<ActivityMsgType::MSG_S2C_GetActivityDivineRewardRes> {};

struct GameMsg_C2S_ActivityDivineSend : ClientMsg<ActivityMsgType::MSG_C2S_ActivityDivineSend> {
    u32 m_nFriendID;
    RewardItemElem m_sendInfo;
    // Without arguments the message names friend 0, so give both the friend and the item before
    // sending.
    explicit GameMsg_C2S_ActivityDivineSend(u32 friendId = 0, RewardItemElem sendInfo = {})
        : m_nFriendID(friendId), m_sendInfo(sendInfo)
    {}
    FIELDS(m_nFriendID, m_sendInfo)
};
struct GameMsg_S2C_ActivityDivineSendRes : ResultMsg<ActivityMsgType::MSG_S2C_ActivityDivineSendRes> {};

struct GameMsg_C2S_GetActivitySealInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivitySealInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivitySealInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivitySealInfoRes> {
    u32 m_nMsgCode{};
    // The record's own m_nType repeats the key, so a value taken out of the map still tells its
    // type.
    OrderedMap<u8, SealStatistics> m_mapStatistics; // by seal type
    std::vector<u32> m_setRecord; // seal counts whose reward was taken
    FIELDS(m_nMsgCode, m_mapStatistics, m_setRecord)
};

struct GameMsg_C2S_GetActivitySeal : ClientMsg<ActivityMsgType::MSG_C2S_GetActivitySeal> {
    u8 m_nType;
    explicit GameMsg_C2S_GetActivitySeal(u8 type = 0) : m_nType(type) {}
    FIELDS(m_nType)
};
struct GameMsg_S2C_GetActivitySealRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivitySealRes> {
    u32 m_nMsgCode{};
    u8 m_nType{};
    FIELDS(m_nMsgCode, m_nType)
};

struct GameMsg_C2S_GetActivitySealReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivitySealReward> {
    // Names the reward by the number of seals it asks for, not by a place in a list. It is the
    // kind of value that m_setRecord holds: once 5 is in there, the reward for 5 has been taken.
    u32 m_nSealCount;
    explicit GameMsg_C2S_GetActivitySealReward(u32 sealCount = 0) : m_nSealCount(sealCount) {}
    FIELDS(m_nSealCount)
};
struct GameMsg_S2C_GetActivitySealRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivitySealRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nSealCount{};
    FIELDS(m_nMsgCode, m_nSealCount)
};

struct GameMsg_C2S_GetActivityWishInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityWishInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityWishInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityWishInfoRes> {
    u32 m_nMsgCode{};
    u32 m_nTotalCount{};
    u32 m_nCount{};
    // Days and bottles are recorded in separate lists, so id 3 in one says nothing of id 3 in the
    // other. Both use u8, the width that the two reward requests send.
    std::vector<u8> m_setDayRecord;
    std::vector<u8> m_setBottleRecord;
    FIELDS(m_nMsgCode, m_nTotalCount, m_nCount, m_setDayRecord, m_setBottleRecord)
};

struct GameMsg_C2S_GetActivityWishCall : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityWishCall> {
    // Nothing here caps the count, and a default-built request sends 0.
    u32 m_count;
    explicit GameMsg_C2S_GetActivityWishCall(u32 count = 0) : m_count(count) {}
    FIELDS(m_count)
};
// Adds nothing to ResultMsg, so the new counts are not in it; they are fields of the wish info
// reply.
struct GameMsg_S2C_GetActivityWishCallRes : ResultMsg<ActivityMsgType::MSG_S2C_GetActivityWishCallRes> {};

struct GameMsg_C2S_GetActivityWishDayReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityWishDayReward> {
    u8 m_id;
    explicit GameMsg_C2S_GetActivityWishDayReward(u8 id = 0) : m_id(id) {}
    FIELDS(m_id)
};
struct GameMsg_S2C_GetActivityWishDayRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityWishDayRewardRes> {
    u32 m_nMsgCode{};
    u8 m_id{};
    FIELDS(m_nMsgCode, m_id)
};

// Laid out just like the day reward request; the message number is what tells the two apart.
struct GameMsg_C2S_GetActivityWishBottleReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityWishBottleReward> {
    u8 m_id;
    explicit GameMsg_C2S_GetActivityWishBottleReward(u8 id = 0) : m_id(id) {}
    FIELDS(m_id)
};
struct GameMsg_S2C_GetActivityWishBottleRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityWishBottleRewardRes> {
    u32 m_nMsgCode{};
    u8 m_id{};
    FIELDS(m_nMsgCode, m_id)
};

struct GameMsg_C2S_GetActivityMusicInfo : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMusicInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityMusicInfoRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMusicInfoRes> {
    u32 m_nMsgCode{};
    // The position is m_nIndex and not the song's id, so finding a song by id takes a search, and
    // a place has to be tested before it is used.
    std::vector<std::optional<MusicSacrificePerMusic>> m_arrayMusic; // by index; a place may be empty
    std::vector<u32> m_setExchange;
    u8 m_nDefalutCount{};
    // One method serves both reading and writing, so a change to what it records affects both
    // directions at once.
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_GetActivityMusicFinish : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMusicFinish> {
    u32 m_nMusicID;
    explicit GameMsg_C2S_GetActivityMusicFinish(u32 musicID = 0) : m_nMusicID(musicID) {}
    FIELDS(m_nMusicID)
};
struct GameMsg_S2C_GetActivityMusicFinishRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMusicFinishRes> {
    u32 m_nMsgCode{};
    // Finds the song that m_nFinishCount belongs to. It is an id, so it cannot be used as a
    // position in m_arrayMusic.
    u32 m_nMusicID{};
    u8 m_nFinishCount{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nMsgCode, m_nMusicID, m_nFinishCount, m_listItems)
};

struct GameMsg_C2S_GetActivityMusicBuy : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMusicBuy> {
    u32 m_nMusicID;
    u8 m_nCount;
    explicit GameMsg_C2S_GetActivityMusicBuy(u32 musicId = 0, u8 count = 0) : m_nMusicID(musicId), m_nCount(count) {}
    FIELDS(m_nMusicID, m_nCount)
};
struct GameMsg_S2C_GetActivityMusicBuyRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMusicBuyRes> {
    u32 m_nMsgCode{};
    u32 m_nMusicID{};
    // A total, while the request's m_nCount is what to buy now: after buying 2 and then 3 it would
    // be 5, so it must not be added to an earlier count.
    u8 m_nTotalBuyCount{};
    FIELDS(m_nMsgCode, m_nMusicID, m_nTotalBuyCount)
};

struct GameMsg_C2S_GetActivityMusicExchange : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityMusicExchange> {
    // A u16 here and in the reply, while m_setExchange holds u32; it widens without loss when it
    // is looked up there.
    u16 m_nId;
    explicit GameMsg_C2S_GetActivityMusicExchange(u16 exchangeId = 0) : m_nId(exchangeId) {}
    FIELDS(m_nId)
};
struct GameMsg_S2C_GetActivityMusicExchangeRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityMusicExchangeRes> {
    u32 m_nMsgCode{};
    // Matches the request's m_nId under another name.
    u16 m_nExchangeID{};
    FIELDS(m_nMsgCode, m_nExchangeID)
};

struct GameMsg_C2S_GetActivityOldPlayer : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityOldPlayer> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityOldPlayerRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityOldPlayerRes> {
    u32 m_nMsgCode{};
    u8 m_nNum{};
    std::vector<u8> m_setRecord;
    FIELDS(m_nMsgCode, m_nNum, m_setRecord)
};

struct GameMsg_C2S_GetActivityOldPlayerReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityOldPlayerReward> {
    u8 m_nDay;
    explicit GameMsg_C2S_GetActivityOldPlayerReward(u8 days = 0) : m_nDay(days) {}
    FIELDS(m_nDay)
};
struct GameMsg_S2C_GetActivityOldPlayerRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityOldPlayerRewardRes> {
    u32 m_nMsgCode{};
    u8 m_nDay{};
    FIELDS(m_nMsgCode, m_nDay)
};

struct GameMsg_C2S_GetActivityWishPool : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityWishPool> {
    NO_FIELDS
};
struct GameMsg_S2C_GetActivityWishPoolRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityWishPoolRes> {
    u32 m_nMsgCode{};
    OrderedMap<u32, u16> m_mapWish;
    // A plain vector: search it before adding an id, or the same one can stand in it twice.
    std::vector<u8> m_setRecord;
    FIELDS(m_nMsgCode, m_mapWish, m_setRecord)
};

// Wish pool rewards have a request and a record list of their own, apart from the day and bottle
// rewards of the wish activity above.
struct GameMsg_C2S_GetActivityWishPoolReward : ClientMsg<ActivityMsgType::MSG_C2S_GetActivityWishPoolReward> {
    u8 m_nID;
    explicit GameMsg_C2S_GetActivityWishPoolReward(u8 id = 0) : m_nID(id) {}
    FIELDS(m_nID)
};
struct GameMsg_S2C_GetActivityWishPoolRewardRes : ServerMsg<ActivityMsgType::MSG_S2C_GetActivityWishPoolRewardRes> {
    u32 m_nMsgCode{};
    u8 m_nID{};
    FIELDS(m_nMsgCode, m_nID)
};

} // namespace GMClient
