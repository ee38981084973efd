/*
 * Fills the widgets shared by the large item cells from one item and its table row. ShowItem can
 * be called again and again on the same tile, so it sets or clears each part anew, except for the
 * picture, which it keeps while the item ID stays the same.
 */
#include "client/items/bag/window/ItemTile.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

void ItemTile::ShowItem(const Shared<ClientItemData>& item)
{
    const Row<Item_t_item> row = item->ConfigData();
    // Compared before m_ItemData is replaced below, since the old item tells which picture is
    // showing.
    if (!m_ItemData || m_ItemData->ItemID() != item->ItemID())
        m_IconElem.Show(*m_TxIcon, ItemPicture(row));
    m_ItemData = item;
    // Reset first, because the branch for items that are not held does not touch it and the tile
    // may have shown an expired item before.
    m_IsOverdue = false;
    m_LabelName->SetText(row->f_Name());
    m_SpriteItemLevel->SetSprite(ItemGradeSprite(row->f_LabelType));
    m_LabelMature->SetText(item->IsOwn() ? BagWndData_Def::GetStringOfLeftTime(item->MatureTimestamp(), m_IsOverdue)
                                         : CommonFunc::GetMatureDaysStr(item->MatureTimestamp()));
    // A single item shows no number: a count of 1 hides the plate, and a count of 2 reads "x2".
    ShowCount(item->Count() >= 2 ? Format("x{0}", item->Count()) : "");
    if (row->f_LightEffect != 0)
        ShowEffectOver(m_effect, "UIFX_AU_Glow01_qv", *m_TxIcon);
    else
        m_effect.Hide();
}

void ItemTile::ShowCount(std::string_view text)
{
    m_LabelCount->Object().Parent()->SetActive(!text.empty());
    m_LabelCount->SetText(std::string(text));
}

} // namespace Modules::UI
