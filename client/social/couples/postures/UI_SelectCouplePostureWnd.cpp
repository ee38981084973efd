/*
 * Fills the window where a player picks the couple's posture or a mount for two. Opening the
 * window, a change of tab and the refresh messages all lead to the window's Reset, which builds
 * the card list for the selected tab and hands each row to a cell. A cell reads ownership and use
 * from ClientCouple or ClientBeautify and wires its buttons to them. A click doesn't repaint the
 * cell by itself: the new state shows when a message brings the window back to Reset. A confirmed
 * change of mount is also passed to the couple's preview.
 */
#include "client/social/couples/postures/UI_SelectCouplePostureWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/items/mall/ClientMall.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientBeautify.h"
#include "client/room/hud/cards/ActionCardData.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_CouplePostureItem)
COMPONENT(UI_LoverPostureWidget)
WINDOW(UI_SelectCouplePostureWnd, ui_select_couple_posture, ui_personal_info_new)

namespace {

constexpr int kPostures = 0; // The first tab; the other one lists the mounts.

std::string TimeLeft(u32 expiry)
{
    // Whole units are rounded down and just the largest one is shown: 90000 seconds left read as 1
    // day, 7300 as 2 hours, and 59 as 0 minutes.
    const i64 seconds = std::max<i64>(expiry - ServerClock::SavedServerTime(), 0);
    if (const i64 days = seconds / 86400; days > 0)
        return Format(Localization::Get("{0}天"), days);
    if (const i64 hours = seconds / 3600; hours > 0)
        return Format(Localization::Get("{0}小时"), hours);
    return Format(Localization::Get("{0}分钟"), seconds / 60);
}

// Takes the highest original price among the three durations, so original prices of 100, 300 and
// 900 give 900. Goods that the mall doesn't know, or that have none of these prices, give 0.
u32 PriceOf(u32 goodsId)
{
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(goodsId);
    u32 highest = 0;
    if (goods)
        for (const ePriceType type :
            {ePriceType::ePriceType_SevenDay, ePriceType::ePriceType_ThirtyDay, ePriceType::ePriceType_Permanent})
            if (const std::optional<ClientGoodsPrices> price = goods->GetGoodsPrices(type))
                highest = std::max<u32>(highest, price->m_OriginalPrice);
    return highest;
}

} // namespace

// ---- A card

void UI_CouplePostureItem::ShowItem(const Item_t_animation_card& card)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(card.f_item);
    // A card whose item has no row in the item table falls back to the card's own name.
    m_labelName->SetText(item ? item->f_Name() : card.f_name());
    m_iconAsset.Show(*m_textureIcon, ItemPicture(item));
}

// Exactly one of the three buttons is active in each state. A card that isn't owned offers the
// purchase even if isUsed is true, and the mark follows the stop button.
void UI_CouplePostureItem::ShowState(bool isOwned, bool isUsed)
{
    m_btnBuy->Object().SetActive(!isOwned);
    m_btnUse->Object().SetActive(isOwned && !isUsed);
    m_btnStop->Object().SetActive(isOwned && isUsed);
    m_usingMark->SetActive(isOwned && isUsed);
}

void UI_CouplePostureItem::Reset(Row<Item_t_animation_card> card)
{
    // The couple's action is looked up by the card's item, and its absence means that the posture
    // isn't owned. The remaining time and the price exclude each other on this basis.
    const Shared<CoupleAction> action = ClientCouple::Singleton().GetCoupleAction(card->f_item);
    ShowItem(*card);
    ShowState(bool(action), action && action->m_bUsed);
    m_labelTime->Object().SetActive(bool(action));
    m_priceRoot->SetActive(!action);
    if (action)
        m_labelTime->SetText(TimeLeft(action->m_nExpiredTime));
    else
        m_labelPrice->SetText(std::to_string(PriceOf(card->f_id)));
    const u32 id = card->f_item;
    m_btnBuy->OnClick(m_life([card] {
        UIManager::Open(UIFlag::ui_confirm_buy_posture, {.data = card, .previous = UIFlag::ui_select_couple_posture});
    }));
    m_btnUse->OnClick(m_life([id] { ClientCouple::Singleton().ChangeCoupleActionState(id, true); }));
    m_btnStop->OnClick(m_life([id] { ClientCouple::Singleton().ChangeCoupleActionState(id, false); }));
}

