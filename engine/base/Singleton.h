#pragma once
#include <atomic>
#include <mutex>

namespace engine {

/// Tracks every process-wide instance, so that a test can end them all and start afresh. There is no other mutable static data.
class Singletons {
public:
    /// Ends every instance, the youngest first. What is asked for afterwards is made anew.
    static void EndAll();

private:
    template <class T>
    friend T& Single();
    static void Keep(void (*end)());
};

/// The one instance of T, made on first use by whichever thread comes first.
template <class T>
T& Single()
{
    static std::atomic<T*> s_instance{nullptr};
    static std::recursive_mutex s_lock;
    if (T* instance = s_instance.load(std::memory_order_acquire)) [[likely]]
        return *instance;
    const std::scoped_lock lock(s_lock);
    if (T* instance = s_instance.load(std::memory_order_relaxed))
        return *instance;
    T* made = new T; // an error here leaves nothing behind
    s_instance.store(made, std::memory_order_release);
    Singletons::Keep([] {
        T* last = s_instance.load(std::memory_order_acquire);
        if constexpr (requires { last->BeforeEnd(); })
            last->BeforeEnd(); // while others can still reach it
        if constexpr (requires { last->GetLife().End(); })
            last->GetLife().End(); // its tasks' guards may use its members
        s_instance.store(nullptr, std::memory_order_release);
        delete last;
    });
    return *made;
}

} // namespace engine
