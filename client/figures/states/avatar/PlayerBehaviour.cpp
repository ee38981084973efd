// The state machine of Player, and the clips that it plays through states.

#include "client/figures/avatar/Player.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/CustomController.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"

namespace NewPlayer {

using Dance::Behavior::CharacterStateFactory;

// ---- The machine

void Player::InitState()
{
    // The controller must exist before the idle state is asked for, because ChangeState() drops a
    // state silently when there is no controller.
    stateController = MakeShared<Dance::Behavior::CharacterStateController>(*this);
    PlayIdleAnim();
}

void Player::DropState()
{
    m_isInitState = false;
    // The local share keeps the controller alive until Stop() has returned, even if a state that
    // ends there clears the member.
    if (const Shared<Dance::Behavior::CharacterStateController> dropped = stateController) {
        dropped->Stop();
        stateController = nullptr;
    }
}

void Player::ChangeState(Shared<Dance::Behavior::CharacterState> state)
{
    using enum eCharState;
    // Entering one of these leaves a clip that is still loading alone. Any other state, such as
    // Walk, calls it off; otherwise the clip would arrive later and pull the avatar out of its
    // walk. A null state calls nothing off.
    constexpr eCharState kClipStates[] = {Idle, OnceAnim, OptionalAnim, CostumesAnim, LoopAnim, DanceIdle, DanceOnceAnim};
    if (state && std::ranges::count(kClipStates, state->State) == 0)
        ForgetClips();
    if (const Shared<Dance::Behavior::CharacterStateController> controller = stateController)
        controller->ChangeState(std::move(state));
}

eCharState Player::CurrentState() const
{
    // Without a controller, or before its first state, the answer is None, so IsIn() can be asked
    // at any time.
    return stateController && stateController->CurrState() ? stateController->CurrState()->State : eCharState::None;
}

bool Player::IsIn(std::initializer_list<eCharState> states) const { return std::ranges::count(states, CurrentState()) > 0; }

void Player::StepBehaviour()
{
    const Ref<Player> self(this);
    if (const Shared<Dance::Behavior::CharacterStateController> controller = stateController) {
        // Only these moves leave the navigation mesh, so only they need the probe to keep the
        // avatar out of the scenery. A flag without a fitting state is not enough: an avatar that
        // hovers in flight gets no probe.
        const bool isOffMesh = (IsInFlight || IsInSea) &&
                               IsIn({eCharState::RideMove, eCharState::Fly, eCharState::AskerCardAnimMove, eCharState::Swimming});
        const Ref<CustomController> probe = isOffMesh ? &gameObject->Need<CustomController>() : nullptr;
        // The start of the step has to be noted before Update() moves the avatar, and
        // CollideWithWorld() has to come after it, since it works on the way between the two.
        if (probe)
            probe->initialPosition = gameObject->Position();
        controller->Update();
        if (probe)
            probe->CollideWithWorld();
        if (probe && probe->GetsNoFurther()) // Otherwise it would go on pushing against an obstacle for ever.
            StopMove();
    }
    if (self && CurrSpirit) // An action on arrival may have destroyed the avatar.
        CurrSpirit->Update();
}

/// Behind a full-screen window the scene stands still. A card ends there all the same: the partner and the server wait for it.
void Player::GoOnUnseen()
{
    const Shared<Dance::Behavior::CharacterStateController> controller = stateController;
    // The two move states are left out, so nobody travels through a scene that stands still. The
    // probe and the spirit are not stepped here either.
    if (controller && IsPlayingAnimCard() && !IsIn({eCharState::AskerCardAnimMove, eCharState::ReceiveCardAnimMove}))
        controller->Update();
}

void Player::LateStepBehaviour()
{
    if (const Shared<Dance::Behavior::CharacterStateController> controller = stateController)
        controller->LateUpdate();
}

void Player::DestroyBehaviour()
{
    // The current state is told to abandon its work while the controller still holds it. Only then
    // do the things go that hang on the avatar: illusion, card item, spirit and rod.
    if (stateController && stateController->CurrState())
        stateController->CurrState()->Abandon();
    stateController = nullptr;
    SpiritEndIllusion();
    DestroyCardAnimationItem();
    SpiritRest();
    DestroyFishRod();
}

NavMeshAgent* Player::Nav()
{
    // The agent is fetched and set up on the first call, and later calls return the same one. The
    // height is therefore the body's height at that moment. The result is null when there is
    // neither an agent nor an object to put one on.
    if (!m_agent && gameObject) {
        m_agent = &gameObject->Need<NavMeshAgent>();
        m_agent->m_acceleration = 40;
        m_agent->m_avoidance = AvoidanceQuality::None;
        m_agent->m_height = BodyHeight();
    }
    return m_agent.Get();
}

void Player::ApplyFootOffset(float offset)
{
    if (!gameObject)
        return;
    // This must be read before the first Nav() below, which may bring in an agent. A seated avatar
    // whose agent is off gives false here and false for isStanding, so its agent stays off.
    const bool wasEnabled = m_agent && m_agent->IsEnabled();
    const bool isStanding = IsIn({eCharState::None, eCharState::Idle}) && !IsInFlight && !IsInSea;
    Nav()->m_baseOffset = IsRideVehicle() || IsFly() ? 0 : offset;
    Nav()->SetEnabled(wasEnabled || isStanding); // It must not pull the avatar off a seat or out of the air.
}

const Shared<Dance::Behavior::QVJumpHotSpringState>& Player::CachedState_JumpHotSpring()
{
    // The state is made on first demand and then shared, so successive callers get the same object
    // and whatever was set on it.
    if (!m_cachedState_jumpHotSpring)
        m_cachedState_jumpHotSpring = MakeShared<Dance::Behavior::QVJumpHotSpringState>();
    return m_cachedState_jumpHotSpring;
}

// ---- The animations that costumes bring

void Player::OnCostumeAnimChanged(eCostumesAnimType type, bool isPuton)
{
    if (!stateController)
        return;
    const bool isIdleKind = type == eCostumesAnimType::CostumeAnim_Idle;
    // Putting on an idle costume ends an optional clip, and taking off a rest costume ends the
    // costume clip, both by going back to idle. In other cases an idle or walking avatar keeps its
    // state and only chooses its clip anew.
    if (isPuton ? isIdleKind && IsIn({eCharState::OptionalAnim})
                : type == eCostumesAnimType::CostumeAnim_Rest && IsIn({eCharState::CostumesAnim}))
        PlayIdleAnim();
    else if (auto* idle = stateController->CurrAs<Dance::Behavior::IdleState>(); idle && isIdleKind)
        idle->CheckCurrentUseAnim();
    else if (auto* walk = stateController->CurrAs<Dance::Behavior::OnFootState>();
             walk && type == eCostumesAnimType::CostumeAnim_Move)
        walk->CheckCurrentUseAnim();
}

bool Player::IsInOnceAnim() const { return IsIn({eCharState::OnceAnim}); }

void Player::EndOnceAnim()
{
    // Before loading is complete the clip is left to itself, so a call that comes too early does
    // nothing.
    if (IsInOnceAnim() && m_isLoadComplete)
        PlayIdleAnim();
}

// ---- Clips with a state

AnimationState* Player::ClipState(std::string_view animName) const
{
    return m_charAnim && !animName.empty() ? m_charAnim->State(animName) : nullptr;
}

/// Whoever asks for another clip, or sends the avatar somewhere, does not want what still loads. Its own rests change nothing.
void Player::ForgetClips()
{
    // Ending the wait makes the callbacks handed out by m_clipWait void, so a clip that finishes
    // loading later neither plays nor changes the state.
    m_clipWait.End();
    StopEnterCostumesAnim();
}

void Player::PlayThenChange(std::string_view animName, bool rewinds, Callback<std::string_view> change)
{
    // The name is copied because the view may point to text that is gone when the clip has loaded.
    // The clip starts before the state changes, so the new state is entered with it already
    // playing.
    const auto play = [this, name = std::string(animName), rewinds, change] {
        if (rewinds)
            ClipState(name)->m_time = 0;
        CharacterCrossAnim(name);
        change(name);
    };
    PrepareAnim(animName, m_clipWait(play));
}

void Player::PlayOnceAnim(std::string_view animName)
{
    ForgetClips();
    PlayEntrance(animName);
}

/// The entrance plays its clip by this alone, because it must not end itself.
void Player::PlayEntrance(std::string_view animName)
{
    PlayThenChange(
        animName, true, m_life([this](std::string_view name) { ChangeState(CharacterStateFactory::GetOnceAnimState(name)); }));
}

void Player::PlayDanceOnceAnim(std::string_view animName)
{
    ForgetClips();
    PlayThenChange(animName, true,
        m_life([this](std::string_view name) { ChangeState(CharacterStateFactory::GetDanceOnceAnimState(name)); }));
}

void Player::PlayOnceCostumesAnim(std::string_view animName)
{
    // A costume clip does not call ForgetClips(), because it is one of the avatar's own rests: an
    // entrance or another wanted clip that still loads must survive it.
    PlayThenChange(animName, true,
        m_life([this](std::string_view name) { ChangeState(CharacterStateFactory::GetCostumesAnimState(name)); }));
}

void Player::PlayOnceOptionalAnimState(std::string_view animName)
{
    PlayThenChange(animName, true,
        m_life([this](std::string_view name) { ChangeState(CharacterStateFactory::GetOptionalAnimState(name)); }));
}

void Player::PlayMagicWandAnim(std::string_view animName, u32 id)
{
    ForgetClips();
    // The id travels inside the callback, so two wishes made in quick succession cannot mix up
    // their ids.
    PlayThenChange(animName, true,
        m_life([this, id](std::string_view name) { ChangeState(CharacterStateFactory::GetMagicWandState(name, id)); }));
}

void Player::PlayLoopAnim(std::string_view animName, std::optional<float> holdTime)
{
    ForgetClips();
    // A loop is not rewound, so one that already runs goes on without a jump to its start.
    // HoldTime is set before the change, so the state knows it on entry; an empty value is passed
    // on as it is.
    PlayThenChange(animName, false, m_life([this, holdTime] {
        const auto state = CharacterStateFactory::GetLoopAnimState();
        state->HoldTime = holdTime;
        ChangeState(state);
    }));
}

// Idle counts among the clip states, so this ends the current state but not a clip that still
// loads; that one may still follow. Callers that want silence use ForgetClips() as well.
void Player::PlayIdleAnim() { ChangeState(CharacterStateFactory::GetIdleState()); }
void Player::PlayIdolThroneAnim(i32 order) { ChangeState(CharacterStateFactory::GetIdolThroneState(order)); }
void Player::PlayDanceIdleAnim() { ChangeState(CharacterStateFactory::GetDanceIdleState()); }

void Player::PlayDanceAnim(Shared<const Dance::DanceAnim::DanceAnimData> animConfig, float animTime, float bpm,
    Dance::Behavior::IDanceAnimController* animCtrl)
{
    ChangeState(CharacterStateFactory::GetDanceAnimState(std::move(animConfig), animTime, bpm, animCtrl));
}

void Player::PlayDanceMissAnim(Dance::Behavior::IDanceAnimController* animCtrl)
{
    ChangeState(CharacterStateFactory::GetDanceMissState(animCtrl));
}

void Player::PlayIntervalAnim(std::string_view animName, float time)
{
    ChangeState(CharacterStateFactory::GetDanceIntervalAnimState(animName, time));
}

} // namespace NewPlayer
