/*
 * Runs the two panels of the designer shop: one lists the series by category, the other lists the
 * styles of one series and sells them. Choosing a series in a cell or on the billboard fires
 * m_onGoods, and the owner of the panels passes it to the second panel's Show. There nearly
 * everything goes through Reset, which filters the styles by series and sex, and then SelectGoods,
 * which updates the price, name and figure. Buying runs from Buy through a confirmation to Order,
 * and a successful answer comes back to Reset.
 */
#include "client/progress/designershop/DesignerShopCtrls.h"

#include "client/assets/AssetItems.h"
#include "client/config/OtherSex.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/packs/previews/UI_CommonRewardPreviewWnd.h"
#include "client/items/shops/Purchase.h"
#include "client/net/requests/progress/BlindBoxRequests.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/progress/blindboxes/StylePreview.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(DesignerSeriesCell)
COMPONENT(DesignerStyleCell)
COMPONENT(UI_DesignerShopMallCtrl)
COMPONENT(UI_DesignerShopBuyCtrl)

namespace {

/// Returns the price after the discount.
u64 PriceOf(const Item_t_blindbox& style) { return u64{style.f_Price} * style.f_Discount / 100; }

void SlideIn(TweenPosition& panel)
{
    // The tween is rewound first, so the panel slides in from the start each time it is shown.
    panel.SetFactor(0);
    panel.Play(true);
}

} // namespace

// ---- The series

void DesignerSeriesCell::Show(const Item_t_blindbox_series& series)
{
    m_name->SetText(series.f_BlindBoxSeriesName());
    m_picture.Show(*m_goodsIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, series.f_IconID));
}

void UI_DesignerShopMallCtrl::Awake()
{
    m_listGoodsObj.Make(*m_grid, *m_objGoods);
    m_tag->onChooseHandle.Set({this, &UI_DesignerShopMallCtrl::Reset});
    // The callback is looked up through the panel when a series is chosen, so the owner may set
    // m_onGoods after Awake.
    m_billboard->m_onSeries = m_life([this](const Row<Item_t_blindbox_series>& series) { m_onGoods(series); });
}

void UI_DesignerShopMallCtrl::Show()
{
    SetIsShow(true);
    SlideIn(*m_anim);
    m_billboard->Show();
    m_tag->SetSelectedIndex(DefaultTag);
    // Filled explicitly, so the list does not depend on whether selecting a tag from code fires
    // the choose handler.
    Reset(DefaultTag);
}

void UI_DesignerShopMallCtrl::Hide()
{
    m_billboard->Hide();
    SetIsShow(false);
}

/* static */ ClientBlindBox::SeriesList UI_DesignerShopMallCtrl::GetGoodsList(MallSubTag tag)
{
    using enum MallSubTag;
    using Class = ClientBlindBox::CurrShowTag;
    const ClientBlindBox& boxes = ClientBlindBox::Singleton();
    switch (tag) {
    case Recommend: return boxes.GetRecommendGoods(OwnSex());
    case All: return boxes.GetAllGoods(OwnSex());
    case Cloth: return boxes.GetCurrTagGoods(OwnSex(), Class::Cloth);
    case MakeUp: return boxes.GetCurrTagGoods(OwnSex(), Class::MakeUp);
    case Jewelry: return boxes.GetCurrTagGoods(OwnSex(), Class::Jewelry);
    case Tattoo: return boxes.GetCurrTagGoods(OwnSex(), Class::Tattoo);
    // Min and any number outside the enum give an empty list, which Reset shows as "no goods".
    default: return {};
    }
}

void UI_DesignerShopMallCtrl::Reset(int tag)
{
    const ClientBlindBox::SeriesList goods = GetGoodsList(static_cast<MallSubTag>(tag));
    m_noGoods->SetActive(goods.empty());
    m_listGoodsObj.Show(goods.size(), [&](DesignerSeriesCell& cell, int i) {
        // The row is copied into the click handler, because the list it comes from ends with this
        // call.
        const Row<Item_t_blindbox_series> series = goods[static_cast<std::size_t>(i)];
        cell.Show(*series);
        OnClick(cell.Object(), m_life([this, series] { m_onGoods(series); }));
    });
    m_listGoodsObj.ScrollToStart();
}

// ---- The styles of one

