#pragma once
#include "client/core/events/Messenger.h"

// More events of the bus: windows and script components, which every current director hears, and those of rooms,
// spirit games and the riding race. The names are the same on the bus.

namespace GMClient {
struct GameMsg_S2C_SyncRoundMark;
struct GameMsg_S2C_UseBombGasRes;
struct ItemDiscolor;
} // namespace GMClient

namespace Modules::UI {
enum class RideEffectType : int;
class UIWndBase;
} // namespace Modules::UI

namespace Quovella {
struct RidingClickEvent;
class RidingTrackCircle;
} // namespace Quovella

class LuaComponentLoader;

namespace QVGameEvent {

using namespace Modules::UI;
using namespace Quovella;

inline constexpr Event<> Event_OnPlayerCreated{"Event_OnPlayerCreated"}; // Only scripts raise it.
inline constexpr Event<> Event_OnClickScreen{"Event_OnClickScreen"}; // Only scripts raise it.
inline constexpr Event<> Event_OnClickQuickDance{"Event_OnClickQuickDance"}; // Only scripts raise it.
inline constexpr Event<> Event_OnPlayerMove{"Event_OnPlayerMove"}; // Only scripts raise it.
inline constexpr Event<> Event_OnShootSpirit{"Event_OnShootSpirit"};
inline constexpr Event<> Event_OnShootingBallFallGround{"Event_OnShootingBallFallGround"};
inline constexpr Event<const RidingClickEvent&> Event_LocalRidingPlayerAI_OnHit{"Event_LocalRidingPlayerAI_OnHit"};
inline constexpr Event<const GameMsg_S2C_SyncRoundMark&> Event_RidingPlayerAI_OnSyncRound{"Event_RidingPlayerAI_OnSyncRound"};
inline constexpr Event<RidingTrackCircle*> Event_RidingPlayerCircle_OnLocalJudge{"Event_RidingPlayerCircle_OnLocalJudge"};
/// Effect, place on the screen, seconds, and whether it begins a new one.
inline constexpr Event<RideEffectType, Vec3, float, bool> Event_OnRideDanceJudge{"Event_OnRideDanceJudge"};
inline constexpr Event<> Event_OnRideDanceSwitchCamera{"Event_OnRideDanceSwitchCamera"};
inline constexpr Event<float> Event_OnRideDanceShowTimeBegin{"Event_OnRideDanceShowTimeBegin"};
inline constexpr Event<> Event_OnRideDanceShowTimeEnd{"Event_OnRideDanceShowTimeEnd"};
inline constexpr Event<float> Event_OnRideDanceCircleOffsetChange{"Event_OnRideDanceCircleOffsetChange"};
inline constexpr Event<i32> Event_LocalRidingPlayer_ResetBombGas{"Event_LocalRidingPlayer_ResetBombGas"};
inline constexpr Event<> Event_LocalRidingPlayer_UseBombGas{"Event_LocalRidingPlayer_UseBombGas"};
inline constexpr Event<const GameMsg_S2C_UseBombGasRes&> Event_RidingPlayer_OnUseBombGas{"Event_RidingPlayer_OnUseBombGas"};
inline constexpr Event<u32, const OrderedMap<u32, u32>&> Event_OnRoomPlayerChangePinchFace{"Event_OnRoomPlayerChangePinchFace"};
inline constexpr Event<u32, const OrderedMap<u32, ItemDiscolor>&> Event_OnRoomPlayerChangeDiscolor{
    "Event_OnRoomPlayerChangeDiscolor"};
inline constexpr Event<> Event_OnChangePinchFaceRet{"Event_OnChangePinchFaceRet"};
inline constexpr Event<UIWndBase*> Event_OnWndShow{"Event_OnWndShow"};
inline constexpr Event<UIWndBase*> Event_OnWndHide{"Event_OnWndHide"};
inline constexpr Event<LuaComponentLoader*> Event_OnLuaComponentLoad{"Event_OnLuaComponentLoad"};
inline constexpr Event<LuaComponentLoader*> Event_OnLuaComponentDestroy{"Event_OnLuaComponentDestroy"};
inline constexpr Event<Callback<>> Event_OnGoBackFromStarlightDance{"Event_OnGoBackFromStarlightDance"};

} // namespace QVGameEvent
