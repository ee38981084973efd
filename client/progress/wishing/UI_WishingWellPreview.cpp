/*
 * Lists what one theme of the well can give and lets the player try the pieces on. Show builds the
 * reward list, hands its size to the rows and opens the fitting room; the rows then call FillCell,
 * which reads the list by index. A tap stores the selection and passes the item to the fitting
 * room, whose change report redraws the rows. Hide plays the slides backwards and runs its
 * callback after a short wait.
 */
#include "client/progress/wishing/UI_WishingWellPreview.h"

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WishTables.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/role/record/OwnSex.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_WishPreviewItem)
COMPONENT(UI_WishingWellPreview)

void UI_Cell_WishPreviewItem::Show(const Shared<ClientItemData>& item, bool isSelected, bool isTriedOn)
{
    ShowItem(item);
    ShowCount(item->Count() > 1 ? Format("x{0}", item->Count()) : std::string());
    m_selectedFrame->SetActive(isSelected);
    equipedRoot->SetActive(isTriedOn);
    tagFlight->SetActive(GoodsItemCtrl::IsFlightItem(item->ItemID()));
    engine::OnClick(*m_BtnTip, m_life([this] { UI_ItemInfoWnd::Create(m_ItemData); }));
}

void UI_WishingWellPreview::Awake()
{
    m_fitting->m_onChanged.Set(m_life([this] { m_ListItemRow.Refresh(); }));
    m_BtnHide->OnClick(m_life([this] { Hide(m_onHidden); }));
    m_ListItemRow.Make(*m_WrapContentHelp, Template::Of(*m_rowPattern), {this, &UI_WishingWellPreview::FillCell});
}

/* static */ ItemList UI_WishingWellPreview::RewardsOf(u32 themeID)
{
    ItemList rewards;
    const Row<Item_t_wish_pool> theme = Config_t_wish_pool::Singleton().GetConfig(themeID);
    for (const u32 dropID : TableText::ParseUIntArray(ForOwnSex(theme->f_RoutineDropMaleID, theme->f_RoutineDropFemaleID))) {
        const Row<Item_t_drop> drop = Config_t_drop::Singleton().GetConfig(dropID);
        if (!drop)
            continue;
        for (const TableText::RewardItem& reward : drop->DropData()) {
            const auto lasts = static_cast<i32>(reward.HoldTime);
            // The key is the item together with its duration. One item for two durations gives two
            // entries, while a repeat of the same pair is dropped, so the count of its first
            // occurrence stays.
            const bool isListed = std::ranges::any_of(rewards, [&](const Shared<ClientItemData>& item) {
                return item->ItemID() == reward.ItemID && item->MatureTimestamp() == lasts;
            });
            if (const auto count = static_cast<u32>(reward.ItemCount); !isListed)
                if (Shared<ClientItemData> item = ClientItemData::CreateItem(reward.ItemID, count, lasts))
                    rewards.push_back(std::move(item));
        }
    }
    return rewards;
}

void UI_WishingWellPreview::Show(u32 themeID, Callback<> onHidden)
{
    // Ends a hide that is still waiting; otherwise it would switch the reopened panel off within
    // 0.3 seconds.
    m_hiding.End();
    m_onHidden = std::move(onHidden);
    SetIsShow(true);
    m_leftRoot->PlayForward();
    m_rightRoot->PlayForward();
    // Must be filled before the rows are shown, because FillCell indexes into it.
    m_RewardList = RewardsOf(themeID);
    m_ListItemRow.Show(m_RewardList.size());
    m_fitting->Open();
}

void UI_WishingWellPreview::Hide(Callback<> callback)
{
    constexpr float kSeconds = 0.3f;
    m_leftRoot->PlayReverse();
    m_rightRoot->PlayReverse();
    m_fitting->Close();
    m_hiding.End();
    // The callback is copied into the timer, and runs after the panel is off. A Show in the
    // meantime drops it.
    After(kSeconds, m_hiding([this, callback] {
        SetIsShow(false);
        callback();
    }));
}

void UI_WishingWellPreview::FillCell(UI_Cell_WishPreviewItem& cell, int index)
{
    const Shared<ClientItemData> item = m_RewardList.at(static_cast<std::size_t>(index));
    cell.Show(item, item == m_NowSelectedItem, m_fitting->IsTryOn(item));
    // Captures the item, not the index, so a tap acts on what the cell was filled with.
    engine::OnClick(cell.Object(), m_life([this, item] { OnClickItem(item); }));
}

void UI_WishingWellPreview::OnClickItem(const Shared<ClientItemData>& item)
{
    m_NowSelectedItem = item;
    m_ListItemRow.Refresh();
    m_fitting->TryOn(item);
}

} // namespace Modules::UI
