/*
 * Offers a few kinds of food for one spirit, each to use or to buy depending on the bag. OnShowWnd
 * stores the spirit's id and hands InitData to FollowBag, which ties the cells to the bag's
 * content. A cell calls back into the window, which sends the feeding request or opens the quick
 * purchase.
 */
#include "client/pets/spirits/windows/UI_SpiritFeedWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_SpiritFeedWnd, ui_spirit_feed, ui_spirit)
COMPONENT(UI_Cell_FeedItem)

namespace {

// InitData pairs these with the cells by index, so there must be at least as many ids as cells.
constexpr u32 feedItemIds[] = {301, 302, 303};

/// Tells how feeding works.
class UI_SpiritFeedHelpWnd : public UI_PopupWnd {};
WINDOW(UI_SpiritFeedHelpWnd, ui_spirit_feed_help, ui_spirit)

} // namespace

void UI_Cell_FeedItem::Show(u32 itemID, UI_SpiritFeedWnd& feedWnd)
{
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(itemID);
    Object().SetActive(static_cast<bool>(row));
    if (!row)
        return;
    const u32 count = ClientItem::Singleton().GetItemAllCount(itemID);
    lblName->SetText(row->f_Name());
    lblExplain->SetText(Format(Localization::Get("饱食度+{0}"), row->f_Assignment));
    m_icon.Show(*txIcon, ItemPicture(row));
    lblCount->SetText(std::to_string(count));
    lblCount->Object().SetActive(count > 0);
    // Use and buy exclude each other: with 5 in the bag only use shows, with 0 only buy, and with
    // 0 and no offer in the mall neither.
    btnUse->Object().SetActive(count > 0);
    btnBuy->Object().SetActive(count == 0 && ClientMall::Singleton().GetOffer(itemID));
    btnUse->OnClick(m_life([&feedWnd, itemID] { feedWnd.UseFood(itemID); }));
    btnBuy->OnClick(m_life([&feedWnd, itemID] { feedWnd.BuyFood(itemID); }));
}

void UI_SpiritFeedWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // Without such data m_exData stays, and food goes to the same spirit as before.
    if (const SpiritFeedingExData* data = wndData.Get<SpiritFeedingExData>())
        m_exData = *data;
    // InitData is called from nowhere else, so the first filling of the cells depends on this too.
    FollowBag({m_shown, this, &UI_SpiritFeedWnd::InitData});
}

void UI_SpiritFeedWnd::RegisterMessage()
{
    using ClientData::ClientSpirit;
    Messenger::AddListener(ClientSpirit::Str_OnSpiritFeedingFail, m_shown([](ESpriteFeedingRes res) { TellResult(res); }));
}

void UI_SpiritFeedWnd::InitData()
{
    for (int i = 0; i < items.size(); ++i)
        items[i].Show(feedItemIds[i], *this);
}

void UI_SpiritFeedWnd::UseFood(u32 itemID) { ClientSpirit::Singleton().SendMsgFeeding(m_exData.spiritStrID, itemID); }

void UI_SpiritFeedWnd::BuyFood(u32 itemID)
{
    Close();
    UI_QuickBuyWnd::QuickBuyExData order;
    order.buyID = itemID;
    UIManager::Open(UIFlag::ui_quick_buy, {.data = order, .previous = UIFlag::ui_spirit_feed});
}

} // namespace Modules::UI
