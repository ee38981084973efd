/*
 * Runs jobs on one to four threads, which take them in order of arrival. Add queues a job under
 * the lock and posts the semaphore once, so Run can take the front job without looking whether
 * there is one. Stop posts once per thread to wake them all, and Run reads the flag before it
 * touches the queue.
 */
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
        // The token lives as long as the job, so a job still in the queue counts as pending too.
        m_jobs.push_back([work = BackgroundWork(), job = std::move(job)] { job(); });
        // 16 cores give four threads, 6 give three, and an unknown count, reported as 0, gives
        // one.
        if (m_threads.empty())
            for (unsigned i = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u); i > 0; --i)
                m_threads.emplace_back([this] { Run(); });
    }
    sem_post(&m_ready);
}

void Workers::Stop()
{
    // It is destroyed after the lock is released, so a job's destructor may call Add.
    std::deque<std::function<void()>> dropped;
    {
        const std::scoped_lock lock(m_lock);
        m_isStopped = true;
        dropped.swap(m_jobs);
    }
    for (std::size_t i = 0; i < m_threads.size(); ++i)
        sem_post(&m_ready);
    for (std::thread& thread : m_threads)
        thread.join();
    m_threads.clear();
}

void Workers::Run()
{
    for (;;) {
        while (sem_wait(&m_ready) != 0) {
        } // A signal interrupts it.
        std::function<void()> job;
        {
            const std::scoped_lock lock(m_lock);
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
