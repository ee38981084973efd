#pragma once
#include <semaphore.h>

#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

/// A few threads that take their jobs from one line. They start with the first job.
class Workers {
public:
    Workers() { sem_init(&m_ready, 0, 0); }
    ~Workers()
    {
        Stop();
        sem_destroy(&m_ready);
    }

    void Add(std::function<void()> job); // from any thread; after the stop it is dropped
    void Stop(); // waits for the jobs that run, drops the others

private:
    void Run();

    std::mutex m_lock;
    sem_t m_ready; // It counts the jobs. With a condition variable, Add would sometimes wait for a thread that is waking up.
    std::deque<std::function<void()>> m_jobs;
    std::vector<std::thread> m_threads;
    bool m_isStopped = false;
};

} // namespace engine
