/*
 * Lists, for the avatars' states, the class to hand out and the fields to fill in it. Each getter
 * is a constant object called like a function, as in GetIdleState(); the member pointers after the
 * class name the fields that its arguments go to, in that order. DisposeState takes the states
 * back for reuse. A field that isn't listed is therefore not set by the getter, and the state
 * itself has to deal with what an earlier use left there.
 */
#pragma once
#include "client/figures/states/kinds/CardStates.h"
#include "client/figures/states/kinds/DanceStates.h"
#include "client/figures/states/kinds/SeatStates.h"

namespace Dance::Behavior {

/// Hands out the avatars' states with their parameters filled in. All avatars share one pool.
class CharacterStateFactory {
    // Puts Card first for the card states, so that any further field starts at the second
    // argument.
    template <class T, auto... More>
    using CardStateGetter = StateGetter<T, &CharacterCardAnimState::Card, More...>;
    // The chair comes first and its config second, ahead of any extra field.
    template <class T, auto... More>
    using ChairStateGetter = StateGetter<T, &FurnitureState::chairTrans, &FurnitureState::config, More...>;

public:
    /// Takes a state back; those of the rarely used classes are dropped.
    static void DisposeState(const Shared<CharacterState>& state);

    // On foot and in the water
    static constexpr StateGetter<IdleState> GetIdleState{};
    // Both fields belong to GoToState and serve running and flying as well, so a change to them
    // there reaches all of these getters.
    static constexpr StateGetter<WalkState, &GoToState::DestPosition, &GoToState::finishMove> GetWalkState{};
    static constexpr StateGetter<RunState, &GoToState::DestPosition, &GoToState::finishMove> GetRunState{};
    // Takes no finishMove, and neither does swimming; the getter leaves that field of GoToState as
    // it is.
    static constexpr StateGetter<HotSpringMoveState, &GoToState::DestPosition> GetHotSpringMoveState{};
    static constexpr StateGetter<SwimmingState, &GoToState::DestPosition> GetSwimmingState{};

    // In the air
    static constexpr StateGetter<HoverState> GetHoverState{};
    // The speed stands between the destination and finishMove, so the arguments don't line up with
    // those for walking and running.
    static constexpr StateGetter<FlyState, &GoToState::DestPosition, &FlyState::fly_speed, &GoToState::finishMove> GetFlyState{};
    static constexpr StateGetter<FlightLandingState, &LandingState::landingPos, &LandingState::roleID>
        GetFlightLandingAnimState{};
    // Vehicle leads here, which makes the landing position and the role second and third instead
    // of first and second.
    static constexpr StateGetter<VehicleLandingState, &VehicleLandingState::Vehicle, &LandingState::landingPos,
        &LandingState::roleID>
        GetVehicleLandingAnimState{};

    // On a mount
    static constexpr StateGetter<RideIdleState, &RideState::Vehicle> GetRideIdleState{};
    static constexpr StateGetter<RideMoveState, &RideState::Vehicle, &RideMoveState::DestPosition> GetRideMoveState{};
    static constexpr StateGetter<PassengerIdleState, &PassengerIdleState::Vehicle> GetPassengerIdleState{};
    // OwnerTrans stands between the vehicle and the destination, unlike in GetRideMoveState, where
    // the destination follows at once.
    static constexpr StateGetter<PassengerMoveState, &PassengerMoveState::Vehicle, &PassengerMoveState::OwnerTrans,
        &PassengerMoveState::DestPosition>
        GetPassengerMoveState{};

    // Action cards
    static constexpr CardStateGetter<AskerCardAnimBeginState> GetAskerCardAnimBeginState{};
    static constexpr CardStateGetter<AskerCardAnimIdleState> GetAskerCardAnimIdleState{};
    static constexpr CardStateGetter<AskerCardAnimEndState> GetAskerCardAnimEndState{};
    static constexpr CardStateGetter<ReceiveCardAnimBeginState> GetReceiveCardAnimBeginState{};
    static constexpr CardStateGetter<ReceiveCardAnimIdleState> GetReceiveCardAnimIdleState{};
    static constexpr CardStateGetter<ReceiveCardAnimEndState> GetReceiveCardAnimEndState{};
    // The two sides move by different data: after the card, the asker gets a DestPosition and the
    // receiver a TargetTrans.
    static constexpr CardStateGetter<AskerCardAnimMoveState, &AskerCardAnimMoveState::DestPosition> GetAskerCardAnimMoveState{};
    static constexpr CardStateGetter<ReceiveCardAnimMoveState, &ReceiveCardAnimMoveState::TargetTrans>
        GetReceiveCardAnimMoveState{};
    // These fields come from CardLandingState, not from the LandingState that flights and vehicles
    // use, so a change to one doesn't reach the other.
    static constexpr CardStateGetter<AskerCardAnimLandingState, &CardLandingState::landingPos, &CardLandingState::roleID>
        GetAskerCardAnimLandingState{};
    static constexpr CardStateGetter<ReceiveCardAnimLandingState, &CardLandingState::landingPos, &CardLandingState::roleID>
        GetReceiveCardAnimLandingState{};
    static constexpr CardStateGetter<AskerCoupleAnimIdleState> GetAskCoupleAnimIdleState{};
    static constexpr CardStateGetter<ReceiveCoupleAnimIdleState> GetReceiveCoupleAnimIdleState{};
    // Only the asker's state takes a callback; the receiver's gets the card alone.
    static constexpr CardStateGetter<AskerCoupleAnimOnceState, &AskerCoupleAnimOnceState::callback> GetAskCoupleAnimOnceState{};
    static constexpr CardStateGetter<ReceiveCoupleAnimOnceState> GetReceiveCoupleAnimOnceState{};

