/*
 * Moves avatars on foot, in water and through the air, and lets them stand in between. A
 * travelling state chooses its clip and speed on entering, starts the Mover along a path or a
 * straight line, and steps it every frame. Arrival first runs the caller's action and then rests,
 * unless that action has already changed what the avatar does. The jump and the descents work
 * without that base and set the body's place on their own terms.
 */
#include "client/figures/states/kinds/MoveStates.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/CharacterStateFactory.h"
#include "client/figures/states/StateEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

using NewPlayer::eCostumesAnimType;

namespace {

constexpr float kWalkSpeed = 1.5f, kRunSpeed = 3, kWaterSpeed = 3;

float SecondsUntilRest() { return static_cast<float>(Random::Range(5, 20)); }

} // namespace

// ---- Idle

std::string IdleState::ChooseClip()
{
    const NewPlayer::Player& player = *PlayerCtrl;
    // Water comes before the action card's clip, and the card before the costume. Only the last
    // case sets the flag again, so no rest clip interrupts swimming or a card's pose.
    m_isRandomAnim = false;
    if (player.IsInHotSpring)
        return std::string(AnimationDefine::wq_idle);
    if (player.IsInSea && !player.isUseRenYu)
        return std::string(AnimationDefine::Hawaii_Swimming_Idle);
    if (!player.m_animCard_Stand.empty())
        return player.m_animCard_Stand;
    m_isRandomAnim = true;
    return player.GetUsingCostumesAnimName(eCostumesAnimType::CostumeAnim_Idle, AnimationDefine::idle);
}

void IdleState::Enter()
{
    CharacterState::Enter();
    m_timePoint = SecondsUntilRest();
    m_idleAnim = ChooseClip();
    PrepareAndFade(m_idleAnim);
}

void IdleState::Update()
{
    if (const Animation* clips = PlayerCtrl->CharacterAim(); m_clip && clips->IsEnabled() && !clips->IsPlaying())
        CrossFade(m_idleAnim); // a clip that was played without a state of its own has ended
    if (!m_isRandomAnim)
        return;
    m_elapseTime += Clock::UnscaledDelta();
    if (m_elapseTime < m_timePoint)
        return;
    m_elapseTime = 0;
    m_timePoint = SecondsUntilRest();
    PlayRestClip();
}

void IdleState::PlayRestClip()
{
    // The card's clip wins over the costume's rest clip, and both over the common ones.
    NewPlayer::Player& player = *PlayerCtrl;
    std::string name = player.m_animCard_Idle;
    if (name.empty() && player.IsUsingCostumesAnim(eCostumesAnimType::CostumeAnim_Rest))
        name = player.GetUsingCostumesAnimName(eCostumesAnimType::CostumeAnim_Rest, "xiuxian");
    if (!name.empty())
        return player.PrepareAnim(name, m_entry([this, name] { PlayerCtrl->PlayOnceCostumesAnim(name); }));
    // A costume with an idle clip but no rest clip gets no rest at all, as the common clips below
    // are for avatars without such a costume.
    if (player.IsUsingCostumesAnim(eCostumesAnimType::CostumeAnim_Idle))
        return;
    name = Format("xiuxian_0{0}", Random::Range(1, 5));
    player.PrepareAnim(name, m_entry([this, name] { PlayerCtrl->PlayOnceOptionalAnimState(name); }));
}

void IdleState::CheckCurrentUseAnim()
{
    // ChooseClip also rewrites m_isRandomAnim, so even a check that finds the same clip brings the
    // flag up to date.
    if (IsEnter() && ChooseClip() != m_idleAnim)
        Enter();
}

// ---- Going to a point

void GoToState::Enter()
{
    CharacterState::Enter();
    // An entry counts as an order too. If the arrival action enters this same state again, Update
    // sees a different count and doesn't end the new move.
    ++m_orders;
}

void GoToState::ResetTargetPos(const Vec3& pos, Callback<> finish)
{
    const bool isApplied = m_mover.Retarget(pos);
    if (isApplied) {
        DestPosition = pos;
        ++m_orders;
    }
    // When the mover doesn't take the target, the old one stays but the new action still replaces
    // the old; only flying keeps its earlier action. Leaving out the action clears the one that
    // was set.
    if (isApplied || State != eCharState::Fly)
        finishMove = std::move(finish);
}

