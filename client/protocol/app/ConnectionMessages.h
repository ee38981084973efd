/*
 * Carries the state of the connection and the talk about the account: login, registration,
 * heartbeat, logout, the lines of the server and the check before a payment. The base of each
 * message ties it to its id and its direction, and its field list sets the order in which the
 * archive takes the values. Connect and Disconnect are made on this side, yet have the same base
 * as messages from the server. The heartbeat runs the other way round from the rest: there the
 * server asks and the client answers.
 */
#pragma once
#include "client/protocol/wire/GameMsgBase.h"

namespace GMClient {

// Family 0, so these ids are the bare places 1 to 7. In the login family below, ids without a
// message here count as well: MSG_ACCOUNT_ServerState holds 264, and without it the four ids
// behind it would each move down by one.
ENUM(ConnectMsgType, u16, MSG_SYSTEM_Connect = 1, MSG_SYSTEM_Disconnect, MSG_SYSTEM_Ping, MSG_SYSTEM_Packet, MSG_SYSTEM_Slot,
    MSG_SYSTEM_Invalid, MSG_SYSTEM_Test)

ENUM(LoginMsgType, u16, MSG_ACCOUNT_MSGBEGIN = 256, MSG_ACCOUNT_Login, MSG_ACCOUNT_LoginResult, MSG_ACCOUNT_CreateAccount,
    MSG_ACCOUNT_CreateAccountResult, MSG_ACCOUNT_HeartBeatRequest, MSG_ACCOUNT_HeartBeatResponse, MSG_ACCOUNT_C2S_PlayerLogout,
    MSG_ACCOUNT_ServerState, MSG_Account_C2S_GetGameServersInfo, MSG_Account_S2C_GetGameServersInfoRes,
    MSG_ACCOUNT_C2S_CheckCharge, MSG_ACCOUNT_S2C_CheckChargeRes)

/// How an attempt to connect ended. The connection makes it; it never travels.
struct GameMsg_Connect : ServerMsg<ConnectMsgType::MSG_SYSTEM_Connect> {
    explicit GameMsg_Connect(bool bSucceed = false) : m_bSucceed(bSucceed) {}

    // Not in FIELDS, so the archive does not touch it: it holds what the constructor was given,
    // and false without an argument.
    bool m_bSucceed;
    i32 nConnCode{};
    FIELDS(nConnCode)
};

/// The link was lost, or closed by ourselves. It never travels either.
struct GameMsg_Disconnect : ServerMsg<ConnectMsgType::MSG_SYSTEM_Disconnect> {
    NO_FIELDS
};

/// Peers know passwords by their MD5 digest only.
using PasswordDigest = Secret<std::array<u8, 16>>;

struct GameMsg_C2S_Login : ClientMsg<LoginMsgType::MSG_ACCOUNT_Login> {
    i32 m_nLine{};
    u16 m_nPID{}; // 1 for accounts of our own, else the platform's channel
    std::string m_nPUID;
    Secret<std::string> m_strToken;
    std::string m_phoneNumber;
    std::string m_strAccountName;
    std::string m_strDeviceId;
    PasswordDigest m_arPwd;
    std::string m_email;
    std::string m_idfa;
    // The digest goes last, although it is declared before m_email. This list sets the order, not
    // the declarations, and the peer has to read in the same order.
    FIELDS(m_nLine, m_nPID, m_nPUID, m_strToken, m_phoneNumber, m_strAccountName, m_strDeviceId, m_email, m_idfa, m_arPwd)
};

struct GameMsg_S2C_LoginResult : ServerMsg<LoginMsgType::MSG_ACCOUNT_LoginResult> {
    u32 m_nMsgCode{}; // 0: success
    std::string m_strRecTag;
    FIELDS(m_nMsgCode, m_strRecTag)
};

struct GameMsg_C2S_CreateAccount : ClientMsg<LoginMsgType::MSG_ACCOUNT_CreateAccount> {
    std::string m_strAccount;
    PasswordDigest m_arPwd;
    FIELDS(m_strAccount, m_arPwd)
};

// ResultMsg has the same single field, but it lives in SharedRecords.h, which this header does not
// include.
struct GameMsg_S2C_CreateAccountResult : ServerMsg<LoginMsgType::MSG_ACCOUNT_CreateAccountResult> {
    u32 m_nMsgCode{};
    FIELDS(m_nMsgCode)
};

// The server begins this exchange, hence ServerMsg for a request and ClientMsg for the response.
struct GameMsg_HeartBeatRequest : ServerMsg<LoginMsgType::MSG_ACCOUNT_HeartBeatRequest> {
    u32 m_nServerTime{}; // seconds; unsigned, so that it lasts beyond 2038
    FIELDS(m_nServerTime)
};

// Does not send the time back; its arrival is the whole answer.
struct GameMsg_HeartBeatResponse : ClientMsg<LoginMsgType::MSG_ACCOUNT_HeartBeatResponse> {
    NO_FIELDS
};

struct GameMsg_C2S_Logout : ClientMsg<LoginMsgType::MSG_ACCOUNT_C2S_PlayerLogout> {
    NO_FIELDS
};

/// One line of the game server and how full it is.
struct CGameServerInfo {
    i32 m_nLine{};
    i32 m_nOnlinePlayersNum{};
    i32 m_nLimitNum{};
    FIELDS(m_nLine, m_nOnlinePlayersNum, m_nLimitNum)
};

struct GameMsg_Account_C2S_GetGameServersInfo : ClientMsg<LoginMsgType::MSG_Account_C2S_GetGameServersInfo> {
    NO_FIELDS
};

struct GameMsg_Account_S2C_GetGameServersInfoRes : ServerMsg<LoginMsgType::MSG_Account_S2C_GetGameServersInfoRes> {
    // An i32 like m_nLine in CGameServerInfo and in the login, so a line number passes between
    // them without conversion.
    i32 m_currentLine{};
    std::vector<CGameServerInfo> m_listGameServersInfo;
    FIELDS(m_currentLine, m_listGameServersInfo)
};

struct GameMsg_C2S_CheckCharge : ClientMsg<LoginMsgType::MSG_ACCOUNT_C2S_CheckCharge> {
    // The constructor below would otherwise suppress the default one. It leaves charge id 0, an
    // empty device id and m_bIOS false.
    GameMsg_C2S_CheckCharge() = default;
    GameMsg_C2S_CheckCharge(u32 chargeID, std::string_view deviceID, bool isIOS)
        : m_nChargeID(chargeID), m_strDeviceID(deviceID), m_bIOS(isIOS)
    {}

    u32 m_nChargeID{};
    std::string m_strDeviceID;
    bool m_bIOS{};
    FIELDS(m_nChargeID, m_strDeviceID, m_bIOS)
};

struct GameMsg_S2C_CheckChargeRes : ServerMsg<LoginMsgType::MSG_ACCOUNT_S2C_CheckChargeRes> {
    u32 m_nMsgCode{}; // 0: the payment may go ahead
    // Has the type of the request's charge id, so the receiver can tell which payment the result
    // is for.
    u32 m_nChargeID{};
    u32 m_nAccountID{};
    FIELDS(m_nMsgCode, m_nChargeID, m_nAccountID)
};

} // namespace GMClient
