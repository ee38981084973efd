/*
 * Runs two dialogs: a table of star signs with a running server clock, and a list of possible
 * rewards. The star window reads the clock on a timer and fills its rows again when the current
 * sign changes. The rewards window fills its list once at each showing, from ids in the constants
 * table.
 */
#include "client/pets/babies/home/UI_BabyStarDetailWnd.h"

#include "client/config/TableText.h"
#include "client/config/pets/BabyTables.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(BabyStarRow)
WINDOW(UI_BabyStarDetailWnd, ui_baby_star_detail, ui_baby_house)
WINDOW(UI_BabyRewardsPreviewWnd, ui_baby_rewards_preview, ui_baby_house)

void BabyStarRow::Show(const Item_t_baby_star& star, bool isNow)
{
    m_starPicture->SetSprite(Format("constellation/{0}", star.f_StarID));
    m_starName->SetText(star.f_StarName());
    m_firstTime->SetText(star.f_Time1_Show());
    m_secondTime->SetText(star.f_Time2_Show());
    m_nowMark->SetActive(isNow);
}

/* static */ void UI_BabyStarDetailWnd::Create() { UIManager::Open(UIFlag::ui_baby_star_detail); }

void UI_BabyStarDetailWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    // The list gets its grid and row template here, before RefreshTime first fills it.
    m_stars.Make(*m_grid, *m_objTemplate);
}

void UI_BabyStarDetailWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    // Three checks or so in a second keep the seconds on the label from visibly skipping.
    Every(0, 0.3f, {m_shown, this, &UI_BabyStarDetailWnd::RefreshTime});
}

void UI_BabyStarDetailWnd::RefreshTime()
{
    const DateTime now = ServerClock::CurDtServerTime();
    m_labelTime->SetText(Format(Localization::Get("当前时间   {0:D2}:{1:D2}:{2:D2}"), now.Hour(), now.Minute(), now.Second()));
    const Row<Item_t_baby_star> current = Config_t_baby_star::Singleton().GetStar(now);
    // Stores the new sign and compares the old one in a single step. The count matters at the
    // first call: if no sign fits the time, null equals null, and without it the list would stay
    // empty.
    if (std::exchange(m_current, current) == current && m_stars.Count() != 0)
        return;
    const auto& stars = Config_t_baby_star::Singleton().Array;
    m_stars.Show(stars.size(), [&](BabyStarRow& row, int i) { row.Show(stars[i], Row<Item_t_baby_star>(&stars[i]) == current); });
}

/* static */ void UI_BabyRewardsPreviewWnd::Create() { UIManager::Open(UIFlag::ui_baby_rewards_preview); }

void UI_BabyRewardsPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    std::vector<Shared<ClientItemData>> items;
    // Without a rules row the list is still shown, but empty. Ids that give no item are left out.
    if (const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow())
        for (const u32 id : TableText::ParseUIntArray(rules->f_Preview_Game))
            if (const Shared<ClientItemData> item = ClientItemData::CreateItem(id))
                items.push_back(item);
    m_rewards->Show(items);
}

} // namespace Modules::UI
