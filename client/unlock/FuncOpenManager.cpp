/*
 * Compares the player's level with the rows of t_levellock and keeps the buttons of closed
 * functions locked. Doors ask through Refuses, while shortcuts, buildings and jumps are first
 * translated into a key. UIRegisterBtn stores a locked button in m_locked, and Free releases it
 * when the level rises, when CheckBtn finds the function open, or when the key is unregistered.
 * AddEventListen must have been called for a new level to free buttons by itself.
 */
#include "client/unlock/FuncOpenManager.h"

#include "client/config/player/LevelTables.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/unlock/MenuLocks.h"
#include "client/unlock/NewFunManager.h"
#include "engine/ui/Localization.h"

namespace {

namespace keys {
using enum eFuncOpenKey;
// These follow the order of HandleType and of the world map's buildings.
constexpr eFuncOpenKey kOfShortcut[] = {
    None, WishingWell, None, Society, Bag, Task, Honor, Spirit, None, Marray, None, Constellation, DanceGroup, StarlightThreatre};
// The position in the list is the building type, so the entries must not be reordered. Type 4, for
// example, gives Mall.
constexpr eFuncOpenKey kOfBuilding[] = {Marray, DanceGroup, None, StarlightThreatre, Mall, Rank, WishingWell, Constellation,
    Spirit, Honor, StarlightThreatre, None, None, Baby};

/// The jumps that lead into a function. The others lead to what is always open, or ask for themselves.
constexpr std::pair<QVFuncJumpType, eFuncOpenKey> kOfJump[] = {
    {QVFuncJumpType::WndTask, Task},
    {QVFuncJumpType::WndStarDanceLobbyRoom, Constellation},
    {QVFuncJumpType::WndStarlightTheatre, StarlightThreatre},
    {QVFuncJumpType::WndConstellation, MenuLocks::kStarChart},
    {QVFuncJumpType::WndVip, MenuLocks::kVip},
    {QVFuncJumpType::WndSpiritHatchEggs, Spirit},
    {QVFuncJumpType::WndMall, Mall},
    {QVFuncJumpType::WndWishingWell, WishingWell},
    {QVFuncJumpType::WndWishingWellSpirit, WishingWell},
    {QVFuncJumpType::WndWishingWellAngel, WishingWell},
    {QVFuncJumpType::WndWishingWellExchange, WishingWell},
    {QVFuncJumpType::WndSpiritCultivate, Spirit},
    {QVFuncJumpType::WndBagCombine, ClothCombine},
    {QVFuncJumpType::WndSpiritExchange, Spirit},
    {QVFuncJumpType::WndDanceGroupGodPray, DanceGroup},
    {QVFuncJumpType::WndSociety, Society},
    {QVFuncJumpType::WndSocietyFriend, Society},
    {QVFuncJumpType::WndSocietyMakeFriend, Society},
    {QVFuncJumpType::WndCheckIn, CheckIn},
    {QVFuncJumpType::WndMarryLobbyRoom, Marray},
    {QVFuncJumpType::WndBag, Bag},
    {QVFuncJumpType::WndIdolEntry, Idol},
    {QVFuncJumpType::RoomDanceGroup, DanceGroup},
    {QVFuncJumpType::RoomSpiritCity, Spirit},
    {QVFuncJumpType::RoomDanceGroupAskTree, DanceGroup},
};
} // namespace keys

// The index comes from outside, so a negative one or one past the end gives None instead of
// reading beyond the list. Shortcut Friend is 3 and gives Society.
eFuncOpenKey KeyAt(std::span<const eFuncOpenKey> keys, i32 index)
{
    return index >= 0 && index < std::ssize(keys) ? keys[static_cast<std::size_t>(index)] : eFuncOpenKey::None;
}
Row<Item_t_levellock> LockOf(eFuncOpenKey key) { return Config_t_levellock::Singleton().GetConfig(static_cast<i32>(key)); }

} // namespace

CLIENT_DATA(NewFunManager)

u32 FuncOpenManager::GetOpenLevel(eFuncOpenKey key)
{
    const Row<Item_t_levellock> lock = LockOf(key);
    return lock ? lock->f_UnlockLevel : 0;
}

