/*
 * Carries the exchange about a dance group's god: its level and experience, the sacrifices with
 * their stages and ranking, the prayers and the blessing. The base class binds each struct to one
 * DanceGroupMsgType, and the field list says what travels. Requests derive from ClientMsg; answers
 * derive from ResultMsg when they add no fields of their own, otherwise from ServerMsg. The Sync
 * messages and the stage reward have no request of their own here.
 */
#pragma once
#include "client/protocol/social/DanceGroupMsgType.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {

struct GameMsg_C2S_God_AddExp : ClientMsg<DanceGroupMsgType::MSG_C2S_God_AddExp> {
    u32 itemId{};
    u8 itemCount{};
    FIELDS(itemId, itemCount)
};
// Adds no level or experience; these come in GameMsg_S2C_God_SyncLevel.
struct GameMsg_S2C_God_AddExpRes : ResultMsg<DanceGroupMsgType::MSG_S2C_God_AddExpRes> {};

struct GameMsg_S2C_God_SyncLevel : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SyncLevel> {
    u16 m_nLevel{};
    u32 m_nExp{};
    FIELDS(m_nLevel, m_nExp)
};

struct GameMsg_C2S_God_Upgrade : ClientMsg<DanceGroupMsgType::MSG_C2S_God_Upgrade> {
    NO_FIELDS
};
struct GameMsg_S2C_God_UpgradeRes : ResultMsg<DanceGroupMsgType::MSG_S2C_God_UpgradeRes> {};

struct GameMsg_S2C_God_SyncID : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SyncID> {
    u8 m_nNewGodId{};
    FIELDS(m_nNewGodId)
};

struct GameMsg_C2S_God_GetSacrificeInfo : ClientMsg<DanceGroupMsgType::MSG_C2S_God_GetSacrificeInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_God_GetSacrificeInfoRes : ServerMsg<DanceGroupMsgType::MSG_S2C_God_GetSacrificeInfoRes> {
    GodSacrificeInfo info;
    u8 m_nCount{}; // attempts left
    u8 m_nBuyCount{}; // attempts bought
    u32 m_nFirstRoleId{}; // who leads the ranking; 0: nobody
    u32 m_nFirstValue{};
    FIELDS(info, m_nCount, m_nBuyCount, m_nFirstRoleId, m_nFirstValue)
};

// Refreshes only the GodSacrificeInfo. The attempts and the leader of the ranking come with
// GameMsg_S2C_God_GetSacrificeInfoRes.
struct GameMsg_S2C_God_SyncSacrificeInfo : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SyncSacrificeInfo> {
    GodSacrificeInfo info;
    FIELDS(info)
};

struct GameMsg_C2S_God_GetSacrificeRank : ClientMsg<DanceGroupMsgType::MSG_C2S_GodSacrificeRank> {
    u16 m_nPage{};
    u8 m_nCount{};
    FIELDS(m_nPage, m_nCount)
};
struct GameMsg_S2C_God_GetSacrificeRankRes : ServerMsg<DanceGroupMsgType::MSG_S2C_GodSacrificeRankRes> {
    u8 m_nGodId{};
    u16 m_nMyRank{};
    // Names the page that list belongs to, so a client that has asked for several pages can tell
    // the answers apart.
    u16 m_nPage{};
    u16 m_nTotalCount{};
    std::vector<SacrificeRankInfo> list;
    FIELDS(m_nGodId, m_nMyRank, m_nPage, m_nTotalCount, list)
};

struct GameMsg_C2S_God_BuySacrificeCount : ClientMsg<DanceGroupMsgType::MSG_C2S_God_BuySacrificeCount> {
    NO_FIELDS
};
// Both counters travel whatever m_nMsgCode says, as the field list has no condition; a reader
// takes all three fields after a failure too.
struct GameMsg_S2C_God_BuySacrificeCountRes : ServerMsg<DanceGroupMsgType::MSG_S2C_God_BuySacrificeCountRes> {
    u32 m_nMsgCode{};
    u8 m_nCount{}; // attempts left
    u8 m_nBuyCount{}; // attempts bought
    FIELDS(m_nMsgCode, m_nCount, m_nBuyCount)
};

struct GameMsg_C2S_God_GetStageInfo : ClientMsg<DanceGroupMsgType::MSG_C2S_God_GetStageInfo> {
    u16 m_nStageID{};
    FIELDS(m_nStageID)
};
// Doesn't repeat m_nStageID, so the client has to remember which stage it asked about.
struct GameMsg_S2C_God_GetStageInfoRes : ServerMsg<DanceGroupMsgType::MSG_S2C_God_GetStageInfoRes> {
    std::vector<SacrificeRankInfo> list;
    bool m_bIsFete{}; // the player has held this stage's rite
    FIELDS(list, m_bIsFete)
};

struct GameMsg_C2S_God_Sacrifice : ClientMsg<DanceGroupMsgType::MSG_C2S_God_Sacrifice> {
    bool isQuick{}; // settled without the stage's dance
    u16 m_nStageID{};
    FIELDS(isQuick, m_nStageID)
};
// Has the same layout as the answer to buying attempts, so both can refresh the same two counters.
// The rewards travel separately, in GameMsg_S2C_God_SendStageReward.
struct GameMsg_S2C_God_SacrificeRes : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SacrificeRes> {
    u32 m_nMsgCode{};
    u8 m_nCount{}; // attempts left
    u8 m_nBuyCount{}; // attempts bought
    FIELDS(m_nMsgCode, m_nCount, m_nBuyCount)
};

struct GameMsg_S2C_God_SendStageReward : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SendStageReward> {
    std::vector<RewardItemElem> rewardList;
    FIELDS(rewardList)
};

struct GameMsg_C2S_God_GetPrayInfo : ClientMsg<DanceGroupMsgType::MSG_C2S_God_GetPrayInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_God_GetPrayInfoRes : ServerMsg<DanceGroupMsgType::MSG_S2C_God_GetPrayInfoRes> {
    bool m_bCanPray{};
    std::vector<u32> m_listRoleId; // who has prayed
    FIELDS(m_bCanPray, m_listRoleId)
};

struct GameMsg_C2S_God_Pray : ClientMsg<DanceGroupMsgType::MSG_C2S_God_Pray> {
    u8 m_nPrayID{}; // a row of the table of prayers
    FIELDS(m_nPrayID)
};
// Repeats m_nPrayID, so the result can be tied to its prayer without remembering the request.
struct GameMsg_S2C_God_PrayRes : ServerMsg<DanceGroupMsgType::MSG_S2C_GodPrayRes> {
    u32 m_nMsgCode{};
    u8 m_nPrayID{};
    FIELDS(m_nMsgCode, m_nPrayID)
};

struct GameMsg_S2C_God_SyncBlessRewardID : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SyncBlessRewardID> {
    bool m_bFullRewarad{};
    std::vector<u8> m_listRewardId;
    FIELDS(m_bFullRewarad, m_listRewardId)
};

struct GameMsg_S2C_God_SyncBlessPoint : ServerMsg<DanceGroupMsgType::MSG_S2C_God_SyncBlessPoint> {
    u32 m_nGodBlessPoint{};
    FIELDS(m_nGodBlessPoint)
};

} // namespace GMClient
