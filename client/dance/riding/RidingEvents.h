#pragma once
#include "client/core/events/Messenger.h"

namespace GMClient {
struct GameMsg_S2C_UseBombGasRes;
}

namespace Modules::UI {

/// The first five have the numbers of the judge levels.
ENUM(RideEffectType, int, Judge_Miss, Judge_Bad, Judge_Cool, Judge_Great, Judge_Perfect, Boom_Left, Boom_Right, Boom_Double,
    Boom_Long)

} // namespace Modules::UI

namespace Quovella {

class RidingTrackCircle;

ENUM(RidingClickType, int, LeftButtonDown, LeftButtonUp, RightButtonDown, RightButtonUp)

struct RidingClickEvent {
    RidingClickType Type{};
    float Time = 0; // It is on the frame clock.
    Vec2 Pos{0}; // It is a point of the screen.

    bool IsDown() const { return Type == RidingClickType::LeftButtonDown || Type == RidingClickType::RightButtonDown; }
    bool IsLeft() const { return Type == RidingClickType::LeftButtonDown || Type == RidingClickType::LeftButtonUp; }
};

} // namespace Quovella

namespace QVGameEvent {

inline constexpr Event<const Quovella::RidingClickEvent&> Event_LocalRidingPlayerAI_OnHit{"Event_LocalRidingPlayerAI_OnHit"};
inline constexpr Event<Quovella::RidingTrackCircle*> Event_RidingPlayerCircle_OnLocalJudge{
    "Event_RidingPlayerCircle_OnLocalJudge"};
/// Effect, place on the screen, seconds, and whether it begins a new one.
inline constexpr Event<Modules::UI::RideEffectType, Vec3, float, bool> Event_OnRideDanceJudge{"Event_OnRideDanceJudge"};
inline constexpr Event<> Event_OnRideDanceSwitchCamera{"Event_OnRideDanceSwitchCamera"};
inline constexpr Event<float> Event_OnRideDanceShowTimeBegin{"Event_OnRideDanceShowTimeBegin"};
inline constexpr Event<> Event_OnRideDanceShowTimeEnd{"Event_OnRideDanceShowTimeEnd"};
inline constexpr Event<float> Event_OnRideDanceCircleOffsetChange{"Event_OnRideDanceCircleOffsetChange"};
inline constexpr Event<i32> Event_LocalRidingPlayer_ResetBombGas{"Event_LocalRidingPlayer_ResetBombGas"};
inline constexpr Event<> Event_LocalRidingPlayer_UseBombGas{"Event_LocalRidingPlayer_UseBombGas"};
inline constexpr Event<const GameMsg_S2C_UseBombGasRes&> Event_RidingPlayer_OnUseBombGas{"Event_RidingPlayer_OnUseBombGas"};

} // namespace QVGameEvent
