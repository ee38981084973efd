/*
 * Defines the messages for fishing, for keeping fish in an aquarium and for visiting the aquariums
 * of kin. A catch takes two exchanges: StartFishing learns the fish and the moment of its bite,
 * and EndFishing reports whether the player pulled in time. Messages about a kind of fish use a
 * 32-bit type, those about one fish in an aquarium its 64-bit id; the two must not be mixed up.
 */
#pragma once
#include "client/protocol/pets/FishRecords.h"

namespace GMClient {

// Runs on from 13568: GetFish is 13569, its answer 13570. Requests are odd and answers even up to
// CollectRes, 13598; Daily, which has no request, takes 13599. Add new names at the end, since one
// put in between would renumber all that follow.
ENUM(FishMsgType, u16, MSG_FISH_BEGIN = 13568, MSG_C2S_GetFish, MSG_S2C_GetFishRes, MSG_C2S_FishHandbook, MSG_S2C_FishHandbookRes,
    MSG_C2S_StartFishing, MSG_S2C_StartFishingRes, MSG_C2S_EndFishing, MSG_S2C_EndFishingRes, MSG_C2S_ExtendAquarium,
    MSG_S2C_ExtendAquariumRes, MSG_C2S_IntoAquarium, MSG_S2C_IntoAquariumRes, MSG_C2S_SendFamily, MSG_S2C_SendFamilyRes,
    MSG_C2S_Recycle, MSG_S2C_RecycleRes, MSG_C2S_Exchange, MSG_S2C_ExchangeRes, MSG_C2S_DeleteAquarium, MSG_S2C_DeleteAquariumRes,
    MSG_C2S_Feed, MSG_S2C_FeedRes, MSG_C2S_Eat, MSG_S2C_EatRes, MSG_C2S_Reward, MSG_S2C_RewardRes, MSG_C2S_Visit,
    MSG_S2C_VisitRes, MSG_C2S_Collect, MSG_S2C_CollectRes, MSG_S2C_Daily)

struct GameMsg_C2S_GetFish : ClientMsg<FishMsgType::MSG_C2S_GetFish> {
    NO_FIELDS
};
struct GameMsg_S2C_GetFishRes : ServerMsg<FishMsgType::MSG_S2C_GetFishRes> {
    u32 m_nMsgCode{};
    // The player's whole fish state: capacity, handbook, aquarium and the kin already served.
    RoleFish m_fish;
    FIELDS(m_nMsgCode, m_fish)
};

struct GameMsg_C2S_FishHandbook : ClientMsg<FishMsgType::MSG_C2S_FishHandbook> {
    u32 m_nFishType{};
    FIELDS(m_nFishType)
};
// Adds no field to its base and does not repeat the fish type, so a handler that needs it must
// keep it from the request.
struct GameMsg_S2C_FishHandbookRes : ResultMsg<FishMsgType::MSG_S2C_FishHandbookRes> {};

// The bait is an item type, and the scene is signed, unlike the other ids of the exchange.
struct GameMsg_C2S_StartFishing : ClientMsg<FishMsgType::MSG_C2S_StartFishing> {
    u32 m_nBaitType{}; // the bait
    i32 m_nSceneID{};
    FIELDS(m_nBaitType, m_nSceneID)
};
struct GameMsg_S2C_StartFishingRes : ServerMsg<FishMsgType::MSG_S2C_StartFishingRes> {
    u32 m_nMsgCode{};
    u32 m_nFishType{}; // what will bite
    // Counts from the cast and is no clock time; one byte limits the wait to 255 seconds.
    u8 m_nSecond{}; // and when, after the cast
    FIELDS(m_nMsgCode, m_nFishType, m_nSecond)
};

// Closes the fishing begun by StartFishing, also when the fish got away: then the flag stays
// false.
struct GameMsg_C2S_EndFishing : ClientMsg<FishMsgType::MSG_C2S_EndFishing> {
    bool m_bGetFish{}; // pulled in time
    FIELDS(m_bGetFish)
};
struct GameMsg_S2C_EndFishingRes : ServerMsg<FishMsgType::MSG_S2C_EndFishingRes> {
    u32 m_nMsgCode{};
    u32 m_nFishType{};
    FIELDS(m_nMsgCode, m_nFishType)
};

struct GameMsg_C2S_ExtendAquarium : ClientMsg<FishMsgType::MSG_C2S_ExtendAquarium> {
    // A total and not an increase: to go from 10 places to 12, send 12.
    u8 m_nCapacity{}; // the new one
    FIELDS(m_nCapacity)
};
struct GameMsg_S2C_ExtendAquariumRes : ServerMsg<FishMsgType::MSG_S2C_ExtendAquariumRes> {
    u32 m_nMsgCode{};
    // The capacity now in force, of the same width as RoleFish::m_nCurCapacity, so it can be
    // assigned directly.
    u8 m_nCurCapacity{};
    FIELDS(m_nMsgCode, m_nCurCapacity)
};

struct GameMsg_C2S_IntoAquarium : ClientMsg<FishMsgType::MSG_C2S_IntoAquarium> {
    RewardItemElem m_fish;
    FIELDS(m_fish)
};
struct GameMsg_S2C_IntoAquariumRes : ServerMsg<FishMsgType::MSG_S2C_IntoAquariumRes> {
    u32 m_nMsgCode{};
    // Fish outside the aquarium are items with a type and a count; here they come back as single
    // records, each with the id that feeding, rewards and removal need.
    std::vector<FishInfo> m_listFish;
    FIELDS(m_nMsgCode, m_listFish)
};

struct GameMsg_C2S_SendFamily : ClientMsg<FishMsgType::MSG_C2S_SendFamily> {
    u32 m_nFamilyID{}; // the kin member
    u32 m_nFishType{};
    FIELDS(m_nFamilyID, m_nFishType)
};
// Names neither the kin member nor the fish; RoleFish::m_setSend is where the list of those served
// is kept.
struct GameMsg_S2C_SendFamilyRes : ResultMsg<FishMsgType::MSG_S2C_SendFamilyRes> {};

/// Turns fish into rewards.
struct GameMsg_C2S_Recycle : ClientMsg<FishMsgType::MSG_C2S_Recycle> {
    RewardItemElem m_fish;
    FIELDS(m_fish)
};
struct GameMsg_S2C_RecycleRes : ServerMsg<FishMsgType::MSG_S2C_RecycleRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_listRewards)
};

