/*
 * Trades the coins of the world tour for items, with one window for both kinds of coin. The window
 * data sets the kind, from which CurrentKind gives the title, the background, the coin and the
 * hint. InitData fills the cells from the offers that ClientWorld holds and does not fetch them,
 * so they must have arrived before the window opens. Buying and refreshing only send requests;
 * their answers come back as messages with a code, and success leads to InitData again.
 */
#include "client/progress/travel/exchange/UI_SakuraExchangeWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/events/Messenger.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/Purse.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_SakuraExchangeItem)
WINDOW(UI_SakuraExchangeWnd, ui_sakura_coin_exchange, ui_travel_world)

struct UI_SakuraExchangeWnd::Kind {
    EWorldTourExchangeType m_type;
    eConsumeItemType m_coin;
    std::string_view m_sprite, m_title, m_background, m_HintMessage;
};

const UI_SakuraExchangeWnd::Kind& UI_SakuraExchangeWnd::CurrentKind() const
{
    using enum EWorldTourExchangeType;
    using enum eConsumeItemType;
    static constexpr Kind kKinds[] = {
        {EWorldTourExchangeType_Sakura, SakuraCoin, "sakuraCoin", "樱花币兑换", "BG_Mall_Japanese", "SakuraCoinStoneNotEnouh"},
        {EWorldTourExchangeType_Rainbow, RainbowCoin, "rainbowCoin", "彩虹币兑换", "BG_Mall_Hawaii", "RainbowCoinStoneNotEnouh"},
    };
    // The comparison serves as the index: rainbow gives 1 and each other value gives 0. The rows
    // above must therefore keep their order, sakura first.
    return kKinds[m_ExchangeType == EWorldTourExchangeType_Rainbow];
}

void UI_Cell_SakuraExchangeItem::Show(u32 exchangeID, bool isExchange, std::string_view coin)
{
    const Row<Item_t_world_exchange> row = Config_t_world_exchange::Singleton().GetConfig(exchangeID);
    // Both the offer and its item are needed to draw the cell. A hidden cell still uses up its
    // place, because InitData has already moved on to the next one.
    if (!row || !Config_t_item::Singleton().GetConfig(row->ExchangeItem().ItemID)) {
        Log::Error("The offer {0} of the world tour has no row or no item, so it is left out.", exchangeID);
        return Hide();
    }
    ShowOffer(exchangeID, row->ExchangeItem(), static_cast<u32>(row->MaterialItem().ItemCount), coin, isExchange);
}

// ---- The window

/* static */ void UI_SakuraExchangeWnd::Create(EWorldTourExchangeType currExchangeType)
{
    UIManager::Open(UIFlag::ui_sakura_coin_exchange, {.data = currExchangeType});
}

void UI_SakuraExchangeWnd::InitWndOnAwake()
{
    m_BtnClose->OnClick({this, &UI_SakuraExchangeWnd::Close});
    m_BtnRefreshItem->OnClick({this, &UI_SakuraExchangeWnd::OnClickRefreshItem});
    // Clothes can be put on or taken off in the fitting room itself, so its changes have to redraw
    // the marks on the cells.
    m_fitting->m_onChanged.Set({this, &UI_SakuraExchangeWnd::RefreshCells});
    for (const Ref<UI_Cell_SakuraExchangeItem>& cell : m_ArryExchangeItem)
        cell->AddEvent({this, &UI_SakuraExchangeWnd::OnClickItemSelf}, {this, &UI_SakuraExchangeWnd::OnClickItemExchange});
}

void UI_SakuraExchangeWnd::RegisterMessage()
{
    // A new day brings new offers for the same kind. The cells are filled again only when the list
    // has arrived.
    Messenger::AddListener(OnNewDay, m_shown([this] {
        ClientWorld::Singleton().Send_WorldTour_GetExchangeList(m_ExchangeType, {m_shown, this, &UI_SakuraExchangeWnd::InitData});
    }));
    Messenger::AddListener(ClientWorld::Str_WorldTourExchangeRes, {m_shown, this, &UI_SakuraExchangeWnd::OnExchanged});
    Messenger::AddListener(ClientWorld::Str_WorldTourExchangeRefreshRes, {m_shown, this, &UI_SakuraExchangeWnd::OnRefreshed});
}

void UI_SakuraExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Without a type in the data the window keeps the one it had.
    if (const auto* type = wndData.Get<EWorldTourExchangeType>())
        m_ExchangeType = *type;
    // The selection must be cleared before InitData, which marks the cells by it. Otherwise an
    // offer chosen during an earlier showing could appear selected.
    m_SelectExchangeID = 0;
    ShowKind();
    InitData();
    m_fitting->Open();
}

void UI_SakuraExchangeWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_fitting->Close();
}

