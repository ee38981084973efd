#pragma once
#include <deque>
#include <mutex>

#include "client/net/GameMsgBase.h"

namespace GMClient::Network {

/// What came in and waits for the main thread, in order. Any thread adds.
class MsgQueue {
public:
    /// A message of the client itself, or whole frames as they came over a link.
    struct Entry {
        std::unique_ptr<GameMsgBase> m_msg;
        Bytes m_frames;
        u32 m_link = 0;
    };

    void Add(Entry entry);
    bool Take(Entry& entry); // the next one; false when there is none
    void DropFramesOf(u32 link);

private:
    std::mutex m_lock;
    std::deque<Entry> m_entries;
};

} // namespace GMClient::Network
