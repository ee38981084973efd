/*
 * Fills two kinds of cell for an action card, one for the room's window and one for the profile's
 * list. Both choose between using, buying and a not-for-sale notice by the number of items held
 * and the mall's offer. The room's cell hides its optional parts first, then lets one path switch
 * on what the card needs, and passes clicks to its window. The profile's cell leaves starting and
 * stopping to its owner's handler, and shows the outcome when ResetButtons is called.
 */
#include "client/room/hud/cards/ActionCardCells.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/figures/states/AnimationCard.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/hud/cards/UI_ActionCardWnd.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

eActionCardType TypeOfCard(Row<Item_t_animation_card> card) { return static_cast<eActionCardType>(card->f_type); }

// The order itself names only the item, so the card and the role it is meant for travel along in
// extendData.
void BuyCardFor(u32 roleId, Row<Item_t_animation_card> card)
{
    const Shared<UI_ActionCardWnd::QuickUseACardExtend> use = MakeShared<UI_ActionCardWnd::QuickUseACardExtend>();
    use->roleID = roleId;
    use->cardConfig = card;
    UI_QuickBuyWnd::QuickBuyExData order;
    order.buyID = card->f_item;
    order.fromType = UI_QuickBuyWnd::eFromType::ActionCard;
    order.extendData = use;
    UIManager::Open(UIFlag::ui_quick_buy, {.data = std::move(order)});
}

void ShowCardItem(Row<Item_t_animation_card> card) { UI_ItemInfoWnd::Create(card->f_item); }

void ShowCardPrice(const ClientGoodsData& goods, UILabel& price, UISprite& currency)
{
    price.SetText(Format("{0}", goods.FirstPrice().m_CurrentPrice));
    currency.SetSprite(MallCurrencySprite(goods.m_CurrencyType));
}

} // namespace

COMPONENT(ActionCardItemCtrl)
COMPONENT(UI_QVActionCardWidget)

bool ActionCardItemCtrl::IsForSelf() const { return m_currRoleId == ClientPlayer::Singleton().RoleID(); }

// The order matters: the optional parts are hidden first because the Show methods mostly just
// switch parts on, and tagFlight is set before them because ShowEquipment reads it.
void ActionCardItemCtrl::InitUI(Row<Item_t_animation_card> card, u32 roleId, UI_ActionCardWnd& window)
{
    m_currActionCfg = card;
    m_currRoleId = roleId;
    m_actionWnd = &window;
    OnClick(useEquipUnequipBtnGo->Object(), {this, &ActionCardItemCtrl::ClickUseBtn});
    OnClick(*buyBtnGo, {this, &ActionCardItemCtrl::ClickBuyBtn});
    OnClick(*fromBtnGo, m_life([card] { ShowCardItem(card); }));
    for (SceneObject* part :
        {&useEquipUnequipBtnGo->Object(), buyBtnGo.Get(), fromBtnGo.Get(), lblNotForSale.Get(), spriteUnLeadingTips.Get()})
        part->SetActive(false);
    itemCountLbl->SetText("");
    // Marks a flight card opened for another player. Its visibility doubles as the cell's flag for
    // flying together, which ShowEquipment and ClickUseBtn query.
    tagFlight->SetActive(TypeOfCard(card) == eActionCardType::Fly && !IsForSelf());
    canMoveFlagGo->SetActive(static_cast<eCardAnimType>(card->f_anim_type) == eCardAnimType::Movable &&
                             TypeOfCard(card) != eActionCardType::LoversAnim);
    if (TypeOfCard(card) == eActionCardType::SpriteMount)
        ShowSpiritMount();
    else
        ShowItem();
}

// Also makes the button visible, so a path that never gets here leaves the card without one.
// Unload has its own background and orange text; the other two states share theirs and differ in
// the caption only.
void ActionCardItemCtrl::SetUseLblState(eBtnState state)
{
    const bool unloads = state == eBtnState::Unload;
    useEquipUnequipBtnGo->Object().SetActive(true);
    useEquipUnequipBtnGo->SetSprite(unloads ? "new/bg_btn_1" : "new/bg_btn_2");
    useLbl->SetKey(unloads ? "卸下" : state == eBtnState::EquipOn ? "装备" : "使用");
    // Colour channels run from 0 to 1, hence the division: 239 becomes about 0.94 and 85 about
    // 0.33.
    useLbl->SetColor(unloads ? Color{239 / 255.0f, 85 / 255.0f, 0, 1} : Color{1, 1, 1, 1});
}

void ActionCardItemCtrl::ShowSpiritMount()
{
    // For this type f_load_item holds the spirit's id as text. If no spirit is found for it, the
    // card's own name is shown without a picture.
    const Row<Item_t_spirit> spirit = Config_t_spirit::Singleton().GetConfig(ParseOrZero<u32>(m_currActionCfg->f_load_item));
    const Shared<ClientSpiritData> leading = CarriedSpirit::Data();
    nameLbl->SetText(spirit ? spirit->f_SpiritName() : m_currActionCfg->f_name());
    m_IconElem.Clear();
    if (spirit)
        m_IconElem.Show(*icomTex, ItemPicture(spirit->f_SpiritResources));
    // The mount can be used only while its own spirit is the leading one; otherwise the hint takes
    // the button's place.
    if (spirit && leading && leading->ConfigID() == spirit->f_SpiritID)
        SetUseLblState(eBtnState::Use);
    else
        spriteUnLeadingTips->SetActive(true);
}

