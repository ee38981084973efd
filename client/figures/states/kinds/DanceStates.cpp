/*
 * Plays a dancing avatar's clips: the dance clip is begun, stepped and ended through DanceClip, a
 * single clip hands over to the dance idle, and a miss gives control back to the animation
 * controller.
 */
#include "client/figures/states/kinds/DanceStates.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/clips/DanceAnimData.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

namespace {

constexpr float kDanceIdleFade = 0.1f;

} // namespace

void DanceAnimState::Enter()
{
    CharacterState::Enter();
    CrossFade(AnimationConfig->AnimName, kDanceFade);
    BeginClip(m_clip, false);
}

void DanceAnimState::Update() { StepClip(); }

void DanceAnimState::Exit()
{
    CharacterState::Exit();
    EndClip();
}

void DanceIdleState::Enter()
{
    CharacterState::Enter();
    CrossFade(AnimationDefine::idle, kDanceIdleFade);
}

void DanceOnceAnimState::Finish() { PlayerCtrl->PlayDanceIdleAnim(); }

std::string DanceIntervalAnimState::StandingClip() const { return std::string(AnimationDefine::idle); }

void DanceMissState::Enter()
{
    CharacterState::Enter();
    m_missEnd = false;
    CrossFade(AnimationDefine::xiuxian_02);
    TimeClip(0);
}

void DanceMissState::Update()
{
    // The flag is set only once the clip is over, and before the call, so the controller is told
    // at most once per entry. Its null check comes last, so a missing controller uses up that one
    // chance.
    if (IsClipOver() && !std::exchange(m_missEnd, true) && AnimController)
        AnimController->ReturnToDanceAnim();
}

} // namespace Dance::Behavior
