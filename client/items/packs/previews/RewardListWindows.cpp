/*
 * Fills three windows that only show rewards, each from the data with which it was opened. The
 * gift bag window parses a reward text, the activeness window looks up a box by its value and
 * places an arrow, and the constellation window takes either finished items or hatch rows. Nothing
 * is requested from the server here.
 */
#include "client/items/packs/previews/RewardListWindows.h"

#include "client/config/pets/SpiritTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/items/packs/PackContents.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_GiftBagPreviewWnd, ui_gift_bag_preview)
WINDOW(UI_RewardPreviewWnd, ui_reward_preview, ui_task)
WINDOW(UI_ConstellationWatchRewardsWnd, ui_constellation_watch_rewards, ui_constellation)

void UI_GiftBagPreviewWnd::InitWndOnAwake()
{
    // The button only starts the hiding animation. The window itself closes from the animation's
    // hide callback, so both lines are needed.
    OnClick(*closeBtn, {m_anim.Get(), &BackAndForthWindow::Hide});
    m_anim->SetOnHide({this, &UI_GiftBagPreviewWnd::Close});
}

void UI_GiftBagPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const std::string* giftBagStr = wndData.Get<std::string>();
    // Without a text an empty list is shown.
    m_rewards->Show(giftBagStr ? PackContents::ItemsOf(*giftBagStr) : ItemList());
}

void UI_RewardPreviewWnd::InitWndOnAwake() { OnClick(*m_BgBtn, {this, &UI_RewardPreviewWnd::Close}); }

void UI_RewardPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const std::string* text = wndData.Get<std::string>();
    // A text is tried first, then a number; with neither, the value is 0.
    const u32 CurrActiveValue = text ? ParseOrZero<u32>(*text) : wndData.Number<u32>().value_or(0);
    const Config_t_active& boxes = Config_t_active::Singleton();
    const u32 most = boxes.MaxActiveValue();
    // The check avoids a division by zero when the table has no maximum. A value of 60 out of 120
    // gives 0.5, which puts the arrow at 84.5 between -267 and 436.
    const float share = most != 0 ? static_cast<float>(CurrActiveValue) / static_cast<float>(most) : 0;
    m_ArrowGo->SetLocalPosition({std::lerp(bgLeftX, bgRightX, share), m_ArrowGo->LocalPosition().y, 0});
    // The value must be the key of a box. For any other value the arrow still moves, but no
    // rewards are filled in.
    if (const Row<Item_t_active> box = boxes.GetConfig(CurrActiveValue))
        m_rewards->ShowBySex(box->f_RewardMale, box->f_RewardFemale);
}

/* static */ void UI_ConstellationWatchRewardsWnd::Create(ItemList items)
{
    UIManager::Open(UIFlag::ui_constellation_watch_rewards, {.data = std::move(items)});
}

/* static */ void UI_ConstellationWatchRewardsWnd::Create(std::vector<Row<Item_t_spirit_hatch>> hatchRows)
{
    UIManager::Open(UIFlag::ui_constellation_watch_rewards, {.data = std::move(hatchRows)});
}

void UI_ConstellationWatchRewardsWnd::InitWndOnAwake()
{
    OnClick(*m_btnClose, {m_animWindow.Get(), &BackAndForthWindow::Hide});
    m_animWindow->SetOnHide({this, &UI_ConstellationWatchRewardsWnd::Close});
    m_cells.Make(*m_table, *m_cellPattern);
}

void UI_ConstellationWatchRewardsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The type of the stored data tells which Create was used, so both must store exactly the
    // types that are asked for here.
    if (const auto* items = wndData.Get<ItemList>())
        m_cells.Show(items->size(), [&](GoodsItemCtrl& cell, int i) { cell.Show((*items)[i]); });
    else if (const auto* rows = wndData.Get<std::vector<Row<Item_t_spirit_hatch>>>())
        m_cells.Show(rows->size(), [&](GoodsItemCtrl& cell, int i) { cell.Show(*(*rows)[i]); });
}

} // namespace Modules::UI
