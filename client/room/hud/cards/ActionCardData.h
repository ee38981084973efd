#pragma once
#include "client/config/ConfigTable.h"

struct Item_t_animation_card;

namespace ClientData {

ENUM(eActionCardType, int, None, Action, Mount, Fly, SpriteMount, Couple, Baby, Child, HotSpring, LoversAnim, SingleDance,
    DoubleDance, StandAnim, IdleAnim, WalkAnim, RunAnim, DanceStartAnim, DanceWinAnim, DanceLoseAnim, EnterRoomAnim,
    ExclusiveMount, Max)
ENUM(eSingleDouble, u8, None, Single, Double, Max)

/// The lists of action cards.
struct ActionCardData {
    /// The cards that the player holds most of come first.
    static Rows<Item_t_animation_card> GetActionCardListByType(eActionCardType cardType, eSingleDouble players);
    static Rows<Item_t_animation_card> GetActionCardListByExclusiveMount(bool isBrithday, eSingleDouble players);
};

} // namespace ClientData
