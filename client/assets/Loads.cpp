/*
 * Begins a list of loads, averages their progress, and uses one coroutine to call back after the
 * last has ended.
 */
#include "client/assets/Loads.h"

#include "engine/base/Task.h"

namespace Common {

void Loads::Start(Callback<> onAll)
{
    m_life.End();
    // The exchange empties m_begin, so a second Start begins only what was added since.
    for (Entry& entry : m_entries)
        if (const std::function<void()> begin = std::exchange(entry.m_begin, {}); begin && entry.m_owner)
            begin();
    if (onAll)
        m_life.Run(Finish(std::move(onAll)));
}

Task<> Loads::Finish(Callback<> onAll)
{
    co_await Ended();
    onAll();
}

void Loads::Clear()
{
    m_life.End();
    m_entries.clear();
    m_owned.clear();
}

float Loads::Progress() const
{
    float sum = 0;
    // IsDone comes first because m_work must not be touched once its owner is gone.
    for (const Entry& entry : m_entries)
        sum += entry.IsDone() ? 1 : entry.m_work->Progress();
    return m_entries.empty() ? 1 : sum / static_cast<float>(m_entries.size());
}

bool Loads::IsDone() const { return std::ranges::all_of(m_entries, &Entry::IsDone); }

} // namespace Common
