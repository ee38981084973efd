/*
 * Leads the jumps to the baby game and the baby house, checking first whether the player may go
 * there. A player in a room is asked to leave, and the house opens once the city is reached;
 * otherwise it opens at once.
 */
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/role/others/Relation.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/ui/requests/Refusals.h"
#include "client/unlock/FuncOpenManager.h"

namespace {

namespace babyjumps {
using Modules::UI::Refused, Modules::UI::Tell, Modules::UI::TellKey;

void OpenBabyHouseInCity()
{
    // Asks for the current scene again instead of keeping the one from before the leave, which may
    // be gone by now.
    if (const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current())
        scene->InCity([] { ClientBaby::Singleton().OpenBabyHouse(); });
}

void GoToBabyGame()
{
    if (Refused({{!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_Baby), "All_SystemUnopened"}}))
        return;
    // Reached once the system is known to be open, so a closed system is the first thing the
    // player hears of.
    if (FuncOpenManager::Refuses(eFuncOpenKey::Baby) || Refused({{Relation::Single(), "您单身,无法使用宝宝功能!"}}))
        return;
    const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current();
    if (scene && ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        scene->AskToLeave(OpenBabyHouseInCity);
    else
        ClientBaby::Singleton().OpenBabyHouse();
}

void GoToBabyHouseWhenSeparated()
{
    if (Relation::Single())
        TellKey("您的情侣解除了与您的关系，别太伤心，失去一棵树前面还有一片森林", Tell::Box);
    ClientBaby::Singleton().OpenBabyHouse();
}
} // namespace babyjumps

} // namespace

FUNC_JUMP(WndBabyGame, babyjumps::GoToBabyGame)
FUNC_JUMP(WndBabyHouseWhenSeparated, babyjumps::GoToBabyHouseWhenSeparated)
