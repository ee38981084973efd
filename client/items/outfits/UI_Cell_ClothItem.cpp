/*
 * Fills a clothing tile from the item table, falling back to no icon, grade 0 and an empty name.
 */
#include "client/items/outfits/UI_Cell_ClothItem.h"

#include "client/config/items/ItemTables.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ClothItem)

void UI_Cell_ClothItem::OnShow(u32 itemId)
{
    // The exchange stores the new id and yields the old one, so the same id redraws nothing.
    if (std::exchange(m_itemId, itemId) == itemId)
        return;
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(itemId);
    m_iconElem.Clear();
    if (row)
        m_iconElem.Show(*tx_Icon, ItemPicture(row));
    m_grade->SetSprite(ItemGradeSprite(row ? row->f_LabelType : 0));
    if (m_LabelName)
        m_LabelName->SetText(row ? row->f_Name() : "");
}

} // namespace Modules::UI
