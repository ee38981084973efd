/*
 * Decides what a wild spirit does from moment to moment. The waiting state draws what comes next,
 * and both the single clip and the short walk lead back to it, so these three go round by
 * themselves. Plain idle stands outside that circle. The clips start in Enter, while Update looks
 * for the end.
 */
#include "client/pets/spirits/RoomSpiritStates.h"

#include "client/figures/clips/AnimationDefine.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Room {

namespace {

void PlayOn(const RoomSpirit& spirit, std::string_view clip)
{
    if (Animation* animation = spirit.SpiritAnim())
        animation->CrossFade(clip);
}

void ChangeState(RoomSpirit& spirit, const Shared<RoomSpiritState>& state) { spirit.StateCtrl().ChangeState(state); }

} // namespace

void RoomSpiritIdleState::Enter()
{
    RoomSpiritState::Enter();
    PlayOn(*PlayerCtrl, AnimationDefine::spirit_idle);
}

// ---- Wild life

void RoomSpiritRangeIdleState::Enter()
{
    RoomSpiritState::Enter();
    PlayOn(*PlayerCtrl, AnimationDefine::spirit_idle);
    Wait();
}

void RoomSpiritRangeIdleState::Wait()
{
    m_elapseTime = 0;
    m_timePoint = static_cast<float>(Random::Range(7, 15));
}

void RoomSpiritRangeIdleState::Update()
{
    m_elapseTime += Clock::UnscaledDelta();
    if (m_elapseTime >= m_timePoint)
        RangeState();
}

void RoomSpiritRangeIdleState::RangeState()
{
    constexpr float kFarthest = 0.5f;
    const SceneObject& home = PlayerCtrl->PosObject();
    switch (Random::Range(1, 5)) {
    case 2: return ChangeState(*PlayerCtrl, RoomSpiritStateFactory::GetOnceAnimState(AnimationDefine::spirit_action_1));
    case 3: return ChangeState(*PlayerCtrl, RoomSpiritStateFactory::GetOnceAnimState(AnimationDefine::spirit_action_2));
    case 4: {
        // The target is measured from the point, not from where the spirit stands, so many walks
        // in a row do not add up to a long one.
        const Vec3 direction = home.Rotation() * (RotationOf({0, static_cast<float>(Random::Range(0, 360)), 0}) * Vec3(0, 0, 1));
        return ChangeState(
            *PlayerCtrl, RoomSpiritStateFactory::GetMoveState(home.Position() + direction * Random::Range(0.0f, kFarthest)));
    }
    default: return Wait();
    }
}

void RoomSpiritOnceAnimState::Enter()
{
    RoomSpiritState::Enter();
    PlayOn(*PlayerCtrl, AnimName);
}

void RoomSpiritOnceAnimState::Update()
{
    constexpr float fadeLength = 0.2f;
    const Animation* anim = PlayerCtrl->SpiritAnim();
    const AnimationState* clip = anim ? anim->State(AnimName) : nullptr;
    // Leaves 0.2 seconds before the end, so that idle fades in while the clip still moves: one of
    // 2 seconds is left after 1.8. Without a model or clip the state ends at once.
    if (!clip || !clip->IsPlaying() || clip->m_time > clip->Length() - fadeLength)
        ChangeState(*PlayerCtrl, RoomSpiritStateFactory::GetRangeIdleState());
}

void RoomSpiritMoveState::Enter()
{
    RoomSpiritState::Enter();
    PlayOn(*PlayerCtrl, AnimationDefine::spirit_move);
}

void RoomSpiritMoveState::Update()
{
    constexpr float walk_speed = 1, kArrived = 0.1f;
    SceneObject& spirit = *PlayerCtrl->SpiritObject();
    const Vec3 way = DestPosition - spirit.Position();
    const float step = walk_speed * Clock::Delta();
    if (glm::length(way) > step) {
        spirit.SetRotation(LookRotation(way * Vec3(1, 0, 1)));
        spirit.SetPosition(spirit.Position() + glm::normalize(way) * step);
    }
    // In a long frame the step can exceed the way, and then the spirit has not moved above. With
    // 0.25 to go and a step of 0.3 it counts as arrived where it stands, instead of waiting for a
    // shorter frame.
    if (glm::length(way) <= std::max(kArrived, step))
        ChangeState(*PlayerCtrl, RoomSpiritStateFactory::GetRangeIdleState());
}

} // namespace Room