void DesignerStyleCell::Show(const Item_t_blindbox& style, int place)
{
    constexpr u16 kNew = 2;
    constexpr u32 kFullPrice = 100;
    constexpr int kStylesPerStage = 4;
    m_picture.Show(*m_goodsIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, style.f_StylePictureID));
    m_currency->SetSprite(CommonClass::GetCurrencySpriteName(style.f_Currency));
    // With a price of 300 and a discount of 80 this shows 240. The discount is the percentage
    // still to be paid, and the division drops fractions.
    m_price->SetText(std::to_string(PriceOf(style)));
    m_reduced->SetActive(style.f_Discount < kFullPrice);
    m_oldPrice->SetText(std::to_string(style.f_Price));
    m_new->SetActive(style.f_NewHot == kNew);
    m_discount->SetActive(style.f_Discount < kFullPrice);
    // The label shows the part taken off: a discount value of 80 reads as 20%.
    m_discountLabel->SetText(Format(Localization::Get("{0}% off|省{0}%"), kFullPrice - style.f_Discount));
    m_glow->SetActive(UI_DesignerShopBuyCtrl::IsEffect(style));
    m_bought->SetActive(UI_DesignerShopBuyCtrl::IsBought(style));
    // Turned on for the first of every four places: 0, 4, 8 and so on.
    m_stage->SetActive(place % kStylesPerStage == 0);
}

void UI_DesignerShopBuyCtrl::Awake()
{
    m_listGoodsObj.Make(*m_grid, *m_objGoods);
    OnClick(*m_btnBuy, {this, &UI_DesignerShopBuyCtrl::Buy});
    OnClick(*m_btnDetail, {this, &UI_DesignerShopBuyCtrl::OnClickDetail});
    // An empty row deselects, which puts the player's own outfit back on the figure if the own sex
    // is shown.
    OnClick(*m_btnRevert, m_life([this] { SelectGoods({}); }));
    OnClick(m_btnSex->Object(), m_life([this] {
        // Changing the sex drops the selection, so the Reset that follows selects the first style
        // for the other sex.
        SetCurrentSex(OtherSex(m_curSex));
        Reset();
        m_listGoodsObj.ScrollToStart();
    }));
}

void UI_DesignerShopBuyCtrl::Show(const Row<Item_t_blindbox_series>& series)
{
    SetIsShow(true);
    m_series = series;
    // Cleared here as well, because SetCurrentSex keeps the selection when the sex stays the same,
    // and a style of the previous series would then survive.
    m_selectedGoods = {};
    m_labelSeries->SetText(series->f_BlindBoxSeriesName());
    SetCurrentSex(OwnSex());
    SlideIn(*m_anim);
    Reset();
    m_listGoodsObj.ScrollToStart();
}

void UI_DesignerShopBuyCtrl::Hide()
{
    m_selectedGoods = {};
    StylePreview::Clear(*m_characterTex);
    // The figure is removed, so its recorded sex is forgotten too. Otherwise the next ShowFigure
    // would only change clothes on an avatar that is gone.
    m_figureSex.reset();
    SetIsShow(false);
}

void UI_DesignerShopBuyCtrl::SetCurrentSex(Sex_Type sex)
{
    if (std::exchange(m_curSex, sex) != sex)
        m_selectedGoods = {};
    m_btnSex->SetSprite(sex == Sex_Type::Boy ? "btn_sex_boy" : "btn_sex_girl");
}

void UI_DesignerShopBuyCtrl::Reset()
{
    // Keeps the styles of this series that suit the shown sex or both. The cells below use the
    // same index as m_goods, and SelectGoods relies on that.
    m_goods = Config_t_blindbox::Singleton().RowsWhere([this](const Item_t_blindbox& style) {
        return style.f_SeriesID == m_series->f_BlindBoxSeriesID &&
               (style.f_Gender == Sex_Type::Both || style.f_Gender == m_curSex);
    });
    m_listGoodsObj.Show(m_goods.size(), [this](DesignerStyleCell& cell, int i) {
        const Row<Item_t_blindbox> style = m_goods[static_cast<std::size_t>(i)];
        cell.Show(*style, i);
        OnClick(cell.Object(), m_life([this, style] { SelectGoods(style); }));
    });
    // Styles for the other sex can be looked at but not bought.
    m_btnBuy->SetActive(m_curSex == OwnSex());
    // An existing selection is kept, as after a purchase. Otherwise the first style is chosen, or
    // none if the list is empty.
    SelectGoods(m_selectedGoods || m_goods.empty() ? m_selectedGoods : m_goods.front());
}

// An empty row is allowed: no cell is marked, the price is hidden, the name is blank and the count
// is 0.
void UI_DesignerShopBuyCtrl::SelectGoods(const Row<Item_t_blindbox>& style)
{
    m_selectedGoods = style;
    m_listGoodsObj.Each(
        [&](DesignerStyleCell& cell, int i) { cell.SetSelected(style && m_goods[static_cast<std::size_t>(i)] == style); });
    m_spritePrice->Object().SetActive(bool(style));
    m_labelPrice->Object().SetActive(bool(style));
    if (style) {
        m_spritePrice->SetSprite(CommonClass::GetCurrencySpriteName(style->f_Currency));
        m_labelPrice->SetText(std::to_string(PriceOf(*style)));
    }
    m_labelName->SetText(style ? style->f_StyleName() : "");
    m_labelCount->SetText(std::to_string(style ? TableText::ParseRewards(style->f_ContainItemID).size() : 0));
    ShowFigure();
}

