/*
 * Declares the events through which quest answers and the task window's controls reach their
 * listeners, each typed by what it carries. Forward declarations are enough because payloads are
 * references or pointers; a listener that reads their members needs the full type.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace GMClient {
struct GameMsg_S2C_DeleteRandQuestRes;
struct GameMsg_S2C_GetQuestRewardRes;
struct GameMsg_S2C_RandCoupleQuestRes;
struct GameMsg_S2C_RandQuestRes;
struct GameMsg_S2C_RefreshCoupleQuestRes;
} // namespace GMClient

namespace Modules::UI {
class KeyCtrl;
class RandomItemCtrl;
} // namespace Modules::UI

namespace MessengerEventDef {

inline constexpr Event<const GameMsg_S2C_GetQuestRewardRes&> GetActiveBoxRewardRes{"GetActiveBoxRewardRes"};
inline constexpr Event<const GameMsg_S2C_RandQuestRes&> RandQuestRes{"RandQuestRes"};
inline constexpr Event<const GameMsg_S2C_DeleteRandQuestRes&> DeleteRandomTaskRes{"DeleteRandomTaskRes"};
inline constexpr Event<const GameMsg_S2C_RandCoupleQuestRes&> RandomCoupleQuestRes{"RandomCoupleQuestRes"};
inline constexpr Event<const GameMsg_S2C_RefreshCoupleQuestRes&> RefreshCoupleQuestRes{"RefreshCoupleQuestRes"};
// KeyCtrl sends itself when clicked, and MainTaskCtrl then shows the quest of that key; it ignores
// the flag.
inline constexpr Event<Modules::UI::KeyCtrl*, bool> RefreshMainTaskShow{"RefreshMainTaskShow"};
inline constexpr Event<Modules::UI::RandomItemCtrl*, bool> RefreshRandomStatus{"RefreshRandomStatus"};

} // namespace MessengerEventDef