// A key without a row has level 0 and is therefore open to any role. While there is no role, even
// such a key is closed.
bool FuncOpenManager::IsEnabled(eFuncOpenKey key)
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    return role && role->Level() >= GetOpenLevel(key);
}

// A row with level 999 or more marks a function that is announced but not open; 998 would still be
// an ordinary lock.
bool FuncOpenManager::IsComingSoon(eFuncOpenKey key)
{
    constexpr u32 kUnreachableLevel = 999;
    return GetOpenLevel(key) >= kUnreachableLevel;
}

std::string FuncOpenManager::LockCaption(eFuncOpenKey key, std::string_view textKey)
{
    return Format(Localization::Get(IsComingSoon(key) ? "Func_ComingSoon" : textKey), GetOpenLevel(key));
}

void FuncOpenManager::PopLockTips(eFuncOpenKey key)
{
    // Without a row there is neither a name nor a level to tell, so no tip appears.
    if (const Row<Item_t_levellock> lock = LockOf(key))
        Modules::UI::UIMessageMgr::ShowMessageTips(
            Format(Localization::Get(IsComingSoon(key) ? "Func_ComingSoonTips" : "Func_OpenTips"), lock->f_FuncName(),
                lock->f_UnlockLevel));
}

bool FuncOpenManager::Refuses(eFuncOpenKey key)
{
    if (IsEnabled(key))
        return false;
    PopLockTips(key);
    return true;
}

eFuncOpenKey FuncOpenManager::GetFunOpenKeyByHandleType(HandleType type)
{
    return KeyAt(keys::kOfShortcut, static_cast<i32>(type));
}
eFuncOpenKey FuncOpenManager::GetFunOpenKeyByMapType(i32 buildingType) { return KeyAt(keys::kOfBuilding, buildingType); }
// A jump that is not in the list gives None, which the caller has to take as no lock of its own.
eFuncOpenKey FuncOpenManager::GetFunOpenKeyByJump(QVFuncJumpType target)
{
    const auto* found = std::ranges::find(keys::kOfJump, target, &std::pair<QVFuncJumpType, eFuncOpenKey>::first);
    return found == std::end(keys::kOfJump) ? eFuncOpenKey::None : found->second;
}

void FuncOpenManager::UIRegisterBtn(eFuncOpenKey key, SceneObject* btn, LockUIType uiType)
{
    // Buttons that have been destroyed are dropped here, so the list does not grow with windows
    // that come and go.
    std::erase_if(m_locked, [](const BtnCacheInfo& locked) { return !locked.btn; });
    // A button must not be locked twice. The second BtnCacheInfo would keep the tip as the
    // original handler and hang a second padlock on the button.
    const bool isLocked = std::ranges::any_of(m_locked, [btn](const BtnCacheInfo& locked) { return locked.btn.Get() == btn; });
    if (btn && !isLocked && !IsEnabled(key))
        m_locked.emplace_back(key, *btn, uiType);
}

// The button is only checked for null. What is freed depends on the key alone, and the player's
// level is not asked.
void FuncOpenManager::UIUnRegisterBtn(eFuncOpenKey key, SceneObject* btn)
{
    if (btn)
        Free([key](eFuncOpenKey locked) { return locked == key; });
}

bool FuncOpenManager::CheckBtn(eFuncOpenKey key)
{
    if (!IsEnabled(key))
        return false;
    Free([key](eFuncOpenKey locked) { return locked == key; });
    return true;
}

// Runs when the level is refreshed, and tests the key of each locked button against the new level.
void FuncOpenManager::DealBtnCaches() { Free(IsEnabled); }

// The list is emptied first and the buttons that stay locked are put back in their old order. With
// Bag, Task and Bag locked, freeing Bag recovers two buttons and leaves Task. RecoverClick has to
// run before an entry is dropped, since the entry holds the only copy kept here of the button's
// handlers.
void FuncOpenManager::Free(const std::function<bool(eFuncOpenKey)>& isFreed)
{
    for (BtnCacheInfo& locked : std::exchange(m_locked, {})) {
        if (isFreed(locked.key))
            locked.RecoverClick();
        else
            m_locked.push_back(std::move(locked));
    }
}

void FuncOpenManager::AddEventListen()
{
    // Ending the old subscription first means that a repeated call does not leave two listeners.
    RemoveEventListen();
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {this, &FuncOpenManager::DealBtnCaches});
}
