/*
 * Passes entries between threads in order of arrival, with the lock held for the work on the
 * deque.
 */
#include "client/net/MsgQueue.h"

namespace GMClient::Network {

void MsgQueue::Add(Entry entry)
{
    const std::scoped_lock lock(m_lock);
    m_entries.push_back(std::move(entry));
}

bool MsgQueue::Take(Entry& entry)
{
    const std::scoped_lock lock(m_lock);
    if (m_entries.empty())
        return false;
    entry = std::move(m_entries.front());
    m_entries.pop_front();
    return true;
}

void MsgQueue::DropFramesOf(u32 link)
{
    const std::scoped_lock lock(m_lock);
    // Ready messages stay even if their link number matches; just raw frames go.
    std::erase_if(m_entries, [&](const Entry& entry) { return !entry.m_msg && entry.m_link == link; });
}

} // namespace GMClient::Network
