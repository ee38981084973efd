/*
 * Holds the messages of the dance group's hall: signing, drawing lots, working on facilities,
 * throwing and picking up soap, and voting. Requests go out as ClientMsg, and their answers bring
 * a result code or, for the votes, the list itself. GameMsg_S2C_DanceGroup_SyncFacility keeps the
 * day's counts by operation, and its small methods turn them into what the hall needs to know. Two
 * answers have a body that FIELDS can't express, so they define Fields themselves.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/social/DanceGroupMsgType.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {

/// A soap that somebody threw into the hot spring, with a few words.
struct DanceGroupSoapData {
    u32 m_nRoleID{};
    std::string m_strName;
    u8 m_nSex{};
    u8 m_nSoapLv{};
    std::string m_strContent;
    // m_strName stands in both lists, as a name and as a field; m_strContent is only a field,
    // although it is text too.
    NAMES_AND_FIELDS((m_strName), m_nRoleID, m_strName, m_nSex, m_nSoapLv, m_strContent)
};

struct VoteInfo {
    u32 nRoleId{};
    u16 nVotes{};
    u32 nVotedTime{}; // orders candidates with equal votes
    FIELDS(nRoleId, nVotes, nVotedTime)
};

/// How often a member has worked on each facility today, and when he last did. No message carries it.
struct DanceGroupFacilityData {
    u8 m_nBuildCount{};
    u32 m_nBuildTime{};
    u32 m_nSignTime{};
    u8 m_nGrowCount{};
    u32 m_nGrowTime{};
    u8 m_nCleanCount{};
    u32 m_nCleanTime{};
    FIELDS(m_nBuildCount, m_nBuildTime, m_nSignTime, m_nGrowCount, m_nGrowTime, m_nCleanCount, m_nCleanTime)
};

/// What the player has done in the hall today.
struct GameMsg_S2C_DanceGroup_SyncFacility : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_SyncFacility> {
    OrderedMap<EDanceGroupOperationType, u8> m_mapData;
    FIELDS(m_mapData)

    u8 Count(EDanceGroupOperationType operation) const
    {
        // Find gives null for an operation without an entry, which counts as not done. An empty
        // map therefore yields 0 for each operation.
        const u8* count = m_mapData.Find(operation);
        return count ? *count : 0;
    }
    // In spite of the m_ prefix, this and the next ones are methods that look into m_mapData at
    // each call. With no entry for signing, or an entry of 0, the player can sign; with 1 he
    // can't.
    bool m_bCanSign() const { return Count(EDanceGroupOperationType::EDanceGroupOperationType_Sign) == 0; }
    u8 m_nBuildCount() const { return Count(EDanceGroupOperationType::EDanceGroupOperationType_MainBase); }
    u8 m_nTreeGrowCount() const { return Count(EDanceGroupOperationType::EDanceGroupOperationType_Tree); }
    u8 m_nSpringCleanCount() const { return Count(EDanceGroupOperationType::EDanceGroupOperationType_Spring); }
    u8 m_nThrowSoapCount() const { return Count(EDanceGroupOperationType::EDanceGroupOperationType_ThrowSoap); }
    u8 m_nPickUpSoapCount() const { return Count(EDanceGroupOperationType::EDanceGroupOperationType_PickUpSoap); }
};

struct GameMsg_C2S_DanceGroup_Sign : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Sign> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_SignRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_SignRes> {};

struct GameMsg_C2S_DanceGroup_DrawLots : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_DrawLots> {
    u8 m_nCount{};
    FIELDS(m_nCount)
};
struct GameMsg_S2C_DanceGroup_DrawLotsRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_DrawLotsRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listItems; // its count has a sign; below 0 there are none
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_DanceGroup_UpdateFacility : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_UpdateFacility> {
    EDanceGroupFacilityType m_nFacilityType{};
    u8 m_nLevel{}; // which of the options, not the level
    FIELDS(m_nFacilityType, m_nLevel)
};
// The new level and the contributions aren't part of this answer; they come in
// GameMsg_S2C_DanceGroup_NotifyUpdateFacility.
struct GameMsg_S2C_DanceGroup_UpdateFacilityRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_UpdateFacilityRes> {};

struct GameMsg_S2C_DanceGroup_NotifyUpdateFacility : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyUpdateFacility> {
    EDanceGroupFacilityType m_nFacilityType{};
    // The level itself, and a u16, unlike the u8 of the same name in the request.
    u16 m_nLevel{};
    u32 m_nExp{};
    u32 m_nRoleID{}; // who contributed, and his contributions now
    u32 m_nBuild{};
    u32 m_nBuildTime{};
    u32 m_nTotalBuild{};
    FIELDS(m_nFacilityType, m_nLevel, m_nExp, m_nRoleID, m_nBuild, m_nBuildTime, m_nTotalBuild)
};

struct GameMsg_C2S_DanceGroup_ThrowSoap : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_ThrowSoap> {
    u8 m_nSoapLv{};
    std::string m_strContent;
    FIELDS(m_nSoapLv, m_strContent)
};
struct GameMsg_S2C_DanceGroup_ThrowSoapRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_ThrowSoapRes> {};

struct GameMsg_C2S_DanceGroup_PickUpSoap : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_PickUpSoap> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_PickUpSoapRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_PickUpSoapRes> {
    u32 m_nMsgCode{};
    DanceGroupSoapData m_soap; // these travel only with success
    std::vector<RewardItemElem> m_listItems;
    void Fields(Archive& archive) override
    {
        // The code has to go through the archive first, because while reading the condition below
        // tests the value that has just arrived. After a code of 5, say, nothing more is read, and
        // m_soap and m_listItems keep what they held, which in a new message is empty.
        archive.Record("m_nMsgCode", m_nMsgCode);
        if (m_nMsgCode == 0)
            archive.Record("m_soap, m_listItems", m_soap, m_listItems);
    }
};

// The enumerators of this request and its answer say Voting, not Vote.
struct GameMsg_C2S_DanceGroup_Vote : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Voting> {
    u32 m_nRoleId{};
    FIELDS(m_nRoleId)
};
struct GameMsg_S2C_DanceGroup_VoteRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_VotingRes> {
    u32 m_nMsgCode{};
    u32 m_nRoleId{};
    FIELDS(m_nMsgCode, m_nRoleId)
};

// Asks for the whole list at once; there is no page to choose.
struct GameMsg_C2S_DanceGroup_RequestVotes : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_RequestVotes> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_RequestVotesRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_RequestVotesRes> {
    u32 m_nOpenTime{};
    u32 m_nVotingRoleId{};
    std::vector<VoteInfo> voteList;
    FIELDS(m_nOpenTime, m_nVotingRoleId, voteList)
};

} // namespace GMClient
