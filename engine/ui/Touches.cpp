/*
 * Turns queued finger events into a list that stays still until the next frame. Record and
 * RecordWheel only queue; PublishFrame drops the fingers that were over, resets the others and
 * then applies the queue. An event that would hide a phase from code that polls goes back into the
 * queue for the next frame. The singleton Fingers holds both the list and the queue.
 */
#include "engine/ui/Touches.h"

#include <algorithm>

#include "engine/base/Singleton.h"
#include "engine/ui/TouchDelivery.h"
#include "engine/ui/UISystem.h"

namespace engine {

namespace {

constexpr int kLeftButton = -1;

struct FingerEvent {
    touch::Change m_change;
    int m_id;
    Vec2 m_position;
};

struct Fingers {
    Fingers() { Single<UISystem>(); } // it publishes each frame

    FrameTouch* Find(int id)
    {
        const auto found = std::ranges::find(m_frame, id, &FrameTouch::m_fingerId);
        return found == m_frame.end() ? nullptr : &*found;
    }

    /// False when the finger has begun or ended in this frame, so that the event must wait for the next one.
    bool Apply(const FingerEvent& event)
    {
        FrameTouch* finger = Find(event.m_id);
        if (!finger) {
            if (event.m_change == touch::Change::Down)
                m_frame.push_back({event.m_id, TouchPhase::Began, event.m_position});
            // A Move, Up or Lost for a finger that is not listed ends here: true means it will not
            // be tried again.
            return true;
        }
        // A Down and an Up recorded together give Began now and Ended in the next frame. Later
        // events of the same finger are held back here too, so they keep their order.
        if (finger->m_phase == TouchPhase::Began || finger->IsOver())
            return false;
        // Several moves in one frame add up: x going from 10 to 14 to 11 gives 4 - 3 = 1.
        finger->m_delta += event.m_position - std::exchange(finger->m_position, event.m_position);
        if (event.m_change == touch::Change::Up)
            finger->m_phase = TouchPhase::Ended;
        else if (event.m_change == touch::Change::Lost)
            finger->m_phase = TouchPhase::Cancelled;
        else if (finger->m_delta != Vec2(0))
            finger->m_phase = TouchPhase::Moved;
        return true;
    }

    std::vector<FrameTouch> m_frame;
    std::vector<FingerEvent> m_pending, m_applied;
    float m_wheel = 0, m_pendingWheel = 0;
};

} // namespace

const std::vector<FrameTouch>& Touches::All() { return Single<Fingers>().m_frame; }
const FrameTouch* Touches::Find(int fingerId) { return Single<Fingers>().Find(fingerId); }
float Touches::Wheel() { return Single<Fingers>().m_wheel; }

void touch::Record(Change change, int id, const Vec2& position)
{
    if (id >= kLeftButton)
        Single<Fingers>().m_pending.push_back({change, id, position});
}

void touch::RecordWheel(float delta) { Single<Fingers>().m_pendingWheel += delta; }

void touch::PublishFrame()
{
    Fingers& fingers = Single<Fingers>();
    fingers.m_wheel = std::exchange(fingers.m_pendingWheel, 0.0f);
    std::erase_if(fingers.m_frame, [](const FrameTouch& finger) { return finger.IsOver(); });
    for (FrameTouch& finger : fingers.m_frame) {
        finger.m_phase = TouchPhase::Stationary;
        finger.m_delta = Vec2(0);
    }
    fingers.m_applied.swap(fingers.m_pending); // Both keep their memory.
    // Held back events enter the emptied queue before anything that is recorded later.
    for (const FingerEvent& event : fingers.m_applied)
        if (!fingers.Apply(event))
            fingers.m_pending.push_back(event);
    fingers.m_applied.clear();
}

} // namespace engine
