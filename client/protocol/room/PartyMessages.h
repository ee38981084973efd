/*
 * Covers the life of a party: looking up one's own, listing and searching others, joining, buying
 * the yacht, creating, changing or cancelling a party, adding to its rewards and inviting guests.
 * Lists and searches bring PartyBriefInfo, while the player's own party and a joined one come as
 * PartyInfo. What the client sends when it creates or changes a party is the smaller PartySetting.
 * Some answers are bare results, so the new state has to be fetched by another request.
 */
#pragma once
#include "client/protocol/room/PartyRecords.h"

namespace GMClient {

// The ids count on from 7936: Party_Info is 7937 and its answer 7938. NotifyInviteRole, 7955, has
// no request of its own, so the requests after it have even ids.
ENUM(PartyMsgType, u16, MSG_PARTY_BEGIN = 7936, MSG_C2S_Party_Info, MSG_S2C_Party_InfoRes, MSG_C2S_Party_List,
    MSG_S2C_Party_ListRes, MSG_C2S_Party_Search, MSG_S2C_Party_SearchRes, MSG_C2S_Party_Join, MSG_S2C_Party_JoinRes,
    MSG_C2S_Party_Buy, MSG_S2C_Party_BuyRes, MSG_C2S_Party_Create, MSG_S2C_Party_CreateRes, MSG_C2S_Party_Set,
    MSG_S2C_Party_SetRes, MSG_C2S_Party_Storage, MSG_S2C_Party_StorageRes, MSG_C2S_Party_InviteRole, MSG_S2C_Party_InviteRoleRes,
    MSG_S2C_Party_NotifyInviteRole, MSG_C2S_Party_InviteList, MSG_S2C_Party_InviteListRes, MSG_C2S_Party_QuickEnter,
    MSG_S2C_Party_QuickEnterRes)

/// Added to the party's rewards.
struct PartyStorageInfo {
    u32 m_nGold{};
    u32 m_nGem{};
    FIELDS(m_nGold, m_nGem)
};

/// Asks for the local player's party and yacht.
struct GameMsg_C2S_Party_Info : ClientMsg<PartyMsgType::MSG_C2S_Party_Info> {
    NO_FIELDS
};
struct GameMsg_S2C_Party_InfoRes : ServerMsg<PartyMsgType::MSG_S2C_Party_InfoRes> {
    u32 m_nMsgCode{};
    bool m_bBuy{}; // the yacht is his
    // Listed among the fields whatever the code says, so look at m_nMsgCode and the party's id
    // before relying on it.
    PartyInfo m_party;
    u32 m_nCurrRefreshTime{};
    u8 m_nCashGiftTimes{};
    u8 m_nGameTimes{};
    FIELDS(m_nMsgCode, m_bBuy, m_party, m_nCurrRefreshTime, m_nCashGiftTimes, m_nGameTimes)
};

struct GameMsg_C2S_Party_List : ClientMsg<PartyMsgType::MSG_C2S_Party_List> {
    u16 m_nPage{};
    FIELDS(m_nPage)
};
struct GameMsg_S2C_Party_ListRes : ServerMsg<PartyMsgType::MSG_S2C_Party_ListRes> {
    // Tells which page these rows belong to, so a late answer is not taken for the page now on
    // show.
    u16 m_nCurPage{};
    // Counts entries in 32 bits, while pages have 16. It need not equal the size of m_listInfo,
    // which holds one page.
    u32 m_nTotalCount{};
    std::vector<PartyBriefInfo> m_listInfo;
    FIELDS(m_nCurPage, m_nTotalCount, m_listInfo)
};

struct GameMsg_C2S_Party_Search : ClientMsg<PartyMsgType::MSG_C2S_Party_Search> {
    u32 m_nPartyID{};
    FIELDS(m_nPartyID)
};
struct GameMsg_S2C_Party_SearchRes : ServerMsg<PartyMsgType::MSG_S2C_Party_SearchRes> {
    u32 m_nMsgCode{};
    // The brief record, as in the list, so a found party can be shown in the same way as a listed
    // one.
    PartyBriefInfo m_party;
    FIELDS(m_nMsgCode, m_party)
};

struct GameMsg_C2S_Party_Join : ClientMsg<PartyMsgType::MSG_C2S_Party_Join> {
    u32 m_nPartyID{};
    FIELDS(m_nPartyID)
};
struct GameMsg_S2C_Party_JoinRes : ServerMsg<PartyMsgType::MSG_S2C_Party_JoinRes> {
    u32 m_nMsgCode{};
    // The full record, unlike the brief one that the list and the search bring.
    PartyInfo m_PartyInfo;
    FIELDS(m_nMsgCode, m_PartyInfo)
};

/// Buys the yacht.
struct GameMsg_C2S_Party_Buy : ClientMsg<PartyMsgType::MSG_C2S_Party_Buy> {
    NO_FIELDS
};
struct GameMsg_S2C_Party_BuyRes : ResultMsg<PartyMsgType::MSG_S2C_Party_BuyRes> {};

struct GameMsg_C2S_Party_Create : ClientMsg<PartyMsgType::MSG_C2S_Party_Create> {
    // A setting and not a PartyInfo: the party's id, its change time and the sender are what
    // PartyInfo adds, and the client does not send them here.
    PartySetting m_setting;
    FIELDS(m_setting)
};
// Adds no field to ResultMsg, so the new party's id is not in it. Party_InfoRes has it in its
// PartyInfo.
struct GameMsg_S2C_Party_CreateRes : ResultMsg<PartyMsgType::MSG_S2C_Party_CreateRes> {};

/// Changes the party or cancels it.
struct GameMsg_C2S_Party_Set : ClientMsg<PartyMsgType::MSG_C2S_Party_Set> {
    // Decides how the message is meant: true cancels the party, and the default false makes
    // m_setting the new values. The setting is listed among the fields in both cases.
    bool m_bCancel{};
    PartySetting m_setting;
    FIELDS(m_bCancel, m_setting)
};
struct GameMsg_S2C_Party_SetRes : ServerMsg<PartyMsgType::MSG_S2C_Party_SetRes> {
    u32 m_nMsgCode{};
    // Repeated from the request, so the handler can tell a cancelled party from a changed one.
    bool m_bCancel{};
    PartyInfo m_party;
    FIELDS(m_nMsgCode, m_bCancel, m_party)
};

struct GameMsg_C2S_Party_Storage : ClientMsg<PartyMsgType::MSG_C2S_Party_Storage> {
    // Amounts to add, not new totals: with 100 gold in the party, sending 50 is meant to give 150.
    PartyStorageInfo m_storage;
    FIELDS(m_storage)
};
struct GameMsg_S2C_Party_StorageRes : ResultMsg<PartyMsgType::MSG_S2C_Party_StorageRes> {};

struct GameMsg_C2S_Party_InviteRole : ClientMsg<PartyMsgType::MSG_C2S_Party_InviteRole> {
    // Several roles can be invited with one message, but InviteRoleRes adds no list of its own to
    // say who was reached.
    std::vector<u32> mInviteList;
    FIELDS(mInviteList)
};
struct GameMsg_S2C_Party_InviteRoleRes : ResultMsg<PartyMsgType::MSG_S2C_Party_InviteRoleRes> {};

struct GameMsg_S2C_Party_NotifyInviteRole : ServerMsg<PartyMsgType::MSG_S2C_Party_NotifyInviteRole> {
    // The same record as in InviteListRes, so an invitation that has just arrived and a listed one
    // can be handled alike.
    PartyInviteInfo m_inviteInfo;
    FIELDS(m_inviteInfo)
};

/// Asks who has invited the local player.
struct GameMsg_C2S_Party_InviteList : ClientMsg<PartyMsgType::MSG_C2S_Party_InviteList> {
    NO_FIELDS
};
struct GameMsg_S2C_Party_InviteListRes : ServerMsg<PartyMsgType::MSG_S2C_Party_InviteListRes> {
    std::vector<PartyInviteInfo> m_listInvites;
    FIELDS(m_listInvites)
};

// Names no party: the answer tells which one it is.
struct GameMsg_C2S_Party_QuickEnter : ClientMsg<PartyMsgType::MSG_C2S_Party_QuickEnter> {
    NO_FIELDS
};
struct GameMsg_S2C_Party_QuickEnterRes : ServerMsg<PartyMsgType::MSG_S2C_Party_QuickEnterRes> {
    u32 m_nMsgCode{};
    // Just the id, where JoinRes brings the full PartyInfo.
    u32 m_nPartyID{};
    FIELDS(m_nMsgCode, m_nPartyID)
};

} // namespace GMClient
