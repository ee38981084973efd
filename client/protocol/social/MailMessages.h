/*
 * Defines the messages of the mailbox: handing it over, announcing a new mail, reading, taking
 * attachments and deleting. Mails are named by 64-bit ids, singly or in lists. The answers for one
 * mail and for deleting add nothing to ResultMsg, so the sender has to remember which mails it
 * meant.
 */
#pragma once
#include "client/protocol/social/MailRecords.h"

namespace GMClient {

ENUM(MailMsgType, u16, Mail_Msg_BeginID = 4608, MSG_S2C_Mail_Sync, MSG_S2C_Mail_Receive, MSG_C2S_Mail_Read, MSG_S2C_Mail_ReadRes,
    MSG_C2S_Mail_GetItem, MSG_S2C_Mail_GetItemRes, MSG_C2S_Mail_GetAllItems, MSG_S2C_Mail_GetAllItemsRes, MSG_C2S_Mail_Delete,
    MSG_S2C_Mail_DeleteRes, MSG_S2G_Mail_NotifyReceive, MSG_G2S_Mail_NotifyReceive)

struct GameMsg_S2C_Mail_Sync : ServerMsg<MailMsgType::MSG_S2C_Mail_Sync> {
    // The mailbox may come in several messages, so collect the lists until this is true.
    bool m_IsEnd{}; // the last part of the mailbox
    std::vector<CMailInfo> list;
    FIELDS(m_IsEnd, list)
};

struct GameMsg_S2C_Mail_Receive : ServerMsg<MailMsgType::MSG_S2C_Mail_Receive> {
    CMailInfo m_mail;
    FIELDS(m_mail)
};

struct GameMsg_C2S_Mail_Read : ClientMsg<MailMsgType::MSG_C2S_Mail_Read> {
    i64 m_nID{};
    FIELDS(m_nID)
};
struct GameMsg_S2C_Mail_ReadRes : ResultMsg<MailMsgType::MSG_S2C_Mail_ReadRes> {};

struct GameMsg_C2S_Mail_GetItem : ClientMsg<MailMsgType::MSG_C2S_Mail_GetItem> {
    i64 m_nID{};
    FIELDS(m_nID)
};
struct GameMsg_S2C_Mail_GetItemRes : ResultMsg<MailMsgType::MSG_S2C_Mail_GetItemRes> {};

struct GameMsg_C2S_Mail_GetAllItems : ClientMsg<MailMsgType::MSG_C2S_Mail_GetAllItems> {
    NO_FIELDS
};
// Lists the mails concerned, since the request names none.
struct GameMsg_S2C_Mail_GetAllItemsRes : ServerMsg<MailMsgType::MSG_S2C_Mail_GetAllItemsRes> {
    std::vector<i64> m_listIDs;
    FIELDS(m_listIDs)
};

struct GameMsg_C2S_Mail_Delete : ClientMsg<MailMsgType::MSG_C2S_Mail_Delete> {
    std::vector<i64> m_listIDs;
    FIELDS(m_listIDs)
};
struct GameMsg_S2C_Mail_DeleteRes : ResultMsg<MailMsgType::MSG_S2C_Mail_DeleteRes> {};

} // namespace GMClient
