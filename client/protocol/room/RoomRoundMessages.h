/*
 * Carries a dance round between client and server, from the request to start, through loading,
 * votes and round marks, to rewards and results. ClientMsg types go to the server and ServerMsg
 * types come back, and FIELDS lists what is recorded. The key for signing marks arrives with
 * GameMsg_S2C_Preparing or GameMsg_S2C_DancePartyPrepareMatch, so one of these has to come before
 * the first signed GameMsg_C2S_SyncRoundMark.
 */
#pragma once
#include "client/protocol/room/RoomMsgType.h"
#include "client/protocol/room/RoomRecords.h"

namespace GMClient {

// Values count up from 0 in this order, so Success is 0 and TeamPlayerNumNotEqual is 6. A value
// put in the middle would renumber those after it, and both ends must agree on the numbers.
ENUM(ERequestToStartRes, u8, ERequestToStartRes_Success, ERequestToStartRes_NotInRoom, ERequestToStartRes_NoPrivilege,
    ERequestToStartRes_InDancing, ERequestToStartRes_NotAllReady, ERequestToStartRes_NotEnoughDancer,
    ERequestToStartRes_TeamPlayerNumNotEqual)
ENUM(EDancingRewardType, u8, EDancingRewardType_Stars, EDancingRewardType_StarSign, EDancingRewardType_Sprite)

struct GameMsg_C2S_RequestToStart : ClientMsg<RoomMsgType::MSG_C2S_RequestToStart> {
    NO_FIELDS
};
struct GameMsg_S2C_RequestToStartFail : ServerMsg<RoomMsgType::MSG_S2C_RequestToStartFail> {
    // Starts as 0, which is the Success value, so it says nothing about a failure until the
    // message has been read.
    ERequestToStartRes m_nRes{};
    FIELDS(m_nRes)
};

struct GameMsg_S2C_Preparing : ServerMsg<RoomMsgType::MSG_S2C_Preparing> {
    DanceInfo m_info;
    Secret<std::string> m_strCheckCode; // the key of this round's marks
    FIELDS(m_info, m_strCheckCode)
};

struct GameMsg_C2S_PreparingProgress : ClientMsg<RoomMsgType::MSG_C2S_PreparingProgress> {
    u8 m_nRate{}; // percent
    FIELDS(m_nRate)
};
// Passes on a dancer's loading progress. The client's own message has no role id, so this one adds
// it to tell the dancers apart.
struct GameMsg_S2C_PreparingProgress : ServerMsg<RoomMsgType::MSG_S2C_PreparingProgress> {
    u32 m_nRoleID{};
    u8 m_nRate{}; // percent
    FIELDS(m_nRoleID, m_nRate)
};

struct GameMsg_C2S_WaitToStart : ClientMsg<RoomMsgType::MSG_C2S_WaitToStart> {
    NO_FIELDS
};

struct GameMsg_S2C_EnterDancingScene : ServerMsg<RoomMsgType::MSG_S2C_EnterDancingScene> {
    bool m_bVoteOpen{};
    FIELDS(m_bVoteOpen)
};

struct GameMsg_S2C_StartDancing : ServerMsg<RoomMsgType::MSG_S2C_StartDancing> {
    NO_FIELDS
};

struct GameMsg_C2S_DancingVote : ClientMsg<RoomMsgType::MSG_C2S_DancingVote> {
    u32 m_nTargetRoleID{};
    FIELDS(m_nTargetRoleID)
};

struct GameMsg_S2C_NotifyDancingVote : ServerMsg<RoomMsgType::MSG_S2C_NotifyDancingVote> {
    u32 m_nUpdateRoleID{};
    FIELDS(m_nUpdateRoleID)
};

/// The marks of one round of notes, signed with the round's check code.
struct GameMsg_C2S_SyncRoundMark : ClientMsg<RoomMsgType::MSG_C2S_SyncRoundMark> {
    // Part of the signed text, so the same marks sent for another round get another tag.
    u16 m_nRound{};
    i32 m_nMark{};
    bool m_bAllBurst{};
    // Tag() walks this list from front to back, so the order of the entries changes the tag, not
    // just their values.
    std::vector<RankMark> m_lstRoundRank;
    // Has to be filled in before the message is written, because Tag() hashes it first. An empty
    // code still produces a tag, made from the marks alone.
    Secret<std::string> m_strMD5Code; // the check code; it never travels
    // Writing overwrites it, so a value set by hand is lost. Reading leaves the received tag here,
    // and Tag() can then work out the expected one once m_strMD5Code is set.
    std::string m_strTag; // what travels in its place
    void Fields(Archive& archive) override;

