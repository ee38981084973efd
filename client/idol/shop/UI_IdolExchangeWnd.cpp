/*
 * Shows the idol shop's goods that suit the player's sex, and sends purchases and list refreshes
 * through ClientIdol. The window holds the list and the selected id, while its cells point back to
 * it and read the selection and the fitting when they redraw. Replies arrive as messages: a new
 * list or a refresh runs RefreshUI, which builds the rows again, whereas a purchase just redraws
 * the existing cells. Purchase and refresh counts come from ClientIdol's IdolExchangeInfo, which
 * may be null.
 */
#include "client/idol/shop/UI_IdolExchangeWnd.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/record/RoleInfoData.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolExchangeWnd, ui_idol_exchange, ui_idol)
COMPONENT(UI_IdolExchangeItem)

namespace {

// These values index BagWndData_Def::SpriteName_ItemBG, so their order must match that array. They
// start at 1, so entry 0 is not used here.
enum Tile { kSelected = 1, kPlain, kSoldOut };

u32 CountOf(const OrderedMap<u8, u8>& counts, u32 id)
{
    const u8* const count = counts.Find(static_cast<u8>(id));
    return count ? *count : 0;
}

} // namespace

// ---- A good

void UI_IdolExchangeItem::Awake()
{
    OnClick(Object(), m_life([this] {
        if (m_item && m_exchangeWnd)
            m_exchangeWnd->OnClickItemSelf(m_item->f_ExchangeID, m_item->RewardItemData());
    }));
    OnClick(*m_btnExchange, {this, &UI_IdolExchangeItem::OnClickExchange});
}

void UI_IdolExchangeItem::Init(const Item_t_idolshop& config, UI_IdolExchangeWnd& exchangeWnd)
{
    // Both must be set before the Refresh at the end, which returns without m_item and asks
    // m_exchangeWnd for the selection and the fitting.
    m_item = &config;
    m_exchangeWnd = &exchangeWnd;
    const RewardItemElem good = TableText::ParseRewardItem(config.f_ItemID);
    const RewardItemElem price = TableText::ParseRewardItem(config.f_MaterialItem);
    m_labelName->SetText(Localization::Get(config.f_ItemName));
    m_labelCount->SetText(std::to_string(good.m_nCount));
    m_labelVaildity->SetText(CommonFunc::GetMatureDaysStr(good.m_nMatune));
    m_labelPrice->SetText(std::to_string(price.m_nCount));
    const Config_t_item& items = Config_t_item::Singleton();
    if (const Row<Item_t_item> row = items.GetConfig(good.m_nItemID))
        m_textureIconAsset.Show(*m_textureIcon, ItemPicture(row));
    if (const Row<Item_t_item> row = items.GetConfig(price.m_nItemID))
        m_marterialIconAsset.Show(*PriceTexture, ItemPicture(row));
    Refresh();
}

void UI_IdolExchangeItem::Refresh()
{
    if (!m_item)
        return;
    RefreshExchargeTip();
    const bool isSoldOut = m_item->CantExcharge();
    m_btnCantExchange->SetActive(isSoldOut);
    m_btnExchange->SetActive(!isSoldOut);
    // Sold out wins over selected. With SelectedID() at 7, good 7 gets kSelected while it can be
    // bought and kSoldOut afterwards, and good 8 gets kPlain.
    const Tile tile = isSoldOut ? kSoldOut : m_item->f_ExchangeID == m_exchangeWnd->SelectedID() ? kSelected : kPlain;
    m_spriteBG->SetSprite(BagWndData_Def::SpriteName_ItemBG[tile]);
    selectTag->SetActive(m_exchangeWnd->IsTryOnByItem(m_item->RewardItemData()));
}

void UI_IdolExchangeItem::RefreshExchargeTip()
{
    // A daily limit takes precedence over the total one, and 0 in both means no limit and no text.
    // With 2 per day, 10 in total and 1 bought today, the label shows 1/2, counted in m_mapDay.
    // Without exchange info the count shows as 0.
    const bool isDaily = m_item->f_Limited_Times_PerDay != 0;
    const u32 limit = isDaily ? m_item->f_Limited_Times_PerDay : m_item->f_Limited_Times;
    const Shared<GMClient::IdolExchangeInfo>& made = ClientIdol::Singleton().IdolExchangeInfo;
    m_buyLimitBgTrans->SetActive(limit != 0);
    m_buyLimit->SetText(
        limit == 0 ? std::string()
                   : Format("[ffffff]{0}[-][00FFDEFF]{1}/{2}[-]", Localization::Get(isDaily ? "每日限购次数" : "限购次数"),
                         made ? CountOf(isDaily ? made->m_mapDay : made->m_mapTotal, m_item->f_ExchangeID) : 0, limit));
}

