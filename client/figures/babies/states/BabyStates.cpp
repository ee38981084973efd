/*
 * Drives a baby outside its action cards: resting, playing one clip, following its owner, being
 * seen in his place, and dancing. Enter starts the clip and Update watches for the moment to
 * change it. While following, StartWalk and CompleteWalk switch between the walking and idle
 * clips, with m_isMove as the record of which applies. Resting and following share the flourish
 * timer, which must be armed again after it has fired.
 */
#include "client/figures/babies/states/BabyStates.h"

#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/clips/DanceAnimData.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavMeshAgent.h"

// ---- Resting

void FlourishTimer::Arm() { m_dueIn = static_cast<float>(Random::Range(5, 20)); }

/// A flourish that is due waits until the baby has landed or got off.
void FlourishTimer::Step(Baby& baby)
{
    // A timer that isn't armed does nothing. One that is due keeps asking on every frame until the
    // baby accepts, and stops only then.
    if (m_dueIn && (*m_dueIn -= Clock::UnscaledDelta()) <= 0 && baby.PlayRandomPettyAction())
        Stop();
}

void BabyIdleState::Enter()
{
    BabyState::Enter();
    PlayerCtrl->PlayIdleAnim();
    // Armed once on entry, so one stay in this state brings at most one flourish.
    m_flourish.Arm();
}

void BabyIdleState::Update() { m_flourish.Step(*PlayerCtrl); }

void BabyOnceAnimState::Enter()
{
    BabyState::Enter();
    // A clip that was played before would otherwise go on from where it stood.
    if (AnimationState* clip = PlayerCtrl->ClipState(OnceAnimName))
        clip->m_time = 0;
    PrepareAndFade(OnceAnimName);
}

void BabyOnceAnimState::Update()
{
    if (IsClipOver())
        PlayerCtrl->Rest();
}

// ---- Following

/* static */ Vec3 BabyFollowState::PlaceBeside(const SceneObject& owner)
{
    constexpr float kDistance = 0.5f;
    // An owner at (2, 0, 3) whose right is (1, 0, 0) has his baby at (1.5, 0, 3).
    return owner.Position() - owner.Right() * kDistance;
}

void BabyFollowState::Enter()
{
    BabyState::Enter();
    m_isMove = false;
    m_resetPointCount = m_stopCount = 0;
    NavMeshAgent& agent = PlayerCtrl->gameObject->Need<NavMeshAgent>();
    agent.m_acceleration = 40;
    agent.m_avoidance = AvoidanceQuality::None;
    agent.SetEnabled(false);
    CompleteWalk();
}

/// The baby is never faster than its owner.
float BabyFollowState::Speed() const
{
    const NavMeshAgent* agent = Owner && Owner->gameObject ? Owner->gameObject->Get<NavMeshAgent>() : nullptr;
    return agent ? std::min(PlayerCtrl->GetMoveSpeed(), agent->m_speed) : PlayerCtrl->GetMoveSpeed();
}

void BabyFollowState::Update()
{
    constexpr float followBeginDistance = 1;
    constexpr int refreshPointCount = 10;
    if (Owner && Owner->gameObject && Owner->gameObject->Get<NavMeshAgent>()) {
        const Vec3 place = PlaceBeside(*Owner->gameObject);
        // The count rises only on frames when the baby is more than 1 from the owner himself, and
        // nearer frames don't clear it. Every tenth such frame starts a walk or gives it a new
        // goal. If the mover must wait, another ten have to pass.
        if (glm::distance(PlayerCtrl->gameObject->Position(), Owner->gameObject->Position()) > followBeginDistance &&
            ++m_resetPointCount >= refreshPointCount) {
            m_resetPointCount = 0;
            if (!Dance::Behavior::Mover::MustWait(*PlayerCtrl->gameObject, *Owner->gameObject))
                StartWalk(place);
        }
        if (m_isMove)
            StepWalk(place);
    }
    m_flourish.Step(*PlayerCtrl);
}