void UI_CouplePostureItem::ResetMount(Row<Item_t_animation_card> card)
{
    ShowItem(*card);
    // A mount counts as owned here because the window has already dropped the mounts whose item
    // the player doesn't hold. The buy button therefore stays hidden and needs no handler.
    ShowState(true, ClientBeautify::Singleton().CurSetHorseCardID() == card->f_id);
    m_labelTime->Object().SetActive(false);
    m_priceRoot->SetActive(false);
    const u32 id = card->f_id;
    m_btnUse->OnClick(m_life([id] { ClientBeautify::Singleton().SendMsgSetHorseCardID(id); }));
    // Card id 0 stands for no mount. SetHorseCardIDSucRes reads it the same way.
    m_btnStop->OnClick([] { ClientBeautify::Singleton().SendMsgSetHorseCardID(0); });
}

// ---- The window

/* static */ void UI_SelectCouplePostureWnd::Create(const Ref<AnimationCouple>& couple)
{
    UIManager::Open(UIFlag::ui_select_couple_posture, {.data = couple, .previous = UIFlag::ui_personal_info_new});
}

void UI_SelectCouplePostureWnd::InitWndOnAwake()
{
    m_btnClose->OnClick(m_life([this] { m_anim->Hide(); }));
    // The close button just starts hiding m_anim. The window itself closes from this callback,
    // once the animation reports that it is hidden.
    m_anim->SetOnHide({this, &UI_SelectCouplePostureWnd::Close});
    m_TagManager->onChooseHandle.Add(m_life([this](int) { Reset(); }));
    m_widgets.Make(*m_gridAction, *m_postureTemp);
    m_MountWidgets.Make(*m_gridMount, *m_postureTemp);
}

void UI_SelectCouplePostureWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Without a preview in the data, m_animCouple keeps its former value.
    if (const auto* couple = wndData.Get<Ref<AnimationCouple>>())
        m_animCouple = *couple;
    m_TagManager->SetSelectedIndex(kPostures);
    // The explicit call fills the list even if selecting the tab raises no choice event.
    Reset();
}

void UI_SelectCouplePostureWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::RefreshSelectCoupleCardsWnd, {m_shown, this, &UI_SelectCouplePostureWnd::Reset});
    Messenger::AddListener(
        ClientBeautify::Str_OnSetHorseCardIDSuc, {m_shown, this, &UI_SelectCouplePostureWnd::SetHorseCardIDSucRes});
    // A couple that forms or parts closes the window instead of refreshing it.
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_SelectCouplePostureWnd::Close});
}

void UI_SelectCouplePostureWnd::Reset()
{
    const bool isForMounts = m_TagManager->SelectedIndex() != kPostures;
    Rows<Item_t_animation_card> cards = ActionCardData::GetActionCardListByType(
        isForMounts ? eActionCardType::Mount : eActionCardType::Couple, eSingleDouble::Double);
    // The two tabs filter differently: a mount is dropped when the player holds none of its item,
    // while a posture stays in the list unowned, so that it can be bought. Postures of the type
    // Stay are left out.
    std::erase_if(cards, [&](const Row<Item_t_animation_card> card) {
        return isForMounts ? ClientItem::Singleton().GetItemAllCount(card->f_item) == 0
                           : static_cast<eCardAnimType>(card->f_anim_type) == eCardAnimType::Stay;
    });
    if (isForMounts)
        m_MountWidgets.Show(cards.size(), [&](UI_CouplePostureItem& cell, int i) { cell.ResetMount(cards[i]); });
    else
        m_widgets.Show(cards.size(), [&](UI_CouplePostureItem& cell, int i) { cell.Reset(cards[i]); });
    m_noMounts->SetActive(isForMounts && cards.empty());
}

void UI_SelectCouplePostureWnd::SetHorseCardIDSucRes(u32 horseCardID)
{
    // The cards are refreshed before the preview is checked, so the marks are right even when
    // there is no couple to animate.
    Reset();
    if (!m_animCouple)
        return;
    const Row<Item_t_animation_card> card = Config_t_animation_card::Singleton().GetConfig(horseCardID);
    // The message carries a card id, but Ride takes an item id. Card 7 with item 300 leads to
    // Ride(300), and id 0 to Ride(0). An id other than 0 without a table row leaves the preview as
    // it is.
    if (horseCardID == 0 || card)
        m_animCouple->Ride(card ? card->f_item : 0);
}

} // namespace Modules::UI
