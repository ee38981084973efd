/*
 * Holds references to red dots and refreshes them on a timer. Register refreshes a new dot at
 * once, so it need not wait for the next round in Update.
 */
#include "client/reddots/LittleRedPointManager.h"

#include "client/net/GameLink.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

void LittleRedPointManager::Register(ILittleRedPointable* obj)
{
    if (!obj)
        return;
    for (ILittleRedPoint* point : obj->GetLittleRedPoint())
        if (point) {
            m_points.emplace_back(point);
            Loop::Guarded("refreshing a red dot", [&] { point->Refresh(); });
        }
}

void LittleRedPointManager::Update()
{
    constexpr float kPeriod = 0.5f;
    if (!GameLink::IsThere())
        return;
    // The frame that takes the timer below zero still returns; the refresh comes with the next
    // one.
    if (m_timer >= 0) {
        m_timer -= Clock::Delta();
        return;
    }
    m_timer = kPeriod;
    std::erase_if(m_points, [](const Ref<ILittleRedPoint>& point) { return !point; });
    const std::vector<Ref<ILittleRedPoint>> points = m_points; // a refresh may open and close windows
    // Checked again for each dot, since an earlier refresh in this loop may have ended it.
    for (const Ref<ILittleRedPoint>& point : points)
        if (point)
            Loop::Guarded("refreshing a red dot", [&] { point->Refresh(); });
}
