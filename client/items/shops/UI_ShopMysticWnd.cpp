/*
 * Shows the packages on offer as tabs and sells the chosen one. Opening the window sends a
 * request; the list event leads to OnList, which builds the tabs and calls Choose, and Choose
 * fills in the content and starts the countdown. Buying goes through a warning when the player
 * already owns equipment from the package. A successful purchase opens the reward window, whose
 * closing requests the list afresh, so the tabs follow what is still on offer.
 */
#include "client/items/shops/UI_ShopMysticWnd.h"

#include "client/config/items/ShopTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/shops/PurchaseTips.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ShopMysticTag)
WINDOW(UI_ShopMysticWnd, ui_shop_mystic)

namespace {

Row<Item_t_shop_mystic> MysticRow(u8 id) { return Config_t_shop_mystic::Singleton().GetConfig(id); }

// The id must have a row, because the result of MysticRow is used unchecked. OnList drops offers
// without one, and OnBought tests the row first.
std::string_view MysticItems(u8 id) { return ForOwnSex(MysticRow(id)->f_MaleReward, MysticRow(id)->f_FemaleReward); }

} // namespace

void UI_Cell_ShopMysticTag::Init(std::string_view name)
{
    lblName1->SetText(name);
    lblName2->SetText(name);
}

void UI_Cell_ShopMysticTag::UpdateState(bool isSelected)
{
    objSelected->SetActive(isSelected);
    objUnselected->SetActive(!isSelected);
}

/* static */ void UI_ShopMysticWnd::CreateUI() { UIManager::Open(UIFlag::ui_shop_mystic); }

void UI_ShopMysticWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    engine::OnClick(*btn_Buy, {this, &UI_ShopMysticWnd::OnClickBuy});
    m_tagList.Make(*tagRoot, *m_tagPattern);
}

void UI_ShopMysticWnd::RegisterMessage()
{
    Messenger::AddListener(ClientMysticShop::clientMysticShopGetMysticList, {m_shown, this, &UI_ShopMysticWnd::OnList});
    Messenger::AddListener(ClientMysticShop::clientMysticShopBuyMystic, {m_shown, this, &UI_ShopMysticWnd::OnBought});
    Messenger::AddListener(
        MessengerEventDef::ItemRewardWndClose, m_shown([] { ClientMysticShop::Singleton().SendGetActivityMystic(); }));
}

void UI_ShopMysticWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // Stays hidden until Choose has something to show, so no old package is seen while the request
    // is under way.
    contentObj->SetActive(false);
    ClientMysticShop::Singleton().SendGetActivityMystic();
}

void UI_ShopMysticWnd::OnList()
{
    ClientMysticShop& shop = ClientMysticShop::Singleton();
    m_offers = shop.mysticDic();
    std::erase_if(m_offers, [](const ClientMysticShop::Offer& offer) { return !MysticRow(offer.m_id); });
    shop.HideRedPoint();
    if (m_offers.empty()) {
        CloseWnd();
        return;
    }
    m_tagList.Show(m_offers.size(), [&](UI_Cell_ShopMysticTag& tag, int i) {
        tag.Init(MysticRow(m_offers[i].m_id)->f_ShopName());
        engine::OnClick(tag.Object(), m_life([this, i] { Choose(i); }));
    });
    // The selection is kept by id, since positions may shift between lists. With ids 3, 5 and 8
    // and 5 selected, the index is 1; if 5 is gone, the first tab is chosen.
    const auto chosen = std::ranges::find(m_offers, m_selectedShopID, &ClientMysticShop::Offer::m_id);
    Choose(chosen == m_offers.end() ? 0 : chosen - m_offers.begin());
}

void UI_ShopMysticWnd::Choose(int index)
{
    const ClientMysticShop::Offer offer = m_offers.at(index);
    const Row<Item_t_shop_mystic> row = MysticRow(offer.m_id);
    m_selectedShopID = offer.m_id;
    m_tagList.Each([index](UI_Cell_ShopMysticTag& tag, int i) { tag.UpdateState(i == index); });
    contentObj->SetActive(true);
    lbl_ShopName->SetText(row->f_ShopName());
    lbl_OriginalPrice->SetText(std::to_string(row->f_OldPrice));
    lbl_CurrentPrice->SetText(std::to_string(row->f_NewPrice));
    itemCenterGrid->Show(MysticItems(offer.m_id));
    // This comes before the countdown starts, so that the deadline's end, however soon it comes,
    // has the last word.
    SetOnSale(true);
    // Hours are not cut at 24: 90,061 seconds give 25:01:01.
    const auto withDaysAsHours = [](i64 left) { return Format("{0:D2}:{1:D2}:{2:D2}", left / 3600, left / 60 % 60, left % 60); };
    m_deadline.Show(lbl_LeftTime.Get(), offer.m_endTime, withDaysAsHours, m_life([this] { SetOnSale(false); }));
}

void UI_ShopMysticWnd::SetOnSale(bool isOnSale)
{
    btn_Buy->SetActive(isOnSale);
    btn_CantBuy->SetActive(!isOnSale);
    lbl_LeftTime->Object().Parent()->SetActive(isOnSale);
}

void UI_ShopMysticWnd::OnClickBuy()
{
    // The id is copied now, so choosing another tab before the purchase is confirmed does not
    // change what is bought.
    const Callback<> buy = m_shown([id = m_selectedShopID] { ClientMysticShop::Singleton().SendBuyMystic(id); });
    if (UI_RepeatBuy_Tip::OwnedEquipment(TableText::ParseRewards(MysticItems(m_selectedShopID))).empty())
        buy();
    else
        UI_RepeatBuy_Tip::Create({TipType::MysticShop, m_selectedShopID, buy});
}

void UI_ShopMysticWnd::OnBought(u32 code, u8 id)
{
    if (code != 0)
        TellCode(code, Tell::Tip);
    else if (MysticRow(id))
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(MysticItems(id)));
}

} // namespace Modules::UI
