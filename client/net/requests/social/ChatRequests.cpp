#include "client/net/requests/social/ChatRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/WireArchive.h"

namespace GMClient {

namespace {

constexpr std::size_t kMostOfflineBytes = 4 << 20; // what a server may make the client keep

struct ChatMsgProcesser final : FamilyProcesser {
    using FamilyProcesser::FamilyProcesser;

    void DispatchMsg(const GameMsgBase& msg) override;
    void OnConnected() override { msgBuffList.clear(); }

    Bytes msgBuffList; // the pieces of the offline messages, joined

private:
    bool m_isWhole = false; // the latest piece was the last of its list
};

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

} // namespace

FAMILY_BY(Chat, "ChatMsgProcesser", ChatMsgProcesser)

void ChatRequests::RemoveAllChatRegisterMsg() { kChatFamily.ForgetPushes(); }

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
