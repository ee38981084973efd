/*
 * Names the messenger events by which avatars tell of landings, swings, chairs and the camera's
 * follow bone. The template arguments of a constant fix what its senders pass and its listeners
 * receive; the player is named by pointer, so a forward declaration is enough.
 */
#pragma once
#include "client/core/events/Messenger.h"

// What avatars tell of their states.

struct Item_t_scene_interaction;

namespace NewPlayer {
class Player;
}

namespace MessengerEventDef {
inline constexpr Event<u32> OnPlayerLandingOver{"OnPlayerLandingOver"};
inline constexpr Event<u32> OnPlayCardAnimLandingOver{"OnPlayCardAnimLandingOver"};
inline constexpr Event<Row<Item_t_scene_interaction>> SwingStartSitted{"SwingStartSitted"};
inline constexpr Event<NewPlayer::Player*, Row<Item_t_scene_interaction>> SwingIdleSitted{"SwingIdleSitted"};
inline constexpr Event<Row<Item_t_scene_interaction>> SwingEndSitted{"SwingEndSitted"};
inline constexpr Event<> ResetChairShader{"ResetChairShader"};
inline constexpr Event<bool> ChangeFollowTargetBone{"ChangeFollowTargetBone"};

} // namespace MessengerEventDef