struct GameMsg_C2S_Exchange : ClientMsg<FishMsgType::MSG_C2S_Exchange> {
    u8 m_nExchangeID{};
    FIELDS(m_nExchangeID)
};
struct GameMsg_S2C_ExchangeRes : ServerMsg<FishMsgType::MSG_S2C_ExchangeRes> {
    u32 m_nMsgCode{};
    // Repeated from the request, so that the handler knows which exchange has gone through.
    u8 m_nExchangeID{};
    FIELDS(m_nMsgCode, m_nExchangeID)
};

// Takes the id of a single fish, so others of the same type stay.
struct GameMsg_C2S_DeleteAquarium : ClientMsg<FishMsgType::MSG_C2S_DeleteAquarium> {
    i64 m_nFishID{};
    FIELDS(m_nFishID)
};
struct GameMsg_S2C_DeleteAquariumRes : ServerMsg<FishMsgType::MSG_S2C_DeleteAquariumRes> {
    u32 m_nMsgCode{};
    i64 m_nFishID{};
    FIELDS(m_nMsgCode, m_nFishID)
};

/// Puts food into an aquarium.
struct GameMsg_C2S_Feed : ClientMsg<FishMsgType::MSG_C2S_Feed> {
    // Whose aquarium it is. The answer repeats it, which lets a handler tell the player's own from
    // one being visited.
    u32 m_nOwnerID{};
    RewardItemElem m_feed;
    FIELDS(m_nOwnerID, m_feed)
};
struct GameMsg_S2C_FeedRes : ServerMsg<FishMsgType::MSG_S2C_FeedRes> {
    u32 m_nMsgCode{};
    u32 m_nOwnerID{};
    FIELDS(m_nMsgCode, m_nOwnerID)
};

/// A fish takes a piece of that food.
struct GameMsg_C2S_Eat : ClientMsg<FishMsgType::MSG_C2S_Eat> {
    u32 m_nOwnerID{};
    i64 m_nFishID{};
    FIELDS(m_nOwnerID, m_nFishID)
};
// Owner and fish id together lead to the FishInfo that the added value belongs to.
struct GameMsg_S2C_EatRes : ServerMsg<FishMsgType::MSG_S2C_EatRes> {
    u32 m_nMsgCode{};
    u32 m_nOwnerID{};
    i64 m_nFishID{};
    // An increase, unlike the totals in other answers: add it to FishInfo::m_nHungary, which goes
    // up to 100. With 95 and 10, the sum has to be capped.
    u8 m_nAddValue{}; // of satiety
    FIELDS(m_nMsgCode, m_nOwnerID, m_nFishID, m_nAddValue)
};

// Needs no owner, unlike Collect, which names the kin member as well as the fish.
struct GameMsg_C2S_Reward : ClientMsg<FishMsgType::MSG_C2S_Reward> {
    i64 m_nFishID{};
    FIELDS(m_nFishID)
};
struct GameMsg_S2C_RewardRes : ServerMsg<FishMsgType::MSG_S2C_RewardRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_rewards;
    FIELDS(m_nMsgCode, m_rewards)
};

struct GameMsg_C2S_Visit : ClientMsg<FishMsgType::MSG_C2S_Visit> {
    u32 m_nFamilyID{}; // the kin member
    FIELDS(m_nFamilyID)
};
struct GameMsg_S2C_VisitRes : ServerMsg<FishMsgType::MSG_S2C_VisitRes> {
    u32 m_nMsgCode{};
    // Shows less than RoleFish does: the owner and the fish, without capacity or handbook.
    OtherRolerFish m_fish;
    FIELDS(m_nMsgCode, m_fish)
};

struct GameMsg_C2S_Collect : ClientMsg<FishMsgType::MSG_C2S_Collect> {
    u32 m_nFamilyID{}; // the kin member
    i64 m_nFishID{};
    FIELDS(m_nFamilyID, m_nFishID)
};
struct GameMsg_S2C_CollectRes : ServerMsg<FishMsgType::MSG_S2C_CollectRes> {
    // Brings the rewards alone. The drop list and the collecting times in FishInfo are not part of
    // it.
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_listRewards)
};

/// An event for the player's daily log.
struct GameMsg_S2C_Daily : ServerMsg<FishMsgType::MSG_S2C_Daily> {
    // Role and target are signed here, though the other fish messages keep player ids unsigned;
    // mind the conversion when comparing them.
    i32 m_nRoleID{};
    i32 m_nTargetID{};
    u32 m_nItemType{};
    i32 m_nItemNum{};
    // Starts as EFishDailyAction_None, value 0, until the message is read.
    EFishDailyAction m_nAction{};
    FIELDS(m_nRoleID, m_nTargetID, m_nItemType, m_nItemNum, m_nAction)
};

} // namespace GMClient
