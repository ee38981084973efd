/*
 * Lists the offers of an exchange table as cells, each with its goods and price, and lets the
 * player try an offer on and ask for the exchange. Opening the window filters the rows, fills one
 * cell per remaining row and then opens the fitting room. What varies afterwards, such as
 * balances, exchange buttons, worn marks and the selection, is redrawn in one go by ShowStates,
 * which follows clicks, bag changes and fitting changes. A cell only sends the request; the reward
 * window opens when the reply comes in as a message.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/items/shops/FittingRoom.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// An offer with its price.
class UI_Aquarium_ExchangeItem : public Component {
    WIDGET(SceneObject, m_Btn_Tips);
    WIDGET(SceneObject, m_Btn_Exchange);
    WIDGET(SceneObject, m_Obj_UnExchange); // The player has too little.
    WIDGET(SceneObject, m_Obj_Equip); // The avatar wears it.
    WIDGET(SceneObject, m_Obj_Light);
    WIDGET(SceneObject, m_Sprite_Choose);
    WIDGET(UITexture, m_Tex_Icon);
    WIDGET(UILabel, m_Lab_Name);
    WIDGET(UILabel, m_Lab_TimeLess);
    WIDGET(UILabel, m_Lab_Num);
    WIDGET(UITexture, m_Tex_Cost);
    WIDGET(UILabel, m_Lab_CostCount);

public:
    void Awake() override;
    void Show(const Item_t_aquarium_exchange& row);
    void ShowState(const FittingRoom& fitting, bool isSelected);
    const Shared<ClientItemData>& ItemData() const { return m_item; }

private:
    // Show sets this and m_item together. ShowState and the click handlers read both, so Show has
    // to run before any of them.
    Row<Item_t_aquarium_exchange> m_itemConfig;
    Shared<ClientItemData> m_item;
    ImageSlot m_icon, m_costIcon;
};
COMPONENT(UI_Aquarium_ExchangeItem)

void UI_Aquarium_ExchangeItem::Awake()
{
    // Both handlers read the members at the moment of the click, so they are bound once and stay
    // right when Show fills the cell with another row.
    engine::OnClick(*m_Btn_Tips, m_life([this] { UI_SpiritPreviewWnd::ExplainItem(m_item); }));
    // The request carries the ID as a u8, so exchange IDs have to stay within 0 to 255.
    engine::OnClick(*m_Btn_Exchange,
        m_life([this] { ClientFish::Singleton().SendExchangeFish(static_cast<u8>(m_itemConfig->f_ExchangeID)); }));
}

void UI_Aquarium_ExchangeItem::Show(const Item_t_aquarium_exchange& row)
{
    const RewardItemElem offer = row.GetExchangeItem(), price = row.GetMaterialItem();
    m_itemConfig = &row;
    m_item = ClientItemData::CreateItem(offer.m_nItemID, offer.m_nCount, offer.m_nMatune);
    m_Lab_Name->SetText(row.f_ItemName());
    // The empty text for things that are not equipment also wipes what an earlier row left in the
    // label.
    m_Lab_TimeLess->SetText(m_item->IsEquip() ? CommonFunc::GetItemDaysStr(offer.m_nMatune) : "");
    // A count of 1 shows nothing, a count of 5 shows "x5".
    m_Lab_Num->SetText(offer.m_nCount > 1 ? Format("x{0}", offer.m_nCount) : "");
    m_Lab_CostCount->SetText(std::to_string(price.m_nCount));
    m_Obj_Light->SetActive(m_item->ConfigData()->f_LightEffect != 0);
    m_icon.Show(*m_Tex_Icon, ItemPicture(m_item->ConfigData()));
    m_costIcon.Show(*m_Tex_Cost, ItemPicture(Config_t_item::Singleton().GetConfig(price.m_nItemID)));
}

void UI_Aquarium_ExchangeItem::ShowState(const FittingRoom& fitting, bool isSelected)
{
    const RewardItemElem price = m_itemConfig->GetMaterialItem();
    // Holding exactly the price is enough: with a price of 30, 30 held shows the exchange button
    // and 29 shows m_Obj_UnExchange. One of the two is active at a time.
    const bool isPayable = ClientItem::Singleton().GetItemAllCount(price.m_nItemID) >= price.m_nCount;
    m_Btn_Exchange->SetActive(isPayable);
    m_Obj_UnExchange->SetActive(!isPayable);
    m_Obj_Equip->SetActive(fitting.IsTryOn(m_item));
    m_Sprite_Choose->SetActive(isSelected);
}

/// Gives things for what the fish have brought. Clothes can be tried on before.
class UI_Aquarium_ExchangeWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_Btn_Close);
    WIDGET(SceneObject, m_Obj_Grid);
    WIDGET(SceneObject, m_Pre_Item);
    WIDGET(FittingRoom, m_fitting);
    WIDGET(SceneObject, m_meat); // What the player can pay with.
    WIDGET(UILabel, m_meatCount);
    WIDGET(SceneObject, m_coin);
    WIDGET(UILabel, m_coinCount);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void Select(int index);
    void ShowStates();
    void OnExchanged(const GameMsg_S2C_ExchangeRes& reply);

    CellList<UI_Aquarium_ExchangeItem> m_itemList;
    // Index into m_itemList; -1 matches no cell, so nothing is marked as chosen.
    int m_selected = -1;
};
WINDOW(UI_Aquarium_ExchangeWnd, ui_aquarium_fishexchange, ui_aquarium)

namespace {

u32 Meat() { return Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::FishMeat); }

} // namespace

void UI_Aquarium_ExchangeWnd::InitWndOnAwake()
{
    m_itemList.Make(*m_Obj_Grid, *m_Pre_Item);
    // The worn marks are read from the fitting room, so a change there has to redraw the cells.
    m_fitting->m_onChanged.Set({this, &UI_Aquarium_ExchangeWnd::ShowStates});
    engine::OnClick(*m_Btn_Close, {this, &UI_Aquarium_ExchangeWnd::Close});
    engine::OnClick(*m_meat, m_life([] { UI_ItemInfoWnd::Create(Meat()); }));
    engine::OnClick(*m_coin, m_life([] { UI_ItemInfoWnd::Create(ClientFish::kCoin); }));
}

void UI_Aquarium_ExchangeWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::str_OnAquariumExchange, {m_shown, this, &UI_Aquarium_ExchangeWnd::OnExchanged});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &UI_Aquarium_ExchangeWnd::ShowStates});
}

void UI_Aquarium_ExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The old index belongs to the list of the last opening and could point at another offer in
    // the new one.
    m_selected = -1;
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    std::vector<const Item_t_aquarium_exchange*> offers;
    // The item is created here just to test the row; the cell makes its own with count and
    // f_nMatune from the offer. Rows whose item cannot be created are left out, which
    // UI_Aquarium_ExchangeItem::Show relies on when it uses m_item untested. Equipment has to fit
    // the player's sex, everything else passes.
    for (const Item_t_aquarium_exchange& row : Config_t_aquarium_exchange::Singleton().Array)
        if (const Shared<ClientItemData> item = ClientItemData::CreateItem(row.GetExchangeItem().m_nItemID);
            item && (!item->IsEquip() || item->ComparedToSex(sex)))
            offers.push_back(&row);
    // The filling callback borrows the local offers, but the click handler lives on after this
    // method and therefore captures only the index and the cell.
    m_itemList.Show(offers.size(), [&](UI_Aquarium_ExchangeItem& cell, int i) {
        cell.Show(*offers[static_cast<std::size_t>(i)]);
        engine::OnClick(cell.Object(), m_life([this, i, &cell] {
            Select(i);
            Messenger::Broadcast(MessengerEventDef::str_OnExchangeClickItem, &cell);
        }));
    });
    // Opened after the cells are filled, because a change reported by the fitting room runs
    // ShowStates, and that needs a row in each cell.
    m_fitting->Open();
}

void UI_Aquarium_ExchangeWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_fitting->Close();
}

void UI_Aquarium_ExchangeWnd::ShowStates()
{
    const ClientItem& bag = ClientItem::Singleton();
    m_meatCount->SetText(std::to_string(bag.GetItemAllCount(Meat())));
    m_coinCount->SetText(std::to_string(bag.GetItemAllCount(ClientFish::kCoin)));
    m_itemList.Each([this](UI_Aquarium_ExchangeItem& cell, int i) { cell.ShowState(*m_fitting, i == m_selected); });
}

void UI_Aquarium_ExchangeWnd::Select(int index)
{
    // The index is stored before ShowStates compares against it. Redrawing before TryOn moves the
    // selection mark even if the fitting room reports no change; the worn marks follow through
    // m_onChanged.
    m_selected = index;
    ShowStates();
    m_fitting->TryOn(m_itemList[index].ItemData());
}

void UI_Aquarium_ExchangeWnd::OnExchanged(const GameMsg_S2C_ExchangeRes& reply)
{
    // The goods shown come from the table row of the replied ID, and an ID without a row shows
    // nothing. Balances are not touched here, as they follow OnBagChanged.
    if (const Row<Item_t_aquarium_exchange> row = Config_t_aquarium_exchange::Singleton().GetConfig(reply.m_nExchangeID))
        UI_ItemRewardWnd::Create({row->GetExchangeItem()});
}

} // namespace Modules::UI
