#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Chat;
struct GameMsg_S2C_AutoSpeechResponse;
struct GameMsg_S2C_Chat;
struct GameMsg_S2C_Chat_OfflineMsg;
struct GameMsg_S2C_Chat_PrivateSelf;
struct GameMsg_S2C_Chat_SyncOfflineMsg;
struct GameMsg_S2C_SyncAutoChatInfo;
struct OfflineChatMsg;

struct ChatMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Chat> onChatCallBack;
    MsgSlot<GameMsg_S2C_Chat_PrivateSelf> onChatPrivToSelfCallback;
    MsgSlot<GameMsg_S2C_AutoSpeechResponse> onChatAutoSpeechResCallback;
    MsgSlot<GameMsg_S2C_SyncAutoChatInfo> onSyncAutoChatInfoCallback;
    MsgSlot<GameMsg_S2C_Chat_SyncOfflineMsg> onSyncSyncOfflineMsgCallback;
    MsgSlot<GameMsg_S2C_Chat_OfflineMsg> onSyncChatOfflineMsgCallback;

    Bytes msgBuffList; // the pieces of the offline messages, joined

    ChatMsgProcesser();
    void DispatchMsg(const GameMsgBase& msg) override;
    void OnConnected() override { msgBuffList.clear(); }

private:
    bool m_isWhole = false; // the latest piece was the last of its list
};

class ChatRequests {
public:
    void SendMsgChat(const GameMsg_C2S_Chat& msg);
    void RegPushMsgChatInfo(Callback<const GameMsg_S2C_Chat&> handler);
    void RegPushMsgChatPrivToSelf(Callback<const GameMsg_S2C_Chat_PrivateSelf&> handler);
    void RegPushMsgSyncAutoChatInfo(Callback<const GameMsg_S2C_SyncAutoChatInfo&> handler);
    void RegPushMsgChatAutoSpeech(Callback<const GameMsg_S2C_AutoSpeechResponse&> handler);
    void RemoveAllChatRegisterMsg();
    void RegPushChatOfflineMsg(Callback<const GameMsg_S2C_Chat_OfflineMsg&> handler);

    /// The handler is called for every piece. After the last piece all messages can be taken, once.
    void RegPushSyncOfflineMsg(Callback<const GameMsg_S2C_Chat_SyncOfflineMsg&> handler);
    std::vector<OfflineChatMsg> TakeOfflineMsgs();
};

} // namespace GMClient
