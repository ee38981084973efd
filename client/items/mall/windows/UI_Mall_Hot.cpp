/*
 * Turns the billboard rows that are due at the server's present time into banner pages, and
 * follows a page's link when it is tapped. A gift pack is handed to the mall through m_onGiftPack.
 * The other links first close the window above the banner and then lead elsewhere.
 */
#include "client/items/mall/windows/UI_Mall_Hot.h"

#include "client/config/items/ShopTables.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/jumps/CommonFunJump.h"
#include "client/progress/designershop/UI_DesignerShopWnd.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"

namespace Modules::UI {

COMPONENT(UI_Mall_Hot)

namespace {

constexpr u32 kTraceWell = 12, kTraceSpiritWell = 14, kTraceAngelWell = 15;
// These are compared with f_Link of the table, so the order is fixed: the values count on from 1,
// which makes kLinkDesignerShop 5.
enum BannerLink : u16 { kLinkGiftPack = 1, kLinkSpiritWell, kLinkAngelWell, kLinkHatching, kLinkDesignerShop };

} // namespace

std::vector<TurningBanner::Page> UI_Mall_Hot::MakePages()
{
    std::vector<Page> pages;
    // The rows are taken by reference because the tap keeps the row's address, so the table must
    // outlive the pages.
    for (const Item_t_mall_billboard& row : Config_t_mall_billboard::Singleton().Array)
        if (row.IsShown(ServerClock::CurDtServerTime()))
            pages.push_back({row.f_AdvertisingPicture, m_life([this, &row] { Jump(row); })});
    return pages;
}

void UI_Mall_Hot::Jump(const Item_t_mall_billboard& row)
{
    if (row.f_Link == kLinkGiftPack) {
        m_onGiftPack(row.f_ChooseID);
        return;
    }
    if (UIWndBase* mall = Object().GetAbove<UIWndBase>())
        mall->Close();
    // A listening novice guide wins over the link: link 3 gives trace 15, but 12 while the guide
    // listens.
    const u32 wellTrace = NoviceGuide::ListeningWishingWell() ? kTraceWell
                          : row.f_Link == kLinkSpiritWell     ? kTraceSpiritWell
                                                              : kTraceAngelWell;
    if (row.f_Link == kLinkSpiritWell || row.f_Link == kLinkAngelWell)
        CommonFunJump::FunWndSkip(wellTrace, UIFlag::ui_mall, UIFlag::ui_mall);
    else if (row.f_Link == kLinkHatching && !FuncOpenManager::Refuses(eFuncOpenKey::Spirit))
        UIManager::Open(
            UIFlag::ui_spirit_hatch_eggs, {.data = i32{row.f_SpiritType}, .hides = UIFlag::ui_mall, .previous = UIFlag::ui_mall});
    else if (row.f_Link == kLinkDesignerShop)
        UI_DesignerShopWnd::Create();
}

} // namespace Modules::UI
