#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/CommonFunc.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/bag/ClientItem.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/items/goods/ItemPictures.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/player/preview/PreviewHolder.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/ui/UIManager.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// One of today's offers. Rare ones are locked until the player has paid for the key.
class UI_Cell_SpiritExchangeItem : public Component {
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelPrice);
    WIDGET(UILabel, m_LabelCount);
    WIDGET(UILabel, m_Vaildity);
    WIDGET(UISprite, m_SpriteItemLabel);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(SceneObject, m_selectedFrame);
    WIDGET(SceneObject, m_BtnTips);
    WIDGET(SceneObject, lockRoot);
    WIDGET(UILabel, lblUnlockPrice);
    WIDGET(SceneObject, m_ExchangedObj);

public:
    WIDGET(SceneObject, m_BtnExchange);
    WIDGET(SceneObject, m_BtnUnlock);

    void Show(const ClientSpiritExchangeItem& item);
    void ShowState(const ClientSpiritExchangeItem& item, bool isSelected);

private:
    ImageSlot m_IconElem;
};
COMPONENT(UI_Cell_SpiritExchangeItem)

void UI_Cell_SpiritExchangeItem::Show(const ClientSpiritExchangeItem& item)
{
    const Row<Item_t_item> row = item.itemData->ConfigData();
    m_LabelName->SetText(row->f_Name());
    m_LabelPrice->SetText(std::to_string(item.exchangePrice()));
    m_LabelCount->SetText(item.exchangeCount() > 1 ? Format("x{0}", item.exchangeCount()) : "");
    m_Vaildity->SetText(item.itemData->IsEquip() ? CommonFunc::GetMatureDaysStr(item.itemData->MatureTimestamp()) : "");
    m_SpriteItemLabel->SetSprite(ItemGradeSprite(row->f_LabelType));
    lblUnlockPrice->SetText(std::to_string(item.unlockPrice()));
    m_IconElem.Show(*m_TxIcon, ItemPicture(row));
    engine::OnClick(*m_BtnTips, {m_life, [data = item.itemData] { UI_ItemInfoWnd::Create(data); }});
}

void UI_Cell_SpiritExchangeItem::ShowState(const ClientSpiritExchangeItem& item, bool isSelected)
{
    m_selectedFrame->SetActive(isSelected);
    lockRoot->SetActive(item.bUnlock);
    m_ExchangedObj->SetActive(!item.bUnlock && !item.bValid);
    m_BtnUnlock->SetActive(item.bUnlock);
    m_BtnExchange->SetActive(!item.bUnlock && item.bValid);
}

/// A stall that takes gold bells. Clothes can be tried on, and the offers can be changed for others.
class UI_SpiritExchangeWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnRefreshItem);
    WIDGET(SceneObject, m_BtnRefreshModel);
    WIDGET(UILabel, m_LabelRefreshHint);
    WIDGET(SceneObject, m_BtnHint);
    WIDGET(UILabel, m_freeCount);
    WIDGET(SceneObject, m_CostRefresh);
    WIDGET(UILabel, m_LabelRefreshPrice);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_pattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void InitUI();
    void ShowStates();
    void ShowRefreshPrice();
    void OnClickRefreshItem();
    void Select(u16 exchangeID);
    void UnlockExchangeItem(const ClientSpiritExchangeItem& item);
    void ExchangeItem(const ClientSpiritExchangeItem& item);
    void OnClickBtnClose();

    std::vector<const ClientSpiritExchangeItem*> Offers() const; // Those that the tables know.

    CellList<UI_Cell_SpiritExchangeItem> m_cells;
    BagFittingClothesLogic m_FittingClothes;
    u16 m_SelectExchangeID = 0;
    u32 m_CurRefreshPrice = 0; // 0 while a refresh is free.
};
WINDOW(UI_SpiritExchangeWnd, ui_spirit_exchange)

std::vector<const ClientSpiritExchangeItem*> UI_SpiritExchangeWnd::Offers() const
{
    std::vector<const ClientSpiritExchangeItem*> offers;
    if (const Shared<ClientSpiritExchangeInfo>& info = ClientSpirit::Singleton().ExchangeInfo())
        for (const ClientSpiritExchangeItem& item : info->listItems)
            if (item.itemData && item.exchangeConfig)
                offers.push_back(&item);
    return offers;
}

void UI_SpiritExchangeWnd::InitWndOnAwake()
{
    m_cells.Make(*m_grid, *m_pattern);
    engine::OnClick(*m_BtnClose, {this, &UI_SpiritExchangeWnd::OnClickBtnClose});
    engine::OnClick(*m_BtnRefreshItem, {this, &UI_SpiritExchangeWnd::OnClickRefreshItem});
    engine::OnClick(*m_BtnRefreshModel, {m_life, [this] {
                                             m_FittingClothes.InitData();
                                             m_CharacterCtrl->ShowSelf();
                                         }});
    engine::OnClick(*m_BtnHint, {m_life, [] { TellKey("VIP等级越高，免费次数越多", Tell::Box); }});
}

void UI_SpiritExchangeWnd::RegisterMessage()
{
    using ClientData::ClientSpirit;
    Messenger::AddListener(ClientSpirit::Str_OnSpiritGetExchangeRes, {m_shown, this, &UI_SpiritExchangeWnd::InitUI});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritExchangeRefreshRes,
                           {m_shown, [](ESpriteExchangeRefreshRes result) { TellKey(NameOf(result), Tell::Tip); }});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritExchangeUnlockRes,
                           {m_shown, [this](ESpriteExchangeUnlockRes result, u16) {
                                TellKey(NameOf(result), result == ESpriteExchangeUnlockRes() ? Tell::Tip : Tell::Box);
                                ShowStates();
                            }});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritExchangeRes,
                           {m_shown, [this](ESpriteExchangeRes result, u16) {
                                TellKey(NameOf(result), result == ESpriteExchangeRes() ? Tell::Tip : Tell::Box);
                                ShowStates();
                            }});
}

