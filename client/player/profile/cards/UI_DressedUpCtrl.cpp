/*
 * Draws a profile's background and runs the page on which the player tries, buys and saves one.
 * Choosing a cell changes only the preview; saving sends a request for an owned background or
 * opens the purchase window for one on sale. The equipped id is read afresh from ClientDressup
 * each time, and the change event moves the marks after a save. Init must run before
 * ShowDressedUp, since it builds the list and sets the background that the preview draws on.
 */
#include "client/player/profile/cards/UI_DressedUpCtrl.h"

#include "client/assets/AssetHelp.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(OtherPlayer_DressedUpCtrl)
COMPONENT(UI_Cell_DressedUp)
COMPONENT(UI_DressedUpCtrl)

namespace {

u32 EquippedBackground() { return ClientDressup::Singleton().GetCurrDressedUp().m_nBackground; }

std::string BackgroundName(u32 itemID)
{
    // Id 0 and an id without an item row both end up with the default background's name.
    const Row<Item_t_item> item = itemID != 0 ? Config_t_item::Singleton().GetConfig(itemID) : nullptr;
    return item ? item->f_Name() : Localization::Get("默认背景");
}

void TellSaved(u32 itemID)
{
    UIMessageMgr::ShowMessageTips(itemID != 0 ? Format(Localization::Get("保存装扮:{0}成功"), BackgroundName(itemID))
                                              : Localization::Get("保存默认装扮成功"));
}

} // namespace

void OtherPlayer_DressedUpCtrl::SetDressedUpBg(u32 backgroundID)
{
    // The exchange stores the new id and yields the old one, so a repeated call leaves a running
    // effect alone. m_drawn starts empty, so the first call draws even for 0.
    if (std::exchange(m_drawn, backgroundID) == backgroundID)
        return;
    // Both slots are emptied because the former background may have been of the other kind, and a
    // picture would otherwise stay behind an effect.
    m_DressedUpBgImage.Clear();
    m_DressedUpBgEffect.Clear();
    if (backgroundID == 0)
        return m_DressedUpBgImage.Show(
            *m_TxDressedUpBg, New<ImageAssetItem>(TextureFolders::Str_PersonalBg, "personal_default_bg"));
    const Row<Item_t_Dressup> row = Config_t_Dressup::Singleton().GetConfig(backgroundID);
    // An unknown id leaves the background empty. When a row names both an effect and a picture,
    // the effect wins.
    if (!row)
        Log::Error("t_Dressup.xlsx dot find Dressup:{0}", backgroundID);
    else if (!row->f_Effect.empty())
        m_DressedUpBgEffect.Show(EffectAssetHelp::Subfolder_UI_Info, row->f_Effect, *m_bgRoot);
    else
        m_DressedUpBgImage.Show(*m_TxDressedUpBg, New<ImageAssetItem>(TextureFolders::Str_PersonalBg, row->f_Resources));
}

void UI_Cell_DressedUp::InitUI(const ClientDressupData& data, Callback<SceneObject*> onClick, Callback<SceneObject*> onBuy)
{
    OnClick(Object(), std::move(onClick));
    OnClick(*m_BtnBuy, std::move(onBuy));
    const bool isTheme = data.m_DataType == ClientDressupData::DataType::DefaultTheme; // Only scripts offer themes.
    m_DressedUpImage.Show(*m_TxIcon, data.m_ItemConfig
                                         ? ItemPicture(data.m_ItemConfig)
                                         : ItemPicture(isTheme ? "item_personal_default_theme" : "item_personal_default_bg"));
    m_LabelName->SetText(isTheme ? Localization::Get("默认主题") : BackgroundName(data.m_ItemID));

    const bool isOwned = ClientDressup::IsHaveDressedUp(data.m_ItemID);
    // A price needs both f_Unlock 1 and an offer in the mall. Without the offer the cell counts as
    // locked, whatever the table says.
    const bool isForSale = !isOwned && data.m_DressupConfig && data.m_DressupConfig->f_Unlock == 1;
    const Shared<ClientGoodsData> goods = isForSale ? ClientMall::Singleton().GetOffer(data.m_ItemID) : nullptr;
    if (isForSale && !goods)
        Log::Error("Goods data is none, item id: {0}", data.m_ItemID);
    m_isSold = bool(goods);
    m_BtnBuy->SetActive(m_isSold);
    if (goods) {
        m_PriceSprite->SetSprite(MallCurrencySprite(goods->m_CurrencyType));
        m_PriceLabel->SetText(std::to_string(goods->FirstPrice().m_OriginalPrice));
    }
    // An owned cell has no lock sprite but keeps the label, which says so. An unowned one without
    // an offer shows the lock and the item's description; one on sale shows neither.
    m_LockSprite->SetActive(!isOwned && !m_isSold);
    m_LockLabel->Object().SetActive(!m_isSold);
    m_LockLabel->SetText(
        isOwned || !data.m_ItemConfig ? Localization::Get("[08FFA5]已拥有[-]") : data.m_ItemConfig->f_Description());
}

void UI_Cell_DressedUp::SelectState(bool isSelected, bool isEquipped)
{
    m_Select->SetActive(isSelected);
    m_EquipedSelect->SetActive(isEquipped);
}