void GoToState::Update()
{
    if (!m_mover.Step(DestPosition))
        return;
    const u32 order = m_orders;
    // The action is taken out before it runs, so one that is set during the call isn't wiped
    // afterwards.
    std::exchange(finishMove, {})();
    // The avatar is checked again because the action may have removed it or moved it to another
    // state.
    if (PlayerCtrl && PlayerCtrl->gameObject && IsEnter() && order == m_orders) // the action may have given another order
        Rest();
}

void GoToState::Rest() { PlayerCtrl->PlayIdleAnim(); }

void GoToState::Exit()
{
    CharacterState::Exit();
    m_mover.End();
    // An interrupted move drops its action without calling it.
    finishMove = nullptr;
}

OnFootState::Gait OnFootState::ChooseGait() const
{
    const NewPlayer::Player& player = *PlayerCtrl;
    const bool isRun = State == eCharState::Run;
    // The card decides first, then the costume, then the player's record.
    if (const std::string& card = isRun ? player.m_animCard_Run : player.m_animCard_Walk; !card.empty())
        return {card, player.CurrentAnimMoveSpeed()};
    if (player.IsUsingCostumesAnim(eCostumesAnimType::CostumeAnim_Move))
        return {player.GetUsingCostumesAnimName(eCostumesAnimType::CostumeAnim_Move, AnimationDefine::walk_01),
            player.CurrentAnimMoveSpeed()};
    const ClientPlayer& record = ClientPlayer::Singleton();
    const float speed = isRun ? record.DefaultRunSpeed() : record.DefaultWalkSpeed();
    // An avatar that walks but has only the run clip shows that clip at walking speed: the
    // record's value, or 1.5 if that isn't above 0.
    const bool showsRun = isRun || (!player.ClipState(AnimationDefine::walk_01) && player.ClipState(AnimationDefine::run));
    return {std::string(showsRun ? AnimationDefine::run : AnimationDefine::walk_01), speed > 0 ? speed
                                                                                     : isRun   ? kRunSpeed
                                                                                               : kWalkSpeed};
}

void OnFootState::Enter()
{
    GoToState::Enter();
    const Gait gait = ChooseGait();
    m_animName = gait.m_clip;
    PrepareAndFade(m_animName);
    // Only a card's or costume's speed can still be 0 here, as the record's has its own fallback.
    m_mover.BeginPath(*PlayerCtrl->Nav(), gait.m_speed > 0 ? gait.m_speed : kWalkSpeed, DestPosition);
    if (PlayerCtrl->IsSpiritAvatar())
        PlayerCtrl->CurrSpirit->PlayMoveAnim();
}

void OnFootState::Exit()
{
    GoToState::Exit();
    if (PlayerCtrl->IsSpiritAvatar())
        PlayerCtrl->CurrSpirit->PlayIdleAnim();
}

void OnFootState::CheckCurrentUseAnim()
{
    // Only the clip is compared, so a change of speed alone isn't picked up. Enter runs without
    // Exit, which keeps finishMove and starts the path anew to the same destination.
    if (IsEnter() && ChooseGait().m_clip != m_animName)
        Enter();
}

// ---- In the water

void HotSpringMoveState::Enter()
{
    GoToState::Enter();
    PrepareAndFade(AnimationDefine::wq_move);
    m_mover.BeginPath(*PlayerCtrl->Nav(), kWaterSpeed, DestPosition);
}

void SwimmingState::Enter()
{
    GoToState::Enter();
    NewPlayer::Player& player = *PlayerCtrl;
    // Both the flag and a costume move clip are needed. Otherwise the speed stays 0 and becomes
    // kWaterSpeed below.
    const bool isMermaid = player.isUseRenYu && player.IsUsingCostumesAnim(eCostumesAnimType::CostumeAnim_Move);
    const float speed = isMermaid ? player.CurrentAnimMoveSpeed() : 0;
    m_mover.BeginStraight(*player.Nav(), speed > 0 ? speed : kWaterSpeed);
    if (isMermaid)
        PrepareAndFade(player.GetUsingCostumesAnimName(eCostumesAnimType::CostumeAnim_Move, AnimationDefine::walk_01));
    else
        PrepareAndFade(AnimationDefine::Hawaii_Swimming_Move);
}

