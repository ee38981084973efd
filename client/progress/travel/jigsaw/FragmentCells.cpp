/*
 * Finds the jigsaw pieces in the bag and draws them, counting each by the item to which its row
 * points.
 */
#include "client/progress/travel/jigsaw/FragmentCells.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/role/bag/ClientItem.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ExchangFrag)
COMPONENT(UI_Cell_PresentFrag)

/* static */ u32 FragmentCell::CountOf(Piece piece)
{
    // A cell without a piece counts 0.
    return piece ? ClientItem::Singleton().GetItemAllCount(piece->f_RelationItemID) : 0;
}

/* static */ std::vector<FragmentCell::Piece> FragmentCell::Held()
{
    std::vector<Piece> held;
    // Leaving out pieces without an item matters to Reset, which reads the item's name unchecked.
    for (const Item_t_world_jigsaw_piece& row : Config_t_world_jigsaw_piece::Singleton().Array)
        if (CountOf(&row) > 0 && Config_t_item::Singleton().GetConfig(row.f_RelationItemID))
            held.emplace_back(&row);
    return held;
}

void FragmentCell::Reset(Piece row)
{
    // The row must be stored before ItemCount is called below, because that reads m_configFrag.
    m_configFrag = row;
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(row->f_RelationItemID);
    m_labelName->SetText(item->f_Name());
    m_labelCount->SetText(Format("X{0}", ItemCount()));
    m_asset.Show(*m_textureIcon, ItemPicture(item));
}

} // namespace Modules::UI