void UI_DressedUpCtrl::Init(OtherPlayer_DressedUpCtrl& background, Callback<> onClosed)
{
    m_background = &background;
    m_onClosed = std::move(onClosed);
    m_BgList.Make(*m_BgGrid, *m_Cell);
    OnClick(*m_BtnSavePreview, {this, &UI_DressedUpCtrl::SaveBg});
    OnClick(*m_BtnCanalPreview, {this, &UI_DressedUpCtrl::OnCanalPreviewClick});
    // The page closes at once, without waiting for an answer to the save; the listener below draws
    // the new background when the confirmation comes.
    OnClick(*m_BtnDone, m_life([this] {
        if (m_CurrSelectBg != EquippedBackground())
            SaveBg();
        OnCloseClick();
    }));
    Messenger::AddListener(ClientDressup::Str_OnChangeBgSuc, {this, &UI_DressedUpCtrl::ChangeBgSucRes});
    Messenger::AddListener(ClientDressup::Str_OnChangeThemeSuc, {this, &UI_DressedUpCtrl::ChangeThemeSucRes});
    background.SetDressedUpBg(EquippedBackground());
}

void UI_DressedUpCtrl::ShowDressedUp()
{
    using enum ClientDressupData::DataType;
    m_cards = ClientDressup::GetDressUpGoods();
    // Themes are dropped before the cells are made, because from here on cell i stands for
    // m_cards[i].
    std::erase_if(
        m_cards, [](const ClientDressupData& entry) { return entry.m_DataType != DefaultBg && entry.m_DataType != Bg; });
    Object().SetActive(true);
    Fill();
    OnCanalPreviewClick();
}

// Runs again after a purchase, since InitUI works out ownership, price and lock from the current
// records.
void UI_DressedUpCtrl::Fill()
{
    m_BgList.Show(m_cards.size(), [&](UI_Cell_DressedUp& cell, int i) {
        cell.InitUI(m_cards[i], m_life([this, i] { OnCellClick(i); }),
            m_life([this, item = m_cards[i].m_ItemID] { OnBuyClick(item, false); }));
    });
}

void UI_DressedUpCtrl::Select(u32 itemID)
{
    // Preview, chosen id and marks change together here. With 7 equipped and 9 clicked, cell 9
    // gets the selection mark and cell 7 keeps the equipped one.
    m_CurrSelectBg = itemID;
    m_background->SetDressedUpBg(itemID);
    m_BgList.Each([&](UI_Cell_DressedUp& cell, int i) {
        cell.SelectState(m_cards[i].m_ItemID == itemID, m_cards[i].m_ItemID == EquippedBackground());
    });
}

void UI_DressedUpCtrl::OnCellClick(int index)
{
    m_previewButtons->SetActive(true);
    Select(m_cards.at(index).m_ItemID);
}

void UI_DressedUpCtrl::SaveBg()
{
    const u32 chosen = m_CurrSelectBg;
    m_previewButtons->SetActive(false);
    if (chosen == EquippedBackground())
        return UIMessageMgr::ShowMessageTipsById("保存成功");
    if (ClientDressup::IsHaveDressedUp(chosen))
        return ClientDressup::Singleton().SendMsgChangeBackground(chosen);
    // Only an unowned background gets this far. An entry's offset in m_cards is also its cell's
    // index, so the cell can tell whether an offer was found when it was filled.
    const auto entry = std::ranges::find(m_cards, chosen, &ClientDressupData::m_ItemID);
    if (entry != m_cards.end() && m_BgList[static_cast<int>(entry - m_cards.begin())].IsSold())
        OnBuyClick(chosen, true);
    else
        UIMessageMgr::ShowMessageTips(Format(Localization::Get("保存失败，您保存了非卖背景:{0}"), BackgroundName(chosen)));
    // The preview returns to the equipped background even while the purchase window is open. The
    // purchase callback holds its own item id, so it doesn't depend on the selection.
    OnCanalPreviewClick();
}

void UI_DressedUpCtrl::OnBuyClick(u32 itemID, bool isQuickSave)
{
    // The cell's buy button only refreshes the list afterwards; a purchase started by saving also
    // equips the item.
    const auto bought = [this, itemID, isQuickSave] {
        Fill();
        if (isQuickSave)
            ClientDressup::Singleton().SendMsgChangeBackground(itemID);
    };
    UI_QuickBuyWnd::CreateWnd(itemID, 1, m_life(bought), false);
}

void UI_DressedUpCtrl::OnCanalPreviewClick()
{
    m_previewButtons->SetActive(false);
    Select(EquippedBackground());
}

void UI_DressedUpCtrl::ChangeBgSucRes()
{
    TellSaved(EquippedBackground());
    Select(EquippedBackground());
}

void UI_DressedUpCtrl::ChangeThemeSucRes() { TellSaved(ClientDressup::Singleton().GetCurrDressedUp().m_nTheme); }

void UI_DressedUpCtrl::OnCloseClick()
{
    // Selecting the equipped background before hiding keeps an unsaved preview from staying on the
    // profile.
    OnCanalPreviewClick();
    Object().SetActive(false);
    m_onClosed();
}

} // namespace Modules::UI
