#pragma once
#include <deque>
#include <functional>

#include "client/core/Core.h"
#include "engine/scene/Loop.h"

namespace World {

/// Tells which news has reached a client. It answers the heartbeats one after the other, so each answer proves that whatever was
/// sent before that heartbeat has arrived.
class Receipts {
public:
    /// The function runs if the link ends before the client has answered the next heartbeat.
    void Await(std::function<void()> ifLost) { m_beats.back().push_back(std::move(ifLost)); }
    bool IsBeatDue() const { return !m_beats.back().empty(); }
    void OnBeat() { m_beats.emplace_back(); }
    void OnAnswer()
    {
        if (m_beats.size() > 1)
            m_beats.pop_front();
    }
    std::size_t Unanswered() const { return m_beats.size() - 1; } // Heartbeats.
    void GiveUp()
    {
        for (auto& beat : m_beats)
            for (const std::function<void()>& ifLost : std::exchange(beat, {}))
                Loop::Guarded("what was lost with a link", ifLost);
    }

private:
    std::deque<std::vector<std::function<void()>>> m_beats{1}; // What each proves. The last one has not been sent yet.
};

} // namespace World
