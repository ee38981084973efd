#include "client/net/requests/social/MailRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/social/MailMessages.h"

namespace GMClient {

MailMsgProcesser::MailMsgProcesser()
    : FamilyProcesser("MailMsgProcesser", 18,
          {&onPushMsgMailSyncHandle, &onPushMsgMailReceiveHandle, &onMailReadResHandle, &onMailGetItemResHandle,
              &onMailGetAllItemsResHandle, &onMailDeleteResHandle})
{}

void MailRequests::RegPushMsg_Mail_Sync(Callback<const GameMsg_S2C_Mail_Sync&> handler)
{
    CGameClient::Listen(&MailMsgProcesser::onPushMsgMailSyncHandle, std::move(handler));
}

void MailRequests::RegPushMsg_Mail_Receive(Callback<const GameMsg_S2C_Mail_Receive&> handler)
{
    CGameClient::Listen(&MailMsgProcesser::onPushMsgMailReceiveHandle, std::move(handler));
}

void MailRequests::SendMsg_Mail_Read(const GameMsg_C2S_Mail_Read& msg, Callback<const GameMsg_S2C_Mail_ReadRes&> handler)
{
    CGameClient::Request(msg, &MailMsgProcesser::onMailReadResHandle, std::move(handler));
}

void MailRequests::SendMsg_Mail_GetItem(const GameMsg_C2S_Mail_GetItem& msg, Callback<const GameMsg_S2C_Mail_GetItemRes&> handler)
{
    CGameClient::Request(msg, &MailMsgProcesser::onMailGetItemResHandle, std::move(handler));
}

void MailRequests::SendMsg_Mail_GetAllItems(
    const GameMsg_C2S_Mail_GetAllItems& msg, Callback<const GameMsg_S2C_Mail_GetAllItemsRes&> handler)
{
    CGameClient::Request(msg, &MailMsgProcesser::onMailGetAllItemsResHandle, std::move(handler));
}

void MailRequests::SendMsg_Mail_Delete(const GameMsg_C2S_Mail_Delete& msg, Callback<const GameMsg_S2C_Mail_DeleteRes&> handler)
{
    CGameClient::Request(msg, &MailMsgProcesser::onMailDeleteResHandle, std::move(handler));
}

void MailRequests::RemoveAllMailRegisterMsg()
{
    CGameClient::Forget(&MailMsgProcesser::onPushMsgMailSyncHandle, &MailMsgProcesser::onPushMsgMailReceiveHandle);
}

} // namespace GMClient