    std::string Tag() const; // what m_strTag must be
};
// Tells how one dancer's round went. It has a single m_nKeyRank, where the client's message lists
// a RankMark for each entry.
struct GameMsg_S2C_SyncRoundMark : ServerMsg<RoomMsgType::MSG_S2C_SyncRoundMark> {
    u32 m_nRoleID{};
    u16 m_nRound{};
    u8 m_nKeyRank{};
    u16 m_nCurCombo{};
    u16 m_nLoveHeart{}; // gained by this round
    i32 m_nMark{}; // the dancer's total so far
    FIELDS(m_nRoleID, m_nRound, m_nKeyRank, m_nCurCombo, m_nLoveHeart, m_nMark)
};

struct GameMsg_C2S_UpdateEffect : ClientMsg<RoomMsgType::MSG_C2S_UpdateEffect> {
    u8 m_nEffectLv{};
    FIELDS(m_nEffectLv)
};
struct GameMsg_S2C_UpdateEffect : ServerMsg<RoomMsgType::MSG_S2C_UpdateEffect> {
    u32 m_nRoleID{};
    u8 m_nEffectLv{};
    FIELDS(m_nRoleID, m_nEffectLv)
};

struct GameMsg_C2S_WaitToEnd : ClientMsg<RoomMsgType::MSG_C2S_WaitToEnd> {
    NO_FIELDS
};

struct GameMsg_S2C_DancingReward : ServerMsg<RoomMsgType::MSG_S2C_DancingReward> {
    EDancingRewardType m_nType{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nType, m_listItems)
};

struct GameMsg_S2C_EndDancing : ServerMsg<RoomMsgType::MSG_S2C_EndDancing> {
    std::vector<DancingResult> m_listResult;
    FIELDS(m_listResult)
};

struct GameMsg_C2S_QuitHalfway : ClientMsg<RoomMsgType::MSG_C2S_QuitHalfway> {
    NO_FIELDS
};
struct GameMsg_S2C_QuitHalfway : ServerMsg<RoomMsgType::MSG_S2C_QuitHalfway> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};

// Holds a list, so one message can name several players.
struct GameMsg_S2C_NotifyDancingKick : ServerMsg<RoomMsgType::MSG_S2C_NotifyDancingKick> {
    std::vector<u32> m_listPlayers;
    FIELDS(m_listPlayers)
};

struct GameMsg_S2C_DancingTargetResult : ServerMsg<RoomMsgType::MSG_S2C_DancingTargetResult> {
    bool m_bOverTarget{};
    FIELDS(m_bOverTarget)
};

struct GameMsg_S2C_SyncStarSignBossInfo : ServerMsg<RoomMsgType::MSG_S2C_SyncStarSignBossInfo> {
    // These are S2CRankMark records, not the RankMark that the client sends and signs, so the two
    // lists can't be swapped.
    std::vector<S2CRankMark> listRankMark;
    u8 m_nRewardRate{};
    FIELDS(listRankMark, m_nRewardRate)
};

struct GameMsg_C2S_DancePartyApplyMatch : ClientMsg<RoomMsgType::MSG_C2S_DancePartyApplyMatch> {
    NO_FIELDS
};

struct GameMsg_C2S_DancePartyCancelMatch : ClientMsg<RoomMsgType::MSG_C2S_DancePartyCancelMatch> {
    NO_FIELDS
};

// Prepares a matched party round in a single message: the room, the scene, music, mode and level
// as separate fields, and the key. GameMsg_S2C_Preparing has a DanceInfo and no room.
struct GameMsg_S2C_DancePartyPrepareMatch : ServerMsg<RoomMsgType::MSG_S2C_DancePartyPrepareMatch> {
    RoomInfo m_RoomInfo;
    u8 m_chPlayScene{};
    i16 m_nPlayMusic{};
    u8 m_chPlayMode{};
    u8 m_chPlayLevel{};
    Secret<std::string> m_strCheckKey; // the key of this round's marks
    FIELDS(m_RoomInfo, m_chPlayScene, m_nPlayMusic, m_chPlayMode, m_chPlayLevel, m_strCheckKey)
};

} // namespace GMClient
