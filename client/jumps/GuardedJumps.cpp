/*
 * Holds the jumps that check a condition before they open anything, and registers them by target
 * at the end. Each one tests the player's state at the moment of the jump and either tells the
 * reason, takes another way or goes on. The room jumps work on the current Director_Room and do
 * nothing without one.
 */
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"

// The jumps that depend on the player's place, partner or level.

namespace {

namespace guarded {
using Modules::UI::Refused, Modules::UI::Tell, Modules::UI::TellKey;

// Returns true, after telling the player, if the function is switched off; callers then stop.
bool RefusedAsSwitchedOff(EFunctionSwitch function)
{
    return Refused({{!FunctionSwitches::isSystemOpen(function), "All_SystemUnopened"}});
}

void OpenCoupleTab()
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    Profile::Create(UIFlag::none, Profile::Content{Profile::TagType::Couple});
}

void GoToLoverDiary()
{
    if (RefusedAsSwitchedOff(EFunctionSwitch::EFunctionSwitch_CoupleDiary))
        return;
    // A single player has no diary to open and gets the couple tab instead.
    if (ClientCouple::Singleton().Single())
        OpenCoupleTab();
    else
        Modules::UI::UI_LoverDiaryWnd::CreateOwn();
}

// Looks the scene up again rather than taking it from GoToBabyGame, because it serves as the
// callback of AskToLeave and may run later.
void OpenBabyHouseInCity()
{
    if (const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current())
        scene->InCity([] { ClientBaby::Singleton().OpenBabyHouse(); });
}

// The checks run from the general to the particular: the switch, the unlocking, the partner, and
// last the place. Only the first that fails is told.
void GoToBabyGame()
{
    if (RefusedAsSwitchedOff(EFunctionSwitch::EFunctionSWitch_Baby))
        return;
    if (!FuncOpenManager::IsEnabled(eFuncOpenKey::Baby))
        return FuncOpenManager::PopLockTips(eFuncOpenKey::Baby);
    if (Refused({{ClientCouple::Singleton().Single(), "您单身,无法使用宝宝功能!"}}))
        return;
    const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current();
    // From inside a room the player is asked to leave first, and the house opens through
    // OpenBabyHouseInCity.
    if (scene && ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        scene->AskToLeave(OpenBabyHouseInCity);
    else
        ClientBaby::Singleton().OpenBabyHouse();
}

void GoToBabyHouseWhenSeparated()
{
    // The message does not end the jump; the house opens for a single player as well.
    if (ClientCouple::Singleton().Single())
        TellKey("您的情侣解除了与您的关系，别太伤心，失去一棵树前面还有一片森林", Tell::Box);
    ClientBaby::Singleton().OpenBabyHouse();
}

// The operation is a template argument, so that each instance is a plain function without
// parameters, as the registration needs.
template <void (Quovella::Director_Room::*operation)()>
void AskRoomDirector()
{
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        (director.Get()->*operation)();
}
// Three targets share this one; they all lead to the hall.
constexpr auto kToGroupHall = AskRoomDirector<&Quovella::Director_Room::TryEnterDanceGroupRoom>;
} // namespace guarded

} // namespace

FUNC_JUMP(WndPersonalInfoCouple, guarded::OpenCoupleTab)
FUNC_JUMP(WndLoverDiary, guarded::GoToLoverDiary)
FUNC_JUMP(WndBabyGame, guarded::GoToBabyGame)
FUNC_JUMP(WndBabyHouseWhenSeparated, guarded::GoToBabyHouseWhenSeparated)
FUNC_JUMP(RoomSpiritCity, guarded::AskRoomDirector<&Quovella::Director_Room::EnterSpiritCity>)
FUNC_JUMP(RoomDanceGroup, guarded::kToGroupHall)
FUNC_JUMP(RoomDanceGroupAskTree, guarded::kToGroupHall)
FUNC_JUMP(WndDanceGroupGodPray, guarded::kToGroupHall)