void UI_SpiritExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_SelectExchangeID = 0;
    m_FittingClothes.InitData();
    m_CharacterCtrl->ShowSelf();
    InitUI();
    if (ClientSpirit::Singleton().IsNeedGetInfo())
        ClientSpirit::Singleton().SendMsgGetExchangeList();
}

void UI_SpiritExchangeWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_CharacterCtrl->Clear();
    m_FittingClothes.CleanData();
}

void UI_SpiritExchangeWnd::InitUI()
{
    const std::vector<const ClientSpiritExchangeItem*> offers = Offers();
    m_cells.Show(offers.size(), [&](UI_Cell_SpiritExchangeItem& cell, int i) {
        const ClientSpiritExchangeItem& item = *offers[static_cast<std::size_t>(i)];
        cell.Show(item);
        engine::OnClick(cell.Object(), {m_shown, [this, id = item.exchangeID] { Select(id); }});
        engine::OnClick(*cell.m_BtnExchange, {m_shown, [this, item] { ExchangeItem(item); }});
        engine::OnClick(*cell.m_BtnUnlock, {m_shown, [this, item] { UnlockExchangeItem(item); }});
    });
    ShowStates();
    ShowRefreshPrice();
}

void UI_SpiritExchangeWnd::ShowStates()
{
    const std::vector<const ClientSpiritExchangeItem*> offers = Offers();
    m_cells.Each([&](UI_Cell_SpiritExchangeItem& cell, int i) {
        const ClientSpiritExchangeItem& item = *offers.at(static_cast<std::size_t>(i));
        cell.ShowState(item, item.exchangeID == m_SelectExchangeID);
    });
}

void UI_SpiritExchangeWnd::ShowRefreshPrice()
{
    const Shared<ClientSpiritExchangeInfo>& info = ClientSpirit::Singleton().ExchangeInfo();
    const Row<Item_t_vip> vip = ClientVIP::Singleton().Config();
    const int free = vip ? vip->f_RefreshNumOfSpiritExchange_Free : 0, used = info ? info->freeRefreshCount : 0;
    const bool isFree = used < free;
    const std::vector<u32> prices = ClientSpirit::RefreshExchangePrices();
    m_CurRefreshPrice =
        isFree || prices.empty() || !info ? 0 : prices[std::min<std::size_t>(info->alreadyRefreshCount, prices.size() - 1)];
    m_CostRefresh->SetActive(!isFree);
    m_BtnHint->SetActive(isFree);
    m_LabelRefreshHint->SetKey(isFree ? "免费次数:" : "刷新消耗:");
    m_freeCount->SetText(Format("{0}/{1}", free - used, free));
    m_LabelRefreshPrice->SetText(std::to_string(m_CurRefreshPrice));
}

void UI_SpiritExchangeWnd::OnClickRefreshItem()
{
    const Shared<ClientSpiritExchangeInfo>& info = ClientSpirit::Singleton().ExchangeInfo();
    const Row<Item_t_vip> vip = ClientVIP::Singleton().Config();
    const int most = vip ? vip->f_RefreshNumOfSpiritExchange_Free + vip->f_RefreshNumOfSpiritExchange : 0;
    if (!info || info->alreadyRefreshCount + info->freeRefreshCount >= most)
        return ClientVIP::ShowTimesNotEnough();
    if (ClientPlayer::Singleton().CheckCurrencyEnoughAndTurnBuy(ClientSpirit::RefreshCurrency(), m_CurRefreshPrice))
        ClientSpirit::Singleton().SendMsgExchangeRefresh();
}

void UI_SpiritExchangeWnd::Select(u16 exchangeID)
{
    m_SelectExchangeID = exchangeID;
    for (const ClientSpiritExchangeItem* item : Offers())
        if (item->exchangeID == exchangeID && item->itemData->IsEquip())
            m_FittingClothes.TryOnCloth(item->itemData, *m_CharacterCtrl);
    ShowStates();
}

void UI_SpiritExchangeWnd::UnlockExchangeItem(const ClientSpiritExchangeItem& item)
{
    const u32 price = item.unlockPrice();
    const auto unlock = [price, id = item.exchangeID] {
        if (ClientPlayer::Singleton().CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, price))
            ClientSpirit::Singleton().SendMsgExchangeUnlock(id);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("您消耗{0}钻石仅能解锁传说物品，解锁后还需消耗{1}精灵的信物购买。"), price,
               item.exchangePrice()),
        {m_shown, unlock});
}

void UI_SpiritExchangeWnd::ExchangeItem(const ClientSpiritExchangeItem& item)
{
    if (Refused({{ClientItem::Singleton().GetItemNum(eConsumeItemType::GoldBell) < item.exchangePrice(),
                  "需要更多的精灵的信物才能兑换哦，请先去取得精灵的信物吧~", Tell::Box}}))
        return;
    ClientSpirit::Singleton().SendMsgExchange(item.exchangeID);
}

void UI_SpiritExchangeWnd::OnClickBtnClose()
{
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_spirit_hatch_eggs)
        UIManager::ShowUISync(UIFlag::ui_spirit, UIFlag::ui_spirit_hatch_eggs, UIFlag::none, true, {});
}

} // namespace Modules::UI
