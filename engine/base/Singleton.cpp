/*
 * Keeps a locked stack of functions that end the instances, and pops them youngest first until
 * none is left.
 */
#include "engine/base/Singleton.h"

#include <vector>

namespace engine {

namespace {

struct Ends {
    std::mutex m_lock;
    std::vector<void (*)()> m_ends;
};

Ends& TheEnds()
{
    static Ends& ends = *new Ends;
    return ends;
}

} // namespace

void Singletons::Keep(void (*end)())
{
    Ends& ends = TheEnds();
    const std::scoped_lock lock(ends.m_lock);
    ends.m_ends.push_back(end);
}

void Singletons::EndAll()
{
    Ends& ends = TheEnds();
    for (;;) {
        void (*end)() = nullptr;
        {
            const std::scoped_lock lock(ends.m_lock);
            if (ends.m_ends.empty())
                return;
            end = ends.m_ends.back();
            ends.m_ends.pop_back();
        }
        // Called outside the lock, since an ending instance may ask for a new one, whose Keep
        // takes the same lock.
        end();
    }
}

} // namespace engine
