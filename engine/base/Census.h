#pragma once
#include <cstddef>
#include <functional>

namespace engine {

/// Counts that show a leak or a late load when they are taken twice. It is for the main thread only.
class Census {
public:
    enum class Kind {
        Tasks, // Those that have not ended.
        Listeners, // Those of the event bus whose owners still live.
        Assets, // Those that somebody holds.
        FilesRead, // The files that have been read for assets so far.
    };

    /// The keeper of a kind says how to count it. The function runs only when somebody asks.
    static void Offer(Kind kind, std::function<std::size_t()> count);
    static std::size_t Count(Kind kind); // It is 0 for a kind that has no keeper yet.
};

} // namespace engine
