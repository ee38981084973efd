/*
 * Finds the target for a trace id or quest type and carries it out. Jump asks AppHooks first and
 * then calls Go, which tries the functions registered with FUNC_JUMP and after them the table of
 * plain windows. A target that needs more than opening a window is registered as a function; the
 * others need only a row in kOpenings. Numbers without a row become None, which Go passes over in
 * silence.
 */
#include "client/jumps/QVFuncJumpHelper.h"

#include "client/core/app/AppHooks.h"
#include "client/jumps/ScriptFunction.h"
#include "client/ui/windows/UIManager.h"

// The linker supplies these two symbols as the bounds of the section funcjumps, so entries from
// any source file are found without a central list. The section's name must stay a valid C
// identifier for that.
extern "C" const FuncJump __start_funcjumps[];
extern "C" const FuncJump __stop_funcjumps[];

FUNC_JUMP(WndSevenDaysLogin, QVFuncJumpHelper::GoTo7Days)

namespace {

namespace jumps {
using enum QVFuncJumpType;
using enum UIFlag;

// A target that only opens a window, with the window to return to and an optional number.
struct Opening {
    QVFuncJumpType m_type;
    UIFlag m_window;
    UIFlag m_previous = none;
    std::optional<i32> m_number = {}; // The window reads it with UIWndData::Number.
};

// The numbers have a meaning only for their own window: 1 is kBuyActionPoints for ui_buy_gold and
// kSpiritWell for ui_wishingwell.
constexpr i32 kBuyActionPoints = 1, kBuyGold = 2, kSpiritWell = 1, kAngelWell = 2, kWellShop = 3;

// A target that is also registered with FUNC_JUMP does not reach its row here, since Go looks
// there first.
constexpr Opening kOpenings[] = {
    {WndTask, ui_task},
    {WndDanceLobbyRoom, ui_select_room},
    {WndStarlightTheatre, ui_starlight_theatre},
    {WndGemBuyGold, ui_buy_gold, none, kBuyGold},
    {WndConstellation, ui_constellation},
    {WndVip, ui_vip},
    {WndGemBuyPT, ui_buy_gold, none, kBuyActionPoints},
    {WndSpiritHatchEggs, ui_spirit_hatch_eggs},
    {WndMall, ui_mall},
    {WndWishingWell, ui_wishingwell},
    {WndBulimGather, ui_bulim_gather},
    {WndWishingWellSpirit, ui_wishingwell, none, kSpiritWell},
    {WndWishingWellAngel, ui_wishingwell, none, kAngelWell},
    {WndWishingWellExchange, ui_wishingwell, none, kWellShop},
    {WndSpiritCultivate, ui_spirit_cultivate},
    {WndBagCombine, ui_magic_shop},
    {WndSpiritExchange, ui_spirit_exchange},
    {WndIdolThrone, ui_idol_throne},
    {WndSociety, ui_society},
    {WndPersonalInfo, ui_personal_info_new},
    {WndCheckIn, ui_checkin},
    {WndMarryLobbyRoom, ui_marry_lobby},
    {WndBag, ui_bag},
    {WndIdolEntry, ui_idol_entry, ui_world},
    {WndChurchMap, ui_church_map, ui_world},
};

using Numbered = std::pair<i64, QVFuncJumpType>;

// Several traces may share a target, as 20 to 22 do, but of two rows with the same number only the
// first would count.
constexpr Numbered kByTrace[] = {
    {1, WndTask},
    {2, WndDanceLobbyRoom},
    {3, WndStarlightTheatre},
    {4, WndGemBuyGold},
    {5, WndConstellation},
    {6, WndVip},
    {7, WndGemBuyPT},
    {8, WndStarDanceLobbyRoom},
    {9, WndSpiritHatchEggs},
    {10, RoomSpiritCity},
    {11, WndMall},
    {12, WndWishingWell},
    {13, WndBulimGather},
    {14, WndWishingWellSpirit},
    {15, WndWishingWellAngel},
    {16, WndWishingWellExchange},
    {17, WndSpiritCultivate},
    {18, WndBagCombine},
    {19, WndSpiritExchange},
    {20, WndChatHorn},
    {21, WndChatHorn},
    {22, WndChatHorn},
    {24, WndIdolThrone},
    {43, WndDanceGroupGodPray},
    {44, WndDanceGroupGodPray},
    {45, WndLoverDiary},
    {46, WndBabyGame},
    {47, WndSevenDaysLogin},
};

// The numbers are values of EQuest_Complete_Type.
constexpr Numbered kByQuest[] = {
    {0, WndDanceLobbyRoom},
    {4, WndSociety},
    {5, WndSocietyMakeFriend},
    {7, WndWishingWell},
    {8, WndPersonalInfoCouple},
    {9, WndMarryLobbyRoom},
    {10, RoomDanceGroup},
    {11, RoomDanceGroupAskTree},
    {13, WndStarDanceLobbyRoom},
    {14, WndMall},
    {18, WndPersonalInfo},
    {19, RoomSpiritCity},
    {20, WndSpiritCultivate},
    {21, WndSpiritCultivate},
    {23, WndDanceLobbyRoom},
    {24, WndStarlightTheatre},
    {26, RoomDanceGroupAskTree},
    {28, WndGemBuyGold},
    {31, WndSocietyFriend},
    {32, WndBagCombine},
    {33, WndCheckIn},
    {34, WndStarlightTheatre},
    {35, WndDanceLobbyRoom},
    {37, WndBag},
    {43, WndIdolNotice},
    {44, WndDanceGroupGodPray},
    {45, WndLoverDiary},
    {46, WndBabyGame},
    {47, WndSevenDaysLogin},
};

// The number is an i64 so that a u32 trace and a quest value both fit unchanged.
QVFuncJumpType Find(std::span<const Numbered> table, i64 number)
{
    const auto found = std::ranges::find(table, number, &Numbered::first);
    return found == table.end() ? None : found->second;
}

void Open(const Opening& opening)
{
    // Without a number the data stays an empty any, which differs from passing 0.
    Modules::UI::UIManager::Open(
        opening.m_window, {.data = opening.m_number ? std::any(*opening.m_number) : std::any(), .previous = opening.m_previous});
}
} // namespace jumps

} // namespace

