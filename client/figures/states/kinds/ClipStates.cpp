/*
 * Runs the states whose length is set by a clip or a timer. The one-shot states time a clip that
 * already plays and then call a virtual last step, so a subclass changes only what follows the
 * clip. The throne and fishing states choose their clips themselves, and a fishing rod is faded
 * along with its avatar's clip.
 */
#include "client/figures/states/kinds/ClipStates.h"

#include "client/figures/avatar/Player.h"
#include "client/role/look/ClientClothGroups.h"
#include "engine/base/Random.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

void OneShotState::Enter()
{
    CharacterState::Enter();
    m_clip = PlayerCtrl->ClipState(OnceAnimName);
    if (m_clip)
        TimeClip(0);
}

void OneShotState::Update()
{
    if (IsClipOver())
        Finish();
}

void OneShotState::Finish() { PlayerCtrl->PlayIdleAnim(); }

void MagicWandState::Finish()
{
    OneShotState::Finish();
    ClientClothGroups::Singleton().SelectClothGroup(static_cast<u8>(groupId));
}

void LoopAnimState::Update()
{
    if (!HoldTime)
        return;
    if (m_timer < *HoldTime)
        m_timer += Clock::Delta();
    else
        PlayerCtrl->PlayIdleAnim();
}

// ---- The throne

void IdolThroneAnimState::ResetTime()
{
    m_timeInterval = Random::Range(10.0f, 20.0f);
    m_timePass = 0;
}

void IdolThroneAnimState::Enter()
{
    constexpr float kFirstClipAfter = 0.6f;
    CharacterState::Enter();
    ResetTime();
    // Must follow ResetTime, which sets the passed time to 0. With an interval of 15 s the timer
    // starts at 14.4, so the first clip comes after 0.6 s instead of the whole interval.
    m_timePass = m_timeInterval - kFirstClipAfter;
}

void IdolThroneAnimState::Update()
{
    m_timePass += Clock::UnscaledDelta();
    if (m_timePass < m_timeInterval)
        return;
    ResetTime();
    PrepareAndFade(Format("wangzuo_0{0}_idle_0{1}", CurrOrder, Random::Range(1, 3)));
}

// ---- Fishing

void FishingState::Enter()
{
    CharacterState::Enter();
    PrepareAndFade(animName);
}

void FishingState::OnClipStarted()
{
    constexpr float kFishingFade = 0.4f;
    // Neither swing nor wait means the end of a catch, where isSuc decides between the two rod
    // clips.
    const std::string_view rodClip = State == eCharState::FishingSwing  ? AnimationDefine::FishingRod_ShuaiGan
                                     : State == eCharState::FishingIdle ? AnimationDefine::FishingRod_Idle
                                     : isSuc                            ? AnimationDefine::FishingRod_Suc
                                                                        : AnimationDefine::FishingRod_Fill;
    if (m_FishingRodAnim)
        m_FishingRodAnim->CrossFade(rodClip);
    if (m_clip || State != eCharState::FishingIdle) // a wait without a clip has nothing to repeat
        TimeClip(State == eCharState::FishingSwing ? 0 : kFishingFade);
}

void FishingState::Update()
{
    if (!IsClipOver())
        return;
    // After a swing comes the common waiting clip, while a wait asks for its own clip again and so
    // repeats until the state is changed.
    if (State == eCharState::FishingComplete)
        PlayerCtrl->PlayIdleAnim();
    else
        PlayerCtrl->FishingIdle(State == eCharState::FishingIdle ? std::string_view(animName) : AnimationDefine::Fishing_Idle);
}

} // namespace Dance::Behavior
