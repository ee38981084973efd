#pragma once
#include "client/core/events/Messenger.h"

enum class MsgBoxType : int;

namespace engine {
class SceneObject;
}

namespace MessengerEventDef {

inline constexpr Event<bool, Callback<>> ShowMsgEmptyMask{"ShowMsgEmptyMask"};
inline constexpr Event<bool> ShowMsgWait{"ShowMsgWait"};
inline constexpr Event<> HideMsgWaitImmediate{"HideMsgWaitImmediate"};
inline constexpr Event<MsgBoxType, std::string, std::string, Callback<>, Callback<>, SceneObject*> ShowMsgBox{"ShowMsgBox"};
inline constexpr Event<> HideMsgBoxImmediate{"HideMsgBoxImmediate"};

} // namespace MessengerEventDef