void UI_SakuraExchangeWnd::ShowKind()
{
    const Kind& kind = CurrentKind();
    m_labelTitle->SetKey(kind.m_title);
    m_assetImage.Show(*m_TxBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, kind.m_background));
    // Both coins are set on each showing, so a change of kind also hides the coin of the other
    // one.
    m_CommCurrency->ObjSakuraCoin()->SetActive(kind.m_coin == eConsumeItemType::SakuraCoin);
    m_CommCurrency->ObjRainbowCoin()->SetActive(kind.m_coin == eConsumeItemType::RainbowCoin);
}

void UI_SakuraExchangeWnd::InitData()
{
    auto cell = m_ArryExchangeItem.begin();
    // The map decides the order of the offers. With 10 offers the first 8 are shown and the rest
    // are dropped; with 6, the last two cells are hidden by the loop below.
    for (const auto& [exchangeID, state] : ClientWorld::Singleton().GetmapExchangeData()) {
        if (cell == m_ArryExchangeItem.end())
            break;
        (*cell++)->Show(exchangeID, state != 0, CurrentKind().m_sprite);
    }
    for (; cell != m_ArryExchangeItem.end(); ++cell)
        (*cell)->Hide();
    RefreshCells();
    ShowRefreshLine();
}

void UI_SakuraExchangeWnd::ShowRefreshLine()
{
    const u32 most = ClientWorld::MaxrefreshCount(), used = ClientWorld::Singleton().RefreshCount();
    // Both numbers are unsigned, so a count above the limit would turn the subtraction below into
    // a huge number. The line then keeps its old text. Normally, a limit of 5 with 2 used reads
    // 3/5.
    if (used > most)
        return Log::Error("刷新次数错误  最大次数：{0}    刷新次数：{1}", most, used);
    m_LabelRefreshTips->SetText(Format(Localization::Get("[000000]剩余刷新次数：[14ff00]{0}[-]/{1}"), most - used, most));
    m_LabelRefreshPrice->SetText(std::to_string(ClientWorld::RefreshPrice()));
    m_SpRefreshCurrency->SetSprite(MallCurrencySprite(ClientWorld::RefreshCurrency()));
}

void UI_SakuraExchangeWnd::RefreshCells()
{
    for (const Ref<UI_Cell_SakuraExchangeItem>& cell : m_ArryExchangeItem) {
        cell->RefreshSelected(m_SelectExchangeID);
        // Selection and trying on are separate marks: one follows m_SelectExchangeID, the other
        // what the fitting room has on.
        cell->RefreshTriedOn(IsTryOnByItem(cell->ItemData()));
    }
}

// ---- Exchanging

void UI_SakuraExchangeWnd::OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData)
{
    // The id is stored first because RefreshCells compares each cell with it. Trying the item on
    // does not buy it.
    m_SelectExchangeID = exchangeID;
    RefreshCells();
    m_fitting->TryOn(itemData);
}

void UI_SakuraExchangeWnd::OnClickItemExchange(u32 exchangeID)
{
    const Kind& kind = CurrentKind();
    // The id is expected to come from a cell that is on view, and Show hides the cells whose offer
    // has no row.
    const Row<Item_t_world_exchange> row = Config_t_world_exchange::Singleton().GetConfig(exchangeID);
    const auto price = static_cast<u32>(row->MaterialItem().ItemCount);
    // Exactly enough coins will do: at a price of 30, a player with 30 may exchange and one with
    // 29 gets the hint for this coin.
    if (!Refused({{ClientItem::Singleton().GetItemNum(kind.m_coin) < price, kind.m_HintMessage}}))
        ClientWorld::Singleton().SendMsg_WorldTour_Exchange(m_ExchangeType, exchangeID);
}

void UI_SakuraExchangeWnd::OnClickRefreshItem()
{
    ClientWorld& world = ClientWorld::Singleton();
    // The limit is checked before the money, so a player without refreshes left is not asked about
    // the price.
    if (Refused({{world.RefreshCount() >= ClientWorld::MaxrefreshCount(), "ESpriteExchangeRefreshRes_NoCount"}}))
        return;
    if (Purse::CheckCurrencyEnoughAndTurnBuy(ClientWorld::RefreshCurrency(), ClientWorld::RefreshPrice()))
        world.SendMsg_WorldTour_ExchangeRefresh(m_ExchangeType);
}

void UI_SakuraExchangeWnd::OnExchanged(u32 code)
{
    // Code 0 means success. With another code the player is told the reason and the cells stay as
    // they are.
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("Wishing_ExchangeSuc", Tell::Tip);
    InitData();
}

void UI_SakuraExchangeWnd::OnRefreshed(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("Wishing_RefreshItemSuc", Tell::Tip);
    // The refreshed offers are read from ClientWorld's map, and the line with the remaining
    // refreshes is drawn again with them.
    InitData();
}

} // namespace Modules::UI
