/*
 * Runs the handbook's shop, where goods can be tried on and exchanged for a material. A tab picks
 * the offers, and each row shows one of them. A tap on a row tries the goods on the figure, while
 * its exchange button opens the purchase window with that offer. There the player chooses a count
 * and sends the request, and the answer shows the goods and closes the window.
 */
#include "client/progress/handbook/UI_IllShop.h"

#include "client/config/items/ItemTables.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

// A single piece needs no number: 1 gives an empty text and 3 gives x3.
std::string PiecesText(u64 count) { return count > 1 ? Format("x{0}", count) : std::string(); }

} // namespace

COMPONENT(UI_IllShop_Item)
WINDOW(UI_IllShop, ui_illshop, ui_illustration)
WINDOW(UI_Ill_Buy, ui_illbuy, ui_illustration)

// ---- An offer

void UI_IllShop_Item::Awake()
{
    OnClick(Object(), m_life([this] { m_onTry(); }));
    OnClick(*BtnExchange, {this, &UI_IllShop_Item::Exchange});
}

void UI_IllShop_Item::InitItem(const Row<Item_t_Illustratedhandbook_Mall>& offer, const BagFittingClothesLogic& tried)
{
    m_config = offer;
    // The column holds a reward text with an item and a count, not a bare id, and so does the
    // material's.
    const RewardItemElem goods = TableText::ParseRewardItem(offer->f_ItemID);
    m_Item = ClientItemData::CreateItem(goods.m_nItemID);
    m_pieces->SetText(PiecesText(goods.m_nCount));
    m_icon.Clear();
    if (m_Item)
        m_icon.Show(*Icon, ItemPicture(m_Item->ConfigData()));
    Name->SetText(offer->f_ItemName());
    Price->SetText(std::to_string(TableText::ParseRewardItem(offer->f_MaterialItem).m_nCount));
    // Marks the goods that the figure is wearing, which is why the row needs the fitting state.
    EquipRoot->SetActive(m_Item && tried.IsTryOn(m_Item));
}

void UI_IllShop_Item::Exchange()
{
    // Goods for the other sex are refused with a message, and the purchase window does not open.
    if (!Refused({{!Config_t_Illustratedhandbook_Mall::matchSex(m_config, OwnSex()), "性别不符"}}))
        UIManager::Open(UIFlag::ui_illbuy, {.data = m_config});
}

// ---- The shop

void UI_IllShop::InitWndOnAwake()
{
    m_rowList.Make(*wrapContent, Template::Of(*m_offerRow), m_life([this](UI_IllShop_Item& cell, int i) {
        cell.InitItem(m_curItemList[static_cast<std::size_t>(i)], m_FittingClothes);
        // Set anew at each fill, since a cell may come to stand for another offer.
        cell.m_onTry = m_life([this, &cell] { OnClickItem(cell.Item()); });
    }));
    tagManager->onChooseHandle.Set({this, &UI_IllShop::ShowTab});
    OnClick(*BtnBack, m_life([this] {
        Close();
        UIManager::Open(UIFlag::ui_illustration);
    }));
}

void UI_IllShop::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The fitting state must be ready before ShowTab, because the rows ask it what is tried on as
    // they are filled.
    m_FittingClothes.InitData();
    ShowTab(static_cast<int>(IllMallObjType::All));
    textureCtrl->ShowSelf();
}

void UI_IllShop::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    textureCtrl->Clear();
}

/// The tabs are numbered like IllMallObjType.
void UI_IllShop::ShowTab(int tab)
{
    tagManager->SetSelectedIndex(tab);
    // The list must be replaced before the rows are shown, as they read it by index.
    m_curItemList =
        Config_t_Illustratedhandbook_Mall::Singleton().GetConfigListByType(static_cast<IllMallObjType>(tab), OwnSex());
    m_rowList.Show(m_curItemList.size());
}

