#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct OfflineChatMsg;

struct ChatRequests {
    SEND(SendMsgChat, GameMsg_C2S_Chat)
    PUSH(RegPushMsgChatInfo, GameMsg_S2C_Chat)
    PUSH(RegPushMsgChatPrivToSelf, GameMsg_S2C_Chat_PrivateSelf)
    PUSH(RegPushMsgSyncAutoChatInfo, GameMsg_S2C_SyncAutoChatInfo)
    PUSH(RegPushMsgChatAutoSpeech, GameMsg_S2C_AutoSpeechResponse)
    void RemoveAllChatRegisterMsg();
    PUSH(RegPushChatOfflineMsg, GameMsg_S2C_Chat_OfflineMsg)

    /// The handler is called for every piece. After the last piece all messages can be taken, once.
    PUSH(RegPushSyncOfflineMsg, GameMsg_S2C_Chat_SyncOfflineMsg)
    std::vector<OfflineChatMsg> TakeOfflineMsgs();
};

} // namespace GMClient
