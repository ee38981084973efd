#pragma once
#include "client/core/Core.h"

/// Counts the holders of a wait and the time since the first of them began. A wait expires after a limit.
class CountedWait {
public:
    CountedWait(float untilIndicator, float longest) : m_untilIndicator(untilIndicator), m_longest(longest) {}

    void Add() { ++m_count; }
    void Remove()
    {
        if (--m_count <= 0)
            Clear();
    }
    void Clear()
    {
        m_count = 0;
        m_waited = 0;
    }
    bool IsWaiting() const { return m_count > 0; }
    bool WantsIndicator() const { return IsWaiting() && m_waited > m_untilIndicator; }

    /// A frame later. True when it has lasted too long: then it is over.
    bool HasExpired(float seconds)
    {
        if (!IsWaiting())
            return false;
        if (m_waited > m_longest) {
            Clear();
            return true;
        }
        m_waited += seconds;
        return false;
    }

private:
    const float m_untilIndicator; // seconds
    const float m_longest;
    int m_count = 0;
    float m_waited = 0; // since the first of them came
};