// The first matching case wins: no item row, usable without owning, none held, equipment, and last
// a plain stack. Three of a plain card give "X3" and the use button.
void ActionCardItemCtrl::ShowItem()
{
    const Shared<ClientItemData> item = ClientItemData::CreateItem(m_currActionCfg->f_item);
    const Row<Item_t_item> row = item ? item->ConfigData() : Row<Item_t_item>();
    nameLbl->SetText(row ? row->f_Name() : m_currActionCfg->f_name());
    // Without an item row the cell keeps just the card's name; every button stays hidden as InitUI
    // left it.
    if (!row)
        return m_IconElem.Clear();
    m_IconElem.Show(*icomTex, ItemPicture(row));

    const eActionCardType type = TypeOfCard(m_currActionCfg);
    const u32 count = ClientItem::Singleton().GetItemAllCount(m_currActionCfg->f_item);
    // Tested before the count, so lovers' cards and mounts tied to a room type offer use even when
    // the player holds none.
    if (type == eActionCardType::LoversAnim || (type == eActionCardType::Mount && m_currActionCfg->f_room_type != 0))
        return SetUseLblState(eBtnState::Use);
    if (count == 0)
        return ShowPrice();
    if (item->IsEquip())
        return ShowEquipment();
    itemCountLbl->SetText(Format("X{0}", count));
    SetUseLblState(eBtnState::Use);
}

// Equipment shows its remaining time in place of a number, taken from the stack that lasts
// longest.
void ActionCardItemCtrl::ShowEquipment()
{
    const u32 itemId = m_currActionCfg->f_item;
    if (const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByLongestTime(itemId)) {
        // Filled by the call below and not used afterwards; the text alone is shown.
        bool isOverdue = false;
        // A timestamp of zero or less means that the item does not expire.
        itemCountLbl->SetText(stack->MatureTimestamp() <= 0
                                  ? Localization::Get("ItemBag_Forever")
                                  : BagWndData_Def::GetStringOfLeftTime(stack->MatureTimestamp(), isOverdue));
    }
    // A worn piece can be taken off in the player's own list, but in a list opened for someone
    // else it is there to be used with them.
    const eBtnState whileWorn = IsForSelf() ? eBtnState::Unload : eBtnState::Use;
    // For flying together the button appears only if the item has been activated for flight. In
    // all other cases tagFlight is off and the activation is not asked for.
    if (!tagFlight->ActiveSelf() || ClientFlight::Singleton().isActivatedFlyItem(itemId))
        SetUseLblState(ClientClothGroups::Singleton().IsInCurrentClothGroup(itemId) ? whileWorn : eBtnState::EquipOn);
}

// Either the buy button with its price appears, or the notice together with the button that opens
// the item's information.
void ActionCardItemCtrl::ShowPrice()
{
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetOffer(m_currActionCfg->f_item);
    buyBtnGo->SetActive(bool(goods));
    fromBtnGo->SetActive(!goods);
    lblNotForSale->SetActive(!goods);
    if (goods)
        ShowCardPrice(*goods, *buyLbl, *moneyTypeSpr);
}

void ActionCardItemCtrl::ClickUseBtn()
{
    // Flying together runs through one shared card, whichever flight item the cell shows. If that
    // row is missing, the click only hides the panel.
    const Row<Item_t_animation_card> card =
        tagFlight->ActiveSelf() ? Config_t_animation_card::Singleton().GetConfig(Dance::AnimationCard::DoubleFlightCardID)
                                : m_currActionCfg;
    m_actionWnd->HidePanel();
    if (card)
        UI_ActionCardWnd::JudgeUseCard(m_currRoleId, card);
}

void ActionCardItemCtrl::ClickBuyBtn()
{
    // The callback is bound to the player's life and carries copies of the role and card, so it
    // does not depend on this cell once the window has slid out.
    m_actionWnd->SlideOut(
        ClientPlayer::Singleton().GetLife()([roleId = m_currRoleId, card = m_currActionCfg] { BuyCardFor(roleId, card); }));
}

// ---- The profile's widget

void UI_QVActionCardWidget::Init(Row<Item_t_animation_card> config, const Handler& handler, int index)
{
    m_configCard = config;
    Index = index;
    m_labelName->SetText(config->f_name());
    // Drops the former picture first, so a card without an item row does not keep that of the card
    // shown before.
    m_asset.Clear();
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(config->f_item))
        m_asset.Show(*m_textureIcon, ItemPicture(item));
    // The handler is captured by copy, so the caller's Handler need not outlive Init.
    OnClick(Object(), m_life([this, handler] { handler.OnClick(this); }));
    OnClick(*m_btnUse, m_life([this, handler] { handler.UseAnim(this); }));
    OnClick(*m_btnStop, m_life([this, handler] { handler.StopAnim(this); }));
    OnClick(*m_btnTips, m_life([config] { ShowCardItem(config); }));
    OnClick(*m_btnBuy, m_life([config] { BuyCardFor(ClientPlayer::Singleton().RoleID(), config); }));
    // Starts as neither selected nor in use; an owner that knows better calls ResetButtons
    // afterwards.
    ResetButtons(false, false);
}

u32 UI_QVActionCardWidget::ItemCount() const { return ClientItem::Singleton().GetItemAllCount(m_configCard->f_item); }

// Exactly one of buy, no sale, use and stop is visible. With none held and an offer in the mall it
// is buy, even if isUsing is true.
void UI_QVActionCardWidget::ResetButtons(bool isSelected, bool isUsing)
{
    const bool isOwned = ItemCount() > 0;
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetOffer(m_configCard->f_item);
    m_objSelected->SetActive(isSelected);
    m_btnBuy->SetActive(!isOwned && goods);
    m_flagNoSale->SetActive(!isOwned && !goods);
    m_btnUse->SetActive(isOwned && !isUsing);
    m_btnStop->SetActive(isOwned && isUsing);
    if (!isOwned && goods)
        ShowCardPrice(*goods, *m_labelPrice, *m_spriteCurrency);
}

} // namespace Modules::UI
