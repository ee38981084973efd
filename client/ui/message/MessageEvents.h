/*
 * Declares the typed messenger events that carry requests for message boxes, wait masks and empty
 * masks to the windows that listen for them; the template arguments fix what a broadcast passes
 * and what a handler takes, so both ends change together.
 */
#pragma once
#include "client/core/events/Messenger.h"

enum class MallCurrencyType : int;
enum class MsgBoxType : int;

namespace engine {
class SceneObject;
}

namespace Modules::UI {
class LabelCtrl;
}

namespace MessengerEventDef {

inline constexpr Event<bool, Callback<>> ShowMsgEmptyMask{"ShowMsgEmptyMask"};
inline constexpr Event<bool> ShowMsgWait{"ShowMsgWait"};
inline constexpr Event<> HideMsgWaitImmediate{"HideMsgWaitImmediate"};
inline constexpr Event<MsgBoxType, std::string, std::string, Callback<>, Callback<>, SceneObject*> ShowMsgBox{"ShowMsgBox"};
inline constexpr Event<> HideMsgBoxImmediate{"HideMsgBoxImmediate"};
inline constexpr Event<MsgBoxType, std::string, MallCurrencyType, Callback<>, Callback<>> ShowMsgBoxAndCurrency{
    "ShowMsgBoxAndCurrency"};
inline constexpr Event<Modules::UI::LabelCtrl*> DisposeLabelGameNode{"DisposeLabelGameNode"};

} // namespace MessengerEventDef
