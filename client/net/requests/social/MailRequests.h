#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Mail_Delete;
struct GameMsg_C2S_Mail_GetAllItems;
struct GameMsg_C2S_Mail_GetItem;
struct GameMsg_C2S_Mail_Read;
struct GameMsg_S2C_Mail_DeleteRes;
struct GameMsg_S2C_Mail_GetAllItemsRes;
struct GameMsg_S2C_Mail_GetItemRes;
struct GameMsg_S2C_Mail_ReadRes;
struct GameMsg_S2C_Mail_Receive;
struct GameMsg_S2C_Mail_Sync;

struct MailMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Mail_Sync> onPushMsgMailSyncHandle;
    MsgSlot<GameMsg_S2C_Mail_Receive> onPushMsgMailReceiveHandle;
    MsgSlot<GameMsg_S2C_Mail_ReadRes> onMailReadResHandle;
    MsgSlot<GameMsg_S2C_Mail_GetItemRes> onMailGetItemResHandle;
    MsgSlot<GameMsg_S2C_Mail_GetAllItemsRes> onMailGetAllItemsResHandle;
    MsgSlot<GameMsg_S2C_Mail_DeleteRes> onMailDeleteResHandle;

    MailMsgProcesser();
};

class MailRequests {
public:
    void RegPushMsg_Mail_Sync(Callback<const GameMsg_S2C_Mail_Sync&> handler);
    void RegPushMsg_Mail_Receive(Callback<const GameMsg_S2C_Mail_Receive&> handler);
    void SendMsg_Mail_Read(const GameMsg_C2S_Mail_Read& msg, Callback<const GameMsg_S2C_Mail_ReadRes&> handler);
    void SendMsg_Mail_GetItem(const GameMsg_C2S_Mail_GetItem& msg, Callback<const GameMsg_S2C_Mail_GetItemRes&> handler);
    void SendMsg_Mail_GetAllItems(
        const GameMsg_C2S_Mail_GetAllItems& msg, Callback<const GameMsg_S2C_Mail_GetAllItemsRes&> handler);
    void SendMsg_Mail_Delete(const GameMsg_C2S_Mail_Delete& msg, Callback<const GameMsg_S2C_Mail_DeleteRes&> handler);
    void RemoveAllMailRegisterMsg();
};

} // namespace GMClient
