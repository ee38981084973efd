#include "client/ui/message/labels/TypewriterEffecAgain.h"

#include "engine/scene/Clock.h"

COMPONENT(TypewriterEffecAgain)

namespace {

constexpr float kTimePerDot = 0.5f;
constexpr std::size_t kMostDots = 3;

} // namespace

void TypewriterEffecAgain::Awake() { label = Object().Get<UILabel>(); }

void TypewriterEffecAgain::Update()
{
    duration -= Clock::UnscaledDelta();
    if (duration > 0)
        return;
    duration = kTimePerDot;
    totalCount = totalCount % kMostDots + 1;
    label->SetText(std::string(totalCount, '.'));
}
