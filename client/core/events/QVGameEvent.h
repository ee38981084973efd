#pragma once
#include "client/core/events/Messenger.h"

// More events of the bus: windows and script components, which every current director hears, and those of rooms. The names are
// the same on the bus.

namespace GMClient {
struct GameMsg_S2C_SyncRoundMark;
struct ItemDiscolor;
} // namespace GMClient

namespace Modules::UI {
class UIWndBase;
} // namespace Modules::UI

class LuaComponentLoader;

namespace QVGameEvent {

using namespace Modules::UI;

inline constexpr Event<> Event_OnPlayerCreated{"Event_OnPlayerCreated"}; // Only scripts raise it.
inline constexpr Event<> Event_OnClickQuickDance{"Event_OnClickQuickDance"}; // Only scripts raise it.
inline constexpr Event<> Event_OnPlayerMove{"Event_OnPlayerMove"}; // Only scripts raise it.
inline constexpr Event<const GameMsg_S2C_SyncRoundMark&> Event_RidingPlayerAI_OnSyncRound{"Event_RidingPlayerAI_OnSyncRound"};
inline constexpr Event<u32, const OrderedMap<u32, u32>&> Event_OnRoomPlayerChangePinchFace{"Event_OnRoomPlayerChangePinchFace"};
inline constexpr Event<u32, const OrderedMap<u32, ItemDiscolor>&> Event_OnRoomPlayerChangeDiscolor{
    "Event_OnRoomPlayerChangeDiscolor"};
inline constexpr Event<> Event_OnChangePinchFaceRet{"Event_OnChangePinchFaceRet"};
inline constexpr Event<UIWndBase*> Event_OnWndShow{"Event_OnWndShow"};
inline constexpr Event<UIWndBase*> Event_OnWndHide{"Event_OnWndHide"};
inline constexpr Event<> Event_OnAllWndClean{"Event_OnAllWndClean"}; // All are about to close, by no wish of the player.
inline constexpr Event<LuaComponentLoader*> Event_OnLuaComponentLoad{"Event_OnLuaComponentLoad"};
inline constexpr Event<LuaComponentLoader*> Event_OnLuaComponentDestroy{"Event_OnLuaComponentDestroy"};

} // namespace QVGameEvent
