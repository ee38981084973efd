#pragma once
#include <deque>
#include <mutex>

#include "client/protocol/wire/GameMsgBase.h"

namespace GMClient::Network {

/// What came in and waits for the main thread, in order. Any thread adds.
class MsgQueue {
public:
    /// A message of the client itself, or whole frames as they came over a link.
    struct Entry {
        std::unique_ptr<GameMsgBase> m_msg;
        Bytes m_frames;
        u32 m_link = 0;
        u64 m_pass = 0; // The pass during or after which it came.
    };

    void Add(Entry entry);
    /// Marks the frames that wait now as this pass's share. Later ones wait for the next pass, so a pass always ends.
    void BeginPass();
    /// Takes the next entry. Returns false if there is none, or if the next one holds frames that came during the pass.
    bool Take(Entry& entry);
    /// Whether so many bytes wait that the link should stop reading.
    bool IsFull();
    void DropFramesOf(u32 link);

private:
    static constexpr std::size_t kMostBytes = 2 << 20;

    std::mutex m_lock;
    std::size_t m_bytes = 0;
    u64 m_pass = 0;
    std::deque<Entry> m_entries;
};

} // namespace GMClient::Network