void BabyFollowState::StartWalk(const Vec3& place)
{
    m_stopCount = 0;
    m_flourish.Stop();
    // A baby already on its way only gets the new goal; its clip and path aren't begun again.
    if (std::exchange(m_isMove, true)) {
        m_mover.Retarget(place);
        return;
    }
    PlayerCtrl->PlayMoveAnim();
    m_mover.BeginPath(PlayerCtrl->gameObject->Need<NavMeshAgent>(), Speed(), place);
}

void BabyFollowState::StepWalk(const Vec3& place)
{
    constexpr float followEndDistance = 0.1f;
    constexpr int kFramesWithoutProgress = 4;
    const bool hasArrived = m_mover.Step(place);
    const float distance = glm::distance(PlayerCtrl->gameObject->Position(), place);
    // Counts the frames on which the distance is exactly the same as before. Progress doesn't
    // clear the count, but a new goal does. The fifth such frame ends the walk, so a baby that is
    // stuck doesn't walk on the spot.
    m_stopCount += std::exchange(m_lastDistance, distance) == distance ? 1 : 0;
    if (hasArrived || distance <= followEndDistance || m_stopCount > kFramesWithoutProgress) {
        const bool hasLostHim = Dance::Behavior::Mover::HasLost(*PlayerCtrl->gameObject, *Owner->gameObject);
        CompleteWalk();
        // The jump to the owner's side comes after the walk has ended, but the question is asked
        // before.
        if (hasLostHim)
            PlayerCtrl->gameObject->SetPosition(place);
    }
}

void BabyFollowState::CompleteWalk()
{
    m_stopCount = 0;
    m_isMove = false;
    m_mover.End();
    PlayerCtrl->PlayIdleAnim();
    if (PlayerCtrl->IsChild())
        m_flourish.Arm();
}

void BabyFollowState::ChangeFollowType()
{
    if (!PlayerCtrl->IsChild())
        return;
    if (m_isMove)
        PlayerCtrl->PlayMoveAnim();
    else
        PlayerCtrl->PlayIdleAnim();
    // The speed was set when the walk began, and the change may have altered it.
    PlayerCtrl->gameObject->Need<NavMeshAgent>().m_speed = Speed();
}

void BabyFollowState::Exit()
{
    m_flourish.Stop();
    m_mover.End();
    m_isMove = false;
    BabyState::Exit();
}

// ---- In the owner's place

void BabyViewState::Enter()
{
    BabyState::Enter();
    m_isMove = false;
    PlayerCtrl->PlayIdleAnim();
}

void BabyViewState::Update()
{
    if (!Owner || !Owner->gameObject)
        return;
    // An owner state in neither list changes nothing, so the baby keeps the clip it has.
    if (m_isMove && Owner->IsIn({eCharState::Idle, eCharState::Hover})) {
        m_isMove = false;
        PlayerCtrl->PlayIdleAnim();
    } else if (!m_isMove && Owner->IsIn({eCharState::Walk, eCharState::Fly, eCharState::Run})) {
        m_isMove = true;
        if (NavMeshAgent* agent = Owner->gameObject->Get<NavMeshAgent>())
            agent->m_speed = PlayerCtrl->GetMoveSpeed();
        PlayerCtrl->PlayMoveAnim();
    }
}

// ---- Dancing

void BabyDanceAnimState::Enter()
{
    BabyState::Enter();
    CrossFade(AnimationConfig->AnimName, kDanceFade);
    BeginClip(m_clip, true);
}

void BabyDanceAnimState::Update() { StepClip(); }

void BabyDanceAnimState::Exit()
{
    // The dance clip is ended while the state is still entered, before the base leaves it.
    EndClip();
    BabyState::Exit();
}

void BabyDanceIdleState::Enter()
{
    BabyState::Enter();
    CrossFade(PlayerCtrl->IdleAnimName());
}

std::string BabyDanceIntervalAnimState::StandingClip() const { return PlayerCtrl->GetBabyIdleAnimName(); }
