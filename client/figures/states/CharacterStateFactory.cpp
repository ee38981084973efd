#include "client/figures/states/CharacterStateFactory.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/AnimationCard.h"
#include "engine/motion/Animation.h"

namespace Dance::Behavior {

namespace {

constexpr eCharState kUnpooledStates[] = {eCharState::LoopAnim, eCharState::CostumesAnim, eCharState::OptionalAnim,
    eCharState::HotSpringMove, eCharState::OnceInteraction, eCharState::OnceInteraction2, eCharState::SitDownCopter,
    eCharState::FishingSwing, eCharState::FishingIdle, eCharState::FishingComplete, eCharState::Jump};

template <class T>
Shared<T> TakeCardState(AnimationCard& card)
{
    Shared<T> state = TakeState<T>();
    state->Card = &card;
    return state;
}

} // namespace

void CharacterStateFactory::DisposeState(const Shared<CharacterState>& state)
{
    if (std::ranges::count(kUnpooledStates, state->State) == 0)
        GiveState(state);
}

// ---- On foot and in the water

Shared<IdleState> CharacterStateFactory::GetIdleState() { return TakeState<IdleState>(); }

Shared<WalkState> CharacterStateFactory::GetWalkState(const Vec3& destPos, Callback<> finishMove)
{
    auto state = TakeState<WalkState>();
    state->DestPosition = destPos;
    state->finishMove = std::move(finishMove);
    return state;
}

Shared<RunState> CharacterStateFactory::GetRunState(const Vec3& destPos, Callback<> finishMove)
{
    auto state = TakeState<RunState>();
    state->DestPosition = destPos;
    state->finishMove = std::move(finishMove);
    return state;
}

Shared<HotSpringMoveState> CharacterStateFactory::GetHotSpringMoveState(const Vec3& destPos)
{
    auto state = TakeState<HotSpringMoveState>();
    state->DestPosition = destPos;
    return state;
}

Shared<SwimmingState> CharacterStateFactory::GetSwimmingState(const Vec3& targetPos)
{
    auto state = TakeState<SwimmingState>();
    state->DestPosition = targetPos;
    return state;
}

// ---- In the air

Shared<HoverState> CharacterStateFactory::GetHoverState() { return TakeState<HoverState>(); }

Shared<FlyState> CharacterStateFactory::GetFlyState(const Vec3& pos, float flySpeed, Callback<> finishMove)
{
    auto state = TakeState<FlyState>();
    state->DestPosition = pos;
    state->fly_speed = flySpeed;
    state->finishMove = std::move(finishMove);
    return state;
}

Shared<FlightLandingState> CharacterStateFactory::GetFlightLandingAnimState(const Vec3& landingPos, u32 roleID)
{
    auto state = TakeState<FlightLandingState>();
    state->landingPos = landingPos;
    state->roleID = roleID;
    return state;
}

Shared<VehicleLandingState> CharacterStateFactory::GetVehicleLandingAnimState(
    NewPlayer::PlayerVehicle& vehicle, const Vec3& landingPos, u32 roleID)
{
    auto state = TakeState<VehicleLandingState>();
    state->Vehicle = &vehicle;
    state->landingPos = landingPos;
    state->roleID = roleID;
    return state;
}

// ---- On a mount

Shared<RideIdleState> CharacterStateFactory::GetRideIdleState(NewPlayer::PlayerVehicle& vehicle)
{
    auto state = TakeState<RideIdleState>();
    state->Vehicle = &vehicle;
    return state;
}

Shared<RideMoveState> CharacterStateFactory::GetRideMoveState(NewPlayer::PlayerVehicle& vehicle, const Vec3& destPos)
{
    auto state = TakeState<RideMoveState>();
    state->Vehicle = &vehicle;
    state->DestPosition = destPos;
    return state;
}

Shared<PassengerIdleState> CharacterStateFactory::GetPassengerIdleState(NewPlayer::PlayerVehicle& vehicle)
{
    auto state = TakeState<PassengerIdleState>();
    state->Vehicle = &vehicle;
    return state;
}

Shared<PassengerMoveState> CharacterStateFactory::GetPassengerMoveState(
    NewPlayer::PlayerVehicle& vehicle, SceneObject& ownerTrans, const Vec3& dest)
{
    auto state = TakeState<PassengerMoveState>();
    state->Vehicle = &vehicle;
    state->OwnerTrans = &ownerTrans;
    state->DestPosition = dest;
    return state;
}

// ---- Action cards

Shared<AskerCardAnimBeginState> CharacterStateFactory::GetAskerCardAnimBeginState(AnimationCard& card)
{
    return TakeCardState<AskerCardAnimBeginState>(card);
}

Shared<AskerCardAnimIdleState> CharacterStateFactory::GetAskerCardAnimIdleState(AnimationCard& card)
{
    return TakeCardState<AskerCardAnimIdleState>(card);
}

Shared<AskerCardAnimEndState> CharacterStateFactory::GetAskerCardAnimEndState(AnimationCard& card)
{
    return TakeCardState<AskerCardAnimEndState>(card);
}

Shared<ReceiveCardAnimBeginState> CharacterStateFactory::GetReceiveCardAnimBeginState(AnimationCard& card)
{
    return TakeCardState<ReceiveCardAnimBeginState>(card);
}

Shared<ReceiveCardAnimIdleState> CharacterStateFactory::GetReceiveCardAnimIdleState(AnimationCard& card)
{
    return TakeCardState<ReceiveCardAnimIdleState>(card);
}

Shared<ReceiveCardAnimEndState> CharacterStateFactory::GetReceiveCardAnimEndState(AnimationCard& card)
{
    return TakeCardState<ReceiveCardAnimEndState>(card);
}

Shared<AskerCardAnimMoveState> CharacterStateFactory::GetAskerCardAnimMoveState(AnimationCard& card, const Vec3& dest)
{
    auto state = TakeCardState<AskerCardAnimMoveState>(card);
    state->DestPosition = dest;
    return state;
}

Shared<ReceiveCardAnimMoveState> CharacterStateFactory::GetReceiveCardAnimMoveState(AnimationCard& card, SceneObject& target)
{
    auto state = TakeCardState<ReceiveCardAnimMoveState>(card);
    state->TargetTrans = &target;
    return state;
}

Shared<AskerCardAnimLandingState> CharacterStateFactory::GetAskerCardAnimLandingState(
    AnimationCard& card, const Vec3& landingPos, u32 roleID)
{
    auto state = TakeCardState<AskerCardAnimLandingState>(card);
    state->landingPos = landingPos;
    state->roleID = roleID;
    return state;
}

Shared<ReceiveCardAnimLandingState> CharacterStateFactory::GetReceiveCardAnimLandingState(
    AnimationCard& card, const Vec3& landingPos, u32 roleID)
{
    auto state = TakeCardState<ReceiveCardAnimLandingState>(card);
    state->landingPos = landingPos;
    state->roleID = roleID;
    return state;
}

Shared<AskerCoupleAnimIdleState> CharacterStateFactory::GetAskCoupleAnimIdleState(AnimationCard& card)
{
    return TakeCardState<AskerCoupleAnimIdleState>(card);
}

Shared<ReceiveCoupleAnimIdleState> CharacterStateFactory::GetReceiveCoupleAnimIdleState(AnimationCard& card)
{
    return TakeCardState<ReceiveCoupleAnimIdleState>(card);
}

Shared<AskerCoupleAnimOnceState> CharacterStateFactory::GetAskCoupleAnimOnceState(AnimationCard& card, Callback<> callback)
{
    auto state = TakeCardState<AskerCoupleAnimOnceState>(card);
    state->callback = std::move(callback);
    return state;
}

Shared<ReceiveCoupleAnimOnceState> CharacterStateFactory::GetReceiveCoupleAnimOnceState(AnimationCard& card)
{
    return TakeCardState<ReceiveCoupleAnimOnceState>(card);
}

// ---- Seats and props

Shared<RotateState> CharacterStateFactory::GetRotateState(SceneObject* chairTrans, Row<Item_t_scene_interaction> config)
{
    auto state = TakeState<RotateState>();
    state->chairTrans = chairTrans;
    state->config = config;
    return state;
}

Shared<BeginSitDownState> CharacterStateFactory::GetBeginSitDownState(
    SceneObject* chairTrans, Row<Item_t_scene_interaction> config)
{
    auto state = TakeState<BeginSitDownState>();
    state->chairTrans = chairTrans;
    state->config = config;
    return state;
}

Shared<SitDownState> CharacterStateFactory::GetSitDownState(Row<Item_t_scene_interaction> config, SceneObject* chairTrans)
{
    auto state = TakeState<SitDownState>();
    state->chairTrans = chairTrans;
    state->config = config;
    return state;
}

Shared<EndSitDownState> CharacterStateFactory::GetEndSitDownState(SceneObject* chairTrans, Row<Item_t_scene_interaction> config)
{
    auto state = TakeState<EndSitDownState>();
    state->chairTrans = chairTrans;
    state->config = config;
    return state;
}

Shared<RoomOnceInteraction> CharacterStateFactory::GetOnceInteractionState(
    bool isSelf, SceneObject* chairTrans, SceneObject* endEffect, Row<Item_t_scene_interaction> config)
{
    auto state = TakeState<RoomOnceInteraction>();
    state->isSelf = isSelf;
    state->chairTrans = chairTrans;
    state->endEffect = endEffect;
    state->config = config;
    return state;
}

Shared<RoomOnceInteraction2> CharacterStateFactory::GetOnceInteraction2State(
    SceneObject* chairTrans, Row<Item_t_scene_interaction> config, Shared<const Template> prop)
{
    auto state = TakeState<RoomOnceInteraction2>();
    state->chairTrans = chairTrans;
    state->config = config;
    state->m_prop = std::move(prop);
    return state;
}

Shared<SitDownWheelState> CharacterStateFactory::GetSkyWheelState(SceneObject* sitPos, const Vec3& standUpPos)
{
    auto state = TakeState<SitDownWheelState>();
    state->sitPos = sitPos;
    state->standUpPos = standUpPos;
    return state;
}

Shared<SitDownSeesawState> CharacterStateFactory::GetSeesawState(SceneObject* sitPos, SceneObject* standUpPos)
{
    auto state = TakeState<SitDownSeesawState>();
    state->sitPos = sitPos;
    state->standUpPos = standUpPos;
    return state;
}

Shared<SitDownMuwuState> CharacterStateFactory::GetMuwuState(SceneObject* sitPos, SceneObject* standUpPos)
{
    auto state = TakeState<SitDownMuwuState>();
    state->sitPos = sitPos;
    state->standUpPos = standUpPos;
    return state;
}

Shared<SitDownCopterState> CharacterStateFactory::GetSitDownCopterState(
    SceneObject* sitDownPos, Animation* copterAnim, bool isSelf, float flyTime)
{
    auto state = TakeState<SitDownCopterState>();
    state->sitPos = sitDownPos;
    state->copterAnim = copterAnim;
    state->isSelf = isSelf;
    state->flyTime = flyTime;
    return state;
}

// ---- Clips

Shared<OnceAnimState> CharacterStateFactory::GetOnceAnimState(std::string_view animName)
{
    auto state = TakeState<OnceAnimState>();
    state->OnceAnimName = animName;
    return state;
}

Shared<OptionalAnimState> CharacterStateFactory::GetOptionalAnimState(std::string_view animName)
{
    auto state = TakeState<OptionalAnimState>();
    state->OnceAnimName = animName;
    return state;
}

Shared<CostumesAnimState> CharacterStateFactory::GetCostumesAnimState(std::string_view animName)
{
    auto state = TakeState<CostumesAnimState>();
    state->OnceAnimName = animName;
    return state;
}

Shared<MagicWandState> CharacterStateFactory::GetMagicWandState(std::string_view animName, u32 Id)
{
    auto state = TakeState<MagicWandState>();
    state->OnceAnimName = animName;
    state->groupId = Id;
    return state;
}

Shared<LoopAnimState> CharacterStateFactory::GetLoopAnimState() { return TakeState<LoopAnimState>(); }

Shared<IdolThroneAnimState> CharacterStateFactory::GetIdolThroneState(i32 order)
{
    auto state = TakeState<IdolThroneAnimState>();
    state->CurrOrder = order;
    return state;
}

Shared<FishingSwingAnimState> CharacterStateFactory::GetFishingSwing(std::string_view animName)
{
    auto state = TakeState<FishingSwingAnimState>();
    state->animName = animName;
    return state;
}

Shared<FishingIdleAnimState> CharacterStateFactory::GetFishingIdle(std::string_view animName)
{
    auto state = TakeState<FishingIdleAnimState>();
    state->animName = animName;
    return state;
}

Shared<FishingCompleteAnimState> CharacterStateFactory::GetFishingComplete(std::string_view animName)
{
    auto state = TakeState<FishingCompleteAnimState>();
    state->animName = animName;
    return state;
}

// ---- Dancing

Shared<DanceAnimState> CharacterStateFactory::GetDanceAnimState(
    Shared<const DanceAnim::DanceAnimData> animConfig, float animTime, float bpm, IDanceAnimController* animCtrl)
{
    auto state = TakeState<DanceAnimState>();
    state->AnimationConfig = std::move(animConfig);
    state->DanceTime = animTime;
    state->MusicBPM = bpm;
    state->AnimCtrl = animCtrl;
    return state;
}

Shared<DanceIdleState> CharacterStateFactory::GetDanceIdleState() { return TakeState<DanceIdleState>(); }

Shared<DanceOnceAnimState> CharacterStateFactory::GetDanceOnceAnimState(std::string_view animName)
{
    auto state = TakeState<DanceOnceAnimState>();
    state->OnceAnimName = animName;
    return state;
}

Shared<DanceIntervalAnimState> CharacterStateFactory::GetDanceIntervalAnimState(std::string_view animName, float intervalTime)
{
    auto state = TakeState<DanceIntervalAnimState>();
    state->OnceAnimName = animName;
    state->IntervalTime = intervalTime;
    return state;
}

Shared<DanceMissState> CharacterStateFactory::GetDanceMissState(IDanceAnimController* animCtrl)
{
    auto state = TakeState<DanceMissState>();
    state->AnimController = animCtrl;
    return state;
}

} // namespace Dance::Behavior
