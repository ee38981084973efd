/*
 * Writes a growing row of dots on its label, one step about every half second of unscaled time.
 */
#include "client/ui/message/labels/TypewriterEffecAgain.h"

#include "engine/scene/Clock.h"

COMPONENT(TypewriterEffecAgain)

namespace {

constexpr float kTimePerDot = 0.5f;
constexpr std::size_t kMostDots = 3;

} // namespace

void TypewriterEffecAgain::Awake() { m_label = Object().Get<UILabel>(); }

void TypewriterEffecAgain::Update()
{
    m_duration -= Clock::UnscaledDelta();
    if (m_duration > 0)
        return;
    m_duration = kTimePerDot;
    // Runs 1, 2, 3, 1: the remainder turns 3 into 0 before one is added.
    m_totalCount = m_totalCount % kMostDots + 1;
    m_label->SetText(std::string(m_totalCount, '.'));
}
