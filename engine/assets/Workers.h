#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

/// A few threads that take their jobs from one line. They start with the first job.
class Workers {
public:
    ~Workers() { Stop(); }

    void Add(std::function<void()> job); // from any thread; after the stop it is dropped
    void Stop(); // waits for the jobs that run, drops the others

private:
    void Run();

    std::mutex m_lock;
    std::condition_variable m_changed;
    std::deque<std::function<void()>> m_jobs;
    std::vector<std::thread> m_threads;
    bool m_isStopped = false;
};

} // namespace engine
