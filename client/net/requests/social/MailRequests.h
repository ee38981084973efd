/*
 * Declares the traffic of the mailbox: two messages that the server pushes, four requests that
 * each name their message and its answer, and one call that drops the pushes.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct MailRequests {
    PUSH(RegPushMsg_Mail_Sync, GameMsg_S2C_Mail_Sync)
    PUSH(RegPushMsg_Mail_Receive, GameMsg_S2C_Mail_Receive)
    ASK(SendMsg_Mail_Read, GameMsg_C2S_Mail_Read, GameMsg_S2C_Mail_ReadRes)
    ASK(SendMsg_Mail_GetItem, GameMsg_C2S_Mail_GetItem, GameMsg_S2C_Mail_GetItemRes)
    ASK(SendMsg_Mail_GetAllItems, GameMsg_C2S_Mail_GetAllItems, GameMsg_S2C_Mail_GetAllItemsRes)
    ASK(SendMsg_Mail_Delete, GameMsg_C2S_Mail_Delete, GameMsg_S2C_Mail_DeleteRes)
    void RemoveAllMailRegisterMsg();
};

} // namespace GMClient
