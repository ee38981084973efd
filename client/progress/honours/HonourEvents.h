/*
 * Declares the messenger events that link the honour panels with their cells and with the server's
 * answers. The messages and controls are only forward declared, which is enough because the events
 * carry them as references or pointers.
 */
#pragma once
#include "client/core/events/Messenger.h"

// The fixed underlying type makes the enum complete here, so an event can carry it by value.
enum class ePokedexType : int;

namespace GMClient {
struct GameMsg_S2C_EquipTitleRes;
struct GameMsg_S2C_GetAchievementRewardRes;
} // namespace GMClient

namespace Modules::UI {
class UI_PokedexItemInfoCtrl;
class UI_TitleItemCtrl;
} // namespace Modules::UI

namespace MessengerEventDef {

// True opens the suits of the given group. False returns to the groups, and the listener in
// UI_PokedexCtrl then ignores the second value.
inline constexpr Event<bool, ePokedexType> RefreshPokedexDetailedInfoState{"RefreshPokedexDetailedInfoState"};
inline constexpr Event<Modules::UI::UI_PokedexItemInfoCtrl*> RefreshPokedexDetailedBtnState{"RefreshPokedexDetailedBtnState"};
inline constexpr Event<Modules::UI::UI_TitleItemCtrl*> ChangeCharacterTitle{"ChangeCharacterTitle"};
inline constexpr Event<> OnAchievementsChanged{"OnAchievementsChanged"};
inline constexpr Event<const GameMsg_S2C_GetAchievementRewardRes&> GetAchievementRewardRes{"GetAchievementRewardRes"};
inline constexpr Event<const GameMsg_S2C_EquipTitleRes&> EquipTitleRes{"EquipTitleRes"};
inline constexpr Event<> RefreshTitlePanel{"RefreshTitlePanel"};
inline constexpr Event<> RefreshPodexItemSchedule{"RefreshPodexItemSchedule"}; // Only scripts raise it.

} // namespace MessengerEventDef
