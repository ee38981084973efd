#pragma once
#include "client/net/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Chat;
struct GameMsg_S2C_AutoSpeechResponse;
struct GameMsg_S2C_Chat;
struct GameMsg_S2C_Chat_OfflineMsg;
struct GameMsg_S2C_Chat_PrivateSelf;
struct GameMsg_S2C_Chat_SyncOfflineMsg;
struct GameMsg_S2C_SyncAutoChatInfo;

struct ChatMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Chat> onChatCallBack;
    MsgSlot<GameMsg_S2C_Chat_PrivateSelf> onChatPrivToSelfCallback;
    MsgSlot<GameMsg_S2C_AutoSpeechResponse> onChatAutoSpeechResCallback;
    MsgSlot<GameMsg_S2C_SyncAutoChatInfo> onSyncAutoChatInfoCallback;
    MsgSlot<GameMsg_S2C_Chat_SyncOfflineMsg> onSyncSyncOfflineMsgCallback;
    MsgSlot<GameMsg_S2C_Chat_OfflineMsg> onSyncChatOfflineMsgCallback;

    ChatMsgProcesser();
};

class ChatRequests {
public:
    void SendMsgChat(const GameMsg_C2S_Chat& msg);
    void RegPushMsgChatInfo(Callback<const GameMsg_S2C_Chat&> handle);
    void RegPushMsgChatPrivToSelf(Callback<const GameMsg_S2C_Chat_PrivateSelf&> handle);
    void RegPushMsgSyncAutoChatInfo(Callback<const GameMsg_S2C_SyncAutoChatInfo&> handle);
    void RegPushMsgChatAutoSpeech(Callback<const GameMsg_S2C_AutoSpeechResponse&> handle);
    void RemoveAllChatRegisterMsg();
    void RegPushChatOfflineMsg(Callback<const GameMsg_S2C_Chat_OfflineMsg&> handle);
    void RegPushSyncOfflineMsg(Callback<const GameMsg_S2C_Chat_SyncOfflineMsg&> handle);
};

} // namespace GMClient