void UI_IdolExchangeItem::OnClickExchange()
{
    if (!m_item || m_item->CantExcharge())
        return;
    const u32 coins =
        ClientItem::Singleton().GetItemAllCount(Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::IdolCoin));
    // Having exactly the price is enough: at a price of 50, 50 coins pass and 49 are refused.
    if (!Refused({{coins < TableText::ParseRewardItem(m_item->f_MaterialItem).m_nCount, "星币不足，不能兑换！", Tell::Box}}))
        ClientIdol::Singleton().SendMsgExchange(static_cast<u16>(m_item->f_ExchangeID));
}

// ---- The window

void UI_IdolExchangeWnd::InitWndOnAwake()
{
    m_bgAsset.Show(*m_textureBg, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Common"));
    m_btnClose->OnClick({this, &UI_IdolExchangeWnd::Close});
    OnClick(*m_btnRefreshItem, {this, &UI_IdolExchangeWnd::OnClickRefresh});
    m_fitting->m_onChanged.Set({this, &UI_IdolExchangeWnd::RefreshCells});
    // A row is bound by its index in m_itemList, so that list has to be replaced before m_rowList
    // is told its new size.
    m_rowList.Make(*WrapContent, Template::Of(*m_rowPattern),
        m_life([this](UI_IdolExchangeItem& cell, int i) { cell.Init(*m_itemList.at(static_cast<std::size_t>(i)), *this); }));
}

void UI_IdolExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Both fields are reset before RefreshUI, which reads the flag and draws cells that read the
    // selection.
    m_SelectExchangeID = 0;
    m_isRefreshing = false;
    RefreshUI();
    m_fitting->Open();
}

void UI_IdolExchangeWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_fitting->Close();
}

void UI_IdolExchangeWnd::RegisterMessage()
{
    Messenger::AddListener(ClientIdol::MsgExchangeRes, {m_shown, this, &UI_IdolExchangeWnd::OnExchanged});
    for (const Event<>& event : {ClientIdol::MsgExchangeRefreshRes, ClientIdol::MsgGetExchangeListRes})
        Messenger::AddListener(event, {m_shown, this, &UI_IdolExchangeWnd::RefreshUI});
    Messenger::AddListener(OnNewDay, m_shown([] { ClientIdol::Singleton().SendMsgGetExchangeInfo(); }));
}

void UI_IdolExchangeWnd::RefreshUI()
{
    // The flag is cleared as it is read, so one refresh is announced once, although RefreshUI also
    // runs on opening.
    if (std::exchange(m_isRefreshing, false))
        TellKey("刷新成功", Tell::Tip);
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    m_itemList = Config_t_idolshop::Singleton().RowsWhere(
        [sex](const Item_t_idolshop& good) { return good.f_Gender == Sex_Type::Both || good.f_Gender == sex; });
    m_rowList.Show(m_itemList.size());

    const ClientIdol& idol = ClientIdol::Singleton();
    const Shared<GMClient::IdolExchangeInfo>& made = idol.IdolExchangeInfo;
    const std::vector<u32>& prices = idol.refreshExchangePrices();
    if (prices.empty())
        return;
    // The refresh count picks the price, and the last price holds from then on. With prices 10, 20
    // and 50, count 0 gives 10, and count 5 is capped to index 2 and gives 50. The return above
    // keeps size() - 1 from wrapping around on an empty list.
    m_CurRefreshPrice = prices[std::min<std::size_t>(made ? made->m_nRefreshCount : 0, prices.size() - 1)];
    m_labelRefreshPrice->SetText(std::to_string(m_CurRefreshPrice));
    m_SpRefreshCurrency->SetSprite(MallCurrencySprite(idol.refreshCurrencyType()));
}

void UI_IdolExchangeWnd::RefreshCells()
{
    for (UI_IdolExchangeItem* cell : WrapContent->Object().AllBelow<UI_IdolExchangeItem>())
        cell->Refresh();
}

void UI_IdolExchangeWnd::OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData)
{
    // The id is stored first, because the cells compare themselves with it as they redraw.
    m_SelectExchangeID = exchangeID;
    RefreshCells();
    m_fitting->TryOn(itemData);
}

// ---- Buying

void UI_IdolExchangeWnd::OnExchanged()
{
    TellKey("兑换成功", Tell::Tip);
    RefreshCells();
}

void UI_IdolExchangeWnd::OnClickRefresh()
{
    ClientIdol& idol = ClientIdol::Singleton();
    const Row<Item_t_vip> vip = VipStanding::Config();
    const u32 done = idol.IdolExchangeInfo ? idol.IdolExchangeInfo->m_nRefreshCount : 0;
    // With a limit of 3, the fourth attempt finds done at 3 and stops here. Without a VIP row this
    // check is passed over.
    if (vip && done >= vip->f_RefreshNumOfStarCoinExchange)
        return VipStanding::ShowTimesNotEnough();
    if (!Purse::CheckCurrencyEnoughAndTurnBuy(idol.refreshCurrencyType(), m_CurRefreshPrice))
        return;
    m_isRefreshing = true;
    idol.SendMsgExchangeRefresh();
}

} // namespace Modules::UI
