#pragma once
#include <atomic>

namespace engine {

/// A token that counts one piece of work on another thread while it lives. Whoever steps frames by hand waits until
/// there is none, so that a busy machine does not change the frame in which a result arrives.
class BackgroundWork {
public:
    BackgroundWork() { ++s_count; }
    BackgroundWork(const BackgroundWork&) { ++s_count; }
    ~BackgroundWork() { --s_count; }

    static bool IsPending() { return s_count > 0; }

    /// While it lives, one piece of work does not count, because it waits for a time that only further frames bring.
    class Rest {
    public:
        Rest() { --s_count; }
        Rest(const Rest&) = delete;
        ~Rest() { ++s_count; }
    };

private:
    static inline std::atomic<int> s_count{0};
};

} // namespace engine