void UI_DesignerShopBuyCtrl::ShowFigure()
{
    // A series with a baby is drawn by StylePreview instead of the avatar. Forgetting the avatar's
    // sex makes the next ordinary preview build it anew.
    if (m_selectedGoods && m_series->f_Baby != 0) {
        m_figureSex.reset();
        return StylePreview::Show(*m_characterTex, *m_selectedGoods, *m_series, m_curSex);
    }
    UI_BabyTexture::LeavePreview(*m_characterTex);
    // The clothes stay empty when nothing is selected and the other sex is shown, since the
    // player's own outfit belongs to the own sex.
    PreviewHolder::Items clothes;
    if (m_selectedGoods)
        clothes = PreviewHolder::Look::Items(StylePreview::ClothesOf(*m_selectedGoods));
    else if (m_curSex == OwnSex())
        clothes = ClientClothGroups::Singleton().GetCurrentEquipedCloth();
    // If an avatar of this sex already stands there, only its clothes change. Going from no figure
    // to Boy builds one, Boy to Boy just dresses it, and Boy to Girl builds again.
    if (std::exchange(m_figureSex, m_curSex) == m_curSex)
        return m_characterTex->Wear(clothes);
    PreviewHolder::Look look = m_curSex == OwnSex() ? PreviewHolder::Look::Self() : PreviewHolder::Look::Dummy(m_curSex);
    look.leadingSpirit = nullptr;
    look.costumes = clothes;
    m_characterTex->Show(look);
}

/* static */ bool UI_DesignerShopBuyCtrl::IsBought(const Item_t_blindbox& style)
{
    // Each item may be held either in the bag or among the babies. With two of three items owned
    // the style does not count as bought.
    return std::ranges::all_of(TableText::ParseRewards(style.f_ContainItemID), [](const TableText::RewardItem& content) {
        return ClientItem::Singleton().GetItemAllCount(content.ItemID) > 0 ||
               ClientBaby::Singleton().GetItemAllCount(content.ItemID) > 0;
    });
}

/* static */ bool UI_DesignerShopBuyCtrl::IsEffect(const Item_t_blindbox& style)
{
    return std::ranges::any_of(TableText::ParseRewards(style.f_ContainItemID), [](const TableText::RewardItem& content) {
        // An item without a config row counts as having no effect.
        const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(content.ItemID);
        return item && item->f_LightEffect == 1;
    });
}

void UI_DesignerShopBuyCtrl::Buy()
{
    if (Refused({{!m_selectedGoods, "您未选择任何商品"}}))
        return;
    // The question is asked from Pay's callback, and its wording changes if the player already
    // owns everything in the style.
    Purchase::Pay(m_selectedGoods->f_Currency, PriceOf(*m_selectedGoods), m_life([this] {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get(IsBought(*m_selectedGoods) ? "已经拥有，是否重复购买?" : "是否确定购买?"),
            ActiveLife()([this] { Order(); }));
    }));
}

void UI_DesignerShopBuyCtrl::Order()
{
    // A copy, because the selection can change before the answer arrives, and the rewards shown
    // must be those of the style ordered.
    const Row<Item_t_blindbox> style = m_selectedGoods;
    if (!style)
        return;
    const auto onBought = [this, style] {
        Messenger::Broadcast(MessengerEventDef::ShowMsgBuyComplete);
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(style->f_ContainItemID));
        // Redraws the cells so that the bought mark appears, and keeps the current selection.
        Reset();
    };
    AppInterface::Requests<BlindBoxRequests>().SendMsg_BuyDesignerShopGoods(
        static_cast<u16>(style->f_BlindBoxStyleID), Ask(ActiveLife(), onBought, Tell::Box));
}

void UI_DesignerShopBuyCtrl::OnClickDetail()
{
    if (!m_selectedGoods)
        return;
    ParamCommonCommonRewardPreview preview;
    for (const TableText::RewardItem& content : TableText::ParseRewards(m_selectedGoods->f_ContainItemID)) {
        // A holding time is relative, while the item wants a point in time: 3600 at a saved server
        // time of 1000 gives 4600. Without a holding time the expiry is 0.
        const i64 expiry = content.HoldTime > 0 ? ServerClock::SavedServerTime() + content.HoldTime : 0;
        preview.m_itemDataList.push_back(
            ClientItemData::CreateItem(content.ItemID, static_cast<u32>(content.ItemCount), static_cast<i32>(expiry)));
    }
    // The preview follows the sex shown in the panel, which need not be the player's.
    preview.Sex = m_curSex;
    UIManager::Open(UIFlag::ui_common_reward_preview, {.data = preview});
}

} // namespace Modules::UI