void UI_IllShop::OnClickItem(const Shared<ClientItemData>& item)
{
    // Only equipment can be worn, and before the figure has its avatar there is nothing to dress.
    if (!item || !item->IsEquip() || !textureCtrl->Avatar())
        return;
    m_FittingClothes.TryOnCloth(item, *textureCtrl);
    // The offers stay the same, but the rows' marks of what is tried on must follow.
    m_rowList.Refresh();
}

// ---- The purchase

void UI_Ill_Buy::InitWndOnAwake()
{
    m_count.Bind({.m_minus = BtnLess.Get(), .m_plus = BtnAdd.Get(), .m_fewest = BtnMin.Get(), .m_input = InputCount.Get()});
    m_count.m_onChange.Set(m_life([this] { ShowPrice(); }));
    OnClick(*BtnClose, {this, &UI_Ill_Buy::Close});
    OnClick(*BtnMax, {this, &UI_Ill_Buy::ChooseMost});
    OnClick(*BtnOK, m_life([this] {
        // The count travels as 16 bits, so kMost must not exceed 65535.
        ClientHandbook::Singleton().HandBookMallExchange(m_config->f_ExchangeID, static_cast<u16>(m_count.Value()));
    }));
}

void UI_Ill_Buy::RegisterMessage()
{
    Messenger::AddListener(ClientHandbook::Str_HandBookMallExchangeReward, {m_shown, this, &UI_Ill_Buy::OnExchanged});
}

void UI_Ill_Buy::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto* offer = wndData.Get<Row<Item_t_Illustratedhandbook_Mall>>();
    // The other handlers read m_config, so without an offer the window cannot stay open.
    if (!offer)
        return Close();
    m_config = *offer;
    m_price = TableText::ParseRewardItem(m_config->f_MaterialItem);
    m_goods = TableText::ParseRewardItem(m_config->f_ItemID);
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(m_goods.m_nItemID)) {
        Name->SetText(item->f_Name());
        m_icon.Show(*Icon, ItemPicture(item));
    }
    // The count starts at 1 for each offer and must be set before ShowPrice reads it.
    m_count.Set(1, kMost, 1);
    ShowPrice();
}

void UI_Ill_Buy::ShowPrice()
{
    // Widened first, so the products are 64 bits wide. Goods of 2 at a price of 30, taken 5 times,
    // show x10 and 150.
    const auto times = static_cast<u64>(m_count.Value());
    m_pieces->SetText(PiecesText(m_goods.m_nCount * times));
    TotalPrice->SetText(std::to_string(m_price.m_nCount * times));
}

/// As many as the player can pay.
void UI_Ill_Buy::ChooseMost()
{
    const u64 owned = ClientItem::Singleton().GetItemAllCount(m_price.m_nItemID);
    // A price of 0 would divide by zero, so 1 is taken. With 95 owned at a price of 30 the most is
    // 3. With 20 owned it is 0, which the clamp lifts to 1.
    const u64 most = m_price.m_nCount == 0 ? 1 : owned / m_price.m_nCount;
    m_count.Choose(static_cast<int>(std::clamp<u64>(most, 1, kMost)));
}

void UI_Ill_Buy::OnExchanged(u32 exchangeID, u16 count)
{
    // The offer is found by the id in the answer, not by the one on display. Each of its goods is
    // multiplied: 2 pieces exchanged 5 times show as 10.
    if (const auto offer = Config_t_Illustratedhandbook_Mall::Singleton().GetConfig(exchangeID)) {
        std::vector<RewardItemElem> goods = TableText::ParseRewardItems(offer->f_ItemID);
        for (RewardItemElem& item : goods) {
            item.m_nCount *= count;
            item.m_nMatune = -1;
        }
        UI_ItemRewardWnd::Create(std::move(goods));
    }
    // An offer that the table does not know shows no goods, but the window closes all the same.
    Close();
}

} // namespace Modules::UI
