#include "client/net/requests/social/ChatRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/WireArchive.h"

namespace GMClient {

namespace {
constexpr std::size_t kMostOfflineBytes = 4 << 20; // what a server may make the client keep
}

ChatMsgProcesser::ChatMsgProcesser()
    : FamilyProcesser("ChatMsgProcesser", 3,
          {&onChatCallBack, &onChatPrivToSelfCallback, &onChatAutoSpeechResCallback, &onSyncAutoChatInfoCallback,
              &onSyncSyncOfflineMsgCallback, &onSyncChatOfflineMsgCallback})
{}

void ChatMsgProcesser::DispatchMsg(const GameMsgBase& msg)
{
    if (const auto* piece = dynamic_cast<const GameMsg_S2C_Chat_SyncOfflineMsg*>(&msg)) {
        if (std::exchange(m_isWhole, piece->isEnd))
            msgBuffList.clear(); // a list that nobody took would hide this one
        if (msgBuffList.size() < kMostOfflineBytes)
            msgBuffList.insert(msgBuffList.end(), piece->m_chunk.begin(), piece->m_chunk.end());
    }
    FamilyProcesser::DispatchMsg(msg);
}

void ChatRequests::SendMsgChat(const GameMsg_C2S_Chat& msg) { CGameClient::Request(msg); }

void ChatRequests::RegPushMsgChatInfo(Callback<const GameMsg_S2C_Chat&> handler)
{
    CGameClient::Listen(&ChatMsgProcesser::onChatCallBack, std::move(handler));
}

void ChatRequests::RegPushMsgChatPrivToSelf(Callback<const GameMsg_S2C_Chat_PrivateSelf&> handler)
{
    CGameClient::Listen(&ChatMsgProcesser::onChatPrivToSelfCallback, std::move(handler));
}

void ChatRequests::RegPushMsgSyncAutoChatInfo(Callback<const GameMsg_S2C_SyncAutoChatInfo&> handler)
{
    CGameClient::Listen(&ChatMsgProcesser::onSyncAutoChatInfoCallback, std::move(handler));
}

void ChatRequests::RegPushMsgChatAutoSpeech(Callback<const GameMsg_S2C_AutoSpeechResponse&> handler)
{
    CGameClient::Listen(&ChatMsgProcesser::onChatAutoSpeechResCallback, std::move(handler));
}

void ChatRequests::RemoveAllChatRegisterMsg()
{
    CGameClient::Forget(&ChatMsgProcesser::onChatCallBack, &ChatMsgProcesser::onChatPrivToSelfCallback,
        &ChatMsgProcesser::onChatAutoSpeechResCallback, &ChatMsgProcesser::onSyncAutoChatInfoCallback,
        &ChatMsgProcesser::onSyncSyncOfflineMsgCallback, &ChatMsgProcesser::onSyncChatOfflineMsgCallback);
}

void ChatRequests::RegPushChatOfflineMsg(Callback<const GameMsg_S2C_Chat_OfflineMsg&> handler)
{
    CGameClient::Listen(&ChatMsgProcesser::onSyncChatOfflineMsgCallback, std::move(handler));
}

void ChatRequests::RegPushSyncOfflineMsg(Callback<const GameMsg_S2C_Chat_SyncOfflineMsg&> handler)
{
    CGameClient::Listen(&ChatMsgProcesser::onSyncSyncOfflineMsgCallback, std::move(handler));
}

std::vector<OfflineChatMsg> ChatRequests::TakeOfflineMsgs()
{
    const Bytes bytes = std::exchange(CGameClient::Singleton().Processer<ChatMsgProcesser>().msgBuffList, {});
    std::vector<OfflineChatMsg> senders;
    if (!bytes.empty() && !FromBytes(bytes, senders)) {
        Log::Warning("the offline messages end within those of sender {0}", senders.size());
        if (!senders.empty())
            senders.pop_back();
    }
    return senders;
}

} // namespace GMClient
