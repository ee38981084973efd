/*
 * Queues log lines under a lock and hands them to a callback, oldest first. A line is stored with
 * a function that builds its text, and that function runs only when update delivers the line.
 */
#include "client/protocol/wire/CTrace.h"

namespace GMClient::Network::Utility {

namespace {

constexpr std::size_t kMostLines = 10000; // then the oldest go: nobody may be reading the log

} // namespace

void CTrace::_trace(ETracerLevel a_level, const Line& where, std::function<std::string()> a_context)
{
    const std::scoped_lock lock(m_lock);
    if (m_traceQueue.size() == kMostLines)
        m_traceQueue.pop_front();
    m_traceQueue.push_back({std::time(nullptr), a_level, where.m_file, where.m_line, std::move(a_context)});
}

void CTrace::update(const TraceUpdateCallback& a_traceUpdateCb)
{
    // The callback runs after the lock is released, so it may log too; such a line waits for the
    // next update.
    std::deque<CTracerItem> items;
    {
        const std::scoped_lock lock(m_lock);
        items.swap(m_traceQueue);
    }
    if (!a_traceUpdateCb)
        return;
    for (const CTracerItem& item : items)
        a_traceUpdateCb(item.m_dataTime, item.m_level, item.m_context(), item.m_file, item.m_line);
}

} // namespace GMClient::Network::Utility
