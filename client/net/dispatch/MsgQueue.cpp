#include "client/net/dispatch/MsgQueue.h"

namespace GMClient::Network {

void MsgQueue::Add(Entry entry)
{
    const std::scoped_lock lock(m_lock);
    entry.m_pass = m_pass;
    m_bytes += entry.m_frames.size();
    m_entries.push_back(std::move(entry));
}

void MsgQueue::BeginPass()
{
    const std::scoped_lock lock(m_lock);
    ++m_pass;
}

bool MsgQueue::IsFull()
{
    const std::scoped_lock lock(m_lock);
    return m_bytes >= kMostBytes;
}

bool MsgQueue::Take(Entry& entry)
{
    const std::scoped_lock lock(m_lock);
    if (m_entries.empty() || (!m_entries.front().m_msg && m_entries.front().m_pass == m_pass))
        return false;
    entry = std::move(m_entries.front());
    m_entries.pop_front();
    m_bytes -= entry.m_frames.size();
    return true;
}

void MsgQueue::DropFramesOf(u32 link)
{
    const std::scoped_lock lock(m_lock);
    std::erase_if(m_entries, [&](const Entry& entry) { return !entry.m_msg && entry.m_link == link; });
    m_bytes = 0;
    for (const Entry& entry : m_entries)
        m_bytes += entry.m_frames.size();
}

} // namespace GMClient::Network
