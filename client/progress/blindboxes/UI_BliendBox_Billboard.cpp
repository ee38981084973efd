/*
 * Makes banner pages from the billboard rows that are shown at the current server time. A tap runs
 * Follow, which looks up the linked series and opens its purchase window, unless m_onSeries is
 * set.
 */
#include "client/progress/blindboxes/UI_BliendBox_Billboard.h"

#include "client/config/progress/BlindBoxTables.h"
#include "client/progress/blindboxes/UI_BlindBoxBuyWnd.h"
#include "client/role/clock/ServerClock.h"

namespace Modules::UI {

COMPONENT(UI_BliendBox_Billboard)

std::vector<TurningBanner::Page> UI_BliendBox_Billboard::MakePages()
{
    std::vector<Page> pages;
    // The tap handler keeps a reference to the table's row, so banner must stay a reference here
    // and not become a copy.
    for (const Item_t_blindbox_billboard& banner : Config_t_blindbox_billboard::Singleton().Array)
        if (banner.IsShown(ServerClock::CurDtServerTime()))
            pages.push_back({banner.f_AdvertisingPicture, m_life([this, &banner] { Follow(banner); })});
    return pages;
}

void UI_BliendBox_Billboard::Follow(const Item_t_blindbox_billboard& banner)
{
    const Row<Item_t_blindbox_series> series = Config_t_blindbox_series::Singleton().GetConfig(banner.f_Link);
    if (!series)
        return;
    if (m_onSeries)
        m_onSeries(series);
    else
        UI_BlindBoxBuyWnd::Create({series->f_Gender, series->f_BlindBoxSeriesID});
}

} // namespace Modules::UI
