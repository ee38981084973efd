/*
 * Tells whether a card stands for an action still locked for the baby now carried; with no baby
 * carried, no card counts as locked.
 */
#include "client/config/player/ProfileTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyRecords.h"

bool Config_t_animation_card::IsLockedBabyAction(Row<Item_t_animation_card> card)
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetCarriedBaby();
    if (!baby)
        return false;
    const std::vector<u32> locked = baby->lockedActionList();
    return std::ranges::find(locked, card->f_id) != locked.end();
}
