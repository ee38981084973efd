/*
 * Runs a platform between two places in one endless task. OnEnable records both places and starts
 * Move, which waits, draws each frame of a way through Show, and then swaps the ends for the way
 * back. Toggle only sets a flag, which Wait watches for and clears.
 */
#include "client/ui/widgets/motion/PlatformMover.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"

COMPONENT(MoverDetailsContainer)
COMPONENT(PlatformMover)

namespace {

float Eased(MoverDetailsEasingType easing, float t)
{
    switch (easing) {
    case MoverDetailsEasingType::EaseIn: return std::exp2(10 * (t - 1));
    case MoverDetailsEasingType::EaseOut: // data rely on the two being the same
    case MoverDetailsEasingType::EaseInOut:
        // Two mirrored halves that meet at 0.5: t = 0.25 gives about 0.016, t = 0.75 about 0.984.
        return t <= 0.5f ? 0.5f * std::exp2(10 * (2 * t - 1)) : 0.5f * (1 - std::exp2(-10 * (2 * t - 1))) + 0.5f;
    case MoverDetailsEasingType::Linear: break;
    }
    return t;
}

} // namespace

void PlatformMover::OnEnable()
{
    if (!targetTransform) {
        Log::Error("No Target");
        return;
    }
    details.start.positon = Object().Position();
    details.start.rotation = Object().Rotation();
    details.target.positon = targetTransform->Position();
    details.target.rotation = targetTransform->Rotation();
    ActiveLife().Run(Move());
}

void PlatformMover::OnDisable()
{
    // Without a target OnEnable has recorded no start to return to.
    if (targetTransform)
        Object().SetPosition(details.start.positon);
}

Task<> PlatformMover::Wait(bool toggleOnly, float seconds)
{
    if (toggleOnly) {
        // A toggle given on the way stays set and counts here. It is cleared afterwards, so the
        // next such place waits for a new one.
        const auto isToggled = [this] { return m_isToggled; };
        co_await Until(isToggled);
        ResetToggle();
    } else {
        co_await Seconds(seconds);
    }
}

Task<> PlatformMover::Move()
{
    const PlatformMoverLocationDetails *from = &details.start, *to = &details.target;
    if (from->toggleOnly || details.isWaitFirstTime)
        co_await Wait(from->toggleOnly, from->waitTime);
    while (true) {
        const bool isSpinning = details.spin.isSpinToTarget;
        while (m_progress < 1) {
            // A time of 0 or less completes the way in one frame.
            m_progress += from->timeToNextTargetTime > 0 ? Clock::Delta() / from->timeToNextTargetTime : 1;
            Show(*from, *to, std::clamp(Eased(from->easingToNextTarget, m_progress), 0.0f, 1.0f), isSpinning);
            co_await NextFrame();
        }
        m_progress = 0;
        // EaseInOut reaches only about 0.9995 at 1, so the end is shown exactly. The spin stays on
        // at the target, while the start is shown in its own rotation.
        Show(*from, *to, 1, isSpinning && to == &details.target);
        co_await Wait(to->toggleOnly, to->waitTime);
        std::swap(from, to);
    }
}

void PlatformMover::Show(
    const PlatformMoverLocationDetails& from, const PlatformMoverLocationDetails& to, float part, bool isSpinning)
{
    const Quat end = glm::dot(from.rotation, to.rotation) < 0 ? -to.rotation : to.rotation; // the shorter way round
    Quat rotation = glm::normalize(from.rotation * (1 - part) + end * part);
    const float spin = glm::radians(360 * details.spin.spinRevolutions * part);
    if (isSpinning && details.spin.spinAxis != Vec3(0))
        rotation = rotation * glm::angleAxis(spin, glm::normalize(details.spin.spinAxis));
    Object().SetPosition(from.positon + (to.positon - from.positon) * part);
    Object().SetRotation(rotation);
}
