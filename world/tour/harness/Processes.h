#pragma once
#include <functional>
#include <map>
#include <string>

namespace World {

/// Runs jobs side by side, one on each core, each in a forked process. The calling process must not have started any thread.
class Processes {
public:
    struct Result {
        int m_code = 0; // What the job returned.
        std::string m_crash; // Why it did not return; empty when it did.
    };
    using Done = std::function<void(const Result&)>;

    explicit Processes(unsigned longestSeconds);

    void Start(const std::function<int()>& job, Done done); // It first waits until a place is free.
    void AwaitAll();

private:
    void AwaitOne();

    const std::size_t m_places;
    const unsigned m_longestSeconds;
    std::map<int, Done> m_running;
};

} // namespace World
