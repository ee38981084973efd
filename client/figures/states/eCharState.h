#pragma once
#include "engine/base/Enum.h"

/// What an avatar is doing. Scripts and other features test these numbers.
ENUM(eCharState, int, None, Idle, OnceAnim, DanceAnim, DanceIdle, DanceMiss, Walk, RideIdle, RideMove, PassengerIdle,
    PassengerMove, Hover, Fly, AskerCardAnimBegin, AskerCardAnimIdle, AskerCardAnimMove, AskerCardAnimEnd, ReceiveCardAnimBegin,
    ReceiveCardAnimIdle, ReceiveCardAnimMove, ReceiveCardAnimEnd, Run, Rotate, BeginSitDown, SitDownIng, EndSitDown, LoopAnim,
    AskerCoupleAnimIdle, ReceiveCoupleAnimIdle, AskerCoupleAnimOnce, ReceiveCoupleAnimOnce, IdolThroneCharacterState,
    CostumesAnim, OptionalAnim, DanceOnceAnim, HotSpringMove, DanceIntervalAnim, FlightHover, FlightMove, FlightLanding,
    VehicleLanding, AskerCardAnimLanding, ReceiveCardAnimLanding, Swimming, OnceInteraction, SitDownWheel, SitDownSeesaw,
    SitDownMuwu, OnceInteraction2, SitDownCopter, FishingSwing, FishingIdle, FishingComplete, UseMagicWand, Jump)
