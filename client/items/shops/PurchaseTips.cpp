/*
 * Implements three windows that stand before a purchase. One lists the equipment in a package that
 * the player already holds, one asks whether gems may make up for points, and one shows the item
 * of a posture card with its price. The first two carry the next step as a callback and run it
 * after closing. The third starts the purchase itself and closes from the callback of that
 * purchase.
 */
#include "client/items/shops/PurchaseTips.h"

#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/time/Spans.h"
#include "client/items/mall/ClientMall.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_RepeatBuy_Tip, ui_repeat_buy_tip, common)
WINDOW(UI_ConvertPtTips, ui_convert_pt_tips, ui_quick_buy)
WINDOW(UI_ConfirmBuyPostureWnd, ui_confirm_buy_posture, ui_personal_info_new)

namespace {

// Finds the package's contents for the player's own sex. An id without a row, or another kind of
// tip, gives an empty list, and the window then has no equipment to show.
std::vector<TableText::RewardItem> PackageOf(const BuyTipsData& data)
{
    if (data.m_TipType == TipType::MysticShop)
        if (const Row<Item_t_shop_mystic> row = Config_t_shop_mystic::Singleton().GetConfig(data.m_BuyID))
            return OwnSex() == Sex_Type::Boy ? row->MaleItems() : row->FemaleItems();
    if (data.m_TipType == TipType::LimitBuy)
        for (const Item_t_activity_Limitedtimepurchase& row : Config_t_activity_Limitedtimepurchase::Singleton().Array)
            if (row.f_Id == data.m_BuyID)
                return TableText::ParseRewards(ForOwnSex(row.f_RewardMale, row.f_RewardFemale));
    return {};
}

} // namespace

/* static */ void UI_RepeatBuy_Tip::Create(BuyTipsData data)
{
    UIManager::Open(UIFlag::ui_repeat_buy_tip, {.data = std::move(data)});
}

/* static */ std::vector<TableText::RewardItem> UI_RepeatBuy_Tip::OwnedEquipment(std::vector<TableText::RewardItem> package)
{
    // Drops what the player does not hold and what is no equipment. The null test has to come
    // first, because IsEquip is called through the pointer.
    std::erase_if(package, [](const TableText::RewardItem& reward) {
        const Shared<ClientItemData> held = ClientItem::Singleton().GetItemByItemID(reward.ItemID);
        return !held || !held->IsEquip();
    });
    return package;
}

void UI_RepeatBuy_Tip::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    if (const BuyTipsData* data = wndData.Get<BuyTipsData>()) {
        m_back = data->m_action;
        itemCenterGrid->Show(OwnedEquipment(PackageOf(*data)));
    }
}

void UI_RepeatBuy_Tip::OnClickBtnOk()
{
    // The copy keeps the action intact whatever hiding does to m_back. It also lets the action
    // open this window again with another one.
    const Callback<> action = m_back;
    UIManager::HideUIWnd(UIID());
    action();
}

/* static */ void UI_ConvertPtTips::CreateUI(Callback<> okCallback, u64 gem)
{
    UIManager::Open(UIFlag::ui_convert_pt_tips, {.data = Question{std::move(okCallback), gem}});
}

void UI_ConvertPtTips::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    engine::OnClick(*m_hint_btnOk, {this, &UI_ConvertPtTips::OnClickOk});
    engine::OnClick(*m_hint_btnCancel, {this, &UI_ConvertPtTips::CloseWindow});
}

void UI_ConvertPtTips::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    if (const Question* question = wndData.Get<Question>())
        m_question = *question;
    m_LabelCostGem->SetText(std::to_string(m_question.costGem));
}

void UI_ConvertPtTips::OnClickOk()
{
    CloseWindow();
    // A ticked box passes false, which turns the question off. This is stored before the callback,
    // so a callback that gets to Purchase::ConfirmPoints already meets the new setting.
    ClientSetting::Singleton().SetOpenPtToGemState(!m_hint_box->Value());
    m_question.okCallback();
}

void UI_ConfirmBuyPostureWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    engine::OnClick(*m_btnConfirm, {this, &UI_ConfirmBuyPostureWnd::OnClickConfirm});
    engine::OnClick(*m_btnCancel, {this, &UI_ConfirmBuyPostureWnd::CloseWindow});
}

void UI_ConfirmBuyPostureWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    const auto* card = wndData.Get<Row<Item_t_animation_card>>();
    // Data without a card, or a card whose item has no row, leads to an empty row. The window then
    // closes before m_cardConfig or a label is touched.
    const Row<Item_t_item> item = card ? Config_t_item::Singleton().GetConfig((*card)->f_item) : Row<Item_t_item>();
    if (!item) {
        Close();
        return;
    }
    m_cardConfig = *card;
    m_iconAsset.Show(*m_textureIcon, ItemPicture(item));
    m_labelName->SetText(item->f_Name());
    m_labelDescription->SetText(item->f_Description());
    const std::vector<u32> gene = ReadNumbers<u32>(item->f_Gene, ",");
    // The third number of f_Gene is a span in the unit of kDay. The division drops a part of a
    // day, so two and a half days show as 2, and fewer than three numbers show as 0.
    m_labelTime->SetText(Format(Localization::Get("时间：{0}天"), gene.size() > 2 ? gene[2] / kDay : 0));
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(item->f_ItemID);
    // Prefers the permanent price and falls back to the first one the goods have. If the mall does
    // not know the item, a default price is shown.
    const ClientGoodsPrices price =
        goods ? goods->GetGoodsPrices(ePriceType::ePriceType_Permanent).value_or(goods->FirstPrice()) : ClientGoodsPrices();
    m_labelPrice->SetText(std::to_string(price.m_CurrentPrice));
    m_spritePrice->SetSprite(MallCurrencySprite(price.m_CurrencyType));
}

void UI_ConfirmBuyPostureWnd::OnClickConfirm()
{
    // Closes the window before it announces the purchase, so listeners run after the call to
    // close. The handler uses this window, which is why it is bound to m_life below.
    const auto onBought = [this] {
        CloseWindow();
        Messenger::Broadcast(MessengerEventDef::ShowMsgBuyComplete);
    };
    GameHelper::QuickBuyItem(m_cardConfig->f_item, 1, ePriceType::ePriceType_Permanent, true, m_life(onBought));
}

} // namespace Modules::UI