    // Seats and props
    static constexpr ChairStateGetter<RotateState> GetRotateState{};
    static constexpr ChairStateGetter<BeginSitDownState> GetBeginSitDownState{};
    static constexpr ChairStateGetter<SitDownState> GetSitDownState{};
    static constexpr ChairStateGetter<EndSitDownState> GetEndSitDownState{};
    // Spelt out without ChairStateGetter, because isSelf comes first and endEffect stands between
    // the chair and its config.
    static constexpr StateGetter<RoomOnceInteraction, &RoomOnceInteraction::isSelf, &FurnitureState::chairTrans,
        &RoomOnceInteraction::endEffect, &FurnitureState::config>
        GetOnceInteractionState{};
    // Here the alias fits: the chair, its config, then m_prop.
    static constexpr ChairStateGetter<RoomOnceInteraction2, &RoomOnceInteraction2::m_prop> GetOnceInteraction2State{};
    // The seat comes before the place to stand up, as for the seesaw and the muwu. Swapping two
    // arguments of the same type would still compile.
    static constexpr StateGetter<SitDownWheelState, &RideSeatState::sitPos, &SitDownWheelState::standUpPos> GetSkyWheelState{};
    static constexpr StateGetter<SitDownSeesawState, &RideSeatState::sitPos, &PropSeatState::standUpPos> GetSeesawState{};
    static constexpr StateGetter<SitDownMuwuState, &RideSeatState::sitPos, &PropSeatState::standUpPos> GetMuwuState{};
    // Has no place to stand up; the second argument is the copter's animation instead.
    static constexpr StateGetter<SitDownCopterState, &RideSeatState::sitPos, &SitDownCopterState::copterAnim,
        &SitDownCopterState::isSelf, &SitDownCopterState::flyTime>
        GetSitDownCopterState{};

    // Clips
    static constexpr StateGetter<OnceAnimState, &OneShotState::OnceAnimName> GetOnceAnimState{};
    static constexpr StateGetter<OptionalAnimState, &OneShotState::OnceAnimName> GetOptionalAnimState{};
    static constexpr StateGetter<CostumesAnimState, &OneShotState::OnceAnimName> GetCostumesAnimState{};
    // groupId follows the clip name, while the three getters above take the name alone.
    static constexpr StateGetter<MagicWandState, &OneShotState::OnceAnimName, &MagicWandState::groupId> GetMagicWandState{};
    static constexpr StateGetter<LoopAnimState> GetLoopAnimState{};
    static constexpr StateGetter<IdolThroneAnimState, &IdolThroneAnimState::CurrOrder> GetIdolThroneState{};
    // The three fishing getters fill animName of FishingState, not OnceAnimName, so code that
    // handles one-shot clips through OneShotState's field doesn't cover them.
    static constexpr StateGetter<FishingSwingAnimState, &FishingState::animName> GetFishingSwing{};
    static constexpr StateGetter<FishingIdleAnimState, &FishingState::animName> GetFishingIdle{};
    static constexpr StateGetter<FishingCompleteAnimState, &FishingState::animName> GetFishingComplete{};

    // Dancing
    static constexpr StateGetter<DanceAnimState, &DanceClip::AnimationConfig, &DanceClip::DanceTime, &DanceClip::MusicBPM,
        &DanceClip::AnimCtrl>
        GetDanceAnimState{};
    static constexpr StateGetter<DanceIdleState> GetDanceIdleState{};
    static constexpr StateGetter<DanceOnceAnimState, &OneShotState::OnceAnimName> GetDanceOnceAnimState{};
    // The clip name comes first, as in GetDanceOnceAnimState, and then the interval.
    static constexpr StateGetter<DanceIntervalAnimState, &DanceIntervalAnimState::OnceAnimName,
        &DanceIntervalAnimState::IntervalTime>
        GetDanceIntervalAnimState{};
    static constexpr StateGetter<DanceMissState, &DanceMissState::AnimController> GetDanceMissState{};
};

} // namespace Dance::Behavior
