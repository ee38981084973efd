/*
 * Turns the link number of a piece of news into the window, shop or script it leads to. Follow
 * picks the target and hands on the window whose button was pressed where the target can use it.
 * Targets that need a check or a choice of their own go through the helpers above it, which may
 * show a message instead of opening anything.
 */
#include "client/progress/news/NewsLinks.h"

#include "client/app/script/LuaHelper.h"
#include "client/config/progress/CalendarTables.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/jumps/CommonFunJump.h"
#include "client/jumps/ScriptCalls.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/others/Relation.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/window/Application.h"

namespace Modules::UI {

namespace {

// The values count up from 1 and are compared with f_Link from the table, so kRecharge is 7 and
// kBlindBoxes 9. A new entry in the middle would shift the meaning of the later ones.
enum Link : u16 { kMall = 1, kSpiritWell, kAngelWell, kSpiritEggs, kActivity, kBabyShop, kRecharge, kCheckIn, kBlindBoxes };

constexpr u32 kWellTrace = 12, kSpiritWellTrace = 14, kAngelWellTrace = 15;

void OpenWell(u32 trace, UIFlag window)
{
    // While the novice guide is listening for the well, its trace replaces the one of the chosen
    // well; the window stays the same.
    CommonFunJump::FunWndSkip(NoviceGuide::ListeningWishingWell() ? kWellTrace : trace, window, window);
}

// Two gates apply: the function must be unlocked, and the script must have the window's Show.
// Failing the second gives the "not open" tip.
void OpenActivity(u32 activityID)
{
    if (FuncOpenManager::Refuses(eFuncOpenKey::Activity))
        return;
    if (ScriptCalls::Has("UI_ActivityWnd", "Show"))
        LuaHelper::OpenActivity(static_cast<i32>(activityID));
    else
        UIMessageMgr::ShowSystemUnopenedMsgTip();
}

void OpenBabyShop(u32 itemID, UIFlag window)
{
    const auto& babies = OwnBabies::All();
    const auto isChild = [](const Shared<BabyInfo>& baby) { return baby->EnumStage() == BabyInfo::Stage::Child; };
    // The shop opens only if none of these conditions holds. An empty list also satisfies none_of,
    // so a player without babies meets both the first and the last.
    if (!Refused(
            {{babies.empty(), "您还未拥有宝宝，无法使用宝宝的杂货铺"}, {Relation::Single(), "您是单身，无法使用宝宝的杂货铺"},
                {std::ranges::none_of(babies, isChild), "您的宝宝还未成长为儿童，无法使用宝宝的杂货铺"}}))
        UIManager::Open(UIFlag::ui_baby_mall, {.data = MallExtend{itemID}, .hides = window, .previous = window});
}

} // namespace

/* static */ void NewsLinks::Follow(const Item_t_newsflash& news, UIFlag window)
{
    using enum UIFlag;
    switch (news.f_Link) {
    case kMall: return UIManager::Open(ui_mall, {.data = MallExtend{news.f_ChooseID}, .previous = window});
    case kSpiritWell: return OpenWell(kSpiritWellTrace, window);
    case kAngelWell: return OpenWell(kAngelWellTrace, window);
    case kSpiritEggs:
        if (!FuncOpenManager::Refuses(eFuncOpenKey::Spirit))
            UIManager::Open(ui_spirit_hatch_eggs, {.data = news.f_SpiritType, .previous = window});
        return;
    case kActivity: return OpenActivity(news.f_ActivityID);
    case kBabyShop: return OpenBabyShop(news.f_ChooseID, window);
    case kRecharge: return ClientVIP::OpenChargeWnd();
    case kCheckIn: return UIManager::Open(ui_checkin, {.previous = window});
    case kBlindBoxes: return UIManager::Open(ui_blind_box, {.previous = window});
    // A link of 0 or an unknown number does nothing; the news windows hide the button for 0.
    default: return;
    }
}

/* static */ void NewsLinks::OpenWebpage(const Item_t_newsflash& news) { Application::OpenUrl(std::string(news.f_Webpage)); }

} // namespace Modules::UI
