/*
 * Builds a figure from the player's own model and the boss outfit that matches the player's sex.
 */
#include "client/progress/stars/BossLook.h"

#include "client/config/progress/StarSignTables.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"

NewPlayer::UIPlayerLook LookOfBoss(const ClientStarSignData& sign)
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    const Row<Item_t_star_sign_boss> boss = sign.Boss();
    // Without a boss row the list stays empty, and the figure is built from the model alone.
    std::vector<u32> worn;
    if (boss) // An entry is an item, or an item and a count.
        worn = ReadGroups(BySex(role->RoleSex(), boss->f_BossEquipM, boss->f_f_BossEquipF),
            [](FieldReader& fields) { return fields.Next<u32>(); });
    return NewPlayer::UIPlayerLook::Of(role->ModelID(), worn);
}