// Traces and quests are numbered separately: 7 is WndGemBuyPT as a trace and WndWishingWell as a
// quest.
QVFuncJumpType QVFuncJumpHelper::GetJumpType(u32 traceID) { return jumps::Find(jumps::kByTrace, traceID); }
QVFuncJumpType QVFuncJumpHelper::GetJumpType(EQuest_Complete_Type questType)
{
    return jumps::Find(jumps::kByQuest, static_cast<i64>(questType));
}

// False means that the hook has refused. True does not prove that something opened: it is also
// returned for None and after Go has logged an error.
bool QVFuncJumpHelper::Jump(QVFuncJumpType target)
{
    if (AppHooks::RefusesJump(target))
        return false;
    Go(target);
    return true;
}

void QVFuncJumpHelper::Go(QVFuncJumpType target)
{
    // The unary plus turns the arrays of unknown size into pointers, from which span can be built.
    // The first match wins, and its order among entries of different source files is up to the
    // linker.
    for (const FuncJump& jump : std::span(+__start_funcjumps, +__stop_funcjumps))
        if (jump.m_type == target)
            return jump.m_go();
    for (const jumps::Opening& opening : jumps::kOpenings)
        if (opening.m_type == target)
            return jumps::Open(opening);
    // The range test tells a number outside the enumeration from a known target that nobody
    // handles. It takes WndRecharge as the last value, so one added behind it would be logged as
    // unknown.
    if (target < QVFuncJumpType::None || target > QVFuncJumpType::WndRecharge)
        Log::Error("Unknown jump type: {0}", static_cast<i32>(target));
    else if (target != QVFuncJumpType::None)
        Log::Error("Jump func is not implement: {0}", NameOf(target));
}

void QVFuncJumpHelper::GoTo7Days()
{
    // If the scripts lack the function, the jump does nothing and logs nothing here.
    if (const ScriptValue show = ScriptFunction("UI_USAActivity_SevenDaysLoginWnd", "Show"))
        show.Call();
}
