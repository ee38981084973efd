#pragma once
#include "client/figures/states/kinds/CardStates.h"
#include "client/figures/states/kinds/DanceStates.h"
#include "client/figures/states/kinds/SeatStates.h"

namespace Dance::Behavior {

/// Hands out the avatars' states with their parameters filled in. All avatars share one pool.
class CharacterStateFactory {
public:
    /// Takes a state back; those of the rarely used classes are dropped.
    static void DisposeState(const Shared<CharacterState>& state);

    // On foot and in the water
    static Shared<IdleState> GetIdleState();
    static Shared<WalkState> GetWalkState(const Vec3& destPos, Callback<> finishMove);
    static Shared<RunState> GetRunState(const Vec3& destPos, Callback<> finishMove);
    static Shared<HotSpringMoveState> GetHotSpringMoveState(const Vec3& destPos);
    static Shared<SwimmingState> GetSwimmingState(const Vec3& targetPos);

    // In the air
    static Shared<HoverState> GetHoverState();
    static Shared<FlyState> GetFlyState(const Vec3& pos, float flySpeed, Callback<> finishMove);
    static Shared<FlightLandingState> GetFlightLandingAnimState(const Vec3& landingPos, u32 roleID = 0);
    static Shared<VehicleLandingState> GetVehicleLandingAnimState(
        NewPlayer::PlayerVehicle& vehicle, const Vec3& landingPos, u32 roleID = 0);

    // On a mount
    static Shared<RideIdleState> GetRideIdleState(NewPlayer::PlayerVehicle& vehicle);
    static Shared<RideMoveState> GetRideMoveState(NewPlayer::PlayerVehicle& vehicle, const Vec3& destPos);
    static Shared<PassengerIdleState> GetPassengerIdleState(NewPlayer::PlayerVehicle& vehicle);
    static Shared<PassengerMoveState> GetPassengerMoveState(
        NewPlayer::PlayerVehicle& vehicle, SceneObject& ownerTrans, const Vec3& dest);

    // Action cards
    static Shared<AskerCardAnimBeginState> GetAskerCardAnimBeginState(AnimationCard& card);
    static Shared<AskerCardAnimIdleState> GetAskerCardAnimIdleState(AnimationCard& card);
    static Shared<AskerCardAnimEndState> GetAskerCardAnimEndState(AnimationCard& card);
    static Shared<ReceiveCardAnimBeginState> GetReceiveCardAnimBeginState(AnimationCard& card);
    static Shared<ReceiveCardAnimIdleState> GetReceiveCardAnimIdleState(AnimationCard& card);
    static Shared<ReceiveCardAnimEndState> GetReceiveCardAnimEndState(AnimationCard& card);
    static Shared<AskerCardAnimMoveState> GetAskerCardAnimMoveState(AnimationCard& card, const Vec3& dest);
    static Shared<ReceiveCardAnimMoveState> GetReceiveCardAnimMoveState(AnimationCard& card, SceneObject& target);
    static Shared<AskerCardAnimLandingState> GetAskerCardAnimLandingState(
        AnimationCard& card, const Vec3& landingPos, u32 roleID);
    static Shared<ReceiveCardAnimLandingState> GetReceiveCardAnimLandingState(
        AnimationCard& card, const Vec3& landingPos, u32 roleID);
    static Shared<AskerCoupleAnimIdleState> GetAskCoupleAnimIdleState(AnimationCard& card);
    static Shared<ReceiveCoupleAnimIdleState> GetReceiveCoupleAnimIdleState(AnimationCard& card);
    static Shared<AskerCoupleAnimOnceState> GetAskCoupleAnimOnceState(AnimationCard& card, Callback<> callback);
    static Shared<ReceiveCoupleAnimOnceState> GetReceiveCoupleAnimOnceState(AnimationCard& card);

    // Seats and props
    static Shared<RotateState> GetRotateState(SceneObject* chairTrans, Row<Item_t_scene_interaction> config);
    static Shared<BeginSitDownState> GetBeginSitDownState(SceneObject* chairTrans, Row<Item_t_scene_interaction> config);
    static Shared<SitDownState> GetSitDownState(Row<Item_t_scene_interaction> config, SceneObject* chairTrans);
    static Shared<EndSitDownState> GetEndSitDownState(SceneObject* chairTrans, Row<Item_t_scene_interaction> config);
    static Shared<RoomOnceInteraction> GetOnceInteractionState(
        bool isSelf, SceneObject* chairTrans, SceneObject* endEffect, Row<Item_t_scene_interaction> config);
    static Shared<RoomOnceInteraction2> GetOnceInteraction2State(
        SceneObject* chairTrans, Row<Item_t_scene_interaction> config, Shared<const Template> prop);
    static Shared<SitDownWheelState> GetSkyWheelState(SceneObject* sitPos, const Vec3& standUpPos);
    static Shared<SitDownSeesawState> GetSeesawState(SceneObject* sitPos, SceneObject* standUpPos);
    static Shared<SitDownMuwuState> GetMuwuState(SceneObject* sitPos, SceneObject* standUpPos);
    static Shared<SitDownCopterState> GetSitDownCopterState(
        SceneObject* sitDownPos, Animation* copterAnim, bool isSelf, float flyTime);

    // Clips
    static Shared<OnceAnimState> GetOnceAnimState(std::string_view animName);
    static Shared<OptionalAnimState> GetOptionalAnimState(std::string_view animName);
    static Shared<CostumesAnimState> GetCostumesAnimState(std::string_view animName);
    static Shared<MagicWandState> GetMagicWandState(std::string_view animName, u32 Id);
    static Shared<LoopAnimState> GetLoopAnimState();
    static Shared<IdolThroneAnimState> GetIdolThroneState(i32 order);
    static Shared<FishingSwingAnimState> GetFishingSwing(std::string_view animName);
    static Shared<FishingIdleAnimState> GetFishingIdle(std::string_view animName);
    static Shared<FishingCompleteAnimState> GetFishingComplete(std::string_view animName);

    // Dancing
    static Shared<DanceAnimState> GetDanceAnimState(
        Shared<const DanceAnim::DanceAnimData> animConfig, float animTime, float bpm, IDanceAnimController* animCtrl);
    static Shared<DanceIdleState> GetDanceIdleState();
    static Shared<DanceOnceAnimState> GetDanceOnceAnimState(std::string_view animName);
    static Shared<DanceIntervalAnimState> GetDanceIntervalAnimState(std::string_view animName, float intervalTime);
    static Shared<DanceMissState> GetDanceMissState(IDanceAnimController* animCtrl);
};

} // namespace Dance::Behavior
