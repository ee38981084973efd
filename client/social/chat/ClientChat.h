#pragma once
#include <deque>

#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"

namespace ClientData {

/// A line of a chat. Its channel and its sender come here.
struct ChatInfo {
    std::string OriginContent;
};

/// The chats. So far it keeps the administrators' notices for the banner; their messages come here.
class ClientChat : public CSingleton<ClientChat>, public IClentDataProcesser {
public:
    void ClearData() override;

    static constexpr Event<> Str_OnMargueeInfo{"OnMargueeInfo"}; // a notice has come

    std::deque<Shared<ChatInfo>> m_AdminQueue;

    /// Takes out the oldest notice; none when there is none.
    Shared<ChatInfo> GetOneAdminInfo()
    {
        if (m_AdminQueue.empty())
            return nullptr;
        const Shared<ChatInfo> oldest = std::move(m_AdminQueue.front());
        m_AdminQueue.pop_front();
        return oldest;
    }
};

} // namespace ClientData
