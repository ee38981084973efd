/*
 * Carries the course of a party in a room: its start, the wish game with its reward pool,
 * bullet-screen texts and the flyer. The requests name the party by m_nPartyID, except PartyStart,
 * which has no fields. CPartyGameInfo is shared by two messages: NotifyPartyGameStart brings it
 * when a game starts, and NotifyPartyPlayer as part of the party's present state.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/SharedRecords.h"
#include "client/protocol/room/RoomMsgType.h"

namespace GMClient {

struct CPartyGameInfo {
    u32 m_nPartyID{};
    u32 m_nRewardGold{}; // in the pool
    u32 m_nRewardGem{}; // in the pool
    u32 m_nGameStartTime{};
    u32 m_nGameEndTime{};
    u32 m_nTargetID{}; // the two blessed players
    u32 m_nOtherID{};
    FIELDS(m_nPartyID, m_nRewardGold, m_nRewardGem, m_nGameStartTime, m_nGameEndTime, m_nTargetID, m_nOtherID)
};

struct GameMsg_C2S_PartyStart : ClientMsg<RoomMsgType::MSG_C2S_PartyStart> {
    NO_FIELDS
};
struct GameMsg_S2C_PartyStartRes : ResultMsg<RoomMsgType::MSG_S2C_PartyStartRes> {};

struct GameMsg_S2C_NotifyPartyStart : ServerMsg<RoomMsgType::MSG_S2C_NotifyPartyStart> {
    u32 m_nPartyID{};
    u32 m_nStartTime{};
    FIELDS(m_nPartyID, m_nStartTime)
};

// Gold and gems are separate amounts, as they are in the pool that CPartyGameInfo reports.
struct GameMsg_C2S_PartyGameStart : ClientMsg<RoomMsgType::MSG_C2S_PartyGameStart> {
    u32 m_nPartyID{};
    u32 m_nGold{};
    u32 m_nGem{};
    FIELDS(m_nPartyID, m_nGold, m_nGem)
};
struct GameMsg_S2C_PartyGameStartRes : ServerMsg<RoomMsgType::MSG_S2C_PartyGameStartRes> {
    u32 m_nMsgCode{};
    u32 m_nPartyID{};
    FIELDS(m_nMsgCode, m_nPartyID)
};

struct GameMsg_S2C_NotifyPartyGameStart : ServerMsg<RoomMsgType::MSG_S2C_NotifyPartyGameStart> {
    CPartyGameInfo m_PartyGameInfo;
    FIELDS(m_PartyGameInfo)
};

struct GameMsg_C2S_PartyGameWish : ClientMsg<RoomMsgType::MSG_C2S_PartyGameWish> {
    u32 m_nPartyID{};
    u32 m_nTargetID{};
    FIELDS(m_nPartyID, m_nTargetID)
};
// To be read beside NotifyPartyGameWish: with m_nTotalValue 12 here and m_nMaxValue 20 there, the
// asker is 8 behind the leader.
struct GameMsg_S2C_PartyGameWishRes : ServerMsg<RoomMsgType::MSG_S2C_PartyGameWishRes> {
    u32 m_nMsgCode{};
    u32 m_nTotalValue{}; // the asker's wishes
    FIELDS(m_nMsgCode, m_nTotalValue)
};

/// Who leads the wishes now.
struct GameMsg_S2C_NotifyPartyGameWish : ServerMsg<RoomMsgType::MSG_S2C_NotifyPartyGameWish> {
    u32 m_nMaxRoleID{};
    u32 m_nMaxValue{};
    FIELDS(m_nMaxRoleID, m_nMaxValue)
};

// Adds no fields to ResultMsg, so the leader has to be known from the wishes told before.
struct GameMsg_S2C_NotifyPartyGameEnd : ResultMsg<RoomMsgType::MSG_S2C_NotifyPartyGameEnd> {};

struct GameMsg_C2S_PartyBulletScreen : ClientMsg<RoomMsgType::MSG_C2S_PartyBulletScreen> {
    u32 m_nPartyID{};
    u8 m_nType{};
    u32 m_nCost{};
    std::string m_strContent;
    FIELDS(m_nPartyID, m_nType, m_nCost, m_strContent)
};
// Repeats type and cost but not the text, which comes with the notification.
struct GameMsg_S2C_PartyBulletScreenRes : ServerMsg<RoomMsgType::MSG_S2C_PartyBulletScreenRes> {
    u32 m_nMsgCode{};
    u8 m_nType{};
    u32 m_nCost{};
    FIELDS(m_nMsgCode, m_nType, m_nCost)
};

// Brings the sender's name and sex along, so the text can be shown without looking the player up.
struct GameMsg_S2C_NotifyPartyBulletScreen : ServerMsg<RoomMsgType::MSG_S2C_NotifyPartyBulletScreen> {
    u32 m_nSenderID{};
    u8 m_nSex{};
    u8 m_nType{};
    u32 m_nCost{};
    std::string m_strSenderName;
    std::string m_strContent;
    // The name is given twice: in brackets as a name, and in the list at its place among the
    // fields.
    NAMES_AND_FIELDS((m_strSenderName), m_nSenderID, m_nSex, m_nType, m_nCost, m_strSenderName, m_strContent)
};

// Joins in one message what NotifyPartyGameStart, NotifyPartyFly and NotifyPartyStart tell singly.
struct GameMsg_S2C_NotifyPartyPlayer : ServerMsg<RoomMsgType::MSG_S2C_NotifyPartyPlayer> {
    CPartyGameInfo m_PartyGameInfo;
    u32 m_nFlyerID{}; // who rides the flyer
    u32 m_nFlyerStartTime{};
    u32 m_nPartyStartTime{}; // 0: not started yet
    FIELDS(m_PartyGameInfo, m_nFlyerID, m_nFlyerStartTime, m_nPartyStartTime)
};

struct GameMsg_C2S_PartyFly : ClientMsg<RoomMsgType::MSG_C2S_PartyFly> {
    u32 m_nPartyID{};
    FIELDS(m_nPartyID)
};
struct GameMsg_S2C_PartyFlyRes : ResultMsg<RoomMsgType::MSG_S2C_PartyFlyRes> {};

struct GameMsg_S2C_NotifyPartyFly : ServerMsg<RoomMsgType::MSG_S2C_NotifyPartyFly> {
    u32 m_nFlyerID{};
    u32 m_nFlyerStartTime{};
    FIELDS(m_nFlyerID, m_nFlyerStartTime)
};

} // namespace GMClient
