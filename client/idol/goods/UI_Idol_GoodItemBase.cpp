/*
 * Fills an item cell from the item table and opens the item's details on a tap. Both ShowItem
 * overloads end in the one with plain numbers, which binds the tap to the virtual OnClickSelf, so
 * the cell with the drop tag adds its tip without a binding of its own. ShowActivityTag may come
 * before or after ShowItem, because the tag is read at the tap.
 */
#include "client/idol/goods/UI_Idol_GoodItemBase.h"

#include "client/config/items/ItemTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

COMPONENT(UI_Idol_GoodItemBase)
COMPONENT(UI_Idol_GoodItemDrop)

void UI_Idol_GoodItemBase::ShowItem(const TableText::RewardItem& item, Shown shown)
{
    ShowItem(item.ItemID, item.ItemCount, item.HoldTime, shown);
}

void UI_Idol_GoodItemBase::ShowItem(u32 goodId, i32 goodCount, i64 goodHold, Shown shown)
{
    // An id that the table lacks leaves the icon untouched, while the count, the time and the tap
    // are still set.
    if (const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(goodId))
        m_icon.Show(*ItemIcon, ItemPicture(row));
    if (Count) {
        const std::string count = std::to_string(goodCount);
        // With m_totalCount, a count of 3 and 12 owned give "3/12"; otherwise the text is "3".
        Count->SetText(shown.m_totalCount ? Format("{0}/{1}", count, ClientItem::Singleton().GetItemAllCount(goodId)) : count);
        Count->Object().SetActive(shown.m_count);
    }
    if (TimeTip) {
        TimeTip->SetText(BagWndData_Def::GetStrValidTime(static_cast<i32>(goodHold)));
        TimeTip->Object().SetActive(goodHold > 0);
    }
    OnClick(Object(), m_life([this, goodId, goodCount, goodHold] {
        OnClickSelf(goodId, static_cast<u32>(goodCount), static_cast<i32>(goodHold));
    }));
}

void UI_Idol_GoodItemBase::OnClickSelf(u32 goodId, u32 count, i32 time, std::string_view specialDropTip)
{
    Modules::UI::UI_ItemInfoWnd::Create(goodId, count, time, specialDropTip);
}

void UI_Idol_GoodItemDrop::ShowActivityTag(bool show)
{
    m_showTag = show;
    DropSprite->SetActive(show);
}

void UI_Idol_GoodItemDrop::OnClickSelf(u32 goodId, u32 count, i32 time, std::string_view specialDropTip)
{
    const auto& constants = Config_t_activity_idolroad_constant::Singleton().Array;
    // Without the tag or a row of constants the caller's tip is passed on; otherwise the drop
    // count replaces it.
    if (!m_showTag || constants.empty())
        return UI_Idol_GoodItemBase::OnClickSelf(goodId, count, time, specialDropTip);
    UI_Idol_GoodItemBase::OnClickSelf(goodId, count, time,
        Format(Localization::Get("今日掉落数量:{0}/{1}"), ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nDropNum,
            TableText::ParseRewardItem(constants.front().f_Activity_Drop_Limit).m_nCount));
}
