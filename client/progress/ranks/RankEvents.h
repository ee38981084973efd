/*
 * Names the messages of the rankings and fixes by type what each one carries, so that sender and
 * listener must agree on the arguments.
 */
#pragma once
#include "client/core/events/Messenger.h"

enum class ERankType : int;

namespace GMClient {
struct GameMsg_S2C_GetRankHallResult;
}

namespace engine {
class SceneObject;
}

namespace ClientData {
class RankItemData;
}

namespace Modules::UI {
class RankItem;
}

namespace MessengerEventDef {

inline constexpr Event<const GameMsg_S2C_GetRankHallResult&> GetRankHallDataRes{"GetRankHallDataRes"};
// Carries nothing: UI_RankWnd reads the rows from ClientRank when it arrives.
inline constexpr Event<> GetRankDataRes{"GetRankDataRes"};
// The flag is false during a drag and true at its end.
inline constexpr Event<Vec2, bool> DragMakeRankPlatformRotate{"DragMakeRankPlatformRotate"};
inline constexpr Event<ERankType, SceneObject*> CreatePlatformFlag{"CreatePlatformFlag"};
inline constexpr Event<const Shared<RankItemData>&, Modules::UI::RankItem*> RefreshRankItemSelectState{
    "RefreshRankItemSelectState"};

} // namespace MessengerEventDef
