#include "engine/assets/Workers.h"

#include <algorithm>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Log.h"

namespace engine {

void Workers::Add(std::function<void()> job)
{
    {
        const std::scoped_lock lock(m_lock);
        if (m_isStopped)
            return;
        m_jobs.push_back([work = BackgroundWork(), job = std::move(job)] { job(); });
        if (m_threads.empty())
            for (unsigned i = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u); i > 0; --i)
                m_threads.emplace_back([this] { Run(); });
    }
    m_changed.notify_one();
}

void Workers::Stop()
{
    std::deque<std::function<void()>> dropped;
    {
        const std::scoped_lock lock(m_lock);
        m_isStopped = true;
        dropped.swap(m_jobs);
    }
    m_changed.notify_all();
    for (std::thread& thread : m_threads)
        thread.join();
    m_threads.clear();
}

void Workers::Run()
{
    for (;;) {
        std::function<void()> job;
        {
            std::unique_lock lock(m_lock);
            m_changed.wait(lock, [this] { return m_isStopped || !m_jobs.empty(); });
            if (m_isStopped)
                return;
            job = std::move(m_jobs.front());
            m_jobs.pop_front();
        }
        try {
            job();
        } catch (const std::exception& error) {
            Log::Error("a job on a worker thread: {0}", error.what());
        }
    }
}

} // namespace engine