void QVJumpHotSpringState::SetMoveDestPos(const std::optional<Vec3>& point)
{
    // A point 1.5 away is dropped, one exactly 2 away is kept. Before the state has an avatar
    // there is no distance to measure, and the point is kept as it is.
    const bool isNear = point && PlayerCtrl && glm::distance(Body().Position(), *point) < ContinueMoveMinDis;
    m_moveDestPos = isNear ? std::nullopt : point;
}

bool QVJumpHotSpringState::CanEnter() const
{
    // Counted from the start of the last jump, so its own 0.5 s are part of the 3 s. The first
    // jump is always allowed.
    return !m_lastEnterTime || Clock::Time() - *m_lastEnterTime > StateEnterMinInterval;
}

void QVJumpHotSpringState::Enter()
{
    CharacterState::Enter();
    PrepareAndFade(AnimName);
    m_startPos = Body().LocalPosition();
    m_timer = Duration;
    m_lastEnterTime = Clock::Time();
}

void QVJumpHotSpringState::Update()
{
    if (m_timer > 0) {
        m_timer -= Clock::Delta();
        // The position is set directly here, so the agent must not steer the body at the same
        // time.
        PlayerCtrl->Nav()->SetEnabled(false);
        // With 0.125 s left the share is 1 - 0.125 / 0.5 = 0.75. The last step may take the timer
        // below 0, and the clamp then puts the body exactly on JumpEndPos.
        Body().SetLocalPosition(glm::mix(m_startPos, JumpEndPos, std::clamp(1 - m_timer / Duration, 0.0f, 1.0f)));
        // The height is taken out so that the avatar turns without tilting.
        Body().SetLocalRotation(LookRotation((JumpEndPos - m_startPos) * Vec3(1, 0, 1)));
    } else if (!m_moveDestPos) {
        PlayerCtrl->PlayIdleAnim();
    } else if (PlayerCtrl->IsInHotSpring) {
        // The pool flag is read after the jump, so the same state serves for jumping in and out.
        Change(CharacterStateFactory::GetHotSpringMoveState(*m_moveDestPos));
    } else {
        Change(CharacterStateFactory::GetRunState(*m_moveDestPos, {}));
    }
}

// ---- In the air

void HoverState::Enter()
{
    CharacterState::Enter();
    PrepareAndFade(AnimationDefine::fly);
}

void FlyState::Enter()
{
    GoToState::Enter();
    PrepareAndFade(AnimationDefine::fly_move);
    if (PlayerCtrl->IsInFlight)
        m_mover.BeginStraight(*PlayerCtrl->Nav(), fly_speed);
    else
        m_mover.BeginPath(*PlayerCtrl->Nav(), fly_speed, DestPosition);
}

void FlyState::Update()
{
    if (PlayerCtrl->IsInFlight) { // the flight may have begun on the way; its arrival calls no action
        m_mover.BeginStraight(*PlayerCtrl->Nav(), fly_speed);
        finishMove = nullptr;
    }
    GoToState::Update();
}

void FlyState::Rest() { Change(CharacterStateFactory::GetHoverState()); }

void LandingState::Update()
{
    if (!Mover::StepStraight(Body(), landingPos, kSpeed))
        return;
    // Taken and cleared before TouchDown, which changes the avatar's state. The report goes out
    // last, when listeners find the avatar already down.
    const u32 role = std::exchange(roleID, 0);
    TouchDown();
    if (role != 0)
        Messenger::Broadcast(MessengerEventDef::OnPlayerLandingOver, role);
}

void FlightLandingState::Enter()
{
    CharacterState::Enter();
    PrepareAndFade(AnimationDefine::landing_idle);
}

void FlightLandingState::TouchDown()
{
    PlayerCtrl->PlayIdleAnim();
    PlayerCtrl->PlayOnceAnim(AnimationDefine::landing);
}

} // namespace Dance::Behavior
