/*
 * Takes two players from a love letter to being a couple, and on to a wedding, a separation or a
 * divorce. A letter goes out, reaches the other player, is accepted or refused, and the reply
 * brings the couple's record if it succeeded. Two types record that data only under a condition,
 * so the flags that decide it must be read first. Messages that can also be built with values have
 * an explicit constructor with defaults, and several failures come as text instead of a code.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/social/CoupleMsgType.h"
#include "client/protocol/social/CoupleRecords.h"

namespace GMClient {

struct CLoveLetterReply {
    u32 m_nSenderID{}; // who wrote the letter
    u32 m_nTargetID{}; // who answers it
    bool m_bAccept{};
    std::string m_strError;
    CCoupleInfo m_CoupleInfo; // only when they are a couple now
    // Written by hand because the last member is optional, which a fixed field list can't express.
    void Fields(Archive& archive)
    {
        // The flag and the error come first because the test below depends on their values. While
        // reading they are filled in here, so the reader takes the same branch as the writer.
        archive.Record("m_nSenderID, m_nTargetID, m_bAccept, m_strError", m_nSenderID, m_nTargetID, m_bAccept, m_strError);
        // Accepting isn't enough: true with an empty error is followed by the couple's record, but
        // true with an error text, or false, ends the record here. m_CoupleInfo then keeps what it
        // held before.
        if (m_bAccept && m_strError.empty())
            archive.Record("m_CoupleInfo", m_CoupleInfo);
    }
};

/// A ring with which somebody has married already.
struct CoupleUsedRing {
    i64 m_nItemID{};
    u32 m_nCoupleID{};
    std::string m_strCoupleName;
    NAMES_AND_FIELDS((m_strCoupleName), m_nItemID, m_nCoupleID, m_strCoupleName)
};

struct GameMSG_S2C_PushCoupleInfo : ServerMsg<CoupleMsgType::MSG_S2C_PushCoupleInfo> {
    bool m_haveCouple{};
    CCoupleInfo m_coupleInfo; // only when there is one
    void Fields(Archive& archive) override
    {
        // Read before the test for the same reason: false means that nothing follows, and
        // m_coupleInfo stays as it was.
        archive.Record("m_haveCouple", m_haveCouple);
        if (m_haveCouple)
            archive.Record("m_coupleInfo", m_coupleInfo);
    }
};

struct GameMsg_S2C_SyncUsedRing : ServerMsg<CoupleMsgType::MSG_S2C_SyncUsedRing> {
    std::vector<CoupleUsedRing> m_listRing;
    FIELDS(m_listRing)
};

struct GameMSG_C2S_RequestSingleList : ClientMsg<CoupleMsgType::MSG_C2S_RequestSingleList> {
    NO_FIELDS
};
struct GameMSG_S2C_RequestSingleListResult : ServerMsg<CoupleMsgType::MSG_S2C_RequestSingleListResult> {
    // There is no separate flag for success, so this text stands beside the list and should be
    // looked at first.
    std::string m_strError;
    std::vector<CSinglesInfo> m_listSingles;
    FIELDS(m_strError, m_listSingles)
};

/// A love letter.
struct GameMSG_C2S_SendCoupleRequest : ClientMsg<CoupleMsgType::MSG_C2S_SendCoupleRequest> {
    u32 m_nTargetID;
    u8 m_nConfessionType; // 1: special
    std::string m_strConfession;
    // The type is taken as u32 and cut to one byte, so 1 stays 1 but 256 would become 0. The text
    // is taken by value and moved, which saves a second copy when the caller hands over a
    // temporary.
    explicit GameMSG_C2S_SendCoupleRequest(u32 targetId = 0, u32 type = 0, std::string content = {})
        : m_nTargetID(targetId), m_nConfessionType(static_cast<u8>(type)), m_strConfession(std::move(content))
    {}
    FIELDS(m_nTargetID, m_nConfessionType, m_strConfession)
};
struct GameMSG_S2C_SendCoupleRequestSuc : ServerMsg<CoupleMsgType::MSG_S2C_SendCoupleRequestSuc> {
    NO_FIELDS
};
struct GameMsg_S2C_SendCoupleRequestFail : ServerMsg<CoupleMsgType::MSG_S2C_SendCoupleRequestFail> {
    std::string m_strError;
    FIELDS(m_strError)
};

// Delivers a letter to the person it was written to. The sender takes the place of the target
// here, and his name and sex come along for display.
struct GameMsg_S2C_ReceiveCoupleRequest : ServerMsg<CoupleMsgType::MSG_S2C_ReceiveCoupleRequest> {
    u32 m_nSenderID{};
    u8 m_nSex{};
    std::string m_strSenderName;
    u8 m_nConfessionType{}; // 1: special
    std::string m_strConfession;
    NAMES_AND_FIELDS((m_strSenderName), m_nSenderID, m_nSex, m_strSenderName, m_nConfessionType, m_strConfession)
};

struct GameMSG_C2S_ProcessLoveLetter : ClientMsg<CoupleMsgType::MSG_C2S_ProcessLoveLetter> {
    // Points back at the writer, the opposite of m_nTargetID in the letter itself, where it is the
    // person who receives it.
    u32 m_nTargetID; // who wrote the letter
    bool m_bAccept;
    explicit GameMSG_C2S_ProcessLoveLetter(u32 targetId = 0, bool accept = false) : m_nTargetID(targetId), m_bAccept(accept) {}
    FIELDS(m_nTargetID, m_bAccept)
};

struct GameMSG_S2C_LoveLetterReply : ServerMsg<CoupleMsgType::MSG_S2C_LoveLetterReply> {
    CLoveLetterReply m_replyLoveLetter;
    FIELDS(m_replyLoveLetter)
};

struct GameMsg_C2S_GetCoupleInfo : ClientMsg<CoupleMsgType::MSG_C2S_GetCoupleInfo> {
    u32 m_targetId;
    explicit GameMsg_C2S_GetCoupleInfo(u32 targetId = 0) : m_targetId(targetId) {}
    FIELDS(m_targetId)
};
// Holds the couple's record and diary without a flag, so both are recorded whether or not there is
// a couple.
struct GameMSG_S2C_GetCoupleInfoResult : ServerMsg<CoupleMsgType::MSG_S2C_GetCoupleInfoResult> {
    CCoupleInfo m_coupleInfo;
    CoupleDiary m_coupleDiary;
    FIELDS(m_coupleInfo, m_coupleDiary)
};

struct GameMSG_S2C_UpdateCoupleIntimacy : ServerMsg<CoupleMsgType::MSG_S2C_UpdateCoupleIntimacy> {
    // The new value itself, to be stored in place of the old one.
    u32 m_nIntimacy{};
    FIELDS(m_nIntimacy)
};

struct GameMSG_S2C_UpdateCoupleName : ServerMsg<CoupleMsgType::MSG_S2C_UpdateCoupleName> {
    std::string m_strNewName;
    NAMES_AND_FIELDS((m_strNewName), m_strNewName)
};

struct GameMSG_C2S_ChangeLoveDeclaration : ClientMsg<CoupleMsgType::MSG_C2S_ChangeLoveDeclaration> {
    u32 m_nDBIndexID; // the couple's
    std::string m_strLoveDeclaration;
    // Both defaults together allow an empty message to be built. The text is moved into its
    // member, so it must not be used afterwards.
    explicit GameMSG_C2S_ChangeLoveDeclaration(u32 dbIndexID = 0, std::string declaration = {})
        : m_nDBIndexID(dbIndexID), m_strLoveDeclaration(std::move(declaration))
    {}
    FIELDS(m_nDBIndexID, m_strLoveDeclaration)
};

struct GameMSG_S2C_NotifyChangeLoveDeclaration : ServerMsg<CoupleMsgType::MSG_S2C_NotifyChangeLoveDeclaration> {
    u32 m_nDBIndexID{}; // the couple's
    // Tells which partner wrote the new text; the couple's index alone couldn't.
    u32 m_nRoleID{};
    std::string m_strLoveDeclaration;
    FIELDS(m_nDBIndexID, m_nRoleID, m_strLoveDeclaration)
};

struct GameMsg_C2S_CoupleSeparateRequest : ClientMsg<CoupleMsgType::MSG_C2S_CoupleSeparateRequest> {
    u32 m_nTargetID;
    explicit GameMsg_C2S_CoupleSeparateRequest(u32 targetId = 0) : m_nTargetID(targetId) {}
    FIELDS(m_nTargetID)
};
// Confirms by its type alone, while the failure below carries a text.
struct GameMsg_S2C_CoupleSeparateRequestSuc : ServerMsg<CoupleMsgType::MSG_S2C_CoupleSeparateRequestSuc> {
    NO_FIELDS
};
struct GameMsg_S2C_CoupleSeparateRequestFail : ServerMsg<CoupleMsgType::MSG_S2C_CoupleSeparateRequestFail> {
    std::string m_strError;
    FIELDS(m_strError)
};

struct GameMsg_S2C_NotifydHasBeenSeparated : ServerMsg<CoupleMsgType::MSG_S2C_NotifyHasBeenSeparated> {
    // The id of the one who ended it, sent along with his name so that no lookup is needed to show
    // it.
    u32 m_nSeparatedBy{};
    std::string m_strSeparatedBy;
    NAMES_AND_FIELDS((m_strSeparatedBy), m_nSeparatedBy, m_strSeparatedBy)
};

// Gives the room's number and password together, which is what a client needs to enter the wedding
// room.
struct GameMsg_S2C_NotifyCreateWeddingRoom : ServerMsg<CoupleMsgType::MSG_S2C_NotifyCreateWeddingRoom> {
    u32 m_nRoomID{};
    Secret<std::string> m_strPassword;
    FIELDS(m_nRoomID, m_strPassword)
};

// Names nobody, in contrast to the request to separate, which holds a target id.
struct GameMsg_C2S_ApplyForDivorce : ClientMsg<CoupleMsgType::MSG_C2S_ApplyForDivorce> {
    NO_FIELDS
};
struct GameMsg_S2C_ApplyForDivorceRes : ServerMsg<CoupleMsgType::MSG_S2C_ApplyForDivorceRes> {
    u32 m_nRes{};
    FIELDS(m_nRes)
};

// Reports that the divorce is complete. The answer to the application is a separate message, so a
// result there doesn't yet mean that the marriage is over.
struct GameMsg_S2C_NotifyDivorced : ServerMsg<CoupleMsgType::MSG_S2C_NotifyDivorced> {
    NO_FIELDS
};

} // namespace GMClient
