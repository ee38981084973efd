/*
 * Defines the Messenger events for photo cells and for entering or leaving player info. The
 * template arguments are what each event carries; forward declarations are enough because the
 * classes are named just through pointers and Shared handles.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace Modules::UI {
class UI_Cell_PhotoNew;
}

namespace engine {
class Texture;
}

namespace MessengerEventDef {

inline constexpr Event<Modules::UI::UI_Cell_PhotoNew*> Str_OnPhotoCellClick{"OnPhotoCellClick"};
inline constexpr Event<Shared<const Texture>, u32> Str_OnPhotoEditOver{"OnPhotoEditOver"};
inline constexpr Event<u32> Str_OnPhotoDelete{"OnPhotoDelete"};
inline constexpr Event<> OnEnterPlayerInfo{"EnterPlayerInfo"};
inline constexpr Event<> OnExitPlayerInfo{"ExitPlayerInfo"};
inline constexpr Event<> OnEnterOtherPlayerInfo{"EnterOtherPlayerInfo"};
inline constexpr Event<> OnExitOtherPlayerInfo{"ExitOtherPlayerInfo"};

} // namespace MessengerEventDef
