/*
 * Shows one item with its count and price, and turns on the button that fits what the player
 * holds. ShowAndReset sets the item and the click handler, then ResetSelf draws the cell. A change
 * of the bag draws it again through Recount, which calls the virtual ResetSelf, so a derived
 * cell's additions are redrawn too.
 */
#include "client/pets/babies/bricks/BabyGoodsCell.h"

#include "client/config/items/ItemTables.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void BabyGoodsCell::OnEnable()
{
    FollowBag({ActiveLife(), this, &BabyGoodsCell::Recount}); // A page may have covered the cell.
}

void BabyGoodsCell::Recount()
{
    // Zero means that no item has been set yet, so there is nothing to draw.
    if (m_itemId != 0)
        ResetSelf();
}

void BabyGoodsCell::ShowAndReset(u32 itemId, Callback<> onClick)
{
    // The picture is dropped just for a different item; ResetSelf loads one when the slot is
    // empty.
    if (std::exchange(m_itemId, itemId) != itemId)
        m_imgAsset.Clear();
    m_onClick = std::move(onClick);
    for (SceneObject* button : {m_btnUse.Get(), m_btnBuy.Get()})
        engine::OnClick(*button, {this, &BabyGoodsCell::Click});
    ResetSelf();
}

bool BabyGoodsCell::IsHeld() const { return ClientItem::Singleton().GetItemAllCount(m_itemId) > 0; }

void BabyGoodsCell::ResetSelf()
{
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(m_itemId);
    m_labelName->SetText(row ? row->f_Name() : std::string());
    if (row && m_imgAsset.IsEmpty())
        m_imgAsset.Show(*m_textureIcon, ItemPicture(row));

    const u32 count = ClientItem::Singleton().GetItemAllCount(m_itemId);
    u32 price = 0;
    std::string_view currency;
    const bool isSold = GameHelper::TryGetPrice(m_itemId, price, currency);
    m_priceIcon->SetSprite(currency);
    m_labelPrice->SetText(std::to_string(price));
    m_labelCount->SetText(Format("x{0}", count));
    m_labelCount->Object().SetActive(count > 0);
    m_btnUse->SetActive(count > 0);
    // With none held and no price to be had, neither button shows.
    m_btnBuy->SetActive(count == 0 && isSold);
    m_spriteBG->SetSprite(count > 0 ? ItemBG_Own : ItemBG_NotOwn);
}

void BabyGoodsCell::SetLocked(bool isLocked)
{
    // Unlocking turns nothing on, because ResetSelf has already chosen the parts. So this has to
    // run after it.
    if (!isLocked)
        return;
    for (SceneObject* part : {m_btnUse.Get(), m_btnBuy.Get(), &m_labelCount->Object()})
        part->SetActive(false);
}

void BabyGoodsCell::Buy() { UI_QuickBuyWnd::CreateWnd(m_itemId, 1); }

} // namespace Modules::UI
